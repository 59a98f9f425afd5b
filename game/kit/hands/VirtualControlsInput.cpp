/*
 * Hands move, look and jump values unchanged to the player's input record, and drops them while
 * the scene reference yields none.
 */
#include "game/kit/hands/VirtualControlsInput.h"
#include "game/kit/hands/FirstPersonInputs.h"

namespace Marrowby
{
void VirtualControlsInput::VirtualMoveInput(const glm::vec2& virtualMoveDirection) { if (_inputs) _inputs->MoveInput(virtualMoveDirection); }
void VirtualControlsInput::VirtualLookInput(const glm::vec2& virtualLookDirection) { if (_inputs) _inputs->LookInput(virtualLookDirection); }
void VirtualControlsInput::VirtualJumpInput(bool virtualJumpState) { if (_inputs) _inputs->JumpInput(virtualJumpState); }
}
