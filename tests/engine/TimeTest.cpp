/*
 * Drives the application frame by frame and checks when routines, tasks, delayed calls and events
 * run. Routines and delayed calls belong to a component, and a routine ends when its object is
 * switched off or destroyed; tasks belong to nobody and wait in real time. Most tests let
 * Kitchen's coroutines push marks into its steps, so the list shows both what ran and in which
 * order. Advance plays a stretch of time in many frames, Frame exactly one.
 */
#include "engine/time/Time.h"
#include "engine/Application.h"
#include "engine/core/Event.h"

using namespace Engine;
using testing::ElementsAre;

namespace
{
struct Kitchen : Component
{
    std::vector<int> steps;
    // Counts the Pans living in suspended Hold routines, so 0 means that the coroutine's frame and
    // its locals are really gone, not just that it no longer runs.
    int alive = 0;
    RoutineHandle self;
    std::function<void()> onUpdate;

    // The function is taken out before it is called, so it runs in one frame only.
    void Update() override { if (onUpdate) std::exchange(onUpdate, nullptr)(); }
    Routine Nap(int mark, double seconds)
    {
        co_await Seconds(seconds);
        steps.push_back(mark);
    }
    Routine Cook()
    {
        steps.push_back(1);
        co_await NextFrame();
        steps.push_back(2);
        co_await Nap(3, 0.1);
        co_await RealSeconds(0.1);
        steps.push_back(4);
    }
    // Whoever starts this stores the handle in self afterwards; the first wait leaves time for
    // that.
    Routine StopMyself()
    {
        co_await NextFrame();
        self.Stop();
        steps.push_back(1);
        co_await NextFrame();
        steps.push_back(2);
    }
    Routine RealNap(int mark, double seconds)
    {
        co_await RealSeconds(seconds);
        steps.push_back(mark);
    }
    Routine SkipFrames()
    {
        for (int i = 1; i <= 2; ++i)
        {
            co_await NextFrame();
            steps.push_back(i);
        }
    }
    // Destroys the component whose coroutine is just running, so nothing of either may be used
    // after that line.
    Routine Demolish()
    {
        co_await NextFrame();
        Owner()->DestroyImmediate();
    }
    Routine Serve(Task<int> order)
    {
        steps.push_back(co_await order);
    }
    Routine Hold()
    {
        struct Pan { int& n; explicit Pan(int& n) : n(n) { ++n; } ~Pan() { --n; } } pan(alive);
        co_await Seconds(100);
    }
    Routine Fail()
    {
        co_await NextFrame();
        throw std::runtime_error("burnt");
    }
    Routine Rescue()
    {
        bool burnt = false;
        try { co_await Fail(); }
        catch (const std::exception&) { burnt = true; }
        if (burnt) steps.push_back(9);
    }
};

// The members are built in this order: the application comes before the world is asked for an
// object, and the object before its component.
struct TimeTest : testing::Test
{
    Application app;
    Object* object = World::Current().Create();
    Kitchen* kitchen = object->Add<Kitchen>();
};
}

TEST_F(TimeTest, TheGameKeepsItsPaceDownToThreeFramesASecondAndALongerFrameIsCut)
{
    const double before = Time::Now();
    app.Advance(10, 1 / 3.0);
    EXPECT_NEAR(Time::Now() - before, 10, 1e-4);
    app.Frame(5);
    EXPECT_NEAR(Time::Delta(), 0.3333, 1e-4);
}

TEST_F(TimeTest, ARoutineRunsToItsFirstWaitAtOnceAndThenOnItsOwnClock)
{
    // Mark 2 comes with the first frame, where Nap begins its 0.1 s of game time. Mark 3 starts
    // the real wait, which must end although the game's clock is stopped by scale 0.
    const RoutineHandle run = kitchen->StartRoutine(kitchen->Cook());
    EXPECT_THAT(kitchen->steps, ElementsAre(1));
    app.Advance(0.05);
    EXPECT_THAT(kitchen->steps, ElementsAre(1, 2));
    app.Advance(0.1);
    EXPECT_THAT(kitchen->steps, ElementsAre(1, 2, 3));
    Time::SetScale(0);
    app.Advance(0.15); // real time goes on
    Time::SetScale(1);
    EXPECT_THAT(kitchen->steps, ElementsAre(1, 2, 3, 4));
    EXPECT_FALSE(run.IsRunning());
}

TEST_F(TimeTest, ARoutineEndsByItsHandleItsObjectOrFromItsOwnStep)
{
    kitchen->StartRoutine(kitchen->Hold()).Stop();
    EXPECT_EQ(kitchen->alive, 0);
    kitchen->StartRoutine(kitchen->Hold());
    // Switching off ends the routine for good; switching on again doesn't bring it back.
    object->SetActive(false);
    EXPECT_EQ(kitchen->alive, 0);
    object->SetActive(true);

    kitchen->self = kitchen->StartRoutine(kitchen->StopMyself());
    app.Advance(1);
    EXPECT_THAT(kitchen->steps, ElementsAre(1)); // the step ends, the next never comes
}

