/*
 * Takes an arcade machine through its states in the simulated world, by keys, taps on named
 * buttons and events raised on the game inside it. Then it checks screen, music, cash, records and
 * whether the player can walk. Runs are not played with skill: their points and their end are
 * raised by hand. Each test first brings the player to a machine, and only then uses `machine`.
 */
#include "engine/storage/Preferences.h"
#include "engine/time/Time.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/kit/SoundManager.h"
#include "game/play/SettingsPanel.h"
#include "game/play/UIManager.h"
#include "tests/arcade/Arcade.h"
#include "tests/texts/Words.h"

namespace Marrowby
{
namespace
{
using Engine::Key;
using testing::Contains;
using testing::IsSupersetOf;
using testing::Not;

struct ArcadeMachineTest : ArcadeWorld
{
    static bool Plays(ContinuesSoundType track) { return !SoundManager::Get().GetContinuesSoundDatum(track).IsMuted(); }
    bool IsScreenOn() const { return machine->Game().Owner()->IsActive(); }
    // Tries it by holding S, so the player has moved afterwards if he could. Ask it last, or step
    // up to the machine again.
    bool CanWalk()
    {
        const glm::vec3 before = world.At();
        world.Strike(Key::S, 0.3);
        return glm::distance(world.At(), before) > 0.3f;
    }
    void EndRunWith(int score)
    {
        // The points come before the death, so that they belong to the run. A 0 leaves the points
        // scored earlier as they are. Death passes through Dying first, hence the wait.
        machine->Game().onScored.Raise(score);
        machine->Game().onDied.Raise(0.2f);
        Await(ArcadeState::GameOver);
    }
};

TEST_F(ArcadeMachineTest, ScreenAndMusicAreOnWhileItIsLookedAtWithFreeHands)
{
    LookAt(ArcadeMachineType::FlappyPlane);
    EXPECT_TRUE(IsScreenOn());
    EXPECT_TRUE(Plays(ContinuesSoundType::FlappyPlane_BGMusic));
    EXPECT_FALSE(Plays(ContinuesSoundType::Main_BGMusic));

    world.LookAt(world.At() + glm::vec3(-5, 1, 0));
    world.Advance(0.4);
    EXPECT_FALSE(IsScreenOn());
    EXPECT_FALSE(Plays(ContinuesSoundType::FlappyPlane_BGMusic));
    EXPECT_TRUE(Plays(ContinuesSoundType::Main_BGMusic));

    // With something in hand the machine becomes the prevented interaction, and a touch leaves it
    // Dark.
    Hold(ItemType(1));
    AimAt(*machine->Owner());
    ASSERT_EQ(Hub().interactionPrevented, machine);
    world.Touch(machine->Owner()->ToWorld({0, 1.5f, 0.5f}));
    EXPECT_EQ(machine->State(), ArcadeState::Dark);
}

TEST_F(ArcadeMachineTest, EachRunCosts20OnceHoweverOftenTheButtonIsPressed)
{
    SetCash(40);
    StepUpTo(ArcadeMachineType::FlappyPlane);
    for (const float left : {20.0f, 0.0f})
    {
        // Three presses and a direct StartGame must take one price between them: 40 becomes 20 in
        // the first round, which starts at the start screen, and 0 in the second, which starts at
        // GameOver.
        for (int press = 0; press < 3; ++press) world.Strike(Key::Space, 0.03);
        machine->StartGame();
        Await(ArcadeState::Ready);
        EXPECT_EQ(Prefs::UserCash(), left);
        EXPECT_EQ(Prefs::NonProductPurchased(), 40 - left);
        TouchScreen({0.45f, -0.1f}); // beside the screen
        ASSERT_EQ(machine->State(), ArcadeState::Playing);
        EndRunWith(0);
    }
    // Nothing is left by now, so the machine stays where it is and says why.
    Engine::Tap("ArcadeAgain");
    EXPECT_EQ(machine->State(), ArcadeState::GameOver);
    EXPECT_EQ(ToastLabel().TermName(), "NotEnoughCash");
}

TEST_F(ArcadeMachineTest, OnlyAHigherScoreIsARecordAlsoWhenAPauseHasStoredItAlready)
{
    Engine::Preferences::SetInt("FlappyPlaneHighScore", 7);
    BeginRun(ArcadeMachineType::FlappyPlane);
    EndRunWith(7);
    EXPECT_THAT(Engine::ShownTexts(), Not(Contains("ArcadeNewBest"_text)));

    Pay();
    world.Strike(Key::Space, 0.03);
    // The pause stores the 9 at once. When the run ends, its score merely equals the stored one,
    // yet it must still count as a record, unlike the 7 that equalled an older 7.
    machine->Game().onScored.Raise(9);
    world.Strike(Key::P);
    EXPECT_EQ(Engine::Preferences::GetInt("FlappyPlaneHighScore"), 9);
    Await(ArcadeState::Paused);
    Engine::Tap("ArcadeResume");
    world.Advance(0.4);
    EndRunWith(0);
    EXPECT_THAT(Engine::ShownTexts(), IsSupersetOf({"ArcadeNewBest"_text, "9", "Again $20"}));
}

TEST_F(ArcadeMachineTest, WhoLeavesInAnyStateCanWalkAndFindsTheStartScreenAgain)
{
    using enum ArcadeState;
    for (const auto type : Engine::ValuesOf<ArcadeMachineType>())
        for (const ArcadeState state : {StartScreen, Paying, Ready, Playing, Paused, Dying, GameOver})
        {
            SCOPED_TRACE(fmt::format("{} {}", type, state));
            SetCash(20);
            StepUpTo(type);
            // These steps add up to the wanted state and rely on the order of the enumerators:
            // Paused has to lie after Playing and before Dying.
            if (state >= Paying) Engine::Tap("ArcadePlay");
            if (state >= Ready) Await(Ready);
            if (state >= Playing) world.Strike(Key::Space, 0.03);
            if (state == Paused) Engine::Tap("Pause");
            if (state >= Dying) machine->Game().onDied.Raise(0.5f);
            if (state == GameOver) Await(GameOver);
            ASSERT_EQ(machine->State(), state);

            world.Strike(Key::Escape);
            // The first Escape does not stop the payment, so Ready still comes and a second one is
            // needed.
            if (state == Paying) // not before the coin is in
            {
                Await(Ready);
                world.Strike(Key::Escape);
            }
            world.Advance(1.1);
            EXPECT_EQ(machine->State(), Lit);
            EXPECT_EQ(Engine::Time::Scale(), 1);
            EXPECT_FALSE(UIManager::Get().FullScreenVisible());
            EXPECT_EQ(Engine::WhyNotTap(static_cast<Engine::Widget*>(nullptr), "Leave"), "not shown");
            ASSERT_TRUE(CanWalk());
        }
}

TEST_F(ArcadeMachineTest, APanelThatOpensOverARunPausesItAndLeavesThePlayerAtTheMachine)
{
    BeginRun(ArcadeMachineType::ZodiacSnake);
    UIManager::Get().SettingsPanel->OpenPanel();
    world.Advance(5);
    EXPECT_EQ(machine->State(), ArcadeState::Paused);
    // This Escape does not let the player go: the run stays paused and he stays at the machine
    // until Leave.
    world.Strike(Key::Escape);
    world.Advance(1);
    EXPECT_EQ(machine->State(), ArcadeState::Paused);
    EXPECT_FALSE(Hub().CanInteract());
    EXPECT_FALSE(CanWalk());
    Leave();
    EXPECT_TRUE(CanWalk());
}
}
}
