#pragma once
#include "engine/objects/Component.h"
#include <glm/glm.hpp>

namespace Marrowby
{
/// What the player wants to do, by touch or by keys and mouse. Sits beside the controller, which reads it.
class FirstPersonInputs : public Engine::Component
{
public:
    glm::vec2 move{0}; ///< x to the right, y forward, at most 1 long
    glm::vec2 look{0}; ///< x to the right, y down
    bool jump = false; ///< cleared by the jump, and by a press in the air
    bool sprint = false;
    bool cursorLocked = false;      ///< the mouse turns the view instead of pointing
    bool cursorInputForLook = true;

    void MoveInput(const glm::vec2& newMoveDirection);
    void LookInput(const glm::vec2& newLookDirection);
    void JumpInput(bool newJumpState) { jump = newJumpState; }
    void SprintInput(bool newSprintState) { sprint = newSprintState; }
    void SetCursorState(bool newState) { cursorLocked = newState; }
};
}
