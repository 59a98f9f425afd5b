/*
 * These tests cover the base that the game's managers stand on: singletons, static load flags,
 * keyed and free routines, and small helpers for lists, the camera, curves and chance. Those using
 * the fixture get a new application each and move time on by calling Frame. Routine tests read
 * their results from counters, where starting a routine already counts one step and each frame
 * adds another.
 */
#include "engine/Application.h"
#include "engine/visual/Camera.h"
#include "game/foundation/BinomialProbability.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/Routines.h"
#include "game/foundation/RoutinesManager.h"
#include "game/foundation/StaticDataManager.h"

using namespace Marrowby;
using Engine::World;
using testing::IsEmpty;

namespace
{
struct Till : AbstractSingleton<Till>
{
    int woken = 0, updates = 0;
    void OnAwake() override { ++woken; }
    void Update() override { ++updates; }
};

struct FoundationTest : testing::Test
{
    Engine::Application app;
};

// The counter belongs to the caller and must outlive the routine, which never ends by itself and
// has to be stopped.
Engine::Routine Count(int* steps)
{
    for (;;)
    {
        ++*steps;
        co_await Engine::NextFrame();
    }
}

Engine::Routine CountOnce(int* steps)
{
    ++*steps;
    co_await Engine::NextFrame();
}
}

TEST_F(FoundationTest, TheFirstManagerOfAKindStaysAndTheObjectOfTheSecondGoes)
{
    EXPECT_EQ(Till::Instance(), nullptr);
    Till* first = World::Current().Create()->Add<Till>();
    Engine::Object* other = World::Current().Create();
    // References are used here because the second manager and its object are gone after the frame;
    // a reference then tests false, where a plain pointer would dangle.
    const Engine::Ref<Till> second = other->Add<Till>();
    const Engine::Ref<Engine::Object> object = other;
    EXPECT_EQ(Till::Instance(), first);
    app.Frame(0.01);
    EXPECT_EQ(first->woken, 1);
    EXPECT_EQ(first->updates, 1);
    EXPECT_FALSE(second);
    EXPECT_FALSE(object);

    first->Owner()->Destroy();
    app.Frame(0.01);
    EXPECT_EQ(Till::Instance(), nullptr);
    Till* next = World::Current().Create()->Add<Till>();
    EXPECT_EQ(Till::Instance(), next);
}

TEST_F(FoundationTest, ProgressIsLoadedWhenAllThreeLoadersSaySo)
{
    StaticDataManager::rackDataLoaded = StaticDataManager::boxDataLoaded = true;
    EXPECT_FALSE(StaticDataManager::AllDataLoaded());
    StaticDataManager::shopDatalLoaded = true;
    EXPECT_TRUE(StaticDataManager::AllDataLoaded());
    // The flags are static and would otherwise carry over, so the reset has to clear all of them.
    ResetStatics();
    EXPECT_FALSE(StaticDataManager::AllDataLoaded());
    EXPECT_FALSE(StaticDataManager::boxDataLoaded);
}

TEST_F(FoundationTest, AKeyRunsOneRoutineAndANewOneReplacesIt)
{
    RoutinesManager* manager = World::Current().Create()->Add<RoutinesManager>();
    int first = 0, second = 0, brief = 0;
    manager->StartManagedRoutine("voucher", Count(&first));
    manager->StartManagedRoutine("voucher", Count(&second));
    manager->StartManagedRoutine("other", CountOnce(&brief));
    app.Frame(0.01);
    app.Frame(0.01);
    // The first routine took its starting step and was replaced before any frame. The second took
    // that step plus two frames, which makes 3.
    EXPECT_EQ(first, 1);
    EXPECT_EQ(second, 3);

    manager->StopManagedRoutine("nothing");
    manager->StopManagedRoutine("voucher");
    // The key's earlier routine has ended by itself, and the key can be used again. The starting
    // step raises brief from 1 to 2, and stopping before the frame keeps it there.
    manager->StartManagedRoutine("other", Count(&brief));
    manager->StopAllManagedRoutines();
    app.Frame(0.01);
    EXPECT_EQ(second, 3);
    EXPECT_EQ(brief, 2);
}

