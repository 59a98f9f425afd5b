/*
 * Checks the daily tasks against tables with fixed numbers, so that expected counts and rewards
 * can be worked out from the rows built here. The fixture installs the tables and starts a
 * simulated phone; a test then raises the player's level, reports progress, and reads the cards,
 * the purse or the texts on screen. The level comes first in these tests, because a set takes its
 * counts and rewards from the level at which it is drawn and keeps them for that day. Later days,
 * restarts and a second device are reached through the shared device store, after which the
 * fixture's world pointer has to be set again.
 */
#include "engine/storage/Preferences.h"
#include "engine/time/Time.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/TaskPrefs.h"
#include "game/guide/GuideHand.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/UIManager.h"
#include "tests/customers/till/Server.h"
#include "tests/foundation/saves/Devices.h"
#include "tests/guide/Tasks.h"
#include "tests/texts/Words.h"

namespace Marrowby
{
namespace
{
using Engine::ShownTexts;
using Engine::Tap;
using Engine::Time;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

/// What a store is asked for up to level 4, up to level 13 and later on.
Engine::Json TasksOfThreeBands()
{
    constexpr const char* kGoods = "ProductLicense, ProductType, RacksAvailable";
    // The three numbers in each array belong to the bands in order, and an empty array means
    // zeros, so a task pays either cash or energy. A player of level 12 falls into the band that
    // ends at 13: 40 checkouts for 270 in cash, or 3 spills for 3 energy.
    const struct { const char *id, *category, *check; std::array<int, 3> counts, cash, energy; } tasks[] = {
        {"DailyCheckout", "Checkout", "None", {20, 40, 50}, {25, 270, 650}, {}},
        {"DailyStockProduct", "Stock", kGoods, {24, 60, 80}, {25, 270, 650}, {}},
        {"DailySpill", "Spill", "SpillsUnlocked", {2, 3, 4}, {}, {2, 3, 4}},
        {"DailyLitter", "Litter", "LitterUnlocked", {4, 8, 12}, {}, {2, 3, 4}},
        {"DailyOrderProduct", "Order", kGoods, {2, 3, 4}, {25, 270, 650}, {}},
        {"DailyEarn", "Earn", "None", {250, 2500, 7000}, {}, {2, 3, 4}}};
    Engine::Json rows;
    // Six tasks times three bands give 18 rows. "Level" is the last level a row is meant for, so
    // 4, 13 and 99 leave no gap between the bands.
    for (const auto& task : tasks)
        for (const auto& [band, lastLevel] : {std::pair(0, 4), {1, 13}, {2, 99}})
            rows.push_back({{"TaskID", task.id}, {"Category", task.category}, {"Level", lastLevel}, {"Check", task.check},
                            {"Count", task.counts[band]}, {"Cash", task.cash[band]}, {"Energy", task.energy[band]}, {"State", "ACTIVE"}});
    return rows;
}

// The tables are a base and not a member, because bases are built before members and destroyed
// after them. The devices therefore never run without these tables.
class DailyTasksTest : OwnTables, public testing::Test
{
protected:
    DailyTasksTest()
        : OwnTables{{"json_tests/DailyTasks.json", "", {{"completionBonusEnergy", 10}, {"energyMultiplier", 1}, {"cashMultiplier", 1},
                                                         {"dailyTasksJson", TasksOfThreeBands()}}},
                    {"json_tests/KeyTasks.json", "tasksJson",
                     {Goal("Mechanic", "CleaningLitter", 3), Goal("Mechanic", "PurchaseExpansion1", 3),
                      Goal("SubMechanic", "LitterEngagement", 3, 10)}},
                    {"json_tests/CleaningGameplay.json", "", {{"litterUnlockLevel", 3}, {"spillUnlockLevel", 5}}},
                    {"economy/unlocks.json", "mechanics/Quests", 3}}
    {
        // Stands in the body because devices and world exist only after the base and the members
        // have been built.
        Begin("phone");
    }

