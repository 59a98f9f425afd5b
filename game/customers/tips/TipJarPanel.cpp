/*
 * Runs the classic panel's two pages, the claim of tips and the choice of a skin. From opening on,
 * a routine reads the day's count of claims every second and sets the button, the advertisement
 * mark and the countdown by it. A claim goes straight to ClaimTip or first through the base
 * class's PlayAd, which comes back by OnAdWatched. _isForImproved marks a visit from the improved
 * panel: Close then leads back there, and leaving the skins does not show the tips page.
 */
#include "game/customers/tips/TipJarPanel.h"
#include "engine/tween/Tween.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/customers/tips/TipJarPanelImproved.h"
#include "game/customers/tips/TipJarSkins.h"
#include "game/customers/tips/TipRules.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/kit/HudPlaces.h"
#include "game/kit/ads/EventsTracker.h"
#include "game/kit/ads/RewardedAdButton.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr int kFreeTipClaims = 1, kTipClaimsADay = 2;
constexpr size_t kSkinsInARow = 4;

Node TipJarSkinCard(int index, float pictureSize, Action press, Ref<Button>* as)
{
    constexpr float kWide = 268, kAroundPicture = 84, kShownFill = 0.6f;
    const ShopDataManager& economy = ShopDataManager::Get();
    const TipJarSkinType skin = TipJarSkinOf(index).skinType;
    const std::string name(NameOf(skin));
    const bool isApplied = index == economy.GetSelectedTipJarSkinIndex();
    Node card = PushButton{.term = "", .press = std::move(press), .look = Surface::Well, .width = kWide,
                           .height = pictureSize + kAroundPicture, .name = name, .as = as};
    card->Clear();
    // The button's own content gives way to a picture, the name and a mark: a tick when applied, a
    // lock when not purchased, none when purchased but not in use.
    card->Put(Overlay{.width = kFill, .height = kFill, .padX = 6, .padY = 14}(
        At{kTop}(Icon{.icon = TipJarPicture(skin, kShownFill), .size = pictureSize}),
        At{kBottom}(Label{.term = name}),
        At{kTopRight}(Icon{.icon = isApplied ? "✅" : "🔒", .size = 44, .shown = isApplied || !economy.GetTipJar(index).purchased})));
    return card;
}
}

Node TipJarPanel::Layout()
{
    return kBelowBalances(Card{.title = "TipJar", .icon = "🪙", .close = {this, &TipJarPanel::Close}, .width = kWidth, .titleAs = &_title}(
        TipsLayout(), SkinsLayout()));
}

void TipJarPanel::OpenPanel(Action onOpened, UIPanelBaseHandler* queuedUIPanelBaseHandler, bool skipAnimations)
{
    if (IsPanelActive()) return;
    _isForImproved = false;
    _infoPanel->SetActive(false);
    ShowPage(false);
    TipJarPanelBase::OpenPanel(std::move(onOpened), queuedUIPanelBaseHandler, skipAnimations);
    _timer.Stop();
    _timer = StartRoutine(FollowTheClock());
}

void TipJarPanel::Close()
{
    if (!_isForImproved) return TipJarPanelBase::Close();
    SceneRef<TipJarPanelImproved>()->OpenPanel();
    ClosePanel({}, true, true);
}

void TipJarPanel::ShowPage(bool ofSkins)
{
    _title->SetTerm(ofSkins ? "TipJarSkins" : "TipJar");
    _claimTipPanel->SetActive(!ofSkins);
    _skinsPanel->SetActive(ofSkins);
}

// The tips

Node TipJarPanel::TipsLayout()
{
    constexpr float kButtonWidth = 430;
    return Overlay{.width = kFill, .as = &_claimTipPanel}(
        Column{.width = kFill, .gap = Theme::kBlockGap, .align = Align::Stretch}(
            JarLayout(),
            Row{.look = Surface::Inset, .height = kButtonHeight + 44, .gap = 22, .padX = 22}(
                RoundButton{.name = "TipJarInfo", .icon = "❓", .press = {this, &TipJarPanel::ShowInfoPanel, true}, .size = Theme::kTouch},
                Column{.width = kFill, .align = Align::Start}(Label{.term = "", .align = Align::Start, .wrap = true, .as = &_claimTxt}),
                Label{.term = "", .role = TextRole::Figure, .as = &_timerTxt},
                RewardedAdButton{.term = "Claim", .press = {this, &TipJarPanel::Claim}, .width = kButtonWidth,
                                 .height = kButtonHeight, .as = &_claimButton})),
        Column{.look = Surface::Well, .width = kFill, .height = kFill, .gap = 40, .padX = 90, .as = &_infoPanel}(
            Label{.term = "TipJarRules", .role = TextRole::Heading, .wrap = true},
            PushButton{.term = "TipJarGotIt", .press = {this, &TipJarPanel::ShowInfoPanel, false}, .width = kButtonWidth}));
}

void TipJarPanel::UpdateVisuals()
{
    TipJarPanelBase::UpdateVisuals();
    // This also runs when a tip falls while the panel is open, so a button disabled at zero can be
    // pressed from then on.
    _claimButton->SetInteractable(TipJarManager::Get().CollectedAmount() > 0);
}

Routine TipJarPanel::FollowTheClock()
{
    for (;;)
    {
        SetupClaimOption();
        co_await RealSeconds(1);
    }
}

