// Advertisements for a player who comes back, or starts the game
#include "game/foundation/SceneRef.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/foundation/types/ABTestData.h"
#include "game/foundation/types/MonetizationExtensions.h"
#include "game/foundation/types/MonetizationSettings.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/ads/AdBreakPanel.h"
#include "game/kit/ads/AdNetwork.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/ads/EventsTracker.h"

namespace Marrowby
{
namespace
{
constexpr double kStillStarting = 3, kQuietAfterAppOpen = 5; // seconds
constexpr int kFirstAppOpenLevel = 3;
}

// Test value 0 selects app opens; with any other value RefusesAppOpen turns every call down.
bool AdsManager::UsesAppOpens() { return ABTestData::GetABTestIntValue(ABTestType::InterstitialAppOpen) == 0; }

void AdsManager::OnApplicationPause(bool paused)
{
    // Closing an app open also returns the player to the game. Without the check of
    // ShowingAppOpen, that return could ask for another one.
    if (Engine::Time::Now() < kStillStarting || ShowingAppOpen) return;
    Monetization::LogDebug("Application Paused: {0}", paused);
    if (!paused) ShowAppOpen(AdCallLocation::AppUnpause);
}

void AdsManager::CheckFirstTimeAppOpen()
{
    // The order counts: the flag is cleared before isLoading is read, so a call that comes after
    // loading still uses up the one chance.
    if (!UsesAppOpens() || !std::exchange(_showAppOpenOnLoad, false) || !SplashScreenManager::isLoading) return;
    ShowAppOpen(AdCallLocation::LoadingScreen);
    SplashScreenManager::FillImmediately();
}

bool AdsManager::RefusesAppOpen() const
{
    if (Monetization::InEditor() && !MonetizationSettings::Instance()->showAppOpenOnEditor) return true;
    if (_blockAppOpens || !UsesAppOpens() || !Monetization::InternetAvailable() || !AppOpenAdsConfig.enabled) return true;
    // With an introSession of 3, launches 1 and 2 are refused. Level 2 is refused too, and level 3
    // passes.
    return EventsTracker::Get().sessionCount < AppOpenAdsConfig.introSession || Prefs::UserLevel() < kFirstAppOpenLevel;
}

void AdsManager::ShowAppOpen(AdCallLocation adCallLocation)
{
    if (RefusesAppOpen() || ShowingAppOpen) return;
    _lastAppOpenCallLocation = adCallLocation;
    // Reads the flag and sets it back to true, so a block stops one call. Calls refused above
    // don't use it up.
    if (!std::exchange(_canShowNextAppOpen, true)) return; // the player comes back from another advertisement

    if (AppOpenAdsConfig.interstitialAdFormat)
    {
        if (const SceneRef<AdBreakPanel> panel; panel) panel->StartCountdown();
        return;
    }
    Monetization::LogDebug("AdsManager: ShowAppOpen called");
    const AdSdkType first = MonetizationSettings::Instance()->appOpenSdkType;
    // The other network is tried only if the preferred one is absent or its ShowAppOpen returns
    // false.
    for (const AdSdkType type : {first, OtherThan(first)})
        if (AdNetwork* network = NetworkOf(type); network && network->ShowAppOpen()) return;
}

void AdsManager::AppOpenDismissed()
{
    Monetization::LogDebug("AdsManager: App open dismissed");
    // HideAllBanners can leave these flags true although it hid the views, so they tell what has
    // to come back.
    if (BannerIsVisible) ShowBanner(AdCallLocation::Banner);
    if (MrecIsVisible) ShowMrec(_lastMrecCallLocation);
    // ShowingAppOpen stays true for five more seconds, during which OnApplicationPause and
    // ShowAppOpen ignore further calls.
    Delay("ReleaseAppOpenAgain", kQuietAfterAppOpen, [] {
        CloudFileStorageHandler::Get().UploadDataClicked(false); // it was refused meanwhile
        ShowingAppOpen = false; });
}
}
