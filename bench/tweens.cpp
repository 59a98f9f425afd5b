// What tweens cost: a frame of many running ones, and their start and stop.
#include "engine/Application.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include <benchmark/benchmark.h>

using namespace Engine;

static void Run(benchmark::State& state)
{
    Application app;
    TweenRunner& runner = TweenRunner::Current();
    std::vector<Object*> objects;
    for (int i = 0; i < state.range(1); ++i) objects.push_back(World::Current().Create());
    for (Object* o : objects)
    {
        // The first argument picks the kind: 1 moves objects, 0 hands numbers to a callback. The
        // huge duration keeps the tweens running while the loop measures.
        if (state.range(0)) Tween::LocalPosition(o, {1, 2, 3}, 1e6f);
        else Tween::Value(o, 0, 1, 1e6f, [](float value) { benchmark::DoNotOptimize(value); });
    }
    for (auto _ : state)
    {
        Time::Advance(1 / 60.0, false);
        runner.Frame();
    }
    // Counts each tween of each frame as one item, so runs with 1000 and 10,000 tweens can be
    // compared per tween.
    state.SetItemsProcessed(state.iterations() * state.range(1));
}
BENCHMARK(Run)->ArgNames({"poses", "count"})->ArgsProduct({{0, 1}, {1000, 10'000}});

static void StopAndStart(benchmark::State& state)
{
    Application app;
    Object* object = World::Current().Create();
    for (auto _ : state)
    {
        // From the second round on, this stops the tween that the round before started.
        Tween::StopAll(object);
        Tween::Scale(object, 1, 0.2f).Then([] {});
        TweenRunner::Current().Frame();
    }
}
BENCHMARK(StopAndStart);

BENCHMARK_MAIN();
