/*
 * Fills a unit box with trolley batteries, whose name, icon and model come from the shop's data,
 * and leaves the handling of units to the base class. New and restored boxes both get their
 * contents through SetBox.
 */
#include "game/store/boxes/BatteryBox.h"
#include "engine/text/Texts.h"
#include "game/economy/ShopDataManager.h"
#include "game/kit/Toasts.h"
#include "game/models/goods/BoxModel.h"
#include "game/store/trolley/TrolleyBatteryTutorial.h"

namespace Marrowby
{
namespace
{
constexpr int kBatteriesInBox = 4;
}

BatteryBox::BatteryBox() : UnitBox(OrderType::Battery, kBatteriesInBox) {}

void BatteryBox::SetBox(int quantity, bool isOpen)
{
    const Battery& battery = ShopDataManager::Get().GetBattery();
    Fill({.name = Engine::LiveTerm(battery.name), .emoji = battery.icon, .category = kEquipment, .colour = kEquipmentCardboard},
         battery.model, quantity, isOpen);
}

void BatteryBox::ShowContents() const { Toasts::ShowMiscellaneousInBoxText(ShopDataManager::Get().GetBattery(), ItemsCount()); }

void BatteryBox::OnBoxOpenClose(Interactable* interactionInView)
{
    // Things other than this kind of shelf are ignored, but something must be in view: the pointer
    // is used unchecked.
    if (interactionInView->interactionType == InteractionType::MiscellaneousShelf) ShowShelfInView(*interactionInView, true);
}

void BatteryBox::OnBoxPicked(bool)
{
    NoteFirstBox();
    TrolleyBatteryTutorial::Get().BatteryBoxPicked();
    UnitBox::OnBoxPicked(false);
}

bool BatteryBox::Restore(const BoxData& record)
{
    SetBox(record.quantity, record.isOpen);
    // The battery doesn't come from the record, so no unknown name can make this fail.
    return true;
}
}
