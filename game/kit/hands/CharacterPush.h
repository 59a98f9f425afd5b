#pragma once
#include "engine/objects/Component.h"

namespace Engine
{
struct Hit;
}

namespace Marrowby
{
/// Shoves loose boxes that stand in the way. Sits on a walking body, beside its mover.
class CharacterPush : public Engine::Component
{
public:
    float pushStrength = 5; ///< newton seconds

protected:
    void Awake() override;

private:
    void Push(const Engine::Hit& hit);
};
}
