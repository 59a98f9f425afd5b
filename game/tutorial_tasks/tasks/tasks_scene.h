#pragma once
#include "game/game_ui/game_ui_scene.h"

namespace Marrowby
{
/// The tasks' button on the HUD, and their panels.
void AddTasksUi(const GameCanvases& canvases);
}
