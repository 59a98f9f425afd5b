#pragma once
#include <glm/glm.hpp>

namespace Marrowby
{
/// The parts at the middle of the lower edge stand above the banner.
constexpr glm::vec2 kAboveBanner{0, 100};
}
