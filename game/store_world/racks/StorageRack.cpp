/*
 * Collects the shelves below the rack once, in `Awake`; the search for a free shelf and the
 * switching of items then go through that list.
 */
#include "game/store_world/racks/StorageRack.h"
#include "game/store_world/racks/StorageShelf.h"

namespace Marrowby
{
void StorageRack::Awake()
{
    Rack::Awake();
    for (StorageShelf* shelf : Owner()->GetAllInChildren<StorageShelf>()) _shelves.emplace_back(shelf);
}

StorageVariationType StorageRack::GetStorageVariation() const
{
    return GetVariationType() == VariationType::Double ? StorageVariationType::Double : StorageVariationType::Single;
}

// The side alternates with each call, so that two in succession don't get the same spot.
StandPoint StorageRack::GetStandPoint() { return PointBefore(_indexStandPoint++ % 2 == 0 ? -0.25f : 0.25f, 0.5f); }

StorageShelf* StorageRack::GetAvailableShelfForBox(ItemType boxItemType) const
{
    // Started shelves of this product go first, which keeps empty ones free for others.
    for (const auto& shelf : _shelves)
        if (shelf->HaveItems() && shelf->itemType == boxItemType && shelf->CanPlaceMoreBoxes()) return shelf.Get();
    // What an empty shelf was meant for doesn't count here.
    for (const auto& shelf : _shelves)
        if (!shelf->HaveItems()) return shelf.Get();
    return nullptr;
}

void StorageRack::ToggleItems(bool show)
{
    for (const auto& shelf : _shelves) shelf->ChangeItemStatus(show);
}
}
