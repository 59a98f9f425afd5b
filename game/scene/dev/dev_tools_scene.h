#pragma once
#include "game/scene/game_ui_scene.h"

namespace Marrowby
{
/// Adds the tools of developers and testers to a scene that is being built and has its managers. A build for players gets nothing: this
/// is the only way to any of them.
void AddDevTools(Engine::Object& scene, const GameCanvases& canvases);
}
