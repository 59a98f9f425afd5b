/*
 * Drives the on-screen joystick, look area and action button with made-up fingers, mouse moves and
 * keys, and reads the outcome from the player's inputs and the hub. Pointer events are queued on
 * the input and take effect in the frame that follows, so the helpers send one event and run one
 * frame. Several tests take the controls away while fingers stay down, and check that nothing
 * moves meanwhile and that no jump follows. The others cover mouse locking, keys and key hints.
 */
#include "engine/ui/Parts.h"
#include "engine/ui/Tap.h"
#include "game/kit/KeyShortcut.h"
#include "game/kit/hands/PlayerInput.h"
#include "game/kit/hands/UIVirtualLookTouchZone.h"
#include "game/kit/hands/UIVirtualTouchZone.h"
#include "game/play/hands/UIVirtualActionButton.h"
#include "tests/play/hands/PlayerWorld.h"

using namespace Engine;
using namespace Marrowby;

namespace
{
/// Fingers on the screen, which is 1920 x 1080 canvas units large.
struct TouchControlsTest : PlayerWorld
{
    // With a factor of 1 the look value equals the canvas units moved in a frame, so the tests can
    // compare it with the finger's way directly.
    TouchControlsTest() { look->magnitudeMultiplier = 1; }

    void Move(int finger, const glm::vec2& to)
    {
        input.PointerMove(finger, to);
        app.Frame(kFrame);
    }
    void Press(int finger, const glm::vec2& at)
    {
        input.PointerDown(finger, at);
        app.Frame(kFrame);
    }
    void Lift(int finger)
    {
        input.PointerUp(finger);
        app.Frame(kFrame);
    }

    const glm::vec2 lookPoint{1300, 500}, stickPoint{300, 400};
    UIVirtualLookTouchZone* look = canvas->GetInChildren<UIVirtualLookTouchZone>();
    UIVirtualTouchZone* stick = canvas->GetInChildren<UIVirtualTouchZone>();
    UIVirtualActionButton* action = canvas->GetInChildren<UIVirtualActionButton>();
};
}

// The offset from the landing point is divided by 110 and cut to length 1. So 55 to the right
// gives 0.5, and (300, 400), which is 500 long, gives (0.6, 0.8) rather than more. Each way is
// measured from the landing point, not from the case before.
TEST_F(TouchControlsTest, TheJoystickStandsWhereTheFingerLandsAndGivesAtMostOne)
{
    const glm::vec2 rest = stick->handleRect->Centre();
    Press(0, stickPoint);
    EXPECT_LT(glm::distance(stick->handleRect->Centre(), stickPoint), 0.01f);
    EXPECT_EQ(inputs->move, glm::vec2(0));
    struct { glm::vec2 way, move; } cases[] = {{{55, 0}, {0.5f, 0}}, {{0, 110}, {0, 1}}, {{300, 400}, {0.6f, 0.8f}}, {{0, -33}, {0, -0.3f}}};
    for (const auto& [way, move] : cases)
    {
        Move(0, stickPoint + way);
        EXPECT_LT(glm::distance(inputs->move, move), 0.001f) << way.x << " " << way.y;
        EXPECT_LT(glm::distance(stick->handleRectChild->Offset(), move * 110.0f), 0.1f);
    }
    Lift(0);
    EXPECT_EQ(inputs->move, glm::vec2(0));
    EXPECT_LT(glm::distance(stick->handleRect->Centre(), rest), 0.01f);
}

TEST_F(TouchControlsTest, TheViewTurnsAsFastAsTheFingerMovesAndComesToRestWithIt)
{
    Press(0, lookPoint);
    app.Advance(0.5);
    EXPECT_EQ(inputs->look, glm::vec2(0));
    EXPECT_TRUE(hub->isMouseOverLookArea);
    Move(0, lookPoint + glm::vec2(10, 4));
    EXPECT_LT(glm::distance(inputs->look, {10, -4}), 0.01f); // upwards looks up
    // Without further movement the value shrinks to three quarters each frame: 10, 7.5, 5.625.
    // Lifting the finger cuts it to zero at once instead of letting it run out.
    app.Frame(kFrame);
    EXPECT_NEAR(inputs->look.x, 7.5f, 0.01f);
    app.Frame(kFrame);
    EXPECT_NEAR(inputs->look.x, 5.625f, 0.01f);
    Lift(0);
    EXPECT_EQ(inputs->look, glm::vec2(0));
    EXPECT_FALSE(hub->isMouseOverLookArea);
}

