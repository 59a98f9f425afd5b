#pragma once
#include "game/foundation/types/FixtureTypes.h"
#include <glm/glm.hpp>
#include <vector>

namespace Marrowby
{
class FurnitureBox;
}

/// The shopkeeper's plan of the store: where there is still room for furniture, the best place first.
namespace Marrowby::Spots
{
std::vector<glm::vec3> ForRack(RackType type);
std::vector<glm::vec3> ForCounter();
std::vector<glm::vec3> For(const FurnitureBox& box);
}
