// What customers cost the logic, without a window, in the main thread's processor time: bench-customers
#include "engine/Application.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/walking/WalkingGround.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/CustomerSkin.h"
#include "game/customers/NormalCustomer.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/SplashScreenManager.h"
#include "game/game_ui/Gate.h"
#include "game/game_ui/ShopManager.h"
#include "game/game_ui/UIManager.h"
#include "game/scene/GameScene.h"
#include "game/scene/Places.h"
#include "tests/customers/BusyStore.h"
#include <ctime>

using namespace Engine;
using namespace Marrowby;

namespace
{
constexpr int kCrowd = 40, kStreet = 18;
constexpr double kCrowdGoal = 0.1, kPathGoal = 1; // ms
constexpr double kDayGoal = 250;                  // times real time

// Counts only the time this thread really computes, not when it waits or another program runs. The
// start of the count means nothing, so use differences.
double ThreadMilliseconds()
{
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6;
}

/// Keeps that many in the store, whatever it has room for: who has left comes straight back.
void KeepInside(int count)
{
    CustomerAIManager& manager = CustomerAIManager::Get();
    // Starts at the number already inside, so only the missing ones are added. They stand in rows
    // of eight: number 10 gets x = -2, z = -1.
    for (int i = int(manager.Customers().size()); i < count; ++i)
        manager.SpawnCustomer(CustomerStateType::EnteringShop, {.skinIndex = i % int(CustomerSkins().size())},
                              {float(i % 8) - 4, 0, -float(i / 8)});
    // Whoever roams is sent in again, so the number inside doesn't sink while the list stays full.
    for (const auto& customer : manager.Customers())
        if (customer->StateType() == CustomerStateType::Roaming) customer->ChangeState(CustomerStateType::EnteringShop);
}

/// Answers the milliseconds of a frame.
double Play(Application& app, int customers, int seconds)
{
    double taken = 0;
    for (int second = 0; second < seconds; ++second)
    {
        // Refilling crowd and racks is outside the clock. Only Advance counts.
        KeepInside(customers);
        if (second % 30 == 0) ShopAssetManager::Get().FillRackProduction(ItemType::None, false);
        const double began = ThreadMilliseconds();
        app.Advance(1);
        taken += ThreadMilliseconds() - began;
    }
    // A second has 60 frames: 720 ms over 120 seconds are 720 / 120 / 60 = 0.1 ms a frame.
    return taken / seconds / 60;
}

/// The worst that a frame can meet: the layout has changed, and the whole crowd looks for a new way at once.
double LongestWaitForPaths()
{
    using Places::kFirstSalesFloor;
    const auto anywhere = [] {
        return glm::vec3(Random::Float(kFirstSalesFloor.left, kFirstSalesFloor.right), 0, Random::Float(0, kFirstSalesFloor.back)); };
    double longest = 0;
    for (int frame = 0; frame < 200; ++frame)
    {
        const double began = ThreadMilliseconds();
        // Start and goal are drawn anew for each path, and the slowest of the 200 rounds is the
        // answer. Choosing the points is in the time too.
        for (int i = 0; i < kCrowd; ++i) WalkingGround::Current()->FindPath(anywhere(), anywhere());
        longest = std::max(longest, ThreadMilliseconds() - began);
    }
    return longest;
}
}

int main()
{
    Log::SetPrinted(LogLevel::Error);
    // A fixed seed gives each run the same random numbers, so that figures can be compared.
    Random::Seed(1);
    Application app;
    World::Current().LoadScene([] { return BuildGameScene(); });
    app.Frame(1 / 60.0);
    CustomerAIManager::Get().maxPopulation = 0;
    while (SplashScreenManager::Instance()) app.Frame(1 / 60.0);
    Prefs::SetCustomerProcessXp(0); // no panel of a new level opens
    FurnishBusyStore();
    app.Advance(5);

    // Measured before the gate is opened; it is later subtracted from the crowd's figure.
    const double alone = Play(app, 0, 120);
    ShopManager::Get().shopGate->ShopOpenClose(true, true);
    // A frame lasts 1000 / 60 = 16.7 ms in real time. If it costs 0.05 ms, the day runs 333 times
    // as fast.
    const double day = 1000 / 60.0 / Play(app, kStreet, UIManager::Get().RemainingDayRealTime());
    // Read before the crowd is played, so that its purchases don't count for the day.
    const int served = Prefs::CustomerProcessed();
    const double crowd = Play(app, kCrowd, 120) - alone, paths = LongestWaitForPaths();

    fmt::print("the store alone          {:7.3f} ms a frame\n", alone);
    fmt::print("{} customers, on top     {:7.3f} ms a frame (at most {})\n", kCrowd, crowd, kCrowdGoal);
    fmt::print("a day with {} inside     {:7.0f} times real time (at least {}); {} have paid\n", kStreet, day, kDayGoal, served);
    fmt::print("{} paths in one frame    {:7.3f} ms at worst (at most {})\n", kCrowd, paths, kPathGoal);
    // Any goal missed makes the exit code 1, so a script can tell.
    return crowd <= kCrowdGoal && day >= kDayGoal && paths <= kPathGoal ? 0 : 1;
}
