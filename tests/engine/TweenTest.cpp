/*
 * Checks that tweens move an object's values over time, report their end once through Then, and
 * let go when stopped or when their target dies. A single tween reads its start value when it is
 * created, but one handed to a Sequence reads it when its turn comes. Tests set the box, create
 * tweens, advance the application and compare the box's transform and the shared counter of
 * reports.
 */
#include "engine/Application.h"
#include "engine/time/Time.h"
#include "engine/tween/Sequence.h"

using namespace Engine;
using testing::ElementsAre;
using testing::FloatNear;

namespace
{
// Awaits a tween in both kinds of coroutine: a routine, which belongs to this component, and a
// task, which belongs to nobody.
struct Waiter : Component
{
    int ended = 0;
    Routine Watch(Object* target)
    {
        co_await Tween::Scale(target, 2, 0.5f);
        ++ended;
    }
    Task<> WatchAsTask(Object* target)
    {
        co_await Tween::Scale(target, 2, 0.5f);
        ++ended;
    }
};

struct TweenTest : testing::Test
{
    Application app;
    Object* box = World::Current().Create("Box");
    int ended = 0;
    std::function<void()> count = [this] { ++ended; };

    float X() const { return box->LocalPosition().x; }
};
}

TEST_F(TweenTest, GoesFromThePresentValueToTheGivenOneAndReportsOnce)
{
    box->SetLocalPosition({2, 5, 0});
    // Half way from 2 to 4 is 3. Moving the box after the end shows that the tween no longer
    // writes to it.
    Tween::LocalPosition(box, Axis::X, 4, 1, {.ease = Ease::Linear}).Then(count);
    app.Advance(0.5);
    EXPECT_THAT(X(), FloatNear(3, 0.001f));
    app.Advance(0.5);
    EXPECT_EQ(X(), 4);
    EXPECT_EQ(ended, 1);
    box->SetLocalPosition({7, 5, 0});
    app.Advance(1);
    EXPECT_EQ(box->LocalPosition(), glm::vec3(7, 5, 0)); // it has let go
    EXPECT_EQ(ended, 1);
}

TEST_F(TweenTest, ReadsItsStartWhenCreatedEvenIfItBeginsLater)
{
    // The start is 0, read here. After 1.5 s half of the movement is done, which gives 5; a start
    // read after the delay would have been 100 and given 55.
    Tween::LocalPosition(box, {10, 0, 0}, 1, {.delay = 1, .ease = Ease::Linear});
    box->SetLocalPosition({100, 0, 0});
    app.Advance(0.9);
    EXPECT_EQ(X(), 100); // writes nothing before
    app.Advance(0.6);
    EXPECT_THAT(X(), FloatNear(5, 0.01f));
}

TEST_F(TweenTest, WithoutDurationItStillWaitsForItsDelay)
{
    Tween::Scale(box, 3, 0, {.delay = 0.5f}).Then(count);
    app.Advance(0.4);
    EXPECT_EQ(box->LocalScale().x, 1);
    app.Advance(0.1);
    EXPECT_EQ(box->LocalScale().x, 3);
    EXPECT_EQ(ended, 1);
}

TEST_F(TweenTest, StoppedOrWithoutTargetItEndsWithoutAWord)
{
    Object* other = World::Current().Create();
    const Tween stopped = Tween::Scale(box, 2, 1).Then(count);
    Tween::Scale(other, 2, 1).Then(count);
    app.Advance(0.5);
    // Stopping leaves the value where it is: no jump to the end and no report. A destroyed target
    // ends its tween just as quietly.
    Tween::StopAll(box);
    other->Destroy();
    const float scale = box->LocalScale().x;
    app.Advance(1);
    EXPECT_FALSE(stopped.IsRunning());
    EXPECT_EQ(box->LocalScale().x, scale);
    EXPECT_EQ(ended, 0);
}

TEST_F(TweenTest, ANewObjectInTheSlotOfADeadOneKeepsItsOwnTweensOnly)
{
    // The old object's tween has not ended when its successor is made. It must neither scale the
    // newcomer nor report, so the one report is that of the move.
    Tween::Scale(box, 2, 1).Then(count);
    box->DestroyImmediate();
    Object* successor = World::Current().Create();
    Tween::LocalPosition(successor, {1, 0, 0}, 1).Then(count);
    app.Advance(1);
    EXPECT_EQ(successor->LocalScale().x, 1);
    EXPECT_EQ(successor->LocalPosition().x, 1);
    EXPECT_EQ(ended, 1);
}

