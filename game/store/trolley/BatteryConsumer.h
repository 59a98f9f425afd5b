#pragma once
#include "game/foundation/types/PlacementResult.h"
#include "game/kit/hands/Interactable.h"

namespace Marrowby
{
/// The trolley's slot for one battery, which rests on this object.
class BatteryConsumer : public Interactable
{
public:
    BatteryConsumer() : Interactable(InteractionType::MiscellaneousShelf) {}

    PlacementResult PlaceItem(Engine::Object* battery); ///< it flies in; call `AddItem` when there was room
    void AddItem(Engine::Object* battery);
    void AutoAddItem();           ///< a new one is just there
    Engine::Object* RemoveItem(); ///< none from an empty slot; it stays where it is
    Engine::Object* Inserted() const { return _battery.Get(); }

    using Interactable::BaseInteract;
    void BaseInteract(Interactable* interactionPicked) override;

protected:
    void Awake() override;

private:
    void Connect(Engine::Object* battery);

    Engine::Ref<Engine::Object> _battery;
};
}
