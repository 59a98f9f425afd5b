/*
 * Builds rooms out of box colliders and checks how people find their way through them.
 * WalkingGround answers from its last Rescan, so a test places its blocks, rescans and only then
 * asks for points and paths. WalkingAgent searches a path on that ground and follows it,
 * WayPointMover walks a given list of points, and PersonalSpace keeps bodies apart. KeepApart is a
 * step of its own, which the tests that need it call after each frame.
 */
#include "engine/Application.h"
#include "engine/physics/Physics.h"
#include "engine/walking/PersonalSpace.h"
#include "engine/walking/WalkingAgent.h"
#include "engine/walking/WalkingGround.h"
#include "engine/walking/WayPointMover.h"
#include <random>

using namespace Engine;

namespace
{
// The corners of a path don't include its start, so the start is passed in and a straight way has
// a single corner. Without corners the length is 0.
float LengthOf(glm::vec3 from, const WalkingGround::Path& path)
{
    float length = 0;
    for (const glm::vec3& corner : path.corners) length += glm::distance(std::exchange(from, corner), corner);
    return length;
}

struct WalkingTest : testing::Test
{
    // The floor's top lies at height 0 and reaches 15 m each way. It is moved off the obstacle
    // layer that Block sets, so that it isn't taken for one.
    WalkingTest() { Block({0, -0.5f, 0}, {30, 1, 30})->SetLayer(kLayerDefault); }

    // The ground learns of a new block only at the next Rescan.
    Object* Block(const glm::vec3& centre, const glm::vec3& size, float yaw = 0)
    {
        Object* block = world.Create("block");
        block->SetPose(centre, FromEuler({0, yaw, 0}));
        block->SetLayer(kLayerObstacle);
        block->Add<BoxCollider>(size);
        return block;
    }

    /// Four walls, 4 m apart.
    void Pen(const glm::vec3& at)
    {
        // The walls are 0.2 m thick and 4.2 m long, so they overlap at the corners and leave no
        // gap.
        for (const float side : {-2.0f, 2.0f})
        {
            Block(at + glm::vec3(side, 1, 0), {0.2f, 2, 4.2f});
            Block(at + glm::vec3(0, 1, side), {4.2f, 2, 0.2f});
        }
    }

    WalkingAgent* Walker(const glm::vec3& from, const glm::vec3& to)
    {
        Object* walker = world.Create("walker");
        walker->SetPosition(from);
        walker->Add<PersonalSpace>();
        auto* agent = walker->Add<WalkingAgent>();
        agent->SetDestination(to);
        return agent;
    }

    // The order matters: the world is asked for after the application is built, and the ground is
    // created in that world.
    Application app;
    World& world = World::Current();
    WalkingGround* ground = world.Create("ground")->Add<WalkingGround>(
        WalkingGround::Settings{.room = {{-20, -1, -20}, {20, 1.7f, 20}}, .obstacleLayers = Bit(kLayerObstacle)});
};
}

TEST_F(WalkingTest, OnlyWhatStandsFirmBetweenAnkleAndHeadIsInTheWay)
{
    // The step's top is at 0.2 m and the overhead block's underside at 1.8 m, so one can be
    // stepped on and the other walked under. A rigid body blocks only while it is kinematic.
    const struct { const char* what; std::function<void(Object&)> change; bool blocks; } rows[] = {
        {"as it is", [](Object&) {}, true},
        {"kinematic", [](Object& o) { o.Add<RigidBody>()->SetKinematic(true); }, true},
        {"on its side", [](Object& o) { o.SetEuler({90, 0, 0}); }, true},
        {"loose", [](Object& o) { o.Add<RigidBody>(); }, false},
        {"a trigger", [](Object& o) { o.Get<Collider>()->SetTrigger(true); }, false},
        {"held", [](Object& o) { o.SetLayer(kLayerHeld); }, false},
        {"a step", [](Object& o) { o.SetPosition({0, -0.3f, 0}); }, false},
        {"overhead", [](Object& o) { o.SetPosition({0, 2.3f, 0}); }, false}};
    for (const auto& row : rows)
    {
        Object* block = Block({0, 0.5f, 0}, {1, 1, 1});
        row.change(*block);
        ground->Rescan();
        EXPECT_EQ(ground->IsClear({-3, 0, 0}, {3, 0, 0}), !row.blocks) << row.what;
        block->DestroyImmediate();
    }
}

