/*
 * Checks how panels open, close and share the screen, with two Notice panels under one canvas.
 * Opening takes the full screen and blocks the player's hands before the animation has run;
 * closing gives both back while the panel still fades. Time passes through app.Advance, so a check
 * without it shows what happens within the call. Later tests line panels up in
 * UIPanelQueueHandler, and try BasePanel, which slides, and UIAnimation, which moves bare widgets.
 */
#include "engine/ui/Panel.h"
#include "engine/time/Time.h"
#include "engine/ui/Tap.h"
#include "game/kit/BasePanel.h"
#include "game/kit/UIAnimation.h"
#include "game/kit/UIPanelQueueHandler.h"
#include "tests/kit/GameUi.h"

using namespace Marrowby;
using Engine::Widget;
using testing::ElementsAre;

namespace
{
// Its button counts a press and closes the panel in the same call, so paid tells how many taps got
// through.
class Notice : public UIPanelBaseHandler
{
public:
    using UIPanelBaseHandler::UIPanelBaseHandler;
    Engine::Node Layout() { return Engine::Card{.title = "Notice"}(Engine::PushButton{.term = "Pay", .press = {this, &Notice::Pay}}); }
    void Pay()
    {
        ++paid;
        ClosePanel();
    }
    // Replaces the lists that opening and closing play, so it has to be called before them. With
    // an empty list the motion ends at once.
    void SetMotion(AnimationList opening, AnimationList closing)
    {
        _openAnimations = std::move(opening);
        _closeAnimations = std::move(closing);
    }
    int paid = 0;
};

// Both panels are children of canvases.panels, so which covers the other depends on which was
// opened last. Callbacks made by Hear add their names to heard in the order they run.
struct PanelTest : testing::Test, GameUi
{
    Notice *a = nullptr, *b = nullptr;
    std::vector<std::string> heard;

    PanelTest()
    {
        Begin();
        a = Engine::AddPanel<Notice>(*canvases.panels);
        b = Engine::AddPanel<Notice>(*canvases.panels);
    }
    Engine::Action Hear(std::string what) { return [this, what] { heard.push_back(what); }; }
    Widget* WidgetOfA() const { return Engine::WidgetOf(a); }
};
}

TEST_F(PanelTest, TheStoreStaysOutOfReachUntilTheLastPanelCloses)
{
    enum Step { OpenA, OpenB, CloseA, CloseB, Leave, LeaveAlways };
    // This is one sequence, not separate cases: each row acts on what the row before left. With
    // both panels open, closing a changes nothing because b still holds the screen. Leave has no
    // effect either while b is open, but LeaveAlways uncovers the screen and still leaves the
    // hands blocked until a closes.
    const struct { Step step; double then; bool anyOpen, canInteract, covered; } steps[] = {
        {OpenA, 0, true, false, true},
        {OpenB, 0.3, true, false, true},
        {CloseA, 0, true, false, true},
        {Leave, 0, true, false, true},
        {CloseB, 0, false, true, false},
        {OpenA, 0.3, true, false, true},
        {LeaveAlways, 0, true, false, false},
        {CloseA, 0.3, false, true, false},
    };
    for (const auto& s : steps)
    {
        SCOPED_TRACE(&s - steps);
        switch (s.step)
        {
        case OpenA: a->OpenPanel(); break;
        case OpenB: b->OpenPanel(); break;
        case CloseA: a->ClosePanel(); break;
        case CloseB: b->ClosePanel(); break;
        case Leave: hub->SetFullScreen(false, FullScreenType::AllUIDisable); break;
        case LeaveAlways: hub->SetFullScreen(false, FullScreenType::None); break;
        }
        app.Advance(s.then);
        EXPECT_EQ(hub->IsAnyPanelActive(), s.anyOpen);
        EXPECT_EQ(CanInteract(), s.canInteract);
        EXPECT_EQ(hub->FullScreenVisible(), s.covered);
    }
}

