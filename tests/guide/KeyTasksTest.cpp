/*
 * Tests the goals that reward the player for progress in the store. A goal goes from locked to
 * active, reached and claimed; levels, purchases, reports and claims move it on, and the tests
 * read the outcome from cards, stored numbers, balances and the log. Several tests replace or
 * alter the shipped table before they create the store. The order of buying and claiming matters,
 * since a claim is what lets the next step of a progression open.
 */
#include "engine/storage/Preferences.h"
#include "engine/storage/Storage.h"
#include "engine/text/Texts.h"
#include "engine/ui/Canvas.h"
#include "game/computer/ServiceRules.h"
#include "game/computer/ShopMarketCart.h"
#include "game/computer/UpgradeRules.h"
#include "game/economy/StoreLooks.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/types/ItemType.h"
#include "game/guide/FirstDay.h"
#include "game/guide/tasks/panels/TaskUICard.h"
#include "game/guide/tasks/panels/TasksButton.h"
#include "game/guide/tasks/panels/TasksPanel.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/UIManager.h"
#include "tests/computer/Computer.h"
#include "tests/guide/Tasks.h"
#include "tests/staff/Staff.h"
#include "tests/texts/Words.h"

namespace Marrowby
{
namespace
{
using Engine::ShownTexts;
using Engine::Tap;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

// The number under a goal's key is its state: 0 locked, 1 active, 2 reached, 3 claimed. A
// progression step has its target at the end of the key, as in ProgressionPurchaseExpansion2. A
// key ending in an underscore holds the progress instead.
int StoredGoal(std::string_view key) { return Engine::Preferences::GetInt(fmt::format("KeyTask{}", key)); }
void BuyUpgrade(UpgradeKind kind, int index) { EXPECT_TRUE(PurchaseUpgrade({kind, index}, Computer::Manager())); }

// Results are dropped here, unlike in BuyUpgrade, so a refused offer doesn't fail the test. The
// caller must first give enough cash, energy and level, or goals stay open.
void BuyAllThatIsSold()
{
    for (const UpgradeKind kind : {UpgradeKind::Expansion, UpgradeKind::License})
        for (const Upgrade& upgrade : UpgradesOf(kind)) PurchaseUpgrade(upgrade, Computer::Manager());
    for (int step = 0; step < 12; ++step) PurchaseUpgrade({UpgradeKind::Expansion, step}, Computer::Manager());
    for (const int service : OfferedServices()) PurchaseService(service, Computer::Manager());
    for (int step = 0; step < 6; ++step) PurchaseUpgrade({UpgradeKind::StorageExpansion, step}, Computer::Manager());
    for (int step = 0; step < 8; ++step) PurchaseUpgrade({UpgradeKind::CashCounter, step}, Computer::Manager());
    for (const CustomizationType type : Engine::ValuesOf<CustomizationType>()) BuyLook(LookOptions(type)[1]);
}

// Rows pay 30 cash and 7 energy unless changed afterwards, so a test spells out just the parts it
// wants to be odd.
KeyTaskDataJson GoalRow(std::string id, std::string type, int target = 1, std::string state = "ACTIVE")
{
    return {.taskID = id, .taskType = type, .unlockCondition = 1, .purchaseCondition = "", .taskRequirement = "", .taskName = "",
            .taskDescription = "", .taskTarget = target, .cashRewards = 30, .energyRewards = 7, .taskState = state};
}
}

TEST(KeyTasksTest, WhoBuysEverythingReachesEveryGoalThatMoneyCanReachInEachVariantOfTheGame)
{
    using enum KeyTaskId;
    // These take work in the store, not money, so they are what is still to go at the end of
    // either variant.
    const std::set<KeyTaskId> reachedByWork{CleaningLitter, LitterEngagement,        CleaningSpills,   SpillsEngagement,
                                            CustomerNeeds,  CustomerNeedsEngagement, StorageEngagement};
    // ofTheOther holds the goals that belong to the opposite way of hiring and tills. They can't
    // be reached in this variant, so they count neither as reached nor as still to go.
    const struct { EMSExperienceType hiring; bool hasSecondTill; std::set<KeyTaskId> ofTheOther; } variants[] = {
        {EMSExperienceType::CentralWithUpgrades, true,
         {CashierLicense, HireCashier, ShopShelverLicense, HireShopShelver, CashCounterLicense, PurchaseCounterUpgrade}},
        {EMSExperienceType::StreetHiring, false,
         {HiringEMS, HireShopShelverEMS, HireCleanerEMS, StoreCapacityLicense, PurchaseCapacityUpgrade, SecondCashCounterLicense,
          SecondCashCounter}}};
    for (const auto& [hiring, hasSecondTill, ofTheOther] : variants)
    {
        SCOPED_TRACE(hasSecondTill);
        // Fresh storage for each pass, or purchases and claims from the first variant would carry
        // over into the second.
        Engine::Storage::OpenInMemory();
        Staff store(hiring);
        AllowSecondTill(hasSecondTill);
        Computer::Give(5e6, 5000);
        ReachLevel(store.world, 50);
        BuyAllThatIsSold();
        store.world.Advance(1.1);
        ClaimAll(Goals());
        if (hasSecondTill)
        {
            EXPECT_THAT(CardsOf(Goals()), testing::IsSupersetOf({"SecondCashCounter 0/1", "HireShopShelverEMS 0/1", "HireCleanerEMS 0/1"}));
            Computer::Frame().OpenShopPanel(ShopPanelType::Market);
            for (const CashCounterType counter : {CashCounterType::Self, CashCounterType::Moveable})
            {
                EXPECT_EQ(Goals().WaitingRewards(), 0);
                UIManager::Get().shopMarketCart->AddToCart({int(counter), 1, OrderType::CashCounter}, {});
                UIManager::Get().shopMarketCart->BuyClicked();
            }
            Hire(EmployeeType::ShopShelver);
            Hire(EmployeeType::Cleaner);
            store.world.Advance(1.1);
        }
        else
        {
            EXPECT_THAT(CardsOf(Goals()), testing::IsSupersetOf({"HireCashier 0/1", "HireShopShelver 0/1"}));
            Hire(EmployeeType::Cashier);
            Hire(EmployeeType::ShopShelver);
        }
        ClaimAll(Goals());
        // One card is left, yet toGo below counts the shipped goals reached by work, so goals
        // without a card are counted too.
        EXPECT_THAT(CardsOf(Goals()), ElementsAre(testing::StartsWith("StorageEngagement 0/")));
        const std::vector<KeyTask> shipped = KeyTasksOf(RemoteRecord<KeyTasksAbTest>().tasksJson);
        const auto countOf = [&](const std::set<KeyTaskId>& ids) {
            return std::ranges::count_if(shipped, [&](KeyTaskId id) { return ids.contains(id); }, &KeyTask::id); };
        EXPECT_EQ(Goals().CountGoals().toGo, countOf(reachedByWork));
        EXPECT_EQ(Goals().CountGoals().reached, std::ssize(shipped) - countOf(reachedByWork) - countOf(ofTheOther)) << "by level 50";
    }
}

TEST(KeyTasksTest, AStepComesWithItsLevelWhenTheOneBeforeIsClaimedAndLocksAgainWithoutIt)
{
    // Goal takes type, id, level, target and energy reward: the second expansion step opens at
    // level 5 and pays 4.
    const OwnTables tables{{"json_tests/KeyTasks.json", "tasksJson",
                            {Goal("Mechanic", "StorageLicense", 4), Goal("Mechanic", "PurchaseExpansion1", 3, 1, 5),
                             Goal("Progression", "PurchaseExpansion", 5, 2, 4), Goal("Progression", "PurchaseExpansion", 7, 3, 5),
                             Goal("Progression", "PurchaseExpansion", 9, 4, 5)}}};
    Computer store;
    // With all expansions on sale from level 1, the goals' own levels decide what opens.
    for (License& step : ShopDataManager::Get().mainShopDataSo.shop.expansions) step.level = 1;
    Computer::Give(5000, 0);
    ReachLevel(store.world, 4);
    EXPECT_THAT(CardsOf(Goals()), ElementsAre("StorageLicense 0/1", "PurchaseExpansion 0/1"));
    BuyUpgrade(UpgradeKind::Expansion, 0);
    EXPECT_THAT(CardsOf(Goals()), ElementsAre("PurchaseExpansion done", "StorageLicense 0/1"));
    ReachLevel(store.world, 5);
    // Level 5 is enough for the second step, but it stays at 0 until the first is claimed.
    EXPECT_EQ(StoredGoal("ProgressionPurchaseExpansion2"), 0);
    ClaimAll(Goals());
    EXPECT_EQ(StoredGoal("ProgressionPurchaseExpansion2"), 1);
    ReachLevel(store.world, 4);
    EXPECT_EQ(StoredGoal("ProgressionPurchaseExpansion2"), 0);

    ReachLevel(store.world, 9);
    BuyUpgrade(UpgradeKind::Expansion, 1);
    BuyUpgrade(UpgradeKind::Expansion, 2);
    EXPECT_EQ(StoredGoal("ProgressionPurchaseExpansion2"), 2);
    // The third expansion is owned already, but its step can't open before the second is claimed.
    EXPECT_EQ(StoredGoal("ProgressionPurchaseExpansion3"), 0);
    // One round of claims covers both: claiming step 2 opens step 3, which is found reached and is
    // claimed too, and that opens step 4.
    ClaimAll(Goals());
    EXPECT_EQ(StoredGoal("ProgressionPurchaseExpansion3"), 3);
    EXPECT_EQ(StoredGoal("ProgressionPurchaseExpansion4"), 1);
    // 5 for the first step, then 4 and 5 for the second and third, on top of the 0 energy given at
    // the start.
    EXPECT_EQ(Prefs::UserEnergy(), 5 + 4 + 5);
}

TEST(KeyTasksTest, OnePressPaysOnceTheBalanceCountsUpAndTheNextGoalTakesTheCardsPlace)
{
    const OwnTables tables{{"json_tests/KeyTasks.json", "tasksJson",
                            {Goal("Mechanic", "CleaningLitter", 3), Goal("SubMechanic", "LitterEngagement", 3, 10)}}};
    Computer store;
    TestWorld& world = store.world;
    ReachLevel(world, 3);
    Engine::Preferences::SetInt("LitterPick", 1);
    Engine::Preferences::SetInt("CleaningTutorialShown", 1);
    world.Advance(1.1);
    EXPECT_THAT(ShownTexts(Engine::World::Current().Find<TasksButton>()), Contains("1"));

    OpenTasks(world);
    Tap("ClaimTask");
    // The press pays at once: the stored energy is 105 while the label still shows 100 after 0.3
    // s. The button is gone by then, so a second press can't pay again.
    EXPECT_EQ(Prefs::UserEnergy(), 105);
    world.Advance(0.3);
    EXPECT_THAT(ShownTexts(), testing::IsSupersetOf({"100", "TaskDone"_text, "GoalsReachedOne"_text}));
    EXPECT_EQ(Engine::WhyNotTap(Engine::World::Current().Find<TasksPanel>(), "ClaimTask"), "not shown");
    world.Advance(1);
    EXPECT_THAT(ShownTexts(), testing::IsSupersetOf({"105", "Pick up 10 pieces of litter"}));
    EXPECT_THAT(ShownTexts(), Not(Contains("TaskDone"_text)));

    world.Restart(); // the lesson about litter reports itself at every start
    world.WaitForSplash();
    world.Advance(4);
    // The goal is claimed already, so the repeated report must bring no second reward: the day's
    // figures stay at 1 goal and 5 energy.
    EXPECT_EQ(Goals().WaitingRewards(), 0);
    EXPECT_EQ(Prefs::GetDayBaseStatsInt(DayBasedStatsType::KeyTasksCompleted), 1);
    EXPECT_EQ(Prefs::GetDayBaseStatsInt(DayBasedStatsType::KeyTasksRewardsEnergyTotal), 5);
}

TEST(KeyTasksTest, ThePagePromisesMoreUntilTheLastGoalIsReached)
{
    const OwnTables tables{{"json_tests/KeyTasks.json", "tasksJson", {Goal("Mechanic", "Coupons", 3), Goal("Mechanic", "VIPCustomer", 5)}}};
    Computer store;
    // Claiming Coupons at level 3 leaves VIPCustomer waiting for level 5, so the page says
    // NoTasks. After the second claim nothing lies ahead.
    const struct { int level; KeyTaskId goal; const char* text; } steps[] = {
        {3, KeyTaskId::Coupons, "NoTasks"_text}, {5, KeyTaskId::VIPCustomer, "AllGoalsReached"_text}};
    for (const auto& [level, goal, text] : steps)
    {
        ReachLevel(store.world, level);
        Goals().CompleteTask(KeyTaskType::Mechanic, goal);
        ClaimAll(Goals());
        OpenTasks(store.world);
        EXPECT_THAT(ShownTexts(Engine::World::Current().Find<TasksPanel>()), Contains(text));
        store.world.LeavePanel();
    }
}

TEST(KeyTasksTest, TheFirstDayEndsWithTheGoalsWhichHaveCountedAllAlong)
{
    const OwnTables tables{{"json_tests/KeyTasks.json", "tasksJson/CustomerNeeds/energyRewards", 5}};
    FirstDay::MarkAsDone();
    // Stored after MarkAsDone, these zeros leave three steps of the tutorial unfinished.
    for (const char* step : {"SellProducts", "NewShopSectionPurchase", "TasksTut"}) Engine::Preferences::SetInt(step, 0);
    TestWorld world{TestWorld::NewPlayer{}};
    world.WaitForSplash();
    world.Advance(4);
    // The goal is reached before there is a button to show it. Its 5 energy must still be waiting
    // when the panel is opened at last.
    Goals().CompleteTask(KeyTaskType::Mechanic, KeyTaskId::CustomerNeeds);
    EXPECT_FALSE(Engine::World::Current().Find<TasksButton>());

    AlertSystem::Get().CompleteIfActive(AlertName::SellProducts);
    EXPECT_EQ(AlertSystem::Get().activeAlert, AlertName::TasksTut);
    world.Advance(1);
    OpenTasks(world);
    EXPECT_FALSE(AlertSystem::Get().activeAlert);
    Tap("ClaimTask");
    EXPECT_EQ(Prefs::UserEnergy(), 105);
}

TEST(KeyTasksTest, ALaterRecordCountsOnlyFromTheChosenSourceAndItsOddRowsAreLeftOut)
{
    Computer store;
    store.world.Advance(4);
    KeyTasksAbTest record;
    record.experienceType = KeyTasksExpType::taskSystem;
    // The first row alone ends up as a card: it is reached through Mechanic despite its odd type
    // and its target of 0. The other four, among them one with a lower-case state and one with a
    // target of 99, leave none.
    record.tasksJson = {GoalRow("PurchaseExpansion1", "odd", 0), GoalRow("StorageLicense", "Mechanic", 1, "active"),
                        GoalRow("Juggling", "Mechanic"), GoalRow("MopLevel2", "Mechanic"), GoalRow("PurchaseLicense", "Progression", 99)};
    Goals().overrideDataEnable = true;
    Goals().OnABTestFetched(record);
    // The override flag alone isn't enough: until dataSource is SmartConfig, the record brings no
    // goals.
    EXPECT_THAT(CardsOf(Goals()), IsEmpty());

    Goals().dataSource = ABTestDataSource::SmartConfig;
    Goals().OnABTestFetched(record);
    for (const KeyTaskId id : Engine::ValuesOf<KeyTaskId>()) Goals().CompleteTask(KeyTaskType::Mechanic, id);
    EXPECT_THAT(CardsOf(Goals()), ElementsAre("PurchaseExpansion done"));
    ClaimAll(Goals());
    EXPECT_EQ(std::pair(Prefs::UserCash(), Prefs::UserEnergy()), std::pair(70.0f, 100)); // only the cash

    record.experienceType = KeyTasksExpType::none;
    Goals().OnABTestFetched(record);
    EXPECT_FALSE(Engine::World::Current().Find<TasksButton>());
}

TEST(KeyTasksTest, OfADamagedCopyTheSoundEntriesAreRestored)
{
    const OwnTables tables{{"json_tests/KeyTasks.json", "tasksJson/LitterEngagement/taskTarget", 10}};
    Computer store;
    store.world.Advance(4);
    // Of the five entries, the id in lower case, the bare 7 and the target 77, which no goal has,
    // restore nothing. Reading goes on past them, so the reached third expansion and the litter
    // progress still arrive.
    Goals().LoadKeyTasksData(R"([
        {"type": "Mechanic", "id": "storagelicense", "target": 1, "status": "Claimed"}, 7,
        {"type": "Progression", "id": "PurchaseExpansion", "target": 77, "status": "Claimed"},
        {"type": "Progression", "id": "PurchaseExpansion", "target": 3, "status": "Completed"},
        {"type": "SubMechanic", "id": "LitterEngagement", "target": 10, "status": "Unlocked", "progressValue": 2147483647}])");
    EXPECT_EQ(StoredGoal("MechanicStorageLicense"), 0);
    EXPECT_EQ(StoredGoal("ProgressionPurchaseExpansion3"), 2);
    // The progress is cut to the target of 10 set above, not kept at 2147483647.
    EXPECT_EQ(StoredGoal("SubMechanicLitterEngagement_"), 10);
    EXPECT_TRUE(store.world.log.Contains("Failed to parse entry: 7"));
    EXPECT_TRUE(store.world.log.Contains("Task not found: Progression - PurchaseExpansion - 77"));
}

