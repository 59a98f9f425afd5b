#pragma once
#include <algorithm>
#include <glm/glm.hpp>

namespace Marrowby
{
/// The vertical field of view, in degrees, that shows as much on any screen as `field` does on one with the aspect ratio `narrowest`.
inline float FieldOnScreen(float field, float narrowest, float screenShape)
{
    return 2 * glm::degrees(std::atan(std::tan(glm::radians(field / 2)) * std::max(1.0f, narrowest / screenShape)));
}
}