TEST_F(PanelTest, WhoKeepsThePlayerFromActingDoesntLetHimActBeforeTheOthersDo)
{
    Hands& hands = Hands::Get();
    // This block lasts until the subscription ends, apart from those the panels make. Closing a
    // releases its own block and no other, so the hands are free when both have ended, in either
    // order.
    Engine::Subscription machine = hands.BlockInteraction();
    a->OpenPanel();
    a->ClosePanel();
    EXPECT_FALSE(CanInteract());
    a->OpenPanel();
    machine.End();
    EXPECT_FALSE(CanInteract());
    a->ClosePanel();
    EXPECT_TRUE(CanInteract());
}

TEST_F(PanelTest, EveryWayOutGivesTheFullScreenBack)
{
    const struct { const char* name; void (*leave)(Notice&); } rows[] = {
        {"closed", [](Notice& panel) { panel.ClosePanel(); }},
        {"told that it is closed", [](Notice& panel) { panel.SetIsPanelActive(false); }},
        {"switched off", [](Notice& panel) { panel.Owner()->SetActive(false); }},
        {"destroyed", [](Notice& panel) { panel.Owner()->DestroyImmediate(); }}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.name);
        // Each row needs a new panel, because the last row destroys its own. No time passes after
        // leave, so the screen and the hands must be given back within that call.
        Notice* panel = Engine::AddPanel<Notice>(*canvases.panels, FullScreenType::HudUIDisable);
        panel->OpenPanel();
        app.Advance(0.4);
        EXPECT_TRUE(hub->FullScreenVisible());
        EXPECT_EQ(hub->FullScreenMode(), FullScreenType::HudUIDisable);
        row.leave(*panel);
        EXPECT_FALSE(hub->FullScreenVisible());
        EXPECT_TRUE(CanInteract());
    }
}

TEST_F(PanelTest, AnOpenPanelHasTheFullScreenWheneverItIsSeenAndMayGoWithItsScene)
{
    a->OpenPanel();
    // Hiding the parent doesn't close a, which is why the full screen is taken again as soon as
    // the parent is back.
    canvases.panels->SetActive(false);
    EXPECT_FALSE(hub->FullScreenVisible());
    canvases.panels->SetActive(true);
    EXPECT_TRUE(hub->FullScreenVisible());
    Engine::LogCapture log;
    // The panel is still open here, so it gives up the full screen while its surroundings are
    // being torn down, and that must not log an error.
    canvases.panels->Parent()->DestroyImmediate();
    EXPECT_EQ(log.Count(Engine::LogLevel::Error), 0);
}

TEST_F(PanelTest, APanelThatHidesNothingNeitherTakesNorKeepsTheFullScreen)
{
    Engine::AddPanel<Notice>(*canvases.panels, FullScreenType::None)->OpenPanel();
    EXPECT_FALSE(hub->FullScreenVisible());
    a->OpenPanel();
    a->ClosePanel();
    EXPECT_FALSE(hub->FullScreenVisible());
}

TEST_F(PanelTest, ItOpensAndClosesWhileTheGamesTimeStandsStill)
{
    app.Advance(1);
    // The game's clock stands still from here, so the fades have to run on unscaled time, or
    // neither callback would come.
    Engine::Time::SetScale(0);
    a->OpenPanel(Hear("opened"));
    app.Advance(0.4);
    EXPECT_FLOAT_EQ(WidgetOfA()->Alpha(), 1);
    a->ClosePanel(Hear("closed"));
    app.Advance(0.4);
    EXPECT_THAT(heard, ElementsAre("opened", "closed"));
    EXPECT_EQ(Engine::WhyNotTap(canvases.hud, "Settings"), "");
}

TEST_F(PanelTest, APanelCountsAsOpenWhileItIsSeenUnlessItIsIgnored)
{
    a->OpenPanel();
    EXPECT_TRUE(hub->IsAnyPanelActive());
    // The hub heeds the flag when it is asked, so setting it on an open panel changes the answer
    // without reopening it.
    a->IgnoreActiveStatus = true;
    EXPECT_FALSE(hub->IsAnyPanelActive());
    a->IgnoreActiveStatus = false;
    canvases.panels->SetActive(false);
    EXPECT_FALSE(hub->IsAnyPanelActive());
    canvases.panels->SetActive(true);
    a->Owner()->DestroyImmediate();
    EXPECT_FALSE(hub->IsAnyPanelActive());
}

