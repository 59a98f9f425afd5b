#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// Tilts and lowers what is held while the view looks down, as an arm does.
class RelativeXotation : public Engine::Component
{
public:
    Engine::Ref<Engine::Object> target; ///< whose pitch counts, usually the camera's
    float targetAngle = 0;              ///< degrees of pitch at which it begins
    float rotationSmoothSpeed = 5;
    void SetUseRelativeRotation(bool status) { _useRelativeRotation = status; } ///< off: it returns to rest

protected:
    void Start() override;
    void Update() override;

private:
    bool _useRelativeRotation = true;
    float _multiplier = 0; // eases between rest and following
};
}
