#pragma once
#include "game/foundation/types/TaskReports.h"
#include "game/guide/tasks/DailyTask.h"
#include "game/guide/tasks/TaskTab.h"

namespace Marrowby
{
enum class BonusRewardBtnState : uint8_t { Locked, Unlocked, Claimed };

/// Up to five tasks for each day of the player's calendar, and a bonus for all of them. They are saved with every change.
class DailyTasksManager : public TaskTab<DailyTasksManager, DailyTasksAbTest>
{
public:
    void UpdateTaskProgress(DailyTaskId taskId, float incValue); ///< ignored unless such a task is open today

    const DailyTask* GetTask(DailyTaskId taskId) const; ///< today's; none without such a task

    // For the cloud copy; both work from the first frame on.
    std::string GetDailyTasksData() const;
    void LoadDailyTasksData(const std::string& json);

    std::vector<TaskView> ShownTasks() const override;
    bool ClaimTask(int number) override;
    int WaitingRewards() const override; ///< including the bonus

    BonusRewardBtnState BonusState() const;
    TaskReward Bonus() const { return {TaskReward::Currency::Energy, _completionBonusEnergy}; }
    bool ClaimBonus(); ///< like ClaimTask

    void RefreshTasks(); ///< begins a new day at once

protected:
    void OnAwake() override;
    void OnDataFetched(const DailyTasksAbTest& record) override;
    void Review() override;

private:
    void Hear(DailyTaskId taskId, float amount, std::optional<int> subject)
    {
        const DailyTask* task = GetTask(taskId);
        if (task && (!subject || subject == int(task->subject))) UpdateTaskProgress(taskId, amount);
    }

    void Initialize();
    void DecideDailyTasksList();
    void Restore(const DailyTaskData& saved);
    void Save();

    Engine::Subscription _copied;
    std::vector<DailyTask> _dailyTasks, _activeTasks; // the catalogue; today's, by category
    DailyTasksExpType _dailyTasksExperienceType = DailyTasksExpType::none;
    int _completionBonusEnergy = 0;
};
}
