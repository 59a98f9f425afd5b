/*
 * Shows one product's level and prices and sells it the next level, for energy or for a watched
 * advertisement. ShowPriceChangePanelImproved stores the product in _itemType, and
 * RefreshValuesOnPriceChangePanel derives the whole card from that product's current state. Both
 * ways of paying check availability again and meet in LevelUp, which raises the level, sets the
 * price, reports the upgrade and refreshes the card. The tutorial's progress decides whether the
 * upgrade is free and whether the card can be closed.
 */
#include "game/ordering/ProductUpgradePanel.h"
#include "engine/ui/Panel.h"
#include "game/economy/GoodsPictures.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/StoreLevel.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/foundation/types/TaskReports.h"
#include "game/kit/PriceCheck.h"
#include "game/kit/ads/AdsCaller.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/ordering/Pricing.h"
#include "game/ordering/ProductLevelUpPanel.h"
#include "game/ordering/ProductPriceRise.h"
#include "game/store/racks/PriceTag.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kUpgradeButtonWidth = 400;

// Stays true until SliderPriceChange is completed. TellTutorialOfFreeUpgrade completes it, so
// taking the free upgrade is also what ends the offer.
bool IsFirstUpgradeFree() { return !AlertSystem::Get().IsStepCompleted(AlertName::SliderPriceChange); }

/// The panel may open before the tutorial has got to prices.
bool IsTutorialAtPrices()
{
    return AlertSystem::Get().IsActive(AlertName::SliderPriceChange) || AlertSystem::Get().IsActive(AlertName::PriceAdjust);
}

bool IsTutorialAtUnpacking()
{
    // This compares positions in AlertName, both ends included, so it depends on the order in
    // which the enum declares the unpacking steps.
    const AlertSystem& tutorial = AlertSystem::Get();
    return tutorial.activeAlert >= AlertName::BoxPick && tutorial.activeAlert <= AlertName::DumpEmptyBox;
}

void TellTutorialOfFreeUpgrade()
{
    AlertSystem& tutorial = AlertSystem::Get();
    tutorial.OnAlertSubStepCompleted(AlertSubStepName::ProductLvlUpgradeBtn);
    tutorial.MarkCompleted(AlertName::SliderPriceChange);
    // The step is reported as done only while a price step is the active one; otherwise the call
    // would advance whatever step the tutorial is really at.
    if (IsTutorialAtPrices()) tutorial.OnAlertStepCompleted();
}

void TellTutorialOfLeavingUpgrades()
{
    AlertSystem& tutorial = AlertSystem::Get();
    tutorial.OnAlertSubStepCompleted(AlertSubStepName::ProductLvlCloseBtn);
    tutorial.MarkCompleted(AlertName::PriceAdjust);
    if (IsTutorialAtPrices()) tutorial.OnAlertStepCompleted();
}

void TellTasksOfUpgrade(ItemType itemType)
{
    if (AlertSystem::Get().IsActive(AlertName::Upgrade3Products)) AlertSystem::Get().UpdateAlertProgress(1, false);
    TaskReports::UpdateTaskProgress(DailyTaskId::DailyUpgradeProduct, 1, int(itemType));
}

// A negative amount from the pricing table counts as 0, so an upgrade can't pay energy out.
int EnergyToUpgrade(const Item& item) { return IsFirstUpgradeFree() ? 0 : std::max(PricingTest().GetGemsAtLevel(item.ProductLevel()), 0); }
}

