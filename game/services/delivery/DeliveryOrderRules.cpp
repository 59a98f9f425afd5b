/*
 * Draws random orders from a menu of available goods and works out what they pay. Nothing is
 * stored here, so the same lines and rules give the same reward each time.
 */
#include "game/services/delivery/DeliveryOrderRules.h"
#include "engine/core/Numbers.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/Extensions.h"

namespace Marrowby
{
namespace
{
/// Stays below what there is, as long as that is scarce.
int DrawAmount(int fewest, int limit, int available) { return Engine::Random::Int(fewest, available < limit - 1 ? available : limit); }

float RewardOf(double amount, float minRewardValue)
{
    return amount > 0 ? std::max(float(Engine::RoundHalfToEven(amount, 2)), minRewardValue) : 0;
}
}

std::vector<DeliveryOrder> GenerateOrder(DeliveryOrderMenu menu)
{
    using namespace DeliveryOrderLimit;
    // These go first, because DrawAmount's lower bound of 2 would otherwise exceed what there is.
    std::erase_if(menu, [](const auto& entry) { return entry.second < MinPerOrder; });
    if (int(menu.size()) < MinOrder) return {};
    // The shuffle makes the cut a random choice. With two or more products the bounds are 1 and 3,
    // which gives one or two lines.
    Shuffle(menu).resize(size_t(DrawAmount(MinOrder, MaxOrder, int(menu.size()))));
    std::vector<DeliveryOrder> order;
    for (const auto& [type, count] : menu) order.push_back({.type = type, .quantity = DrawAmount(MinPerOrder, MaxPerOrder, count)});
    return order;
}

bool IsComplete(const std::vector<DeliveryOrder>& deliveryOrder)
{
    return !deliveryOrder.empty() && std::ranges::all_of(deliveryOrder, &DeliveryOrder::IsFull);
}

float PromisedRewardFor(float shelfValue, float bonusPercentage, float minRewardValue)
{
    return RewardOf(shelfValue + shelfValue * (bonusPercentage / 100), minRewardValue);
}

float DeliveryRewardFor(const std::vector<DeliveryOrder>& deliveryOrder, float minRewardValue)
{
    constexpr double kRewardFactor = 1.5;
    double sum = 0;
    // Units without a recorded price add nothing: 3 packed with two prices, 2.00 and 3.00, sum to
    // 5.00 and bring 7.50.
    for (const DeliveryOrder& line : deliveryOrder)
        for (int unit = 0; unit < std::min(line.purchased, int(line.itemPrice.size())); ++unit) sum += line.itemPrice[size_t(unit)];
    return RewardOf(kRewardFactor * sum, minRewardValue);
}

std::string DeliveryRewardText(float reward) { return "<sprite index=\"1\"> " + Money(reward); }
}
