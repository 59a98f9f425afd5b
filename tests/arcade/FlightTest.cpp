/*
 * Flies the flyer rules without a world or a machine, tick by tick, and runs most tests once per
 * craft. Fly lets a Pilot decide on each tick whether to jump, and adds up the points that Step
 * returns. A default Pilot has no delay and no error, so he shows what is possible; kBeginner
 * shows what is likely.
 */
#include "tests/arcade/Players.h"
#include <gtest/gtest.h>
#include <set>

namespace Marrowby
{
namespace
{
constexpr float kTick = 1 / 60.0f;

struct FlightTest : testing::TestWithParam<Craft>
{
    /// Returns how long he lasted.
    float Fly(Pilot pilot, float longest, const std::function<void()>& eachTick = [] {})
    {
        // Starts afresh, so one test can fly many times. The hook runs after the step and sees its
        // score already added.
        flight.Reset();
        flight.Jump();
        score = 0;
        float seconds = 0;
        for (; seconds < longest && !flight.HasCrashed(); seconds += kTick)
        {
            if (pilot.Presses(flight, kTick)) flight.Jump();
            score += flight.Step(kTick);
            eachTick();
        }
        return seconds;
    }

    Flight flight{GetParam()};
    int score = 0;
};
INSTANTIATE_TEST_SUITE_P(Crafts, FlightTest, testing::Values(Craft::Plane, Craft::Sleigh));

TEST_P(FlightTest, AHopIsTheSameAt30And120PicturesASecondAndEndsOnTheGround)
{
    for (const int rate : {30, 120})
    {
        flight.Reset();
        flight.Jump();
        // Half a second at either rate, 15 or 60 frames. The ground is then reached between 0.83
        // and 0.85 s after the jump.
        for (int frame = 0; frame < rate / 2; ++frame) flight.Step(1 / float(rate));
        EXPECT_NEAR(flight.Height(), 0.02f, 1e-4);
        EXPECT_NEAR(flight.Pipes()[0].x, 0.4f, 1e-4);
        flight.Step(0.33f);
        EXPECT_FALSE(flight.HasCrashed());
        flight.Step(0.02f);
        EXPECT_TRUE(flight.HasCrashed());
    }
}

TEST_P(FlightTest, NobodyFliesOverAPipe)
{
    // Jumping on every tick keeps the craft as high as it gets, and the first pipe still stops it:
    // at 0.2 a second, the pipe that was at 0.4 after half a second is then near -0.11.
    EXPECT_NEAR(Fly({}, 10, [&] { flight.Jump(); }), 3.07f, 0.05f);
    EXPECT_EQ(score, 0);
}

TEST_P(FlightTest, ItGetsFasterAndLivelierWithTheScoreButStaysPassableAndBeginsGentlyAgain)
{
    std::set<PipeMotion> motions;
    float speed = 0;
    const float lasted = Fly({}, 100, [&] {
        for (const Pipe& pipe : flight.Pipes())
        {
            motions.insert(pipe.motion);
            // Pipes stand still below 8 points, and none squeezes below 16.
            ASSERT_TRUE(score >= 8 || pipe.motion == PipeMotion::None);
            ASSERT_TRUE(score >= 16 || pipe.motion != PipeMotion::Squeeze);
            ASSERT_GT(pipe.Bottom(), Flight::kGround);
        }
        // Exchange hands back the speed of the tick before and keeps the present one, so this
        // fails as soon as the craft gets slower.
        ASSERT_GE(flight.Speed(), std::exchange(speed, flight.Speed())); });
    EXPECT_GE(lasted, 100);
    EXPECT_EQ(motions.size(), 3u);
    EXPECT_GT(speed, 0.36f);

    Fly({}, 5);
    EXPECT_FLOAT_EQ(flight.Speed(), 0.2f);
    EXPECT_EQ(score, 1);
    for (const Pipe& pipe : flight.Pipes()) EXPECT_EQ(pipe.motion, PipeMotion::None);
}

TEST_P(FlightTest, ABeginnerLasts20SecondsInHalfOfHisTriesButNotForEver)
{
    std::vector<float> tries;
    for (int i = 0; i < 40; ++i) tries.push_back(Fly({kBeginner}, 200));
    std::ranges::sort(tries);
    EXPECT_GE(tries[19], 20);
    EXPECT_LT(tries[19], 90);
}

TEST_P(FlightTest, HoppingAtOneHeightWithClosedEyesEndsAtTheFirstSqueezes)
{
    for (float height = -0.1f; height < 0.06f; height += 0.01f)
    {
        float seconds = 0;
        for (flight.Reset(); seconds < 200 && !flight.HasCrashed(); seconds += kTick)
        {
            // Takes no notice of the pipes and jumps whenever the craft sinks below the chosen
            // height.
            if (flight.Height() < height) flight.Jump();
            flight.Step(kTick);
        }
        EXPECT_LT(seconds, 100) << height;
    }
}

TEST(SleighFlightTest, NoObstacleLooksLikeTheOneBeforeAlsoAcrossRuns)
{
    Flight flight(Craft::Sleigh);
    // One element with the value 4, not four elements: the very first obstacle must differ from it
    // too. The same Flight is reset between runs, so the last obstacle of one run is compared with
    // the first of the next.
    std::vector<int> variants{4};
    for (int run = 0; run < 50; ++run, flight.Reset())
        for (const Pipe& pipe : flight.Pipes()) variants.push_back(pipe.variant);
    EXPECT_EQ(std::ranges::adjacent_find(variants), variants.end());
    EXPECT_EQ(std::set(variants.begin(), variants.end()).size(), 7u);
}
}
}