    void Begin(const char* device)
    {
        // Points world at the device now in use. A test that calls devices.Use itself has to
        // assign world in the same way, or it goes on driving the earlier one.
        world = &devices.Use(device);
        world->Advance(4);
    }
    // Cash first, then energy. The sums in these tests are small whole numbers, which a float
    // holds exactly, so pairs can be compared with EXPECT_EQ.
    static std::pair<float, int> Purse() { return {Prefs::UserCash(), Prefs::UserEnergy()}; }
    // Empty when today's set has no stocking task; callers have to allow for that, as only five of
    // the six tasks are in a set.
    static std::optional<RackType> RackToStock() { return SubjectOf<RackType>(DailyTaskId::DailyStockProduct); }
    static std::optional<ItemType> ProductToOrder() { return SubjectOf<ItemType>(DailyTaskId::DailyOrderProduct); }
    static std::string PointedAt()
    {
        // Gives an empty string when the hand points at nothing, so a test can compare names
        // without looking at a pointer.
        const Engine::Widget* control = Engine::World::Current().Find<GuideHand>()->Pressed();
        return control ? control->name : "";
    }

    Devices devices;
    TestWorld* world = nullptr;
};
}

TEST_F(DailyTasksTest, FromLevel3OnThereAreFiveThatTheStoreCanDoAndTheyPayByItsLevel)
{
    // The quests unlock at level 3 in the fixture's table, so level 2 has no cards. At level 3
    // spills are still locked until 5, which leaves exactly five of the six tasks and makes the
    // first set predictable.
    ReachLevel(*world, 2);
    EXPECT_THAT(CardsOf(Daily()), IsEmpty());
    ReachLevel(*world, 3);
    EXPECT_THAT(CardsOf(Daily()), ElementsAre("Checkout 0/20", "Stock 0/24", "Litter 0/4", "Order 0/2", "Earn 0/250"));

    ReachLevel(*world, 12);
    EXPECT_THAT(CardsOf(Daily()), Contains("Checkout 0/20")); // until tomorrow
    ShopDataManager::Get().ProductLicensePurchased(11);       // frozen goods, without a freezer
    std::set<std::string> seen;
    // From level 5 on there are six candidates for five places, so a single day can't show them
    // all. Thirty draws are collected and compared as a whole.
    for (int day = 0; day < 30; ++day)
    {
        Daily().RefreshTasks();
        EXPECT_EQ(CardsOf(Daily()).size(), 5);
        for (const std::string& card : CardsOf(Daily())) seen.insert(card);
        // On a day without a stocking task the optional is empty, and an empty optional differs
        // from any rack, so the check still holds. The order check below falls back on apples for
        // the same reason.
        EXPECT_NE(RackToStock(), RackType::Freezer);
        EXPECT_NE(ShopDataManager::Get().GetItemRackType(ProductToOrder().value_or(ItemType::Apple)), RackType::Freezer);
    }
    // A std::set is sorted, hence the alphabetical order. The counts are those of the band up to
    // level 13, so no card of the first band may have slipped in after the first refresh.
    EXPECT_THAT(seen, ElementsAre("Checkout 0/40", "Earn 0/2500", "Litter 0/8", "Order 0/3", "Spill 0/3", "Stock 0/60"));
}

TEST_F(DailyTasksTest, AllFiveOpenTheGiftAndMidnightBringsNewOnesAlsoOnNewYearsEve)
{
    // Months count from 0 and years from 1900, so this is 31 December 2060, 23:59:30 in local
    // time.
    Time::SetUtc(Time::FromLocal({.tm_sec = 30, .tm_min = 59, .tm_hour = 23, .tm_mday = 31, .tm_mon = 11, .tm_year = 160}));
    ReachLevel(*world, 3);
    Daily().UpdateTaskProgress(DailyTaskId::DailyEarn, 249.9999f); // what bills of 250 may add up to
    OpenTasks(*world, "TasksToday");
    // The nearly full 249.9999 already counts as done, so four of the five are left.
    EXPECT_THAT(ShownTexts(), testing::IsSupersetOf({HasSubstr("4 more for the gift"), HasSubstr("<color=#E04A3C>00:00:25")}));
    EXPECT_FALSE(Daily().ClaimBonus());

    CompleteDailyTasks();
    for (int i = 0; i < 5; ++i) Tap("ClaimTask"); // faster than the cards move
    // Checkout, stock and order pay 25 in cash each, which makes 40 + 75 = 115; litter and
    // earnings pay 2 energy each, which makes 104. Opening the gift then adds 10, and a second
    // claim adds nothing.
    EXPECT_EQ(Purse(), std::pair(40.0f + 3 * 25, 100 + 2 * 2));
    for (const char* button : {"OpenDailyBonus", "ClaimDailyBonus"})
    {
        world->Advance(0.5);
        Tap(button);
    }
    EXPECT_FALSE(Daily().ClaimBonus());
    EXPECT_EQ(Prefs::UserEnergy(), 114);

    // About 25 seconds were left when the list was opened and one has gone by since, so 26 more
    // lead just past midnight with the panel still open. The countdown is matched up to "23:59:5",
    // which leaves room for some seconds.
    world->Advance(26);
    EXPECT_THAT(ShownTexts(),
                testing::IsSupersetOf({HasSubstr("5 more for the gift"), HasSubstr("New ones in 23:59:5"), HasSubstr("0 / 250")}));
    world->Strike(Engine::Key::Escape);
    world->Advance(0.5);
    EXPECT_FALSE(UIManager::Get().IsAnyPanelActive() || UIManager::Get().FullScreenVisible());
}

TEST_F(DailyTasksTest, CountsOfThousandsAreWrittenAsThePlayersLanguageDoes)
{
    // The first level after the band that ends at 13, where the target for earnings is 7000.
    ReachLevel(*world, 14);
    OpenTasks(*world, "TasksToday");
    EXPECT_THAT(ShownTexts(), Contains("0 / 7,000"));
    // No time passes and the panel isn't reopened, so the text already shown has to change by
    // itself. The language is set back afterwards because it outlives this test.
    Engine::Texts::SetLanguage("French");
    EXPECT_THAT(ShownTexts(), Contains("0 / 7 000"));
    Engine::Texts::SetLanguage("English");
}

TEST_F(DailyTasksTest, AKillKeepsTheDaysTasksAndTheirRewardsUntilALaterDay)
{
    ReachLevel(*world, 22);
    // Draws new sets until one has both an order and a stocking task, since one of the six is left
    // out of each.
    ASSERT_TRUE(world->AdvanceUntil([] { Daily().RefreshTasks(); return ProductToOrder() && RackToStock(); }, 5));
    const std::optional<ItemType> product = ProductToOrder();
    Daily().UpdateTaskProgress(DailyTaskId::DailyStockProduct, 80);
    ClaimAll(Daily());
    Daily().UpdateTaskProgress(DailyTaskId::DailyOrderProduct, 3);
    // Levels 22 and 30 share the last band. The cards are noted after the rise, with stock already
    // taken and the order at 3 of 4.
    ReachLevel(*world, 30);
    const std::vector<std::string> cards = CardsOf(Daily());
    devices.Kill();

    Begin("phone");
    EXPECT_EQ(CardsOf(Daily()), cards);
    // A stored date ahead of the clock means that today is not a later day, so the set stays.
    Prefs::SetLastDateDailyTask("68-01-01"); // the clock was wrong
    Begin("phone");
    EXPECT_EQ(CardsOf(Daily()), cards);
    EXPECT_EQ(ProductToOrder(), product);
    Daily().UpdateTaskProgress(DailyTaskId::DailyOrderProduct, 1);
    ClaimAll(Daily());
    // 650 for the stock claimed before the kill and 650 for the order whose fourth piece was
    // reported after it.
    EXPECT_EQ(Prefs::UserCash(), 40 + 650 + 650);

    Prefs::SetLastDateDailyTask("20-01-01");
    Begin("phone");
    // The blank before the zero matters: "Checkout 10/50" contains "0/" but not " 0/".
    EXPECT_THAT(CardsOf(Daily()), testing::Each(HasSubstr(" 0/")));
}

TEST_F(DailyTasksTest, AClockThatIsSetBackADayAndForwardAgainBringsNoNewTasks)
{
    ReachLevel(*world, 3);
    CompleteDailyTasks();
    ClaimAll(Daily());
    const std::vector<std::string> cards = CardsOf(Daily());
    const Time::Moment now = Time::Utc();
    // Yesterday first, then the same moment as before. Neither is later than the day the set was
    // drawn on, so the claimed cards have to stay; only the start a day ahead below brings new
    // ones.
    for (const auto& moment : {now - std::chrono::days(1), now})
    {
        world = &devices.Use("phone", moment);
        world->Advance(4);
        EXPECT_EQ(CardsOf(Daily()), cards);
    }
    world = &devices.Use("phone", now + std::chrono::days(1));
    world->Advance(4);
    EXPECT_THAT(CardsOf(Daily()), testing::Each(HasSubstr(" 0/")));
}

TEST_F(DailyTasksTest, GoalsAndTheDaysTasksTravelToASecondDeviceWhereNothingPaysAgain)
{
    ReachLevel(*world, 3);
    Goals().CompleteTask(KeyTaskType::Mechanic, KeyTaskId::CleaningLitter);
    ClaimAll(Goals());
    Goals().UpdateTaskProgress(KeyTaskType::SubMechanic, KeyTaskId::LitterEngagement, 7);
    CompleteDailyTasks();
    Daily().ClaimTask(int(DailyTaskId::DailyCheckout));
    // The gift needs five finished tasks, not five claimed ones; only the checkout reward has been
    // taken here.
    Daily().ClaimBonus();
    devices.OpenCloudPanel();
    devices.WaitForCloud();
    Begin("phone"); // each start sends the preferences again, before the tasks are built

    Begin("tablet");
    // Gives the tablet an old date before the cloud data arrive, so its own idea of the day must
    // not replace the set that comes from the phone.
    Prefs::SetLastDateDailyTask("20-01-01");
    devices.OpenCloudPanel();
    devices.WaitForCloud();
    world->Advance(4);
    EXPECT_THAT(CardsOf(Goals()), ElementsAre("PurchaseExpansion 0/1", "LitterEngagement 7/10"));
    EXPECT_THAT(CardsOf(Daily()), ElementsAre("Stock done", "Litter done", "Order done", "Earn done", "Checkout taken"));
    EXPECT_FALSE(Daily().ClaimBonus());
    // Cash is 40 + 25 for the checkout. Energy is 100 + 10 for the gift + 5 for the claimed goal,
    // and the tablet must not add any of it a second time.
    EXPECT_EQ(Purse(), std::pair(65.0f, 115));
}

TEST_F(DailyTasksTest, OfADamagedSetWhatIsSoundIsKeptAndWithoutAnyANewOneIsDrawn)
{
    ReachLevel(*world, 3);
    const std::string sound = R"({"category": "Earn", "id": "DailyEarn", "target": 90, "status": "Unlocked", "progressValue": 12.5})";
    // Each entry spoils one thing: an index of 9999 or -1, a negative target, an unknown status,
    // the id "None", no fields at all, and last a bracket that breaks the whole text.
    for (const char* odd : {R"({"id": "DailyOrderProduct", "target": 2, "index": 9999, "status": "Unlocked"})",
                            R"({"id": "DailyStockProduct", "target": 2, "index": -1, "status": "Unlocked"})",
                            R"({"id": "DailyCheckout", "target": -4, "status": "Unlocked"})",
                            R"({"id": "DailyCheckout", "target": 4, "status": "Won"})",
                            R"({"id": "None", "status": "Completed"})", "{}", "["})
    {
        SCOPED_TRACE(odd);
        Daily().LoadDailyTasksData(fmt::format("[{}]", odd));
        Daily().UpdateTaskProgress(DailyTaskId::DailyEarn, 1);
        // With nothing sound to keep, a new set is drawn at level 3, where earnings are sure to be
        // in it with the table's 250.
        EXPECT_THAT(CardsOf(Daily()), Contains("Earn 1/250"));
        // An open bracket makes the entire list unreadable, so nothing sound could be kept from
        // it. It is the last case, so leaving the loop skips no other.
        if (odd == std::string("[")) break;
        Daily().LoadDailyTasksData(fmt::format("[{}, {}, {}]", odd, sound, sound));
        // The sound entry was given twice but shows up once, with its stored target of 90 and not
        // the 250 of the table.
        EXPECT_THAT(CardsOf(Daily()), ElementsAre("Earn 12.5/90"));
    }
}

TEST_F(DailyTasksTest, TheHandLeadsToTheDaysTasksAndToTheFirstRewardAndGivesUpOneThatWentWithItsDay)
{
    const AlertSystem& tutorial = AlertSystem::Get();
    // Waits up to 3 seconds for the hand to reach the control, then taps it. A failed ASSERT
    // leaves only this lambda, so the test itself runs on.
    const auto follow = [&](const char* control) {
        ASSERT_TRUE(world->AdvanceUntil([&] { return PointedAt() == control; }, 3)) << control;
        Tap(control);
        world->Advance(0.5); };
    for (const char* lesson : {"DailyTasksTut", "DailyTasksClaimTut"}) Engine::Preferences::SetInt(lesson, 0);
    UIManager::Get().StartDayTimer(); // otherwise the assistant asks for the gate to be opened
    ReachLevel(*world, 3);
    follow("Tasks");
    EXPECT_THAT(ShownTexts(), Contains("Serve 20 customers"));
    EXPECT_TRUE(tutorial.IsDailyTasksAlertsCompleted());
    Tap("Close");

    Daily().UpdateTaskProgress(DailyTaskId::DailyLitter, 4);
    follow("Tasks");
    follow("ClaimTask");
    EXPECT_TRUE(tutorial.IsDailyTasksClaimAlertsCompleted());
    EXPECT_EQ(PointedAt(), "");
    Tap("Close");

    Engine::Preferences::SetInt("DailyTasksClaimTut", 0);
    AlertSystem::Get().ResumeActiveAlert();
    // The new set has no finished task, so there is no reward left to lead to. The lesson must end
    // once the list is open.
    Daily().RefreshTasks();
    follow("Tasks");
    EXPECT_FALSE(tutorial.activeAlert);
}

TEST_F(DailyTasksTest, ATaskThatIsDoneAtTheTillIsSpokenOfOnceItsButtonIsBack)
{
    const auto says = [] { return std::ranges::count(ShownTexts(), "StepDailyTasksClaimTut"_text) > 0; };
    Engine::Preferences::SetInt("DailyTasksClaimTut", 0);
    UIManager::Get().StartDayTimer();
    ReachLevel(*world, 3);
    Server server(*world);
    server.StepBehindTheTill();
    Daily().UpdateTaskProgress(DailyTaskId::DailyLitter, 4);
    world->Advance(5);
    // Behind the till the finished task must stay unmentioned for the full five seconds; the hint
    // may come only after leaving.
    EXPECT_FALSE(says());
    server.Leave();
    EXPECT_TRUE(world->AdvanceUntil([&] { return says() && PointedAt() == "Tasks"; }, 5));
}
}
