#pragma once
#include "engine/objects/Object.h"

namespace Marrowby
{
/// Keeps the turn that its object has in the world, however its parent turns.
class FixedWorldRotation : public Engine::Component
{
protected:
    void Start() override { initialRotation = Owner()->Rotation(); }
    void LateUpdate() override { Owner()->SetRotation(initialRotation); }

private:
    glm::quat initialRotation{1, 0, 0, 0};
};
}
