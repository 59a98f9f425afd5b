/*
 * Calculates what markups cost in energy, how cash amounts are rounded, what used furniture brings
 * in and how many stars fly, and maps energy purchases to their statistics. The functions keep no
 * state.
 */
#include "game/economy/MoneyRules.h"
#include "engine/core/Numbers.h"
#include <algorithm>
#include <cmath>

namespace Marrowby
{
namespace
{
struct SinkRow { EnergySinkType sink; SpentEnergyStats stats; };
// Puts the same name into both enums, so a statistic listed here must exist under one name in
// DayBasedStatsType and LevelBasedStatsType.
#define ROW(sink, stat) SinkRow{EnergySinkType::sink, {DayBasedStatsType::stat, LevelBasedStatsType::stat}}
constexpr SinkRow kSinkRows[] = {
    ROW(InstantDelivery, OrderSpeedupsGems),
    ROW(PremiumPrice, ProductUpgradeGems),
    ROW(StorageLicense, StorageLicenseGems),
    ROW(CashCounterLicense, CashCounterLicenseGems),
    ROW(CleaningSupplies, DiscardEmptyBoxesGems),
    ROW(PurchaseCash, GemsToCashConvertedAmount),
    ROW(EndEmployeeStrike, GemsSpentRehiring),
    ROW(ProductLevelUpgrade, ProductUpgradeGems),
    ROW(EmployeeSalary, GemsSpentSalaries),
    ROW(EmployeeUpgrade, UpgradeEmployeesGems),
};
#undef ROW
}

// The upper bound of a step belongs to it. A price of 11.50 on a market price of 10 is 15 % above,
// which costs 2 in the fixed scheme and `gemsLevel2` otherwise.
int EnergyForMarkup(float salePrice, float marketPrice, const ProductPriceSystemAbTest& test)
{
    const bool isFixed = test.experienceType == ProductPricingExpType::productUpgrade;
    const float percent = (salePrice - marketPrice) / marketPrice * 100;
    if (percent <= 0) return 0;
    if (percent <= 10) return isFixed ? 1 : test.gemsLevel1;
    if (percent <= 20) return isFixed ? 2 : test.gemsLevel2;
    if (percent <= 25) return isFixed ? 4 : test.gemsLevel3;
    return isFixed ? 6 : test.gemsLevel4;
}

float RoundBasedOnUnits(float value, int roundOff)
{
    // With a `roundOff` of 10, 132 becomes 130, 137 becomes 140 and 135 stays.
    const float rest = std::fmod(value, 10.0f);
    if (rest == 5) return value;
    const float step = float(roundOff);
    return std::floor(value / step) * step + (rest > 5 ? 10.0f : 0.0f);
}

float ResalePrice(float unitPrice)
{
    constexpr double kShare = 0.4;
    return float(Engine::RoundHalfToEven(kShare * unitPrice, 2));
}

int StarsFor(int xpGained)
{
    if (xpGained < 5) return 0;
    if (xpGained < 20) return 1;
    if (xpGained < 50) return 2;
    constexpr int kMost = 20; // a tester's jump over many levels would send thousands
    // From 50 on there are 3 stars and one more for each full 500: 499 gives 3, 500 gives 4, and
    // 8500 reaches the cap.
    return std::min(xpGained / 500 + 3, kMost);
}

SpentEnergyStats StatsOf(EnergySinkType energySinkType)
{
    const auto row = std::ranges::find(kSinkRows, energySinkType, &SinkRow::sink);
    return row == std::end(kSinkRows) ? SpentEnergyStats{DayBasedStatsType::None, LevelBasedStatsType::None} : row->stats;
}
}
