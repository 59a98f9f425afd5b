#pragma once
#include "engine/core/Bounds.h"
#include "engine/objects/Object.h"
#include "game/foundation/types/FixtureTypes.h"
#include <optional>
#include <vector>

namespace Marrowby
{
enum class ItemType : int32_t;
enum class StorageType : int32_t;

constexpr float kTagOut = 0.016f; ///< metres from a shelf's edge to the middle of a tag that hangs straight

/// The room above one shelf. Goods stand on it, with x along the rack and their front towards +z.
struct ShelfRoom
{
    glm::vec3 position{0}; ///< the middle of the board's surface, in the space of the plan
    float lean = 0;        ///< degrees that it tips towards the front
    float width = 1, depth = 0.4f, height = 0.35f;

    // In the shelf's own space
    glm::vec3 edge{0};   ///< the middle of the strip that carries the tag
    Engine::Bounds aim;  ///< looking here counts as looking at this shelf
    std::optional<Engine::Bounds> body; ///< what stops a thrown box, where the shelf stands out of the rack's walls
};

/// The measures of one side of a rack, the same in every design. It stands on the origin and faces +z.
struct RackPlan
{
    glm::vec3 size{0};
    std::vector<Engine::Bounds> walls; ///< what people bump into; shelves and tags stand out from it wherever they can be seen. The first
                                       ///< one stands on the floor
    std::vector<ShelfRoom> shelves;
};

/// Display racks are low enough to look over. A double storage rack is one side of twice the width.
const RackPlan& PlanOf(RackType type, VariationType variation = VariationType::Single);
constexpr bool IsDisplay(VariationType variation)
{
    return variation == VariationType::DisplaySingle || variation == VariationType::DisplayDouble;
}

/// Where a side stands in its fixture. Unturned, it faces -z: towards whoever holds it, and towards the store's door.
struct RackSide
{
    const char* name;
    glm::vec3 position{0};
    float yaw = 0;
};
/// `Double` stands back to back, `Corner` in an L, `Round` around a core.
std::vector<RackSide> SidesOf(RackType type, VariationType variation);

/// Where units of that kind and height stand on a shelf, in its own space and the order of `PlacesIn`.
std::vector<glm::vec3> UnitPlaces(const ShelfRoom& shelf, StorageType storageType, float unitHeight);

constexpr size_t kBoxesOnShelf = 2;
Engine::Pose StoragePlace(const ShelfRoom& shelf, size_t index); ///< for a box on a storage shelf, with its narrow side to the front
}
