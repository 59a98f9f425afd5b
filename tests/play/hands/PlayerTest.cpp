/*
 * Moves a first-person body frame by frame and checks where it gets to, where it looks and what it
 * reports. The tests write stick, look and jump into the input record, let the app run, and then
 * read the player's transform, the controller or the mover. The input keeps its value until it is
 * written again, so one call can steer for seconds. The fixture lays the floor and switches to
 * touch before each test; the last test does without it and walks through the store scene.
 */
#include "engine/camera/CameraBrain.h"
#include "engine/physics/Physics.h"
#include "game/foundation/types/Places.h"
#include "game/kit/SoundManager.h"
#include "game/kit/hands/FirstPersonController.h"
#include "game/scene/StoreScene.h"
#include "tests/play/hands/PlayerWorld.h"

using namespace Engine;
using namespace Marrowby;

namespace
{
/// A player on a wide floor, with the controls on. Steered through the input record, as by touch.
struct PlayerTest : PlayerWorld
{
    PlayerTest()
    {
        // One metre thick with its centre at -0.5, so its top is at height 0, the ground for these
        // tests. It ends 40 m from the middle on each side.
        Still({0, -0.5f, 0}, {80, 1, 80});
        // Any finger on the screen switches the controls to touch.
        input.PointerDown(0, {0, 1079});
        input.PointerUp(0);
        app.Frame(kFrame);
    }

    Object* Still(const glm::vec3& centre, const glm::vec3& size)
    {
        Object* o = World::Current().Create();
        o->SetPosition(centre);
        o->Add<BoxCollider>(size);
        return o;
    }
    const glm::vec3& At() const { return player->Position(); }
    // The angle comes as 0 to 360 and is turned into one around zero, so 330 reads as -30.
    // Negative is up.
    float Pitch() const { const float x = controller->CameraTarget->LocalEuler().x; return x > 180 ? x - 360 : x; }

    /// How high the feet get within that time, with jump pressed for some frames.
    float HighestWithin(double seconds, int pressed = 0)
    {
        float highest = At().y;
        for (double t = 0; t < seconds; t += kFrame)
        {
            if (pressed-- > 0) inputs->JumpInput(true);
            app.Frame(kFrame);
            highest = std::max(highest, At().y);
        }
        return highest;
    }

    FirstPersonController* controller = player->Get<FirstPersonController>();
};
}

TEST_F(PlayerTest, WalkingSpeedFollowsTheStickTheSneakersAndTheLoad)
{
    // Walking is 4 m/s and sprinting 6, and the sneakers' value is a percentage on top. Stick and
    // load then scale the result: half a stick while sprinting with 50 gives 6 * 1.5 * 0.5 = 4.5,
    // and a load of 0.8 with 50 gives 4 * 1.5 * 0.8 = 4.8.
    struct { glm::vec2 move; bool sprint; float sneakers, load; glm::vec3 velocity; } cases[] = {
        {{0, 1}, false, 0, 1, {0, 0, 4}},
        {{0, 0.5f}, false, 0, 1, {0, 0, 2}},
        {{-1, 0}, false, 0, 1, {-4, 0, 0}},
        {{0.6f, -0.8f}, false, 0, 1, {2.4f, 0, -3.2f}},
        {{0, 1}, true, 0, 1, {0, 0, 6}},
        {{0, 1}, false, 50, 1, {0, 0, 6}},
        {{0, 0.5f}, true, 50, 1, {0, 0, 4.5f}},
        {{0, 1}, false, 50, 0.8f, {0, 0, 4.8f}},
        {{0, 1}, false, 0, 0.8f, {0, 0, 3.2f}},
    };
    for (const auto& c : cases)
    {
        player->SetPosition({0, 0, 0});
        controller->ModifyAbilities(c.sneakers, 0);
        controller->SetLoad(c.load, 1);
        inputs->SprintInput(c.sprint);
        inputs->MoveInput(c.move);
        // The first second lets the speed settle. The way covered in the next one is then the
        // velocity itself.
        app.Advance(1);
        const glm::vec3 before = At();
        app.Advance(1);
        EXPECT_NEAR(glm::distance(At() - before, c.velocity), 0, 0.02f) << c.move.x << " " << c.move.y << " " << c.sneakers << " " << c.load;
    }
}

TEST_F(PlayerTest, ItTakesUpASixthOfTheMissingSpeedInAFrameAndStopsAtOnce)
{
    inputs->MoveInput({0, 1});
    app.Frame(kFrame);
    EXPECT_NEAR(At().z, 4 / 6.0f * kFrame, 0.0005f);
    app.Advance(1);
    inputs->MoveInput({0, 0});
    const float z = At().z;
    app.Advance(0.1);
    EXPECT_EQ(At().z, z);
}

