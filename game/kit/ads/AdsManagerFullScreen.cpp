// Rewarded advertisements and interstitials
#include "engine/time/Time.h"
#include "game/economy/Purse.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/types/ABTestData.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/foundation/types/MonetizationExtensions.h"
#include "game/kit/Panels.h"
#include "game/kit/ads/AdNetwork.h"
#include "game/kit/ads/AdsManager.h"

namespace Marrowby
{
namespace
{
constexpr double kRewardedSeconds = 25;    // if open for longer, a rewarded advertisement counts as watched
constexpr double kInterstitialSeconds = 5; // the same for an interstitial

double Now() { return Engine::Time::UnscaledNow(); }

/// The prompt for returning players offers an interstitial as well: not right after another one.
void PutOffPausePrompt()
{
    if (ABTestData::GetABTestIntValue(ABTestType::InterstitialAppOpen) != 0) AdsManager::Get().onFullScreenShown.Raise();
}

/// On return to the game, or while it is still loading: these don't wait for a gap.
bool IsOnEntering(AdCallLocation location)
{
    return location == AdCallLocation::LoadingScreen || location == AdCallLocation::AppUnpause;
}
}

/// One that was asked for covers the game only from the next frame on. Until then its button can be pressed again.
bool AdsManager::IsAdOpening() const { return _lastShowTime == Now(); }

// Rewarded

void AdsManager::PlayRewardedAd(AdCallLocation callLocation, RewardCallback userReward)
{
    constexpr float kButtonPause = 3; // seconds, so that the buttons' icons don't flicker while it opens
    if (IsAdOpening()) return;
    if (RewardedAdsConfig.interstitialAdFormat)
    {
        isRewardedInterstitial = true;
        return PlayRewardedInterstitialAd(callLocation, std::move(userReward));
    }
    _lastRewardedCallLocation = callLocation;
    PauseAdButtonCheck(kButtonPause);
    _rewardCompleted = std::move(userReward);
    BlockNextAppOpen();
    ReportExpected(AdType::Rewarded, callLocation);
    ShowFirst(&AdNetwork::HasRewarded, &AdNetwork::ShowRewardedAd);
    _rewardedAdInprog = true;
    _rewardedAdStartTime = Now();
    PutOffPausePrompt();
}

/// Called twice for one that was watched: when the reward is earned and when it closes. The first call decides.
void AdsManager::RewardedAdDismissed(bool isCompleted)
{
    const bool completed = isCompleted || Now() - _rewardedAdStartTime > kRewardedSeconds;
    const bool isFirst = completed && std::exchange(_rewardedAdInprog, false);
    std::exchange(_rewardCompleted, {})(completed); // it may ask for the next one
    if (isFirst)
    {
        Prefs::AddLevelBaseStatsInt(LevelBasedStatsType::RewardedAdsCount, 1);
        Prefs::AddDayBaseStatsInt(DayBasedStatsType::RewardedAdsCount, 1);
    }
    ResetAdTimer();
}

// Interstitials

void AdsManager::PlayInterstitialAd(AdCallLocation adCallLocation)
{
    Monetization::LogDebug("AdsManager: Play Interstitial Call Received at location {}", adCallLocation);
    if (!InterstitialAdsConfig.enabled) return Monetization::LogDebug("AdsManager: Interstitials are switched off");
    if (!IsOnEntering(adCallLocation) && !adsGapOver && !AppOpenAdsConfig.interstitialAdFormat)
        return Monetization::LogDebug("AdsManager: The gap of {} s between interstitials isn't over", AdsGapTime());
    if (_blockInterstitials) return Monetization::LogDebug("AdsManager: Interstitial is blocked");
    if (IsAdOpening()) return;

    _lastInterCallLocation = adCallLocation;
    BlockNextAppOpen();
    ReportExpected(AdType::Interstitial, adCallLocation);
    if (!ShowFirst(&AdNetwork::HasInterstitial, &AdNetwork::ShowInterstitial))
        Monetization::LogDebug("AdsManager: Interstitial Call: Neither SDK has an interstitial ready");
    PutOffPausePrompt();
    if (ABTestData::GetABTestIntValue(ABTestType::RewardsForInterstitials) != 0) _interstitialAdStartTime = Now();
}

void AdsManager::PlayRewardedInterstitialAd(AdCallLocation callLocation, RewardCallback userReward)
{
    const bool isBlocked = _blockInterstitials || ABTestData::GetABTestBoolValue(ABTestType::NoInterstitials);
    if (isBlocked && callLocation != AdCallLocation::MiniPassReward && !RewardedAdsConfig.interstitialAdFormat)
        return Monetization::LogDebug("Interstitial is blocked");
    if (IsAdOpening()) return;

    _lastInterCallLocation = callLocation;
    _rewardedInterRewardCompleted = std::move(userReward);
    BlockNextAppOpen();
    ReportExpected(AdType::Interstitial, callLocation);
    ShowFirst(&AdNetwork::HasInterstitial, &AdNetwork::ShowInterstitial);
    _rewardedInterstitialAdStartTime = Now();
}

void AdsManager::InterstitialDismissed()
{
    Engine::Time::SetScale(1);
    ResetAdTimer();
    Panels::InterruptionEnded();

    if (Now() - _rewardedInterstitialAdStartTime > kInterstitialSeconds) RewardUser();
    const int cash = ABTestData::GetABTestIntValue(ABTestType::RewardsForInterstitials);
    const bool paysCash = cash != 0 && ABTestData::GetABTestIntValue(ABTestType::InterstitialAppOpen) == 0;
    if (paysCash && Now() - _interstitialAdStartTime > kInterstitialSeconds)
        Purse::AddCash(float(cash), CashSourceType::FreeCash);

    Prefs::AddLevelBaseStatsInt(LevelBasedStatsType::InterstitialAdsCount, 1);
    Prefs::AddDayBaseStatsInt(DayBasedStatsType::InterstitialAdsCount, 1);
}

void AdsManager::RewardUser()
{
    const bool pays = isRewardedInterstitial || InterstitialAdsConfig.cashReward != 0 || InterstitialAdsConfig.gemsReward != 0 ||
                      (AppOpenAdsConfig.interstitialAdFormat && IsOnEntering(_lastInterCallLocation));
    if (!pays || !_rewardedInterRewardCompleted) return;
    isRewardedInterstitial = false;
    std::exchange(_rewardedInterRewardCompleted, {})(true);
}
}
