#pragma once
#include "game/foundation/DecorType.h"
#include "game/models/street/Solids.h"

namespace Marrowby
{
enum class DecorPlace : uint8_t { Ground, Wall };
DecorPlace PlaceOf(DecorType type);

/// One for the ground stands on its object. One for a wall has its object in the middle of its back, which lies against the wall.
/// Both look along -z, at who holds them, as racks do. What moves by itself has a `DecorMotion` on the top object.
Engine::Tree BuildDecor(DecorType type);
}
