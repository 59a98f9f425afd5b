#pragma once
#include "engine/objects/Object.h"

namespace Marrowby
{
/// Keeps the turn that its object has in the world, however its parent turns.
class FixedWorldRotation : public Engine::Component
{
protected:
    void Start() override { _initialRotation = Owner()->Rotation(); }
    void LateUpdate() override { Owner()->SetRotation(_initialRotation); }

private:
    glm::quat _initialRotation{1, 0, 0, 0};
};
}
