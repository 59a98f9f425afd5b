/*
 * Books the revenue of paid impressions in Prefs and reports it to the analytics services. Count
 * does the bookkeeping and the cloud events at once; Tell informs the rest, and AdNetwork calls it
 * after a wait, with the location fetched beforehand. Boards take a path of their own through
 * TellOfBoard, which leaves out the statistics by day, level and type. Two running sums stay in
 * Prefs between calls, one for the custom cloud event and one for banners.
 */
#include "game/kit/ads/AdRevenueReport.h"
#include "engine/services/Services.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/AnalyticsPrefs.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/types/MonetizationExtensions.h"
#include "game/foundation/types/MonetizationSettings.h"
#include "game/kit/ads/CloudServicesManager.h"
#include "game/kit/ads/EventsTracker.h"
#include "game/kit/ads/SmartConfigService.h"

namespace Marrowby
{
using Engine::EventData;

namespace
{
constexpr int kMilestoneImpressions = 10;

template <Engine::NamedEnum E> std::string SmallNameOf(E value) { return Monetization::FirstLetterSmall(std::string(Engine::NameOf(value))); }

bool CloudListens() { return CloudServicesManager::IsInitialized() && !Monetization::InEditor(); }

/// Bypasses EventsTracker and its filter.
void TellCloud(std::string_view event, const EventData& data)
{
    // An event that comes while the cloud doesn't listen is dropped, not kept for later.
    if (CloudListens()) Engine::Services::Events().LogEvent(Engine::NameOf(SDKType::CloudAnalytics), event, data);
}

void TellCloudOf(const PaidImpression& paid)
{
    TellCloud("ad_impression", {{"ad_source", paid.network}, {"value", paid.revenue}, {"currency", paid.currency}});
}

void SendCloudCustomAdImpression(const PaidImpression& paid)
{
    if (paid.revenue <= 0 || !CloudListens()) return;
    // Small amounts gather until they reach the limit and then go out as one. With a limit of
    // 0.01, 0.004 and 0.003 are only stored as 0.007; another 0.005 sends 0.012 and leaves 0. The
    // exchange hands the full sum to the event and the 0 to the line that saves.
    double accumulated = Prefs::AnalyticsCustomEventAccumulatedRev() + paid.revenue;
    if (accumulated >= MonetizationSettings::Instance()->cloudAccumulatedMaxAdRev)
        TellCloud("custom_ad_impression", {{"value", std::exchange(accumulated, 0.0)}, {"currency", paid.currency}});
    Prefs::SetAnalyticsCustomEventAccumulatedRev(accumulated);
}

void LogMarketingEvents(AdType type)
{
    if (type != AdType::Interstitial && type != AdType::Rewarded) return;
    // The present impression is already counted here, so the tenth one reads 10; the equality
    // keeps the event from repeating at the eleventh.
    if (type == AdType::Interstitial && Prefs::GetAdImpressionsCount(type) == kMilestoneImpressions)
        EventsTracker::Get().TrackMilestone("first_10_Inters_Imp");
    // Interstitials and rewarded ones share this counter, which runs from 0 to 9: the tenth
    // impression turns 9 into 0 and sends the event, and so does each tenth after it.
    Prefs::SetEvery10InterRewImpressionsCount((Prefs::Every10InterRewImpressionsCount() + 1) % kMilestoneImpressions);
    if (Prefs::Every10InterRewImpressionsCount() == 0) EventsTracker::Get().TrackMilestone("ads_10_impressions");
}

void TellAttribution(const PaidImpression& paid, const EventData& more)
{
    EventData record{{"source", paid.platform}, {"revenue", paid.revenue}, {"currency", paid.currency}, {"network", paid.network}};
    if (!paid.revenueUnit.empty()) record.emplace_back("unit", paid.revenueUnit);
    record.insert(record.end(), {{"ad_format", paid.format}, {"ad_unit_id", paid.unit}});
    record.insert(record.end(), more.begin(), more.end());
    Engine::Services::Events().LogEvent(Engine::NameOf(SDKType::Attribution), "ad_revenue", record);
}

/// The reports spell the day differently for boards and for all others.
void TellHub(const PaidImpression& paid, const char* dayName, const std::string& location, const std::string& type)
{
    EventsTracker& hub = EventsTracker::Get();
    hub.TrackEvent("ad_impression_completed",
                   {{"shop_level", Prefs::UserLevel()}, {dayName, Prefs::DayCount()}, {"currency_balance_cash", Prefs::UserCash_int()},
                    {"currency_balance_energy", Prefs::UserEnergy()}, {"playtime", hub.totalPlayTime}, {"revenue", paid.revenue},
                    {"network", paid.network}, {"location", location}, {"type", type}},
                   SDKType::All, true);
}

void TellMeasurement(const PaidImpression& paid, const std::string& name)
{
    // The watch time is fixed at 0, and the reward only says whether the type is rewarded, as 1 or
    // 0; it is no amount.
    Engine::Services::Events().LogEvent(
        "AdMeasurement", name,
        {{"id", paid.unit}, {"source", paid.network}, {"watch_time", 0}, {"reward", int32_t(paid.type == AdType::Rewarded)},
         {"media_source", paid.platform}, {"channel", std::string()}, {"value", paid.revenue}, {"currency", paid.currency}});
}

/// Banners earn little but often, so they are reported as a sum.
void TellOffers(const PaidImpression& paid, const std::string& location)
{
    SmartConfigService& offers = SmartConfigService::Get();
    double amount = paid.revenue;
    if (paid.type == AdType::Banner)
    {
        // With 0.02 stored, a banner of 0.01 makes 0.03. While canLogBannerRevenueEvent is false,
        // 0.03 is stored and nothing goes out; otherwise 0 is stored, the timer starts again and
        // the event carries 0.03. Other types don't touch the stored sum.
        amount += Prefs::OffersIntervalBannerRevenue();
        Prefs::SetOffersIntervalBannerRevenue(offers.canLogBannerRevenueEvent ? 0 : float(amount));
        if (!offers.canLogBannerRevenueEvent) return;
        offers.StartBannerRevenueEventTimer();
    }
    offers.TrackAdEvent(location, SmallNameOf(paid.type), paid.network, paid.currency, amount);
}
}

void AdRevenueReport::Count(const PaidImpression& impression)
{
    const float revenue = float(impression.revenue);
    Prefs::AddDayBaseStatsFloat(DayBasedStatsType::AdRevenue, revenue);
    Prefs::AddLevelBaseStatsFloat(LevelBasedStatsType::AdRevenue, revenue);
    Prefs::AddCumulativeAdRev(impression.type, revenue);
    // Has to come before LogMarketingEvents, which compares this count with its milestone.
    Prefs::Add_AdImpressionsCount(impression.type, 1);
    LogMarketingEvents(impression.type);
    TellCloudOf(impression);
    SendCloudCustomAdImpression(impression);
}

void AdRevenueReport::Tell(const PaidImpression& impression, AdCallLocation location)
{
    const std::string place = SmallNameOf(location), type = SmallNameOf(impression.type);
    TellAttribution(impression, {{"location", place}, {"type", type}});
    // Attribution has been told by now, as it takes unconverted formats too; the reports below are
    // left out for them.
    if (impression.type == AdType::Undefined)
        return Engine::Log::Error("{}: the format {} was not converted to any ad type", impression.platform, impression.format);
    TellHub(impression, "day_Count", place, type);
    TellMeasurement(impression, impression.platform + "_" + type);
    TellOffers(impression, place);
}

void AdRevenueReport::TellOfBoard(const std::string& placement, double revenue, const std::string& currency)
{
    const PaidImpression paid{
        .revenue = revenue, .currency = currency, .platform = "boards", .network = "boards", .unit = placement, .format = "Immersive"};
    TellHub(paid, "day_count", paid.format, paid.format);
    TellAttribution(paid, {});
    TellMeasurement(paid, paid.platform);
    // Boards add to the same stored sum as the other impressions.
    SendCloudCustomAdImpression(paid);
    TellCloudOf(paid);
}
}
