#pragma once
#include "game/models/goods/RackPlan.h"
#include "game/store/racks/Shelf.h"
#include <array>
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

    const std::vector<Engine::Ref<UnitBox>>& ProdBoxes() const { return _prodBoxes; } ///< in order of arrival
    int ItemCount() const { return int(_prodBoxes.size()); }
    bool HaveItems() const { return !_prodBoxes.empty(); }
    bool CanPlaceMoreBoxes() const { return _prodBoxes.size() < kBoxesOnShelf; }

    PlacementResult CanPlace(const Interactable& box) const;
    /// A box of products or batteries. A box that is accepted is closed, is no longer a loose one, and knows this shelf.
    PlacementResult PlaceItem(UnitBox& box);
    void RemoveBox(UnitBox& box);

    // Restore a saved shelf from the units in each box; boxes for which there is no place are left out.
    void SetData(ItemType type, std::span<const int> boxesQuantities);
    void SetData(std::span<const int> boxesQuantities); ///< batteries
    void ChangeItemStatus(bool show);                   ///< of the boxes and the label

    void BaseInteract(Interactable* interactionPicked) override;
    using Shelf::BaseInteract;
    std::optional<size_t> NextPlaceFor(const Interactable& held) const override;
    bool IsRightFor(const Box& held) const override;

    Content boxType = Content::Products;

protected:
    Preview PreviewOf(const Interactable& held, size_t nextPlace) const override;

private:
    size_t FirstFreePlace() const;
    Engine::Pose Keep(UnitBox& box); // returns its place
    void Restore(UnitBox* box);
    void ShowLabel();
    Engine::Routine Land(Engine::Ref<UnitBox> box, Engine::Pose place);

    std::vector<Engine::Ref<UnitBox>> _prodBoxes;
    std::array<Engine::Ref<UnitBox>, kBoxesOnShelf> _places;
    Engine::Ref<Engine::Object> _itemTag; // while it holds something
};
}
