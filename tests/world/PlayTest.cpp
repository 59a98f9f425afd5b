// The program as a new player meets it: start, walk in, close it, start it again.
#include "engine/core/Content.h"
#include "engine/services/Services.h"
#include "engine/storage/Storage.h"
#include "engine/time/Time.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/foundation/types/Places.h"
#include "game/kit/SplashScreenManager.h"
#include "game/play/Gate.h"
#include "game/play/UIManager.h"
#include "game/store/ShopAssetManager.h"
#include "tests/store/Belongings.h"
#include "tests/texts/Words.h"
#include "tests/world/OwnTables.h"
#include "tests/world/TestWorld.h"
#include <csignal>
#include <fstream>
#include <sys/wait.h>
#include <unistd.h>

using namespace Marrowby;
using testing::Contains;

TEST(PlayTest, ANewPlayerWalksInFromTheStreetToTheTillAndTheRacks)
{
    TestWorld world;
    EXPECT_THAT(Engine::ShownTexts(), Contains("OpeningTheStore"_text));
    world.WaitForSplash();
    EXPECT_THAT(Engine::ShownTexts(), Contains("$40"));
    EXPECT_EQ(world.log.Count(Engine::LogLevel::Error), 0);

    // Visited in this order, each walk beginning where the one before ended, so the rows test the
    // ways between the places as well as the places.
    const struct { const char* name; glm::vec3 place; } rows[] = {
        {"till", Places::kTill + glm::vec3(-1.4f, 0, -1)}, {"back wall", {-2, 0, 16.6f}}, {"storage door", {5, 0, 17.4f}},
        {"computer", Places::kLaptopTable + glm::vec3(0, 0, 0.9f)}, {"delivery place", Places::kDeliveryPoints.back()}, {"start", Places::kPlayerStart}};
    for (const auto& row : rows) EXPECT_TRUE(world.WalkTo(row.place)) << row.name << ", from " << world.At().x << " " << world.At().z;
}

TEST(PlayTest, ThePlayerGoesToTheGateAndOpensTheStore)
{
    TestWorld world;
    world.WaitForSplash();
    world.Advance(1);
    EXPECT_THAT(Engine::ShownTexts(), Contains("AdviceOrder"_text)); // the shelves are bare
    const Gate* gate = world.WalkUpTo<Gate>();
    world.Strike(Engine::Key::E);
    EXPECT_TRUE(gate->IsOpen());
    // Twelve game hours spread over seven minutes make 420 / 12 = 35 seconds for one.
    world.Advance(60 * 7 / 12.0); // a game hour
    EXPECT_THAT(Engine::ShownTexts(), Contains("10:00 AM"));
}

TEST(PlayTest, TheStoreOpensWhateverBecomesOfTheRemoteValues)
{
    const struct { const char* name; Engine::Script script; bool online; double longest; } rows[] = {
        {"late", {.seconds = 15}, true, 15}, // the layout waits 5 s for them
        {"failing", {.works = false}, true, 10},
        {"silent", {.answers = false}, true, 15},
        {"offline", {}, false, 10}};
    for (const auto& row : rows)
    {
        // Both the script and the network state are set for each row, so nothing carries over from
        // the row before, and they are set ahead of the world, whose start asks for the values.
        SCOPED_TRACE(row.name);
        Engine::LocalServices::Current().remote.script = row.script;
        Engine::LocalServices::Current().device.isNetworkReachable = row.online;
        TestWorld world;
        world.WaitForSplash();
        // In the late row the values need 15 s, so opening sooner proves that the store didn't
        // wait for them.
        EXPECT_LT(Engine::Time::Now(), row.longest);
        EXPECT_TRUE(world.WalkTo({0, 0, 9}));
        // Carries the late row past its 15 s, so that the values arrive while the game is already
        // running.
        world.Advance(15);
    }
}

// Walks over a grid of points 1.5 apart, beginning 1 inside the edges. Each walk starts at the
// last point reached, so the first failure ends the test: from a place where the player sticks,
// the later walks would tell nothing.
TEST(PlayTest, MostOfTheFloorIsWithinReachAndNowhereDoesThePlayerStick)
{
    TestWorld world;
    world.WaitForSplash();
    int reached = 0, all = 0;
    const Places::Area& floor = Places::kFirstSalesFloor;
    // The count goes up in the loop header, so that points skipped by the continue below are
    // counted too.
    for (float z = floor.front + 1; z < floor.back; z += 1.5f)
        for (float x = floor.left + 1; x < floor.right; x += 1.5f, ++all)
        {
            if (!world.CanReach({x, 0, z})) continue; // something stands there
            ++reached;
            ASSERT_TRUE(world.WalkTo({x, 0, z})) << x << " " << z << ", stuck at " << world.At().x << " " << world.At().z;
        }
    // Without this the test would pass if every point were skipped as out of reach. With 101
    // points, 101 / 2 is 50, so at least 51 must be reached.
    EXPECT_GT(reached, all / 2) << all;
}

