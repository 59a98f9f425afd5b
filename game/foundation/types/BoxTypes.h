#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
// Saved as numbers: never renumber them.

/// The kind of a box, and of a line of an order.
ENGINE_ENUM(OrderType, Product, Furniture, ElectronicEquipments, Battery, Decor, ArcadeMachine, Film, Supplies, CashCounter, DeliveryBag);
ENGINE_ENUM(FilmType, None, RackFilm_Xmas, RackFilm_CNY, RackFilmLove25);
}