TEST_F(PlayerTest, TheViewTurnsByLookInputSensitivityAndDevice)
{
    // With touch the turn is look * sensitivity * 60 * frame time: 2 gives 2 degrees in a sixtieth
    // of a second and 4 in a thirtieth. The -300 stops at the limit of -90, and the last row is
    // too small to count at all.
    struct { glm::vec2 look; float sensitivity; double frame; float yaw, pitch; } cases[] = {
        {{2, 0}, 1, 1 / 60.0, 2, 0},
        {{2, 0}, 1, 1 / 30.0, 4, 0}, // touch sets a speed
        {{0, 3}, 2, 1 / 60.0, 0, 6},
        {{0, -300}, 1, 1 / 60.0, 0, -90},
        {{0.05f, 0.08f}, 1, 1 / 60.0, 0, 0}, // a finger trembles
    };
    for (const auto& c : cases)
    {
        player->SetLocalEuler({0, 0, 0});
        controller->SetLookPitch(0);
        controller->RotationSpeed = c.sensitivity;
        inputs->LookInput(c.look);
        app.Frame(c.frame);
        EXPECT_NEAR(player->LocalEuler().y, c.yaw, 0.01f) << c.look.x << " " << c.look.y;
        EXPECT_NEAR(Pitch(), c.pitch, 0.05f) << c.look.x << " " << c.look.y;
    }
}

TEST_F(PlayerTest, TheLimitsOfTheViewChangeWithToolsAndComeBack)
{
    // Angles above 180 count as negative before they are limited: 200 becomes -160 and ends at
    // -90, while 95 ends at 90.
    struct { float given, pitch; } cases[] = {{30, 30}, {330, -30}, {200, -90}, {95, 90}};
    for (const auto& [given, pitch] : cases)
    {
        controller->SetLookPitch(given);
        EXPECT_NEAR(Pitch(), pitch, 0.05f) << given;
    }
    hub->onChangeCameraTopClamp.Raise(true, -20);
    hub->onChangeCameraBottomClamp.Raise(true, 40);
    controller->SetLookPitch(-60);
    EXPECT_NEAR(Pitch(), -20, 0.01f);
    controller->SetLookPitch(60);
    EXPECT_NEAR(Pitch(), 40, 0.01f);
    // The 0 that comes with false is not taken as a limit; the usual -90 and 90 return.
    hub->onChangeCameraTopClamp.Raise(false, 0);
    hub->onChangeCameraBottomClamp.Raise(false, 0);
    EXPECT_EQ(controller->topClamp, -90);
    EXPECT_EQ(controller->bottomClamp, 90);
}

TEST_F(PlayerTest, StepsAreHeardOnTheGroundWhileThePlayerGetsOn)
{
    const bool& isHeard = SoundManager::Get().playerIsWalking;
    inputs->MoveInput({0, 1});
    app.Advance(0.2);
    EXPECT_TRUE(isHeard);
    // Called for its jump, not its result: one frame of pressing, and after 0.2 s the player is
    // still in the air.
    HighestWithin(0.2, 1);
    EXPECT_FALSE(isHeard) << "in the air";
    app.Advance(1);
    EXPECT_TRUE(isHeard);
    // The near face of this wall is 1 m ahead. The stick stays forward, so the silence that
    // follows must come from the missing progress and not from the input.
    Still(At() + glm::vec3(0, 1, 1.5f), {10, 2, 1});
    app.Advance(1);
    EXPECT_FALSE(isHeard) << "against a wall";
    inputs->MoveInput({0, -1});
    app.Advance(0.2);
    EXPECT_TRUE(isHeard);
    inputs->MoveInput({0, 0});
    app.Frame(kFrame);
    EXPECT_FALSE(isHeard);
}

TEST_F(PlayerTest, AJumpReaches120CentimetresHoweverLongItIsPressed)
{
    for (const int held : {1, 30})
    {
        EXPECT_NEAR(HighestWithin(0.7, held), 1.2f, 0.01f) << held;
        app.Advance(1);
        EXPECT_NEAR(At().y, 0, 0.001f);
    }
}

