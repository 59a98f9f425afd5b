/*
 * Plays the yard across the street: who gets in at which level, how long a press makes which
 * throw, what counts as a goal, and how a lost ball returns. Stand puts the player straight into a
 * place, so the tests of throwing need no level; those that walk in call ReachLevel first. Goals
 * are counted by the sound names in `heard`, streaks and records by the ball itself. Most throws
 * go through Shoot, which fetches the ball anew each time.
 */
#include "game/models/street/StoreParts.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/play/LevelUpPanelHandler.h"
#include "game/play/UIManager.h"
#include "game/play/hands/UIVirtualActionButton.h"
#include "tests/arcade/Court.h"
#include "tests/arcade/Players.h"
#include "tests/texts/Words.h"

namespace Marrowby
{
namespace
{
using Engine::Key;
using testing::Contains;
using PlayYard::kBallPlace, PlayYard::kBelowRim, PlayYard::kBooth, PlayYard::kCourt, PlayYard::kThrowLine;

struct BasketballTest : CourtWorld
{
    static void ReachLevel(int level)
    {
        // The level is set before the check that opens things by it. PlayerLevelUp is not raised
        // here; the test that needs the notice does so itself.
        Prefs::SetUserLevel(level);
        UIManager::Get().CheckAndEnableBasketBall();
    }
    bool CanEnter(const Places::Area& corner)
    {
        // Starts in front of the corner and walks 3 m towards it, so a closed shutter keeps him
        // out. Afterwards he stands wherever he got to.
        Stand({corner.Centre().x, 0, -12});
        world.WalkStraight({corner.Centre().x, 0, -15});
        return corner.Contains(world.At());
    }
    bool IsBallBack() { return world.AdvanceUntil([] { return glm::distance(BallAt(), kBallPlace) < 0.3f; }, 8); }
    static bool IsInHand() { return InteractionSystem::Get().BallInHand(); }
};

TEST_F(BasketballTest, TheCourtOpensAtLevel5AndTheBoothAt7AndTheirShuttersWaitToBeSeen)
{
    const Engine::Object& shutter = *Engine::World::Current().Find<StoreParts>()->basketBallShutter;
    ReachLevel(4);
    EXPECT_FALSE(CanEnter(kCourt));
    // Turned away from the court, so that the shutter is out of sight. It has to keep its full
    // height of 1 while the notice is shown, and roll up once he faces it below.
    Stand({0, 0, 0}, 0);
    ReachLevel(5);
    LevelUpPanelHandler::PlayerLevelUp.Raise();
    world.Advance(1);
    EXPECT_THAT(Engine::ShownTexts(), Contains("CourtOpened"_text));
    EXPECT_EQ(shutter.LocalScale().y, 1);
    Stand({-2, 0, -4});
    world.Advance(1.5);
    EXPECT_LT(shutter.LocalScale().y, 0.1f);
    EXPECT_TRUE(CanEnter(kCourt));
    ReachLevel(6);
    EXPECT_FALSE(CanEnter(kBooth));
    ReachLevel(7);
    EXPECT_TRUE(CanEnter(kBooth));
}

TEST_F(BasketballTest, AMachineOfTheBoothIsPlayedButNotCarriedOff)
{
    ReachLevel(7);
    Stand(kBooth.Centre() + glm::vec3(0.8f, 0, 1), 180, 10);
    // The machine in view is taken over by hand, so that Await and Leave work on it as they do
    // elsewhere. If something else is in view, the cast gives null and the test stops.
    machine = dynamic_cast<ArcadeMachineAsset*>(InteractionSystem::Get().interactionInView.Get());
    ASSERT_TRUE(machine);
    world.Touch(machine->Owner()->ToWorld({0, 1.3f, 0}), 2);
    EXPECT_FALSE(InteractionSystem::Get().interactionPicked);
    Press();
    Await(ArcadeState::StartScreen);
    Leave();
    world.WalkStraight({kBooth.Centre().x, 0, -12});
    EXPECT_FALSE(kBooth.Contains(world.At()));
}

TEST_F(BasketballTest, GoalsInARowCountUntilAMissComesDownAndTheBestIsStoredAtOnce)
{
    // A miss without a streak is silent: of the two misses in this test, only the one that ends
    // the streak of 2 is heard as lost.
    Shoot(kAtTheFeet);
    Shoot(kAtTheRim);
    Shoot(kAtTheRim);
    world.Advance(4);
    EXPECT_EQ(TheBall().Streak(), 2);
    // Read before the miss, since the best must be stored while the streak still runs.
    EXPECT_EQ(Engine::Preferences::GetInt("BasketBallHighScore"), 2);
    Shoot(kAtTheFeet);
    EXPECT_EQ(TheBall().Streak(), 0);
    EXPECT_EQ(std::ranges::count(heard, "Ball_StreakLost"), 1);
    Shoot(kAtTheRim);
    EXPECT_EQ(TheBall().Streak(), 1);
    EXPECT_EQ(Basketball::HighScore(), 2);
}

TEST_F(BasketballTest, AThrowGrowsFrom6To8MetresASecondIn3Seconds)
{
    // The speed is 6 + 2 * press / 3, at most 8: 0.2 s gives 6.13, 1.5 s gives 7, and 5 s stays at
    // 8.
    for (const auto& [press, speed] : {std::pair(0.2, 6.13f), {1.5, 7.0f}, {5.0, 8.0f}})
    {
        TakeBall(1);
        ASSERT_TRUE(IsInHand()) << "a slow press only takes it";
        Stand(kThrowLine, 180, 0);
        world.Strike(Key::E, press);
        const glm::vec3 velocity = TheBall().Get<Engine::RigidBody>()->Velocity();
        // A level look throws at 45 degrees, so forward and upward speed are each the whole times
        // the root of one half: 7 gives about 4.95.
        EXPECT_NEAR(-velocity.z, speed * std::sqrt(0.5f), 0.03f) << press;
        EXPECT_NEAR(velocity.y, -velocity.z, 0.4f);
        world.Advance(3);
    }
}

TEST_F(BasketballTest, TheRingClosesAsTheThrowGrowsAndAFullOneIsAFullThrow)
{
    const Engine::Image& ring = *UIManager::Get().holdFill;
    TakeBall();
    Stand(kThrowLine);
    // Pressed and released separately, because the ring has to be read while the key is down.
    // After 1.5 of 3 seconds it is half full, and after 3.1 it stays at 1.
    Engine::Input::Current().Press(Key::E);
    world.Advance(1.5);
    EXPECT_NEAR(ring.Fill(), 0.5f, 0.03f);
    world.Advance(1.6);
    EXPECT_EQ(ring.Fill(), 1);
    Engine::Input::Current().Release(Key::E);
    world.Advance(0.1);
    EXPECT_EQ(ring.Fill(), 0);
}

TEST_F(BasketballTest, HalfOfTheShortThrowsFromTheLineScore)
{
    using Engine::Random::Float;
    for (int i = 0; i < 160; ++i) // with fewer, luck decides
    {
        const float pitch = Float(-20, -2), yaw = Float(176, 184), press = Float(0.05f, 0.4f);
        Shoot(pitch, yaw, press, Float(-0.25f, 0.25f));
    }
    const auto goals = std::ranges::count(heard, "Ball_Goal");
    // 48 and 112 are 30 and 70 percent of the 160 throws, which leaves room for luck around one
    // half.
    EXPECT_GE(goals, 48);
    EXPECT_LE(goals, 112);
}

/// All know how to throw: a little above the rim, and held for a second. Luck matters more than the difference between neighbours, so each
/// player is compared with the next but one.
TEST_F(BasketballTest, OfFivePlayersWhoAimsClearlyBetterScoresMore)
{
    constexpr int kThrows = 100;
    std::vector<float> misses(kThrows * 3); // the same for all, except for how sloppy they are
    for (float& miss : misses) miss = Engine::Random::Float(-1, 1);
    std::vector<long> goals;
    for (const Skill& skill : kPlayers)
    {
        // Each player starts again at the first miss, so all get the same luck, scaled by their
        // sloppiness.
        auto next = misses.begin();
        const auto miss = [&](float most) { return most * skill.sloppiness * *next++; };
        heard.clear();
        // The worst player, at 0.15, is off by up to 12 degrees in pitch, 9 in yaw and 0.9 s in
        // the press, which still leaves 0.1 s; the best, at 0.03, by a fifth of that.
        for (int thrown = 0; thrown < kThrows; ++thrown) Shoot(-14 + miss(80), 180 + miss(60), 1 + miss(6));
        goals.push_back(std::ranges::count(heard, "Ball_Goal"));
        if (goals.size() > 2) EXPECT_GT(goals.back(), goals.end()[-3]) << testing::PrintToString(goals);
    }
}

TEST_F(BasketballTest, UpThroughTheRimAndBackIsNoGoal)
{
    TheBall().Owner()->SetPosition(kBelowRim + glm::vec3(0, 1.5f, 0));
    TheBall().Get<Engine::RigidBody>()->SetVelocity({0, 6, 0});
    // The ball must really get above 3 m, or the missing goal would prove nothing. A goal would
    // show in the record, which is stored at once.
    EXPECT_TRUE(world.AdvanceUntil([] { return BallAt().y > 3; }, 1));
    world.Advance(3);
    EXPECT_EQ(Basketball::HighScore(), 0);
}

TEST_F(BasketballTest, ABallThatIsThrownOutCarriedOutOrStuckComesBack)
{
    ReachLevel(5);
    TakeBall();
    // Yaw 0 turns his back on the hoop, so the throw goes out towards the street.
    Stand(kThrowLine + glm::vec3(0, 0, 2), 0, 25);
    Press();
    EXPECT_TRUE(world.AdvanceUntil([] { return TheBall().isBasketballinRespawnPhase; }, 1));
    EXPECT_TRUE(IsBallBack());

    TakeBall();
    world.WalkStraight({kThrowLine.x, 0, -12});
    EXPECT_TRUE(IsBallBack());
    EXPECT_FALSE(IsInHand());
    EXPECT_FALSE(InteractionSystem::Get().interactionPicked);

    TheBall().Owner()->SetPosition({kCourt.left + 0.15f, 3.83f, -18}); // on the wall
    // Without speed the ball could lie on the wall for ever, so it has to come back without
    // anybody touching it.
    TheBall().Get<Engine::RigidBody>()->SetVelocity({0, 0, 0});
    EXPECT_TRUE(IsBallBack());
}

TEST_F(BasketballTest, AThrowWithTheNoseAtAWallStaysInTheCourt)
{
    TakeBall();
    Stand({kCourt.left + 0.62f, 0, -18}, -90, 10);
    Press();
    // Makes sure that the ball has left the hand, as otherwise the check below would pass without
    // a throw.
    EXPECT_FALSE(IsInHand());
    EXPECT_FALSE(world.AdvanceUntil([] { return BallAt().x < kCourt.left + 0.3f; }, 2));
}
}
}
