#pragma once
#include "engine/objects/Component.h"
#include <vector>

namespace Engine
{
class Model;
}

namespace Marrowby
{
/// Takes a person out of the picture, with all that they carry, who comes nearer to the eye than an arm's length: their face would fill
/// it. They are whole or gone but for a moment. Who is outlined needs the player's attention, and stays.
class NearFade : public Engine::Component
{
public:
    bool IsNear() const { return _isNear; } ///< then one doesn't mean them, but what is behind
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
