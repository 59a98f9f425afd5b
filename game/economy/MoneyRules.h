#pragma once
#include "game/economy/remote/JsonABTestRecords.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/types/CurrencyTypes.h"

namespace Marrowby
{
/// Energy that a price above the market price costs: it rises in four steps.
int EnergyForMarkup(float salePrice, float marketPrice, const ProductPriceSystemAbTest& test);

/// Rounds down to a multiple of `roundOff`, adding 10 if the last digit is above 5. A final 5 stays as it is.
float RoundBasedOnUnits(float value, int roundOff);

/// What used furniture brings in, sold or thrown away, to the cent.
float ResalePrice(float unitPrice);

/// How many stars fly to the level when experience is gained.
int StarsFor(int xpGained);

/// The statistics that a purchase with energy counts towards, besides the total energy spent. None: no others.
struct SpentEnergyStats { DayBasedStatsType ofDay; LevelBasedStatsType ofLevel; };
SpentEnergyStats StatsOf(EnergySinkType energySinkType);
}
