#pragma once
#include "game/foundation/types/BoxTypes.h"
#include <glm/gtc/quaternion.hpp>

namespace Marrowby
{
/// A quantity that means "as many as the box has room for".
constexpr int32_t kFullBox = INT32_MAX;

/// One loose box, as it is saved. What the numbers mean depends on its kind: see each kind's `Describe`.
struct BoxData
{
    glm::vec3 position{0};
    glm::quat rotation{1, 0, 0, 0};
    int32_t itemIndex = 0;
    OrderType orderType = OrderType::Product;
    int32_t quantity = 0;
    bool isOpen = false;
    bool isOnTrolley = false;
    int32_t trolleyBoxIndex = 0; ///< from the bottom
    int32_t subCategoryIndex = 0;
};
}
