#include "game/foundation/Extensions.h"
#include "engine/core/Numbers.h"

namespace Marrowby
{
float RoundOff(float value, int decimalPlaces) { return float(Engine::RoundHalfAwayFromZero(value, decimalPlaces)); }

glm::vec3 CalculateCurvedPosition(const glm::vec3& initialPos, const glm::vec3& finalPos, float t, float height)
{
    const glm::vec3 straight = glm::mix(initialPos, finalPos, std::clamp(t, 0.0f, 1.0f));
    return straight + glm::vec3(0, std::sin(t * glm::pi<float>()) * height, 0);
}
}
