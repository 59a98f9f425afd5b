#include "game/kit/hands/FirstPersonInputs.h"
#include "game/kit/tutorial/AlertSystem.h"

namespace Marrowby
{
// The tutorial ignores a control that falls back to zero.

void FirstPersonInputs::MoveInput(const glm::vec2& newMoveDirection)
{
    if (newMoveDirection != glm::vec2(0)) AlertSystem::Get().MovedAround();
    move = newMoveDirection;
}

void FirstPersonInputs::LookInput(const glm::vec2& newLookDirection)
{
    if (newLookDirection != glm::vec2(0)) AlertSystem::Get().LookedAround();
    look = newLookDirection;
}
}