Node ProductUpgradePanel::Layout()
{
    // Both parts are made before the card, so that their handles can be taken while the nodes are
    // still at hand; afterwards they are moved into it.
    Node adButton = Made<ProductAdButton>(Action{this, &ProductUpgradePanel::UpgradeProductLevelWithAD}, "UsesRemaining", 300.0f);
    _adButton = adButton->Get<ProductAdButton>();
    Node prices = Made<ProductPriceRise>();
    _prices = prices->Get<ProductPriceRise>();

    Node card = Card{.title = "", .close = {this, &ProductUpgradePanel::ClosePriceChangePanel}, .width = 900, .gap = 18,
                     .titleAs = &_nameText}(
        Row{.gap = 32}(
            Overlay{.as = &_picture},
            Column{.width = kFill, .gap = 14, .align = Align::Start}(
                Label{.term = "", .role = TextRole::Figure, .as = &_currentLevelText},
                Bar{.width = kFill, .track = Surface::TrackLight, .as = &_fillBar})),
        std::move(prices),
        Label{.term = "UnlocksAtStoreLevel", .tint = Tint::Accent, .as = &_unlockText},
        Row{.gap = Theme::kGap, .align = Align::Start, .as = &_buttonBox}(
            PushButton{.term = "UpgradeProduct", .press = {this, &ProductUpgradePanel::UpgradeProductLevelWithEnergy},
                       .look = Surface::Energy, .width = kUpgradeButtonWidth, .height = Theme::kTouch, .as = &_upgradeButtonWithGems},
            std::move(adButton)),
        Row{.look = Surface::Offer, .gap = 16, .padY = 22, .as = &_maxLevelBox}(
            Icon{.icon = "🏆"}, Label{.term = "ProductAtTopLevel", .role = TextRole::Heading}));
    MarkForTutorial(*_upgradeButtonWithGems, AlertSubStepName::ProductLvlUpgradeBtn);
    // The card makes its own close button, which is therefore found by name.
    // RefreshValuesOnPriceChangePanel uses _closeButton without a check, so the name has to keep
    // matching.
    card->VisitShown([this](Widget& part) { if (part.name == "Close") _closeButton = dynamic_cast<Button*>(&part); });
    return At{kBottom, {0, 30}}(std::move(card)); // below the energy, even on a narrow screen
}

bool ProductUpgradePanel::IsNextLevelUpgradeAvailable(const Item& item)
{
    return ShopDataManager::Get().PricingExperience() == ProductPricingExpType::productUpgrade && IsUpgradable(item, Prefs::UserLevel());
}

int ProductUpgradePanel::NextUpgradeLevel(const Item& item)
{
    // The criteria begin with the step from level 2 to 3: level 2 reads index 0 and level 3 index
    // 1. Level 1 needs no more than store level 1.
    return item.ProductLevel() <= 1 ? 1 : item.gemSellCriteriaLevels.at(size_t(item.ProductLevel() - 2));
}

void ProductUpgradePanel::ShowPriceChangePanelImproved(ItemType itemType)
{
    // Set before the refresh, which reads the product from here, as the upgrade buttons do later.
    _itemType = itemType;
    _picture->Clear();
    _picture->Put(OnDisc(itemType, 140));
    _nameText->SetTerm(ShopDataManager::Get().GetItemName(itemType));
    RefreshValuesOnPriceChangePanel();
    ShopDataManager::onCardChanged.Raise(itemType);
    MakeWayForPricing();
    OpenPanel();
}

void ProductUpgradePanel::RefreshValuesOnPriceChangePanel()
{
    const Item& item = ShopDataManager::Get().GetItem(_itemType);
    const int level = item.ProductLevel();
    const bool isAtTop = level >= kTopProductLevel, isAvailable = IsNextLevelUpgradeAvailable(item), isFree = IsFirstUpgradeFree();
    ShowProductLevel(*_currentLevelText, level);
    _fillBar->SetLook(isAtTop ? Surface::FillGood : Surface::Fill);
    // The cast keeps the fraction; whole-number division would leave the bar empty at every level
    // below the top.
    _fillBar->SetFill(float(level) / kTopProductLevel);
    _prices->Show(item);
    _maxLevelBox->SetActive(isAtTop);
    _buttonBox->SetActive(!isAtTop);
    _unlockText->SetActive(!isAtTop && !isAvailable);
    // While a free upgrade is waiting the card can't be closed, so the player has to take it. It
    // can be closed when the upgrade isn't available, which would otherwise trap the player, and
    // during unpacking.
    _closeButton->SetInteractable(!isFree || !isAvailable || IsTutorialAtUnpacking());
    // At the top there is no next level to look up, and the buttons filled in below are hidden.
    if (isAtTop) return;

    _unlockText->SetParameter("VALUE", std::to_string(NextUpgradeLevel(item)));
    _upgradeButtonWithGems->SetInteractable(isAvailable);
    _upgradeButtonWithGems->Caption()->SetTerm(isFree ? "UpgradeProductFree" : "UpgradeProduct");
    _upgradeButtonWithGems->Caption()->SetParameter("VALUE", std::to_string(EnergyToUpgrade(item)));
    PriceCheck::Set(*_upgradeButtonWithGems, {.energy = EnergyToUpgrade(item)});
    // The advertisement is barred while the upgrade is free, so that nobody watches one for
    // nothing.
    _adButton->UpdateRewardedAdButton(isAvailable && !isFree ? ProductAdButton::Offer::Open : ProductAdButton::Offer::Barred);
}

