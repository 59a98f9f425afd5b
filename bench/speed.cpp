// How much faster than real time the game runs without a window, in the main thread's processor time: bench-speed [DAYS]
// With DAYS, a busy store runs for that long in one process, and must neither grow nor get slower.
#include "bench/Gauges.h"
#include "bench/GrownStore.h"
#include "engine/core/Random.h"
#include "engine/storage/Storage.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/CustomerSkin.h"
#include "game/customers/NormalCustomer.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/play/Gate.h"
#include "game/play/UIManager.h"
#include "tests/customers/BusyStore.h"
#include "tests/customers/Cashiers.h"
#include "tests/world/TestWorld.h"

using namespace Engine;
using namespace Marrowby;

namespace
{
// Plays whole stores without a window and holds the time per frame against fixed goals. A Store
// sets up a fresh world in memory and returns milliseconds per frame from Play; the Measure
// functions pass these to ReportSpeed or ReportCost, which both end in Report. One missed goal
// clears s_isAllMet for the rest of the run, and main turns that into the exit code. Without an
// argument the busy store and the grown one are measured; with one, only the endurance over that
// many days.
constexpr int kStreet = 18, kCrowd = 40;
bool s_isAllMet = true;

void Report(std::string_view what, double figure, std::string_view unit, bool isMet, std::string_view goal)
{
    // Figures below 10 get three decimals, others none: 0.0834 is printed as 0.083, and 312.4 as
    // 312.
    fmt::print("{:<52}{:9.{}f} {} ({}){}\n", what, figure, figure < 10 ? 3 : 0, unit, goal, isMet ? "" : " MISSED");
    s_isAllMet = s_isAllMet && isMet;
}

void ReportSpeed(std::string_view what, double frame, double least)
{
    // The frame's length is in seconds and its cost in milliseconds, hence the 1000. A frame of
    // 0.02 seconds that takes 0.05 milliseconds runs at 400 times real time.
    const double speed = 1000 * TestWorld::kFrame / frame;
    Report(what, speed, "times real time", speed >= least, fmt::format("at least {}", least));
}

void ReportCost(std::string_view what, double cost, std::string_view unit, double most)
{
    Report(what, cost, unit, cost <= most, fmt::format("at most {}", most));
}

/// A store with cashiers, and with as many customers as it is given.
class Store
{
public:
    explicit Store(const std::optional<RackData>& layout = std::nullopt)
    {
        Storage::OpenInMemory();
        Random::Seed(1);
        // Has to be in the storage before the world is created, which is why the world is an
        // optional and not built with the other members.
        if (layout) SaveFile::Write("rack.json", WriteRackFile(*layout));
        _world.emplace();
        // The game brings no customers of its own, so that KeepInside alone sets their number.
        CustomerAIManager::Get().maxPopulation = 0;
        _world->WaitForSplash();
        Prefs::SetCustomerProcessXp(0); // no panel of a new level opens
        Prefs::SetCustomerCallingInteractionTutorial(true); // the first call and the first nap would wait for a player
        Prefs::SetCustomerSleepingInteractionTutorial(true);
        if (layout) GrownStore::OpenAllRooms();
        else FurnishBusyStore();
        _isRefilled = !layout;
        LetCashiersServe();
        _world->Advance(5);
    }

    /// Returns the milliseconds per frame.
    double Play(int customers, int seconds)
    {
        double taken = 0;
        for (int second = 0; second < seconds; ++second)
        {
            KeepInside(customers);
            if (_isRefilled && second % 30 == 0) ShopAssetManager::Get().FillRackProduction(ItemType::None, false);
            // Only the game's own second is timed; new customers and refilled shelves stay out of
            // the figure.
            taken += TimeOf([&] { _world->Advance(1); });
        }
        // If 120 seconds took 300 milliseconds, that is 2.5 for each second, and 0.05 for a frame
        // of 0.02 seconds. The number of seconds must be above zero.
        return taken / seconds * TestWorld::kFrame;
    }

    double PlayOpeningHours(int customers)
    {
        ShopManager::Get().shopGate->ShopOpenClose(true, true);
        return Play(customers, UIManager::Get().RemainingDayRealTime());
    }

