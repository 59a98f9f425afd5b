#include "game/ordering/Pricing.h"
#include "engine/core/Numbers.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/economy/ShopDataManager.h"
#include "game/game_ui/ControlsPanelManager.h"
#include "game/game_ui/HUDButtonHolder.h"
#include "game/game_ui/UIManager.h"

namespace Marrowby
{
namespace
{
void MoveIconRows(bool inside)
{
    HUDButtonHolder& rows = *HUDButtonHolder::Instance();
    rows.MoveHorizontalHolderInsideCanvas(inside);
    rows.MoveVerticalHolderInsideCanvas(inside);
}
}

const ProductPriceSystemAbTest& PricingTest()
{
    static const ProductPriceSystemAbTest none;
    const ProductPriceSystemAbTest* test = ShopDataManager::Get().productPriceSystemABTestValues;
    return test ? *test : none;
}

void SetShelfPrice(ItemType itemType, float price)
{
    ShopDataManager& economy = ShopDataManager::Get();
    economy.ChangeItemPrice(itemType, price);
    economy.OnItemPriceChanged.Raise(itemType, price);
}

void CountPricing(DayBasedStatsType ofDay, LevelBasedStatsType ofLevel)
{
    Prefs::AddDayBaseStatsInt(ofDay, 1);
    Prefs::AddLevelBaseStatsInt(ofLevel, 1);
}

std::string PriceText(float price) { return (price < 0 ? "-$" : "$") + Engine::NumberText::Fixed(std::abs(price)); }

void MakeWayForPricing() { MoveIconRows(false); }

void ReturnFromPricing()
{
    if (CashCounterManager::anyCounterActivatedByUser) return;
    MoveIconRows(true);
    const UIManager& hub = UIManager::Get();
    if (!hub.IsAnyPanelActive()) hub.controlsPanelManager->ControlsStatusChange(true); // else it was opened from the market
}
}