TEST_F(FoundationTest, RoutinesWithoutAComponentSurviveAReload)
{
    World::Current().LoadScene([] { return std::make_unique<Engine::Object>("store"); });
    int kept = 0, stopped = 0;
    Routines::RunRoutine(Count(&kept));
    Engine::RoutineHandle run = Routines::RunRoutine(Count(&stopped));
    Routines::StopRoutine(run);
    Routines::StopRoutine(run); // forgotten
    World::Current().ReloadScene();
    app.Frame(0.01);
    app.Frame(0.01);
    // One step at the start and two frames after the reload make 3, so the reload neither stops
    // nor restarts the routine.
    EXPECT_EQ(kept, 3);
    EXPECT_EQ(stopped, 1);
    Routines::StopAllRoutine();
    app.Frame(0.01);
    EXPECT_EQ(kept, 3);
}

TEST(ExtensionsTest, AnEmptyListGivesADefaultAndAShuffleKeepsAll)
{
    std::vector<int> list;
    // An empty list gives 0 or the caller's own default, so a result of 0 doesn't prove that an
    // element exists.
    EXPECT_EQ(GetRandomIndex(list), 0);
    EXPECT_EQ(GetRandomIndex(list, -1), -1);
    EXPECT_EQ(GetRandomElement(list), 0);
    EXPECT_THAT(Shuffle(list), IsEmpty());
    list = {1, 2, 3, 4, 5, 6, 7, 8};
    const std::vector<int> sorted = list;
    EXPECT_NE(Shuffle(list), sorted);
    EXPECT_THAT(list, testing::UnorderedElementsAreArray(sorted));
}

TEST_F(FoundationTest, TheCameraSeesWhatIsInFrontOfItWithinItsEdges)
{
    EXPECT_FALSE(InCameraView({0, 0, 5})); // no camera
    World::Current().Create()->Add<Engine::Camera>();
    // The new camera looks along positive z. At depth 5, a point 50 to the side or above lies
    // outside its edges.
    const struct { glm::vec3 pos; bool seen; } cases[] = {{{0, 0, 5}, true}, {{0, 0, -5}, false}, {{0, 50, 5}, false}, {{-50, 0, 5}, false}};
    for (const auto& c : cases) EXPECT_EQ(InCameraView(c.pos), c.seen) << c.pos.x << " " << c.pos.y << " " << c.pos.z;
    EXPECT_FALSE(IsPointerOverUIObject());
}

TEST(ExtensionsTest, ACurvedWayRisesInTheMiddleAndSwingsBelowBehindItsEnd)
{
    const glm::vec3 from(0, 1, 0), to(4, 1, 2);
    // Halfway, the straight line is at (2, 1, 1) and the height of 3 lifts it to y 4. Past the
    // end, x and z stay at the target while the height swings on, from 1 down to -2.
    const struct { float t; glm::vec3 at; } cases[] = {{0, from}, {0.5f, {2, 4, 1}}, {1, to}, {1.5f, {4, -2, 2}}};
    for (const auto& c : cases) EXPECT_LT(glm::distance(CalculateCurvedPosition(from, to, c.t, 3), c.at), 1e-5f) << c.t;
    // A half rounds away from zero, not to the even neighbour -2.
    EXPECT_EQ(RoundOff(-2.5f, 0), -3);
}

TEST(ExtensionsTest, AChanceOf0NeverComesAndOneOf100Always)
{
    int heads = 0;
    for (int i = 0; i < 1000; ++i)
    {
        EXPECT_FALSE(BinomialProbability(0).IsFirstCaseTrue());
        EXPECT_TRUE(BinomialProbability(0).IsSecondCaseTrue());
        // A chance above 100 counts as certain.
        EXPECT_TRUE(BinomialProbability(250).IsFirstCaseTrue());
        EXPECT_FALSE(BinomialProbability(100).IsSecondCaseTrue());
        heads += BinomialProbability(30).IsFirstCaseTrue();
    }
    // The spread of 1000 draws at 30 percent is about 14.5, so a margin of 60 is some four times
    // that and rarely fails by luck.
    EXPECT_NEAR(heads, 300, 60);
}
