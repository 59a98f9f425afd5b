#pragma once
#include "game/economy/remote/JsonABTestRecords.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/types/CurrencyTypes.h"

namespace Marrowby
{
/// Energy that a price above the market price costs: it rises in four steps.
int EnergyForMarkup(float salePrice, float marketPrice, const ProductPriceSystemAbTest& test);

/// Down to a whole number of steps, but 10 more when that loses more than 5. Exactly 5 stays as it is.
float RoundBasedOnUnits(float value, int roundOff);

/// What used furniture brings, whether it is sold or thrown away: to the cent.
float ResalePrice(float unitPrice);

/// How many stars fly to the level for a gain of experience.
int StarsFor(int xpGained);

/// What a purchase with energy counts for, beside the energy spent in all. None counts for nothing else.
struct SpentEnergyStats { DayBasedStatsType ofDay; LevelBasedStatsType ofLevel; };
SpentEnergyStats StatsOf(EnergySinkType energySinkType);
}
