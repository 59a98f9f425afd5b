#pragma once
#include "engine/core/NotBuilt.h"
#include "game/player/Interactable.h"

namespace Marrowby
{
/// A puddle before a rack, which nobody can use until it is mopped up.
class Spillage : public Interactable
{
public:
    Spillage() : Interactable(InteractionType::Spillage) {}

    bool SpillRemaining() const { NOT_BUILT("mopping spills"); return false; }
    float SpillRemainingTime() const { NOT_BUILT("mopping spills"); return 0; } ///< 0 to 1
    void CleanTheSpillage(bool isCleaner) { NOT_BUILT("mopping spills"); }

    ActionVerb Verb() const override { return isBeingCleaned ? ActionVerb::None : ActionVerb::Mop; }
    bool CanBeAimedAt(float distance) const override { return distance <= spillageCleaningDistance; }

    static constexpr float spillageCleaningDistance = 2.6f; ///< metres from the eyes: two along the floor
    bool isBeingCleaned = false;                            ///< by a cleaner

protected:
    LocalizationType Hint() const override { return LocalizationType::UseMop; }
};
}
