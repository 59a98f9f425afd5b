/*
 * Ties a stand to the trolley found among its children on waking, which it must have. While a
 * trolley is in hold, the stand gives no hint and answers by that trolley's state.
 */
#include "game/store/trolley/TrolleyStand.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/hands/Hands.h"
#include "game/store/trolley/Trolley.h"

namespace Marrowby
{
void TrolleyStand::Awake() { _trolley = Owner()->GetInChildren<Trolley>(); }

Trolley* TrolleyStand::GetTrolley() const { return _trolley.Get(); }

void TrolleyStand::BaseInteract(bool status)
{
    if (status && Hands::Get().IsTrolleyInHold()) Interact(_trolley->State() == TrolleyState::Pushed);
    else ElectronicStand::BaseInteract(status);
}

LocalizationType TrolleyStand::Hint() const
{
    return Hands::Get().IsTrolleyInHold() ? LocalizationType::None : ElectronicStand::Hint();
}

void TrolleyStand::ApplyHoldingLayer(int layer)
{
    ElectronicStand::ApplyHoldingLayer(layer);
    // A trolley that is pushed or standing elsewhere keeps its own layer.
    if (_trolley->State() == TrolleyState::Parked) _trolley->ApplyHoldingLayer(layer);
}
}