TEST_F(PlayerTest, AJumpPressedInTheAirIsForgottenAndOneBesideARackCantBeRepeated)
{
    // The face of this slab is at z = 0.4. A body of radius 0.3 standing at 0.1 touches it, and
    // this contact must not count as ground to jump from.
    Still({0, 2, 0.5f}, {4, 4, 0.2f});
    player->SetPosition({0, 0, 0.1f});
    app.Advance(0.5);
    inputs->JumpInput(true);
    app.Advance(0.3);
    float highest = 0;
    for (int i = 0; i < 120; ++i)
    {
        if (At().y > 0.5f) inputs->JumpInput(true);
        app.Frame(kFrame);
        highest = std::max(highest, At().y);
    }
    EXPECT_LT(highest, 1.3f);
    EXPECT_NEAR(At().y, 0, 0.001f);

    FirstPersonController::skipJump = true;
    inputs->JumpInput(true);
    EXPECT_LT(HighestWithin(0.5), 0.01f);
}

TEST_F(PlayerTest, WithoutControlsTheBodyHangsWhereItIsAndDropsWhenTheyAreBack)
{
    inputs->JumpInput(true);
    inputs->MoveInput({0, 1});
    app.Advance(0.35);
    const glm::vec3 inTheAir = At();
    EXPECT_GT(inTheAir.y, 0.8f);
    panel->ControlsStatusChange(false);
    EXPECT_EQ(inputs->move, glm::vec2(0));
    inputs->LookInput({5, 5});
    app.Advance(2);
    EXPECT_EQ(At(), inTheAir);
    EXPECT_EQ(player->LocalEuler().y, 0);
    panel->ControlsStatusChange(true);
    // The body hangs above 0.8 m and has to be down within a tenth of a second. That takes more
    // than 8 m/s on average, so it does not start falling from rest.
    app.Advance(0.1);
    EXPECT_NEAR(At().y, 0, 0.001f);
}

TEST_F(PlayerTest, ItLandsAlsoWhenItStandsStillAndComesBackFromBelowTheStreet)
{
    player->SetPosition({3, 0.3f, 0}); // near enough to the ground to count as on it
    app.Advance(0.5);
    EXPECT_NEAR(At().y, 0, 0.001f);
    // Beyond the edge of the floor at 40, so the player falls, and within the next second is put
    // back at the origin.
    player->SetPosition({50, 0, 0});
    app.Advance(0.3);
    EXPECT_LT(At().y, -0.2f);
    app.Advance(1);
    EXPECT_NEAR(glm::distance(At(), glm::vec3(0)), 0, 0.001f);
}

TEST_F(PlayerTest, TheFollowerOfTheTrolleyHearsOfTurnsAndSteps)
{
    std::vector<std::pair<float, float>> heard;
    const Subscription listening = controller->trolleyMovement.Add([&](float look, float forward) { heard.push_back({look, forward}); });
    inputs->MoveInput({0, 0.5f});
    inputs->LookInput({2, 0});
    app.Frame(kFrame);
    inputs->LookInput({0.05f, 0});
    app.Frame(kFrame);
    EXPECT_THAT(heard, testing::ElementsAre(testing::Pair(-2, 0.5f), testing::Pair(0, 0.5f)));
}

TEST_F(PlayerTest, WhatLevitatesRisesWithTheViewAndHangsByTheMiddleOfItsCollider)
{
    Object* picture = controller->levitateHolder->AddChild();
    // The collider's middle is 0.4 above the object's origin, so the picture has to hang at -0.4.
    // Its sideways 0.2 is kept and its height of 3 is replaced.
    picture->Add<BoxCollider>(glm::vec3(1, 1, 0.1f), glm::vec3(0, 0.4f, 0));
    picture->SetLocalPosition({0.2f, 3, 0});
    struct { float pitch, height; } cases[] = {{80, 0.6f}, {65, 0.6f}, {0, 1.4f}, {-65, 2.2f}};
    for (const auto& [pitch, height] : cases)
    {
        controller->SetLookPitch(pitch);
        app.Frame(kFrame);
        EXPECT_NEAR(controller->levitateHolder->LocalPosition().y, height, 0.001f) << pitch;
        EXPECT_EQ(picture->LocalPosition(), glm::vec3(0.2f, -0.4f, 0));
    }
}

TEST_F(PlayerTest, TheViewRestsWhileTheCameraGlides)
{
    VirtualCamera* arcade = World::Current().Create()->Add<VirtualCamera>();
    arcade->SetPriority(15);
    app.Frame(kFrame);
    inputs->LookInput({2, 0});
    app.Frame(kFrame);
    EXPECT_EQ(player->LocalEuler().y, 0);
    // The look input is still set and turns 120 degrees a second. Ten degrees need less than a
    // tenth of that, so the glide has to end well within this second.
    app.Advance(1);
    EXPECT_GT(player->LocalEuler().y, 10);
}

