#pragma once
#include "game/foundation/economy/ItemType.h"
#include "game/scene/Solids.h"
#include "game/store_world/FixtureTypes.h"

namespace Marrowby
{
/// The room above one shelf, for one kind of product. Goods stand on it, x along the rack, their front towards +z.
struct ShelfRoom
{
    glm::vec3 position{0}; ///< the middle of the board's surface, in the rack's body
    float lean = 0;        ///< degrees that it tips towards the front
    float width = 1, depth = 0.4f, height = 0.35f;
};

std::vector<ShelfRoom> ShelvesOf(RackType type);

/// Where units of that kind stand on a shelf, in the space of its object and the order of `PlacesIn`.
std::vector<glm::vec3> UnitPlaces(const ShelfRoom& shelf, StorageType storageType);

/// An empty rack. Without a turn it looks along -z, at who holds it and at the store's door.
///
/// The object "Body" has the shelves of `ShelvesOf` as its children, in the same order: units and price tags go there.
/// `DisplaySingle` and `DisplayDouble` are lower; `Double` stands back to back, `Corner` and `Round` go around one: those have a
/// complete rack of its own kind for each side ("Front", "Back", "Left", "Right").
Engine::Tree BuildRack(RackType type, VariationType variation = VariationType::Single, DesignType design = DesignType::Default);

/// A tag for the edge of a shelf, in the space of its object.
Solid PriceTagSolid(const ShelfRoom& shelf, std::string price, std::string emoji, Colour ink = 0x22702A);
}
