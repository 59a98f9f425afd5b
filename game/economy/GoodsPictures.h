#pragma once
#include "engine/ui/Parts.h"
#include "game/foundation/types/BoxTypes.h"
#include "game/foundation/types/ItemType.h"

namespace Marrowby
{
/// Icons of things as they look in the store, drawn from their models when they are first seen.
std::string UnitIcon(ItemType type);
/// Of what a line of an order names: a product, the catalogue's rack or a counter.
std::string OrderIcon(OrderType type, int index);
std::string OrderName(OrderType type, int index); ///< a text term

/// On a soft disc: a page of goods is colourful and still calm.
Engine::Node OnDisc(const std::string& icon, Engine::Colour colour, float size);
Engine::Node OnDisc(ItemType type, float size); ///< in its own colour

/// "$21", "$1,240", "$12.50".
std::string Money(float value);
}
