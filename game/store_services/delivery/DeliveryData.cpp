/*
 * Works out the courier's reward from the prices of the packed units.
 */
#include "game/store_services/delivery/DeliveryData.h"
#include "engine/core/Numbers.h"

namespace Marrowby
{
float DeliveryRewardFor(const std::vector<DeliveryOrder>& deliveryOrder, float minRewardValue)
{
    constexpr double kRewardFactor = 1.5;
    double sum = 0;
    for (const DeliveryOrder& line : deliveryOrder)
        for (int unit = 0; unit < std::min(line.purchased, int(line.itemPrice.size())); ++unit) sum += line.itemPrice[size_t(unit)];
    // Prices of 2.00 and 3.50 give 8.25, or 10 with a minimum of 10.
    return sum > 0 ? std::max(float(Engine::RoundHalfToEven(kRewardFactor * sum, 2)), minRewardValue) : 0;
}
}
