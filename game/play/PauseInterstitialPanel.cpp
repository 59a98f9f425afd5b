/*
 * Offers energy for an advertisement when the player comes back to the app. OnApplicationPause
 * notes on the way out whether the app was hidden, and decides on the way back whether an offer is
 * due. The offer opens the panel; two seconds later the panel closes and the advertisement plays,
 * and its callback pays if it was earned. Another pause or another advertisement closes the panel
 * through ShowPausePanel, which also cancels the delayed start.
 */
#include "game/play/PauseInterstitialPanel.h"
#include "engine/Application.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/economy/Purse.h"
#include "game/foundation/types/ABTestData.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/hands/Hands.h"

namespace Marrowby
{
using namespace Engine;

Node PauseInterstitialPanel::Layout()
{
    // The card is drawn smaller than it is laid out.
    Node panel = Overlay{.look = Surface::Card, .width = 620, .height = 400, .shown = false, .as = &_interRewardedPanel}(
        Column{.width = 900, .gap = 24, .shown = false, .as = &_card}(
            Icon{.icon = "👋", .size = 130},
            Label{.term = "WelcomeBack", .role = TextRole::FigureBig},
            Row{.gap = 20}(Icon{.icon = "⚡", .size = 110}, Label{.term = "", .role = TextRole::FigureBig, .as = &_reward}),
            Label{.term = "EnergyForAd", .role = TextRole::Heading}));
    panel->SetTakesTouches(false);
    return panel;
}

// Counts the start like an advertisement shown, so the first 30 seconds bring no offer.
void PauseInterstitialPanel::Start() { _pauseInterstitialPanelShownTimer = Time::Now(); }

void PauseInterstitialPanel::OnApplicationPause(bool paused)
{
    constexpr double kStarting = 7, pauseInterPanelShownDelay = 30; // seconds
    const bool isShown = _interRewardedPanel->IsActive();
    if (paused)
    {
        // Noted while pausing, because the call on the return has to judge by it.
        _wasAway = Application::Current().IsPausedFor(Application::kHidden); // and didn't just watch an advertisement
        if (isShown && Time::Now() > kStarting) ShowPausePanel(false);
    }
    _energy = ABTestData::GetABTestIntValue(ABTestType::InterstitialAppOpen);
    // Zero switches the offer off.
    if (_energy == 0) return;
    _reward->SetText("+" + std::to_string(_energy));
    // After a panel at second 100, a return at 125 brings none, and one at 131 may.
    const bool isDue = Time::Now() - _pauseInterstitialPanelShownTimer > pauseInterPanelShownDelay;
    if (paused || !_wasAway || isShown || !isDue || Hands::anyCounterActivatedByUser) return;
    if (AdsManager::Get().InterstitialAdAvailable()) ShowPauseInterstitialPanel();
}

void PauseInterstitialPanel::ShowPauseInterstitialPanel()
{
    Log::Info("irb: offering {} energy", _energy);
    AdsManager::Get().isRewardedInterstitial = false;
    _pauseInterstitialPanelShownTimer = Time::Now();
    ShowPausePanel(true);
    // ShowPausePanel cancels this by name, so the two strings must stay equal.
    Delay("CallRewardedInterstitial", 2, [this] { CallRewardedInterstitial(); });
}

void PauseInterstitialPanel::CallRewardedInterstitial()
{
    Log::Info("irb: playing the advertisement");
    ShowPausePanel(false);
    AdsManager& ads = AdsManager::Get();
    ads.isRewardedInterstitial = true;
    ads.PlayRewardedInterstitialAd(AdCallLocation::AppUnpause, {this, &PauseInterstitialPanel::Reward});
}

void PauseInterstitialPanel::Reward(bool isEarned)
{
    Log::Info("irb: the energy is {}", isEarned ? "earned" : "not earned");
    if (isEarned) Purse::AddEnergy(_energy, EnergySourceType::RewardedVideo);
}

void PauseInterstitialPanel::ResetRewardedInterstitialPanelTimer()
{
    _pauseInterstitialPanelShownTimer = Time::Now();
    if (_interRewardedPanel->IsActive()) ShowPausePanel(false);
}

void PauseInterstitialPanel::ShowPausePanel(bool willShow)
{
    constexpr float kGrow = 0.35f, kShrink = 0.2f, kCardScale = 0.65f;
    Widget* panel = _interRewardedPanel.Get();
    // A growing and a shrinking animation would otherwise pull at the same scale.
    Tween::StopAll(panel);
    if (!willShow)
    {
        CancelDelayed("CallRewardedInterstitial");
        Tween::Scale(panel, 0, kShrink, {.realTime = true}).Then([this] {
            // Switched off only after the shrinking, which couldn't be seen otherwise.
            _interRewardedPanel->SetActive(false);
            _card->SetActive(false); });
        return;
    }
    panel->SetActive(true);
    panel->SetLocalScale(0);
    Tween::Scale(panel, 1, kGrow).Then([this] {
        _card->SetActive(true);
        _card->SetLocalScale(0);
        // At 0.65 the card's width of 900 takes up 585, within the panel's 620. It appears only
        // once the panel has grown.
        Tween::Scale(_card.Get(), kCardScale, kGrow, {.ease = Ease::OutBack}); });
}
}
