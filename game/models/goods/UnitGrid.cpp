#include "game/models/goods/UnitGrid.h"
#include "game/foundation/types/StorageType.h"

namespace Marrowby
{
namespace
{
/// Reads "4x2x1" (across, deep, high) at that place of the name.
glm::ivec3 GridAt(std::string_view name, size_t at)
{
    if (at + 5 > name.size()) return glm::ivec3(0);
    return {name[at] - '0', name[at + 4] - '0', name[at + 2] - '0'};
}
}

// The name begins with the kind of rack and its grid, then come the kind of box and its grid, as in "SH_4x2x1_B10_4x2x1".
glm::ivec3 ShelfGrid(StorageType storageType) { return GridAt(Engine::NameOf(storageType), 3); }

glm::ivec3 BoxGrid(StorageType storageType)
{
    const std::string_view name = Engine::NameOf(storageType);
    const size_t box = name.find("_B");
    return box == std::string_view::npos ? glm::ivec3(0) : GridAt(name, name.find('_', box + 1) + 1);
}

std::vector<glm::vec3> PlacesIn(const glm::vec3& room, const glm::ivec3& grid)
{
    constexpr glm::vec3 kMiddle{0.5f, 0, 0.5f};
    std::vector<glm::vec3> places;
    for (int layer = 0; layer < grid.y; ++layer)
        for (int row = 0; row < grid.z; ++row)
            for (int column = 0; column < grid.x; ++column)
                places.push_back(((glm::vec3(column, layer, row) + kMiddle) / glm::vec3(grid) - kMiddle) * room);
    return places;
}
}
