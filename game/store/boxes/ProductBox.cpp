/*
 * Holds units of one item in a box whose storage type fixes the number of slots. SetBox chooses
 * the item and fills the box, PlaceItem puts single units back, and an open box acts on the shelf
 * or other thing in view. Item data is looked up by type when needed. On picking up, the carrier
 * decides the movement: a shelver's pile and the player's stack position the box themselves, while
 * plain hands leave that to the base class.
 */
#include "game/store/boxes/ProductBox.h"
#include "engine/text/Texts.h"
#include "engine/tween/Tween.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/types/ABTestData.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/foundation/types/StorageType.h"
#include "game/kit/Toasts.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/models/goods/BoxModel.h"
#include "game/models/goods/UnitGrid.h"
#include "game/store/racks/ProductShelf.h"

namespace Marrowby
{
namespace
{
// In a shelver's arms
constexpr float kShelverTurnSeconds = 0.15f, kShelverScale = 0.876f;

int SlotsOf(StorageType storageType)
{
    // A grid of 3 by 2 by 4 gives 24 slots.
    const glm::ivec3 grid = BoxGrid(storageType);
    return grid.x * grid.y * grid.z;
}

// Goes by the spelling of the enum's name, so renaming a storage type can change whether its goods
// come in a crate.
bool ComesInCrate(StorageType storageType) { return Engine::NameOf(storageType).starts_with("FR_"); }
}

ProductBox::ProductBox(StorageType storageType, Engine::Colour colour)
    : UnitBox(OrderType::Product, SlotsOf(storageType), !ComesInCrate(storageType)), storageType(storageType), _colour(colour)
{
}

void ProductBox::SetBox(ItemType itemType, int quantity, bool isOpen)
{
    _itemType = itemType;
    const Item& item = ShopDataManager::Get().GetItem(itemType);
    Fill({.name = Engine::LiveTerm(item.name), .emoji = item.icon, .category = CategoryOf(item.rackType), .colour = _colour}, item.model,
         quantity, isOpen);
}

PlacementResult ProductBox::PlaceItem(ItemType itemType, Engine::Object* unit)
{
    // The type is tested before the space, so a full box of other goods answers ProductNotSame.
    // The unit is taken only on Success.
    if (itemType != _itemType) return PlacementResult::ProductNotSame;
    if (ItemsCount() == Capacity()) return PlacementResult::NoSpaceAvailable;
    TakeBack(unit);
    return PlacementResult::Success;
}

void ProductBox::ShowContents() const { Toasts::ShowItemInBoxText(ShopDataManager::Get().GetItem(_itemType), ItemsCount()); }

void ProductBox::OnBoxOpenClose(Interactable* interactionInView)
{
    // Only the type of rack has to match; its variation and design don't matter, as they do for
    // films.
    if (auto* shelf = dynamic_cast<ProductShelf*>(interactionInView))
        return ShowShelfInView(*shelf, shelf->GetRackType() == ShopDataManager::Get().GetItemRackType(_itemType));
    interactionInView->Interact(true);
    Hands::Get().TriggerInteractionInView(interactionInView);
}

void ProductBox::OnBoxPicked(bool isShelverPicking)
{
    NoteFirstBox();
    UnitBox::OnBoxPicked(isShelverPicking);
}

void ProductBox::SlideIntoHand(bool isShelverPicking)
{
    using Engine::Tween;
    if (isShelverPicking) // the pile in the arms gives it its place
    {
        Tween::StopAll(Owner());
        // Arrive waits for the turn alone, not for the scaling.
        Tween::LocalRotation(Owner(), glm::vec3(0), kShelverTurnSeconds).Then(this, &ProductBox::Arrive);
        Tween::Scale(Owner(), kShelverScale, kPickSeconds);
    }
    else if (ABTestData::GetABTestBoolValue(ABTestType::CarryMoreBoxes)) // the stack in the hands gives it its place
    {
        // Leaves the position alone, since the stack moves the box with tweens of its own.
        Tween::LocalRotation(Owner(), glm::vec3(0), kPickSeconds).Then(this, &ProductBox::Arrive);
    }
    else UnitBox::SlideIntoHand(false);
}

void ProductBox::OnBoxDroped(const glm::vec3& throwForce)
{
    UnitBox::OnBoxDroped(throwForce);
    // Set after the base class has finished, so that this layer is the one that stays.
    ApplyHoldingLayer(Engine::kLayerProductBox);
}

void ProductBox::Describe(BoxData& record) const
{
    UnitBox::Describe(record);
    record.itemIndex = int32_t(_itemType);
}

bool ProductBox::Restore(const BoxData& record)
{
    const auto itemType = ItemType(record.itemIndex);
    // An item counts as known only if the catalogue's entry bears the very type asked for. The
    // test precedes SetBox, so a refused record leaves the contents as they were.
    if (ShopDataManager::Get().GetItem(itemType).itemType != itemType) return false;
    SetBox(itemType, record.quantity, record.isOpen);
    return true;
}

/// A new player has nothing else to sell.
LocalizationType ProductBox::ReasonToKeep() const
{
    // While the alert is active this holds whatever is in the box; after that the base class
    // decides.
    return AlertSystem::Get().IsActive(AlertName::ProductPlace) ? LocalizationType::KeepWhatIsUnique : UnitBox::ReasonToKeep();
}
}
