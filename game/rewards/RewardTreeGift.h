#pragma once
#include "game/kit/hands/Interactable.h"

namespace Marrowby
{
/// The present that stands for the day's ladder of rewards. It is there to be looked at: the ladder opens from the HUD.
class RewardTreeGift : public Interactable
{
public:
    RewardTreeGift() : Interactable(InteractionType::RewardTreeGift) {}

    bool CanBeAimedAt(float) const override { return false; }
};
}
