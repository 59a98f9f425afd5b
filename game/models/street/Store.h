#pragma once
#include "game/foundation/types/Places.h"
#include "game/models/street/StoreParts.h"

namespace Marrowby
{
constexpr float kCeiling = 3.5f;
constexpr float kStoreLeftEnd = Places::kSalesFloor.left - 0.4f, kStoreRightEnd = Places::kSalesFloor.right + 0.4f; ///< of its front

/// The front towards the street: windows, door, gate, sign, awnings and the floor above.
Engine::Tree BuildStoreFront(StoreParts& parts);

/// Floor, walls and ceiling of the sales floor and the storage room, with the walls that expansions take away.
Engine::Tree BuildStoreRooms(StoreParts& parts);
}
