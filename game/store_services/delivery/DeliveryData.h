#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/economy/ItemType.h"
#include <optional>
#include <vector>

namespace Marrowby
{
/// A line of the courier's order.
struct DeliveryOrder
{
    ItemType type = ItemType::None;
    int quantity = 0, purchased = 0; ///< units that are asked for, and in the bag
    std::vector<float> itemPrice;    ///< of each unit, when it was packed
};

/// What is kept of the courier.
struct DeliveryData
{
    std::vector<DeliveryOrder> deliveryOrder;
};

/// Half as much again as the packed units cost, in cents, and at least `minRewardValue`; 0 when they cost nothing.
float DeliveryRewardFor(const std::vector<DeliveryOrder>& deliveryOrder, float minRewardValue);

namespace DeliveryDataManager
{
inline std::optional<Marrowby::DeliveryData> DeliveryData() { NOT_BUILT("the courier's order"); return std::nullopt; }
}
}
