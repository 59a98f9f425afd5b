/*
 * Chooses which tab to open and keeps the HUD button and the open panel in step with the two
 * managers. Everything goes through Tab, which maps a tab type to its manager's singleton, so no
 * task data is stored here.
 */
#include "game/guide/tasks/TasksManager.h"
#include "game/guide/DailyTasksManager.h"
#include "game/guide/KeyTasksManager.h"
#include "game/guide/tasks/TasksTutorial.h"
#include "game/guide/tasks/panels/TasksButton.h"
#include "game/guide/tasks/panels/TasksPanel.h"
#include "game/kit/hands/Hands.h"

namespace Marrowby
{
ITaskPanel& TasksManager::Tab(TaskPanelType type)
{
    if (type == TaskPanelType::KeyTasks) return KeyTasksManager::Get();
    return DailyTasksManager::Get();
}

int TasksManager::WaitingRewards()
{
    int rewards = 0;
    for (const TaskPanelType type : kTaskPanelTypes)
        if (Tab(type).isPanelEnabled) rewards += Tab(type).WaitingRewards();
    return rewards;
}

void TasksManager::OnTasksChanged() const
{
    if (!_tasksBtn) return; // a scene without an interface
    _tasksBtn->SetShown(std::ranges::any_of(kTaskPanelTypes, [](TaskPanelType type) { return Tab(type).isPanelEnabled; }));
    _tasksBtn->SetNotificationIcon(WaitingRewards());
    // A closed panel can be skipped, because opening it goes through SwitchToTab, which updates
    // the list anyway.
    if (_tasksPanel->IsPanelActive()) _tasksPanel->UpdateTasksList();
}

void TasksManager::OnTaskBtnClicked() const
{
    using enum TaskPanelType;
    if (Hands::Get().isArcadeMachineActivated) return;
    const auto calls = [](TaskPanelType type) { return Tab(type).isPanelEnabled && Tab(type).WaitingRewards() > 0; };
    // Goals win a tie: with 2 rewards waiting there and 1 in the daily tab, the goals open; with 0
    // and 1, the daily tasks do. A daily lesson of the tutorial overrides this.
    const bool isForDailyTasks = Tab(DailyTasks).isPanelEnabled &&
                                 (TasksTutorial::TeachesDailyTasks() || (calls(DailyTasks) && !calls(KeyTasks)));
    _tasksPanel->OpenButtonClicked(Tab(KeyTasks).isPanelEnabled && !isForDailyTasks ? KeyTasks : DailyTasks);
}
}