void ProductUpgradePanel::UpgradeProductLevelWithEnergy()
{
    const Item& item = ShopDataManager::Get().GetItem(_itemType);
    if (!IsNextLevelUpgradeAvailable(item)) return;
    // Worked out before the tutorial is told, because telling it ends the free offer and would
    // change the result from 0 to the full price.
    const int energy = EnergyToUpgrade(item);
    if (!Purse::HasEnoughEnergy(energy, true)) return;
    if (IsFirstUpgradeFree()) TellTutorialOfFreeUpgrade();
    else Purse::DeductEnergy(energy, EnergySinkType::ProductLevelUpgrade);
    LevelUp(_itemType);
}

void ProductUpgradePanel::UpgradeProductLevelWithAD()
{
    // The product travels with the request, so the reward goes to the one the advertisement was
    // started for, even if _itemType has changed by then.
    AdsManager::Get().PlayRewardedAd(AdCallLocation::ProductLevelUp, {this, &ProductUpgradePanel::OnAdWatched, _itemType});
}

void ProductUpgradePanel::OnAdWatched(ItemType itemType, bool watched)
{
    // Availability is checked again because the state may have changed while the advertisement
    // played. The use is counted only after this check.
    if (!watched || !IsNextLevelUpgradeAvailable(ShopDataManager::Get().GetItem(itemType))) return;
    _adButton->CountUse();
    CountPricing(DayBasedStatsType::ProductUpgradeRv, LevelBasedStatsType::ProductUpgradeRv);
    LevelUp(itemType);
}

void ProductUpgradePanel::LevelUp(ItemType itemType)
{
    ShopDataManager& economy = ShopDataManager::Get();
    economy.UpgradeItemLevel(itemType);
    // Has to follow the upgrade, since the price is taken from the level just reached.
    economy.SetSalePriceAccordingToLevel(itemType);
    CountPricing(DayBasedStatsType::ProductUpgradeCount, LevelBasedStatsType::ProductUpgradeCount);
    // The level is read after the rise, so this counts the upgrade that reaches the top and no
    // earlier one.
    if (economy.GetItemLevel(itemType) == kTopProductLevel)
        CountPricing(DayBasedStatsType::ProductUpgradeMax, LevelBasedStatsType::ProductUpgradeMax);
    TellTasksOfUpgrade(itemType);
    RefreshValuesOnPriceChangePanel();
    // After an advertisement this panel may no longer be active; then the level-up panel gets no
    // panel to refer to.
    SceneRef<ProductLevelUpPanel>()->Open(itemType, IsPanelActive() ? this : nullptr);
}

void ProductUpgradePanel::ClosePriceChangePanel()
{
    ClosePanel([] {
        AdsCaller::Get().ActionFinished();
        TellTutorialOfLeavingUpgrades(); });
    ReturnFromPricing();
}

void ProductUpgradePanel::ShowProductUpgradeTutorialPanel() { SceneRef<ProductUpgradeTutorialPanel>()->OpenPanel(); }

Node ProductUpgradeTutorialPanel::Layout()
{
    return Card{.title = "ProductLevelsTitle", .icon = "⭐", .width = 900}(
        Icon{.icon = "🏷️", .size = 180},
        Label{.term = "ProductLevelsText", .wrap = true},
        PushButton{.term = "GotIt", .press = {this, &ProductUpgradeTutorialPanel::CloseProductUpgradeTutorialPanel}, .leaves = true});
}

void ProductUpgradeTutorialPanel::CloseProductUpgradeTutorialPanel() { ClosePanel(); }
}