TEST(PlayTest, NobodyLeavesThroughAWallOrALockedDoor)
{
    TestWorld world;
    world.WaitForSplash();
    const Places::Area& floor = Places::kFirstSalesFloor;
    // One row for each side: left, right, front and back. The last heads for x = 5, where the
    // storage door is.
    const struct { glm::vec3 from, towards; } rows[] = {
        {{-3, 0, 10}, {-12, 0, 10}}, {{5, 0, 12.5f}, {16, 0, 12.5f}}, {{-3, 0, 9.5f}, {-3, 0, 2}}, {{5, 0, 16.5f}, {5, 0, 24}}};
    for (const auto& row : rows)
    {
        // This walk only brings the player to the starting point; the straight one after it is the
        // one that pushes against the wall.
        ASSERT_TRUE(world.WalkTo(row.from)) << row.from.x << " " << row.from.z;
        world.WalkStraight(row.towards);
        const glm::vec3& at = world.At();
        // The front limit is that of the doorway and not of the floor, so a player who stops in
        // the doorway still counts as inside.
        EXPECT_TRUE(floor.left < at.x && at.x < floor.right && at.z > Places::kDoorway.front && at.z < floor.back) << at.x << " " << at.z;
    }
}

TEST(PlayTest, AReloadedSceneLoadsBehindANewSplashAndIsSetUpLikeTheFirst)
{
    TestWorld world;
    world.WaitForSplash();
    StaticDataManager::ReloadScene();
    world.Frame();
    world.Frame();
    EXPECT_FALSE(StaticDataManager::AllDataLoaded()); // otherwise the new scene's managers would use what isn't there yet
    EXPECT_THAT(Engine::ShownTexts(), Contains("OpeningTheStore"_text));
    int setUp = 0;
    // Subscribed only after the two frames, when the instance is the splash of the new scene. A
    // listener added before the reload would sit on the old one and count nothing.
    const Engine::Subscription loaded = SplashScreenManager::Instance()->onSplashScreenLoadingCompleted.Add([&] { ++setUp; });
    world.WaitForSplash();
    EXPECT_EQ(setUp, 1);
    EXPECT_TRUE(world.WalkTo({0, 0, 9}));
    EXPECT_EQ(world.log.Count(Engine::LogLevel::Error), 0);
}

TEST(PlayTest, TheNextStartFindsWhatTheLastOneSaved)
{
    const TestFolder folder;
    // Opened before the world is made, so that the game reads and writes this folder from its
    // start.
    Engine::Storage::Open(folder.path);
    TestWorld world;
    world.WaitForSplash();
    UIManager::Get().AddCash(12.5f, CashSourceType::None);
    // Checked before the purchase as well, since otherwise the same check after the restart could
    // pass with no wall ever having been there.
    EXPECT_FALSE(world.CanReach({11.2f, 0, 14.5f}));
    ShopDataManager::Get().ShopExpansionPurchased(0);

    world.Restart();
    world.WaitForSplash();
    // The 40 that a new player has, plus the 12.5 added above.
    EXPECT_THAT(Engine::ShownTexts(), Contains("$52.50"));
    EXPECT_TRUE(world.CanReach({11.2f, 0, 14.5f})); // the wall is gone
    EXPECT_EQ(world.log.Count(Engine::LogLevel::Error), 0);
}

