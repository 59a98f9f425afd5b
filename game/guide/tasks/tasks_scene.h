#pragma once
#include "game/kit/GameCanvases.h"

namespace Marrowby
{
/// The tasks' button on the HUD, and their panels.
void AddTasksUi(const GameCanvases& canvases);
}
