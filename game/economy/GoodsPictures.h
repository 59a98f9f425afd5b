#pragma once
#include "engine/ui/Parts.h"
#include "game/foundation/types/BoxTypes.h"

namespace Marrowby
{
enum class ItemType : int32_t;

/// Icons of things as they look in the store, drawn from their models when first needed.
std::string UnitIcon(ItemType type);
/// For a line of an order: a product, one of the catalogue's racks or a counter.
std::string OrderIcon(OrderType type, int index);
/// Adds icons for services that no emoji shows. The table of services names them: "self checkout", "litter claw" and "litter vacuum".
void AddServicePictures();
std::string OrderName(OrderType type, int index); ///< a text term

/// On a soft disc, which keeps a page of goods colourful yet calm.
Engine::Node OnDisc(const std::string& icon, Engine::Colour colour, float size);
Engine::Node OnDisc(ItemType type, float size); ///< in the product's own colour
}
