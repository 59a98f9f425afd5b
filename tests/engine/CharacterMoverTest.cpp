/*
 * Drives a character mover through small worlds of boxes and checks where it ends up and how far
 * single frames took it. The fixture lays a floor and puts the mover on it; a test adds its boxes
 * and then walks. Walk() moves, lets a frame pass and hands the position from before to a
 * callback, so that a jolt in one frame shows even if the end is right. Lengths are in metres, and
 * the mover's position is at its feet.
 */
#include "engine/Application.h"
#include "engine/physics/Physics.h"

using namespace Engine;

namespace
{
struct CharacterMoverTest : testing::Test
{
    CharacterMoverTest()
    {
        // The centre is half the thickness down, so the floor's top lies at y = 0.
        Still({0, -0.5f, 0}, {40, 1, 40});
        mover = world.Create("player")->Add<CharacterMover>();
        mover->Owner()->SetLayer(kLayerPlayer);
        app.Frame(kFrame);
    }

    Object* Still(const glm::vec3& centre, const glm::vec3& size, float yaw = 0)
    {
        Object* o = world.Create("wall");
        o->SetPose(centre, FromEuler({0, yaw, 0}));
        o->Add<BoxCollider>(size);
        return o;
    }

    /// Walks at 4 m/s, pressed to the ground as the player is.
    void Walk(const glm::vec3& direction, double seconds, const std::function<void(const glm::vec3& before)>& each = {})
    {
        // Half a second makes 30 steps, each about 6.7 cm along and 3.3 cm down.
        for (int i = 0; i < seconds / kFrame; ++i)
        {
            const glm::vec3 before = At();
            mover->Move((glm::normalize(direction) * 4.0f + glm::vec3(0, -2, 0)) * float(kFrame));
            app.Frame(kFrame);
            if (each) each(before);
        }
    }
    const glm::vec3& At() const { return mover->Owner()->Position(); }

    static constexpr double kFrame = 1 / 60.0;
    // Declared before world, so that the application exists when World::Current() is asked.
    Application app;
    World& world = World::Current();
    CharacterMover* mover;
};
}

TEST_F(CharacterMoverTest, ItSlidesAlongAWallOfManyPartsWithoutTrembling)
{
    for (int i = 0; i < 12; ++i) Still({0.5f + i, 1, 1}, {1, 2, 0.2f});
    // The wall's face is at z = 0.9 and the body reaches 0.3 ahead, so it rests at 0.6. The next
    // two seconds slide about 5.7 m, across several seams.
    Walk({1, 0, 1}, 0.5);
    Walk({1, 0, 1}, 2, [&](const glm::vec3& before) {
        EXPECT_NEAR(At().z, 0.6f, 0.0002f);
        EXPECT_NEAR(At().x - before.x, 4 * 0.7071f * kFrame, 0.001f); });
}

TEST_F(CharacterMoverTest, InACornerItStandsStill)
{
    for (const float yaw : {90.0f, 60.0f, 120.0f})
    {
        Object* a = Still({0, 1, 3}, {20, 2, 0.2f});
        Object* b = Still({3, 1, 0}, {20, 2, 0.2f}, yaw);
        mover->Owner()->SetPosition({0, 0, 0});
        Walk({1, 0, 1}, 3);
        Walk({1, 0, 1}, 0.5, [&](const glm::vec3& before) { EXPECT_LT(glm::distance(At(), before), 0.0005f) << yaw; });
        a->DestroyImmediate();
        b->DestroyImmediate();
    }
}

TEST_F(CharacterMoverTest, ItClimbsStepsOfAtMost30CentimetresWithoutAJolt)
{
    struct { float height; bool climbed; } cases[] = {{0.02f, true}, {0.15f, true}, {0.3f, true}, {0.34f, false}, {1, false}};
    for (const auto& [height, climbed] : cases)
    {
        Object* step = Still({0, height / 2, 3}, {4, height, 4});
        mover->Owner()->SetPosition({0, 0, 0});
        // At less than 0.034 a frame, a step of 0.3 is spread over at least 9 frames.
        Walk({0.1f, 0, 1}, 1, [&](const glm::vec3& before) { EXPECT_LT(At().y - before.y, 0.034f) << height; });
        EXPECT_NEAR(At().y, climbed ? height : 0, 0.001f) << height;
        // The step begins at z = 1, which stops the body's centre at 0.7; one that climbs gets its
        // 4 m.
        EXPECT_NEAR(At().z, climbed ? 4 : 0.7f, 0.05f) << height;
        step->DestroyImmediate();
    }
}

