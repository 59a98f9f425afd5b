#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/economy/ItemType.h"
#include "game/game_ui/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Where the player sets what a product costs in the store.
class PriceChangePanel : public UIPanelBaseHandler
{
public:
    void ShowPriceChangePanel(ItemType itemType) { NOT_BUILT("the panel for prices"); }
};
}
