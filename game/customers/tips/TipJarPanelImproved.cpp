/*
 * Shows the tips on hand and lets the player take half of them for free, or all of them for energy
 * or advertisements once the jar is half filled. The tips give a number of advertisements, and
 * that number gives the price in energy. UpdateVisuals writes these prices on the buttons, and the
 * claim methods work them out again from the current tips when they run. The three claims all end
 * in ClaimTip of the base class, with the type that tells how the player paid.
 */
#include "game/customers/tips/TipJarPanelImproved.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/customers/tips/TipJarPanel.h"
#include "game/customers/tips/TipRules.h"
#include "game/economy/Purse.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/kit/HudPlaces.h"
#include "game/kit/PriceCheck.h"
#include "game/kit/TutorialPanelManager.h"
#include "game/kit/ads/EventsTracker.h"
#include "game/kit/ads/RewardedAdButton.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kFreeShareOfTips = 0.5f; // the rest is lost

// Both prices start from this number, so the energy button and the advertisement counter agree.
// Tips of 100 with cashToRV 30 and a cap of 5 give 3.33, rounded to 3 advertisements.
int AdsForCollectedTips()
{
    const TipJarManager& jars = TipJarManager::Get();
    return AdsForTips(jars.CollectedAmount(), jars.tipJarAbTest.cashToRV, jars.tipJarAbTest.rewardedCap);
}
}

Node TipJarPanelImproved::Layout()
{
    using Self = TipJarPanelImproved;
    return kBelowBalances(Card{.title = "TipJar", .icon = "🪙", .close = {this, &Self::Close}, .width = kWidth}(
        JarLayout(),
        Row{.gap = Theme::kGap}(
            Column{.look = Surface::Inset, .width = 430, .gap = 14, .padX = 22, .padY = 22, .as = &_freeClaim}(
                Label{.term = "TipsTakeHalf"},
                PushButton{.term = "TipsForFree", .press = {this, &Self::FreeClaimHalfTip}, .look = Surface::Plain,
                           .role = TextRole::Heading, .width = kFill, .height = kButtonHeight, .as = &_freeClaimButton}),
            Column{.look = Surface::Inset, .width = kFill, .gap = 14, .padX = 22, .padY = 22}(
                Label{.term = "", .as = &_fullClaimTxt},
                Row{.width = kFill, .gap = 18}(
                    PushButton{.term = "TipsForEnergy", .press = {this, &Self::ClaimWithEnergy}, .look = Surface::Energy,
                               .width = 2 * kFill, .height = kButtonHeight, .as = &_claimWithEnergyButton},
                    RewardedAdButton{.term = "Claim", .press = {this, &Self::PlayAd}, .width = 3 * kFill, .height = kButtonHeight,
                                     .as = &_claimWithRewardedAdButton})))));
}

void TipJarPanelImproved::UpdateVisuals()
{
    TipJarPanelBase::UpdateVisuals();
    const TipJarManager& jars = TipJarManager::Get();
    const float tips = jars.CollectedAmount();
    _freeClaim->SetActive(jars.tipJarAbTest.freeClaimEnabled && tips > 0);
    _freeClaimButton->Caption()->SetParameter("VALUE", MoneyWithCents(tips * kFreeShareOfTips));

    const bool mayTakeAll = jars.IsTipJarHalfFilled();
    _fullClaimTxt->SetTerm(mayTakeAll ? "TipsTakeAll" : "TipsTakeAllFrom");
    _fullClaimTxt->SetParameter("VALUE", MoneyWithCents(mayTakeAll ? tips : jars.GetMaxTipLimit() / 2));
    const int ads = AdsForCollectedTips(), energy = EnergyForTips(ads);
    // What the player would lose by the free claim, which decides whether energy is worth
    // offering. Tips below half of the limit count as that half: with a limit of 200 and tips of
    // 40 it is 100 * 0.5 = 50, so the button is judged by a claim it can really make.
    const float lostForFree = std::max(tips, jars.GetMaxTipLimit() / 2) * (1 - kFreeShareOfTips);
    _claimWithEnergyButton->SetActive(Purse::IsWorthEnergy(lostForFree, energy));
    _claimWithEnergyButton->SetInteractable(mayTakeAll);
    _claimWithEnergyButton->Caption()->SetParameter("VALUE", std::to_string(energy));
    PriceCheck::Set(*_claimWithEnergyButton, {.energy = energy});
    _claimWithRewardedAdButton->SetInteractable(mayTakeAll);
    _claimWithRewardedAdButton->Caption()->SetTerm(ads > 1 ? "ClaimCount" : "Claim");
    // Progress such as "1/3"; the second number moves with the tips.
    _claimWithRewardedAdButton->Caption()->SetParameter("VALUE", fmt::format("{}/{}", jars.tipClaimingWatchedRVCount, ads));
}

void TipJarPanelImproved::FreeClaimHalfTip()
{
    if (MayClaim()) ClaimTip(TipClaimType::Free, kFreeShareOfTips);
}

void TipJarPanelImproved::ClaimWithEnergy()
{
    // Worked out while the tips are still there: ClaimTip empties the jars, and the price depends
    // on them.
    const int price = EnergyForTips(AdsForCollectedTips());
    // The jars are checked before any energy is taken. AdsForTips gives at least 1, so even empty
    // jars would have a price of 10 energy.
    if (!MayClaim() || !Purse::HasEnoughEnergy(price, true)) return;
    Purse::DeductEnergy(price, EnergySinkType::TipJarClaim);
    ClaimTip(TipClaimType::Energy);
}

void TipJarPanelImproved::OnAdWatched()
{
    // Counts this view first and compares afterwards: when 3 are needed, the first two just
    // refresh the counter and the third pays out.
    if (++TipJarManager::Get().tipClaimingWatchedRVCount >= AdsForCollectedTips()) ClaimTip(TipClaimType::RV);
    else UpdateVisuals();
}

/// The first time, a card on top explains what the jar is.
void TipJarPanelImproved::OpenPanel(Action onOpened, UIPanelBaseHandler* queuedUIPanelBaseHandler, bool skipAnimations)
{
    // On an open panel the call does nothing, and the new onOpened isn't run.
    if (IsPanelActive()) return;
    TipJarPanelBase::OpenPanel(std::move(onOpened), queuedUIPanelBaseHandler, skipAnimations);
    const auto step = NameOf(AlertName::InteractTipJar);
    if (Prefs::Read(step, 0) != 0) return;
    Prefs::Write(step, 1);
    TutorialPanelManager& cards = TutorialPanelManager::Get();
    cards.EnqueueToOpenTutorialPanel(TutorialPanelType::TipJarUnlocked);
    cards.InitiateEnqueuedPanelsOpening();
}

void TipJarPanelImproved::ShowSkinsPanel()
{
    SceneRef<TipJarPanel>()->ShowSkinsPanelForImprovedTipJar();
    ClosePanel({}, true, true);
}
}