TEST_F(TimeTest, WhoBeginsToWaitDuringAFrameWaitsForTheNext)
{
    // Both routines start in the middle of a frame. Neither NextFrame nor a wait of 0 seconds may
    // end in that same frame, and in the next one their order is left open.
    kitchen->onUpdate = [&] {
        kitchen->StartRoutine(kitchen->SkipFrames());
        kitchen->StartRoutine(kitchen->Nap(9, 0)); };
    app.Frame(0.01);
    EXPECT_THAT(kitchen->steps, ElementsAre());
    app.Frame(0.01);
    EXPECT_THAT(kitchen->steps, testing::UnorderedElementsAre(1, 9));
}

TEST_F(TimeTest, ARoutineMayDestroyItsOwnObject)
{
    kitchen->StartRoutine(kitchen->Demolish());
    app.Advance(0.1);
    // The scheduler has to come out of the destroying step intact, so a routine on a new object
    // must still get both its frames.
    Kitchen* other = World::Current().Create()->Add<Kitchen>();
    other->StartRoutine(other->SkipFrames());
    app.Advance(0.1);
    EXPECT_THAT(other->steps, ElementsAre(1, 2));
}

TEST_F(TimeTest, ARoutineWaitsForATaskAndMayEndBefore)
{
    const TaskSource<int> order, lateOrder;
    kitchen->StartRoutine(kitchen->Serve(order.Get()));
    app.Advance(0.1);
    EXPECT_THAT(kitchen->steps, ElementsAre());
    order.Finish(5);
    app.Advance(0.1);
    EXPECT_THAT(kitchen->steps, ElementsAre(5));
    kitchen->StartRoutine(kitchen->Serve(lateOrder.Get()));
    object->DestroyImmediate();
    // The waiting routine went with its object, so the result must not wake it.
    lateOrder.Finish(6);
}

TEST_F(TimeTest, AnErrorInANestedRoutineReachesItsParent)
{
    kitchen->StartRoutine(kitchen->Rescue());
    app.Advance(0.1);
    EXPECT_THAT(kitchen->steps, ElementsAre(9));
}

TEST_F(TimeTest, ADelayedCallSurvivesSwitchingOffButNotDestroying)
{
    std::string heard;
    kitchen->Delay("bell", 1, [&] { heard += "a"; });
    kitchen->Delay("cancelled", 1, [&] { heard += "x"; });
    kitchen->CancelDelayed("cancelled");
    // The routine is here for contrast: SetActive(false) ends it, while the delayed call still
    // comes.
    kitchen->StartRoutine(kitchen->Nap(1, 1));
    object->SetActive(false);
    app.Advance(1.1);
    EXPECT_EQ(heard, "a");
    EXPECT_TRUE(kitchen->steps.empty());

    kitchen->Delay("bell", 1, [&] { heard += "b"; });
    object->Destroy();
    app.Advance(1.1);
    EXPECT_EQ(heard, "a");
}

TEST_F(TimeTest, ARepeatedCallComesAtMostOnceAFrame)
{
    int rings = 0;
    // The first call is due after 0.5 s and the others every 0.01 s. Five would fit into a frame
    // of 0.05 s, yet each frame brings one. The fifth cancels the repetition from within its own
    // call.
    kitchen->Repeat("bell", 0.5, 0.01, [&] { if (++rings == 5) kitchen->CancelDelayed("bell"); });
    app.Advance(0.49);
    EXPECT_EQ(rings, 0);
    app.Frame(0.05);
    app.Frame(0.05);
    EXPECT_EQ(rings, 2);
    app.Advance(1);
    EXPECT_EQ(rings, 5);
}

TEST_F(TimeTest, ARepeatedCallKeepsTime)
{
    int rings = 0;
    kitchen->Repeat("bell", 0.25, 0.25, [&] { ++rings; });
    // A quarter of a second is 17.5 frames. Counting each interval from the frame of the last call
    // would round it up to 18 frames and give 4200 / 18 = 233 calls; counting from the time it was
    // due gives 60 / 0.25 = 240.
    app.Advance(60, 1 / 70.0); // a quarter of a second isn't a whole number of these frames
    EXPECT_EQ(rings, 240);
}

namespace
{
Task<> Sleep(double seconds, std::vector<int>* steps)
{
    co_await Milliseconds(seconds * 1000);
    steps->push_back(3);
}
}

