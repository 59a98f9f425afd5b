/*
 * Checks how a CameraBrain moves its own object, which carries the Camera, to the VirtualCamera of
 * highest priority. The fixture starts with the player camera at priority 10 and the shop camera
 * at 0. The tests then change priorities, run frames and compare the pose reached.
 */
#include "engine/camera/CameraBrain.h"
#include "engine/Application.h"
#include "engine/visual/Camera.h"

using namespace Engine;

namespace
{
struct CameraBrainTest : testing::Test
{
    CameraBrainTest()
    {
        player->Owner()->SetPosition({0, 1.6f, 0});
        shop->Owner()->SetPose({10, 4.6f, 0}, FromEuler({0, 90, 0}));
        brain->Owner()->Add<Camera>();
        brain->blendTime = 1;
        // The first frame settles on the player camera, so later changes start from a known view.
        app.Frame(0.1);
    }
    const glm::vec3& At() const { return brain->Owner()->Position(); }

    Application app;
    VirtualCamera* player = World::Current().Create()->Add<VirtualCamera>(10, 70.0f);
    VirtualCamera* shop = World::Current().Create()->Add<VirtualCamera>(0, 50.0f);
    CameraBrain* brain = World::Current().Create()->Add<CameraBrain>();
};
}

TEST_F(CameraBrainTest, ARaisedCameraTakesTheViewOverInAGlide)
{
    EXPECT_EQ(At(), player->Owner()->Position());
    shop->SetPriority(15);
    app.Frame(0.1);
    EXPECT_TRUE(brain->IsBlending());
    // The frame before only began the glide, so this is half of the blend time: x is 5 between 0
    // and 10, the height 3.1 between 1.6 and 4.6, the turn 45 and the field of view 60 between 70
    // and 50.
    app.Advance(0.5, 0.1);
    EXPECT_NEAR(glm::distance(At(), {5, 3.1f, 0}), 0, 0.01f);
    EXPECT_NEAR(brain->Owner()->Euler().y, 45, 0.1f);
    EXPECT_NEAR(brain->Get<Camera>()->FieldOfView(), 60, 0.1f);
    app.Advance(0.6, 0.1);
    EXPECT_FALSE(brain->IsBlending());
    EXPECT_EQ(At(), shop->Owner()->Position());

    brain->blendTime = 0;
    shop->SetPriority(0);
    app.Frame(0.1);
    EXPECT_EQ(At(), player->Owner()->Position());
    EXPECT_FALSE(brain->IsBlending());
}

TEST_F(CameraBrainTest, AmongEqualsTheLastRaisedIsShownAndOffAndOnAgainCuts)
{
    // Arcade has 15 from its creation, and shop reaches 15 later, so shop wins the tie.
    VirtualCamera* arcade = World::Current().Create()->Add<VirtualCamera>(15);
    shop->SetPriority(15);
    app.Frame(0.1);
    EXPECT_TRUE(brain->IsBlending());
    brain->SetEnabled(false);
    app.Frame(0.1);
    brain->SetEnabled(true);
    app.Frame(0.1);
    EXPECT_FALSE(brain->IsBlending());
    EXPECT_EQ(At(), shop->Owner()->Position());
    shop->SetPriority(0);
    EXPECT_EQ(VirtualCamera::Highest(), arcade);
}
