#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// What a shelf, a box, a bag or a battery slot answers when it is offered something. Unless it is `Success`, the caller keeps the thing.
ENGINE_ENUM(PlacementResult, Success, RackNotSupported, NoSpaceAvailable, ProductNotSame, ShelfAutoRefill, ShelverPlacing, Inaccessible);
ENGINE_ENUM(FilmingResult, Success, RackNotSupported, CustomersOnRack);
ENGINE_ENUM(ShelfProdPlacingType, ByPlayer, ByShelverAI); ///< saved as numbers
}
