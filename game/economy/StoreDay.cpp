/*
 * Ends one day and begins the next, zeroing the day's totals between two events.
 */
#include "game/economy/StoreDay.h"
#include "engine/storage/Preferences.h"
#include "game/foundation/prefs/DayPrefs.h"

namespace Marrowby
{
void StoreDay::ResetNewDayProperties()
{
    onDayCompleted.Raise();
    Prefs::SetNonProductPurchased(0);
    Prefs::SetProductPurchased(0);
    Prefs::SetInDayCustomerIncome(0);
    _remainingDayTime = MinutesOfDay();
    Prefs::SetRemainingDayTime(_remainingDayTime);
    Prefs::SetDayCount(Prefs::DayCount() + 1);
    Engine::Preferences::SetInt("FirstTimeDayEnded", 1);
    // Comes after the zeroing, which would otherwise wipe out wages booked by listeners.
    onWagesDue.Raise();
}
}