TEST_F(CharacterMoverTest, AGapNarrowerThanTheBodyNeitherLetsItInNorLiftsIt)
{
    constexpr float kFront = 2.1f, kBody = 0.6f;
    Still({0, 1, 4}, {4, 2, 0.2f});
    for (float gap = 0.5f; gap < 0.7f; gap += 0.0025f)
    {
        Object* left = Still({-1 - gap / 2, 1, kFront + 0.45f}, {2, 2, 0.9f});
        // The right block's front is at 2.45, 0.35 behind the left one's, so the body meets them
        // one after the other.
        Object* right = Still({1 + gap / 2, 1, kFront + 0.8f}, {2, 2, 0.9f});
        for (const float x : {-0.1f, 0.0f, 0.04f})
        {
            mover->Owner()->SetPosition({x, 0, 1});
            Walk({x, 0, 1}, 1.5, [&](const glm::vec3&) { ASSERT_LT(At().y, 0.01f) << gap << " " << x; });
            Walk({-x, 0, 1}, 1);
            // Within 1 mm of the body's width either outcome is accepted.
            if (gap < kBody - 0.001f) EXPECT_LT(At().z, kFront + 0.35f) << gap << " " << x;
            else if (gap > kBody + 0.001f) EXPECT_GT(At().z, kFront + 0.9f) << gap << " " << x;
        }
        left->DestroyImmediate();
        right->DestroyImmediate();
    }
}

TEST_F(CharacterMoverTest, ItWalksUpAndDownARamp)
{
    Object* ramp = Still({0, 0, 5}, {3, 0.2f, 8});
    ramp->SetEuler({-20, 0, 0}); // its far end is 1.4 m up
    Walk({0, 0, 1}, 1.5);
    // The top's height over the ramp's middle is 0.1 / cos 20° = 0.106, and it climbs tan 20° =
    // 0.364 a metre.
    EXPECT_NEAR(At().y, 0.106f + (At().z - 5) * 0.364f, 0.03f);
    EXPECT_GT(At().z, 5);
    Walk({0, 0, -1}, 1.6);
    EXPECT_NEAR(At().y, 0, 0.001f);
}

TEST_F(CharacterMoverTest, ADoorFrameDoesntCatchIt)
{
    // An opening of 0.9 m with a sill, met off its middle and at an angle.
    Still({-5.45f, 1, 3}, {10, 2, 0.2f});
    Still({5.45f, 1, 3}, {10, 2, 0.2f});
    Still({0, 0.02f, 3}, {0.9f, 0.04f, 0.3f});
    for (const float x : {-0.4f, -0.2f, 0.0f, 0.3f})
    {
        mover->Owner()->SetPosition({x, 0, 1});
        Walk({-x * 0.4f, 0, 1}, 1.5);
        EXPECT_GT(At().z, 5) << x;
    }
}

TEST_F(CharacterMoverTest, ItLandsHoweverFastItFallsAndStopsBelowACeiling)
{
    mover->Owner()->SetPosition({0, 30, 0});
    // One move of 200 m has to find the floor on its way, not at its end.
    mover->Move({0, -200, 0});
    EXPECT_NEAR(At().y, 0, 0.001f);
    Still({0, 2.5f, 0}, {4, 0.2f, 4});
    mover->Move({0, 1.5f, 0});
    // The ceiling's underside is at 2.4 and the body is 1.7 tall, so 0.7 of the 1.5 is left.
    EXPECT_NEAR(At().y, 2.4f - 1.7f, 0.001f);
}

TEST_F(CharacterMoverTest, ItReportsALooseBoxInItsWayAndDoesntClimbIt)
{
    Object* box = Still({0, 0.1f, 1}, {0.3f, 0.2f, 0.3f});
    // At 0.2 high it would pass for a step; the rigid body makes the difference.
    box->Add<RigidBody>(2.0f);
    std::vector<Object*> hits;
    const Subscription listening = mover->onHit.Add([&](const Hit& hit) { hits.push_back(hit.collider->Owner()); });
    Walk({0, 0, 1}, 0.25);
    EXPECT_THAT(hits, testing::Contains(box));
    EXPECT_NEAR(At().y, 0, 0.001f);
    EXPECT_GT(box->Position().z - 0.15f, At().z + 0.29f);
}

TEST_F(CharacterMoverTest, WhatMovesIntoItPushesItOutGentlyAndWhatSwallowsItLetsItGo)
{
    Still({0, 1, 0.35f}, {2, 2, 0.2f}); // reaches 5 cm into the body
    Walk({0, 0, 0.0001f}, kFrame, [&](const glm::vec3& before) { EXPECT_LT(glm::distance(At(), before), 0.1f); });
    Still({-3, 1, 0}, {3, 2, 3});
    mover->Owner()->SetPosition({-3, 0, 0});
    Walk({-1, 0, 0}, 1);
    // The block ends at x = -4.5, so beyond -4.8 the body is clear of it.
    EXPECT_LT(At().x, -5);
}

TEST_F(CharacterMoverTest, TriggersSeeIt)
{
    struct Counter : Component
    {
        int entered = 0;
        void OnTriggerEnter(Collider& other) override { entered += other.Owner()->Layer() == kLayerPlayer; }
    };
    Object* door = Still({0, 1, 2}, {2, 2, 0.5f});
    door->Get<BoxCollider>()->SetTrigger(true);
    Counter* counter = door->Add<Counter>();
    Walk({0, 0, 1}, 1);
    EXPECT_EQ(counter->entered, 1);
    EXPECT_GT(At().z, 3);
}
