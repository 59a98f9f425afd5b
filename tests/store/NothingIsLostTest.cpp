/*
 * Checks that what the player owns keeps its total worth, whatever he does and whenever the game
 * dies. One test plays in this process, compares the worth after each frame and the files with the
 * world after each step. The other forks a game that loads a folder, reports worth, step count and
 * damage through a pipe and plays on until it is killed; the next run on the same folder then
 * tells what was saved.
 */
#include "engine/core/Random.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/Storage.h"
#include "game/foundation/StaticDataManager.h"
#include "tests/store/Shopkeeper.h"
#include <csignal>
#include <random>
#include <sys/wait.h>
#include <thread>

using namespace Marrowby;
using namespace std::chrono_literals;
using Engine::Storage::Damage;

namespace
{
/// One run of the game, in a process of its own. Says what it found, and from then on plays until it is killed.
[[noreturn]] void RunUntilKilled(const std::filesystem::path& folder, uint32_t seed, int report)
{
    Engine::Workers::SetImmediate(false); // the kill may come while another thread writes
    Engine::Storage::Open(folder);
    Engine::Random::Seed(seed);
    TestWorld world;
    for (; !StaticDataManager::AllDataLoaded(); Engine::Workers::Finish()) world.Frame();
    world.Frame(); // the customers are back
    const bool isDamaged = Engine::Storage::TakeDamage() != Damage::None;
    // "Steps" also marks a store that has been opened. It is set without a frame in between, and a
    // run that finds no mark starts afresh.
    if (!Engine::Preferences::Has("Steps")) Shopkeeper::OpenUp();
    const int steps = Engine::Preferences::GetInt("Steps");
    Engine::Preferences::SetInt("Steps", steps);
    // Put together before the first step, so that the report tells what was loaded and not what
    // this run has done.
    const std::string found = fmt::format("{} {} {}", Shopkeeper::Worth(), steps, int(isDamaged));
    world.WaitForSplash();
    if (write(report, found.data(), found.size()) < 0) _exit(1);

    Shopkeeper shopkeeper(world);
    shopkeeper.afterEachFrame = [] { if (Engine::Random::Int(0, 4) == 0) Engine::Storage::Flush(); }; // any frame may be the last saved
    for (int step = steps + 1;; ++step)
    {
        shopkeeper.Step();
        // Counted after the step is done, so a kill in the middle of one leaves the number of
        // finished steps.
        Engine::Preferences::SetInt("Steps", step);
    }
}

/// Returns what the game said, unless it is meant to die before it can.
std::string StartAndKill(const std::filesystem::path& folder, bool whileLoading)
{
    // Drawn in the parent, so that the seed of the whole test also settles what each child plays.
    const auto seed = uint32_t(Engine::Random::Int(0, 1 << 30));
    int report[2];
    if (pipe(report) != 0) throw std::runtime_error("no pipe");
    const pid_t game = fork();
    if (game < 0) throw std::runtime_error("no process");
    // The child doesn't come back from this call, or it would run on through the parent's test.
    if (game == 0) RunUntilKilled(folder, seed, report[1]);
    // With the parent's writing end closed, read returns 0 if the child dies without a report,
    // instead of waiting forever.
    close(report[1]);

    // One byte less than the buffer is read, so the text always ends in a zero.
    char said[64] = {};
    if (!whileLoading) EXPECT_GT(read(report[0], said, sizeof said - 1), 0);
    std::this_thread::sleep_for(1ms * Engine::Random::Int(0, 250));
    kill(game, SIGKILL);
    int status = 0;
    waitpid(game, &status, 0);
    close(report[0]);
    EXPECT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL) << "the game ended by itself";
    return said;
}
}

TEST(NothingIsLostTest, InEveryFrameThePlayerIsAsRichAsBeforeAndAfterEveryDeedTheFilesHoldWhatTheStoreHolds)
{
    TestWorld world;
    world.WaitForSplash();
    Shopkeeper::OpenUp();
    Shopkeeper shopkeeper(world);
    shopkeeper.afterEachFrame = [&] {
        // Silent after the first failure, which would otherwise be repeated in every later frame.
        if (!HasFailure()) EXPECT_NEAR(Shopkeeper::Worth(), Shopkeeper::kFortune, 0.01f) << testing::PrintToString(shopkeeper.done); };
    const char* const kDeeds[] = {"buy", "unpack", "build", "cancel", "sell", "lift a rack",
                                  "stock", "take back", "store", "load", "serve"};
    const auto isUntried = [&](const char* deed) { return shopkeeper.done[deed] == 0; };
    // The shopkeeper picks his deeds himself, so the loop runs until each has happened at least
    // once.
    for (int step = 0; std::ranges::any_of(kDeeds, isUntried) && !HasFailure(); ++step)
    {
        ASSERT_LT(step, 3000) << "he never gets to everything: " << testing::PrintToString(shopkeeper.done);
        shopkeeper.Step();
        EXPECT_EQ(Belongings::InFiles(), Belongings::InWorld()) << testing::PrintToString(shopkeeper.done);
    }
    EXPECT_EQ(world.log.Count(Engine::LogLevel::Error), 0);
}

// More, after larger changes: KILLS=300 ./test KilledAtAnyMoment
TEST(NothingIsLostTest, AGameThatIsKilledAtAnyMomentNeitherLosesNorDoublesWhatWasPaidFor)
{
    const int kills = std::getenv("KILLS") ? std::atoi(std::getenv("KILLS")) : 8;
    const uint32_t seed = std::random_device()();
    Engine::Random::Seed(seed);
    constexpr int kKillsOfAStore = 4; // then a new one: in a young store he builds more
    int deeds = 0;
    for (int killed = 0; killed < kills; killed += kKillsOfAStore)
    {
        const TestFolder folder;
        int stepsSaved = 0;
        for (int run = 0; run <= kKillsOfAStore; ++run) // the last one only tells what it finds
        {
            SCOPED_TRACE(fmt::format("kill {} of seed {}", killed + run, seed));
            // The last run is exempt, so that the last kill of a store is always followed by a
            // report.
            const bool diesWhileLoading = run < kKillsOfAStore && Engine::Random::Int(0, 8) == 0;
            const std::string report = StartAndKill(folder.path, diesWhileLoading);
            if (diesWhileLoading) continue;

            float worth = 0;
            int steps = 0, isDamaged = 0;
            std::istringstream(report) >> worth >> steps >> isDamaged;
            ASSERT_NEAR(worth, Shopkeeper::kFortune, 0.01f);
            ASSERT_FALSE(isDamaged);
            ASSERT_GE(steps, stepsSaved);
            // Adds what was saved since the last report: from 5 to 12 steps makes 7 deeds.
            deeds += steps - std::exchange(stepsSaved, steps);
        }
    }
    std::printf("%d deeds came through %d kills\n", deeds, kills);
}
