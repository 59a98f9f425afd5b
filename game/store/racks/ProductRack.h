#pragma once
#include "game/store/racks/Rack.h"
#include <array>
#include <optional>

namespace Marrowby
{
class ProductShelf;

/// A rack that customers buy from, with the points where they and the staff stand.
class ProductRack : public Rack
{
public:
    using Rack::Rack;

    const std::vector<Engine::Ref<ProductShelf>>& GetShelves() const { return _shelves; }
    int FindShelfIndex(const ProductShelf* shelf) const; ///< 0 for one of another rack
    bool HasItems() const { return _itemsWeHave != 0; }
    int ItemsWeHave() const { return _itemsWeHave; } ///< stocked shelves
    void SetItemsWeHave(int count);                  ///< also tells the layout
    void CopyTo(ProductRack& other);                 ///< hands over all stock to the one that takes its place

    // A point from one of the first three must be given back with `ReturnStandPoint`.
    std::optional<StandPoint> GetFrontStandPoint();
    StandPoint GetWaitStandPoint();       ///< when all are taken, the last one is shared
    StandPoint GetStandPoint(bool& wait); ///< at the front only while fewer are waiting than there are free points
    void ReturnStandPoint(const StandPoint& point);
    StandPoint GetWaitStandPoint_Simple(); ///< each in turn
    StandPoint GetShelverStandPoint() const;
    StandPoint SpillPoint() const;

    bool IsOpenToStaff() const override;
    void PickAsset() override;
    void PlaceAsset() override;
    void ToggleItems(bool show) override;

    bool IsFilming() const { return _comingDesign.has_value(); } ///< a film is flying onto it
    void SetComingDesign(std::optional<DesignType> design);      ///< for all sides
    DesignType SavedDesign() const override { return _comingDesign.value_or(GetDesignType()); }

    bool isInPlacingMode = false;

protected:
    void Awake() override;

private:
    static constexpr int kPoints = 2; // at the front, and as many for waiting
    StandPoint FrontPoint(int index) const;
    StandPoint WaitPoint(int index) const;

    std::vector<Engine::Ref<ProductShelf>> _shelves;
    int _itemsWeHave = 0;
    std::array<bool, kPoints> _frontTaken{}, _waitTaken{};
    int _indexWaitingStandPoint = 0;
    std::optional<DesignType> _comingDesign;
};
}