TEST_F(TouchControlsTest, ADragTurnsTheViewAsFarOnASlowDevice)
{
    // At 60 frames the drag is 5 units a frame, and each unit works on as 1 + 0.75 + 0.75² and so
    // on, which adds up to 4. That makes 300 * 0.05 * 4 = 60 degrees, and the slower rates have to
    // reach the same.
    look->magnitudeMultiplier = 0.05f;
    for (const int framesInASecond : {60, 20, 5})
    {
        const double frame = 1.0 / framesInASecond;
        input.PointerDown(0, lookPoint);
        app.Frame(frame);
        const float before = player->Euler().y;
        for (int i = 1; i <= framesInASecond; ++i)
        {
            // 300 divides evenly by all three rates, so the integer division loses nothing and the
            // last step ends exactly 300 units away.
            input.PointerMove(0, lookPoint + glm::vec2(300 * i / framesInASecond, 0));
            app.Frame(frame);
        }
        // Another second with the finger at rest lets the remaining turn run out before the angle
        // is read.
        for (int i = 0; i < framesInASecond; ++i) app.Frame(frame);
        // The remainder brings the difference between -180 and 180, so passing 360 does no harm:
        // from 350 to 50 is -300, which becomes 60.
        EXPECT_NEAR(std::remainder(player->Euler().y - before, 360.0f), 60, 2) << framesInASecond;
        Lift(0);
    }
}

// The fingers end up 180 units apart. If the look area took that gap for movement, the view would
// keep turning though neither finger moves.
TEST_F(TouchControlsTest, TwoRestingFingersDontTurnTheView)
{
    Press(0, lookPoint);
    Press(1, lookPoint + glm::vec2(200, 0));
    Move(0, lookPoint + glm::vec2(20, 0));
    app.Advance(1);
    EXPECT_NEAR(inputs->look.x, 0, 0.001f);
}

TEST_F(TouchControlsTest, FingersThatStayWhileAPanelOpensGoOnWithoutAJump)
{
    Press(0, lookPoint);
    Press(1, stickPoint);
    Move(1, stickPoint + glm::vec2(0, 110));
    EXPECT_EQ(inputs->move.y, 1);
    panel->ControlsStatusChange(false);
    // No frame has run since the controls went off, so switching them off has to clear the
    // movement itself.
    EXPECT_EQ(inputs->move, glm::vec2(0));
    canvas->SetActive(false);
    Move(0, lookPoint + glm::vec2(200, 0));
    canvas->SetActive(true);
    panel->ControlsStatusChange(true);
    app.Frame(kFrame);
    // The 200 units moved while the canvas was away are dropped. The next move, from 200 to 206,
    // counts as 6.
    EXPECT_EQ(inputs->look, glm::vec2(0));
    EXPECT_EQ(inputs->move, glm::vec2(0));
    Move(0, lookPoint + glm::vec2(206, 0));
    EXPECT_NEAR(inputs->look.x, 6, 0.01f);
    Move(1, stickPoint + glm::vec2(0, 165)); // the joystick now stands where the finger was
    EXPECT_NEAR(inputs->move.y, 0.5f, 0.01f);
}

TEST_F(TouchControlsTest, FingersSteerNothingBehindAPanelThatCoversTheControls)
{
    Press(0, lookPoint);
    Press(1, stickPoint);
    Move(1, stickPoint + glm::vec2(0, 110));
    // The controls stay switched on here. The card alone, nearly as large as the screen, has to
    // keep the fingers from steering.
    Widget* computer = canvas->Put(Column{.look = Surface::Card, .width = 1800, .height = 1000});
    app.Frame(kFrame);
    EXPECT_EQ(inputs->move, glm::vec2(0));
    // This is where the joystick starts again once the card is gone, so the later move to 155 is
    // 55 units away from it and gives 0.5.
    Move(1, stickPoint + glm::vec2(0, 100));
    Move(0, lookPoint + glm::vec2(200, 0));
    EXPECT_EQ(inputs->move, glm::vec2(0));
    EXPECT_EQ(inputs->look, glm::vec2(0));
    computer->DestroyImmediate();
    app.Frame(kFrame);
    EXPECT_EQ(inputs->look, glm::vec2(0));
    Move(1, stickPoint + glm::vec2(0, 155)); // the joystick now stands where the finger was
    EXPECT_NEAR(inputs->move.y, 0.5f, 0.01f);
}

// The finger comes back to the controls outside the joystick's area, so moving it there steers
// nothing. Only lifting it and pressing inside the area makes it count again.
TEST_F(TouchControlsTest, AFingerThatLeftTheJoysticksAreaMeanwhileCountsAgainWhenItWasLifted)
{
    Press(0, stickPoint);
    panel->ControlsStatusChange(false);
    Move(0, {1200, 400});
    panel->ControlsStatusChange(true);
    Move(0, {1250, 400});
    EXPECT_EQ(inputs->move, glm::vec2(0));
    Lift(0);
    Press(0, stickPoint);
    Move(0, stickPoint + glm::vec2(55, 0));
    EXPECT_NEAR(inputs->move.x, 0.5f, 0.01f);
}

