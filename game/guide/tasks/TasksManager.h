#pragma once
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/SceneRef.h"

namespace Marrowby
{
class ITaskPanel;
class TasksButton;
class TasksPanel;

enum class TaskPanelType : uint8_t { KeyTasks, DailyTasks };
constexpr TaskPanelType kTaskPanelTypes[] = {TaskPanelType::KeyTasks, TaskPanelType::DailyTasks};

/// Connects the managers of the two tabs with what the player sees of them: the button on the HUD and the panel.
class TasksManager : public AbstractSingleton<TasksManager>
{
public:
    static ITaskPanel& Tab(TaskPanelType type);
    static int WaitingRewards(); ///< in the tabs that exist

    void OnTasksChanged() const; ///< a tab came or went, or one of its tasks changed
    void OnTaskBtnClicked() const;

protected:
    void OnAwake() override {}

private:
    SceneRef<TasksButton> _tasksBtn;
    SceneRef<TasksPanel> _tasksPanel;
};
}
