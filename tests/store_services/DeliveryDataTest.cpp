/*
 * Feeds small orders to DeliveryRewardFor, with 5 as the least reward, and compares the results.
 */
#include "game/store_services/delivery/DeliveryData.h"

using namespace Marrowby;

TEST(DeliveryDataTest, TheRewardIsOneAndAHalfTimesThePackedUnitsAndAtLeast5UnlessTheyCostNothing)
{
    const auto line = [](int purchased, std::vector<float> prices) {
        return DeliveryOrder{ItemType::Bread, 3, purchased, std::move(prices)}; };
    // A price stands for one unit: (2 + 3 + 4) × 1.5 = 13.5. A single unit at 1 would bring 1.5,
    // which the least reward lifts to 5.
    const struct { std::vector<DeliveryOrder> order; float reward; } cases[] = {
        {{line(2, {2, 3}), line(1, {4})}, 13.5f},
        {{line(1, {4, 100})}, 6},  // a price without a unit
        {{line(3, {4})}, 6},       // units without a price
        {{line(1, {4.75f})}, 7.12f}, // 7.125 goes to the even cent
        {{line(1, {1})}, 5},
        {{line(2, {0, 0})}, 0},
        {{}, 0}};
    for (const auto& c : cases) EXPECT_FLOAT_EQ(DeliveryRewardFor(c.order, 5), c.reward);
}