TEST_F(WalkingTest, TheNearestPointKeepsItsDistanceFromObstaclesAndLiesOnTheFloor)
{
    Block({0, 1, 0}, {2, 2, 6});
    Block({17, -0.62f, 0}, {4, 1, 30}); // a road
    EXPECT_FALSE(ground->Nearest({5, 0, 5})); // not yet scanned
    ground->Rescan();
    // People keep 0.3 m from an obstacle: the block's side is at x = 1, so the nearest point is at
    // 1.3. The road's top is at -0.62 + 0.5 = -0.12, and the floor's edge at -15 needs no
    // distance.
    const struct { glm::vec3 point, nearest; } rows[] = {
        {{5, 3, 5}, {5, 0, 5}}, {{0.5f, 0, 0}, {1.3f, 0, 0}}, {{17, 0, 2}, {17, -0.12f, 2}}, {{0, 0, -500}, {0, 0, -15}}};
    for (const auto& row : rows) EXPECT_LT(glm::distance(ground->Nearest(row.point).value(), row.nearest), 0.06f) << &row - rows;
    // The second argument is how far the nearest walkable point may be. That point is at 1.3, so
    // with 0.5 the limit lies at 0.8.
    EXPECT_TRUE(ground->IsWalkable({0.81f, 0, 0}, 0.5f));
    EXPECT_FALSE(ground->IsWalkable({0.79f, 0, 0}, 0.5f));
}

TEST_F(WalkingTest, ARescanFollowsWhatHasMovedAndOtherwiseChangesNothing)
{
    Object* wall = Block({0, 1, 0}, {0.2f, 2, 8});
    ground->Rescan();
    // The way passes the wall's end at about z = 4.3: some 5 m there, 0.8 m across and 5 m back.
    EXPECT_NEAR(LengthOf({-3, 0, 0}, ground->FindPath({-3, 0, 0}, {3, 0, 0})), 10.7f, 0.3f);
    const uint32_t version = ground->Version();
    ground->Rescan();
    EXPECT_EQ(ground->Version(), version);

    wall->SetPosition({10, 1, 0});
    // The wall has gone, but the answer still comes from the old scan.
    EXPECT_FALSE(ground->IsClear({-3, 0, 0}, {3, 0, 0}));
    ground->Rescan();
    EXPECT_EQ(ground->FindPath({-3, 0, 0}, {3, 0, 0}).corners.size(), 1u);
    EXPECT_FALSE(ground->IsClear({7, 0, 0}, {13, 0, 0}));
}

TEST_F(WalkingTest, AWayIntoAPenOrOutOfItEndsAsNearAsOneGets)
{
    Pen({0, 0, 0});
    ground->Rescan();
    const WalkingGround::Path in = ground->FindPath({-9, 0, 0}, {1, 0, 0}), out = ground->FindPath({0, 0, 0}, {0, 0, 9});
    EXPECT_FALSE(in.complete || out.complete);
    // The wall's outer face is at 2.1, so 2.4 is the closest one gets to the goal from outside,
    // even though the walker comes from the opposite side. From inside the limit is 1.9 - 0.3 =
    // 1.6.
    EXPECT_LT(glm::distance(in.corners.back(), {2.4f, 0, 0}), 0.15f);
    EXPECT_LT(glm::distance(out.corners.back(), {0, 0, 1.6f}), 0.15f);
    EXPECT_LT(glm::distance(ground->NearestReachable({0, 0, -1}, {9, 0, 9}).value(), {0, 0, -2.4f}), 0.15f);
}

TEST_F(WalkingTest, WhoIsBuriedUnderARackAtTheWallComesOutOnTheSideOfTheGoal)
{
    Pen({0, 0, 0});
    Block({1.3f, 1, 0}, {1.2f, 2, 3});
    ground->Rescan();
    // The start lies inside the rack. The closest free floor is beyond the wall at 2.4, only 0.8 m
    // away, but from there the goal can't be reached. The way has to leave at 0.4 instead,
    // straight to the goal: 1.6 + 1 = 2.6 m.
    const WalkingGround::Path path = ground->FindPath({1.6f, 0, 0}, {-1, 0, 0});
    EXPECT_TRUE(path.complete);
    EXPECT_NEAR(LengthOf({1.6f, 0, 0}, path), 2.6f, 0.1f);
}

