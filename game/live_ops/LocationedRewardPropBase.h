#pragma once
#include "engine/core/NotBuilt.h"
#include "game/player/Interactable.h"

namespace Marrowby
{
/// Base of the things in and around the store that offer a reward for an advertisement.
class LocationedRewardPropBase : public Interactable
{
public:
    LocationedRewardPropBase() : Interactable(InteractionType::LocationedReward) {}

    void RVClick() { NOT_BUILT("rewards that stand in the store"); } ///< shows the offer
    ActionVerb Verb() const override { return ActionVerb::Claim; }

protected:
    LocalizationType Hint() const override { return LocalizationType::TapToClaimReward; }
};
}
