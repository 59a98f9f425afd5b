#pragma once
#include "engine/objects/Component.h"
#include <glm/glm.hpp>

namespace Marrowby
{
/// Makes its object spin and bob up and down: an arrow above something.
class ArrowAnimateObject : public Engine::Component
{
public:
    glm::vec3 rotationAxis{0, 1, 0};
    float rotationSpeed = 80;                  ///< degrees a second
    float yoyoAmplitude = 0.3f;                ///< metres
    float yoyoFrequency = 5;                   ///< radians a second

protected:
    void Start() override;
    void Update() override;

private:
    float _initialPosition = 0; // its height
};
}
