#pragma once
#include "engine/core/Fields.h"
#include <string>

namespace Marrowby
{
// The rules of advertising that may be tuned remotely; the two names tell which test did so. "Passive" advertisements come by themselves
// after some action, "active" ones after the player has served a number of customers. "Gems" is the energy currency.

struct BannerAdsConfig
{
    std::string testName = "bannerAd", testVariant = "control";
    bool enabled = true;
    int introLevel = 3; ///< store level from which they show
    ENGINE_FIELDS(testName, testVariant, enabled, introLevel)
};

struct InterstitialAdsConfig
{
    std::string testName = "interstitialAds", testVariant = "control";
    bool enabled = true;
    int introLevelPassive = 3;
    int introCustomersActive = 5; ///< served before the first one
    int timeIntervalPassive = 120; ///< seconds between two
    int customerCount = 5;         ///< served between two
    int cashReward = 0;            ///< paid for watching one
    int gemsReward = 0;            ///< the same in energy, if there is no cash
    std::string triggerLogicActive = "onAction";  ///< or "count"
    std::string triggerLogicPassive = "onAction"; ///< or "timer"
    int countdownTimerPassive = 5;                ///< seconds of warning
    int countdownTimerActive = 0;
    ENGINE_FIELDS(testName, testVariant, enabled, introLevelPassive, introCustomersActive, timeIntervalPassive, customerCount, cashReward,
                  gemsReward, triggerLogicActive, triggerLogicPassive, countdownTimerPassive, countdownTimerActive)
};

struct RewardedAdsConfig
{
    static constexpr Engine::Limits kLimits[] = {{"baseValueMultiplierCash, baseValueMultiplierEnergy", 0, 100}};
    std::string testName = "rewardedAds", testVariant = "control";
    bool interstitialAdFormat = false; ///< interstitials take their place
    float baseValueMultiplierCash = 1, baseValueMultiplierEnergy = 1; ///< of what the shop gives for one
    ENGINE_FIELDS(testName, testVariant, interstitialAdFormat, baseValueMultiplierCash, baseValueMultiplierEnergy)
};

/// Advertisements for players who return to the game.
struct AppOpenAdsConfig
{
    std::string testName = "appOpenAd", testVariant = "control";
    bool enabled = true;
    int introSession = 2;              ///< from that launch of the game on
    bool interstitialAdFormat = false; ///< interstitials take their place, and then need no gap
    int cashReward = 0, gemsReward = 0;
    ENGINE_FIELDS(testName, testVariant, enabled, introSession, interstitialAdFormat, cashReward, gemsReward)
};
}
