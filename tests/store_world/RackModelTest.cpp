/*
 * Checks the product models and storage grids against the racks. The first test measures the
 * solids of a unit and holds them against the places that UnitPlaces gives on each shelf; the
 * second pins down how a storage type's name is read.
 */
#include "game/store_world/models/RackModel.h"
#include "game/foundation/economy/EconomyContent.h"
#include "game/store_world/models/UnitGrid.h"

namespace Marrowby
{
TEST(RackModelTest, EveryProductFitsOnTheShelvesOfItsRack)
{
    const EconomyContent content = EconomyContent::Load();
    for (const Item& item : content.items.items)
    {
        const Engine::Tree unit = item.model.Build(); // stands in the middle of its place
        glm::vec3 size(0);
        float top = 0;
        for (const Solid& solid : unit->Get<Engine::Model>()->Solids())
        {
            const glm::vec3 turned = glm::abs(solid.rotation * solid.size); // by quarters, if at all
            size = glm::max(size, turned);
            top = std::max(top, solid.position.y + turned.y / 2);
        }
        for (const ShelfRoom& shelf : ShelvesOf(item.rackType))
        {
            const std::vector<glm::vec3> places = UnitPlaces(shelf, item.storageType);
            ASSERT_FALSE(places.empty()) << item.name;
            float across = shelf.width;
            for (const glm::vec3& place : places)
            {
                EXPECT_LE(std::abs(place.x) + size.x / 2, shelf.width / 2 + 0.02f) << item.name;
                EXPECT_LE(std::abs(place.z) + size.z / 2, shelf.depth / 2 + 0.03f) << item.name;
                // Ends as the distance to the nearest column beside the first one; with a single
                // column it stays the shelf's width.
                if (place.x > places[0].x) across = std::min(across, place.x - places[0].x);
            }
            // The last place lies in the top layer. On a shelf 0.4 high with two layers it starts
            // at 0.2, and 0.4 / (0.4 - 0.2) = 2.
            const float layers = std::round(shelf.height / (shelf.height - places.back().y));
            EXPECT_LE(top, shelf.height / layers + 0.01f) << item.name << " is too high";
            EXPECT_GE(across, size.x - 0.005f) << item.name << " stands in its neighbour";
        }
    }
}

TEST(RackModelTest, TheStorageTypesNameSaysHowUnitsStandOnTheShelfAndInTheBox)
{
    struct Row { StorageType type; glm::ivec3 shelf, box; }; // along x, y and z
    // The names count along x, then z, then y: 3x4x1 is 3 across, 4 deep and 1 high, so {3, 1, 4}.
    constexpr Row kRows[] = {{StorageType::SH_5x2x2_B12_5x2x2, {5, 2, 2}, {5, 2, 2}}, {StorageType::SH_3x4x1_B6_1x3x4, {3, 1, 4}, {1, 4, 3}},
                             {StorageType::SH_4x2x1_B10_4x2x1_L25, {4, 1, 2}, {4, 1, 2}}};
    for (const Row& row : kRows)
    {
        EXPECT_EQ(ShelfGrid(row.type), row.shelf) << Engine::NameOf(row.type);
        EXPECT_EQ(BoxGrid(row.type), row.box) << Engine::NameOf(row.type);
    }
}
}
