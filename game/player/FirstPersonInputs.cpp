/*
 * Keeps the latest directions for moving and looking, and tells the tutorial when a step that
 * waits for one of them is being done.
 */
#include "game/player/FirstPersonInputs.h"
#include "engine/time/Time.h"
#include "game/tutorial_tasks/AlertSystem.h"

namespace Marrowby
{
namespace
{
constexpr float kLookAroundSeconds = 1;

/// The tutorial, while it waits for that step. A control that falls back to zero does nothing for it.
AlertSystem* Awaiting(AlertName step, const glm::vec2& input)
{
    AlertSystem& tutorial = AlertSystem::Get();
    return input != glm::vec2(0) && tutorial.IsActiveAndNotCompleted(step) ? &tutorial : nullptr;
}
}

void FirstPersonInputs::MoveInput(const glm::vec2& newMoveDirection)
{
    if (AlertSystem* tutorial = Awaiting(AlertName::MoveAround, newMoveDirection)) tutorial->movementStarted = true;
    move = newMoveDirection;
}

void FirstPersonInputs::LookInput(const glm::vec2& newLookDirection)
{
    if (AlertSystem* tutorial = Awaiting(AlertName::LookAround, newLookDirection))
    {
        // The time adds up over calls with a real direction. From zero, at 0.25 seconds a frame,
        // five calls bring it to 1.25 and the sixth completes the step. It is cleared first, so
        // that the next step doesn't inherit it.
        if (tutorial->actionTime > kLookAroundSeconds)
        {
            tutorial->actionTime = 0;
            tutorial->OnAlertStepCompleted();
        }
        else tutorial->actionTime += Engine::Time::Delta();
    }
    look = newLookDirection;
}
}
