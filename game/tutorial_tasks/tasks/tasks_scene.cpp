/*
 * Builds the tasks' button into the HUD's row and adds both panels, keeping the button with its
 * row holder for later use.
 */
#include "game/tutorial_tasks/tasks/tasks_scene.h"
#include "game/game_ui/HUDButtonHolder.h"
#include "game/tutorial_tasks/tasks/panels/DailyTasksBonusPanel.h"
#include "game/tutorial_tasks/tasks/panels/TasksButton.h"
#include "game/tutorial_tasks/tasks/panels/TasksPanel.h"

namespace Marrowby
{
void AddTasksUi(const GameCanvases& canvases)
{
    auto* rows = canvases.hud->GetInChildren<HUDButtonHolder>(true);
    Engine::Widget* button = rows->gridHorizontalHolder1->Put(Engine::Made<TasksButton>());
    button->SetActive(false); // until a tab exists
    rows->tasksButton = button->Get<TasksButton>();
    // The bonus panel is made first, because the tasks panel takes it as an argument.
    Engine::AddPanel<TasksPanel>(*canvases.panels, Engine::AddPanel<DailyTasksBonusPanel>(*canvases.panels));
}
}