    void EndTheDay()
    {
        // Gives the last customers up to 600 seconds until the button's text is shown.
        for (int waited = 0; waited < 600 && std::ranges::count(ShownTexts(), "End the day") == 0; ++waited) _world->Advance(1);
        _world->Advance(1);
        Tap("EndTheDay");
        _world->Advance(3);
        _world->LeavePanel();
        _world->log.Clear();
    }

private:
    /// Whatever the store has room for: customers who leave come straight back.
    static void KeepInside(int count)
    {
        CustomerAIManager& manager = CustomerAIManager::Get();
        // Only those missing are added, and nobody is sent away when there are more. They start in
        // rows of eight: number 10 stands at -2 in the second row, one behind the first.
        for (int i = int(manager.Customers().size()); i < count; ++i)
            manager.SpawnCustomer(CustomerStateType::EnteringShop, {.skinIndex = i % int(CustomerSkins().size())},
                                  {float(i % 8) - 4, 0, -float(i / 8)});
        // Those who have left and roam the street are sent back in, instead of new ones being
        // made.
        for (const auto& customer : manager.Customers())
            if (customer->StateType() == CustomerStateType::Roaming) customer->ChangeState(CustomerStateType::EnteringShop);
    }

    std::optional<TestWorld> _world;
    bool _isRefilled = false;
};

/// The worst case for a frame: the layout has changed, and the whole crowd looks for a new way at once.
double LongestWaitForPaths()
{
    using Places::kFirstSalesFloor;
    const auto anywhere = [] {
        return glm::vec3(Random::Float(kFirstSalesFloor.left, kFirstSalesFloor.right), 0, Random::Float(0, kFirstSalesFloor.back)); };
    const auto search = [&] { for (int i = 0; i < kCrowd; ++i) WalkingGround::Current()->FindPath(anywhere(), anywhere()); };
    double longest = 0;
    // Keeps the slowest of 200 rounds, not the mean, which would hide a single long frame.
    for (int frame = 0; frame < 200; ++frame) longest = std::max(longest, TimeOf(search));
    return longest;
}

void MeasureBusyStore()
{
    Store store;
    // Kept as the base that is taken off the crowd's figure below, so that only the customers'
    // share is left there.
    const double alone = store.Play(0, 120);
    ReportSpeed("the store alone", alone, 300);
    // Played before the report is put together, since the number of those who have paid is read
    // afterwards.
    const double day = store.PlayOpeningHours(kStreet);
    ReportSpeed(fmt::format("a day with {} inside; {} have paid", kStreet, Prefs::CustomerProcessed()), day, 250);
    ReportCost(fmt::format("{} customers, on top of the store", kCrowd), store.Play(kCrowd, 120) - alone, "ms a frame", 0.1);
    ReportCost(fmt::format("{} paths in one frame", kCrowd), LongestWaitForPaths(), "ms at worst", 1);
}

void MeasureGrownStore()
{
    Store store(GrownStore::Layout());
    const ShopAssetManager& layout = ShopAssetManager::Get();
    // Noted before the day begins: this store isn't refilled, so its units dwindle as customers
    // buy.
    const std::string size = fmt::format("{} racks, {} units", layout.GetRackCount(), layout.GetItemCountOnProductionRacks());
    const double day = store.PlayOpeningHours(kCrowd);
    ReportSpeed(fmt::format("{}, {} inside; {} have paid", size, kCrowd, Prefs::CustomerProcessed()), day, 100);
}

void MeasureEndurance(int days)
{
    // Memory is compared from the third day and speed from the fifth, when the first growth and
    // the slow start are over.
    constexpr int kSettled = 3, kWarm = 5; // days
    Store store;
    double settledMemory = 0, warmFrame = 0, frame = 0;
    for (int day = 1; day <= days; ++day)
    {
        frame = store.PlayOpeningHours(kStreet);
        store.EndTheDay();
        if (day == kSettled) settledMemory = MegabytesInUse();
        if (day == kWarm) warmFrame = frame;
    }
    // EndTheDay has already led into the next day, so the last one played is one less than the
    // count.
    ReportCost(fmt::format("memory from day {} to day {}", kSettled, Prefs::DayCount() - 1), MegabytesInUse() - settledMemory, "MB more",
               5);
    // Up to day 5 there is no later day to compare, and before it warmFrame would still be zero.
    if (days > kWarm) ReportCost(fmt::format("the last day against day {}", kWarm), frame / warmFrame, "times as long", 1.2);
}
}

int main(int count, char** arguments)
{
    Log::SetPrinted(LogLevel::Error);
    Workers::SetImmediate(true);
    if (count > 1) MeasureEndurance(std::atoi(arguments[1]));
    else
    {
        MeasureBusyStore();
        MeasureGrownStore();
    }
    return s_isAllMet ? 0 : 1;
}
