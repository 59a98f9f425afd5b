#pragma once
#include "game/arcade/ArcadeGame.h"
#include "game/arcade/ArcadeMachineAsset.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "tests/play/hands/HandsWorld.h"

namespace Marrowby
{
/// A player with $100 in front of a machine on the pavement.
class ArcadeWorld : public HandsWorld
{
protected:
    ArcadeWorld() { SetCash(100); }

    static void SetCash(float cash) { Prefs::SetUserCash(cash); }

    /// Sets one up in place of the last, and looks at it.
    void LookAt(ArcadeMachineType type)
    {
        if (machine) machine->Owner()->DestroyImmediate();
        machine = Layout().CreateArcadeMachine(type);
        machine->Owner()->SetPose(kOpenPlace, Engine::FromEuler({0, 180, 0}));
        world.Player()->SetPosition(kOpenPlace + glm::vec3(0.4f, 0, -2));
        world.Advance(0.1);
        AimAt(*machine->Owner());
    }
    /// Up to its start screen.
    void StepUpTo(ArcadeMachineType type)
    {
        LookAt(type);
        Press();
        Await(ArcadeState::StartScreen);
    }
    /// Until the game waits for the first tap.
    void Pay()
    {
        world.Strike(Engine::Key::Space);
        Await(ArcadeState::Ready);
    }
    void BeginRun(ArcadeMachineType type)
    {
        StepUpTo(type);
        Pay();
        world.Strike(Engine::Key::Space, 0.03);
    }
    void Leave()
    {
        Engine::Tap("Leave");
        world.Advance(1.1);
    }
    /// Also waits until the buttons of that state have popped up.
    void Await(ArcadeState state, double longest = 10)
    {
        ASSERT_TRUE(world.AdvanceUntil([&] { return machine->State() == state; }, longest)) << fmt::to_string(machine->State());
        world.Advance(0.5);
    }
    /// Metres from the middle of the machine's screen.
    void TouchScreen(const glm::vec2& point) { world.Touch(machine->Game().Owner()->ToWorld({point, 0}), 0.03); }

    Engine::Ref<ArcadeMachineAsset> machine;
};
}
