#pragma once
#include "game/store_world/boxes/BoxTypes.h"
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
    bool delivered = false;
    int32_t timer = 0; ///< seconds
    bool deliveryInitiated = false;
};

struct OrderData
{
    std::vector<OrderItemAsync> orderedItems; ///< in the order of buying
};
}
