#pragma once
#include <glm/glm.hpp>
#include <vector>

namespace Marrowby
{
enum class ItemType : int32_t;
enum class StorageType : int32_t;

/// How many units of a kind stand along x, y and z: on a shelf of its rack, or in its box.
glm::ivec3 ShelfGrid(StorageType storageType);
glm::ivec3 BoxGrid(StorageType storageType);

/// Where they stand in a room around the origin, on its floor: from the back to the front, then the next layer. This keeps the next free
/// place in sight, and the last unit is taken first.
std::vector<glm::vec3> PlacesIn(const glm::vec3& room, const glm::ivec3& grid);
}