TEST_F(WalkingTest, WaysBetweenRacksAtAnyAngleTouchNoneAndAreShort)
{
    // A fixed seed gives the same racks and ways in each run, so the index in a failure message
    // can be traced.
    std::mt19937 random(1);
    const auto between = [&](float low, float high) { return std::uniform_real_distribution(low, high)(random); };
    for (float x = -12; x <= 12; x += 4)
        for (float z = -12; z <= 12; z += 4) Block({x, 1, z}, {2, 2, 0.6f}, between(0, 180));
    ground->Rescan();
    float longest = 0;
    for (int i = 0; i < 200; ++i)
    {
        // A random point may fall into a rack, so it is moved to the nearest walkable place.
        // Starts lie on the left and goals on the right, so each way crosses the racks between.
        const glm::vec3 from = *ground->Nearest({between(-14, -6), 0, between(-14, 14)});
        const glm::vec3 to = *ground->Nearest({between(6, 14), 0, between(-14, 14)});
        const WalkingGround::Path path = ground->FindPath(from, to);
        ASSERT_TRUE(path.complete);
        longest = std::max(longest, LengthOf(from, path) / glm::distance(from, to));
        glm::vec3 last = from;
        for (const glm::vec3& corner : path.corners)
        {
            // Tries a sphere every 0.1 m along the stretch. Its radius is half the distance that
            // paths keep, which leaves room for inexact corners. If two corners coincide, the step
            // is infinite and the loop ends after one try.
            for (float part = 0; part < 1; part += 0.1f / glm::distance(last, corner))
                ASSERT_FALSE(Physics::CheckSphere(glm::mix(last, corner, part) + glm::vec3(0, 1, 0), 0.15f)) << i;
            last = corner;
        }
    }
    EXPECT_LT(longest, 1.25f);
}

TEST_F(WalkingTest, UntilTheSearchTheEndIsNotReachedAndTheDistanceUnknown)
{
    WalkingAgent* agent = Walker({0, 0, 0}, {0, 0, 3});
    app.Advance(1);
    EXPECT_FALSE(agent->ReachedEndOfPath()); // no scan yet
    EXPECT_EQ(agent->RemainingDistance(), std::numeric_limits<float>::infinity());
    ground->Rescan();
    app.Advance(1);
    // One second at 1.5 m/s leaves half of the 3 m.
    EXPECT_NEAR(agent->RemainingDistance(), 1.5f, 0.01f);
    EXPECT_NEAR(agent->Speed(), 1.5f, 0.01f);
    app.Advance(1.1);
    EXPECT_TRUE(agent->ReachedEndOfPath());
    EXPECT_EQ(agent->Speed(), 0);

    agent->Owner()->SetPosition({0.5f, 0, 3}); // slides onto its place
    // A rescan without a change would do nothing, so a block is added far away. Neither the new
    // scan nor the shift of half a metre may send an agent that has arrived on its way again.
    Block({9, 1, 9}, {1, 2, 1});
    ground->Rescan();
    app.Advance(0.1);
    EXPECT_TRUE(agent->ReachedEndOfPath());

    agent->SetDestination({0.5f, 0, -3});
    EXPECT_FALSE(agent->ReachedEndOfPath());
    // The old path no longer counts once there is a new destination, and the distance stays huge
    // until a search has been made.
    EXPECT_GT(agent->RemainingDistance(), 1000);
    app.Advance(0.1);
    EXPECT_EQ(agent->Speed(), 0); // turns first
    // The path is known by now but isn't walked, so all 6 m remain.
    agent->canMove = false;
    app.Advance(1);
    EXPECT_NEAR(agent->RemainingDistance(), 6, 0.01f);
}

