/*
 * Offers the welcome of a waiting VIP for energy or an advertisement, or free of charge until the
 * tutorial step is done. ShowPanel fills in the offer for the present VIP and picks the row of
 * buttons. Each way of paying first asks TakesActivation and, once paid, ends in WelcomeVip; that
 * moves the manager to its next phase, and the manager closes the panel through HidePanel. Closing
 * it by hand lets the VIP stroll on, whereas a refusal sends it away.
 */
#include "game/customers/vip/VipCustomerRewardedVideoPanel.h"
#include "engine/storage/Preferences.h"
#include "game/customers/CustomerSkin.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/vip/VipCustomer.h"
#include "game/customers/vip/VipCustomerManager.h"
#include "game/economy/Purse.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/kit/HudPlaces.h"
#include "game/kit/OfferParts.h"
#include "game/kit/PriceCheck.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/ads/RewardedAdButton.h"
#include "game/kit/tutorial/AlertSystem.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
Node VipOffer(const VipCustomer& vip, const VIP& rules)
{
    // The offer promises no more than the counter takes: with maxProducts 30 and a purchasing
    // limit of 20 it shows 20, and with 0 it shows 1.
    const int products = std::clamp(rules.maxProducts, 1, CashCounterManager::Get().MaxItemsPurchasingLimit());
    // The multiplier is shown as the gain over the normal price: 1.5 becomes (1.5 - 1) * 100, so
    // "+50%".
    return Showcase{.picture = FaceSprite(vip.genderType, CustomerSkinType::Vip)}(
        Label{.term = "VipAsksForWelcome", .role = TextRole::Heading, .wrap = true},
        Gain{.icon = "💰", .amount = fmt::format("{:+.0f}%", (rules.vipRewardMultiplier - 1) * 100), .meaning = "VipPaysMore"},
        Gain{.icon = "🛒", .amount = std::to_string(products), .meaning = "VipBuys"});
}

// The counters are passed in because they differ by the way of paying; the activation itself is
// the same.
void WelcomeVip(DayBasedStatsType dayCounter, LevelBasedStatsType levelCounter)
{
    VipCustomerManager::Get().ActivateVipCustomer();
    Prefs::AddDayBaseStatsInt(dayCounter, 1);
    Prefs::AddLevelBaseStatsInt(levelCounter, 1);
}
}

Node VipCustomerRewardedVideoPanel::Layout()
{
    using Self = VipCustomerRewardedVideoPanel;
    constexpr float kHeight = 120;
    // Both rows of buttons are built here, and ShowPanel makes one of them visible.
    Node card = Card{.title = "VipCustomerTitle", .icon = "👑", .close = {this, &Self::ClosePanelClicked}, .width = 1100}(
        Column{.width = kFill, .align = Align::Stretch, .as = &_offer},
        Row{.width = kFill, .gap = 24, .as = &_btnHolder}(
            PushButton{.term = "NoThanks", .press = {this, &Self::NoThanksClicked}, .look = Surface::Plain, .role = TextRole::Heading,
                       .width = kFill, .height = kHeight},
            PriceCheck::On(PushButton{.term = std::to_string(VipCustomerManager::gemsToActivate), .press = {this, &Self::ActivateByGems},
                                      .look = Surface::Energy, .icon = "⚡", .width = kFill, .height = kHeight, .name = "SpendEnergy"},
                           {.energy = VipCustomerManager::gemsToActivate}),
            RewardedAdButton{.term = "WatchAd", .press = {this, &Self::ActivateByAd}, .width = kFill, .height = kHeight}),
        Row{.width = kFill, .as = &_tutorialBtnHolder}(
            PushButton{.term = "VipWelcomeFree", .press = {this, &Self::ActivateFree}, .icon = "🎁", .width = kFill, .height = kHeight}));
    return kBelowBalances(std::move(card));
}

void VipCustomerRewardedVideoPanel::ShowPanel()
{
    const VipCustomerManager& manager = VipCustomerManager::Get();
    // The panel is reused from visit to visit, so the previous VIP's face and terms have to go
    // first.
    _offer->Clear();
    _offer->Put(VipOffer(*manager.vipCustomer, manager.VipCustomerAbTest()));
    const bool isTaught = AlertSystem::Get().IsStepCompleted(AlertName::InteractVip);
    _btnHolder->SetActive(isTaught);
    _tutorialBtnHolder->SetActive(!isTaught);
    OpenPanel();
}

void VipCustomerRewardedVideoPanel::HidePanel()
{
    // The manager calls this on every change to a phase other than Waiting, mostly with the panel
    // closed already.
    if (IsPanelActive()) ClosePanel();
}

void VipCustomerRewardedVideoPanel::ClosePanelClicked()
{
    HidePanel();
    // If the VIP has stopped waiting by now, the manager ignores this.
    VipCustomerManager::Get().ResumeWalking();
}

void VipCustomerRewardedVideoPanel::NoThanksClicked() { VipCustomerManager::Get().Despawn(); }

// The manager closes the panel when the VIP no longer waits.

bool VipCustomerRewardedVideoPanel::TakesActivation() const { return IsPanelActive() && !_activationInProcess; }

void VipCustomerRewardedVideoPanel::ActivateFree()
{
    if (!TakesActivation()) return;
    AlertSystem::Get().CompleteIfActive(AlertName::InteractVip);
    Preferences::SetInt(NameOf(AlertName::InteractVip), 1); // even when the tutorial is at another step
    // A free welcome is counted together with those paid by energy.
    WelcomeVip(DayBasedStatsType::VipActivationEnergy, LevelBasedStatsType::VipActivationEnergy);
}

void VipCustomerRewardedVideoPanel::ActivateByGems()
{
    if (!TakesActivation()) return;
    // Nothing is deducted or activated unless the whole price is there.
    if (!Purse::HasEnoughEnergy(VipCustomerManager::gemsToActivate, true)) return;
    Purse::DeductEnergy(VipCustomerManager::gemsToActivate, EnergySinkType::ActivateVipCustomer);
    WelcomeVip(DayBasedStatsType::VipActivationEnergy, LevelBasedStatsType::VipActivationEnergy);
}

void VipCustomerRewardedVideoPanel::ActivateByAd()
{
    if (!TakesActivation()) return;
    AdsManager::Get().PlayRewardedAd(AdCallLocation::ActivateVipCustomer, {this, &VipCustomerRewardedVideoPanel::OnAdWatched});
    // While this is set, TakesActivation refuses the other buttons, so the player can't spend
    // energy on a welcome that an advertisement is about to pay for.
    _activationInProcess = AdsManager::Get().IsAdOpening(); // without a network none comes, and no answer either
}

void VipCustomerRewardedVideoPanel::OnAdWatched(bool success)
{
    // Cleared on failure too, so that the player can try again or choose energy instead.
    _activationInProcess = false;
    if (success) WelcomeVip(DayBasedStatsType::VipActivationRV, LevelBasedStatsType::VipActivationRV);
}
}
