#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// How a shelf, a box, a bag or a battery slot responds to what it is offered. Unless it is `Success`, the caller keeps the thing.
ENGINE_ENUM(PlacementResult, Success, RackNotSupported, NoSpaceAvailable, ProductNotSame, ShelfAutoRefill, ShelverPlacing, Inaccessible);
ENGINE_ENUM(FilmingResult, Success, RackNotSupported, CustomersOnRack);
ENGINE_ENUM(ShelfProdPlacingType, ByPlayer, ByShelverAI); ///< saved as numbers
}