void TipJarPanel::SetupClaimOption()
{
    // Runs before the count is read, so that whatever it changes shows in this same pass.
    RenewDailyTipClaims();
    const int claims = Prefs::TipClaimCountToday();
    // With 0 claims today the next is free and has no advertisement mark. With 1 the mark shows
    // and Claim plays an advertisement. With 2 or more the button gives way to the time until
    // midnight.
    const bool isFree = claims < kFreeTipClaims, isOver = claims >= kTipClaimsADay;
    _claimTxt->SetTerm(isOver ? "TipsNextClaimIn" : isFree ? "TipsFirstClaim" : "TipsSecondClaim");
    _claimButton->SetActive(!isOver);
    _claimButton->Icon()->SetActive(!isFree);
    _timerTxt->SetActive(isOver);
    if (isOver) _timerTxt->SetText(TimeUntilMidnightText());
}

void TipJarPanel::Claim()
{
    // PlayAd asks MayClaim itself, so only the free claim has to ask here.
    if (Prefs::TipClaimCountToday() >= kFreeTipClaims) PlayAd();
    else if (MayClaim()) ClaimTip(TipClaimType::Free);
}

void TipJarPanel::OnAdWatched() { ClaimTip(TipClaimType::RV); }

void TipJarPanel::ShowInfoPanel(bool shown)
{
    constexpr float kFadeIn = 0.15f, kFadeOut = 0.1f;
    Widget* info = _infoPanel.Get();
    // Only a hidden page starts out transparent; one caught while fading out turns back from the
    // alpha it has reached.
    if (!info->IsActive()) info->SetAlpha(0);
    info->SetActive(true);
    Tween::StopAll(info);
    Tween::Alpha(info, shown ? 1 : 0, shown ? kFadeIn : kFadeOut).Then([info, shown] { info->SetActive(shown); });
}

// The skins

Node TipJarPanel::SkinsLayout()
{
    return Column{.width = kFill, .gap = 22, .as = &_skinsPanel}(
        Column{.gap = 18, .as = &_cardList},
        Label{.term = "TipJarMoreSkins", .role = TextRole::Label, .as = &_moreSkinsTxt},
        Row{.width = kFill, .gap = Theme::kGap}(
            PushButton{.term = "LookBack", .press = {this, &TipJarPanel::LeaveSkins}, .look = Surface::Plain, .role = TextRole::Heading,
                       .width = kFill, .height = kButtonHeight},
            PushButton{.term = "LookApply", .press = {this, &TipJarPanel::ApplySkin}, .width = kFill, .height = kButtonHeight,
                       .as = &_applyButton}));
}

void TipJarPanel::ShowSkinsPanel()
{
    ShowPage(true);
    FillCards();
}

void TipJarPanel::ShowSkinsPanelForImprovedTipJar()
{
    // OpenPanel clears _isForImproved and shows the tips page, so the mark and the skins must come
    // after it.
    OpenPanel();
    _isForImproved = true;
    ShowSkinsPanel();
}

void TipJarPanel::OnSeasonPassStatusChanged(bool)
{
    // A closed panel needs nothing, since ShowSkinsPanel fills the cards anew.
    if (IsPanelActive()) FillCards();
}

void TipJarPanel::FillCards()
{
    const std::vector<int> offered = OfferedTipJarSkins();
    const bool isOneRow = offered.size() <= kSkinsInARow; // two only just fit the screen
    // Four skins make one row of pictures 250 in size, with the extra caption below; six make a
    // row of four and a row of two, at 134.
    const float pictureSize = isOneRow ? 250 : 134;
    _moreSkinsTxt->SetActive(isOneRow);
    _cardList->Clear();
    _tipJarCards.clear();
    Widget* row = nullptr;
    for (const int index : offered)
    {
        if (_tipJarCards.size() % kSkinsInARow == 0) row = _cardList->Put(Row{.gap = 18});
        // The next emplace_back may move the whole vector, so this reference and the address of
        // its button hold for this pass only.
        SkinCard& card = _tipJarCards.emplace_back(SkinCard{index, {}});
        row->Put(TipJarSkinCard(index, pictureSize, {this, &TipJarPanel::SelectTipJar, index}, &card.button));
    }
    // Must follow the loop, as it sets the look of the cards just made. A choice that was not
    // applied is dropped.
    SelectTipJar(ShopDataManager::Get().GetSelectedTipJarSkinIndex());
}

void TipJarPanel::SelectTipJar(int index)
{
    _selectedTipJarIndex = index;
    for (const SkinCard& card : _tipJarCards) card.button->SetLook(card.index == index ? Surface::Offer : Surface::Well);
    // A skin can be selected whether it is owned or not; the button then offers to apply it or
    // points to the season pass.
    const bool isOwned = ShopDataManager::Get().GetTipJar(index).purchased;
    _applyButton->Caption()->SetTerm(isOwned ? "LookApply" : "LookInSeasonPass");
    _applyButton->SetLook(isOwned ? Surface::Primary : Surface::SeasonRibbon);
}

void TipJarPanel::ApplySkin()
{
    // When ApplyTipJarSkin returns false, the page stays open and the selection falls back to the
    // skin in use.
    if (ApplyTipJarSkin(_selectedTipJarIndex)) LeaveSkins();
    else SelectTipJar(ShopDataManager::Get().GetSelectedTipJarSkinIndex());
}

void TipJarPanel::LeaveSkins()
{
    if (_isForImproved) return Close();
    // The jar was last drawn on opening or at a tip, so it has to be redrawn with the new skin
    // before its page returns.
    UpdateVisuals();
    ShowPage(false);
}
}
