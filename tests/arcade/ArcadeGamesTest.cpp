/*
 * Plays the arcade's flying and snake games through simulated keys, touches and swipes, and checks
 * their rules, score, sounds and pauses. ArcadeWorld walks the player up to a machine and pays;
 * the helpers here then steer the run frame by frame. Waits are bounded in simulated time, so a
 * state that doesn't come fails the test.
 */
#include "engine/time/Time.h"
#include "engine/visual/Screen.h"
#include "game/arcade/flyers/FlyerArcade.h"
#include "game/arcade/snake/ZodiacSnakeArcade.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "tests/arcade/Arcade.h"
#include "tests/arcade/Players.h"

namespace Marrowby
{
namespace
{
using Engine::Key;
using testing::Contains;

struct ArcadeGamesTest : ArcadeWorld
{
    // The cast to a reference throws if the machine runs another game, so call this only after
    // stepping up to a flyer.
    const Flight& TheFlight() const { return dynamic_cast<FlyerArcade&>(machine->Game()).Rules(); }
    const Snake& TheSnake() const { return dynamic_cast<ZodiacSnakeArcade&>(machine->Game()).Rules(); }

    // Ends at the score or when the run is over, whichever comes first, so callers have to check
    // the score themselves. Afterwards nobody presses, and the craft is left to crash.
    void FlyUntilScore(int score, const std::function<void()>& press)
    {
        Pilot pilot;
        while (machine->State() == ArcadeState::Playing && machine->Score() < score)
        {
            if (pilot.Presses(TheFlight(), float(TestWorld::kFrame))) press();
            world.Frame();
        }
    }
    void Swipe(const glm::vec2& way)
    {
        const glm::vec2 corner = Engine::Screen::Units() * 0.12f;
        Engine::Input::Current().PointerDown(0, corner);
        world.Frame();
        Engine::Input::Current().PointerMove(0, corner + way);
        // The finger moves and lifts within one frame, so the game has to recognise a swipe from a
        // single step.
        Engine::Input::Current().PointerUp(0);
        world.Frame();
    }
};

// The high score is read while the craft is still dying, before the game is over: leaving at that
// moment must not lose it.
TEST_F(ArcadeGamesTest, AFlyerIsFlownByKeyOrFingerAndItsScoreIsKeptBeforeTheCrashIsOver)
{
    const std::pair<ArcadeMachineType, std::function<void()>> kCases[] = {
        {ArcadeMachineType::FlappyPlane, [&] { world.Strike(Key::Space, 0.02); }},
        {ArcadeMachineType::SantaFlight, [&] { TouchScreen({0, 0}); }}};
    for (const auto& [type, press] : kCases)
    {
        BeginRun(type);
        FlyUntilScore(3, press);
        EXPECT_THAT(Engine::ShownTexts(), Contains("3"));
        ASSERT_TRUE(world.AdvanceUntil([&] { return machine->State() == ArcadeState::Dying; }, 2));
        EXPECT_EQ(machine->HighScore(), 3);
        Await(ArcadeState::GameOver, 1.1);
        Leave();
    }
}

TEST_F(ArcadeGamesTest, TheSleighGreetsNowAndThenAndItsPresentsDontPileUp)
{
    StepUpTo(ArcadeMachineType::SantaFlight);
    const Engine::Object& screen = *machine->Game().Owner();
    const size_t scenery = screen.ChildCount();
    Pay();
    world.Strike(Key::Space, 0.02);
    FlyUntilScore(10, [&] { world.Strike(Key::Space, 0.02); });
    const auto hops = std::ranges::count(heard, "Arcade_Flappy_Jump");
    const auto greetings = std::ranges::count_if(heard, [](const std::string& name) { return name.starts_with("Arcade_Santa"); });
    EXPECT_GE(greetings, 1);
    // At most one greeting for ten hops, rounded down: 25 hops allow 2.
    EXPECT_LE(greetings, hops / 10);
    EXPECT_GT(screen.ChildCount(), scenery + 2);
    // Presents are children of the screen, so a count that stays below 25 extra shows that old
    // ones are removed.
    EXPECT_LT(screen.ChildCount(), scenery + 25);
    Await(ArcadeState::GameOver);
    Pay();
    // A new game clears what the last run left behind.
    EXPECT_EQ(screen.ChildCount(), scenery);
}

TEST_F(ArcadeGamesTest, APauseHoldsTheCraftInTheAirWhileTheStoreGoesOn)
{
    BeginRun(ArcadeMachineType::FlappyPlane);
    world.Strike(Key::P);
    const float height = TheFlight().Height(), rise = TheFlight().Rise();
    const double since = Engine::Time::Now();
    // A touch on the machine's screen during the pause must not move the craft.
    TouchScreen({0.3f, 0.1f});
    world.Advance(3);
    EXPECT_GT(Engine::Time::Now(), since + 3);
    world.Strike(Key::Space, 0.02);
    // The press that follows the pause must neither lift the craft nor let it drop. Without
    // further presses it then has to crash within 2 seconds.
    EXPECT_EQ(TheFlight().Height(), height);
    EXPECT_EQ(TheFlight().Rise(), rise);
    Await(ArcadeState::Dying, 2);
}

TEST_F(ArcadeGamesTest, TheSnakeTurnsByArrowsLettersAndSwipesAndItsPauseStopsTheStore)
{
    const auto heads = [&](const Snake::Cell& way) { return world.AdvanceUntil([&] { return TheSnake().Direction() == way; }, 0.5); };
    StepUpTo(ArcadeMachineType::ZodiacSnake);
    Pay();
    world.Strike(Key::Up, 0.02); // also begins the run
    EXPECT_TRUE(heads({0, 1}));
    world.Strike(Key::D, 0.02);
    EXPECT_TRUE(heads({1, 0}));
    // The swipe is slightly slanted; its longer part, 80 down against 10 to the right, decides the
    // way.
    Swipe({10, -80});
    EXPECT_TRUE(heads({0, -1}));

    Engine::Tap("Pause");
    world.Advance(0.5);
    const double since = Engine::Time::Now();
    // Swiped during the pause, this turn must be kept and carried out after resuming.
    Swipe({-80, 0});
    world.Advance(3);
    EXPECT_EQ(Engine::Time::Now(), since);
    Engine::Tap("ArcadeResume");
    EXPECT_TRUE(heads({-1, 0}));

    Leave();
    Press();
    Await(ArcadeState::StartScreen);
    Pay();
    // After leaving and coming back the snake begins afresh, with its head at its starting cell.
    EXPECT_EQ(TheSnake().Cells().front(), Snake::Cell(3, 4));

    world.Strike(Key::Up, 0.02);
    world.Strike(Key::P);
    Engine::Tap("Home");
    Await(ArcadeState::StartScreen);
}
}
}
