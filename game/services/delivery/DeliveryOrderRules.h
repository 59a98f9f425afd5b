#pragma once
#include "game/services/delivery/DeliveryData.h"

namespace Marrowby
{
/// Lines per order and units per line. The upper limits are never drawn.
namespace DeliveryOrderLimit
{
constexpr int MinOrder = 1, MaxOrder = 3, MinPerOrder = 2, MaxPerOrder = 6;
}

/// Products that an order may ask for, with the units available of each.
using DeliveryOrderMenu = std::vector<std::pair<ItemType, int>>;

/// Draws one or two products, and two to five units of each. Empty when the menu has no product with two units.
std::vector<DeliveryOrder> GenerateOrder(DeliveryOrderMenu menu);

bool IsComplete(const std::vector<DeliveryOrder>& deliveryOrder); ///< an empty order isn't

// Both are rounded to the cent and at least `minRewardValue`, but 0 for what costs nothing.
float PromisedRewardFor(float shelfValue, float bonusPercentage, float minRewardValue);
float DeliveryRewardFor(const std::vector<DeliveryOrder>& deliveryOrder, float minRewardValue); ///< the price of the packed units plus half

/// A reward as the courier's panels show it.
std::string DeliveryRewardText(float reward);
}