TEST_F(PanelTest, ItGrowsAndFadesInAndOutIn200MillisecondsAndTheLastToOpenIsOnTop)
{
    a->OpenPanel(Hear("opened"));
    EXPECT_FLOAT_EQ(WidgetOfA()->Alpha(), 0);
    EXPECT_FLOAT_EQ(WidgetOfA()->Child(0)->LocalScale().x, 0.8f);
    // 0.18 s is just short of the 0.2 s the motion takes, and 0.05 s more is just past it. The
    // closing below is tested with the same two steps.
    app.Advance(0.18);
    EXPECT_THAT(heard, ElementsAre());
    app.Advance(0.05);
    EXPECT_THAT(heard, ElementsAre("opened"));
    EXPECT_FLOAT_EQ(WidgetOfA()->Alpha(), 1);
    EXPECT_FLOAT_EQ(WidgetOfA()->Child(0)->LocalScale().x, 1);
    EXPECT_EQ(Engine::WhyNotTap(a, "Pay"), "");
    b->OpenPanel();
    app.Advance(0.3);
    // Opening a panel that is already open still brings it to the front.
    a->OpenPanel();
    app.Advance(0.05);
    EXPECT_EQ(Engine::WhyNotTap(b, "Pay"), "covered");
    a->ClosePanel(Hear("closed"));
    app.Advance(0.18);
    EXPECT_TRUE(a->Owner()->IsActive());
    app.Advance(0.05);
    EXPECT_FALSE(a->Owner()->IsActive());
    EXPECT_THAT(heard, ElementsAre("opened", "closed"));
}

TEST_F(PanelTest, AButtonWorksOnceWhileThePanelCloses)
{
    a->OpenPanel();
    app.Advance(0.3);
    Engine::Tap(a, "Pay");
    // The panel is still fading out, so a button that stayed live could be paid twice.
    EXPECT_NE(Engine::WhyNotTap(a, "Pay"), "");
    app.Advance(0.3);
    a->OpenPanel();
    app.Advance(0.05);
    Engine::Tap(a, "Pay");
    EXPECT_EQ(a->paid, 2);
}

TEST_F(PanelTest, AFollowUpOpensOnceWhenTheFirstBeginsToClose)
{
    a->OpenPanel({}, b);
    app.Advance(0.3);
    EXPECT_FALSE(b->IsPanelActive());
    int uncovered = 0;
    // Adds 1 for each report of an uncovered screen. The count stays 0 because b takes the full
    // screen before a lets go of it.
    const Engine::Subscription counting =
        hub->PanelOverlaysStatusChange.Add([&](bool covered, FullScreenType) { uncovered += !covered; });
    a->ClosePanel();
    EXPECT_TRUE(b->IsPanelActive());
    EXPECT_EQ(uncovered, 0);
    EXPECT_TRUE(a->Owner()->IsActive());
    app.Advance(0.3);
    b->ClosePanel();
    // A follow-up belongs to a single opening, so this one, which names none, doesn't bring b
    // back.
    a->OpenPanel();
    a->ClosePanel();
    EXPECT_FALSE(b->IsPanelActive());
}

TEST_F(PanelTest, OpeningAndClosingTakeOverFromEachOther)
{
    a->OpenPanel(Hear("opened"));
    a->OpenPanel(Hear("opened again"));
    a->ClosePanel(Hear("closed"));
    app.Advance(0.1);
    a->OpenPanel(Hear("reopened"));
    app.Advance(1);
    // A motion that is overtaken never calls its callback: two openings and a closing were cut
    // short, and the last opening alone finished.
    EXPECT_THAT(heard, ElementsAre("reopened"));
    EXPECT_TRUE(a->Owner()->IsActive());

    // The callback runs when the closing ends. The owner has to be switched off before that, or
    // the panel that was just reopened would be hidden again.
    a->ClosePanel([this] { a->OpenPanel(); }); // back at once
    app.Advance(1);
    EXPECT_TRUE(a->Owner()->IsActive());
    EXPECT_TRUE(a->IsPanelActive());
}