TEST_F(TimeTest, EveryKindOfWaitEndsInTheFrameThatCompletesIt)
{
    for (const double frame : {1 / 144.0, 1 / 60.0, 1 / 50.0, 1 / 30.0, 0.1})
    {
        for (const double seconds : {0.5, 5.0, 60.0})
        {
            // The waits begin inside a frame, whose own length doesn't count. With 0.5 s and
            // frames of 0.1 s, the four frames after it bring nothing and the fifth ends every
            // wait. All durations are whole numbers of frames, so a rounding error in the summed
            // time would show as one frame too many or too few.
            kitchen->onUpdate = [&] {
                kitchen->StartRoutine(kitchen->Nap(1, seconds));
                kitchen->StartRoutine(kitchen->RealNap(2, seconds));
                Sleep(seconds, &kitchen->steps);
                kitchen->Delay("bell", seconds, [&] { kitchen->steps.push_back(4); }); };
            app.Frame(frame);
            app.Advance(seconds - frame, frame);
            EXPECT_THAT(kitchen->steps, ElementsAre()) << seconds << " s, frames of " << frame;
            app.Frame(frame);
            EXPECT_THAT(std::exchange(kitchen->steps, {}), testing::UnorderedElementsAre(1, 2, 3, 4)) << seconds << " s, frames of " << frame;
        }
    }
}

TEST_F(TimeTest, ATaskThatBeginsToWaitDuringAPauseWaitsItsWholeTime)
{
    std::vector<int> steps;
    app.SetPaused(Application::kAdvertisement, true);
    app.Advance(5);
    // Real time goes on during the pause, but the 5 s before the task began must not count for it:
    // 0.5 s paused and 0.4 s after make 0.9 s, and only the next 0.2 s complete its second.
    MainThread::Post([&] { Sleep(1, &steps); });
    app.Advance(0.5);
    app.SetPaused(Application::kAdvertisement, false);
    app.Advance(0.4);
    EXPECT_THAT(steps, ElementsAre());
    app.Advance(0.2);
    EXPECT_THAT(steps, ElementsAre(3));
}

namespace
{
Task<int> Fetch(int value)
{
    co_await Milliseconds(500);
    co_return value;
}
Task<> Collect(std::vector<int>* got)
{
    // Both fetches start here and wait side by side, so the two together take 0.5 s, not 1 s.
    const Task<int> first = Fetch(1), second = Fetch(2);
    got->push_back(co_await second);
    got->push_back(co_await first); // has finished: no further frame
    got->push_back(co_await OnWorker([] { return 3; }));
}
}

TEST_F(TimeTest, TasksWaitInRealTimeAndBelongToNoObject)
{
    std::vector<int> got;
    Time::SetScale(0);
    const Task<> all = Collect(&got);
    object->Destroy();
    app.Advance(0.45);
    EXPECT_TRUE(got.empty());
    app.Advance(0.1);
    EXPECT_THAT(got, ElementsAre(2, 1, 3));
    EXPECT_TRUE(all.IsDone());
    Time::SetScale(1);
}

TEST_F(TimeTest, ATaskThatStillWaitsEndsWithTheProgram)
{
    // The list dies at the end of the test body, before the application in the fixture, so the
    // pending task must be dropped at the end and not resumed.
    std::vector<int> got;
    Collect(&got);
}

namespace
{
struct Listener : Component
{
    std::string heard;
    Event<int>* event = nullptr;
    void Hear(int n) { heard += char('a' + n); }
    // Changes the event's list while the event is being raised: takes itself off and puts Hear on
    // instead.
    void HearOnce(int n)
    {
        heard += char('A' + n);
        event->Remove(this, &Listener::HearOnce);
        event->Add(this, &Listener::Hear);
    }
};
}

TEST_F(TimeTest, RaisingAnEventWorksOnTheListAsItWas)
{
    Event<int> event;
    event.Raise(0); // nobody
    Listener* listener = object->Add<Listener>();
    listener->event = &event;
    event.Add(listener, &Listener::HearOnce);
    event.Add(listener, &Listener::Hear);
    event.Add(listener, &Listener::Hear);
    // The Hear added during this call waits for the next one: B and two b now, then three c. One
    // Remove takes off one of the three equal entries, which leaves two d.
    event.Raise(1);
    EXPECT_EQ(listener->heard, "Bbb");
    event.Raise(2);
    EXPECT_EQ(listener->heard, "Bbbccc");
    event.Remove(listener, &Listener::Hear);
    event.Remove(listener, &Listener::HearOnce); // was never left on the list
    event.Raise(3);
    EXPECT_EQ(listener->heard, "Bbbcccdd");
}

TEST_F(TimeTest, AListenerEndsWithItsOwnerAndAnErrorInItEndsOnlyItself)
{
    Event<> event;
    int heard = 0;
    Subscription last;
    // Ends a listener whose turn is still to come and then throws. The ended one must stay silent,
    // and the error is logged without keeping the third from its call.
    const Subscription first = event.Add([&] { last.End(); throw std::runtime_error("deaf"); });
    last = event.Add([&] { heard += 100; });
    const Subscription other = event.Add([&] { ++heard; });
    { const Subscription brief = event.Add([&] { heard += 100; }); }
    LogCapture log;
    event.Raise();
    EXPECT_EQ(heard, 1);
    EXPECT_TRUE(log.Contains("deaf"));

    ResultEvent<bool> question;
    EXPECT_FALSE(question.Raise());
    const Subscription yes = question.Add([] { return false; }), no = question.Add([] { return true; });
    EXPECT_TRUE(question.Raise());
}
