/*
 * Checks which price a customer pays and how saved prices and levels are carried over when the way
 * of pricing changes. With the slider the price set by the player counts; with product levels it
 * comes from the product's level. The tests write a save with Keep, start the economy on it with
 * Begin and then ask for the price and level, so whatever the start should find has to be in place
 * before Begin. Apple is the first product and therefore the first entry in the lists of a save.
 */
#include "engine/storage/Preferences.h"
#include "game/economy/PriceRules.h"
#include "game/foundation/types/ItemType.h"
#include "game/play/LevelUpPanelHandler.h"
#include "tests/economy/Economy.h"
#include "tests/world/OwnTables.h"

using namespace Marrowby;
using testing::ElementsAre;
using testing::Pair;

namespace
{
constexpr auto kSlider = ProductPricingExpType::slider, kByLevel = ProductPricingExpType::productUpgrade;

// Bases are built in the order in which they stand here and destroyed in reverse, so both helpers
// are ready when the constructor below changes the apple, and the change is there before a test
// calls Begin.
struct EconomyPricesTest : OwnBoxes, testing::Test, Economy
{
    EconomyPricesTest()
    {
        // Apples with a market price of 10, so that the figures are easy to read.
        Item& apple = ItemInContent(ItemType::Apple);
        // The old and the current fields get the same figures, so the results don't depend on
        // which of the two sets the economy in force reads.
        apple.oldUnitPrice = apple.unitPrice = 6;
        apple.oldMarketPrice = apple.marketPrice = 10;
        // The first entry belongs to level 2, as level 1 sells at the market price of 10. Level 3
        // therefore costs 12 and level 5 costs 13.
        apple.salePriceLevels = {11, 12, 12.5f, 13, 13.5f, 14, 14.5f, 15, 16};
    }
};
}

TEST(PriceRulesTest, TheHighestPriceOfATierIsFoundToTheCent)
{
    // With a market price of 10, tier 1 allows 10 % more, tier 4 allows 25 % and tier 6 twice the
    // price. The last row shows the rounding: 3.49 x 1.1 is 3.839, and the limit is 3.83, not
    // 3.84.
    const struct { float market; int tier; float price; } rows[] = {
        {10, 0, 10}, {10, 1, 11}, {10, 2, 12}, {10, 4, 12.5f}, {10, 6, 20}, {3.49f, 1, 3.83f}};
    for (const auto& row : rows) EXPECT_EQ(GetMaxSalePriceForEnergyTier(row.market, row.tier), row.price) << row.market << " " << row.tier;
}

TEST(PriceRulesTest, LevelsOfOtherScalesFindTheirPlace)
{
    // The second argument is the market price. A price at or below it gives level 1, and one
    // between two levels, such as 11.5, stays at the lower.
    const struct { float price; int level; } prices[] = {{9, 1}, {10, 1}, {11, 2}, {11.5f, 2}, {12.2f, 4}, {13, 5}};
    for (const auto& row : prices) EXPECT_EQ(ProductLevelDataMigration(row.price, 10), row.level) << row.price;
    // Levels that fit the scale of five are kept. Those above it end at 5 and 0 becomes 1, but a
    // negative level goes to the top and not to the bottom.
    const std::pair<int, int> levels[] = {{-1, 5}, {0, 1}, {1, 1}, {4, 4}, {5, 5}, {9, 5}};
    for (const auto& [level, ofFive] : levels) EXPECT_EQ(ProductLevelAdjustment10To5(level), ofFive) << level;
}

TEST_F(EconomyPricesTest, CustomersPayTheSetPriceOrThatOfTheProductsLevel)
{
    Begin();
    EXPECT_EQ(economy->GetCurrentSalePrice(ItemType::Apple), 6); // nothing set: what it cost
    economy->ChangeItemPrice(ItemType::Apple, 9.5f);
    EXPECT_EQ(economy->GetCurrentSalePrice(ItemType::Apple), 9.5f);
    // This is what the shop pays for a box, 12 x 6, so the sale price of 9.5 has no influence on
    // it.
    EXPECT_EQ(economy->GetItemPrice(ItemType::Apple), 72); // 12 in a box

    // The way of pricing is looked up at each question, so a change takes effect without another
    // Begin. The product is still at level 1 and sells at the market price.
    pricing.experienceType = kByLevel;
    EXPECT_EQ(economy->GetCurrentSalePrice(ItemType::Apple), 10);
    economy->UpgradeItemLevel(ItemType::Apple);
    economy->UpgradeItemLevel(ItemType::Apple);
    EXPECT_EQ(economy->GetItemLevel(ItemType::Apple), 3);
    EXPECT_EQ(economy->GetCurrentSalePrice(ItemType::Apple), 12);

    // An unknown way falls back to the price set by the player. That it is still 9.5 also shows
    // that the two upgrades left the set price alone.
    pricing.experienceType = ProductPricingExpType(7); // a remote value that nobody knows
    EXPECT_EQ(economy->GetCurrentSalePrice(ItemType::Apple), 9.5f);
}

