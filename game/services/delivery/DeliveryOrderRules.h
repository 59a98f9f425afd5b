#pragma once
#include "game/services/delivery/DeliveryData.h"

namespace Marrowby
{
/// Lines of an order and units of a line. No draw reaches the upper ends.
namespace DeliveryOrderLimit
{
constexpr int MinOrder = 1, MaxOrder = 3, MinPerOrder = 2, MaxPerOrder = 6;
}

/// Products that an order may ask for, with the units that there are of each.
using DeliveryOrderMenu = std::vector<std::pair<ItemType, int>>;

/// Draws one or two products, and two to five units of each. Empty when the menu has two units of nothing.
std::vector<DeliveryOrder> GenerateOrder(DeliveryOrderMenu menu);

bool IsComplete(const std::vector<DeliveryOrder>& deliveryOrder); ///< no order isn't

// Both are in cents and at least `minRewardValue`, but 0 for what costs nothing.
float PromisedRewardFor(float shelfValue, float bonusPercentage, float minRewardValue);
float DeliveryRewardFor(const std::vector<DeliveryOrder>& deliveryOrder, float minRewardValue); ///< packed units and half as much again

/// A reward as the courier's panels show it.
std::string DeliveryRewardText(float reward);
}
