/*
 * Draws the jar, its sum and its cap for the tip panels, and pays out claims. OpenPanel redraws
 * before it shows anything, and a collected tip redraws again. A claim for an advertisement runs
 * from PlayAd through OnAdEnded to the subclass's OnAdWatched. ClaimTip is the common end: it pays
 * the cash, counts the claim, empties the jars and closes the panel.
 */
#include "game/customers/tips/TipJarPanelBase.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/customers/tips/TipJarSkins.h"
#include "game/economy/Purse.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/kit/OfferParts.h"
#include "game/kit/SoundManager.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/ads/EventsTracker.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kTipBarWidth = 620, kTipPopUpWidth = 400;
}

Node TipJarPanelBase::JarLayout()
{
    return Showcase{.picture = "", .height = 364, .as = &_activeTipJarImg}(
        Row{.look = Surface::Well, .width = kTipPopUpWidth, .height = 132, .padX = 20, .as = &_popUp}(
            Label{.term = "", .role = TextRole::FigureBig, .tint = Tint::Good, .as = &_tipCollectedTxt}),
        Overlay{.width = kTipBarWidth, .height = 68}(
            Bar{.width = kTipBarWidth, .look = Surface::FillGood, .height = 48, .as = &_tipJarFillBar},
            Icon{.icon = "🪙", .size = 68, .as = &_barCoin}),
        Overlay{.width = kTipBarWidth, .height = Theme::kTouch}(
            At{kLeft}(PushButton{.term = "TipJarChange", .press = {this, &TipJarPanelBase::ShowSkinsPanel}, .look = Surface::Chip,
                                 .role = TextRole::Chip, .icon = "🎨", .height = Theme::kTouch}),
            At{kRight}(Label{.term = "", .as = &_capTxt})));
}

// Listens for collected tips only. Emptying raises TipUpdated instead, but there ClaimTip closes
// the panel, and the next opening redraws it.
void TipJarPanelBase::Awake() { TipJarManager::Get().TipCollected.Add(this, &TipJarPanelBase::UpdateVisuals); }

void TipJarPanelBase::OpenPanel(Action onOpened, UIPanelBaseHandler* queuedUIPanelBaseHandler, bool skipAnimations)
{
    if (IsPanelActive()) return;
    TipJarManager::Get().DisableInfoPanels();
    UpdateVisuals();
    UIPanelBaseHandler::OpenPanel(std::move(onOpened), queuedUIPanelBaseHandler, skipAnimations);
    EventsTracker::Get().TrackTipJarEvents(true, TipClaimType::None, 0, TipJarManager::Get().TipJarFillPercentage());
}

void TipJarPanelBase::Close() { ClosePanel(); }

void TipJarPanelBase::UpdateVisuals()
{
    const TipJarManager& jars = TipJarManager::Get();
    const float fill = jars.Fill(), fromMiddle = fill - 0.5f;
    _activeTipJarImg->SetPicture(TipJarPicture(AppliedTipJarSkin().skinType, fill));
    _tipCollectedTxt->SetText(MoneyWithCents(jars.CollectedAmount()));
    _tipJarFillBar->SetFill(fill);
    _barCoin->SetOffset({fromMiddle * (kTipBarWidth - _barCoin->GetArrangement().width / 2), 0});
    // Like the coin, the pop-up slides with the fill, measured from the middle. At a fill of 0.75
    // it moves by 0.25 of the 220 it has to spare, 55; at 1 it moves by 110, and its edge meets
    // the end of the bar.
    _popUp->SetOffset({fromMiddle * (kTipBarWidth - kTipPopUpWidth), 0});
    _capTxt->SetTerm(jars.IsFilled() ? "TipJarFull" : "TipJarHolds");
    _capTxt->SetParameter("VALUE", Money(jars.GetMaxTipLimit()));
}

bool TipJarPanelBase::MayClaim() { return TipJarManager::Get().CollectedAmount() > 0; }

void TipJarPanelBase::PlayAd()
{
    if (MayClaim()) AdsManager::Get().PlayRewardedAd(AdCallLocation::ClaimTip, {this, &TipJarPanelBase::OnAdEnded});
}

/// While the advertisement was loading, the tips may have been claimed in another way.
void TipJarPanelBase::OnAdEnded(bool isEarned)
{
    if (isEarned && TipJarManager::Get().CollectedAmount() > 0) OnAdWatched();
}

void TipJarPanelBase::ClaimTip(TipClaimType type, float share)
{
    TipJarManager& jars = TipJarManager::Get();
    // Worked out, like the fill percentage for the tracker, before EmptyTipJars sets the amount to
    // 0. The share scales only the payment: at 0.5, 40 collected pays 20, and the jars are emptied
    // all the same.
    const float claim = jars.CollectedAmount() * share;
    SoundManager::Get().PlaySound(SoundType::Claim_Tip);
    EventsTracker::Get().TrackTipJarEvents(false, type, claim, jars.TipJarFillPercentage());
    Purse::AddCash(claim, CashSourceType::Tip);
    Prefs::SetTipClaimCountToday(Prefs::TipClaimCountToday() + 1);
    jars.EmptyTipJars();
    // After an advertisement the panel may be closed already. Close is virtual, so the subclass
    // decides where the player goes next.
    if (IsPanelActive()) Close();
}
}
