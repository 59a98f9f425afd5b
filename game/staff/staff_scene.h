#pragma once
#include "game/kit/GameCanvases.h"

namespace Marrowby
{
/// The panels for hiring and firing in the street, and the place for what stands above the staff's heads.
void AddStaffInterface(Engine::Object& scene, const GameCanvases& canvases);
}
