#pragma once
#include "game/kit/GameCanvases.h"

namespace Marrowby
{
/// The panels for hiring and firing in the street, and the layer for the signs above the staff's heads.
void AddStaffInterface(Engine::Object& scene, const GameCanvases& canvases);
}
