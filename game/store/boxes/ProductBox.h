#pragma once
#include "game/foundation/types/PlacementResult.h"
#include "game/store/boxes/UnitBox.h"

namespace Marrowby
{
enum class ItemType : int32_t;
enum class StorageType : int32_t;

/// A box of one product.
class ProductBox : public UnitBox
{
public:
    ProductBox(StorageType storageType, Engine::Colour colour);

    ItemType GetItemType() const { return _itemType; }
    void SetBox(ItemType itemType, int quantity, bool isOpen);
    PlacementResult PlaceItem(ItemType itemType, Engine::Object* unit); ///< takes a unit back
    /// It holds something, is in nobody's hands and on no trolley, and the player isn't aiming at it.
    bool IsFreeForStaff() const { return ItemsAvailable() && !hasOwner && !trolley && isPickable && !isDumping && !IsAimedAt(); }

    using UnitBox::OnBoxOpenClose;
    void OnBoxOpenClose(Interactable* interactionInView) override;
    void OnBoxPicked(bool isShelverPicking) override;
    void OnBoxDroped(const glm::vec3& throwForce) override;
    void Describe(BoxData& record) const override; ///< `itemIndex` is the product
    bool Restore(const BoxData& record) override;
    LocalizationType ReasonToKeep() const override;

    const StorageType storageType;
    bool hasOwner = false; ///< somebody holds it

protected:
    void ShowContents() const override;
    void SlideIntoHand(bool isShelverPicking) override;

private:
    const Engine::Colour _colour;
    ItemType _itemType{};
};
}
