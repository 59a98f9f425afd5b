/*
 * Presses buttons by finger, mouse and key around the moments when a panel opens or closes, and
 * counts which of them react. The fixture lays an overlay with its own button over a button of the
 * canvas and gives both Enter, so that one press could reach either. Open and Close tell the guard
 * of the change, while Press and Strike send input and run the frames that follow it.
 */
#include "engine/Application.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Panel.h"

using namespace Engine;

namespace
{
/// A question over a shop. Each has a button in the same place, which Enter also presses.
struct PressGuardTest : testing::Test
{
    Application app;
    Canvas* canvas = World::Current().Attach(std::make_unique<Canvas>());
    PressGuard& guard = Interface::Current().pressGuard;
    int bought = 0, answered = 0, tipped = 0;
    Ref<Button> buy, tip, yes;
    Widget* question = nullptr;

    PressGuardTest()
    {
        canvas->Put(PushButton{.term = "Buy", .press = [this] { ++bought; }, .as = &buy});
        canvas->Put(At{kTopLeft}(PushButton{.term = "Tip", .press = [this] { ++tipped; }, .as = &tip}));
        question = canvas->Put(Overlay{.look = Surface::Veil, .width = kFill, .height = kFill, .shown = false}(
            PushButton{.term = "Yes", .press = [this] { ++answered; Close(); }, .as = &yes}));
        for (const Ref<Button>& button : {buy, yes}) button->SetKey(Key::Enter);
        tip->SetKey(Key::T);
        app.Advance(1);
    }
    void Open()
    {
        question->SetActive(true);
        question->SetTakesTouches(true);
        guard.PanelOpened(*question);
    }
    // The overlay stays active and only stops taking touches, which is why Open turns them on
    // again each time. Yes calls this from inside its own press.
    void Close()
    {
        question->SetTakesTouches(false);
        guard.PanelClosed();
    }
    void Strike(Key key)
    {
        Input::Current().Press(key);
        app.Frame(1 / 60.0);
        Input::Current().Release(key);
        app.Frame(1 / 60.0);
    }
    void Press(const Widget& widget, int pointer = 0)
    {
        Input::Current().PointerDown(pointer, widget.Centre());
        app.Frame(1 / 60.0);
        Input::Current().PointerUp(pointer);
        app.Frame(1 / 60.0);
    }
};
}

// The presses fall at about 0, 0.38 and 0.52 s after opening. The second one must be refused and
// must not start the wait anew either, or the third would be refused too.
TEST_F(PressGuardTest, APanelThatHasJustOpenedTakesNothingForHalfASecondButEscape)
{
    const std::function<void()> presses[] = {[&] { Press(*yes); }, [&] { Press(*yes, kMouse); }, [&] { Strike(Key::Enter); }};
    for (const auto& press : presses)
    {
        answered = 0;
        Open();
        press();
        app.Advance(0.35);
        press();
        EXPECT_EQ(answered, 0);
        app.Advance(0.1);
        press();
        EXPECT_EQ(answered, 1);
        app.Advance(1);
    }
    // answered was 1 after the last round, so 2 means that Escape pressed Yes in the very moment
    // of opening.
    yes->SetLeaves(true);
    Open();
    Strike(Key::Escape);
    EXPECT_EQ(answered, 2);
    EXPECT_EQ(bought, 0);
}

TEST_F(PressGuardTest, WhatAClosingPanelUncoversIgnoresOnlyTheSamePressAgain)
{
    struct Way { const char* name; std::function<void()> closes, again, another; };
    const Way ways[] = {{"by finger", [&] { Press(*yes); }, [&] { Press(*buy); }, [&] { Press(*tip); }},
                        {"by key", [&] { Strike(Key::Enter); }, [&] { Strike(Key::Enter); }, [&] { Strike(Key::T); }}};
    for (const auto& [name, closes, again, another] : ways)
    {
        SCOPED_TRACE(name);
        bought = tipped = 0;
        Open();
        app.Advance(0.6);
        closes();
        again();
        EXPECT_EQ(bought, 0);
        another();
        EXPECT_EQ(tipped, 1);
        app.Advance(0.5);
        again();
        EXPECT_EQ(bought, 1);
        app.Advance(1);
    }
    Open();
    Close(); // by itself: whatever the player was about to press is gone
    // tipped is 1 from the last round. Here even another button is held back, since no press
    // caused the closing.
    for (const Way& way : ways) way.another();
    EXPECT_EQ(tipped, 1);
}

TEST_F(PressGuardTest, WhatCostsSomethingIsPaidOnceByADoublePress)
{
    buy->Add<Costs>();
    for (const auto& press : {std::function([&] { Press(*buy); }), std::function([&] { Strike(Key::Enter); })})
    {
        bought = 0;
        press();
        press();
        EXPECT_EQ(bought, 1);
        // Tip costs nothing, so both of its presses count: two in each of two rounds make the 4
        // below.
        Press(*tip);
        Press(*tip);
        app.Advance(0.5);
        press();
        EXPECT_EQ(bought, 2);
        app.Advance(1);
    }
    EXPECT_EQ(tipped, 4);
}

TEST_F(PressGuardTest, AnArrowHeldSinceBeforeAPanelOpenedMovesNothingInIt)
{
    Ref<Slider> price;
    question->Put(At{kTop}(SlideBar{.changed = [](float) {}, .from = 0, .to = 9, .value = 5, .whole = true, .as = &price}));
    Input::Current().Press(Key::Left);
    app.Advance(0.2);
    Open();
    // Presses without a release stand for key repeat. They last 1 s, longer than the wait after
    // opening, so time alone must not let the held key through.
    for (int repeat = 0; repeat < 20; ++repeat)
    {
        Input::Current().Press(Key::Left);
        app.Advance(0.05);
    }
    EXPECT_EQ(price->Value(), 5);
    Input::Current().Release(Key::Left);
    app.Advance(0.05);
    for (int strike = 0; strike < 2; ++strike) Strike(Key::Left); // the first shows the focus
    EXPECT_EQ(price->Value(), 4);
}

TEST_F(PressGuardTest, AFingerLiftedFromAPanelThatAnotherHasClosedPressesNothing)
{
    int spent = 0;
    question->Put(At{kBottom}(PushButton{.term = "Spend", .press = [&] { ++spent; }}));
    Open();
    app.Advance(0.6);
    // Child 0 is Yes, put there by the constructor. Pointer 1 stays down on Spend while pointer 0
    // presses Yes and closes the panel.
    Input::Current().PointerDown(1, static_cast<Widget*>(question->Child(1))->Centre());
    app.Advance(0.05);
    Press(*yes);
    Input::Current().PointerUp(1);
    app.Advance(0.05);
    EXPECT_EQ(answered, 1);
    EXPECT_EQ(spent, 0);
}