TEST_F(PanelTest, ClosingWhatIsntOpenShowsNothing)
{
    a->ClosePanel(Hear("closed"));
    EXPECT_FALSE(a->Owner()->IsActive());
    EXPECT_THAT(heard, ElementsAre("closed"));
}

TEST_F(PanelTest, AMotionOfItsOwnEndsWithTheLastChange)
{
    a->SetMotion({}, {});
    a->OpenPanel(Hear("opened"));
    EXPECT_THAT(heard, ElementsAre("opened"));
    EXPECT_FALSE(CanInteract());
    a->ClosePanel();
    EXPECT_FALSE(a->Owner()->IsActive());

    Widget* whole = WidgetOfA();
    // The slowest part sets the end: the fade is over after 0.1 s, the scaling after 0.5 + 1 = 1.5
    // s. So nothing is heard at 1.4 s, and the callback has come by 1.6 s. The move without a
    // widget must not disturb the others.
    const auto motion = AnimationList{CanvasGroupFadeAnimation{whole, 0.5f, 1, {.duration = 0.1f, .useStartValue = true}},
                                      ScaleAnimation{whole, glm::vec3(1), glm::vec3(2), {.duration = 1, .startDelay = 0.5f}},
                                      MoveAnimation{nullptr, {}, {}}};
    a->SetMotion(motion, {});
    heard.clear();
    a->OpenPanel(Hear("opened"));
    EXPECT_FLOAT_EQ(whole->Alpha(), 0.5f);
    app.Advance(1.4);
    EXPECT_THAT(heard, ElementsAre());
    app.Advance(0.2);
    EXPECT_THAT(heard, ElementsAre("opened"));
    EXPECT_FLOAT_EQ(whole->LocalScale().x, 2);

    a->ClosePanel();
    whole->SetLocalScale(1);
    // Skipping drops the 1 s of scaling but keeps the 0.5 s before it: the scale is still 1 at
    // 0.45 s and has jumped to 2 by 0.55 s.
    a->OpenPanel(Hear("skipped"), nullptr, true); // no time, but the delay
    app.Advance(0.45);
    EXPECT_FLOAT_EQ(whole->LocalScale().x, 1);
    app.Advance(0.1);
    EXPECT_FLOAT_EQ(whole->LocalScale().x, 2);
    EXPECT_EQ(heard.back(), "skipped");
}

TEST_F(PanelTest, TheQueueShowsOnePanelAfterAnother)
{
    UIPanelQueueHandler* queue = &UIPanelQueueHandler::Get();
    queue->EnqueueToOpen(a, false);
    queue->EnqueueToOpen(b, false);
    EXPECT_FALSE(hub->IsAnyPanelActive());
    queue->OpenNextQueuedPanel();
    // While a is the current panel, a second call must leave b in the line.
    queue->OpenNextQueuedPanel();
    EXPECT_TRUE(a->IsPanelActive());
    EXPECT_FALSE(b->IsPanelActive());
    EXPECT_TRUE(hub->FullScreenVisible());
    app.Advance(0.3);
    const size_t panels = canvases.panels->ChildCount();
    // With both flags set, b is already open when the callback runs, and a is destroyed, which
    // takes one child from the canvas.
    queue->CloseCurrent(true, true, [this] { heard.push_back(b->IsPanelActive() ? "b is open" : "b waits"); });
    app.Advance(0.3);
    EXPECT_THAT(heard, ElementsAre("b is open"));
    EXPECT_EQ(canvases.panels->ChildCount(), panels - 1);
}

TEST_F(PanelTest, APanelThatWaitsAlreadyIsReportedAndMayJumpTheQueue)
{
    UIPanelQueueHandler* queue = &UIPanelQueueHandler::Get();
    Engine::LogCapture log;
    a->Owner()->name = "Card";
    queue->EnqueueToOpen(b, false);
    queue->EnqueueToOpen(a, false);
    queue->EnqueueToOpen(a, false);
    EXPECT_TRUE(log.Contains("Panel Card is already enqueued"));
    queue->EnqueueToOpen(a, true);
    EXPECT_TRUE(a->IsPanelActive());
    a->ClosePanel();
    // The queue has to cope with an entry whose panel is gone: it must pass over b and still be
    // able to show a.
    b->Owner()->DestroyImmediate(); // first in the line
    queue->OnCurrentClosed();
    queue->EnqueueToOpen(a, true);
    EXPECT_TRUE(a->IsPanelActive());
}

