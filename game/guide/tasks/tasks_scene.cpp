/*
 * Puts the tasks' button into the HUD's first horizontal row and adds the two task panels.
 */
#include "game/guide/tasks/tasks_scene.h"
#include "game/guide/tasks/panels/DailyTasksBonusPanel.h"
#include "game/guide/tasks/panels/TasksButton.h"
#include "game/guide/tasks/panels/TasksPanel.h"
#include "game/kit/HUDButtonHolder.h"

namespace Marrowby
{
void AddTasksUi(const GameCanvases& canvases)
{
    auto* rows = canvases.hud->GetInChildren<HUDButtonHolder>(true);
    Engine::Widget* button = rows->gridHorizontalHolder1->Put(Engine::Made<TasksButton>());
    button->SetActive(false); // until a tab exists
    // The bonus panel is made first, because TasksPanel takes its pointer in the constructor and
    // keeps it for good.
    Engine::AddPanel<TasksPanel>(*canvases.panels, Engine::AddPanel<DailyTasksBonusPanel>(*canvases.panels));
}
}
