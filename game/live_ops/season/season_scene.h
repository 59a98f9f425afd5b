#pragma once
#include "game/game_ui/game_ui_scene.h"

namespace Marrowby
{
/// The season pass, its button and the badge of its boost.
void AddSeasonInterface(const GameCanvases& canvases);
}