TEST_F(EconomyPricesTest, ASavedPriceComesBackInTheWayThatPricesAreMadeNow)
{
    // With the slider, a saved level above 0 means that the price came from that level: level 3
    // restores 12 in place of 9.5, and the level itself is dropped. With product levels, a level
    // of 0 or one out of range such as 99 is worked out from the price: 11.5 against a market
    // price of 10 gives level 2, which sells at 11.
    const struct
    {
        const char* what; ProductPricingExpType experience; float price; int level; float restored; int restoredLevel;
    } rows[] = {
        {"set by the player", kSlider, 9.5f, 0, 9.5f, 0},
        {"made by level 3 before", kSlider, 9.5f, 3, 12, 0},
        {"made by level 1 before", kSlider, 9.5f, 1, 10, 0},
        {"made by level 8 before", kSlider, 9.5f, 8, 13, 0},
        {"an unknown way", ProductPricingExpType(7), 9.5f, 0, 9.5f, 0},
        {"level 3", kByLevel, 9.5f, 3, 12, 3},
        {"level 6 of ten", kByLevel, 9.5f, 6, 13, 4},
        {"level 7 of ten", kByLevel, 9.5f, 7, 13, 5},
        {"from before levels, 15 % above the market", kByLevel, 11.5f, 0, 11, 2},
        {"from before levels, below the market", kByLevel, 8, 0, 10, 1},
        {"a level that no product has", kByLevel, 11.5f, 99, 11, 2},
        {"a price that isn't one", kSlider, -3, 0, 0, 0},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.what);
        Keep({.salePrices = {row.price}, .productLevels = {row.level}});
        Begin(row.experience);
        EXPECT_EQ(economy->GetItemDefaultSalePrice(ItemType::Apple), row.restored);
        EXPECT_EQ(economy->GetItemLevel(ItemType::Apple), row.restoredLevel);
    }
}

TEST_F(EconomyPricesTest, AProductsLevelBecomesTheHighestPriceOfItsTier)
{
    Begin();
    const std::pair<int, float> rows[] = {{1, 10}, {2, 11}, {3, 12}};
    for (const auto& [level, price] : rows) EXPECT_EQ(ProductLevelToSalePriceDataMigration(level, economy->GetItem(ItemType::Apple)), price);
}

TEST_F(EconomyPricesTest, EveryRestoredPriceIsAnnounced)
{
    // The second product has neither a price nor a level, so nothing may be announced for it.
    // Apple's 9.5 gives way to the 11 of its saved level 2.
    Keep({.salePrices = {9.5f, 0, 7}, .productLevels = {2, 0, 0}});
    // With 0 the loading is left to the Advance below. Otherwise the announcements would be over
    // before anybody had subscribed.
    Begin(kByLevel, 0);
    // Both lists are declared before the subscriptions whose callbacks write to them, so they are
    // destroyed after them.
    std::vector<std::pair<ItemType, float>> prices;
    std::vector<ItemType> levels;
    const Engine::Subscription price =
        economy->OnItemPriceChanged.Add([&](ItemType type, float value) { prices.emplace_back(type, value); });
    const Engine::Subscription level = LevelUpPanelHandler::OnLevelUp.Add([&](const Item& item) { levels.push_back(item.itemType); });
    app.Advance(1);
    EXPECT_THAT(prices, ElementsAre(Pair(ItemType::Apple, 11), Pair(ItemType::Cereal_Fruit_Loops, testing::Gt(0))));
    EXPECT_THAT(levels, ElementsAre(ItemType::Apple, ItemType::Cereal_Fruit_Loops));
}

TEST_F(EconomyPricesTest, ProductsWithoutSavedLevelsGetTheLowestOrFollowTheirPrice)
{
    // By level, the apple's saved 11.5 counts only if PriceAdjust is set: it then gives level 2,
    // and without it the apple begins at level 1. The orange was saved with a price of 0 and gets
    // level 1 either way. The slider keeps no levels, hence 0.
    const struct { ProductPricingExpType experience; bool wasPriced; int apple, orange; } rows[] = {
        {kSlider, false, 0, 0}, {kByLevel, false, 1, 1}, {kByLevel, true, 2, 1}};
    for (const auto& row : rows)
    {
        Engine::Preferences::SetInt("PriceAdjust", row.wasPriced);
        Keep({.salePrices = {11.5f, 0}});
        Begin(row.experience);
        EXPECT_EQ(economy->GetItemLevel(ItemType::Apple), row.apple);
        EXPECT_EQ(economy->GetItemLevel(ItemType::Orange), row.orange);
    }
}
