#pragma once
#include "game/store_world/racks/Shelf.h"
#include <span>

namespace Marrowby
{
class UnitBox;

/// A shelf with closed boxes of one product, or of batteries. They belong to it and are saved with the layout.
class StorageShelf : public Shelf
{
public:
    /// Saved as numbers.
    enum class Content : int8_t { Nothing = -1, Products = 0, Batteries = 1 };

    using Shelf::Shelf;

    const std::vector<Engine::Ref<UnitBox>>& ProdBoxes() const { return _prodBoxes; } ///< in the order of their coming
    bool HaveItems() const { return !_prodBoxes.empty(); }
    bool CanPlaceMoreBoxes() const;

    /// A box of products or batteries. One that it takes is closed, no longer a loose box, and knows this shelf.
    PlacementResult PlaceItem(UnitBox& box);
    void RemoveBox(UnitBox& box);

    // Restore a saved shelf from the units in each box; boxes for which there is no place are left out.
    void SetData(ItemType type, std::span<const int> boxesQuantities);
    void SetData(std::span<const int> boxesQuantities); ///< batteries

    Content boxType = Content::Products;

private:
    std::vector<Engine::Ref<UnitBox>> _prodBoxes;
};
}
