/*
 * Stores, removes and restores boxes on a shelf where each box has a fixed place. `PlaceItem` and
 * `Restore` both go through `Keep`, which assigns the place; the first then lets the box fly
 * there, the second sets it down at once. `_prodBoxes` holds the order of arrival and `_places`
 * the positions, so both must change together. The first box decides what the shelf holds, and the
 * last one to leave clears that again.
 */
#include "game/store/racks/StorageShelf.h"
#include "engine/text/Texts.h"
#include "engine/tween/Tween.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/TaskReports.h"
#include "game/kit/SoundManager.h"
#include "game/kit/hands/Hands.h"
#include "game/models/goods/RackModel.h"
#include "game/store/ArcFlight.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/BatteryBox.h"
#include "game/store/boxes/ProductBox.h"

namespace Marrowby
{
namespace
{
/// The product of a box that may be stored: `None` for batteries. No value for anything else.
std::optional<ItemType> StoredProductOf(const Interactable* thing)
{
    if (const auto* box = dynamic_cast<const ProductBox*>(thing)) return box->GetItemType();
    return dynamic_cast<const BatteryBox*>(thing) ? std::optional(ItemType::None) : std::nullopt;
}
}

// An empty shelf takes either kind of box, whatever `itemType` still says. A full shelf with
// another product answers `ProductNotSame`, because the product is compared before the room.
PlacementResult StorageShelf::CanPlace(const Interactable& box) const
{
    const std::optional<ItemType> product = StoredProductOf(&box);
    if (!product) return PlacementResult::RackNotSupported;
    if (HaveItems() && product != itemType) return PlacementResult::ProductNotSame;
    return CanPlaceMoreBoxes() ? PlacementResult::Success : PlacementResult::NoSpaceAvailable;
}

PlacementResult StorageShelf::PlaceItem(UnitBox& box)
{
    const PlacementResult result = CanPlace(box);
    if (result != PlacementResult::Success) return result;
    // The old link goes before `Keep` sets the new one; in the other order the box would forget
    // this shelf.
    box.ClearRackRef();
    BoxDataManager::Get().UnlistBox(&box);
    box.CloseBox();
    // `Keep` runs before the flight begins, so the place is taken at once and a second box sent
    // meanwhile gets the next one.
    StartRoutine(Land(&box, Keep(box)));
    ShopAssetManager::Get().SaveDataToLocal();
    if (boxType == Content::Products) TaskReports::onBoxStored.Raise(*box.Owner());
    return result;
}

// Fills gaps first: with places 0 and 2 taken it returns 1. On a full shelf it returns
// `kBoxesOnShelf`, which is no valid index, so callers check for room beforehand.
size_t StorageShelf::FirstFreePlace() const
{
    return size_t(std::ranges::find(_places, nullptr, &Engine::Ref<UnitBox>::Get) - _places.begin());
}

Engine::Pose StorageShelf::Keep(UnitBox& box)
{
    // This must come before the box is added, while the shelf still counts as empty.
    if (!HaveItems())
    {
        itemType = *StoredProductOf(&box);
        boxType = itemType == ItemType::None ? Content::Batteries : Content::Products;
        ShowLabel();
    }
    const size_t place = FirstFreePlace();
    _places[place] = _prodBoxes.emplace_back(&box);
    // A tween still running from an earlier move would pull the box away from its new place.
    Engine::Tween::StopAll(box.Owner());
    box.Owner()->SetParent(Owner());
    box.Rigidbody()->SetFrozen(true);
    box.AddShelf(this);
    box.ApplyHoldingLayer(Engine::kLayerPlaced);
    return StoragePlace(Room(), place);
}

void StorageShelf::ShowLabel()
{
    const ShopDataManager& economy = ShopDataManager::Get();
    const auto label = [&](const auto& record) { return StorageLabelSolids(Room(), Engine::LiveTerm(record.name), record.icon); };
    Solids solids = boxType == Content::Batteries ? label(economy.GetBattery()) : label(economy.GetItem(itemType));
    _itemTag = Owner()->Attach(Thing("Label", std::move(solids)));
}

Engine::Routine StorageShelf::Land(Engine::Ref<UnitBox> box, Engine::Pose place)
{
    box->isPickable = false;
    co_await MoveObjectOnCurve(box->Owner(), place);
    SoundManager::Get().PlaySound(SoundType::ItemPlacement, hapticForce::Light);
    // During the flight the box may have been destroyed or taken out of storage, so both are
    // checked before it can be picked again.
    if (box && box->IsStoredInStorage()) box->isPickable = true;
}

void StorageShelf::RemoveBox(UnitBox& box)
{
    // A box that isn't on this shelf changes nothing and causes no save. Otherwise its place
    // becomes free and the other boxes stay where they are.
    if (std::erase(_prodBoxes, Engine::Ref(&box)) == 0) return;
    *std::ranges::find(_places, &box, &Engine::Ref<UnitBox>::Get) = nullptr;
    ShopAssetManager::Get().SaveDataToLocal();
    if (HaveItems()) return;
    itemType = ItemType::None;
    boxType = Content::Nothing;
    _itemTag->Destroy();
}

void StorageShelf::SetData(ItemType type, std::span<const int> boxesQuantities)
{
    // Loading goes through `Restore` and not `PlaceItem`, so it neither saves nor reports a stored
    // box.
    for (const int quantity : boxesQuantities)
        if (CanPlaceMoreBoxes()) Restore(BoxDataManager::Get().CreateImmediateBox(type, quantity, false));
}

void StorageShelf::SetData(std::span<const int> boxesQuantities)
{
    for (const int quantity : boxesQuantities)
        if (CanPlaceMoreBoxes()) Restore(BoxDataManager::Get().CreateImmediateBox(quantity, false));
}

void StorageShelf::Restore(UnitBox* box)
{
    if (!box) return;
    const Engine::Pose place = Keep(*box);
    box->Owner()->SetLocalPosition(place.position);
    box->Owner()->SetLocalRotation(place.rotation);
    box->Owner()->SetLocalScale(1);
}

void StorageShelf::ChangeItemStatus(bool show)
{
    for (const auto& box : _prodBoxes) box->Owner()->SetActive(show);
    if (_itemTag) _itemTag->SetActive(show);
}

void StorageShelf::BaseInteract(Interactable* interactionPicked)
{
    // Only the kind of thing counts here. A full shelf, or one with another product, is still
    // highlighted, but shows no preview because `NextPlaceFor` then gives no place.
    canHighlight = StoredProductOf(interactionPicked).has_value();
    if (!canHighlight) return;
    Interact(true);
    StartPreview();
}

std::optional<size_t> StorageShelf::NextPlaceFor(const Interactable& held) const
{
    return CanPlace(held) == PlacementResult::Success ? std::optional(FirstFreePlace()) : std::nullopt;
}

bool StorageShelf::IsRightFor(const Box& held) const { return CanPlace(held) == PlacementResult::Success; }

Shelf::Preview StorageShelf::PreviewOf(const Interactable& held, size_t nextPlace) const
{
    // The cast holds because a place is only given for product and battery boxes.
    const Engine::BoxCollider& shape = *static_cast<const Box&>(held).Collider();
    const Engine::Pose place = StoragePlace(Room(), nextPlace);
    Solids box;
    Append(box, {Block(shape.Centre(), shape.Size(), 0.01f, 0xD9A066)}, {}, place.rotation);
    return {{place.position}, box};
}
}