TEST_F(WalkingTest, AnAgentFindsANewWayWhenARackIsSetDownOrItIsPutElsewhere)
{
    const std::function<void(Object&)> changes[] = {[&](Object&) { Block({0, 1, 0}, {4, 2, 0.5f}), ground->Rescan(); },
                                                    [](Object& walker) { walker.SetPosition({9, 0, -6}); }};
    // Stands between the place where the second change puts the walker and its goal, so walking
    // there straight would run into it.
    Block({5, 1, -3}, {4, 2, 4});
    for (const auto& change : changes)
    {
        ground->Rescan();
        WalkingAgent* agent = Walker({0, 0, -5}, {0, 0, 5});
        app.Advance(1);
        change(*agent->Owner());
        for (int frame = 0; frame < 900; ++frame)
        {
            app.Frame(1 / 60.0);
            ASSERT_FALSE(Physics::CheckSphere(agent->Owner()->Position() + glm::vec3(0, 1, 0), 0.15f));
        }
        EXPECT_LT(glm::distance(agent->Owner()->Position(), {0, 0, 5}), 0.01f);
        agent->Owner()->DestroyImmediate();
    }
}

TEST_F(WalkingTest, PeopleWalkAroundEachOtherAndSqueezePastWhereThereIsNoRoom)
{
    struct Way { glm::vec3 from, to; };
    // The aisle is the free width between two racks, and nearest is the least distance the first
    // person must keep from the others. It is 0 where a body blocks a narrow aisle or stands on
    // the goal itself, because there the walker has to come close to arrive at all.
    const struct { const char* what; std::vector<Way> ways; float aisle, nearest; } rows[] = {
        {"head on", {{{0, 0, -4}, {0, 0, 4}}, {{0, 0, 4}, {0, 0, -4}}}, 9, 0.5f},
        {"in an aisle", {{{0, 0, -4}, {0, 0, 4}}, {{0, 0, 4}, {0, 0, -4}}}, 1.5f, 0.5f},
        {"crossing", {{{0, 0, -3}, {0, 0, 3}}, {{-3, 0, 0}, {3, 0, 0}}}, 9, 0.5f},
        {"a group", {{{0, 0, -4}, {0, 0, 4}}, {{0.4f, 0, 0}, {0.4f, 0, 0}}, {{-0.4f, 0, 0}, {-0.4f, 0, 0}}}, 9, 0.5f},
        {"no room", {{{0, 0, -4}, {0, 0, 4}}, {{0, 0, 0}, {0, 0, 0}}}, 1.2f, 0},
        {"one goal", {{{0, 0, -4}, {0, 0, 0}}, {{0, 0, 0}, {0, 0, 0}}}, 9, 0}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.what);
        std::vector<Object*> people, racks;
        // The racks are 1 m wide, so this centre puts their inner faces at half the aisle's width:
        // for 1.5 m the centres are at 1.25 and the faces at 0.75.
        for (const float side : {-1.0f, 1.0f}) racks.push_back(Block({side * (row.aisle + 1) / 2, 1, 0}, {1, 2, 12}));
        ground->Rescan();
        for (const Way& way : row.ways) people.push_back(Walker(way.from, way.to)->Owner());
        float nearest = 9;
        for (int frame = 0; frame < 600; ++frame)
        {
            app.Frame(1 / 60.0);
            for (size_t i = 1; i < people.size(); ++i)
                nearest = std::min(nearest, glm::distance(people[0]->Position(), people[i]->Position()));
            // Stepping aside for others must not take the walker closer to a rack than a path
            // would.
            ASSERT_TRUE(ground->IsWalkable(people[0]->Position(), 0.02f));
        }
        EXPECT_GE(nearest, row.nearest);
        for (size_t i = 0; i < people.size(); ++i) EXPECT_LT(glm::distance(people[i]->Position(), row.ways[i].to), 0.01f) << i;
        for (const auto& things : {people, racks}) for (Object* thing : things) thing->DestroyImmediate();
    }
}

TEST_F(WalkingTest, WhereBodiesMeetTheyMakeRoomAndNobodyIsPressedIntoAWall)
{
    // The faces are at 0.55, which leaves walkable floor only up to 0.25 on either side of the
    // middle.
    for (const float side : {-1.0f, 1.0f}) Block({side * 1.05f, 1, 0}, {1, 2, 12}); // too narrow to walk around somebody
    ground->Rescan();
    Object *walker = Walker({0, 0, -4}, {0, 0, 4})->Owner(), *other = Walker({0.02f, 0, 4}, {0, 0, -4})->Owner();
    Object* firm = world.Create("firm");
    firm->SetPosition({0.3f, 0, 2});
    firm->Add<PersonalSpace>()->isFirm = true;
    for (int frame = 0; frame < 600; ++frame)
    {
        app.Frame(1 / 60.0);
        // Runs after the frame, so the distances below are those after the bodies have been moved
        // apart. They may be pushed beyond the walkable strip, but not as far as the wall; the
        // firm one must not move at all.
        PersonalSpace::KeepApart(*ground);
        for (const Object* body : {other, firm}) ASSERT_GT(glm::distance(walker->Position(), body->Position()), 0.4f);
        ASSERT_LT(std::abs(walker->Position().x), 0.42f);
    }
    EXPECT_NEAR(walker->Position().z, 4, 0.01f);
    EXPECT_NEAR(other->Position().z, -4, 0.01f);
    EXPECT_EQ(firm->Position(), glm::vec3(0.3f, 0, 2));
}

