#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/economy/ItemType.h"
#include "game/game_ui/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Where products get better, and dearer.
class ProductUpgradePanel : public UIPanelBaseHandler
{
public:
    static bool IsNextLevelUpgradeAvailable(const struct Item& item) { NOT_BUILT("the levels of products"); return false; }
    void SetSalePriceAccordingToLevel(ItemType itemType) { NOT_BUILT("prices that follow the product's level"); }
    void ShowPriceChangePanelImproved(ItemType itemType) { NOT_BUILT("the panel for product levels and prices"); }
    void ShowProductUpgradeTutorialPanel() { NOT_BUILT("the panel that explains product levels"); }
};
}
