#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// Turns its object towards the main camera, from shortly after it came into the scene.
class LookAtAssigner : public Engine::Component
{
protected:
    void Awake() override;
    void LateUpdate() override;

private:
    Engine::Ref<Engine::Object> _camera;
};
}
