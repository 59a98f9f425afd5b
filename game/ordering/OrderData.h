#pragma once
#include "engine/core/Fields.h"
#include "game/foundation/types/BoxTypes.h"
#include <vector>

namespace Marrowby
{
/// One line of the cart.
struct OrderItem
{
    int32_t index; ///< a product's type, a rack's place in the catalogue, or a counter's type
    uint8_t quantity; ///< boxes
    OrderType orderType;
};

/// One line of the queue of deliveries, as it is saved.
struct OrderItemAsync
{
    int32_t index = 0, quantity = 0;
    OrderType type = OrderType::Product;
    bool delivered = false;         ///< its boxes exist
    int32_t timer = 0;              ///< seconds; for the line that is counting down, what was left at the last save
    bool deliveryInitiated = false; ///< its countdown is over
    ENGINE_FIELDS(index, quantity, type, delivered, timer, deliveryInitiated)

    int id = 0; ///< identifies the line during this run; not saved
};

struct OrderData
{
    std::vector<OrderItemAsync> orderedItems; ///< in order of purchase
    ENGINE_FIELDS(orderedItems)
};
}
