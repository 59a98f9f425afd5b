#pragma once
#include "game/player/Interactable.h"
#include "game/store_world/PlacementResult.h"

namespace Marrowby
{
/// The trolley's slot for a battery.
class BatteryConsumer : public Interactable
{
public:
    BatteryConsumer() : Interactable(InteractionType::MiscellaneousShelf) {}

    PlacementResult PlaceItem(Engine::Object* battery); ///< it flies in; call `AddItem` when there was room
    void AddItem(Engine::Object* battery);
};
}
