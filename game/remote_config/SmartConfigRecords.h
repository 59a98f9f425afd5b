#pragma once
#include "engine/core/Fields.h"
#include <string>

namespace Marrowby
{
/// The rules for the VIP customer.
struct VIP
{
    int _key = 0;
    std::string testName = {}, testVariant = {};
    std::string experienceType = "none"; ///< or "vipLimitedTime", "vipFullDay"
    int vipSpawnLimit = 0;               ///< visits a day
    int vipTime = 0;                     ///< seconds
    int maxProducts = 0;
    float vipRewardMultiplier = 0;
    ENGINE_FIELDS(_key, testName, testVariant, experienceType, vipSpawnLimit, vipTime, maxProducts, vipRewardMultiplier)
};
}
