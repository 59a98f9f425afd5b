#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// Lets the player look through a person who comes so close that nothing else could be seen.
class NearFade : public Engine::Component
{
protected:
    void LateUpdate() override;

private:
    float _opacity = 1;
};
}
