// What the walking ground of a fully grown store costs: the first scan, rescans, queries, and a frame of people who walk.
#include "engine/Application.h"
#include "engine/physics/Physics.h"
#include "engine/walking/PersonalSpace.h"
#include "engine/walking/WalkingAgent.h"
#include "engine/walking/WalkingGround.h"
#include "game/foundation/types/Places.h"
#include <benchmark/benchmark.h>
#include <random>

using namespace Engine;
namespace Places = Marrowby::Places;

namespace
{
const WalkingGround::Settings kGround{.room = Places::kWalkingRoom, .obstacleLayers = Bit(kLayerPlaced)};

/// The floors of street and store, with 80 racks in rows.
struct Store
{
    Store()
    {
        World& world = World::Current();
        const glm::vec3 size = Places::kWalkingRoom.Size(), middle = Places::kWalkingRoom.Centre();
        // One metre thick with its centre half a metre down, so the top lies at height 0, where
        // racks and people are placed.
        world.Create("Floor")->Add<BoxCollider>(glm::vec3(size.x, 1, size.z), glm::vec3(middle.x, -0.5f, middle.z));
        for (int i = 0; i < 80; ++i)
        {
            const int column = i % 20, row = i / 20;
            rack = world.Create("Rack");
            rack->SetLayer(kLayerPlaced);
            // Racks stand in fours without a gap, since 1.4 is also their width, and 1.8 m of
            // aisle follow each four. Rack 45 has column 5 and row 2: its x is left + 1 + 7 + 1.8,
            // its z 9.7 + 4.6 = 14.3.
            rack->SetPosition({Places::kSalesFloor.left + 1 + 1.4f * column + 1.8f * (column / 4), 0, 9.7f + 2.3f * row});
            rack->Add<BoxCollider>(glm::vec3(1.4f, 2, 0.6f), glm::vec3(0, 1, 0));
        }
        ground = world.Create("Ground")->Add<WalkingGround>(kGround);
        ground->Rescan();
    }

    glm::vec3 SomePlace()
    {
        const auto between = [&](float low, float high) { return std::uniform_real_distribution(low, high)(random); };
        const Places::Area& floor = Places::kSalesFloor;
        return {between(floor.left, floor.right), 0, between(floor.front, floor.back)};
    }

    Application app;
    Object* rack = nullptr; // the last one
    WalkingGround* ground = nullptr;
    // The fixed seed gives every new Store the same sequence of places, so runs stay comparable.
    std::mt19937 random{1};
};

void FirstScan(benchmark::State& state)
{
    const Store store;
    // A new ground in each round, so no earlier scan of its own can be reused; the store is there
    // for its colliders.
    for (auto _ : state) WalkingGround(kGround).Rescan();
}
BENCHMARK(FirstScan)->Unit(benchmark::kMillisecond);

void Rescan(benchmark::State& state)
{
    const Store store;
    float way = float(state.range());
    for (auto _ : state)
    {
        store.rack->SetPosition(store.rack->Position() - glm::vec3(way, 0, 0));
        // With 10 the rack goes 10 m to the left and back in turn, so it stands somewhere else at
        // every scan; with 0 each scan meets an unchanged store.
        way = -way;
        store.ground->Rescan();
    }
}
BENCHMARK(Rescan)->ArgName("metres that a rack has moved")->Arg(0)->Arg(10)->Unit(benchmark::kMillisecond);

void NearestPoint(benchmark::State& state)
{
    Store store;
    for (auto _ : state) benchmark::DoNotOptimize(store.ground->Nearest(store.SomePlace()));
}
BENCHMARK(NearestPoint)->Unit(benchmark::kMicrosecond);

void Path(benchmark::State& state)
{
    Store store;
    for (auto _ : state) benchmark::DoNotOptimize(store.ground->FindPath(store.SomePlace(), store.SomePlace()));
}
BENCHMARK(Path)->Unit(benchmark::kMicrosecond);

/// Nobody rests. Also counts the share of people who stand in another.
void Frame(benchmark::State& state)
{
    constexpr float kInAnother = 0.35f; // metres
    Store store;
    std::vector<WalkingAgent*> agents;
    for (int i = 0; i < state.range(); ++i)
    {
        Object* person = World::Current().Create("Person");
        person->SetPosition(store.SomePlace());
        person->Add<PersonalSpace>();
        agents.push_back(person->Add<WalkingAgent>());
        agents.back()->SetDestination(store.SomePlace());
    }
    size_t frames = 0, overlaps = 0;
    for (auto _ : state)
    {
        store.app.Frame(1 / 60.0);
        for (WalkingAgent* agent : agents) if (agent->ReachedEndOfPath()) agent->SetDestination(store.SomePlace());
        // Without agents the remainder below would divide by zero; that run measures the frame of
        // the store alone.
        if (agents.empty()) continue;
        // Compares one person per frame with the other 39, in turn, instead of all 780 pairs,
        // which keeps the check small inside the measured loop.
        const WalkingAgent* one = agents[++frames % agents.size()];
        overlaps += std::ranges::any_of(agents, [&](const WalkingAgent* other) {
            return other != one && glm::distance(other->Owner()->Position(), one->Owner()->Position()) < kInAnother; });
    }
    // Divides by the number of frames: 30 overlaps in 1000 frames show as 0.03.
    state.counters["in another"] = benchmark::Counter(double(overlaps), benchmark::Counter::kAvgIterations);
}
BENCHMARK(Frame)->ArgName("agents")->Arg(0)->Arg(40)->Unit(benchmark::kMicrosecond);
}

BENCHMARK_MAIN();
