#pragma once
#include "engine/core/Event.h"
#include "engine/objects/Component.h"
#include "game/kit/world/SwipeWorldUI.h"

namespace Marrowby
{
/// A game on the screen of an arcade machine. It shows a plain model of its rules with toys; fee, pause, panels and best score belong to
/// the machine.
///
/// Its object is the middle of the screen: x right and y up as the player sees them, in metres. It wakes when the screen is first lit and
/// has no `Update`: the machine calls it with the time that counts.
///
/// A new game needs an `ArcadeMachineType`, whose name is the term of its title, and a row in content/economy/fixtures.json.
/// `AddArcadeGame` makes it, CabinetModel.cpp has the looks of its machine, and `GetContinuesSoundType` its music. Players win the machine
/// as the prize of a season or a pass.
class ArcadeGame : public Engine::Component
{
public:
    struct Manner
    {
        const char *howToPlay, *howToPlayByKeys; ///< terms
        bool isScoreOnFrame = false; ///< otherwise it is shown in the sky
        bool pauseStopsTheStore = false;
        bool hasHomeBtn = false; ///< leads from the pause and from the result back to the start screen
    };
    explicit ArcadeGame(const Manner& manner) : manner(manner) {}

    // Called by the machine
    virtual void ResetGameSettings() {}    ///< a new run: behind the start screen, and again for each fee
    virtual void StartGame() {}            ///< the fee is paid
    virtual void TapToStartGame() {}       ///< the run begins; the press that began it does nothing else
    virtual void Play(float seconds) {}    ///< each frame of a run, until the player dies
    virtual void Animate(float seconds) {} ///< after that, and in every other frame in which the screen is lit and not paused
    virtual void Press() {}                ///< the button, during a run
    virtual void Touch(const glm::vec2& point) { Press(); } ///< a finger or the mouse, even beside the screen
    virtual void Steer(SwipeDirection direction) {}         ///< the stick, during a run and its pause

    const Manner manner;

    // Raised by the game
    Engine::Event<int> onScored; ///< points to add
    Engine::Event<float> onDied; ///< seconds for which the crash is shown
};
}
