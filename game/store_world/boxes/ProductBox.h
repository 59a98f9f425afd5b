#pragma once
#include "game/foundation/economy/ItemType.h"
#include "game/store_world/PlacementResult.h"
#include "game/store_world/boxes/UnitBox.h"

namespace Marrowby
{
/// A box of one product.
class ProductBox : public UnitBox
{
public:
    ItemType GetItemType() const { return _itemType; }
    void SetBox(ItemType itemType); ///< full
    void SetBox(ItemType itemType, int quantity, bool isOpen);
    PlacementResult PlaceItem(ItemType itemType, Engine::Object* unit); ///< takes a unit back

    bool hasOwner = false; ///< somebody holds it or is coming for it

private:
    ItemType _itemType = ItemType::None;
};
}
