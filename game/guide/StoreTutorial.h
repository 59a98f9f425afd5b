#pragma once
#include "game/kit/tutorial/AlertSystem.h"

namespace Marrowby
{
/// The tutorial that the game runs: it tells the list of steps about the state of the store.
class StoreTutorial : public AlertSystem
{
public:
    void SpawnFirstAppleCrateOnIntroCompleted() override;

protected:
    bool IsWorkDone(AlertName name) const override;
    void HelpOut() override;
    void MarkFirstDayAsDone() override;
    bool IsAtComputer() const override;
    bool IsStaffOnStrike() const override;
    bool IsCourierThere() const override;
    bool PrepareFlow(SideFlow flow) override;
    bool IsSecondExperience(VariantSet set) const override;
};
}
