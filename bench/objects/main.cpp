// What the frame hooks cost, compared with a plain loop of virtual calls over the same components, and for objects that do nothing.
// And what a search by type costs, compared with a walk through the tree.
#include "bench/objects/Kinds.h"
#include "engine/Application.h"
#include <benchmark/benchmark.h>
#include <chrono>
#include <cstdio>

using namespace Engine;

namespace
{
/// Reaches the hook of any component, as a plain loop would.
struct Caller : Component
{
    // Caller doesn't override Update, so this pointer has the type of a member of Component and
    // fits any component. The call through it is still virtual and ends in the Update of Clock,
    // Lamp and so on. With an override in Caller it would no longer fit.
    static void Call(Component* c) { (c->*&Caller::Update)(); }
};

struct Rare : Component
{
};

// The shortest of 300 rounds is the one least disturbed by other work on the machine, so it varies
// less than a mean.
template <class F> double BestMicroseconds(F&& f)
{
    double best = 1e9;
    for (int round = 0; round < 300; ++round)
    {
        const auto start = std::chrono::steady_clock::now();
        f();
        best = std::min(best, std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start).count());
    }
    return best;
}
}

int main()
{
    Application app;
    World& world = World::Current();
    // The cost of a frame with no objects of ours, subtracted below to leave only what the quiet
    // ones add.
    const double empty = BestMicroseconds([&] { app.Frame(0.001); });
    for (int i = 0; i < 10000; ++i) world.Create()->Add<Quiet>();
    const double quiet = BestMicroseconds([&] { app.Frame(0.001); }) - empty;

    std::vector<Component*> all;
    for (int i = 0; i < 10000; ++i)
    {
        Object* o = world.Create();
        // The kinds alternate, so neighbouring calls go to different functions. The casts give the
        // branches one common type.
        all.push_back(i % 4 == 0 ? (Component*)o->Add<Clock>() : i % 4 == 1 ? (Component*)o->Add<Lamp>()
                                                             : i % 4 == 2 ? (Component*)o->Add<Door>() : (Component*)o->Add<Walker>());
    }
    // Keeps the first frame of the new components out of the timing.
    app.Frame(0.001);
    double loop = 1e9, hooks = 1e9;
    // Loop and hooks take turns, so a slow spell of the machine is unlikely to hit only one of
    // them.
    for (int i = 0; i < 5; ++i)
    {
        loop = std::min(loop, BestMicroseconds([&] { for (Component* c : all) Caller::Call(c); }));
        hooks = std::min(hooks, BestMicroseconds([&] { world.RunUpdates(); }));
    }
    std::printf("10,000 updates: %.1f us, plain loop %.1f us: %.2f times (at most 1.20)\n", hooks, loop, hooks / loop);
    std::printf("10,000 quiet objects add %.3f us to a frame (less than 1)\n", quiet);

    // Since 37 and 40 share no factor, i * 37 % 40 takes each value from 0 to 39 once. The
    // children chosen are 19999, 10749, 11499 and so on, 250 apart but not in tree order. The
    // lowest is 10249, so a walk from the front passes thousands of objects before its first hit.
    for (int i = 0; i < 40; ++i) world.Top().Child(size_t(19999 - i * 37 % 40 * 250))->AddChild()->Add<Rare>();
    const auto compare = [](const char* what, auto&& search, auto&& walk) {
        const double searched = BestMicroseconds([&] { benchmark::DoNotOptimize(search()); });
        const double walked = BestMicroseconds([&] { benchmark::DoNotOptimize(walk()); });
        std::printf("%s among 20,000: %.2f us, a walk %.0f us: %.4f times (at most 0.05)\n", what, searched, walked, searched / walked); };
    compare("The first of 40", [&] { return world.Find<Rare>(); }, [&] { return world.Top().GetInChildren<Rare>(); });
    compare("All 40", [&] { return world.FindAll<Rare>(); }, [&] { return world.Top().GetAllInChildren<Rare>(); });
}
