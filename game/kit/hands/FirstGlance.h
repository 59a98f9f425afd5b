#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// The player begins with a look up at the store's sign. The view levels out with the first steps, unless the player tilts it first. Sits
/// on the player.
class FirstGlance : public Engine::Component
{
public:
    explicit FirstGlance(float pitch) : _pitch(pitch) {} ///< degrees; below 0 is up

protected:
    void Start() override;
    void LateUpdate() override;

private:
    float _pitch;
    float _tilted = 0; // degrees, by the player
};
}
