/*
 * Translates between a product's price, its energy tier and its level, and adapts prices when the
 * market moves. Both directions of the migration rest on EnergyTierOf, so they agree on where a
 * tier ends.
 */
#include "game/economy/PriceRules.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "game/economy/MoneyRules.h"

namespace Marrowby
{
int EnergyTierOf(float price, float marketPrice)
{
    // With this experience type EnergyForMarkup uses its fixed amounts and ignores the
    // configurable ones, so tiers mean the same for every player.
    static const ProductPriceSystemAbTest fixed = [] {
        ProductPriceSystemAbTest test;
        test.experienceType = ProductPricingExpType::productUpgrade;
        return test; }();
    return EnergyForMarkup(price, marketPrice, fixed);
}

int ProductLevelDataMigration(float itemFetchedPrice, float itemMarketPrice)
{
    const int tier = EnergyTierOf(itemFetchedPrice, itemMarketPrice);
    Engine::Log::Info("Economy-phase-2: ShopDataManager energySpentEstimate is {}", tier);
    return tier == 0 ? 1 : tier <= 2 ? 2 : tier == 4 ? 4 : 5;
}

float GetMaxSalePriceForEnergyTier(float marketPrice, int targetEnergyTier)
{
    constexpr float kStep = 0.01f, kHighest = 100; // percent above the market price
    const auto toCents = [](float price) { return std::floor(price * 100) / 100; };
    const auto above = [&](float percent) { return toCents((percent / 100 + 1) * marketPrice); };
    float result = toCents(marketPrice);
    // Raises the markup in steps of 0.01 % until a price lands in a higher tier, then returns the
    // price one step earlier. No tier is above 6, so for 6 the loop runs out and yields about
    // twice the market price.
    for (float percent = 0; percent <= kHighest;)
    {
        const int tier = EnergyTierOf(result, marketPrice);
        const float next = percent + kStep;
        result = above(next);
        if (targetEnergyTier < tier) return above(percent - kStep);
        percent = next;
    }
    return result;
}

float ProductLevelToSalePriceDataMigration(int productLevel, const Item& item)
{
    constexpr int kTiers[] = {1, 2, 4}; // of levels 2 to 4
    const float market = item.MarketPrice();
    if (productLevel == 1) return market;
    // Level 5 gets tier 6, and so does a level outside 1 to 5.
    return GetMaxSalePriceForEnergyTier(market, productLevel >= 2 && productLevel <= 4 ? kTiers[productLevel - 2] : 6);
}

float RoundToCents(float price) { return float(Engine::RoundHalfToEven(price * 100)) / 100; }

float PriceAfterMarketChange(float price, float marketBefore, float marketNow)
{
    // Without a former market price there is no markup to carry over, and the division below would
    // be by zero.
    if (marketBefore <= 0 || marketNow == marketBefore) return price;
    if (price < marketBefore) return std::min(price, marketNow);
    // The highest price is a whole percentage above the market's, rounded to cents. Without undoing that rounding, a player's highest price
    // could miss the new highest one by a cent.
    const auto with = [](float market, float markup) { return RoundToCents(market + market * markup); };
    const float markup = (price - marketBefore) / marketBefore, whole = std::round(markup * 100) / 100;
    // If the market goes from 9.99 to 200, a price of 12.49 counts as exactly 25 % above and
    // becomes 250.00; its raw markup would give 250.05.
    return with(marketNow, with(marketBefore, whole) == price ? whole : markup);
}

int ProductLevelAdjustment10To5(int productLevel)
{
    // 0 becomes 1, levels 1 to 5 stay, and others, such as 8, become 5.
    if (productLevel == 0) return 1;
    return productLevel < 0 || productLevel > 5 ? 5 : productLevel;
}
}
