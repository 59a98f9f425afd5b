/*
 * Adapts the electronic stand to the trolley found among its children at `Awake`. That link is
 * kept, so the stand still knows its trolley after it has been pushed away.
 */
#include "game/player/trolley/TrolleyStand.h"
#include "game/player/InteractionSystem.h"
#include "game/player/trolley/Trolley.h"

namespace Marrowby
{
void TrolleyStand::Awake() { _trolley = Owner()->GetInChildren<Trolley>(); }

Trolley* TrolleyStand::GetTrolley() const { return _trolley.Get(); }

void TrolleyStand::BaseInteract(bool status)
{
    // With a trolley in hand, only the stand whose own trolley is being pushed responds.
    if (status && InteractionSystem::Get().isTrolleyInHold) Interact(_trolley->State() == TrolleyState::Pushed);
    else ElectronicStand::BaseInteract(status);
}

LocalizationType TrolleyStand::Hint() const
{
    return InteractionSystem::Get().isTrolleyInHold ? LocalizationType::None : ElectronicStand::Hint();
}

void TrolleyStand::ApplyHoldingLayer(int layer)
{
    ElectronicStand::ApplyHoldingLayer(layer);
    // A trolley that is out keeps its own layer; only a parked one follows the stand.
    if (_trolley->State() == TrolleyState::Parked) _trolley->ApplyHoldingLayer(layer);
}
}
