// What a day and a level have brought
#include "engine/services/Services.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/AnalyticsPrefs.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/RemotePrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/types/MonetizationSettings.h"
#include "game/kit/ads/EventsTracker.h"
#include <variant>

namespace Marrowby
{
namespace
{
namespace Summaries
{
// Picks both the event's name and the set of statistics that the values are read from.
enum class Span : uint8_t { Day, Level };
/// What isn't a single statistic.
enum class Fact : uint8_t { Cash, Energy, PlayTime, TestName, TestBucket, TestStart, CountryTier, AverageOrder, StaffLevels };
using enum Fact;
using enum DayBasedStatsType; // a level's statistics have the same names

// The type held in source decides which overload of ValueOf supplies the value.
struct Parameter { const char* name; std::variant<DayBasedStatsType, Fact> source; };
// A null ofLevel means that the summary is sent for days only. The parameters go out in the order
// listed, after shop_level and day_count.
struct Summary { const char *ofDay, *ofLevel; std::vector<Parameter> parameters; };

// The table drives all the summaries: a new parameter needs only an entry here. In a row with a
// level event, a statistic must exist under the same name in LevelBasedStatsType, or reading it
// for a level fails. One statistic may serve several rows, as OrderSpeedupsGems does under two
// parameter names.
const Summary kAll[] = {
    {"day_completed", "shop_level_started", {{"currency_balance_cash", Cash}, {"currency_balance_energy", Energy}, {"playtime", PlayTime},
     {"customers_processed", CustomersProcessed}, {"energy_spent", GemsSpent}, {"energy_earned", GemsEarned}, {"cash_spent", CashSpent},
     {"cash_earned", CashEarned}, {"rewarded_ads_watched", RewardedAdsCount}, {"interstitial_ads_watched", InterstitialAdsCount},
     {"ad_revenue", AdRevenue}, {"test_name", TestName}, {"test_bucket", TestBucket}, {"test_start_date", TestStart},
     {"country_tier", CountryTier}}},
    {"stocking_day_summary", "stocking_level_summary", {{"items_stocked", ItemsStocked}, {"furniture_purchased", FurniturePurchased},
     {"shop_expansion_purchased", ShopExpansionPurchased}, {"storage_expansion_purchased", StorageExpansionPurchased},
     {"second_cash_counter_purchased", SecondCashCounterPurchased}, {"store_capacity_upgrades", StoreCapacityUpgrade}}},
    {"ordering_day_summary", "ordering_level_summary", {{"orders_placed", OrdersPlaced}, {"avg_order_value", AverageOrder},
     {"order_speedups_energy", OrderSpeedupsGems}, {"order_speedups_rv", OrderSpeedupsRv},
     {"delivery_orders_completed", DeliveryOrdersCompleted}, {"delivery_recalls_energy", DeliveryRecallsEnergy},
     {"delivery_recalls_rv", DeliveryRecallsRv}, {"delivery_bonus_cash_total", DeliveryBonusCashTotal}}},
    {"energy_distribution_day_summary", "energy_distribution_level_summary", {{"energy_spent_instant_delivery", OrderSpeedupsGems},
     {"energy_spent_rehiring", GemsSpentRehiring}, {"energy_to_cash", GemsToCash}, {"product_upgrade_energy", ProductUpgradeGems},
     {"discard_empty_boxes_energy", DiscardEmptyBoxesGems}, {"cash_counter_license_energy", CashCounterLicenseGems},
     {"storage_license_energy", StorageLicenseGems}, {"cash_counter2_license_energy", SecondCashCounterLicenseEnergy},
     {"store_capacity_license_energy", StoreCapacityLicenseEnergy}, {"delivery_license_energy", DeliveryLicenseEnergy}}},
    {"employee_mgmt_day_summary", "employee_mgmt_level_summary", {{"employees_hired_count", EmployeesHiredCount},
     {"employees_level", StaffLevels}, {"upgrade_employees_cash", UpgradeEmployeesCash}, {"upgrade_employees_rv", UpgradeEmployeesRv},
     {"cash_spent_salaries", CashSpentSalaries}, {"gems_spent_salaries", GemsSpentSalaries}}},
    {"product_upgrade_day_summary", "product_upgrade_level_summary", {{"product_upgrade_count", ProductUpgradeCount},
     {"product_upgrade_max", ProductUpgradeMax}, {"product_upgrade_cash", ProductUpgradeCash},
     {"product_upgrade_energy", ProductUpgradeGems}, {"product_upgrade_rv", ProductUpgradeRv}}},
    {"vip_day_summary", "vip_level_summary", {{"vip_spawned", VipSpawned}, {"vip_activation_rv", VipActivationRV},
     {"vip_activation_energy", VipActivationEnergy}, {"vip_checkout_complete", VipCheckoutComplete}}},
    {"tasks_day_summary", nullptr, {{"key_tasks_completed", KeyTasksCompleted}, {"rewards_claimed_count", KeyTasksRewardsClaimedCount},
     {"rewards_cash_total", KeyTasksRewardsCashTotal}, {"rewards_energy_total", KeyTasksRewardsEnergyTotal},
     {"daily_tasks_completed", DailyTasksCompleted}, {"daily_rewards_claimed_count", DailyTasksRewardsClaimedCount},
     {"daily_rewards_cash_total", DailyTasksRewardsCashTotal}, {"daily_rewards_energy_total", DailyTasksRewardsEnergyTotal},
     {"daily_bonus_claimed", DailyBonusClaimed}}},
    {"customer_interactions_day_summary", nullptr, {{"total_asleep_spawned", TotalSleepCustomerSpawned},
     {"total_woken", TotalWokenCustomer}, {"total_calls_spawned", TotalCallsCustomerSpawned}, {"total_alerted", TotalAlertedCustomer}}}};

// Reads one statistic from the day's or the level's preferences.
Engine::EventValue ValueOf(DayBasedStatsType stat, Span span)
{
    // The statistics kept as floats. A new fractional one has to be added here, or it will be read
    // through the integer getter.
    const bool isFloat = stat == AdRevenue || stat == TotalOrderValue || stat == DeliveryBonusCashTotal;
    // Wrapping one branch in EventValue gives both branches a common type, and the integer stays
    // an integer instead of turning into a float.
    if (span == Span::Day) return isFloat ? Engine::EventValue(Prefs::GetDayBaseStatsFloat(stat)) : Prefs::GetDayBaseStatsInt(stat);
    // The two enums are matched by name, not by number, so their order may differ. value() demands
    // that the name exists among the level's statistics, so a rename must be made in both.
    const LevelBasedStatsType ofLevel = Engine::ParseEnum<LevelBasedStatsType>(Engine::NameOf(stat)).value();
    return isFloat ? Engine::EventValue(Prefs::GetLevelBaseStatFloat(ofLevel)) : Prefs::GetLevelBaseStatInt(ofLevel);
}

// Works out the average from two statistics of the same span, as no average is stored.
float AverageOrderOf(Span span)
{
    // std::get needs the exact type held: OrdersPlaced must stay out of the float list above, and
    // TotalOrderValue must stay in it.
    const int orders = std::get<int32_t>(ValueOf(OrdersPlaced, span));
    // No orders give 0 instead of a division by zero. 4 orders worth 90 in total give 22.5.
    return orders == 0 ? 0 : RoundOff(std::get<float>(ValueOf(TotalOrderValue, span)) / float(orders), 2);
}

// Only AverageOrder depends on the span. The other facts are read as they stand at the moment of
// sending, for a day and a level alike.
Engine::EventValue ValueOf(Fact fact, Span span)
{
    switch (fact)
    {
    case Cash: return Prefs::UserCash_int();
    case Energy: return Prefs::UserEnergy();
    case PlayTime: return EventsTracker::Get().totalPlayTime;
    case TestName: return Prefs::AssignedABTestName();
    case TestBucket: return Prefs::AssignedABTestBucketValue();
    case TestStart: return Prefs::ABTestAssigningDate();
    case CountryTier: return std::string(Engine::NameOf(Prefs::CountyTier()));
    case AverageOrder: return AverageOrderOf(span);
    // The levels aren't kept here; whoever listens to onStaffLevelsAsked supplies them.
    case StaffLevels: return EventsTracker::Get().onStaffLevelsAsked.Raise();
    }
    return {};
}

// Sends each summary that has an event for the span. The level comes from the caller, because a
// day reports the player's stored level and a level's start reports the number it was given.
void Send(Span span, int level)
{
    for (const Summary& summary : kAll)
    {
        const char* event = span == Span::Day ? summary.ofDay : summary.ofLevel;
        // A row without a name for this span is skipped before any of its values are read.
        if (!event) continue;
        Engine::EventData data{{"shop_level", level}, {"day_count", Prefs::DayCount()}};
        // The generic lambda is called with the type that the variant holds, and overload
        // resolution then picks the statistic or the fact.
        for (const Parameter& parameter : summary.parameters)
            data.emplace_back(parameter.name, std::visit([span](auto source) { return ValueOf(source, span); }, parameter.source));
        EventsTracker::Get().TrackEvent(event, data, SDKType::All, false);
    }
}
}
}

void EventsTracker::LogDayCompletedEvents()
{
    // day_count is read during this call, so whether the caller raises the day before or after it
    // decides which day is reported.
    Summaries::Send(Summaries::Span::Day, Prefs::UserLevel());
    // Must follow the sending, or the summaries would report statistics that were already cleared.
    Prefs::ResetDayBasePrefs();
}

void EventsTracker::TrackCurrentLevelProgressionStarted(int levelNumber)
{
    // Sums up what was gathered since the level's statistics were last reset, under the number of
    // the level now starting.
    Summaries::Send(Summaries::Span::Level, levelNumber);
    // Clears the level's statistics only after they are sent. The day's are left alone and run on
    // across levels.
    Prefs::ResetLevelBasePrefs();

    Engine::Analytics& services = Engine::Services::Events();
    // Worked out once for both direct calls to the services below: the progression event and the
    // attribution token.
    const bool isTrusted = !IsSuspiciousUserInProduction();
    // _sdkType is a set of flags, so the mask tests for one service whatever else is switched on.
    // The test stands here because this event goes straight to the service and not through
    // TrackEvent.
    if (isTrusted && (_sdkType & SDKType::GameAnalytics) != SDKType::None)
        services.LogEvent(Engine::NameOf(SDKType::GameAnalytics), "progression_started",
                          {{"environment", std::string("city")}, {"stage", std::to_string(Prefs::UserLevel())}});

    // Starting a level means that the one before it is done: starting level 6 completes level 5.
    const int completed = levelNumber - 1;
    // Starting level 1 completes nothing, so neither a milestone nor a token follows.
    if (completed < 1) return;
    // Milestones fall on levels 1, 5, 10, 15 and so on. Starting level 6 sends "level_5", and
    // starting level 7 sends none.
    if (completed == 1 || completed % 5 == 0) TrackMilestone(fmt::format("level_{0}", completed));
    const auto& tokens = MonetizationSettings::Instance()->attributionLevelTokenDatas;
    // Tokens follow the settings and not the milestones' rhythm, so any completed level may have
    // one. contains() comes first because at() throws for a missing key.
    if (isTrusted && tokens.contains(completed)) services.LogToken(Engine::NameOf(SDKType::Attribution), tokens.at(completed));
}

void EventsTracker::TrackMilestone(std::string_view eventName)
{
    // The revenue is the running total at the time of the call, and it goes to CloudAnalytics
    // alone.
    TrackEvent(eventName, {{"cumulative_ad_revenue", Prefs::GetCumulativeAdRev()}}, SDKType::CloudAnalytics, true);
}
}
