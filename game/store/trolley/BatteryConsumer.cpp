/*
 * Holds the trolley's battery and resets the charge when one is connected. A battery from the
 * hands goes in by two calls: `PlaceItem` checks for room and starts the flight, then `AddItem`
 * records it, plays the sound and saves. `AutoAddItem` puts in a copy without flight, sound or
 * save.
 */
#include "game/store/trolley/BatteryConsumer.h"
#include "game/economy/ShopDataManager.h"
#include "game/kit/SoundManager.h"
#include "game/store/ArcFlight.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/BatteryBox.h"
#include "game/store/trolley/BatteryHandler.h"

namespace Marrowby
{
namespace
{
Engine::Routine FlyIntoSlot(Engine::Ref<Engine::Object> battery)
{
    co_await MoveObjectOnCurve(battery, {});
    SoundManager::Get().PlaySound(SoundType::ItemPlacement, hapticForce::Light);
}
}

void BatteryConsumer::Awake() { _outline = Owner()->GetInParents<Engine::Outline>(); } // the trolley's: an empty slot has no shape

void BatteryConsumer::BaseInteract(Interactable* interactionPicked)
{
    // With a battery box in the hands, a filled slot still reacts, but as the wrong target.
    if (dynamic_cast<BatteryBox*>(interactionPicked)) Interact(!_battery);
    else canHighlight = false;
}

PlacementResult BatteryConsumer::PlaceItem(Engine::Object* battery)
{
    // `_battery` isn't set here, so the slot counts as empty until `AddItem` is called.
    if (_battery) return PlacementResult::NoSpaceAvailable;
    battery->SetParent(Owner());
    StartRoutine(FlyIntoSlot(battery));
    return PlacementResult::Success;
}

void BatteryConsumer::AddItem(Engine::Object* battery)
{
    Connect(battery);
    SoundManager::Get().PlaySound(SoundType::BatteryInOut, hapticForce::Light);
    ShopAssetManager::Get().SaveDataToLocal();
}

void BatteryConsumer::AutoAddItem() { Connect(ShopDataManager::Get().GetBattery().model.Copy(Owner())); }

void BatteryConsumer::Connect(Engine::Object* battery)
{
    // The battery is stored first because `SetBatteryRefill` updates the cells on the inserted
    // one.
    _battery = battery;
    Owner()->GetInParents<BatteryHandler>()->SetBatteryRefill(0);
}

Engine::Object* BatteryConsumer::RemoveItem() { return std::exchange(_battery, nullptr).Get(); }
}
