/*
 * Holds what the price panels share: the test's settings, the statistics, the text of a price, and
 * the way in and out. ShowPricePanel picks the panel by the player's pricing experience.
 * MakeWayForPricing and ReturnFromPricing belong together as a pair around the time a panel is
 * open.
 */
#include "game/ordering/Pricing.h"
#include "engine/storage/Preferences.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/types/ItemType.h"
#include "game/kit/ControlsPanelManager.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/Panels.h"
#include "game/kit/hands/Hands.h"
#include "game/ordering/PriceChangePanel.h"
#include "game/ordering/ProductUpgradePanel.h"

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
    // Static because a reference to it is returned, which has to outlive the call.
    static const ProductPriceSystemAbTest none;
    const ProductPriceSystemAbTest* test = ShopDataManager::Get().productPriceSystemABTestValues;
    return test ? *test : none;
}

void CountPricing(DayBasedStatsType ofDay, LevelBasedStatsType ofLevel)
{
    Prefs::AddDayBaseStatsInt(ofDay, 1);
    Prefs::AddLevelBaseStatsInt(ofLevel, 1);
}

std::string PriceText(float price) { return (price < 0 ? "-" : "") + MoneyWithCents(std::abs(price)); }

void MakeWayForPricing() { MoveIconRows(false); }

void ReturnFromPricing()
{
    // While the player is working at a counter, the icon rows stay away and the controls are left
    // as they are.
    if (Hands::anyCounterActivatedByUser) return;
    MoveIconRows(true);
    if (!Panels::IsAnyPanelActive()) SceneRef<ControlsPanelManager>()->ControlsStatusChange(true); // else it was opened from the market
}

void ShowPricePanel(ItemType itemType)
{
    // The product stops being unasked even if the scene turns out to have no such panel and
    // nothing opens.
    Engine::Preferences::Delete(UnaskedPriceKey(itemType));
    switch (ShopDataManager::Get().PricingExperience())
    {
    case ProductPricingExpType::slider:
        if (const SceneRef<PriceChangePanel> panel; panel) panel->ShowPriceChangePanel(itemType);
        break;
    case ProductPricingExpType::productUpgrade:
        if (const SceneRef<ProductUpgradePanel> panel; panel) panel->ShowPriceChangePanelImproved(itemType);
        break;
    }
}

// Each product has its own key. Anything that sets or reads the preference needs to build it here,
// or the deletion in ShowPricePanel won't find it.
std::string UnaskedPriceKey(ItemType itemType) { return fmt::format("UnaskedPrice{}", itemType); }
}
