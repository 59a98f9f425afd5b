/*
 * Checks the path from remote values to what features read. RemoteServicesManager fetches plain
 * variants, JsonABTestManager fills records from default, saved and fetched JSON, and ChooseSeason
 * picks a season by date. A test serves values, starts a fetch and lets the application's time
 * run, because results arrive only as it advances. Preferences carry variants and JSON texts over
 * to later fetches and starts.
 */
#include "engine/Application.h"
#include "engine/core/Dates.h"
#include "engine/services/Services.h"
#include "engine/storage/Preferences.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/economy/remote/RemoteServicesManager.h"
#include "game/foundation/prefs/RemotePrefs.h"
#include "game/foundation/types/ABTestData.h"
#include "game/foundation/types/MonetizationSettings.h"
#include "game/kit/SplashScreenManager.h"
#include "tests/world/Managers.h"
#include "tests/world/OwnTables.h"

using namespace Marrowby;
using Engine::LocalRemoteConfig;
using Engine::Preferences::GetText;
using testing::ElementsAre;
using testing::Field;

namespace
{
struct RemoteConfigTest : OwnTables, testing::Test
{
    // OwnTables is the first base, so its tables are in place before the managers are built at the
    // end of this constructor.
    RemoteConfigTest()
        : OwnTables{{"json_tests/TipJar.json", "", {{"unlockLevel", 2}, {"tipPerCustomer", 0.2}}},
                    {"json_tests/EmployeeManagementNew.json", "employeesUnlockLevels", "[1:5,2:7,3:9]"}}
    {
        // An engaged but empty set of values: the remote side answers with no keys. Tests that
        // reset it get the shipped file instead.
        remote.values.emplace();
        // An answer counts as in time while the splash screen is loading; without this, fetched
        // JSON would be treated as late.
        SplashScreenManager::isLoading = true;
        Engine::LocalServices::Current().events.script.works = false; // or the start of the cloud would also fetch
        Engine::World::Current().LoadScene(BuildManagers);
    }
    void Serve(std::initializer_list<LocalRemoteConfig::Values::value_type> values) { remote.values = values; }
    void FetchVariants()
    {
        RemoteServicesManager::Get().FetchDataAsync();
        app.Advance(0.5);
    }
    /// As the start of the cloud does.
    void Fetch()
    {
        RemoteServicesManager::Get().FetchDataAsync();
        JsonABTestManager::Get().FetchDataAsync();
        app.Advance(1.5);
    }
    // The pointer is null until the defaults have been read, so time has to advance before this is
    // used.
    template <class Record> const Record& Get() const { return *JsonABTestManager::Get().GetFetchedTest<Record>(); }

    Engine::Application app;
    LocalRemoteConfig& remote = Engine::LocalServices::Current().remote;
};
}

TEST_F(RemoteConfigTest, TheFirstFetchedVariantStaysForGood)
{
    int announced = 0;
    const Engine::Subscription count = RemoteServicesManager::Get().onAbTestFetched.Add([&] { ++announced; });
    // An unknown variant falls back to the control one, while a key that wasn't served leaves its
    // test without a variant.
    Serve({{"scaledCashReward", "test_cash_reward_10"}, {"economyDataSet", "nonsense"}});
    FetchVariants();
    EXPECT_EQ(GetText("ABTestScaledRewardedCash"), "test_cash_reward_10");
    EXPECT_EQ(GetText("ABTestEconomyDataSet"), "control_progression_data");
    EXPECT_FALSE(ABTestData::HasVariant(ABTestType::FreeGoods)); // its key never came
    EXPECT_EQ(Prefs::AssignedABTestName(), "CashRewardScaled");
    EXPECT_EQ(Prefs::AssignedABTestBucketValue(), "test_cash_reward_10");

    // The second value is valid too, but the stored one wins. The event is raised again even
    // though nothing changes.
    Serve({{"scaledCashReward", "control_cash_reward_0"}});
    FetchVariants();
    EXPECT_EQ(GetText("ABTestScaledRewardedCash"), "test_cash_reward_10");
    EXPECT_EQ(announced, 2);
}

