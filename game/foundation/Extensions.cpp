/*
 * Small stateless helpers for touch, camera, rounding and curved motion.
 */
#include "game/foundation/Extensions.h"
#include "engine/core/Numbers.h"
#include "engine/input/Input.h"
#include "engine/ui/Interface.h"
#include "engine/visual/Camera.h"

namespace Marrowby
{
bool IsPointerOverUIObject()
{
    const std::vector<Engine::Pointer>& pointers = Engine::Input::Current().Pointers();
    return !pointers.empty() && Engine::Interface::Current().IsOver(pointers.front().position);
}

bool InCameraView(const glm::vec3& pos)
{
    const Engine::Camera* camera = Engine::Camera::Live();
    if (!camera) return false;
    const glm::vec3 point = camera->WorldToViewport(pos);
    // Without the test of z, a point behind the camera could be projected into the picture and
    // count as visible. The right and upper edges, at exactly 1, are outside.
    return point.z > 0 && point.x >= 0 && point.x < 1 && point.y >= 0 && point.y < 1;
}

float RoundOff(float value, int decimalPlaces) { return float(Engine::RoundHalfAwayFromZero(value, decimalPlaces)); }

glm::vec3 CalculateCurvedPosition(const glm::vec3& initialPos, const glm::vec3& finalPos, float t, float height)
{
    const glm::vec3 straight = glm::mix(initialPos, finalPos, std::clamp(t, 0.0f, 1.0f));
    // Only the straight part is clamped. At t = 0.5 the sine is 1 and the arch has its full
    // height; at t = 1.25 the point stays over finalPos but lies about 0.71 of the height below
    // it.
    return straight + glm::vec3(0, std::sin(t * glm::pi<float>()) * height, 0);
}
}
