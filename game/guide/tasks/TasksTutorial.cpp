#include "game/guide/tasks/TasksTutorial.h"
#include "game/foundation/types/AlertName.h"
#include "game/kit/tutorial/AlertSystem.h"

namespace Marrowby::TasksTutorial
{
namespace
{
/// Even before its turn: it would teach what the player has just done.
void Learn(AlertName step)
{
    if (AlertSystem& tutorial = AlertSystem::Get(); !tutorial.CompleteIfActive(step)) tutorial.MarkCompleted(step);
}
}

/// The last step's mark also counts, because during a later lesson not all steps are completed.
bool IsFirstDayOver() { return AlertSystem::Get().IsStepCompleted(AlertName::TasksTut) || AlertSystem::Get().IsAllStepCompleted_FTUE(); }

bool TeachesDailyTasks()
{
    const AlertSystem& tutorial = AlertSystem::Get();
    return tutorial.IsActiveAndNotCompleted(AlertName::DailyTasksTut) || tutorial.IsActiveAndNotCompleted(AlertName::DailyTasksClaimTut);
}

void OnPanelOpened()
{
    AlertSystem& tutorial = AlertSystem::Get();
    if (tutorial.IsActiveAndNotCompleted(AlertName::DailyTasksClaimTut)) tutorial.OnAlertSubStepCompleted(AlertSubStepName::QuestBtn);
    tutorial.CompleteIfActive(AlertName::TasksTut);
}

void OnDailyTasksShown(Engine::Widget* claimButton)
{
    constexpr float kHandComesAfter = 0.5f; // seconds
    Learn(AlertName::DailyTasksTut);
    AlertSystem& tutorial = AlertSystem::Get();
    if (!tutorial.IsActiveAndNotCompleted(AlertName::DailyTasksClaimTut)) return;
    if (claimButton) tutorial.tutorialOverlay.Highlight(claimButton, AlertSubStepName::None, false, kHandComesAfter);
    else tutorial.OnAlertStepCompleted(); // the reward expired with its day, and later steps must not wait for another
}

void OnDailyTaskClaimed() { Learn(AlertName::DailyTasksClaimTut); }
}
