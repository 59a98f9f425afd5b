#pragma once
#include "engine/objects/Component.h"
#include <vector>

namespace Engine
{
class Model;
}

namespace Marrowby
{
/// Lets the player look through a person who comes so close that nothing else could be seen. It fades the models that are
/// below it when it wakes, not what the person takes up later and hands on.
class NearFade : public Engine::Component
{
protected:
    void Awake() override;
    void LateUpdate() override;

private:
    std::vector<Engine::Ref<Engine::Model>> _parts;
    float _opacity = 1;
};
}
