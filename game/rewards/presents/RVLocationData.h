#pragma once
#include <glm/vec3.hpp>
#include <optional>

namespace Marrowby::RVLocationData
{
/// Free floor of the store that the player is looking at, away from tills, the computer and other presents. None when a few tries
/// found nothing.
std::optional<glm::vec3> GetSpawnPosition();
}
