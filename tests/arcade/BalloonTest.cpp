/*
 * Tests the balloon game at two levels. The first tests step a bare BalloonSpawner by hand, in
 * short ticks, and pop at positions; the later ones play it inside its machine, where time passes
 * with the world and pops come from touches. Both aim at what Highest finds, and a balloon's
 * position serves unchanged as the place to touch. Inside the machine the rules are only read, so
 * hearts, toys and score show whether the machine follows them.
 */
#include "engine/storage/Preferences.h"
#include "engine/visual/Camera.h"
#include "engine/visual/ModelBounds.h"
#include "game/arcade/balloons/LovePopArcade.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "tests/arcade/Arcade.h"
#include "tests/arcade/Players.h"

namespace Marrowby
{
namespace
{
/// Pops all others on the way.
Balloon AwaitBalloon(BalloonSpawner& game, BalloonKind kind)
{
    while (true)
    {
        // Penalties are looked for apart from the others and are not popped here, so waiting costs
        // no heart that way. The pops of the others do count towards the difficulty.
        game.CustomUpdate(0.02f);
        if (const auto penalty = Highest(game, true); penalty && kind == BalloonKind::Penalty) return *penalty;
        const auto other = Highest(game, false);
        if (other && other->kind == kind) return *other;
        if (other) game.Pop(other->at);
    }
}

TEST(BalloonRulesTest, ADrawChoosesTheKindByTheSharesOfItsStep)
{
    using enum BalloonKind;
    // Draws on both sides of a border pin it down: at step 0 Normal goes up to 80, Bonus from 81
    // to 90, and Penalty starts at 91. Step 12 still has Normal at 40 and Bonus at 70, as the
    // shares stop moving at step 10.
    constexpr struct { int step, draw; BalloonKind kind; } kCases[] = {
        {0, 80, Normal}, {0, 81, Bonus}, {0, 90, Bonus}, {0, 91, Penalty}, {2, 72, Normal},   {2, 73, Bonus},
        {2, 87, Penalty}, {10, 41, Bonus}, {10, 71, Penalty}, {12, 40, Normal}, {12, 70, Bonus}};
    for (const auto& [step, draw, kind] : kCases) EXPECT_EQ(BalloonDifficulty::AtStep(step).KindOf(draw), kind) << step << " " << draw;
}

TEST(BalloonRulesTest, EveryTenthPopMakesItHarderWhateverItScoresAndPenaltiesThatLeaveCostNothing)
{
    BalloonSpawner game;
    int pops = 0, points = 0;
    while (pops < 120)
    {
        game.CustomUpdate(0.02f);
        const auto balloon = Highest(game, false);
        if (!balloon) continue;
        points += game.Pop(balloon->at)->Points();
        // Whole division makes the steps: the 9th pop leaves 80, the 10th gives 80 - 1 * 4 = 76,
        // and from the 100th on it stays at 40. The count goes up inside the check, once per pop.
        ASSERT_EQ(game.Difficulty().normalSpawnProb, std::max(80 - ++pops / 10 * 4, 40));
    }
    // With 1 point for a normal balloon and 2 for a bonus, 120 pops exceed 140 points once more
    // than 20 of them were bonuses.
    EXPECT_GT(points, 140);
    EXPECT_EQ(game.Hearts(), 3);
    EXPECT_LT(game.Balloons().size(), 10u);
    EXPECT_FLOAT_EQ(game.Difficulty().speed, 0.36f);

    const Balloon penalty = AwaitBalloon(game, BalloonKind::Penalty);
    // A tap 0.07 above the centre misses and leaves the balloon there, so the next one, 0.04
    // above, can hit it. That hit takes a heart and gives no points.
    EXPECT_FALSE(game.Pop(penalty.at + glm::vec2(0, 0.07f)));
    EXPECT_EQ(game.Pop(penalty.at + glm::vec2(0, 0.04f))->Points(), 0);
    EXPECT_EQ(game.Hearts(), 2);
    game.ResetSettings();
    EXPECT_EQ(game.Hearts(), 3);
    EXPECT_FLOAT_EQ(game.Difficulty().speed, 0.12f);
}

TEST(BalloonRulesTest, LeftAloneARunIsAsLongAt30AsAt120PicturesASecond)
{
    const auto lasts = [](uint32_t run, float frame) {
        // The same seed at both rates gives both runs the same draws, so a difference in length
        // can come only from the length of the frames. The limit of 30 seconds ends a run that
        // would not end by itself.
        Engine::Random::Seed(run);
        float seconds = 0;
        for (BalloonSpawner game; game.Hearts() > 0 && seconds < 30; seconds += frame) game.CustomUpdate(frame);
        return seconds; };
    for (uint32_t run = 0; run < 20; ++run)
    {
        EXPECT_LT(lasts(run, 1 / 30.0f), 20);
        EXPECT_NEAR(lasts(run, 1 / 30.0f), lasts(run, 1 / 120.0f), 0.07f);
    }
}

/// He taps where the balloon was 0.3 s ago, give or take 3 cm, and needs as long again to find the next.
TEST(BalloonRulesTest, HalfOfABeginnersTriesLast20SecondsAndNoneForEver)
{
    std::vector<float> tries(10);
    for (float& seconds : tries)
        for (BalloonSpawner game; game.Hearts() > 0 && seconds < 300; seconds += 0.6f)
        {
            for (int i = 0; i < 15; ++i) game.CustomUpdate(0.02f);
            const auto seen = Highest(game, false);
            for (int i = 0; i < 15; ++i) game.CustomUpdate(0.02f);
            // At the first speed, 0.12, a balloon rises about 0.036 in those 0.3 s, so taps from 0
            // to 0.06 above the old place fall around it. At 0.36 it rises 0.108, and they come
            // too low.
            if (seen) game.Pop(seen->at + glm::vec2(Engine::Random::Float(-0.03f, 0.03f), Engine::Random::Float(0, 0.06f)));
        }
    std::ranges::sort(tries);
    // Sorted, index 5 is the sixth of ten, so at least five tries reached 20 seconds; index 9 is
    // the longest.
    EXPECT_GE(tries[5], 20) << testing::PrintToString(tries);
    EXPECT_LT(tries[9], 120);
}

struct LovePopTest : ArcadeWorld
{
    const BalloonSpawner& Rules() const { return dynamic_cast<LovePopArcade&>(machine->Game()).Rules(); }
    Balloon Next()
    {
        // Penalties don't count here. If nothing suitable comes within 10 seconds, value() throws
        // and the test fails.
        world.AdvanceUntil([&] { return Highest(Rules(), false).has_value(); }, 10);
        return Highest(Rules(), false).value();
    }
    size_t ToysShown() const { return machine->Game().Owner()->FindChild("Balloons")->ChildCount(); }
    long HeartsShown() const
    {
        return std::ranges::count_if(machine->Game().Owner()->FindChild("Lives")->Children(), [](const Engine::Object* toy) {
            return toy->name == "Heart" && toy->IsActiveInHierarchy(); });
    }
};

TEST_F(LovePopTest, WhoStandsAtTheMachineSeesTheThreeKindsBelowItsPrice)
{
    StepUpTo(ArcadeMachineType::LovePop);
    Leave();
    // Compares heights as the live camera sees them, not in the world, because the view decides
    // what appears below what.
    const auto heightInView = [](const Engine::Object& part, float y) {
        return Engine::Camera::Live()->WorldToViewport(part.ToWorld({0, y, Engine::LocalBoundsOf(part).low.z})).y; };
    const Engine::Object &screen = *machine->Game().Owner(), &kinds = *screen.FindChild("Legend"), &price = *screen.FindChild("Invitation");
    EXPECT_LT(heightInView(kinds, Engine::LocalBoundsOf(kinds).high.y), heightInView(price, Engine::LocalBoundsOf(price).low.y));
}

TEST_F(LovePopTest, FingersScoreUntilThreeHeartsAreGoneAndTheNextRunHasThemAgain)
{
    StepUpTo(ArcadeMachineType::LovePop);
    EXPECT_EQ(HeartsShown(), 0);
    Pay();
    EXPECT_EQ(HeartsShown(), 3);
    // Starts the run without scoring, so the count below begins at 0. Twelve pops also go past the
    // tenth, where the game gets harder.
    TouchScreen({0, 0});
    int score = 0;
    for (int i = 0; i < 12; ++i)
    {
        const Balloon balloon = Next();
        score += balloon.kind == BalloonKind::Bonus ? 2 : 1;
        TouchScreen(balloon.at);
        ASSERT_EQ(machine->Score(), score);
    }
    // Nobody taps any more, so balloons that leave take the hearts one after another.
    EXPECT_TRUE(world.AdvanceUntil([&] { return HeartsShown() == 2; }, 10));
    Await(ArcadeState::GameOver);
    EXPECT_EQ(HeartsShown(), 0);
    EXPECT_EQ(ToysShown(), 0u);
    EXPECT_EQ(std::ranges::count(heard, "Arcade_LovePop_GameOver"), 1);
    EXPECT_EQ(Engine::Preferences::GetInt("LovePopHighScore"), score);
    Pay();
    EXPECT_EQ(HeartsShown(), 3);
}

TEST_F(LovePopTest, InAPauseBalloonsNeitherRiseNorPopAndHomeGivesTheRunUp)
{
    BeginRun(ArcadeMachineType::LovePop);
    TouchScreen(Next().at);
    // Another balloon has to be in view before the pause, since none rises into view during it.
    Next();
    world.Strike(Engine::Key::P);
    const int score = machine->Score();
    const Balloon balloon = Next();
    world.Advance(5);
    TouchScreen(balloon.at);
    EXPECT_EQ(Next().at, balloon.at);
    EXPECT_EQ(machine->Score(), score);

    Engine::Tap("Home");
    Await(ArcadeState::StartScreen);
    EXPECT_EQ(machine->HighScore(), score);
    EXPECT_EQ(HeartsShown(), 0);
    EXPECT_EQ(ToysShown(), 0u);
    EXPECT_EQ(Prefs::UserCash(), 80);
}
}
}
