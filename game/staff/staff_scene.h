#pragma once
#include "game/game_ui/game_ui_scene.h"

namespace Marrowby
{
/// The panels for hiring and firing in the street, and the place for what stands above the staff's heads.
void AddStaffInterface(Engine::Object& scene, const GameCanvases& canvases);
}
