#pragma once
#include "engine/core/Fields.h"
#include "engine/objects/Object.h"

namespace Marrowby
{
enum class ItemType : int32_t;

/// A unit that a customer has taken.
struct PurchasedItem
{
    ItemType itemType{};
    float price = 0; ///< at the time it was chosen
    Engine::Ref<Engine::Object> tempTransform = {}; ///< while it is carried
    ENGINE_FIELDS(itemType, price)
};
}
