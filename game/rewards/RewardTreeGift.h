#pragma once
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/hands/Interactable.h"

namespace Marrowby
{
/// The present that stands for the day's ladder of rewards.
class RewardTreeGift : public Interactable
{
public:
    RewardTreeGift() : Interactable(InteractionType::RewardTreeGift) {}

protected:
    LocalizationType Hint() const override { return LocalizationType::TapToOpen; }
};
}
