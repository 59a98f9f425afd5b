/*
 * Joins the key tasks and the daily tasks behind one button and one panel. Tab finds the manager
 * of a kind, and the other methods ask it whether it is enabled and how many rewards wait.
 * OnTasksChanged brings the interface up to date with those answers.
 */
#include "game/tutorial_tasks/tasks/TasksManager.h"
#include "game/player/InteractionSystem.h"
#include "game/tutorial_tasks/DailyTasksManager.h"
#include "game/tutorial_tasks/KeyTasksManager.h"
#include "game/tutorial_tasks/tasks/TasksTutorial.h"
#include "game/tutorial_tasks/tasks/panels/TasksButton.h"
#include "game/tutorial_tasks/tasks/panels/TasksPanel.h"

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
    // A closed panel is left as it is.
    if (_tasksPanel->IsPanelActive()) _tasksPanel->UpdateTasksList();
}

void TasksManager::OnTaskBtnClicked() const
{
    using enum TaskPanelType;
    if (InteractionSystem::Get().isArcadeMachineActivated) return;
    // With both tabs enabled, key tasks come first unless the tutorial is teaching the daily ones.
    // Without key tasks the daily tab is opened.
    const bool beginsWithGoals = Tab(KeyTasks).isPanelEnabled && !(TasksTutorial::TeachesDailyTasks() && Tab(DailyTasks).isPanelEnabled);
    _tasksPanel->OpenButtonClicked(beginsWithGoals ? KeyTasks : DailyTasks);
}
}
