#pragma once
#include "game/foundation/types/PlacementResult.h"
#include "game/services/delivery/DeliveryData.h"
#include "game/store/boxes/Box.h"

namespace Marrowby
{
/// The courier's bag, which the player fills from the shelves. Its contents are in the courier's record; without one it wants
/// nothing and waits for the next order.
class DeliveryBag : public Box
{
public:
    DeliveryBag();

    bool IsOpen() const { return _isOpen; }
    bool TakesFromShelf(ItemType product) const override { return _isOpen && IsInValidItemType(product); }
    LocalizationType HintAtRack() const override;
    void OpenBox() { SetOpen(true); }
    void CloseBox() { SetOpen(false); }

    bool IsValidDeliveryOrder(ItemType type) const; ///< some are still missing
    bool IsInValidItemType(ItemType type) const;    ///< was ordered at all
    bool ContainAnyItem() const;
    bool IsOnlineOrderDemandCompleted() const;
    bool WantsNothing() const; ///< is full, or waits for the next order
    /// The unit flies in and disappears. The bag closes with the last one.
    PlacementResult PlaceItem(ItemType type, Engine::Object* unit);

    void OnBoxPicked(bool isShelverPicking) override;
    void OnBoxDroped(const glm::vec3& throwForce) override;
    void OnBoxPlacement(bool placing) override;
    void Describe(BoxData& record) const override { record.isOpen = _isOpen; }
    void TellButtons(InteractionProperties& properties) const override
    {
        properties.isOpen = _isOpen;
        properties.isCloseable = true;
    }
    bool Restore(const BoxData& record) override;

protected:
    void Awake() override;
    void LateUpdate() override;
    void OnDestroy() override;
    LocalizationType Hint() const override;
    void ShowContents() const override;

private:
    void SetOpen(bool isOpen);
    void SetLid(float share);
    void OnOrderChanged();
    void UpdateFilledItems();
    Engine::Routine Swallow(Engine::Ref<Engine::Object> unit);

    std::vector<DeliveryOrder> _deliveryOrder; // as in the record
    Engine::Ref<Engine::Object> _glowParticle; // separate, so that it doesn't tumble with the bag
    float _lid = 0;
    bool _isOpen = false;
};
}
