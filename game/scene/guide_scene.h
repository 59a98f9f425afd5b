#pragma once
#include "game/scene/game_ui_scene.h"

namespace Marrowby
{
/// Adds the visible parts of the tutorial to a scene that is being built and has its interface and its player.
void AddGuide(Engine::Object& scene, const GameCanvases& canvases);
}
