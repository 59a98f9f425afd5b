#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
// The scenery on the screens of arcade machines. Nothing is clipped there, so scrolling things are made of pieces narrow enough to hide
// behind the frame.
Solids Cloud(int seed, bool isWinter);
Solids Hill(int seed, bool isWinter);
Solids Turf(int seed, bool isWinter);
Solids Soil(bool isWinter); ///< its top is at the origin

Solids SnakeBoard(const glm::ivec2& cells, float cellSize);

/// Circles above whoever has crashed. Switched off at first.
Engine::Object* AddDizzyStars(Engine::Object& screen);
}