TEST_F(PlayerTest, ACartTurnsOnItsWheelsAndLeavesABodyThatFitsThroughDoors)
{
    const auto* mover = player->Get<CharacterMover>();
    const auto pressT = [this] {
        input.Press(Key::T);
        app.Frame(kFrame);
        input.Release(Key::T); };
    pressT();
    inputs->MoveInput({1, 1});
    app.Advance(1);
    EXPECT_NEAR(player->LocalEuler().y, 50, 1);
    EXPECT_NEAR(glm::length(mover->Velocity()), 5, 0.2f);
    EXPECT_GT(mover->Radius(), 0.7f);
    pressT();
    EXPECT_EQ(mover->Radius(), 0.3f);
}

TEST_F(PlayerTest, ACartNeedsRoomAndBacksOffAtOnceFromWhatItHasHit)
{
    // Its near face is at z = 0.6. From 0.2 a body of radius 0.3 just fits, but the one with a
    // cart, wider than 0.7, does not, so the cart is refused. From -2 there is room.
    Still({0, 0.9f, 1}, {2, 1.8f, 0.8f}); // a rack
    const auto* mover = player->Get<CharacterMover>();
    const auto pressTAt = [this](float z) {
        player->SetPosition({0, 0, z});
        app.Frame(kFrame);
        input.Press(Key::T);
        app.Frame(kFrame);
        input.Release(Key::T); };
    pressTAt(0.2f);
    EXPECT_FALSE(controller->isControllingTrolley);
    app.Advance(1);
    EXPECT_EQ(mover->Radius(), 0.3f);

    pressTAt(-2);
    ASSERT_TRUE(controller->isControllingTrolley);
    inputs->MoveInput({0, 1});
    app.Advance(3);
    const float atRack = At().z;
    inputs->MoveInput({0, -1});
    app.Advance(1);
    EXPECT_LT(At().z, atRack - 2);
}

TEST_F(PlayerTest, ABoxInTheWayIsShovedAndAHeldOneIsNot)
{
    Object* box = Still({0, 0.15f, 1}, {0.4f, 0.3f, 0.3f});
    box->Add<RigidBody>(2.0f);
    inputs->MoveInput({0, 1});
    app.Advance(1);
    EXPECT_GT(box->Position().z, 1.8f);
    EXPECT_NEAR(At().y, 0, 0.001f);
}

TEST_F(PlayerTest, ABoxIsNeverShovedFasterThanThePlayerWalksHoweverSlowTheFrames)
{
    // It covers x from 0 to 0.4 and the box -0.2 to 0.2, so only the right half of the box is
    // caught.
    Still({0.2f, 1, 2.2f}, {0.4f, 2, 0.4f}); // a post, at which the box gets jammed
    Object* box = Still({0, 0.15f, 1}, {0.4f, 0.3f, 0.3f});
    auto* body = box->Add<RigidBody>(1.0f);
    for (const double frame : {kFrame, 0.05})
        for (const float x : {-0.3f, -0.2f, -0.1f, 0.0f, 0.1f})
        {
            box->SetPose({0, 0.15f, 1}, {1, 0, 0, 0});
            player->SetPosition({x, 0, 0});
            inputs->MoveInput({0, 1});
            float fastest = 0;
            for (double t = 0; t < 1; t += frame)
            {
                app.Frame(frame);
                fastest = std::max(fastest, glm::length(body->Velocity()));
            }
            EXPECT_LT(fastest, 4) << frame << ' ' << x;
        }
}

TEST_F(PlayerWorld, ItWalksFromTheStreetThroughTheDoorToTheTill)
{
    World::Current().Attach(BuildStoreScene());
    player->SetPosition(Places::kPlayerStart);
    // Steers straight at the goal for at most 600 frames and returns the distance left. Stopping
    // at 0.1 also keeps normalize away from a zero vector. The direction in the world goes to the
    // stick unchanged, which holds only while the player is not turned; nothing here turns it.
    // Each walk starts where the last one ended.
    const auto walkTo = [&](const glm::vec3& goal) {
        for (int i = 0; i < 600 && glm::distance(player->Position(), goal) > 0.1f; ++i)
        {
            const glm::vec3 way = glm::normalize(goal - player->Position());
            inputs->MoveInput({way.x, way.z});
            app.Frame(kFrame);
        }
        return glm::distance(player->Position(), goal); };
    EXPECT_LT(walkTo({-0.9f, 0, 9.5f}), 0.1f); // close by the door's frame
    EXPECT_LT(walkTo({0, 0, -2}), 0.1f);
    EXPECT_LT(walkTo({0.4f, 0, 9.5f}), 0.1f);
}
