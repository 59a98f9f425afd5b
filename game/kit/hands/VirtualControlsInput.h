#pragma once
#include "engine/objects/Component.h"
#include "game/foundation/SceneRef.h"
#include <glm/glm.hpp>

namespace Marrowby
{
class FirstPersonInputs;

/// Passes the input of the controls on the screen on to the player's input record.
class VirtualControlsInput : public Engine::Component
{
public:
    void VirtualMoveInput(const glm::vec2& virtualMoveDirection);
    void VirtualLookInput(const glm::vec2& virtualLookDirection);
    void VirtualJumpInput(bool virtualJumpState);

private:
    SceneRef<FirstPersonInputs> _inputs;
};
}
