#pragma once
#include "engine/core/NotBuilt.h"
#include "game/live_ops/SeasonNameType.h"
#include "game/store_computer/ShopSubPanelAnimation.h"

namespace Marrowby
{
/// The tab for ordering: cards of products and furniture, and the cart.
class ShopMarketPanel : public ShopSubHeaderSelection
{
public:
    ShopMarketPanel() : ShopSubHeaderSelection(ShopPanelType::Market) {}

    Engine::Node Layout() { NOT_BUILT("the market"); return Engine::Column{}; }

    void SetSeasonProductHandler(SeasonNameType seasonName) { NOT_BUILT("the season's products on the market"); }
    void OnSeasonStatusChanged(bool status) { NOT_BUILT("the season's products on the market"); }
};
}
