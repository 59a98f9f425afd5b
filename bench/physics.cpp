// What the physics of a full store costs per frame, and what its queries cost.
#include "engine/Application.h"
#include "engine/physics/Physics.h"
#include <benchmark/benchmark.h>

using namespace Engine;

namespace
{
struct Listener : Component
{
    int heard = 0;
    void OnTriggerEnter(Collider&) override { ++heard; }
    void OnTriggerStay(Collider&) override { ++heard; }
    void OnCollisionEnter(Collider&) override { ++heard; }
};

/// 60 racks of 15 colliders each, a stored box on every second shelf, loose boxes, triggers and people.
struct Store
{
    explicit Store(int people)
    {
        Add({30, -0.5f, 20}, {62, 1, 42});
        for (int rack = 0; rack < 60; ++rack)
        {
            // Ten racks to a row, six rows; rack / 10 is a whole number. Rack 23 stands at x = 5 +
            // 3 * 5 = 20 and z = 5 + 2 * 5.5 = 16.
            const glm::vec3 at(5 + rack % 10 * 5, 0, 5 + rack / 10 * 5.5f);
            Add(at + glm::vec3(0, 1, 0), {3, 2, 0.05f});
            for (int shelf = 0; shelf < 5; ++shelf)
            {
                const glm::vec3 board = at + glm::vec3(0, 0.1f + shelf * 0.45f, 0.4f);
                Add(board, {3, 0.04f, 0.8f});
                Add(board + glm::vec3(0, 0.2f, 0), {3, 0.3f, 0.8f})->Get<BoxCollider>()->SetTrigger(true);
                // Shelves 1 and 3 get a box. Half the board (0.02) and half the box (0.15) make
                // 0.17, so it rests exactly on the board, inside the trigger above it.
                if (shelf % 2) Box(board + glm::vec3(0, 0.17f, 0))->SetFrozen(true);
                Add(board + glm::vec3(0, 0, 0.42f), {0.2f, 0.08f, 0.02f});
            }
        }
        // Ten piles of six. Boxes 0.3 high start 0.35 apart, the lowest 0.05 above the floor, so
        // they drop a little and then have to settle.
        for (int i = 0; i < 60; ++i) Box({7.5f + i % 10 * 5, 0.2f + i / 10 * 0.35f, 8.4f});
        for (int i = 0; i < 30; ++i)
        {
            Object* zone = Add({4 + 1.8f * i, 1.1f, i % 3 * 6 + 8}, {3, 2, 3});
            zone->Get<BoxCollider>()->SetTrigger(true);
            zone->Add<Listener>();
        }
        for (int i = 0; i < people; ++i)
        {
            Object* person = Add({2 + 2 * i, 0, 3}, {0.4f, 1.7f, 0.4f});
            person->Add<RigidBody>()->SetKinematic(true);
            walking.push_back(person);
        }
        // Done in the constructor, so the benchmarks time a store at rest and not the falling
        // piles.
        app.Advance(15); // the piles come to rest
    }

    Object* Add(const glm::vec3& at, const glm::vec3& size)
    {
        Object* o = World::Current().Create();
        o->SetPosition(at);
        o->Add<BoxCollider>(size);
        return o;
    }

    RigidBody* Box(const glm::vec3& at)
    {
        Object* o = Add(at, {0.4f, 0.3f, 0.3f});
        o->Add<Listener>();
        return o->Add<RigidBody>(2.0f);
    }

    // Made before the constructor's body runs, which already creates objects in the current world.
    Application app;
    std::vector<Object*> walking;
};
}

static void Frame(benchmark::State& state)
{
    Store store(int(state.range(0)));
    int frame = 0;
    for (auto _ : state)
    {
        ++frame;
        // People walk 1200 frames one way, then 1200 back: 1200 * 0.025 = 30 units, along the rows
        // of racks. Without the turn a long run would take them off the floor.
        for (Object* person : store.walking) person->SetPosition(person->Position() + glm::vec3(0, 0, frame / 1200 % 2 ? -0.025f : 0.025f));
        store.app.Frame(1 / 60.0);
    }
}
BENCHMARK(Frame)->ArgName("people")->Arg(0)->Arg(25)->Unit(benchmark::kMicrosecond);

static void ReticleRay(benchmark::State& state)
{
    Store store(25);
    float angle = 0;
    for (auto _ : state)
    {
        angle += 0.01f;
        // The ray turns a little each time, so that it meets racks, people and open floor in turn.
        // Sinking 0.3 for each unit forward, it comes down from 1.6 to floor height after about
        // 5.3, well within its reach of 10.
        benchmark::DoNotOptimize(Physics::Raycast({30, 1.6f, 3}, {std::cos(angle), -0.3f, std::sin(angle)}, 10));
    }
}
BENCHMARK(ReticleRay);

static void Walk(benchmark::State& state)
{
    Store store(0);
    CharacterMover* mover = World::Current().Create()->Add<CharacterMover>();
    mover->Owner()->SetPosition({10, 0, 7});
    float angle = 0;
    for (auto _ : state)
    {
        angle += 0.01f;
        // Steps of 0.066 that turn by 0.01 make a circle with a radius of 6.6 where nothing is in
        // the way, closed after about 628 moves. The small step down keeps the mover pressed to
        // the floor.
        mover->Move({std::cos(angle) * 0.066f, -0.03f, std::sin(angle) * 0.066f});
    }
}
BENCHMARK(Walk);

BENCHMARK_MAIN();