TEST_F(PanelTest, ASlidingPanelClosesOnlyAfterItHasArrived)
{
    struct Slider : BasePanel
    {
        Engine::Node Layout() { return Engine::Card{.title = "Slider"}(); }
    };
    Slider* slider = Engine::AddPanel<Slider>(*canvases.panels);
    const auto height = [&] { return static_cast<Widget*>(slider->Owner()->Child(0))->Offset().y; };
    slider->OpenButtonClicked();
    EXPECT_FLOAT_EQ(height(), 1400);
    EXPECT_FALSE(CanInteract());
    // Ignored, because the panel is still on its way from 1400 to 0; otherwise it would not stand
    // at 0 after 0.85 s. The second call, after it has arrived, frees the hands at once and sends
    // it on to -1400.
    slider->CloseButtonClicked();
    app.Advance(0.85);
    EXPECT_FLOAT_EQ(height(), 0);
    slider->CloseButtonClicked();
    EXPECT_TRUE(CanInteract());
    app.Advance(0.85);
    EXPECT_FLOAT_EQ(height(), -1400);

    slider->offerBlocked = true;
    Engine::LogCapture log;
    slider->OpenButtonClicked();
    EXPECT_TRUE(log.Contains("Trying to show a blocked offer"));
    EXPECT_TRUE(CanInteract());
}

TEST_F(PanelTest, PartsPopInOneGroupAfterAnotherAndOneMotionRunsAtATime)
{
    const auto add = [&] { return canvases.panels->Put(Engine::Column{}); };
    Widget *fade = add(), *frame = add(), *first = add(), *second = add(), *late = add(), *other = add();
    late->SetActive(false);
    const UIPanel panel{.fade = fade, .panel = frame, .panelObjects = {{first}, {second}}, .delayed = {late}};
    const auto scales = [&] {
        std::vector<float> all{fade->Alpha()};
        for (const Widget* w : {frame, first, second, late}) all.push_back(w->LocalScale().x);
        return all; };

    UIAnimation::Show(panel);
    // Dropped rather than put off, since the first motion is still running. That is why other
    // keeps its scale of 1 throughout instead of starting at 0.
    UIAnimation::Show({.panel = other});
    EXPECT_THAT(scales(), ElementsAre(0, 0, 0, 0, 0));
    app.Advance(0.25);
    EXPECT_EQ(fade->Alpha(), 1);
    app.Advance(0.22);
    EXPECT_THAT(scales(), ElementsAre(1, 1, testing::Lt(0.5f), 0, 0));
    app.Advance(0.9);
    EXPECT_THAT(scales(), ElementsAre(1, 1, 1, 1, 0));
    app.Advance(1.8);
    EXPECT_FALSE(late->IsActive());
    app.Advance(0.5);
    EXPECT_THAT(scales(), ElementsAre(1, 1, 1, 1, 1));
    EXPECT_EQ(other->LocalScale().x, 1); // it was dropped

    // Hiding passes over a part that is switched off, so second keeps its scale of 1 while first
    // shrinks.
    second->SetActive(false);
    UIAnimation::Hide(panel);
    app.Advance(0.1);
    // Stops the motion where it is, leaving first between its two sizes, and makes room for the
    // next one. Without that, HideNShow would be dropped as other was above.
    UIAnimation::Close();
    EXPECT_EQ(second->LocalScale().x, 1);
    EXPECT_THAT(first->LocalScale().x, testing::AllOf(testing::Gt(0.2f), testing::Lt(0.8f)));
    UIAnimation::HideNShow({.panel = frame}, {.panel = other});
    app.Advance(0.7);
    EXPECT_FALSE(frame->IsActive());
    EXPECT_EQ(other->LocalScale().x, 1);
}