TEST_F(RemoteConfigTest, TheShippedFileTurnsOnWhatControlValuesKeepOff)
{
    remote.values.reset();
    Fetch();
    using enum ABTestType;
    for (const ABTestType type : {OutOfResourcePanel, AutoRefill, CarryMoreBoxes})
        EXPECT_TRUE(ABTestData::GetABTestBoolValue(type)) << Engine::NameOf(type);
    EXPECT_TRUE(ABTestData::CouponGameplayAbTest());
    EXPECT_TRUE(ABTestData::SelfCheckOutAbTest());
    EXPECT_TRUE(ABTestData::NewShopExpansionAbTest());
    EXPECT_EQ(ABTestData::GetABTestIntValue(EnergyRewardsTree), 5);
    EXPECT_EQ(ABTestData::GetABTestIntValue(MiniPassForBannerReplacement), 9);
    const auto& staff = Get<EmployeeManagementAbTest>();
    // The levels come from the fixture's table "[1:5,2:7,3:9]", in which 1 is the cashier and 3
    // the cleaner.
    EXPECT_EQ(staff.cashierUnlockLevel, 5);
    EXPECT_EQ(staff.cleanerUnlockLevel, 9);
    EXPECT_GT(staff.cashToRV, 0);
}

TEST_F(RemoteConfigTest, SeasonsFollowTheirCalendarsAlsoIntoTheNewYear)
{
    using enum SeasonNameType;
    // Each calendar repeats after 42 + 105 = 147 days, and the three begin 49 days apart, which
    // leaves a week between seasons. Love begins on 5 January and again on 1 June. The third
    // Christmas turn begins on 14 December and so ends on 25 January of the next year.
    const OwnTables turnsOfSixWeeks{
        {"remote.json", "lovePassStatus/calendar", {{"from", "05/01/2026"}, {"activeDays", 42}, {"pauseDays", 105}}},
        {"remote.json", "xmasSeasonPass/calendar", {{"from", "23/02/2026"}, {"activeDays", 42}, {"pauseDays", 105}}},
        {"remote.json", "chinesePassStatus/calendar", {{"from", "13/04/2026"}, {"activeDays", 42}, {"pauseDays", 105}}}};
    // The end is the first day on which the season no longer runs: 15 February still belongs to
    // Love, 16 February doesn't. With no season the end is the day itself.
    const struct { const char* today; SeasonNameType season; const char* end; } cases[] = {
        {"04/01/2026", None, "04/01/2026"},     {"05/01/2026", Love2025, "16/02/2026"},         {"15/02/2026", Love2025, "16/02/2026"},
        {"16/02/2026", None, "16/02/2026"},     {"22/02/2026", None, "22/02/2026"},             {"23/02/2026", Xmas24, "06/04/2026"},
        {"06/04/2026", None, "06/04/2026"},     {"13/04/2026", ChineseNewYear25, "25/05/2026"}, {"31/05/2026", None, "31/05/2026"},
        {"01/06/2026", Love2025, "13/07/2026"}, {"31/12/2026", Xmas24, "25/01/2027"},
    };
    remote.values.reset();
    remote.followsCalendars = true;
    for (const auto& c : cases)
    {
        // One hour past local midnight puts the moment clearly inside the day, and the end is
        // turned back into local time for the comparison.
        Engine::Time::SetUtc(Engine::Time::FromLocal(*Engine::ParseDate(c.today, "%d/%m/%Y")) + std::chrono::hours(1));
        Fetch();
        const RemoteSeason chosen = ChooseSeason(remote);
        EXPECT_EQ(chosen.season, c.season) << c.today;
        EXPECT_EQ(Engine::DateText(Engine::Time::Local(chosen.end), "%d/%m/%Y"), c.end) << c.today;
    }
}

TEST_F(RemoteConfigTest, EachShippedSeasonComesInAYearAndRunsToItsEndBeforeTheNextBegins)
{
    remote.values.reset();
    remote.followsCalendars = true;
    // From noon, steps of 24 hours stay on the intended local day even when the clocks change by
    // an hour.
    const Engine::Time::Moment first = Engine::Time::FromLocal(*Engine::ParseDate("01/06/2026", "%d/%m/%Y")) + std::chrono::hours(12);
    RemoteSeason running;
    std::set<SeasonNameType> seen;
    for (int day = 0; day < 365; ++day)
    {
        Engine::Time::SetUtc(first + std::chrono::days(day));
        Fetch();
        const RemoteSeason today = ChooseSeason(remote);
        // A change from one season straight to another means that they overlap or touch; a pause
        // has to lie between. The first day has no day before it to compare with.
        if (day > 0 && today.season != running.season)
            EXPECT_TRUE(today.season == SeasonNameType::None || running.season == SeasonNameType::None)
                << "remote.json: on " << Engine::DateText(Engine::Time::Local(), "%d/%m/%Y") << " a season begins before another has ended";
        running = today;
        seen.insert(today.season);
    }
    // The pause is a value of the enumeration as well, so it has to be among those seen.
    EXPECT_EQ(seen.size(), size_t(Engine::kCountOf<SeasonNameType>)) << "remote.json: a season or the pause never comes";
}

