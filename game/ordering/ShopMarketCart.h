#pragma once
#include "engine/core/NotBuilt.h"
#include "engine/objects/Component.h"
#include "game/foundation/economy/ItemType.h"

namespace Marrowby
{
/// What the player is about to order.
class ShopMarketCart : public Engine::Component
{
public:
    void RefreshItemUpgrades(ItemType itemType) { NOT_BUILT("the levels on the market's cards"); }
};
}
