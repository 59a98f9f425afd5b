#pragma once
#include "engine/objects/Component.h"
#include <vector>

namespace Engine
{
class Model;
}

namespace Marrowby
{
/// Hides people, with all that they carry, who come closer to the eye than an arm's length: a face would fill the picture. Apart from a
/// brief fade, they are whole or gone. Those outlined need the player's attention, and stay.
class NearFade : public Engine::Component
{
public:
    bool IsNear() const { return _isNear; } ///< if so, the player means what is behind them
    float Opacity() const { return _opacity; }

protected:
    void LateUpdate() override;

private:
    void Show(float opacity);

    std::vector<Engine::Ref<Engine::Model>> _parts;
    float _opacity = 1;
    bool _isNear = false;
};
}