TEST_F(RemoteConfigTest, TheFirstSeasonWhoseEndIsToComeRuns)
{
    Engine::Time::SetUtc(Engine::Time::FromLocal(*Engine::ParseDate("10/03/2026", "%d/%m/%Y")) + std::chrono::hours(9));
    // It is nine in the morning of 10 March. An end on that date has passed, one on the 11th is
    // still to come. Texts in another format and the impossible 31 February count as no season.
    const struct { const char *xmas, *chinese, *love; SeasonNameType season; } cases[] = {
        {"inactive", "20/03/2026", "30/03/2026", SeasonNameType::ChineseNewYear25},
        {"09/03/2026", "", "", SeasonNameType::None},
        {"10/03/2026", "", "11/03/2026", SeasonNameType::Love2025},
        {"2026-12-24", "24.12.2026", "31/02/2027", SeasonNameType::None},
    };
    for (const auto& c : cases)
    {
        // Unlike a stored variant, the season is read from the remote values each time, so each
        // case can replace the one before.
        Serve({{"xmasSeasonPass", c.xmas}, {"chinesePassStatus", c.chinese}, {"lovePassStatus", c.love}});
        FetchVariants();
        EXPECT_EQ(ChooseSeason(remote).season, c.season) << c.xmas;
    }
}

TEST_F(RemoteConfigTest, EveryShippedTestCanBeReadAndHasItsKey)
{
    // The capture begins before the defaults are read, so that an error in one of them is counted.
    Engine::LogCapture log;
    app.Advance(0.3);
    EXPECT_EQ(log.Count(Engine::LogLevel::Error), 0);
    const auto* manager = &JsonABTestManager::Get();
    // Walking the enumeration includes a newly added test without a change here; its key has to be
    // json_ followed by its name.
    for (const JsonABTestType type : Engine::ValuesOf<JsonABTestType>())
    {
        EXPECT_EQ(manager->GetABTestData(type)->fetchingStatus, "Default Json Applied") << Engine::NameOf(type);
        EXPECT_EQ(manager->GetABTestData(type)->devConfigKey, fmt::format("json_{}", type));
    }
    EXPECT_EQ(Get<MSPAbTest>().levelRewards.size(), 50u);
    EXPECT_EQ(Get<MSPAbTest>().levelRewards[8].subBasedRewards[2].decorType, DecorType::MSP_Fish_Tank);
    EXPECT_EQ(Get<EmployeeManagementAbTest>().StaffExperience(), EMSExperienceType::CentralWithUpgrades);
    EXPECT_GE(Get<RollingOffersAbTest>().offerContentJson.size(), 6u);
}

TEST_F(RemoteConfigTest, AFeatureKeepsItsRecordAndSeesFetchedValuesInIt)
{
    const TipJarAbTest* record = nullptr;
    std::vector<int> levels;
    JsonABTestManager* manager = &JsonABTestManager::Get();
    EXPECT_EQ(manager->GetFetchedTest<TipJarAbTest>(), nullptr);
    Prefs::SetABTestServerSavedJson(JsonABTestType::TipJar, R"({"tipPerCustomer": 5})");
    // The subscription comes before time advances, since the defaults are announced during that
    // step. The record pointer taken here is used again after the fetch, which proves that the
    // record is updated in place.
    const Engine::Subscription start = manager->onDefaultJsonInitialized.Add([&] {
        record = manager->GetFetchedTest<TipJarAbTest>();
        levels.push_back(record->unlockLevel); });
    const Engine::Subscription fetched = manager->onJsonAbTestFetched.Add([&] { levels.push_back(record->unlockLevel); });
    app.Advance(0.3);
    // The level arrives as text and the experience type in capitals, and both are understood. The
    // fetched JSON is applied to the defaults and not to the saved text, so the saved tip of 5 is
    // gone.
    Serve({{"json_TipJar", R"({"testName": "jar", "testVariant": "late", "experienceType": "CURRENT", "unlockLevel": "9"})"}});
    Fetch();
    EXPECT_THAT(levels, ElementsAre(2, 9));
    EXPECT_EQ(record->experienceType, TipJarExpType::current);
    EXPECT_EQ(record->tipPerCustomer, 0.2f); // no longer named: the default
    EXPECT_TRUE(manager->isJsonAbTestFetched);
    EXPECT_EQ(Prefs::AssignedABTestName(), "jar");
    EXPECT_EQ(Prefs::AssignedABTestBucketValue(), "late");
}

