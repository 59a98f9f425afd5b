#pragma once
#include "engine/objects/Component.h"
#include <vector>

namespace Marrowby
{
/// Closes off a rack with a spill in front of it: a belt saying "OOPS!" runs from one post to the other. The goods stay in sight.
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
