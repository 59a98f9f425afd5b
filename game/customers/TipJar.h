#pragma once
#include "game/player/Interactable.h"

namespace Marrowby
{
/// The jar for tips on a counter.
class TipJar : public Interactable
{
public:
    TipJar() : Interactable(InteractionType::TipJar) {}

    ActionVerb Verb() const override { return ActionVerb::Claim; }

protected:
    LocalizationType Hint() const override { return LocalizationType::ClaimTips; }
};
}