TEST(KeyTasksTest, ConditionsAreReadInAnyCaseAndAskTheStore)
{
    Computer store;
    Computer::Give(ShopDataManager::Get().GetShopExpansion(0).price, 0, 50);
    BuyUpgrade(UpgradeKind::Expansion, 0);
    // All known conditions in a list must be met: with one expansion owned, ShopExpansion1 passes
    // but the pair with ShopExpansion2 fails. Case and spaces around a name don't matter, and the
    // unknown Juggling doesn't make its list fail.
    const struct { const char *purchases, *tasks; bool isFulfilled; } cases[] = {
        {"", "", true}, {" shopexpansion1 , Juggling", "NoneRequired", true}, {"ShopExpansion1,ShopExpansion2", "", false},
        {"CleanerUpgrade10", "", false}, {"TrashBag", "", false}, {"NoneRequired", "FTUE", false}};
    for (const auto& [purchases, tasks, isFulfilled] : cases)
    {
        const TaskConditions conditions{BigFlag<PurchaseRequirementId>::ParseFlags(purchases),
                                        BigFlag<TaskRequirementId>::ParseFlags(tasks)};
        EXPECT_EQ(conditions.IsConditionsFulfilled(), isFulfilled) << purchases;
        conditions.DebugConditions();
    }
    EXPECT_TRUE(store.world.log.Contains("Purchase Condition: ShopExpansion1, ShopExpansion2, "));
}

