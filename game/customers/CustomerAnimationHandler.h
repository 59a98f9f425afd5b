#pragma once
#include "engine/objects/Component.h"
#include "game/customers/CustomerCashCounterReactionType.h"
#include "game/customers/CustomerTypes.h"

namespace Marrowby
{
/// Plays what a customer does, and tells it the moments of the clips on which rules wait (`CustomerBase::OnAnimationEventTriggered`).
/// It stands on the customer's object.
class CustomerAnimationHandler : public Engine::Component
{
public:
    void ToggleAnimator(bool enable);

    void SwitchToAnimation(CustomerAnimationType animationType);
    void SwitchToAnimation(CustomerReactionType reactionType, int subReactionType, bool justSetParams = false);
    void SwitchToAnimation(CustomerCashCounterReactionType reaction, bool justSetParams = false);
    void SwitchToAnimation(CustomerInteractionType interactionType);
    void SwitchPickType(ShelfLevelType shelfPickType); ///< and picks
    void SwitchWalkType(CustomerWalkType walkType);
    void SwitchWalkStyleRandom(float randValue);
    void ScanCard(); ///< at a self checkout: stands idle, then holds the card to the reader

    CustomerAnimationType CurrentAnimationType() const;
};
}
