#pragma once

namespace Engine
{
class Widget;
}

/// Ties the tasks to the three steps of the tutorial that are about them.
namespace Marrowby::TasksTutorial
{
bool IsFirstDayOver();
bool TeachesDailyTasks();

void OnPanelOpened();
/// With the button of the first card whose reward waits, if there is one.
void OnDailyTasksShown(Engine::Widget* claimButton);
void OnDailyTaskClaimed();
}
