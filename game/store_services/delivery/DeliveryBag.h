#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/economy/ItemType.h"
#include "game/store_world/PlacementResult.h"
#include "game/store_world/boxes/Box.h"

namespace Marrowby
{
/// The courier's bag, which the player fills from the shelves.
class DeliveryBag : public Box
{
public:
    DeliveryBag() : Box(OrderType::DeliveryBag) {}

    void SetBox(bool open) { NOT_BUILT("the courier's bag"); } ///< takes the courier's order
    void OpenBox() { NOT_BUILT("the courier's bag"); }
    void CloseBox() { NOT_BUILT("the courier's bag"); }
    bool IsValidDeliveryOrder(ItemType type) const { NOT_BUILT("the courier's bag"); return false; } ///< some are still missing
    bool IsInValidItemType(ItemType type) const { NOT_BUILT("the courier's bag"); return false; }    ///< was ordered at all
    bool ContainAnyItem() const { NOT_BUILT("the courier's bag"); return false; }
    PlacementResult PlaceItem(ItemType type, Engine::Object* unit)
    {
        NOT_BUILT("the courier's bag");
        return PlacementResult::NoSpaceAvailable;
    }

    void ApplyHoldingLayer(int layer) override { NOT_BUILT("the courier's bag"); }
    void Describe(BoxData& record) const override { record.isOpen = isOpen; }
    bool Restore(const BoxData& record) override
    {
        SetBox(record.isOpen);
        return true;
    }

    bool isOpen = false, isClosable = true;
    bool isOnlineOrderDemandCompleted = false; ///< it holds all that was ordered
};
}
