/*
 * Checks the arithmetic and the stored form of delivery orders without building a world. The
 * rewards come first, the one earned by packed units and the one promised beforehand, then the
 * random drawing of an order from a menu of stock, and last the decoding of saved records. The
 * tests share no state and mostly run a table of cases through one function.
 */
#include "engine/storage/Json.h"
#include "game/foundation/types/ItemType.h"
#include "game/services/delivery/DeliveryOrderRules.h"
#include <set>

using namespace Marrowby;

TEST(DeliveryDataTest, TheRewardIsOneAndAHalfTimesThePackedUnitsAndAtLeast5UnlessTheyCostNothing)
{
    // The quantity stays 3, so the rewards below follow from the packed units and their prices
    // alone.
    const auto line = [](int purchased, std::vector<float> prices) {
        return DeliveryOrder{ItemType::Bread, 3, purchased, std::move(prices)}; };
    // The first row adds 2 + 3 + 4 = 9 and pays 9 * 1.5 = 13.5. One unit at 1 would earn 1.5 and
    // is raised to 5, but a sum of 0 stays 0.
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

TEST(DeliveryDataTest, ThePromisedRewardIsTheValueWithItsBonusInEvenCents)
{
    // The bonus is a percentage: 40 * 1.25 = 50, while 8 gives 10 and is raised to 20. 2.5 gives
    // 3.125, a tie that goes to the even cent.
    const struct { float value, bonus, least, reward; } cases[] = {
        {40, 25, 20, 50}, {8, 25, 20, 20}, {2.5f, 25, 0, 3.12f}, {0, 25, 20, 0}};
    for (const auto& c : cases) EXPECT_FLOAT_EQ(PromisedRewardFor(c.value, c.bonus, c.least), c.reward);
}

TEST(DeliveryDataTest, AnOrderHasOneOrTwoLinesOfTwoToFiveUnitsAndSparesWhatIsScarce)
{
    using enum ItemType;
    // A stock of 3 yields only 2 units and one of 4 at most 3, so one unit is left over; a stock
    // of 1 yields no line.
    const struct { DeliveryOrderMenu menu; std::set<int> lines, quantities; } cases[] = {
        {{}, {0}, {}},
        {{{Bread, 1}}, {0}, {}},
        {{{Bread, 3}, {Milk, 1}}, {1}, {2}},
        {{{Bread, 4}}, {1}, {2, 3}},
        {{{Bread, 5}, {Milk, 40}, {Oil, 6}}, {1, 2}, {2, 3, 4, 5}}};
    for (const auto& c : cases)
    {
        std::set<int> lines, quantities;
        // Orders are drawn at random and the sets compared whole, so a value that never turns up
        // in 200 draws fails just like one out of range.
        for (int draw = 0; draw < 200; ++draw)
        {
            const std::vector<DeliveryOrder> order = GenerateOrder(c.menu);
            lines.insert(int(order.size()));
            for (const DeliveryOrder& line : order) quantities.insert(line.quantity);
            EXPECT_FALSE(order.size() == 2 && order[0].type == order[1].type);
        }
        EXPECT_EQ(lines, c.lines);
        EXPECT_EQ(quantities, c.quantities);
    }
}

TEST(DeliveryDataTest, TheRecordKeepsItsFormAndADamagedOneGivesOnlyLinesThatCanBeFilled)
{
    const std::string stored = R"({"hasCourier":true,"hasBag":false,"deliveryOrder":[{"type":7,"quantity":3,"purchased":1,)"
                               R"("itemPrice":[4.5]}],"remainingDayTime":540.0})";
    EXPECT_EQ(Engine::ToJsonText(DecodeDeliveryData(stored)), stored);

    const auto with = [](std::string_view lines) { return fmt::format(R"({{"hasCourier":true,"deliveryOrder":[{}]}})", lines); };
    // In the last row 9 purchased of 2 becomes 2, the second line of the same product is dropped
    // and -1 becomes 0.
    const struct { std::string text; std::vector<DeliveryOrder> order; } cases[] = {
        {"", {}},
        {"{", {}},
        {with(R"({"type":9999,"quantity":2})"), {}},
        {with(R"({"type":1,"quantity":0},{"type":2,"quantity":2000000000},{"type":0,"quantity":2})"), {}},
        {with(R"({"type":1,"quantity":2,"purchased":9},{"type":1,"quantity":3},{"type":2,"quantity":2,"purchased":-1})"),
         {{ItemType::Apple, 2, 2}, {ItemType::Orange, 2, 0}}}};
    for (const auto& c : cases)
    {
        const std::optional<DeliveryData> record = DecodeDeliveryData(c.text);
        // A record without one usable line counts as no record, not as an empty order.
        EXPECT_EQ(record.has_value(), !c.order.empty()) << c.text;
        EXPECT_EQ(record.value_or(DeliveryData()).deliveryOrder, c.order) << c.text;
    }
}
