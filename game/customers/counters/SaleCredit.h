#pragma once
#include "game/customers/PurchasedItem.h"
#include <span>

namespace Marrowby
{
/// Books a sale: cash, the day's income, experience, statistics, and what the season, the tutorial and the tasks count.
void CreditSale(float bill, std::span<const PurchasedItem> goods, bool isCustomerSatisfied);
}