/// As when a rack was set down between them and the exit.
TEST_F(WalkingTest, TwoWhoSqueezeThroughTheSameSpotBothComeOut)
{
    Block({0, 1, 0}, {8, 2, 0.5f});
    ground->Rescan();
    std::vector<Object*> people;
    for (const float x : {-0.25f, 0.25f})
    {
        Object* person = people.emplace_back(world.Create("person"));
        // Both start 0.35 m in front of the rack, half a metre apart, and head for one exit point
        // behind it. They can't both stand on that point, so it is enough that each gets past the
        // rack, whose far side is at 0.25.
        person->SetPosition({x, 0, -0.6f});
        person->Add<PersonalSpace>()->PushThrough(10);
        const glm::vec3 exit(0, 0, 0.6f);
        person->Add<WayPointMover>()->WalkThrough({&exit, 1});
    }
    for (int frame = 0; frame < 300; ++frame)
    {
        app.Frame(1 / 60.0);
        PersonalSpace::KeepApart(*ground);
    }
    for (const Object* person : people) EXPECT_GT(person->Position().z, 0.3f);
}

TEST_F(WalkingTest, WayPointsAreWalkedInTheirOrderWithOneArrivalHoweverLongTheFrames)
{
    // At 3 m/s, 1.5 s make 4.5 m: the first point at 3.15 m is passed and the second leg has
    // begun. The whole route is about 9.15 m, so it ends after some 3 s of walking, in frames that
    // cover 0.05 m or 0.3 m.
    const glm::vec3 route[] = {{0, 0, 3.15f}, {3, 0, 3}, {3, 0, 0}};
    for (const double frame : {1 / 60.0, 0.1})
    {
        auto* mover = world.Create("walker")->Add<WayPointMover>();
        mover->moveSpeed = 3;
        int arrivals = 0;
        const Subscription counted = mover->onArrived.Add([&] { ++arrivals; });
        mover->WalkThrough(route);
        app.Advance(1.5, frame);
        EXPECT_NEAR(mover->Owner()->Position().z, 3.1f, 0.1f); // on its way to the second
        mover->SetMoving(false);
        app.Advance(5, frame);
        EXPECT_EQ(arrivals, 0);
        mover->SetMoving(true);
        app.Advance(2, frame);
        // Being told to move again after the arrival must not bring a second one.
        mover->SetMoving(true);
        app.Advance(1, frame);
        EXPECT_EQ(arrivals, 1);
        EXPECT_LT(glm::distance(mover->Owner()->Position(), {3, 0, 0}), 0.1f);
        EXPECT_LT(mover->Owner()->Forward().z, -0.9f);
    }
}

TEST_F(WalkingTest, AWayPointOnWhichSomebodyStandsIsPassed)
{
    const glm::vec3 route[] = {{0, 0, 3}, {0, 0, 6}};
    Object* standing = world.Create("standing");
    standing->SetPosition(route[0]);
    standing->Add<PersonalSpace>();
    Object* walker = world.Create("walker");
    walker->Add<PersonalSpace>();
    walker->Add<WayPointMover>()->WalkThrough(route);
    for (int frame = 0; frame < 200; ++frame)
    {
        app.Frame(1 / 60.0);
        // The first way point is the spot where the other stands, so the walker never reaches it
        // and has to count it as done from a distance to get on to the next.
        ASSERT_GT(glm::distance(walker->Position(), {0, 0, 3}), 0.5f);
    }
    EXPECT_LT(glm::distance(walker->Position(), {0, 0, 6}), 0.1f);
}
