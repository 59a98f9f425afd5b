/*
 * Lays out the upgrades tab and refills its lists before the base class opens the page.
 */
#include "game/computer/UpgradePanel.h"
#include "game/computer/ShopExperienceManager.h"
#include "game/computer/UpgradeCard.h"
#include "game/customers/counters/NewCashCounterExperience.h"
#include "game/economy/ShopDataManager.h"

namespace Marrowby
{
Engine::Node UpgradePanel::Layout()
{
    return LayoutAfter(Header("UpgradesProducts", "📜", AlertSubStepName::Tab3), UnderHeader(_licenses.Layout()));
}

void UpgradePanel::OpenShopPanel(bool skipAnimation)
{
    // Filled anew on each opening, because a purchase or a new level can change both the offers
    // and their order.
    ShowUpgrades(_licenses, UpgradesOf(UpgradeKind::License), ShopExperienceManager::OfScene());
    // A store that already owns the step kSecondTillStep passes true even when the second till's
    // rules are off.
    InitializeExpansions(SecondTillRules() || ShopDataManager::Get().IsShopExpansionPurchased(kSecondTillStep));
    ExpansionLists::OpenShopPanel(skipAnimation);
}
}
