#pragma once
#include "game/store_world/racks/Rack.h"

namespace Marrowby
{
class ProductShelf;

/// A rack that customers buy from, with the points where they and the staff stand.
class ProductRack : public Rack
{
public:
    using Rack::Rack;

    const std::vector<Engine::Ref<ProductShelf>>& GetShelves() const { return _shelves; }
    bool HasItems() const { return _itemsWeHave != 0; }
    int ItemsWeHave() const { return _itemsWeHave; } ///< stocked shelves
    void SetItemsWeHave(int count);                  ///< tells the layout
    void CopyTo(ProductRack& other);                 ///< hands all stock over to one that stands in its place

    bool isInPlacingMode = false;
    bool isFilming = false; ///< a film flies onto it

private:
    std::vector<Engine::Ref<ProductShelf>> _shelves;
    int _itemsWeHave = 0;
};
}
