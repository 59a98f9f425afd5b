#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
// The scenery on the screens of arcade machines. Nothing is clipped there, so what scrolls is made of pieces narrow enough to hide
// behind the frame.
Solids Cloud(int seed, bool isWinter);
Solids Hill(int seed, bool isWinter);
Solids Turf(int seed, bool isWinter);
Solids Soil(bool isWinter); ///< its top is the origin

Solids SnakeBoard(const glm::ivec2& cells, float cellSize);

/// Circles over whoever has crashed. It is switched off to begin with.
Engine::Object* AddDizzyStars(Engine::Object& screen);
}
