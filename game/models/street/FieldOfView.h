#pragma once
#include <algorithm>
#include <glm/glm.hpp>

namespace Marrowby
{
/// The vertical field of view, in degrees, that shows on any screen all that `field` shows on one of the shape `narrowest`. Shapes are
/// widths in heights.
inline float FieldOnScreen(float field, float narrowest, float screenShape)
{
    return 2 * glm::degrees(std::atan(std::tan(glm::radians(field / 2)) * std::max(1.0f, narrowest / screenShape)));
}
}
