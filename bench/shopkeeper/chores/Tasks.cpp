// The rewards of goals and daily tasks. He does nothing for their sake.
#include "bench/shopkeeper/Chores.h"
#include "game/guide/tasks/TaskTab.h"
#include "game/guide/tasks/TasksManager.h"

namespace Marrowby::Chores
{
// Opens the task panel only when a reward waits, then goes through the enabled tabs that have any
// and claims them one by one.
bool ClaimTasks(Keeper& keeper)
{
    if (TasksManager::WaitingRewards() == 0) return false;
    keeper.LeaveTill();
    keeper.Tap("Tasks");
    for (const auto& [type, tab] : {std::pair{TaskPanelType::KeyTasks, "TasksGoals"}, {TaskPanelType::DailyTasks, "TasksToday"}})
    {
        const ITaskPanel& tasks = TasksManager::Tab(type);
        if (!tasks.isPanelEnabled || tasks.WaitingRewards() == 0) continue;
        keeper.Tap(tab);
        // The number is taken once, so the loop ends even if a claim has no effect.
        for (int waiting = tasks.WaitingRewards(); waiting > 0; --waiting)
        {
            // Asked anew for each reward, since a bonus needs a second tap.
            const bool isBonus = Keeper::CanTap("OpenDailyBonus");
            keeper.Tap(isBonus ? "OpenDailyBonus" : "ClaimTask");
            if (isBonus) keeper.Tap("ClaimDailyBonus");
            keeper.world.Advance(0.5);
        }
    }
    keeper.Tap("Close");
    keeper.world.Advance(0.5);
    return true;
}
}
