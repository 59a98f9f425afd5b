/*
 * Fills a box with copies of one unit and hands them out slot by slot. The stock is a single
 * index: slots from it upwards are full and those before it are empty, so taking a unit raises it
 * and giving one back lowers it. The copies are made late, by whichever comes first of filling an
 * open box, opening it, taking a unit or putting one back. Moving the lid, taking and taking back
 * report a change to BoxDataManager.
 */
#include "game/store/boxes/UnitBox.h"
#include "engine/core/Random.h"
#include "engine/storage/Preferences.h"
#include "engine/tween/Tween.h"
#include "engine/visual/ModelBounds.h"
#include "game/kit/SoundManager.h"
#include "game/kit/ads/AdsCaller.h"
#include "game/kit/hands/Hands.h"
#include "game/models/goods/BoxModel.h"
#include "game/store/ArcFlight.h"
#include "game/store/BoxDataManager.h"
#include "game/store/racks/StorageShelf.h"

namespace Marrowby
{
namespace
{
constexpr float kOpenSeconds = 0.45f, kCloseSeconds = 0.25f;
}

void UnitBox::Fill(BoxLook look, const Engine::Template& unit, int quantity, bool isOpen)
{
    Packing packing = Pack(Capacity(), Engine::LocalBoundsOf(*unit.Build()).Size());
    look.size = packing.size;
    look.crate = !_isClosable;
    Dress(look);

    // Runs while the index still describes the old contents, so it has to come before the new
    // index is set. Slots whose units were never made are null.
    for (size_t slot = _index; slot < _items.size(); ++slot) if (_items[slot]) _items[slot]->DestroyImmediate();
    _haveItems = false;
    _unit = unit;
    _itemPosition = std::move(packing.places);
    _unitScale = packing.unitScale;
    // The full slots are the last ones: a capacity of 12 and a quantity of 5 give index 7, so
    // slots 7 to 11 are full. The quantity is clamped, so the index stays within the box.
    _index = size_t(Capacity() - std::clamp(quantity, 0, Capacity()));
    _isOpen = isOpen || !_isClosable;
    // A lid that is still moving would otherwise overwrite the position set next.
    Engine::Tween::StopAll(this);
    SetLid(_isOpen ? 1 : 0);
    if (_isOpen) CreateItems();
}

void UnitBox::Describe(BoxData& record) const
{
    record.orderType = BoxType();
    record.quantity = ItemsCount();
    record.isOpen = _isOpen;
}

// The lid

void UnitBox::OpenBox(bool isShelverOpening)
{
    if (_isOpen) return;
    CreateItems();
    if (!isShelverOpening) SoundManager::Get().PlaySound(SoundType::BoxOpening);
    SetOpen(true);
}

void UnitBox::CloseBox()
{
    if (_isOpen && _isClosable) SetOpen(false);
}

// Animates from the current lid position, so a lid reversed halfway turns back from where it is. A
// multiplier of 2 halves the 0.45 seconds of opening to 0.225. The opening ease overshoots, so the
// share passes 1 for a moment.
void UnitBox::SetOpen(bool isOpen)
{
    BoxDataManager& registry = BoxDataManager::Get();
    _isOpen = isOpen;
    registry.BoxDataChanged();
    Engine::Tween::StopAll(this);
    Engine::Tween::Value(this, _lid, isOpen ? 1 : 0, (isOpen ? kOpenSeconds : kCloseSeconds) / registry.animMultiplier,
                         [this](float share) { SetLid(share); }, {.ease = isOpen ? Engine::Ease::OutBack : Engine::Ease::OutQuad});
}

void UnitBox::SetLid(float share)
{
    _lid = share;
    OpenFlaps(*_body, share);
}

// Units

void UnitBox::CreateItems()
{
    // Makes the units once for each filling. Later calls must return here, or they would replace
    // units that are already in the box.
    if (std::exchange(_haveItems, true)) return;
    for (size_t slot = _index; slot < _items.size(); ++slot)
    {
        _items[slot] = _unit.Copy(Owner());
        _items[slot]->SetLayer(Owner()->Layer());
        PutAtRest(slot);
        if (!_isClosable) _items[slot]->SetLocalEuler({0, float(Engine::Random::Int(0, 360)), 0}); // fruit lies as it fell
    }
}

Engine::Pose UnitBox::PoseOf(size_t slot) const
{
    return {_itemPosition[slot], Engine::FromEuler({0, 180, 0}), glm::vec3(_unitScale)}; // its front faces whoever carries the box
}

void UnitBox::PutAtRest(size_t slot)
{
    Engine::Object& unit = *_items[slot];
    const Engine::Pose place = PoseOf(slot);
    unit.SetLocalPosition(place.position);
    unit.SetLocalScale(place.scale);
    if (_isClosable) unit.SetLocalRotation(place.rotation);
}

// Leaves the reference in the emptied slot, so that ReturnObject can undo the call by lowering the
// index alone.
Engine::Object* UnitBox::GetNextItem()
{
    if (!ItemsAvailable())
    {
        AdsCaller::Get().ActionFinished();
        return nullptr;
    }
    CreateItems();
    BoxDataManager::Get().BoxDataChanged();
    return _items[_index++].Get();
}

void UnitBox::ReturnObject()
{
    ENGINE_ASSERT(_index > 0, "No unit was taken from this box");
    --_index;
}

// Needs a slot that was emptied before: the index is unsigned and must be above 0 here.
// CreateItems comes before the index drops, or it would also make a copy for the slot that this
// unit is about to fill.
void UnitBox::TakeBack(Engine::Object* unit)
{
    CreateItems();
    _items[--_index] = unit;
    Engine::Tween::StopAll(unit);
    unit->SetParent(Owner());
    unit->SetLayer(Owner()->Layer());
    BoxDataManager::Get().BoxDataChanged();
    if (IsActiveAndEnabled()) StartRoutine(FlyIn(unit, PoseOf(_index)));
    else PutAtRest(_index);
}

Engine::Routine UnitBox::FlyIn(Engine::Ref<Engine::Object> unit, Engine::Pose place)
{
    co_await MoveObjectOnCurve(unit, place);
    // The unit may have been destroyed or taken elsewhere during the flight; then it lands without
    // a sound.
    if (unit && unit->Parent() == Owner()) SoundManager::Get().PlaySound(SoundType::ItemPlacement, hapticForce::Light);
}

void UnitBox::OnDisable()
{
    Box::OnDisable();
    for (size_t slot = _index; slot < _items.size(); ++slot) if (_items[slot]) PutAtRest(slot); // flights end here
}

// Its place

void UnitBox::AddShelf(StorageShelf* storageShelf) { _storageShelf = storageShelf; }

void UnitBox::ClearRackRef()
{
    // The reference is cleared before the shelf is told, so a nested call would find no shelf and
    // return.
    StorageShelf* shelf = std::exchange(_storageShelf, nullptr).Get();
    if (!shelf) return;
    shelf->RemoveBox(*this);
    BoxDataManager::Get().AddProductionBox(this);
}

void UnitBox::OnBoxPicked(bool isShelverPicking)
{
    ClearRackRef();
    Box::OnBoxPicked(isShelverPicking);
}

void UnitBox::NoteFirstBox() const
{
    if (!_isOpen) Engine::Preferences::SetInt("FirstTimeBoxOpen", 1);
}

void UnitBox::ShowShelfInView(Interactable& shelf, bool fits)
{
    shelf.canHighlight = _isOpen;
    if (!_isOpen) shelf.DeInteract();
    Hands::Get().TriggerInteractionInView(&shelf);
    if (_isOpen) shelf.Interact(fits);
}
}
