/*
 * Brings the remote configuration into the game once it can be fetched. OnAwake first gives
 * variants to the tests named in the shipped file; later FetchDataAsync starts Fetch, which waits
 * for the download, announces the season and then lets FetchAbTestsValues store a variant for each
 * listed test that has none. CheckAssignedABTest comes last, as it sums up those variants for
 * analytics. Variants live in ABTestData, and whichever step sets one first wins.
 */
#include "game/economy/remote/RemoteServicesManager.h"
#include "engine/core/Dates.h"
#include "engine/services/Services.h"
#include "engine/storage/Json.h"
#include "game/economy/Season.h"
#include "game/foundation/prefs/RemotePrefs.h"
#include "game/foundation/types/ABTestData.h"
#include "game/foundation/types/MonetizationSettings.h"

namespace Marrowby
{
namespace
{
namespace TestLists // some tests share their names with classes
{
using enum ABTestType;

// Only tests in this list can get a variant from the fetch, so a new remote test has to be added
// here.
constexpr ABTestType kFetchedTests[] = {
    CashRewardScaled, EnergyRewardScaled, EnergyPerMinute, SimplifiedInters, NoInterstitials, OutOfResourcePanel,
    AdsAfterCustomerProcess, IdleAdsInterval, DeliveryTimeCalculation, InterstitialAppOpen, RewardsForInterstitials, DoubleReward,
    ImprovedCashierHiring, AutoRefill, LevelUpRewards, NewShopAcrossTheStreet, ChinesePassDataSet, SimplifiedShopUI,
    LevelUpRewardedOffer, DayEndRewardedOffer, FreeGoods, CarryMoreBoxes, EnergyRewardsTree, RewardsTree, EconomyDataSet};

// Analytics reports which of these the player is in.
constexpr ABTestType kReportedTests[] = {CashRewardScaled, EnergyRewardScaled, EnergyPerMinute, AdsAfterCustomerProcess, IdleAdsInterval,
                                         DeliveryTimeCalculation, InterstitialAppOpen, EconomyDataSet};
}

struct SeasonKey { const char* key; SeasonNameType season; };
// The order is a priority, not a calendar. If the second and third keys both name future days, the
// second wins even when the third ends sooner.
constexpr SeasonKey kSeasonKeys[] = { // the first that names a future day wins
    {"xmasSeasonPass", SeasonNameType::Xmas24},
    {"chinesePassStatus", SeasonNameType::ChineseNewYear25},
    {"lovePassStatus", SeasonNameType::Love2025},
};

/// Not logged in players' builds.
template <class... A> void DebugLog(fmt::format_string<A...> text, A&&... values)
{
    if (MonetizationSettings::Instance()->buildType == BuildType::Production) return;
    Engine::Log::Info("RemoteConfig/ABTest: {}", fmt::format(text, std::forward<A>(values)...));
}

// Compares whole names, so a longer key that merely contains this one doesn't count.
bool HasKey(const std::string& key)
{
    const std::vector<std::string> keys = Engine::Services::Remote().Keys(key);
    return std::ranges::count(keys, key) > 0;
}
}

bool IsSeasonKey(std::string_view key) { return std::ranges::find(kSeasonKeys, key, &SeasonKey::key) != std::end(kSeasonKeys); }

RemoteSeason ChooseSeason(const Engine::RemoteConfig& remote)
{
    for (const SeasonKey& s : kSeasonKeys)
    {
        const std::string value = remote.Text(s.key);
        if (!value.empty()) DebugLog("Remote Value Fetched -- Key: {}, value: {}", s.key, value);
        const std::optional<std::tm> day = Engine::ParseDate(value, "%d/%m/%Y"); // whatever the device's language
        // A value that isn't a day, such as "inactive", passes the choice on to the next key.
        if (!day) continue;
        // The day is read in the device's local time, then made a moment that can be compared with
        // UTC. The season therefore ends at different moments in different time zones.
        const Engine::Time::Moment end = Engine::Time::FromLocal(*day);
        if (end > Engine::Time::Utc()) return {s.season, end};
    }
    return {SeasonNameType::None, Engine::Time::Utc()};
}

/// Tests that no fetch covers get their variant from the configuration that ships with the game, at the first start.
void RemoteServicesManager::OnAwake()
{
    try
    {
        const Engine::Json file = Engine::LoadContentJson("remote.json");
        // The whole map is read before any variant is set, so a wrong entry type in it leaves the
        // tests untouched.
        const auto variants = Engine::FromJson<std::map<std::string, std::string>>(file.at("firstStart"), "remote.json");
        for (const auto& [name, variant] : variants)
        {
            const std::optional<ABTestType> test = Engine::ParseEnum<ABTestType>(name);
            // An existing variant is kept. Without this check, each start would undo what the
            // player was given before.
            if (!test) Engine::Log::Error("remote.json: firstStart names \"{}\", which isn't a test", name);
            else if (!ABTestData::HasVariant(*test)) ABTestData::SetVariant(*test, variant);
        }
    }
    catch (const std::exception& e) { Engine::Log::Error("The tests of the first start can't be read: {}", e.what()); }
}

void RemoteServicesManager::FetchDataAsync()
{
    DebugLog("Fetching Data...");
    onStatusChanged.Raise("Initialized, now Fetching Remote Data");
    Fetch(this);
}

// Static, with a reference to the manager as its argument, because the manager may be gone by the
// time a wait ends.
Engine::Task<> RemoteServicesManager::Fetch(Engine::Ref<RemoteServicesManager> self)
{
    Engine::RemoteConfig& remote = Engine::Services::Remote();
    co_await remote.Fetch();
    if (remote.LastFetchStatus() != Engine::RemoteConfig::Status::Success)
    {
        Engine::Log::Error("RemoteConfig/ABTest: the remote values could not be fetched");
        // After a failure neither the season nor onAbTestFetched is raised. Tests without a
        // variant stay that way until a later start.
        co_return;
    }
    co_await remote.Activate();
    // Checked after the last wait and before the first use of self.
    if (!self) co_return;
    DebugLog("Data Loaded Successfully, Fetch Time: {}.", Engine::UtcText(remote.FetchTime()));
    self->onStatusChanged.Raise("Initialized and Remote Data Fetched");
    const RemoteSeason season = ChooseSeason(remote);
    // Raised even when there is no season: None with the current time as its end tells listeners
    // to finish a running one.
    Season::onRemoteSeason.Raise(season.end, season.season);
    self->FetchAbTestsValues();
}

void RemoteServicesManager::FetchAbTestsValues()
{
    for (const ABTestType test : TestLists::kFetchedTests)
    {
        const std::string key = ABTestData::GetRemoteConfigKey(test);
        // A missing key stores nothing, so the test can still get its variant on a later start.
        if (!HasKey(key)) DebugLog("key: {} not found in Fetched Remote Config keys", key);
        else if (ABTestData::HasVariant(test)) DebugLog("AB Test {} is already Conducted", test);
        else
        {
            std::string variant = Engine::Services::Remote().Text(key);
            if (test == ABTestType::EconomyDataSet)
            {
                // Progress is carried over between data sets by this text, so only known ones may be stored.
                const std::vector<std::string> known = ABTestData::GetABTestVariant(test);
                // An unknown text is replaced by the first known variant: with "A" and "B" known,
                // "C" becomes "A". This needs at least one known variant.
                if (!std::ranges::count(known, variant)) variant = known.front();
            }
            DebugLog("Test Conducted ({}), key: {}, fetchedValue: {}", test, key, variant);
            ABTestData::SetVariant(test, variant);
            // Logged for players as well, to go with fault reports: prices and levels depend on it.
            if (test == ABTestType::EconomyDataSet) Engine::Log::Info("ABTestData.EconomyDataSetValue: {}", variant);
        }
    }
    // Raised even if no test got a new variant, so listeners can rely on it after each successful
    // fetch.
    onAbTestFetched.Raise();
    CheckAssignedABTest();
}

void RemoteServicesManager::CheckAssignedABTest()
{
    // Once a name is stored, later starts leave the name, the variant and the date as they are.
    if (Prefs::AssignedABTestName() != "Unassigned") return;
    std::vector<ABTestType> assigned;
    for (const ABTestType test : TestLists::kReportedTests) if (!ABTestData::HasDefaultValue_StringTest(test)) assigned.push_back(test);
    // With just default values nothing is stored, so the next successful fetch checks again.
    if (assigned.empty()) return;
    const bool one = assigned.size() == 1;
    // One test is stored by its name and variant. Two or more become "Multiple" and "Null", as
    // there is room for one pair only.
    Prefs::SetAssignedABTestName(one ? std::string(Engine::NameOf(assigned[0])) : "Multiple");
    Prefs::SetAssignedABTestBucketValue(one ? ABTestData::GetVariant(assigned[0]) : "Null");
    // The date is taken in UTC, day first and with a two-digit year.
    Prefs::SetABTestAssigningDate(Engine::DateText(Engine::Time::UtcParts(), "%d-%m-%y"));
}
}
