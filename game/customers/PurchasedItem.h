#pragma once
#include "engine/core/Fields.h"
#include "engine/objects/Object.h"
#include "game/foundation/types/ItemType.h"

namespace Marrowby
{
/// A unit that a customer has taken.
struct PurchasedItem
{
    ItemType itemType = ItemType::None;
    float price = 0; ///< at the time it was chosen
    Engine::Ref<Engine::Object> tempTransform = {}; ///< while it is carried
    ENGINE_FIELDS(itemType, price)
};
}