TEST_F(TouchControlsTest, TheActionRepeatsEveryTenthOfASecondWhileTheHubAllowsIt)
{
    int actions = 0;
    const Subscription counting = action->buttonStateOutputEvent.Add([&] { ++actions; });
    Press(1, lookPoint); // the first finger brings the button
    Lift(1);
    Press(0, static_cast<Widget*>(action->Owner())->Centre());
    EXPECT_EQ(actions, 1);
    EXPECT_TRUE(hub->isMouseOverButton && hub->isMouseOverLookArea);
    // Holding the button for a second adds nothing until the action is marked as continual. After
    // that the total includes the first press, so a repeat every tenth of a second ends a little
    // above ten.
    app.Advance(1);
    EXPECT_EQ(actions, 1);
    action->isContinualAction = true;
    app.Advance(1);
    EXPECT_NEAR(actions, 12, 1);
    Lift(0);
    const int before = actions;
    app.Advance(1);
    EXPECT_EQ(actions, before);
    EXPECT_FALSE(hub->isMouseOverButton || hub->isMouseOverLookArea);
}

// The round without a finger comes first, since the finger then changes what is shown. The texts
// are read right after the button is put up, with no frame in between. In the second round the
// button from the first is still there, so its key has to be hidden as well.
TEST_F(TouchControlsTest, ANewButtonNeverShowsItsKeyToFingersNotEvenForAFrame)
{
    for (const bool byFinger : {false, true})
    {
        if (byFinger) Press(0, lookPoint);
        app.Frame(kFrame);
        canvas->Put(WithKeyAtCorner(Key::U, "U", PushButton{.term = "-", .press = [] {}}));
        EXPECT_EQ(testing::Value(ShownTexts(), testing::Contains("U")), !byFinger);
    }
}

TEST_F(TouchControlsTest, AClickIntoTheStoreLocksTheMouseUntilEscapeOrAPanel)
{
    int actions = 0;
    const Subscription counting = action->buttonStateOutputEvent.Add([&] { ++actions; });
    Press(kMouse, lookPoint);
    Lift(kMouse);
    EXPECT_TRUE(input.IsMouseLocked());
    // The click that locks the mouse is used up by that and triggers no action. The next one, with
    // the mouse locked, does.
    EXPECT_EQ(actions, 0);
    input.MouseMove({0, 0}, {50, 0});
    app.Frame(kFrame);
    EXPECT_NEAR(inputs->Owner()->LocalEuler().y, 3, 0.01f);
    EXPECT_EQ(inputs->Get<PlayerInput>()->CurrentControlScheme(), ControlScheme::KeyboardMouse);
    Press(kMouse, lookPoint);
    EXPECT_EQ(actions, 1);
    Lift(kMouse);

    Widget* dayEnd = canvas->Put(Column{.look = Surface::Card, .width = 800, .height = 600});
    app.Frame(kFrame);
    EXPECT_FALSE(input.IsMouseLocked());
    dayEnd->DestroyImmediate();
    // This movement arrives before the frame that locks the mouse again, so it must not turn the
    // view. At the rate above, 50 units for 3 degrees, it would add 24.
    input.MouseMove({900, 500}, {400, 0}); // to the button that closed it
    app.Frame(kFrame);
    EXPECT_TRUE(input.IsMouseLocked());
    EXPECT_NEAR(inputs->Owner()->LocalEuler().y, 3, 0.01f);
    input.Press(Key::Escape);
    app.Frame(kFrame);
    EXPECT_FALSE(input.IsMouseLocked());
    // After Escape, walking leaves the mouse free, whereas without it the same key locks the
    // mouse, as the next test shows.
    input.Press(Key::W); // he may want to point at something as he walks
    for (int i = 0; i < 3; ++i) app.Frame(kFrame);
    EXPECT_FALSE(input.IsMouseLocked());
}

TEST_F(TouchControlsTest, WhoWalksLooksAroundWithoutAClick)
{
    app.Frame(kFrame);
    EXPECT_FALSE(input.IsMouseLocked());
    input.Press(Key::W);
    for (int i = 0; i < 3; ++i) app.Frame(kFrame);
    EXPECT_TRUE(input.IsMouseLocked());
}

TEST_F(TouchControlsTest, KeysWalkAlsoAfterTheControlsWereAway)
{
    input.Press(Key::W);
    input.Press(Key::D);
    app.Frame(kFrame);
    EXPECT_LT(glm::distance(inputs->move, glm::normalize(glm::vec2(1, 1))), 0.001f);
    // The keys stay down while the controls go off and on, and no new key event follows. The
    // movement has to come from the keys still held, with about 0.707 in each direction.
    panel->ControlsStatusChange(false);
    panel->ControlsStatusChange(true);
    app.Frame(kFrame);
    EXPECT_GT(inputs->move.y, 0.7f);
    input.Release(Key::W);
    input.Release(Key::D);
    app.Frame(kFrame);
    EXPECT_EQ(inputs->move, glm::vec2(0));

    int actions = 0;
    const Subscription counting = action->buttonStateOutputEvent.Add([&] { ++actions; });
    input.Press(Key::E);
    app.Frame(kFrame);
    EXPECT_EQ(actions, 1);
    EXPECT_TRUE(hub->isMouseOverButton);
    input.Release(Key::E);
    app.Frame(kFrame);
    EXPECT_FALSE(hub->isMouseOverButton);
}