TEST(PlayTest, AStoreThatAnEarlierVersionSavedInTheMiddleOfADayGoesOnWhereItWas)
{
    const WideLevels levels;
    const TestFolder folder;
    // A copy, so that what the game saves during the test doesn't alter the stored example.
    std::filesystem::copy(Engine::ContentPath("../tests/data/store-of-day-27"), folder.path);
    Engine::Storage::Open(folder.path);
    TestWorld world{TestWorld::NewPlayer{}};
    world.WaitForSplash();

    EXPECT_EQ(Prefs::DayCount(), 27);
    EXPECT_EQ(Prefs::UserLevel(), 22);
    EXPECT_NEAR(Prefs::UserCash(), 22612.8f, 0.05f);
    EXPECT_EQ(Prefs::UserEnergy(), 179);
    EXPECT_TRUE(Prefs::ShopIsOpened());
    EXPECT_EQ(Belongings::InWorld().UnitCount(), 929); // with those in the baskets of 11 customers
    EXPECT_EQ(ShopAssetManager::Get().AllRacks().size(), 26u);
    const ShopDataSO& economy = ShopDataManager::Get().mainShopDataSo;
    // Generic because the lists hold different types of entries, which share only the purchased
    // member.
    const auto owned = [](const auto& entries) { return std::ranges::count_if(entries, [](const auto& entry) { return entry.purchased; }); };
    EXPECT_EQ(owned(economy.shop.Licenses()), 17);
    EXPECT_EQ(owned(economy.shop.expansions), 8);
    EXPECT_EQ(owned(economy.shop.storage), 3);
    EXPECT_EQ(owned(economy.shop.cashCounter), 3);
    EXPECT_EQ(owned(economy.shop.services), 11);
    EXPECT_EQ(std::ranges::count_if(economy.employeesPlayerData, [](const auto& place) { return place->IsHiredOrWorking(); }), 4);

    world.Advance(60); // customers and staff take up what they were doing
    // From 22612.8 at least 87 more must come in within the minute, so it isn't enough that the
    // restored customers merely stand there.
    EXPECT_GT(Prefs::UserCash(), 22700);
    EXPECT_EQ(world.log.Count(Engine::LogLevel::Error), 0);
}

TEST(PlayTest, ThePlayerIsToldWhenProgressIsRestoredWhenSavingFailsAndWhenItWorksAgain)
{
    const TestFolder folder;
    Engine::Storage::Open(folder.path);
    Prefs::SetUserCash(900);
    Engine::Storage::CommitAndTidy();
    // Lets go of the folder, so that the database can be overwritten while nothing has it open.
    // The commit before this has put the 900 on disk, from where it must be restored.
    Engine::Storage::OpenInMemory();
    std::ofstream(folder.path / "preferences.db") << "damaged";
    Engine::Storage::Open(folder.path);
    TestWorld world;
    const auto isTold = [&](const char* words, double seconds) {
        // Value gives a plain bool and reports no failure, so the texts can be asked again and
        // again until the words appear or the time is up.
        return world.AdvanceUntil([&] { return testing::Value(Engine::ShownTexts(), Contains(testing::HasSubstr(words))); }, seconds); };
    world.WaitForSplash();
    EXPECT_TRUE(isTold("restored", 0.1));
    EXPECT_THAT(Engine::ShownTexts(), Contains("$900"));
    world.Advance(5);

    // A directory stands where saving needs to write a file of that name. The entry inside keeps
    // it from being removed as an empty directory.
    const std::filesystem::path inTheWay = folder.path / "shop.dat.0.put";
    std::filesystem::create_directories(inTheWay / "x");
    ShopDataManager::Get().ShopExpansionPurchased(0);
    EXPECT_TRUE(isTold("can't be saved", 1.1));
    std::filesystem::remove_all(inTheWay);
    EXPECT_TRUE(isTold("saved again", 5));
}

// A forked child plays and earns 1 in each frame, reporting its cash through a pipe, until the
// parent kills it without warning. The parent then opens the same folder and compares what was
// saved with the last report.
TEST(PlayTest, AKilledProgramKeepsWhatItHadASecondBefore)
{
    const TestFolder folder;
    int reports[2];
    ASSERT_EQ(pipe(reports), 0);
    const pid_t child = fork();
    if (child == 0)
    {
        // Opened in the child, after the fork, so that the parent holds no handle to these files
        // while the child writes them.
        Engine::Storage::Open(folder.path);
        TestWorld world;
        world.WaitForSplash();
        for (;;)
        {
            UIManager::Get().AddCash(1, CashSourceType::None);
            world.Frame();
            const float cash = Prefs::UserCash();
            // Leaves by _exit, so that the child doesn't go on to run the parent's remaining tests
            // and cleanup.
            if (write(reports[1], &cash, sizeof cash) < 0) _exit(1);
        }
    }
    // While the parent keeps its own writing end open, the reading loop below would never see the
    // end of the pipe and would wait forever.
    close(reports[1]);
    float cash = 0;
    for (int i = 0; i < 150; ++i) ASSERT_EQ(read(reports[0], &cash, sizeof cash), ssize_t(sizeof cash));
    kill(child, SIGKILL);
    // Waits until the child is really gone, so that it can't write any more when the folder is
    // opened here.
    waitpid(child, nullptr, 0);
    while (read(reports[0], &cash, sizeof cash) == ssize_t(sizeof cash)) {} // told before it died
    close(reports[0]);

    Engine::Storage::Open(folder.path);
    // One unit a frame makes 60 units 60 frames, the second that may be lost.
    EXPECT_GE(Prefs::UserCash(), cash - 60);
    // 40 at the start and 150 reports of 1 more each give at least 190, which shows that the child
    // did earn.
    EXPECT_GE(cash, 190);
}
