#pragma once
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
class Litter;
class Spillage;

/// Ties the first litter and the first spill to their steps and marks in the guided tutorial.
class CleaningTutorial : public AbstractSingleton<CleaningTutorial>
{
public:
    static bool IsLitterPick(); ///< the player has learnt it
    static bool IsSpillClean();

    // It has appeared on the floor. If its lesson is still open, that begins and points at it.
    void SpawnTutorialArrow(const Litter& litter) const;
    void SpawnTutorialArrow(const Spillage& spill) const;

    // By the player
    void OnDumped(bool isLitterRecycled); ///< something went into a bin
    void OnSpillCleaned() const;

    // By a cleaner: there is nothing left to teach
    static void OnCleanerPicks();
    static void OnCleanerMops();

    static void SkipLitterLesson();
    static void SkipSpillLesson();

protected:
    void OnAwake() override {}
    void Start() override;

private:
    void OnSplashScreenEnded();
    void PointAtWhatIsLeft();
};
}
