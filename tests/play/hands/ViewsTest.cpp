/*
 * Checks in the whole game world which camera is live, where the arrow to a target stands on the
 * screen, and on which side of the doorway the player is taken to be. Each test changes something
 * through the game's own objects, lets game time pass and then reads the result. The waiting
 * matters, since views and arrows follow a request only after some time.
 */
#include "engine/visual/Camera.h"
#include "engine/visual/Screen.h"
#include "game/kit/hands/CameraManager.h"
#include "game/kit/hands/ScreenArrowHandler.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/UIManager.h"
#include "game/play/hands/InteractionSystem.h"
#include "tests/world/TestWorld.h"

namespace Marrowby
{
namespace
{
class ViewsTest : public testing::Test
{
protected:
    ViewsTest() { world.WaitForSplash(); }

    // Compares positions, so it stays false while the live camera is still on its way to the given
    // one.
    static bool IsSeenFrom(const Engine::Ref<Engine::VirtualCamera>& camera)
    {
        return glm::distance(Engine::Camera::Live()->Owner()->Position(), camera->Owner()->Position()) < 0.001f;
    }
    /// On which side of the screen an arrow stands.
    std::string SideOf(const ScreenArrowHandler& handler)
    {
        world.Advance(0.5);
        const auto* arrow = static_cast<const Engine::Widget*>(handler.Owner()->Child(0));
        // An arrow can be hidden in two ways, by being inactive or by being scaled to nothing, and
        // both count as none.
        if (!arrow->IsActive() || arrow->LocalScale().x == 0) return "none";
        // Dividing by half the screen gives -1 to 1 from edge to edge. On a screen 1920 units
        // wide, an offset of 700 gives 0.73 and counts as right. The sides are tested before the
        // top, so a corner counts as a side.
        const glm::vec2 at = arrow->Offset() / (Engine::Screen::Units() * 0.5f);
        EXPECT_LT(std::max(std::abs(at.x), std::abs(at.y)), 1);
        return at.x > 0.7f ? "right" : at.x < -0.7f ? "left" : at.y > 0.6f ? "top" : "elsewhere"; // below the clock
    }

    TestWorld world;
};

TEST_F(ViewsTest, AViewChangesAfterItsDelayWhateverWasAskedForMeanwhileAndGlidesOrCuts)
{
    CameraManager& cameras = CameraManager::Get();
    cameras.EnableShopViewCam(true, 1);
    // This later request, though it has no delay, does not cancel the one above, which still takes
    // effect after its second: not yet at 0.9, but by 1.1.
    cameras.EnableShopViewCam(false, 0);
    world.Advance(0.9);
    EXPECT_FALSE(IsSeenFrom(cameras.shopViewCam));
    world.Advance(0.2);
    EXPECT_TRUE(IsSeenFrom(cameras.shopViewCam));

    cameras.EnablePlayerCashCounterCam(true, 2, 0);
    world.Advance(1.8);
    EXPECT_FALSE(IsSeenFrom(cameras.playerCashCounterCam));
    world.Advance(0.3);
    EXPECT_TRUE(IsSeenFrom(cameras.playerCashCounterCam));
}

TEST_F(ViewsTest, TheArrowShowsTheShorterTurnToWhatIsOutOfSight)
{
    ScreenArrowHandler& arrow = *AlertSystem::Get().screenArrowHandler;
    Engine::Object* target = Engine::World::Current().Create("Target");
    arrow.PointTowards(target);
    // The last two targets lie behind the viewer, one unit to either side. That unit decides which
    // turn is shorter and so which side the arrow takes.
    const struct { glm::vec3 place; const char* side; } cases[] = {
        {{0, 2, 5}, "none"}, {{20, 2, 5}, "right"}, {{-20, 2, 5}, "left"}, {{0, 20, 5}, "top"},
        {{1, 0, -5}, "right"}, {{-1, 0, -5}, "left"}};
    for (const auto& row : cases)
    {
        target->SetPosition(row.place);
        EXPECT_EQ(SideOf(arrow), row.side) << row.place.x << ", " << row.place.z;
    }

    // One frame with the target switched off is enough for the arrow to drop it, and switching the
    // target on again does not bring the arrow back.
    target->SetActive(false);
    world.Frame();
    target->SetActive(true);
    EXPECT_EQ(SideOf(arrow), "none"); // until it is asked for again
}

TEST_F(ViewsTest, ASecondArrowWaitsWhileTheTutorialsHasATarget)
{
    ScreenArrowHandler& main = *AlertSystem::Get().screenArrowHandler;
    ScreenArrowHandler& second = *Engine::AddHud<ScreenArrowHandler>(*static_cast<Engine::Widget*>(main.Owner()->Parent()));
    second.mainArrow = &main;
    Engine::Object* target = Engine::World::Current().Create("Target");
    target->SetPosition({20, 2, 5});
    main.PointTowards(target);
    second.PointTowards(target);
    EXPECT_EQ(SideOf(second), "none");
    // With the main arrow switched off the second one takes over, although its target was given
    // while it still had to wait.
    main.SetEnableUIArrow(false);
    EXPECT_EQ(SideOf(main), "none");
    EXPECT_EQ(SideOf(second), "right");
}

TEST_F(ViewsTest, ThePlayerIsOnTheSideOnWhichHeLeftTheDoorway)
{
    // The place at 7 occurs with both answers: outside at first, and inside when reached from 10.
    // The answer there depends on the way taken, so the steps have to be walked in this order, and
    // a failed walk ends the test.
    const struct { float z; bool isInShop; } way[] = {{7, false}, {4, false}, {10, true}, {7, true}, {10, true}, {4, false}};
    for (const auto& step : way)
    {
        ASSERT_TRUE(world.WalkTo({0, 0, step.z}));
        EXPECT_EQ(InteractionSystem::Get().IsPlayerInShop(), step.isInShop) << step.z;
    }
}
}
}
