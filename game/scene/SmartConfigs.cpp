/*
 * Turns the JSON of remote settings into typed objects and passes their values to the managers. It
 * happens in two steps: `ReadSmartConfig` finds the row for a key in `kKinds` and lets its
 * function build the object, whose constructor reads the JSON; `InitializeSettings` later hands
 * the values over. The managers therefore notice nothing until the second step. The origin is
 * passed all the way down and decides how strict the reading is: words written for the game must
 * be known ones, while words from outside may be unknown.
 */
#include "game/scene/SmartConfigs.h"
#include "game/customers/vip/VipCustomerManager.h"
#include "game/economy/JsonTestEconomy.h"
#include "game/economy/LevelProgressionData.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/foundation/types/VIP.h"
#include "game/guide/DailyTasksManager.h"
#include "game/guide/KeyTasksManager.h"
#include "game/guide/tasks/DailyTask.h"
#include "game/guide/tasks/KeyTask.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/ads/EventsTracker.h"
#include "game/ordering/OrderSystem.h"
#include "game/play/UIManager.h"

namespace Marrowby::SmartConfigs
{
namespace
{
using Engine::Json;

/// Only for what people write for the game: with words from outside, the features make do.
void CheckWord(Engine::Origin origin, bool isKnown, std::string_view source, std::string_view member, std::string_view word)
{
    // The source is the member's name from `kKinds`, so a message reads like
    // `interstitials_abtest: triggerLogicActive is "x", not one of the known values`.
    if (origin == Engine::Origin::Authored && !isKnown)
        throw Engine::JsonError(fmt::format("{}: {} is \"{}\", not one of the known values", source, member, word));
}

/// A configuration whose JSON is one record.
template <class Values> class Of : public SmartConfig
{
public:
    // The defaults are put in place first and the JSON is read over them, so a class with defaults
    // of its own passes them here instead of correcting the values afterwards.
    Of(const Json& json, std::string_view source, Engine::Origin origin, Values defaults = {}) : _values(std::move(defaults))
    {
        if (origin == Engine::Origin::Authored) Engine::ReadAuthored(json, _values, source);
        else Engine::ReadOutside(json, _values, source);
    }

protected:
    // Returns true whatever it logs, so that `InitializeSettings` can end with it. It prints
    // `_key`, which `ReadSmartConfig` sets only after construction, so it is of no use in a
    // constructor.
    template <class... A> bool Applied(fmt::format_string<A...> text, A&&... values) const
    {
        Engine::Log::Info("{} Config [{}] {}", kSmartConfigTag, _key, fmt::format(text, std::forward<A>(values)...));
        return true;
    }
    // The text is joined directly to that of the base class, which is why the formats passed here
    // begin with a comma.
    template <class... A> std::string Settings(fmt::format_string<A...> text, A&&... values) const
    {
        return SmartConfig::LogSettings() + fmt::format(text, std::forward<A>(values)...);
    }

    Values _values;
};

// Advertisements

struct AdInterval
{
    int adInterval = 120; ///< seconds
    ENGINE_FIELDS(adInterval)
};

/// Stored only: no feature reads it.
struct AdDisplayInterval : Of<AdInterval>
{
    using Of::Of;
    bool InitializeSettings() override
    {
        // An interval of 0 or less returns false and logs nothing, as the right side is then not
        // evaluated; 120 is logged and returns true.
        return _values.adInterval > 0 && Applied("set Ad Display Interval adInterval to {}", _values.adInterval);
    }
    std::string LogSettings() const override { return Settings(", adInterval:{}", _values.adInterval); }
};

struct BannerAd : Of<BannerAdsConfig>
{
    using Of::Of;
    bool InitializeSettings() override
    {
        AdsManager::Get().ResetBannerIntroValue(_values);
        return Applied("- BannerAd initialized with introLevel: {}, enabled: {}", _values.introLevel, _values.enabled);
    }
    std::string LogSettings() const override { return Settings(", enabled: {}, introLevel: {}", _values.enabled, _values.introLevel); }
};

struct InterstitialAds : Of<InterstitialAdsConfig>
{
    // The words are checked after the base has read the record, so the check sees the final
    // values, defaults included. The two triggers share `onAction` but differ in the other word:
    // `count` for the active one, `timer` for the passive one.
    InterstitialAds(const Json& json, std::string_view source, Engine::Origin origin) : Of(json, source, origin)
    {
        const std::string &active = _values.triggerLogicActive, &passive = _values.triggerLogicPassive;
        CheckWord(origin, active == "onAction" || active == "count", source, "triggerLogicActive", active);
        CheckWord(origin, passive == "onAction" || passive == "timer", source, "triggerLogicPassive", passive);
    }
    bool InitializeSettings() override
    {
        AdsManager::Get().ResetInterstitialValue(_values);
        return Applied("- InterstitialAds settings applied.");
    }
    std::string LogSettings() const override
    {
        const InterstitialAdsConfig& v = _values;
        return Settings(", enabled: {}, timeInterval: {}, introLevelPassive: {}, introCustomersActive: {}, customerCount: {}", v.enabled,
                        v.timeIntervalPassive, v.introLevelPassive, v.introCustomersActive, v.customerCount);
    }
};

struct AppOpen : Of<AppOpenAdsConfig>
{
    using Of::Of;
    bool InitializeSettings() override
    {
        AdsManager::Get().ResetAppOpenValues(_values);
        return Applied("- AppOpenAd enabled: {}, introSession: {}", _values.enabled, _values.introSession);
    }
    std::string LogSettings() const override
    {
        return Settings(", introSession: {}, interstitialAdFormat: {}", _values.introSession, _values.interstitialAdFormat);
    }
};

struct RewardedAds : Of<RewardedAdsConfig>
{
    using Of::Of;
    bool InitializeSettings() override
    {
        AdsManager::Get().ResetRewardedValues(_values);
        return Applied("- RewardedAds multiplier: {}", _values.baseValueMultiplierCash);
    }
    std::string LogSettings() const override { return Settings(", baseValueMultiplier: {}", _values.baseValueMultiplierCash); }
};

// Tasks

struct TaskTable : JsonABTest
{
    std::string experienceType = "none";
    Json tasksJson = Json::array(); // read row by row
    ENGINE_FIELDS(testName, testVariant, experienceType, tasksJson)
};

// What the two kinds of tasks have in common. The JSON is first read into a `TaskTable`, with the
// type as text and the rows still raw, and then converted into `Test`, the record that the manager
// takes. The rows are given as a pointer to a member because the two records name them
// differently: `tasksJson` and `dailyTasksJson`.
template <class Test, class Row> class Tasks : public Of<TaskTable>
{
protected:
    // The defaults handed to `Of` fill the name of the test and the variant "control", which hold
    // wherever the JSON doesn't give its own.
    Tasks(const Json& json, std::string_view source, Engine::Origin origin, std::string testName, std::vector<Row> Test::* rows,
          std::string_view enumName)
        : Of(json, source, origin, {{std::move(testName), "control"}})
    {
        // Copies only the part that both records inherit from `JsonABTest`. The type and the rows
        // differ in their C++ types and are converted one by one below.
        static_cast<JsonABTest&>(_test) = _values;
        const auto variant = Engine::ParseEnum<decltype(_test.experienceType)>(_values.experienceType, Engine::Letters::AnyCase);
        CheckWord(origin, variant.has_value(), source, "experienceType", _values.experienceType);
        // An unknown word from outside ends in the log, and `_test` keeps the type it was created
        // with. For an authored one, `CheckWord` has already thrown.
        if (variant) _test.experienceType = *variant;
        else Engine::Log::Error("Couldn't convert value '{}' to enum {}", _values.experienceType, enumName);
        if (origin == Engine::Origin::Authored)
        {
            // Authored rows are read as one whole and their words are checked as well; rows from
            // outside go through `ReadEntries` without that check.
            _test.*rows = Engine::FromAuthored<std::vector<Row>>(_values.tasksJson, source);
            CheckWords(std::span<const Row>(_test.*rows), source);
        }
        else _test.*rows = Engine::ReadEntries<Row>(_values.tasksJson, source, &Engine::kOutsideNumbers);
    }

    Test _test;
};

struct KeyTasks : Tasks<KeyTasksAbTest, KeyTaskDataJson>
{
    KeyTasks(const Json& json, std::string_view source, Engine::Origin origin)
        : Tasks(json, source, origin, "keyTasks", &KeyTasksAbTest::tasksJson, "KeyTasksExpType")
    {
    }
    bool InitializeSettings() override
    {
        KeyTasksManager::Get().OnABTestFetched(_test);
        return Applied("- keyTasks variant: {}", _test.testVariant);
    }
};

struct DailyTasks : Tasks<DailyTasksAbTest, DailyTaskDataJson>
{
    DailyTasks(const Json& json, std::string_view source, Engine::Origin origin)
        : Tasks(json, source, origin, "dailyTasks", &DailyTasksAbTest::dailyTasksJson, "DailyTasksExpType")
    {
    }
    bool InitializeSettings() override
    {
        // The service names no multipliers, and at 0 no task would pay.
        const auto* inForce = JsonABTestManager::Get().GetFetchedTest<DailyTasksAbTest>();
        // The multipliers are taken over from the test in force at the moment of applying, not of
        // reading: 2 there stays 2, and without such a test each is 1. They have to be filled in
        // before the manager gets the record.
        _test.xpMultiplier = inForce ? inForce->xpMultiplier : 1;
        _test.energyMultiplier = inForce ? inForce->energyMultiplier : 1;
        _test.cashMultiplier = inForce ? inForce->cashMultiplier : 1;
        DailyTasksManager::Get().OnABTestFetched(_test);
        return Applied("- dailyTasks variant: {}", _test.testVariant);
    }
};

// The store

struct VipCustomer : Of<VIP>
{
    VipCustomer(const Json& json, std::string_view source, Engine::Origin origin) : Of(json, source, origin)
    {
        const std::string& type = _values.experienceType;
        // The type remains text in the record; it is parsed here only to find out whether the word
        // is known.
        CheckWord(origin, Engine::ParseEnum<VipCustomerExpType>(type).has_value(), source, "experienceType", type);
    }
    bool InitializeSettings() override
    {
        VipCustomerManager::Get().OnSmartConfigFetched(_values);
        return Applied("- VIP: {0}, Variant: {1}, ExpType: {0}", _values.experienceType, _values.testVariant);
    }
    std::string LogSettings() const override { return Settings(", Variant: {}, ExpType: {}", _values.testVariant, _values.experienceType); }
};

// Doesn't build on `Of`, because its data has a reading function of its own, used for both
// origins.
class LevelProgression : public SmartConfig
{
public:
    LevelProgression(const Json& json, std::string_view source, Engine::Origin origin) : _data(ReadLevelProgression(json))
    {
        // The result is dropped on purpose: this second, strict reading of authored data is there
        // for its checks, while `_data` comes from the first.
        if (origin == Engine::Origin::Authored) Engine::FromAuthored<LevelProgressionData>(json, source);
    }
    bool InitializeSettings() override
    {
        // A missing table is logged but stops nothing: the economy gets the data all the same,
        // with this member null.
        if (!_data.furnitureManagementData) Engine::Log::Error("levelProgressionData.furnitureManagementData is null");
        JsonTestEconomy::Get().InitializeWithFetchedValues(_data);
        return true;
    }

private:
    LevelProgressionData _data;
};

// For example, an answer that names only a `maxOrderQuantity` of 50 gives 50, no instant
// deliveries and a multiplier of 1.
struct DeliverySystem : Of<DeliverySystemConfig>
{
    /// The service's defaults differ from the built-in tuning: no cap to speak of, and no faster first deliveries.
    DeliverySystem(const Json& json, std::string_view source, Engine::Origin origin)
        : Of(json, source, origin,
             {.testName = "deliverySystem", .testVariant = "control", .maxOrderQuantity = 1000, .instantDeliveriesCount = 0,
              .instantDeliveriesMultiplier = 1})
    {
    }
    bool InitializeSettings() override
    {
        OrderSystem::Get().UpdateDeliverySystemConfig(_values);
        return true;
    }
};

struct StartingValues
{
    // Stays empty if the answer lacks the member, which tells "nothing sent" from amounts that
    // were sent.
    std::optional<StartingCurrenciesConfig> startingCurrenciesConfig;
    ENGINE_FIELDS(startingCurrenciesConfig)
};

struct StartingCurrencies : Of<StartingValues>
{
    using Of::Of;
    bool InitializeSettings() override
    {
        const std::optional<StartingCurrenciesConfig>& config = _values.startingCurrenciesConfig;
        // The amounts are passed on in the first session only. From the second on, or without the
        // member, nothing happens, and the result is still true.
        if (config && EventsTracker::Get().sessionCount == 1) UIManager::Get().UpdateStartingCurrencies(*config);
        return true;
    }
};

// Each instance has the same signature, so the table can hold plain function pointers. A `Config`
// must be constructible from these three arguments; `using Of::Of` is enough for that.
template <class Config> std::unique_ptr<SmartConfig> Read(const Json& json, std::string_view source, Engine::Origin origin)
{
    return std::make_unique<Config>(json, source, origin);
}

// A new configuration needs its class and a row here: the key, the member of the service's answer
// and the function that reads it. Give each key one row, as the search stops at the first match.
constexpr SmartConfigKind kKinds[] = {
    {SmartConfigKeys::AdDisplayInterval, "ad_display_interval", Read<AdDisplayInterval>},
    {SmartConfigKeys::BannerAd, "banner_abtest", Read<BannerAd>},
    {SmartConfigKeys::InterstitialAd, "interstitials_abtest", Read<InterstitialAds>},
    {SmartConfigKeys::AppOpen, "appopen_abtest", Read<AppOpen>},
    {SmartConfigKeys::RewardedAd, "rewarded_abtest", Read<RewardedAds>},
    {SmartConfigKeys::VIP, "vip_customer_abtest", Read<VipCustomer>},
    {SmartConfigKeys::LevelProgressionData, "levelProgression_abtest", Read<LevelProgression>},
    {SmartConfigKeys::KeyTasks, "key_tasks_abtest", Read<KeyTasks>},
    {SmartConfigKeys::DeliverySystem, "delivery_system_abtest", Read<DeliverySystem>},
    {SmartConfigKeys::StartingCurrencies, "starting_currencies_abtest", Read<StartingCurrencies>},
    {SmartConfigKeys::DailyTasks, "daily_tasks_abtest", Read<DailyTasks>},
};

// Compares whole keys, so a combination of several matches no row and gives null, just as `None`
// does.
const SmartConfigKind* KindOf(SmartConfigKeys key)
{
    const SmartConfigKind* found = std::ranges::find(kKinds, key, &SmartConfigKind::key);
    return found == std::end(kKinds) ? nullptr : found;
}
}
}

namespace Marrowby
{
// A view of a constant table that lives as long as the program, so it may be kept.
std::span<const SmartConfigKind> AllSmartConfigs() { return SmartConfigs::kKinds; }

std::string_view JsonMemberOf(SmartConfigKeys key)
{
    const auto* kind = SmartConfigs::KindOf(key);
    return kind ? kind->member : std::string_view();
}

std::unique_ptr<SmartConfig> ReadSmartConfig(SmartConfigKeys key, const Engine::Json& json, Engine::Origin origin)
{
    const auto* kind = SmartConfigs::KindOf(key);
    if (!kind) return nullptr;
    std::unique_ptr<SmartConfig> config = kind->read(json, kind->member, origin);
    // The constructors aren't told their key, so it is set here, before the caller can apply or
    // log the configuration.
    config->SetKey(key);
    return config;
}
}