TEST(KeyTasksTest, EveryShippedTaskHasItsWordsAndTheyLeaveRoomForItsCount)
{
    Computer store;
    std::vector<TaskView> views;
    for (const KeyTask& task : KeyTasksOf(RemoteRecord<KeyTasksAbTest>().tasksJson)) views.push_back(task.View(0));
    // Goals come first in views and daily tasks follow, so this count is the border at which the
    // card width changes below.
    const size_t goals = views.size();
    for (const DailyTaskDataJson& row : RemoteRecord<DailyTasksAbTest>().dailyTasksJson)
        EXPECT_TRUE(Engine::ParseEnum<DailyTaskId>(row.TaskID) && Engine::ParseEnum<DailyTaskCategory>(row.Category))
            << "json_tests/DailyTasks.json: the code doesn't know " << row.TaskID << " or " << row.Category;
    for (DailyTask task : DailyTasksOf(RemoteRecord<DailyTasksAbTest>()))
    {
        // The subject is a plain int whose meaning depends on the task: a rack type for
        // DailyStockProduct, an item for the others.
        task.subject = task.id == DailyTaskId::DailyStockProduct ? int(RackType::Deli) : int(ItemType::Cereal_Fruit_Loops);
        views.push_back(task.View(0));
    }
    for (size_t i = 0; i < views.size(); ++i)
    {
        SCOPED_TRACE(views[i].name);
        EXPECT_TRUE(Engine::Texts::Has(views[i].name) && Engine::Texts::Has(views[i].description));
        const float width = i < goals ? TaskUICard::kGoalWidth : TaskUICard::kDailyWidth;
        Engine::Widget* card = UIManager::Get().mainCanvas->Put(Engine::Made<TaskUICard>(views[i], width, [](TaskUICard&) {}));
        std::vector<Engine::Rect> lines;
        // Visible texts are gathered in the order they are visited. With y growing upwards, the
        // second must end no lower than the third begins; at() throws if a card shows fewer than
        // three.
        card->VisitShown([&](Engine::Widget& part) { if (dynamic_cast<Engine::Text*>(&part)) lines.push_back(part.Area()); });
        EXPECT_GE(lines.at(1).low.y, lines.at(2).high.y);
        card->DestroyImmediate();
    }
}
}