TEST_F(TweenTest, MayBeStoppedAndReplacedFromItsOwnCalls)
{
    std::vector<int> order;
    // The function stops the very tween that is calling it and starts another. It must not be
    // called again, and the stopped tween's report must not come, although the new one's does.
    Tween::Value(box, 0, 1, 1, [&](float) {
        order.push_back(1);
        Tween::StopAll(box);
        Tween::LocalPosition(box, {1, 0, 0}, 0).Then([&] { order.push_back(2); });
    }).Then(count);
    app.Advance(0.1);
    EXPECT_THAT(order, ElementsAre(1, 2));
    EXPECT_EQ(ended, 0);
}

TEST_F(TweenTest, AFailingCallEndsThatCallOnly)
{
    LogCapture log;
    Tween::Scale(box, 2, 0.1f).Then([] { throw std::runtime_error("torn"); });
    Tween::LocalPosition(box, {1, 0, 0}, 0.1f).Then(count);
    app.Advance(0.2);
    EXPECT_TRUE(log.Contains("torn"));
    EXPECT_EQ(ended, 1);
}

TEST_F(TweenTest, RepeatsFromTheStartOrBackAndForth)
{
    // The values are read after 0.75, 1.25, 2.75 and 3.5 s. At 1.25 s the second run is a quarter
    // done: 0.25 from the start again, or 0.75 on the way back. Two runs end after 2 s, at 1 or
    // back at 0; the endless one is at 0.5 in its fourth run and never reports.
    struct Case { int repeat; bool backAndForth; float after1, after2, after3, end; int reports; };
    for (const Case& c : {Case{2, false, 0.75f, 0.25f, 1, 1, 1}, Case{2, true, 0.75f, 0.75f, 0, 0, 1},
                          Case{TweenSettings::kForever, false, 0.75f, 0.25f, 0.75f, 0.5f, 0}})
    {
        SCOPED_TRACE(fmt::format("{} {}", c.repeat, c.backAndForth));
        ended = 0;
        box->SetLocalPosition({0, 0, 0});
        const Tween tween =
            Tween::LocalPosition(box, Axis::X, 1, 1, {.ease = Ease::Linear, .repeat = c.repeat, .backAndForth = c.backAndForth}).Then(count);
        app.Advance(0.75);
        EXPECT_THAT(X(), FloatNear(c.after1, 0.001f));
        app.Advance(0.5);
        EXPECT_THAT(X(), FloatNear(c.after2, 0.001f));
        app.Advance(1.5);
        EXPECT_THAT(X(), FloatNear(c.after3, 0.001f));
        app.Advance(0.75);
        EXPECT_THAT(X(), FloatNear(c.end, 0.001f));
        EXPECT_EQ(ended, c.reports);
        tween.Stop();
    }
}

TEST_F(TweenTest, RealTimeGoesOnWhenTheGameStandsStill)
{
    Time::SetScale(0);
    Tween::LocalPosition(box, {1, 0, 0}, 1);
    Tween::Scale(box, 2, 1, {.realTime = true});
    app.Advance(1);
    EXPECT_EQ(X(), 0);
    EXPECT_EQ(box->LocalScale().x, 2);
}

TEST_F(TweenTest, PunchesInARowNeverAddUp)
{
    float most = 0;
    for (int i = 0; i < 5; ++i)
    {
        // Each punch is cut off after three frames, while the box is swollen. If the next took
        // that size for its rest, five in a row would grow past 1.1 and not come back to 1.
        Tween::StopAll(box);
        Tween::PunchScale(box, glm::vec3(0.1f), 0.3f);
        for (int frame = 0; frame < 3; ++frame)
        {
            app.Frame(1 / 60.0);
            most = std::max(most, box->LocalScale().x);
        }
    }
    EXPECT_THAT(most, testing::AllOf(testing::Gt(1.05f), testing::Lt(1.1f)));
    app.Advance(0.3);
    EXPECT_THAT(box->LocalScale().x, FloatNear(1, 1e-6f));
}

TEST_F(TweenTest, PunchesThatOverlapComeToRestWhereTheFirstBegan)
{
    // Each punch lasts 0.4 s and the next begins after 0.1 s, so up to four overlap and all but
    // the first begin on a scale that is already disturbed.
    for (int i = 0; i < 5; ++i)
    {
        Tween::PunchScale(box, {0.12f, -0.1f, 0.12f}, 0.4f, {.frequency = 4});
        app.Advance(0.1);
    }
    app.Advance(0.5);
    EXPECT_THAT(box->LocalScale().x, FloatNear(1, 1e-6f));
    EXPECT_THAT(box->LocalScale().y, FloatNear(1, 1e-6f));
}

