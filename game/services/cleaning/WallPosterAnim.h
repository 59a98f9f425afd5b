#pragma once
#include "engine/objects/Component.h"
#include <vector>

namespace Marrowby
{
/// Closes off the front of a rack with a spill before it: a belt with "OOPS!" runs from one post into the other. The goods stay in sight.
class WallPosterAnim : public Engine::Component
{
public:
    explicit WallPosterAnim(float width) : _width(width) {}

    void EnableFading(); ///< it pulses from now on

    float animationSpeed = 0.16f; ///< metres a second

protected:
    void Awake() override;
    void Update() override;

private:
    const float _width;
    float _moved = 0;
    std::vector<Engine::Object*> _plates;
};
}
