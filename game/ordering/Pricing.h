#pragma once
#include "game/economy/remote/JsonABTestRecords.h"
#include "game/foundation/StatsTypes.h"

namespace Marrowby
{
enum class ItemType : int32_t;

// What both ways of pricing share: the slider, and the levels of products.

const ProductPriceSystemAbTest& PricingTest();          ///< all zero until the tests are initialised
void CountPricing(DayBasedStatsType ofDay, LevelBasedStatsType ofLevel);
std::string PriceText(float price);                     ///< "$2.00", "-$0.25"

/// The HUD's rows of icons make way for a panel of prices, and come back.
void MakeWayForPricing();
void ReturnFromPricing();

/// Opens whichever of the two price panels this player's test uses.
void ShowPricePanel(ItemType itemType);
std::string UnaskedPriceKey(ItemType itemType); ///< a preference: the product is new, and its price panel hasn't opened yet
}