TEST_F(TweenTest, TurnsTheShorterWayAndWholeTurnsOnRequest)
{
    // From 350 to 10 degrees the shorter way is 20 degrees through 0, so half way the box looks
    // straight ahead. Turn takes its angle literally: a quarter of 360 added to 10 is 100, and the
    // end looks like the beginning.
    box->SetLocalEuler({0, 350, 0});
    Tween::LocalRotation(box, {0, 10, 0}, 1, {.ease = Ease::Linear});
    app.Advance(0.5);
    EXPECT_THAT(box->Forward().x, FloatNear(0, 0.01f));
    app.Advance(0.5);
    EXPECT_THAT(box->LocalEuler().y, FloatNear(10, 0.01f));
    Tween::Turn(box, {0, 360, 0}, 1, {.ease = Ease::Linear});
    app.Advance(0.25);
    EXPECT_THAT(box->LocalEuler().y, FloatNear(100, 0.1f));
    app.Advance(0.75);
    EXPECT_THAT(box->LocalEuler().y, FloatNear(10, 0.01f));
}

TEST_F(TweenTest, RoutinesAndTasksGoOnWhenItHasEndedOrWasStopped)
{
    Waiter* waiter = box->Add<Waiter>();
    Object* other = World::Current().Create();
    waiter->StartRoutine(waiter->Watch(box));
    waiter->WatchAsTask(box);
    waiter->StartRoutine(waiter->Watch(other));
    waiter->WatchAsTask(other);
    app.Advance(0.4);
    EXPECT_EQ(waiter->ended, 0);
    // Stopping also wakes those who wait, so both watchers of this object go on within 0.05 s. The
    // tweens on the box run their full 0.5 s and wake the other two.
    Tween::StopAll(other);
    app.Advance(0.05);
    EXPECT_EQ(waiter->ended, 2);
    app.Advance(0.1);
    EXPECT_EQ(waiter->ended, 4);
}

TEST_F(TweenTest, ASequenceReadsEachStartWhenItsTurnHasCome)
{
    // Both tweens are created while the scale is 1. After 1.5 s the second is half way from 3 to
    // 0, which is 1.5; with its start read here it would be at 0.5. The count comes only after the
    // wait, at 3 s.
    Sequence(box)
        .Then(Tween::Scale(box, 3, 1, {.ease = Ease::Linear}))
        .Then(Tween::Scale(box, 0, 1, {.ease = Ease::Linear}))
        .Wait(1).Then(count);
    app.Advance(1.5);
    EXPECT_THAT(box->LocalScale().x, FloatNear(1.5f, 0.01f));
    app.Advance(1.4);
    EXPECT_EQ(box->LocalScale().x, 0);
    EXPECT_EQ(ended, 0);
    app.Advance(0.2);
    EXPECT_EQ(ended, 1);
}

TEST(EaseTest, EveryCurveLeadsFromStartToEndAndFavoursItsSide)
{
    // In curves are behind at half time and out curves ahead. Only the ends are held to 0 and 1,
    // since a curve may leave that range between them, as OutBack does.
    const auto check = [](EaseFunction in, EaseFunction out, EaseFunction both) {
        for (EaseFunction f : {in, out, both})
        {
            EXPECT_NEAR(f(0), 0, 1e-5f);
            EXPECT_NEAR(f(1), 1, 1e-5f);
        }
        EXPECT_LT(in(0.5f), 0.4f);
        EXPECT_GT(out(0.5f), 0.6f);
        EXPECT_NEAR(both(0.5f), 0.5f, 1e-5f);
    };
    check(Ease::InSine, Ease::OutSine, Ease::InOutSine);
    check(Ease::InQuad, Ease::OutQuad, Ease::InOutQuad);
    check(Ease::InCubic, Ease::OutCubic, Ease::Halves<Ease::InCubic>);
    check(Ease::InBack, Ease::OutBack, Ease::Halves<Ease::InBack>);
    check(Ease::InBounce, Ease::OutBounce, Ease::Halves<Ease::InBounce>);
    EXPECT_GT(Ease::OutBack(0.7f), 1.05f);
}
