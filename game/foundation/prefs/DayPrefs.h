#pragma once
#include "game/foundation/Prefs.h"

/// The store's day.
namespace Marrowby::Prefs
{
PREF(int, DayCount, 1)
PREF(int, RemainingDayTime, 0) ///< game minutes
void SetDefaultRemainingTime(int gameMinutes); ///< only if none is set yet
PREF(bool, ShopIsOpened, false) ///< the gate is open
PREF(bool, ShopDayEnd, false)
PREF(float, InDayCustomerIncome, 0)
PREF(float, ProductPurchased, 0)    ///< spent today on stock
PREF(float, NonProductPurchased, 0) ///< spent today on everything else
inline void AddProductPurchased(float spent) { SetProductPurchased(ProductPurchased() + spent); }
inline void AddNonProductPurchased(float spent) { SetNonProductPurchased(NonProductPurchased() + spent); }
}
