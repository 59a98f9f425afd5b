#pragma once
#include "engine/core/Event.h"
#include "engine/services/AdService.h"
#include "engine/ui/Call.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/Static.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/types/AdCallLocation.h"
#include "game/foundation/types/AnalyticsTypes.h"
#include "game/kit/ads/AdsConfigs.h"

namespace Marrowby
{
class AdNetwork;
class DirectAdNetwork;
class MediationAdNetwork;

/// Called with true if the advertisement was watched, with false if it was closed early. If there is nothing to show it is never called, so
/// don't lock a screen until it is.
using RewardCallback = Engine::Call<bool>;

/// All of the game's advertisements go through here. It decides whether one may come and which network serves it. Survives reloads of the
/// scene.
///
///     AdsManager::Get().PlayRewardedAd(AdCallLocation::DoubleIncome, {this, &DayEndPanelHandler::OnWatched});   // void OnWatched(bool)
class AdsManager : public AbstractSingleton<AdsManager>
{
public:
    Engine::Event<> onFullScreenShown; ///< the offer of another one has to wait
    Engine::Event<> onGapBegins;       ///< until it is over, no interstitial comes

    // Over the whole screen, the game paused
    void PlayRewardedAd(AdCallLocation callLocation, RewardCallback userReward); ///< never refused
    void PlayInterstitialAd(AdCallLocation adCallLocation);                      ///< at most one per gap
    /// An interstitial that pays if it was open for more than 5 s; a callback that wasn't paid waits for the next one.
    void PlayRewardedInterstitialAd(AdCallLocation callLocation, RewardCallback userReward);
    bool isRewardedInterstitial = false; ///< it was asked for as a reward; set it before the call
    bool InterstitialAdAvailable() const;
    bool InterstitialAdAvailableIfNotDoRequest(); ///< otherwise one is loaded
    bool RewardedAdAvailable() const;
    bool RewardedAdAvailableIfNotDoRequest();
    bool IsAdOpening() const; ///< one was asked for in this frame and will come
    bool CanPlayInterstitial() const { return !_blockInterstitials; }

    // The banner
    void ShowBanner(AdCallLocation callLocation);
    void HideBanner();
    void HideAndBlockBanner(); ///< a panel opens
    void ShowAndAllowBanner(); ///< and closes
    void DestroyBanner();
    void HideAllBanners(bool applyPreviousStatus, bool callFromAppOpen); ///< `applyPreviousStatus`: they return afterwards
    void CheckShowBannerOnLoad();

    // The medium rectangle
    void ShowMrec(AdCallLocation adCallLocation);
    void HideMrec();
    void DestroyMrec();
    void RepositionMrec(Engine::AdPosition newPos);

    // The daily reward chain replaces some advertisements while it runs. Panels don't lift its block.
    void BlockBannerForDailyChainRewards(bool status);
    void BlockAppOpenForDailyChainRewards(bool status) { _blockAppOpens = status; }

    void SetBlockAllNonOptionalAds(bool block); ///< all but those that the player asks for
    void IntroduceAds(int storeLevel);          ///< the player reached it
    int AdsGapTime() const { return InterstitialAdsConfig.timeIntervalPassive; }
    void SetAdsGapTime(int seconds);            ///< starts the gap again
    void ResetAdTimer();
    void BypassAdsGapTimer();                   ///< the gap is over
    bool adsGapOver = false;
    void PauseAdButtonCheck(float pauseTime);
    void EnableAdButtonAdAvailabilityCheck() { CanCheckAdButtonAdAvailability = true; }
    AdCallLocation GetLastCallLocation(AdType adType) const;

    // The rules in force; remote tests replace them.
    Marrowby::InterstitialAdsConfig InterstitialAdsConfig;
    Marrowby::BannerAdsConfig BannerAdsConfig;
    Marrowby::AppOpenAdsConfig AppOpenAdsConfig;
    Marrowby::RewardedAdsConfig RewardedAdsConfig;
    void ResetInterstitialValue(Marrowby::InterstitialAdsConfig config) { InterstitialAdsConfig = std::move(config); }
    void ResetBannerIntroValue(Marrowby::BannerAdsConfig config) { BannerAdsConfig = std::move(config); }
    void ResetAppOpenValues(Marrowby::AppOpenAdsConfig config) { AppOpenAdsConfig = std::move(config); }
    void ResetRewardedValues(Marrowby::RewardedAdsConfig config) { RewardedAdsConfig = std::move(config); }

    // Advertisements for returning players
    static bool UsesAppOpens(); ///< otherwise UIManager offers them a reward for an interstitial
    void ShowAppOpen(AdCallLocation adCallLocation);
    void BlockNextAppOpen(); ///< skips the next one, after another advertisement
    bool CanShowNextAppOpen() const { return _canShowNextAppOpen; }

    // From the networks
    void InterstitialDismissed();
    void RewardedAdDismissed(bool isCompleted);
    void BannerLoaded(const AdNetwork& network);
    void CheckFirstTimeAppOpen(); ///< one has loaded: the first is shown over the splash
    void AppOpenDismissed();

    static inline Static<bool> BannerIsVisible, MrecIsVisible; ///< meant to be visible
    static inline Static<bool> CanCheckAdButtonAdAvailability{true};
    static inline Static<bool>& ShowingAppOpen = StaticDataManager::isInterrupted; ///< also for 5 s afterwards: the cloud isn't used

protected:
    void OnAwake() override;
    void Start() override;
    void Update() override;
    void OnApplicationPause(bool paused) override;

private:
    Engine::Routine StartNetworks();
    void CheckMediationInitialization();

    AdNetwork* NetworkOf(AdSdkType type) const;
    AdNetwork* BannerNetwork() const;
    bool AnyNetwork(bool (AdNetwork::*has)(bool), bool doRequest) const;
    bool ShowFirst(bool (AdNetwork::*has)(bool), void (AdNetwork::*show)());
    void ReportExpected(AdType type, AdCallLocation location);
    void RewardUser();
    bool RefusesAppOpen() const;

    Engine::Ref<DirectAdNetwork> _direct;
    Engine::Ref<MediationAdNetwork> _mediation;

    bool _blockInterstitials = false, _blockBanners = false, _blockAppOpens = false, _blockMrecs = false;
    bool _chainBlocksBanners = false;
    bool _canShowNextAppOpen = false, _showAppOpenOnLoad = false;
    float _adGapTimer = 0;    // seconds left
    float _timerForCheck = 0; // seconds since the banner was asked for

    // Unscaled seconds, because an advertisement stops the game
    double _rewardedAdStartTime = 0, _rewardedInterstitialAdStartTime = 0, _interstitialAdStartTime = 0;
    double _lastShowTime = -1; // of one that covers the game
    RewardCallback _rewardCompleted, _rewardedInterRewardCompleted;
    bool _rewardedAdInprog = false;

    AdCallLocation _lastInterCallLocation{}, _lastBannerCallLocation{}, _lastRewardedCallLocation{}, _lastAppOpenCallLocation{},
        _lastMrecCallLocation{};
    int _adCount = 0, _bannerAdCount = 0, _interAdCount = 0, _rewardAdCount = 0; // asked for since the start
};
}
