#pragma once
#include "game/foundation/DecorType.h"
#include "game/models/street/Solids.h"

namespace Marrowby
{
enum class DecorPlace : uint8_t { Ground, Wall };
DecorPlace PlaceOf(DecorType type);

/// One for the ground stands on its origin. One for a wall has its origin in the middle of its back, which lies against the wall. Both face
/// -z, towards whoever holds them, as racks do. What moves by itself has a `DecorMotion` on the top object.
Engine::Tree BuildDecor(DecorType type);
}