TEST_F(RemoteConfigTest, ABrokenJsonSpoilsNeitherTheOthersNorTheNextStart)
{
    app.Advance(0.3);
    // One text is cut off, one has a field of the wrong type, and one is sound but for an unknown
    // experience type. The first two leave their defaults in force; the third loses just that
    // field.
    Serve({{"json_TipJar", R"({"unlockLevel": )"}, {"json_KeyTasks", R"({"tasksJson": 5})"}, {"json_FreeGoods", R"({"introLevel": 8, "experienceType": "odd"})"}});
    Fetch();
    EXPECT_EQ(Get<TipJarAbTest>().unlockLevel, 2);
    EXPECT_FALSE(Get<KeyTasksAbTest>().tasksJson.empty());
    EXPECT_EQ(Get<FreeGoodsAbTest>().introLevel, 8);
    EXPECT_EQ(Get<FreeGoodsAbTest>().experienceType, FreeGoodsExpType::active);
    // A text that can't be read isn't saved, so it can't return at the next start.
    EXPECT_EQ(Prefs::GetABTestServerSavedJson(JsonABTestType::TipJar), "");
    EXPECT_NE(Prefs::GetABTestServerSavedJson(JsonABTestType::FreeGoods), "");

    // The next start, offline
    Prefs::SetABTestServerSavedJson(JsonABTestType::TipJar, "damaged");
    // A new manager in the same world has the preferences and no fetch. The level 8 can therefore
    // come only from the saved text, while the damaged one gives way to the default 2.
    Engine::World::Current().Find<JsonABTestManager>()->Owner()->DestroyImmediate();
    Engine::World::Current().Create()->Add<JsonABTestManager>();
    app.Advance(0.3);
    EXPECT_EQ(Get<TipJarAbTest>().unlockLevel, 2);
    EXPECT_EQ(Get<FreeGoodsAbTest>().introLevel, 8);
}

TEST_F(RemoteConfigTest, AValueThatNoFeatureCanTakeIsLeftOutAndTheRestIsKept)
{
    const OwnTables tables{{"json_tests/FreeGoods.json", "", {{"boxCount", 3}, {"claimEnergy", 1}}},
                           {"json_tests/CleaningGameplay.json", "litterSpawnProbability", 0.08}};
    // The scene is loaded again so that the managers start with the tables of this test.
    Engine::World::Current().LoadScene(BuildManagers);
    app.Advance(0.3);
    // Values are judged one by one: 300000, -500 and a probability of 8 leave the defaults 3, 1
    // and 0.08, their neighbours 77 and 9 are taken, and an unknown name is ignored.
    Serve({{"json_FreeGoods", R"({"boxCount": 300000, "claimEnergy": -500, "refreshTimer": 77, "of a later version": []})"},
           {"json_CleaningGameplay", R"({"litterSpawnProbability": 8, "xpPerSpill": 9})"}});
    Fetch();
    EXPECT_EQ(Get<FreeGoodsAbTest>().boxCount, 3);
    EXPECT_EQ(Get<FreeGoodsAbTest>().claimEnergy, 1);
    EXPECT_EQ(Get<FreeGoodsAbTest>().refreshTimer, 77);
    EXPECT_EQ(Get<CleaningGameplayAbTest>().litterSpawnProbability, 0.08f);
    EXPECT_EQ(Get<CleaningGameplayAbTest>().xpPerSpill, 9);
}

// loading tells whether the splash screen still waits, isAsked whether a fetch is begun at all,
// and script how the remote side behaves. After ended seconds the wait has to be over; inTime is
// the flag expected then.
struct Fetch { const char* name; bool loading, isAsked; Engine::Script script; double ended; bool inTime; };
struct RemoteFetchTest : RemoteConfigTest, testing::WithParamInterface<Fetch> {};
// A failure ends the wait as quickly as an answer and also sets the flag. Silence, or a fetch that
// was never begun, is ended by a time limit within 13 seconds and leaves it unset.
const Fetch kFetches[] = {
    {"InTime", true, true, {}, 2, true},
    {"Late", false, true, {}, 2, false},
    {"Failed", true, true, {.works = false}, 2, true},
    {"WithoutAnAnswer", true, true, {.answers = false}, 13, false},
    {"NeverBegun", true, false, {}, 13, false},
};
INSTANTIATE_TEST_SUITE_P(Fetches, RemoteFetchTest, testing::ValuesIn(kFetches), [](const auto& fetch) { return fetch.param.name; });

