#pragma once
#include "game/economy/Item.h"

namespace Marrowby
{
// Prices above the market price cost energy in tiers: 1 up to 10 % above, 2 up to 20 %, 4 up to 25 %, then 6. Saves from before
// products had levels only hold prices: the level follows from the tier.

int EnergyTierOf(float price, float marketPrice);
int ProductLevelDataMigration(float itemFetchedPrice, float itemMarketPrice); ///< 1, 2, 4 or 5

/// The highest price of a tier, in cents: 11.00 for a market price of 10 and tier 1.
float GetMaxSalePriceForEnergyTier(float marketPrice, int targetEnergyTier);
float ProductLevelToSalePriceDataMigration(int productLevel, const Item& item);

float RoundToCents(float price);

/// What a price that the player set becomes when the market price changes. One at the market's or above keeps its relation to it; one below
/// stays, unless the market itself falls below it.
float PriceAfterMarketChange(float price, float marketBefore, float marketNow);

int ProductLevelAdjustment10To5(int productLevel); ///< from a scale of ten levels to one of five
}
