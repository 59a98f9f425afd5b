/*
 * Tells staff where to stand at a storage rack and which shelf should take a box. The shelves are
 * collected once in `Awake`, and later searches go through them in that order.
 */
#include "game/store/racks/StorageRack.h"
#include "game/store/fixtures/FloorPlan.h"
#include "game/store/racks/StorageShelf.h"

namespace Marrowby
{
namespace
{
constexpr float kToStandPoints = 0.7f; // metres in front of the rack: room for the boxes in the arms
}

void StorageRack::Awake()
{
    Rack::Awake();
    for (StorageShelf* shelf : Owner()->GetAllInChildren<StorageShelf>()) _shelves.emplace_back(shelf);
}

StorageVariationType StorageRack::GetStorageVariation() const
{
    return GetVariationType() == VariationType::Double ? StorageVariationType::Double : StorageVariationType::Single;
}

std::optional<StandPoint> StorageRack::OnOpenSide(float across) const
{
    // Negating the local z mirrors the point to the other side of the rack, at the same distance.
    // The front is tried first.
    const StandPoint front = PointBefore(across, kToStandPoints), back{front.rack, front.local * glm::vec3(1, 1, -1)};
    for (const StandPoint& point : {front, back}) if (FloorPlan::CanWalkTo(point.Position())) return point;
    return std::nullopt;
}

bool StorageRack::IsOpenToStaff() const { return !IsHeld() && OnOpenSide(0); }

StandPoint StorageRack::GetStandPoint()
{
    // The counter alternates between 0.25 left and right of the middle, so that two callers in a
    // row don't get the same spot. If that is blocked on both sides, the middle is tried, and at
    // last the front middle is returned even if nobody can walk there.
    if (const std::optional<StandPoint> point = OnOpenSide(_indexStandPoint++ % 2 == 0 ? -0.25f : 0.25f)) return *point;
    return OnOpenSide(0).value_or(PointBefore(0, kToStandPoints));
}

StorageShelf* StorageRack::GetAvailableShelfForBox(ItemType boxItemType) const
{
    // Shelves already in use are filled up before an empty one is begun.
    for (const auto& shelf : _shelves)
        if (shelf->HaveItems() && shelf->itemType == boxItemType && shelf->CanPlaceMoreBoxes() && !shelf->IsAimedAt()) return shelf.Get();
    for (const auto& shelf : _shelves)
        if (!shelf->HaveItems() && !shelf->IsAimedAt()) return shelf.Get();
    return nullptr;
}

void StorageRack::ToggleItems(bool show)
{
    for (const auto& shelf : _shelves) shelf->ChangeItemStatus(show);
}
}