TEST_P(RemoteFetchTest, NobodyWaitsForItForEver)
{
    SplashScreenManager::isLoading = GetParam().loading;
    Engine::LocalServices::Current().events.script.answers = false; // a back end that fails would end the wait
    remote.script = GetParam().script;
    app.Advance(0.3);
    if (GetParam().isAsked) JsonABTestManager::Get().FetchDataAsync();
    // At this point the defaults are ready, but having them must not count as the end of the
    // fetch.
    EXPECT_FALSE(JsonABTestManager::HasFetchEnded());
    app.Advance(GetParam().ended);
    EXPECT_TRUE(JsonABTestManager::HasFetchEnded());
    // The end of the wait and the flag are separate: a late answer ends the wait without setting
    // it.
    EXPECT_EQ(JsonABTestManager::Get().isJsonAbTestFetched, GetParam().inTime);
}

TEST_F(RemoteConfigTest, TestersGiveAFeatureTheirOwnValues)
{
    MonetizationSettings::Instance()->buildType = BuildType::Test;
    Prefs::SetApplyABTestTestingJsons(true);
    Prefs::SetABTestTestingJson(JsonABTestType::TipJar, R"({"unlockLevel": 33})");
    Serve({{"json_TipJar", R"({"unlockLevel": 9})"}});
    app.Advance(0.3);
    EXPECT_EQ(Get<TipJarAbTest>().unlockLevel, 33);
    // The tester's 33 already beat the default at the start; a fetch that brings 9 must not
    // replace it either.
    Fetch();
    EXPECT_EQ(Get<TipJarAbTest>().unlockLevel, 33);
}

TEST(JsonABTestRecordsTest, TextsOfLevelsAndQuestionsAreReadAsFarAsTheyGo)
{
    // The rows share one record, so a number that isn't named keeps the value from the row before:
    // after the first, "1:4,4:9" changes only the cashier, as 4 is no role. In the fifth row "2:x"
    // and "3:8:1" are skipped and "2:6" still counts. A negative level is ignored.
    const struct { const char* text; int cashier, shelver, cleaner; } levels[] = {
        {"[1:3, 2:5, 3:7]", 3, 5, 7}, {"1:4,4:9", 4, 5, 7}, {"1-3", 4, 5, 7}, {"", 4, 5, 7}, {"[2:x,3:8:1,2:6]", 4, 6, 7}, {"[1:-5]", 4, 6, 7},
    };
    EmployeeManagementAbTest staff;
    for (const auto& l : levels)
    {
        staff.employeesUnlockLevels = l.text;
        staff.UpdateEmployeeUnlockLevels();
        EXPECT_THAT((std::array{staff.cashierUnlockLevel, staff.shelverUnlockLevel, staff.cleanerUnlockLevel}), ElementsAre(l.cashier, l.shelver, l.cleaner)) << l.text;
    }
    NpsAbTest survey;
    // Each number becomes an index one lower: 2 gives 1 and 5 gives 4. The gap between two
    // separators gives -1, and so does the smallest int, from which 1 can't be subtracted without
    // overflow.
    survey.questions = "2__5_-2147483648";
    survey.SetQuestionIndexes();
    EXPECT_THAT(survey.questionIndexes, ElementsAre(1, -1, 4, -1));

    MSPAbTest pass;
    // The level is stored one lower than in the row, 2 as 1. The decor name matches without its
    // prefix and in lower case, and an unknown name gives None. The free reward comes first, the
    // paid one second.
    pass.rewardsDataJson = {{.Shop_Level = 2, .Free_Decor = "fish_tank", .Pro_Decor = "Nothing"}};
    pass.ReadLevelRewards();
    EXPECT_EQ(pass.levelRewards[0].level, 1);
    EXPECT_EQ(pass.levelRewards[0].subBasedRewards[0].decorType, DecorType::MSP_Fish_Tank);
    EXPECT_EQ(pass.levelRewards[0].subBasedRewards[1].decorType, DecorType::None);
    EXPECT_FALSE(pass.IsPassActive());
}
