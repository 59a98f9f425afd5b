/*
 * Shows a five-second countdown with the reward on offer, closes, and then asks AdsManager for the
 * advertisement. StartCountdown copies the rewards from the configuration, and TryPlayAd and Pay
 * use those copies, so the payment matches what was shown. Layout must have run before, since it
 * fills the references that the countdown writes to.
 */
#include "game/kit/ads/AdBreakPanel.h"
#include "game/economy/Purse.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/kit/ads/AdsManager.h"

namespace Marrowby
{
using namespace Engine;

Node AdBreakPanel::Layout()
{
    return Card{.title = "AdBreakTitle", .icon = "☕", .width = 1000}(
        Row{.look = Surface::Offer, .height = 190, .gap = 30, .as = &_reward}(
            Icon{.icon = "🎁", .size = 110}, Label{.term = "", .role = TextRole::FigureBig, .as = &_rewardValueText}),
        Row{.look = Surface::Pill, .height = 110}(Label{.term = "AdBreakIn", .role = TextRole::HudSmall, .as = &_adBreakTimerText}));
}

void AdBreakPanel::StartCountdown()
{
    if (IsPanelActive()) return;
    const AppOpenAdsConfig& config = AdsManager::Get().AppOpenAdsConfig;
    _cashReward = config.cashReward;
    _gemsReward = config.gemsReward;
    _reward->SetActive(_cashReward != 0 || _gemsReward != 0);
    // Cash goes before gems, as in Pay: 50 and 3 show sprite 1 with 50, while 0 and 3 show sprite
    // 0 with 3.
    _rewardValueText->SetText(fmt::format("<sprite index=\"{0}\">{1}", _cashReward != 0 ? 1 : 0, _cashReward != 0 ? _cashReward : _gemsReward));
    OpenPanel();
    StartRoutine(CountDown());
}

Routine AdBreakPanel::CountDown()
{
    constexpr int kCountdownDuration = 5; // seconds
    for (int left = kCountdownDuration; left > 0; --left)
    {
        _adBreakTimerText->SetParameter("VALUE", std::to_string(left));
        co_await Seconds(1);
    }
    ClosePanel();
    TryPlayAd();
}

void AdBreakPanel::TryPlayAd()
{
    AdsManager& ads = AdsManager::Get();
    // Asked only after the countdown, since the answer may have changed meanwhile. If it is no,
    // the panel has closed and nothing is paid.
    if (!ads.AppOpenAdsConfig.interstitialAdFormat || !ads.CanShowNextAppOpen()) return;
    const AdCallLocation location = ads.GetLastCallLocation(AdType::AppOpen);
    if (_cashReward == 0 && _gemsReward == 0) ads.PlayInterstitialAd(location);
    else ads.PlayRewardedInterstitialAd(location, {this, &AdBreakPanel::Pay});
}

void AdBreakPanel::Pay(bool success)
{
    if (!success) return;
    if (_cashReward != 0) Purse::AddCash(float(_cashReward), CashSourceType::None);
    else Purse::AddEnergy(_gemsReward, EnergySourceType::None);
}
}
