#include "engine/Application.h"
#include "engine/physics/Physics.h"
#include "engine/walking/Footprint.h"
#include "engine/walking/WalkingGround.h"
#include <random>

using namespace Engine;

namespace
{
float LengthOf(glm::vec3 from, const WalkingGround::Path& path)
{
    float length = 0;
    for (const glm::vec3& corner : path.corners) length += glm::distance(std::exchange(from, corner), corner);
    return length;
}

struct WalkingTest : testing::Test
{
    WalkingTest() { Block({0, -0.5f, 0}, {30, 1, 30})->SetLayer(kLayerDefault); }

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
        for (const float side : {-2.0f, 2.0f})
        {
            Block(at + glm::vec3(side, 1, 0), {0.2f, 2, 4.2f});
            Block(at + glm::vec3(0, 1, side), {4.2f, 2, 0.2f});
        }
    }

    Application app;
    World& world = World::Current();
    WalkingGround* ground = world.Create("ground")->Add<WalkingGround>(
        WalkingGround::Settings{.room = {{-20, -1, -20}, {20, 1.7f, 20}}, .obstacleLayers = Bit(kLayerObstacle)});
};
}

TEST_F(WalkingTest, OnlyWhatStandsFirmBetweenAnkleAndHeadIsInTheWay)
{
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
    const struct { glm::vec3 point, nearest; } rows[] = {
        {{5, 3, 5}, {5, 0, 5}}, {{0.5f, 0, 0}, {1.3f, 0, 0}}, {{17, 0, 2}, {17, -0.12f, 2}}, {{0, 0, -500}, {0, 0, -15}}};
    for (const auto& row : rows) EXPECT_LT(glm::distance(ground->Nearest(row.point).value(), row.nearest), 0.06f) << &row - rows;
    EXPECT_TRUE(ground->IsWalkable({0.81f, 0, 0}, 0.5f));
    EXPECT_FALSE(ground->IsWalkable({0.79f, 0, 0}, 0.5f));
}

TEST_F(WalkingTest, ARescanFollowsWhatHasMovedAndOtherwiseChangesNothing)
{
    Object* wall = Block({0, 1, 0}, {0.2f, 2, 8});
    ground->Rescan();
    EXPECT_NEAR(LengthOf({-3, 0, 0}, ground->FindPath({-3, 0, 0}, {3, 0, 0})), 10.7f, 0.3f);
    const uint32_t version = ground->Version();
    ground->Rescan();
    EXPECT_EQ(ground->Version(), version);

    wall->SetPosition({10, 1, 0});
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
    EXPECT_LT(glm::distance(in.corners.back(), {2.4f, 0, 0}), 0.15f);
    EXPECT_LT(glm::distance(out.corners.back(), {0, 0, 1.6f}), 0.15f);
    EXPECT_LT(glm::distance(ground->NearestReachable({0, 0, -1}, {9, 0, 9}).value(), {0, 0, -2.4f}), 0.15f);
}

TEST_F(WalkingTest, WhoIsBuriedUnderARackAtTheWallComesOutOnTheSideOfTheGoal)
{
    Pen({0, 0, 0});
    Block({1.3f, 1, 0}, {1.2f, 2, 3});
    ground->Rescan();
    const WalkingGround::Path path = ground->FindPath({1.6f, 0, 0}, {-1, 0, 0});
    EXPECT_TRUE(path.complete);
    EXPECT_NEAR(LengthOf({1.6f, 0, 0}, path), 2.6f, 0.1f);
}

TEST_F(WalkingTest, WaysBetweenRacksAtAnyAngleTouchNoneAndAreShort)
{
    std::mt19937 random(1);
    const auto between = [&](float low, float high) { return std::uniform_real_distribution(low, high)(random); };
    for (float x = -12; x <= 12; x += 4)
        for (float z = -12; z <= 12; z += 4) Block({x, 1, z}, {2, 2, 0.6f}, between(0, 180));
    ground->Rescan();
    float longest = 0;
    for (int i = 0; i < 200; ++i)
    {
        const glm::vec3 from = *ground->Nearest({between(-14, -6), 0, between(-14, 14)});
        const glm::vec3 to = *ground->Nearest({between(6, 14), 0, between(-14, 14)});
        const WalkingGround::Path path = ground->FindPath(from, to);
        ASSERT_TRUE(path.complete);
        longest = std::max(longest, LengthOf(from, path) / glm::distance(from, to));
        glm::vec3 last = from;
        for (const glm::vec3& corner : path.corners)
        {
            for (float part = 0; part < 1; part += 0.1f / glm::distance(last, corner))
                ASSERT_FALSE(Physics::CheckSphere(glm::mix(last, corner, part) + glm::vec3(0, 1, 0), 0.15f)) << i;
            last = corner;
        }
    }
    EXPECT_LT(longest, 1.25f);
}
