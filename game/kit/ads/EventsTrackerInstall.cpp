// Where the game and its player come from
#include "engine/core/Dates.h"
#include "engine/services/Services.h"
#include "game/foundation/prefs/AnalyticsPrefs.h"
#include "game/foundation/types/MonetizationExtensions.h"
#include "game/kit/ads/Countries.h"
#include "game/kit/ads/EventsTracker.h"
#include "game/kit/ads/SmartConfigService.h"

namespace Marrowby
{
namespace
{
// Only the key's presence is tested, not its value. Under another name, existing players would
// report a first launch again.
constexpr const char* kHasRunKey = "FirstTime_VT_EventsTrackerRun";
// Package names are compared whole and with case. An installer found here counts as legit.
constexpr std::string_view kOtherStores[] = {
    "com.sec.android.app.samsungapps", "com.huawei.appmarket", "com.xiaomi.mipicks", "com.oppo.market", "com.vivo.appstore",
    "com.nearme.instant.platform", "com.lion.market", "com.farsitel.bazaar", "ir.mservices.market"};
}

void EventsTracker::TrackFirstLaunchEvents()
{
    if (Engine::Preferences::Has(kHasRunKey)) return;
    // Marked before anything is sent, so a launch cut short below isn't reported a second time.
    Engine::Preferences::SetInt(kHasRunKey, 1);
    const std::tm today = Engine::Time::UtcParts();
    SetUserProperty("install_date", Engine::DateText(today, "%m/%d/%Y 00:00:00"), SDKType::GameAnalytics, false);
    // tm_yday counts from 0, so 1 January is sent as 1.
    SetUserProperty("first_launch_doy", std::to_string(today.tm_yday + 1), SDKType::GameAnalytics, false);
    SmartConfigService::Get().TrackCustomEvent("firstAppOpen");
    // Stored first, because the next event reads the source back from the preferences.
    Prefs::SetUserInstallSource(GetInstallSource());
    TrackEvent("user_properties", {{"install_source", std::string(Engine::NameOf(Prefs::UserInstallSource()))}}, SDKType::All, true);
    TrackEvent("first_open", SDKType::All, false);
}

// Besides returning the source, this sends a dev_logs event on devices that get past the editor
// and iOS checks.
UserInstallSourceType EventsTracker::GetInstallSource()
{
    using enum UserInstallSourceType;
    if (Monetization::InEditor()) return unknown;
    if (Monetization::IOSPlatform()) return apple;

    const std::optional<std::string>& installer = Engine::Services::ThisDevice().installer;
    // Sent before the sorting below, so a package name that ends up as unknown is still reported.
    // A missing installer goes out as an empty value.
    TrackEvent("dev_logs", {{"install_source_pkg", installer ? Engine::EventValue(*installer) : Engine::EventValue()}},
               SDKType::GameAnalytics, true);
    // An empty optional equals no string, so these comparisons need no check of their own.
    if (installer == "com.android.vending") return mainStore;
    if (installer == "com.amazon.venezia") return amazon;
    // The installer is tested before it is dereferenced. A missing one and an unlisted one both
    // give unknown.
    return installer && std::ranges::count(kOtherStores, *installer) > 0 ? legit : unknown;
}

Engine::Task<> EventsTracker::SetUserTierProperty()
{
    // While this key exists the country is not looked up again, so a stored tier outlasts a change
    // of country.
    if (!Engine::Preferences::Has("UserTier"))
    {
        const std::optional<std::string> kept = Prefs::UserCountryCode();
        std::optional<std::string> country = kept;
        if (!kept) country = co_await LookUpCountry("Error getting player country code ");
        // The second argument tells TierOf whether the country was just looked up or had been
        // stored. Without a country no tier is set.
        if (country) Prefs::SetCountyTier(TierOf(*country, !kept));
    }
    // Reached on every path that completes, even when no country was found; it then reports
    // whatever CountyTier returns.
    EventsTracker::Get().SetUserProperty("country_tier", std::string(Engine::NameOf(Prefs::CountyTier())), SDKType::All, false);
}
}
