/*
 * Brings the advertising networks up, measures the gap between interstitials, and chooses which
 * network serves an advertisement. OnAwake finds the networks and begins the first gap, then Start
 * launches a routine that initializes them. Update runs the gap down and renews the banner.
 * AdsCaller reads adsGapOver before it announces anything and hears of a new gap through
 * onGapBegins. Requests reach a network through NetworkOf, whose result may be null, so AnyNetwork
 * and ShowFirst skip a network that isn't there.
 */
#include "game/kit/ads/AdsManager.h"
#include "engine/core/Assert.h"
#include "engine/objects/World.h"
#include "engine/services/Services.h"
#include "engine/time/Time.h"
#include "game/economy/StoreLevel.h"
#include "game/foundation/prefs/AnalyticsPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/MonetizationExtensions.h"
#include "game/foundation/types/MonetizationSettings.h"
#include "game/kit/Panels.h"
#include "game/kit/ads/AdsCaller.h"
#include "game/kit/ads/CloudServicesManager.h"
#include "game/kit/ads/DirectAdNetwork.h"
#include "game/kit/ads/EventsTracker.h"
#include "game/kit/ads/MediationAdNetwork.h"

namespace Marrowby
{
void AdsManager::OnAwake()
{
    Engine::World::Current().KeepAcrossReloads(Owner());
    StoreLevel::onLevelReached.Add(this, &AdsManager::IntroduceAds);
    _direct = Get<DirectAdNetwork>();
    _mediation = Get<MediationAdNetwork>();
    const MonetizationSettings& settings = *MonetizationSettings::Instance();
    EventsTracker::Get().SetSettings(settings.eventsSdkType, settings.showLogsOnEditor, settings.showLogsOnDevice,
                                     settings.showLogsOnAndroidToast);
    // A gap runs from the start: with the default of 120 s, adsGapOver stays false for two minutes
    // unless something bypasses it.
    ResetAdTimer();
    CanCheckAdButtonAdAvailability = true;
    _canShowNextAppOpen = Monetization::ShowAppOpenAfterwards();
    _showAppOpenOnLoad = settings.showAppOpenOnLoad;
    // ShowingAppOpen is a reference to StaticDataManager::isInterrupted, so this clears that flag
    // as well.
    ShowingAppOpen = BannerIsVisible = MrecIsVisible = false;
}

void AdsManager::Start()
{
    constexpr double kBannerDelay = 10, kBannerDelayInEditor = 2;
    // This delay doesn't depend on the routine below, which may still be waiting for a connection
    // when it ends.
    Delay("CheckShowBannerOnLoad", Monetization::InEditor() ? kBannerDelayInEditor : kBannerDelay, [this] { CheckShowBannerOnLoad(); });
    StartRoutine(StartNetworks());
}

/// Nobody waits for this: until a network has started there is nothing to show.
Engine::Routine AdsManager::StartNetworks()
{
    while (!Monetization::InternetAvailable())
    {
        Monetization::LogDebug("No internet, running the initialization again");
        co_await Engine::RealSeconds(2);
    }
    CloudServicesManager::InitCloudServices();
    co_await Engine::RealSeconds(0.5);
    if (_direct) _direct->ShowConsentAndInitialize();
    co_await Engine::RealSeconds(1);
    CheckMediationInitialization();
    Monetization::LogDebug("All SDKs Initialized");
}

// With too little memory the mediation network isn't initialized and the priorities turn to
// Direct. _mediation itself stays set, so AnyNetwork and ShowFirst still ask it.
void AdsManager::CheckMediationInitialization()
{
    MonetizationSettings& settings = *MonetizationSettings::Instance();
    if (Monetization::RamSize() >= settings.minimumRamRequiredForMediation)
    {
        if (_mediation) _mediation->Initialize();
        return;
    }
    Monetization::LogDebug("The memory is too small for the mediation network");
    settings.OverrideAllPrioritiesTo(AdSdkType::Direct);
}

void AdsManager::Update()
{
    constexpr float kBannerInterval = 30;
    if (!adsGapOver)
    {
        _adGapTimer -= Engine::Time::Delta();
        if (_adGapTimer <= 0) // however long the frame was
        {
            // Set before the call, because AdsCaller turns down an interstitial while this is
            // false. It also keeps the block from running again until ResetAdTimer.
            adsGapOver = true;
            if (InterstitialAdsConfig.triggerLogicPassive == "timer") AdsCaller::Get().PlayAutoInterstitial(false);
        }
    }
    _timerForCheck += Engine::Time::Delta();
    if (_timerForCheck <= kBannerInterval) return;
    // The count starts again even if a panel is open; that turn is then dropped, and the next
    // comes more than 30 s later.
    _timerForCheck = 0;
    if (!Panels::IsAnyPanelActive()) ShowBanner(AdCallLocation::Banner);
}

// The gap between interstitials

void AdsManager::ResetAdTimer()
{
    // The interval is read only here, so rules replaced during a gap first count in the next one.
    _adGapTimer = float(InterstitialAdsConfig.timeIntervalPassive);
    adsGapOver = false;
    // Raised last, so that listeners already find the gap running. AdsCaller answers by calling
    // off its countdown.
    onGapBegins.Raise();
}

// Raises no event, and since Update then skips its gap block, the "timer" trigger doesn't fire for
// this gap.
void AdsManager::BypassAdsGapTimer()
{
    _adGapTimer = 0;
    adsGapOver = true;
}

// Time already waited is lost: with 10 s left, a call with 60 makes it 60 s again.
void AdsManager::SetAdsGapTime(int seconds)
{
    InterstitialAdsConfig.timeIntervalPassive = seconds;
    ResetAdTimer();
}

// The networks

AdNetwork* AdsManager::NetworkOf(AdSdkType type) const
{
    if (type == AdSdkType::Direct) return _direct.Get();
    return _mediation.Get();
}

bool AdsManager::AnyNetwork(bool (AdNetwork::*has)(bool), bool doRequest) const
{
    bool any = false;
    // No early exit: with doRequest, the second network is asked too, even if the first has an
    // advertisement ready.
    for (const AdSdkType type : {AdSdkType::Direct, AdSdkType::Mediation})
        if (AdNetwork* network = NetworkOf(type)) any |= (network->*has)(doRequest);
    return any;
}

bool AdsManager::InterstitialAdAvailable() const { return AnyNetwork(&AdNetwork::HasInterstitial, false); }
bool AdsManager::InterstitialAdAvailableIfNotDoRequest() { return AnyNetwork(&AdNetwork::HasInterstitial, true); }
bool AdsManager::RewardedAdAvailable() const { return AnyNetwork(&AdNetwork::HasRewarded, false); }
bool AdsManager::RewardedAdAvailableIfNotDoRequest() { return AnyNetwork(&AdNetwork::HasRewarded, true); }

/// The preferred network first; one without an advertisement begins to load one.
bool AdsManager::ShowFirst(bool (AdNetwork::*has)(bool), void (AdNetwork::*show)())
{
    const AdSdkType first = MonetizationSettings::Instance()->rewardedAdPriority;
    for (const AdSdkType type : {first, OtherThan(first)})
    {
        AdNetwork* network = NetworkOf(type);
        if (!network || !(network->*has)(true)) continue;
        // Stamped before the call, so anything that runs inside it already sees the new time. If
        // neither network has an advertisement, the old time stays.
        _lastShowTime = Engine::Time::UnscaledNow();
        (network->*show)();
        return true;
    }
    return false;
}

/// Counts an advertisement and tells the game's analytics, bypassing EventsTracker and its filter.
void AdsManager::ReportExpected(AdType type, AdCallLocation location)
{
    // Formats other than banner and rewarded share the interstitial count. After two banners and
    // one rewarded, another rewarded one reports adCount 4 and adTypeCount 2.
    int& count = type == AdType::Banner ? _bannerAdCount : type == AdType::Rewarded ? _rewardAdCount : _interAdCount;
    ++count;
    ++_adCount;
    const auto nameOf = [](auto value) { return Monetization::FirstLetterSmall(std::string(Engine::NameOf(value))); };
    const Engine::EventData data = {
        {"level", Prefs::UserLevel()},
        {"currencyBalanceCash", Prefs::UserCash_int()},
        {"currencyBalanceEnerty", Prefs::UserEnergy()}, // spelled so in the service's reports
        {"playtime", EventsTracker::Get().totalPlayTime},
        {"location", nameOf(type == AdType::Banner ? AdCallLocation::Auto : location)},
        {"adCount", _adCount},
        {"adTypeCount", count},
        {"type", nameOf(type)}};
    Monetization::LogDebug("adImpressionExpected: {}", Monetization::DictionaryToString(data));
    const std::string_view service = Engine::NameOf(SDKType::GameAnalytics);
    Engine::Analytics& analytics = Engine::Services::Events();
    // The counts above have already risen, so an event dropped here leaves a jump in the next
    // adCount.
    if (analytics.IsReady(service)) analytics.LogEvent(service, "adImpressionExpected", Engine::ToStringDictionary(data));
}

// Switches

void AdsManager::SetBlockAllNonOptionalAds(bool block)
{
    _blockInterstitials = _blockBanners = _blockAppOpens = _blockMrecs = block;
    // Lifting the block only clears the flags: a hidden banner waits for the next ShowBanner, and
    // the next app open stays blocked. The flag for app opens is the one the daily chain sets, so
    // either call overwrites the other's.
    if (!block) return;
    if (BannerIsVisible) HideBanner();
    if (MrecIsVisible) HideMrec();
    BlockNextAppOpen();
}

void AdsManager::BlockNextAppOpen()
{
    Monetization::LogDebug("AdsManager: Blocking Next App Open");
    _canShowNextAppOpen = false;
}

void AdsManager::IntroduceAds(int storeLevel)
{
    constexpr int kLevel = 3;
    // At least, not exactly, level 3, so a player who is already past it is still marked, and the
    // preference is written once.
    if (storeLevel >= kLevel && !Prefs::IntroduceAds()) Prefs::SetIntroduceAds(true);
}

void AdsManager::PauseAdButtonCheck(float pauseTime)
{
    CanCheckAdButtonAdAvailability = false;
    Delay("EnableAdButtonAdAvailabilityCheck", pauseTime, [this] { EnableAdButtonAdAvailabilityCheck(); });
}

AdCallLocation AdsManager::GetLastCallLocation(AdType adType) const
{
    switch (adType)
    {
    case AdType::Banner: return _lastBannerCallLocation;
    case AdType::Mrec: return _lastMrecCallLocation;
    case AdType::Interstitial: return _lastInterCallLocation;
    case AdType::Rewarded: return _lastRewardedCallLocation;
    case AdType::AppOpen: return _lastAppOpenCallLocation;
    case AdType::NativeAd: return AdCallLocation::None;
    case AdType::CollapsableBanner: case AdType::TabBanner: case AdType::Undefined: break;
    }
    ENGINE_ASSERT(false, "advertisements of the format {} have no placement", adType);
    return {};
}
}
