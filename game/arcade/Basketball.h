#pragma once
#include "engine/core/NotBuilt.h"
#include "game/player/Interactable.h"

namespace Marrowby
{
/// The ball of the basketball corner.
class Basketball : public Interactable
{
public:
    Basketball() : Interactable(InteractionType::BasketBall) { isPickable = true; }

    void OnBasketBallPicked() { NOT_BUILT("basketball"); } ///< it hangs below the hand already
    void Throw(float timer) { NOT_BUILT("basketball"); }   ///< seconds for which the throw was charged

    bool isBasketballinRespawnPhase = false; ///< on its way back to its place

protected:
    LocalizationType Hint() const override { return LocalizationType::InteractPickBall; }
};
}
