/*
 * Finds free floor for the shopkeeper's furniture, as a list whose first spot is the one to use.
 * Racks get a grid of rows and columns from which the walls, gaps, storage doorway, floor for
 * lines and standing furniture are struck out; counters get fixed spots. What is taken is read
 * from the current world at each call, so a list is out of date once something has been put down.
 */
#include "tests/store/Spots.h"
#include "game/store/boxes/FixtureBoxes.h"
#include "game/store/fixtures/FloorPlan.h"
#include "game/store/fixtures/ShopAsset.h"

namespace Marrowby::Spots
{
namespace
{
using Places::Area;

// Metres. Racks stand in rows and face the street.
constexpr float kRackPitch = 1.7f, kHalfRack = 0.9f;
constexpr float kShopRows[] = {17.45f, 14.5f, 11.5f}, kStorageRows[] = {25.5f, 22.5f};
constexpr int kRacksBetweenGaps = 4;
constexpr Area kFloorForLines{-5.2f, 11, 8, 16};
constexpr glm::vec3 kCounterSpots[] = {{5.5f, 0, 11.5f}, {9, 0, 11.5f}};

bool IsTaken(const glm::vec3& spot)
{
    // The limit is 1.6 m, so neighbours in a row, 1.7 m apart, don't block one another. Furniture
    // in the hands takes up no room.
    return std::ranges::any_of(Engine::World::Current().FindAll<FurnitureAsset>(), [&](const FurnitureAsset* fixture) {
        return !fixture->IsHeld() && glm::distance(fixture->MainTransform()->Position(), spot) < kRackPitch - 0.1f; });
}

std::vector<glm::vec3> FreeInRows(const Area& room, std::span<const float> rows)
{
    const Area passage = Places::kStorageDoorway.Grown(kHalfRack + 0.1f, 2);
    std::vector<glm::vec3> spots;
    for (const float z : rows)
        for (int column = 0; Places::kSalesFloor.left + kRackPitch * float(column) < room.right; ++column)
        {
            const glm::vec3 spot(Places::kSalesFloor.left + kRackPitch * float(column), 0, z);
            // The first row is unbroken. In the others columns 0, 5, 10 and so on stay empty,
            // which leaves passages between groups of four racks.
            const bool isGap = z != rows.front() && column % (kRacksBetweenGaps + 1) == 0;
            if (room.Grown(-kHalfRack, 0).Contains(spot) && !isGap && !passage.Contains(spot) && !kFloorForLines.Contains(spot) &&
                !IsTaken(spot))
                spots.push_back(spot);
        }
    std::ranges::stable_sort(spots, {}, [](const glm::vec3& spot) { return glm::distance(spot, Places::kTill); });
    return spots;
}
}

std::vector<glm::vec3> ForRack(RackType type)
{
    if (type != RackType::Storage) return FreeInRows(FloorPlan::SalesFloor(), kShopRows);
    const std::optional<Area> room = FloorPlan::StorageRoom();
    return room ? FreeInRows(*room, kStorageRows) : std::vector<glm::vec3>();
}

std::vector<glm::vec3> ForCounter()
{
    std::vector<glm::vec3> spots;
    std::ranges::remove_copy_if(kCounterSpots, std::back_inserter(spots), IsTaken);
    return spots;
}

std::vector<glm::vec3> For(const FurnitureBox& box)
{
    const auto* rack = dynamic_cast<const RackBox*>(&box);
    return rack ? ForRack(rack->rackType) : ForCounter();
}
}
