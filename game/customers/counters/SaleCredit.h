#pragma once
#include "game/customers/PurchasedItem.h"
#include "game/foundation/types/SeasonNameType.h"
#include <span>

namespace Marrowby
{
/// Books a sale: cash, the day's income, experience, statistics, and what the season, the tutorial and the tasks count.
void CreditSale(float bill, std::span<const PurchasedItem> goods, bool isCustomerSatisfied);

/// By which a running season multiplies what a customer brings it.
int SeasonXpFactor(SeasonNameType season, int seasonXpMultiplier);
}
