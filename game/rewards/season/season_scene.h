#pragma once
#include "game/kit/GameCanvases.h"

namespace Marrowby
{
/// The season pass, its button and the badge of its boost.
void AddSeasonInterface(const GameCanvases& canvases);
}
