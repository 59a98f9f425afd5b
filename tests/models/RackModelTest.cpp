/*
 * Checks that goods and boxes fit the shelves of the rack plans. Sizes come from the built models
 * or the largest box, places from UnitPlaces and StoragePlace, and ExpectRoomFor holds one against
 * the other. The last test pins the grids that a storage type stands for.
 */
#include "engine/visual/ModelBounds.h"
#include "game/economy/EconomyContent.h"
#include "game/foundation/types/StorageType.h"
#include "game/models/goods/BoxModel.h"
#include "game/models/goods/RackModel.h"
#include "game/models/goods/UnitGrid.h"

namespace Marrowby
{
namespace
{
// A place is measured from the middle of the shelf in x and z and from its floor in y, so half the
// size counts sideways and the whole size upwards.
void ExpectRoomFor(const glm::vec3& size, const std::vector<glm::vec3>& places, const ShelfRoom& shelf)
{
    constexpr float kGive = 0.01f;
    ASSERT_FALSE(places.empty());
    for (const glm::vec3& place : places)
    {
        EXPECT_LE(std::abs(place.x) + size.x / 2, shelf.width / 2 + kGive);
        EXPECT_LE(std::abs(place.z) + size.z / 2, shelf.depth / 2 + kGive);
        EXPECT_LE(place.y + size.y, shelf.height + kGive) << "too high";
        // Units of one size overlap only if they are closer than that size on all three axes. At a
        // size of 0.3, a distance of 0.295 still passes, as it is not below 0.29. A place finds
        // itself too, hence the count of 1.
        const auto overlaps = [&](const glm::vec3& other) { return glm::all(glm::lessThan(glm::abs(other - place), size - kGive)); };
        EXPECT_EQ(std::ranges::count_if(places, overlaps), 1) << "stands in its neighbour";
    }
}
}

TEST(RackModelTest, EveryProductFitsTheShelvesOfEveryRackOfItsKind)
{
    const EconomyContent content = EconomyContent::Load();
    for (const Item& item : content.items.items)
    {
        SCOPED_TRACE(item.name);
        const Engine::Bounds unit = Engine::LocalBoundsOf(*item.model.Build());
        // The height counts from the model's origin, because place.y is where that origin stands.
        const glm::vec3 size(unit.Size().x, unit.high.y, unit.Size().z);
        for (const VariationType variation : {VariationType::Single, VariationType::DisplaySingle})
            for (const ShelfRoom& shelf : PlanOf(item.rackType, variation).shelves)
                ExpectRoomFor(size, UnitPlaces(shelf, item.storageType, size.y), shelf);
    }
}

TEST(RackModelTest, TwoOfTheLargestBoxesFitAStorageShelf)
{
    const ShelfRoom& shelf = PlanOf(RackType::Storage).shelves[0];
    const Engine::Pose first = StoragePlace(shelf, 0);
    // A turn can make a side negative, which would spoil the comparisons.
    ExpectRoomFor(glm::abs(first.rotation * kLargestBox), {first.position, StoragePlace(shelf, 1).position}, shelf);
}

TEST(RackModelTest, TheStorageTypesNameSaysHowUnitsStandOnTheShelfAndInTheBox)
{
    // The names give x, z and then y: 3x4x1 becomes {3, 1, 4}. The number after B does not limit
    // the grid: B12 with 5x2x2 has 20 places.
    struct Row { StorageType type; glm::ivec3 shelf, box; }; // along x, y and z
    constexpr Row kRows[] = {{StorageType::SH_5x2x2_B12_5x2x2, {5, 2, 2}, {5, 2, 2}}, {StorageType::SH_3x4x1_B6_1x3x4, {3, 1, 4}, {1, 4, 3}},
                             {StorageType::SH_4x2x1_B10_4x2x1_L25, {4, 1, 2}, {4, 1, 2}}};
    for (const Row& row : kRows)
    {
        EXPECT_EQ(ShelfGrid(row.type), row.shelf) << Engine::NameOf(row.type);
        EXPECT_EQ(BoxGrid(row.type), row.box) << Engine::NameOf(row.type);
    }
}
}
