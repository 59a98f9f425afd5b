#pragma once
#include "game/foundation/Prefs.h"

/// Customers, their lessons in the tutorial, and cleaning up after them.
namespace Marrowby::Prefs
{
// Tutorial and customers

int CustomerProcessed(); ///< served so far
void SetCustomerProcessed(int value);
PREF(bool, CashierCustomerProcessed, false)
PREF(bool, CustomerSleepingInteractionTutorial, false)
PREF(bool, CustomerCallingInteractionTutorial, false)
inline void SetDumpEmptyBox(int done) { Write("DumpEmptyBox", done); } ///< the mark of that tutorial step
PREF_AS("ActiveAlertTaskProgress", float, ActiveAlertTaskProgressValue, 0)
PREF(int, ConstantPickedCount, 0) ///< customers who got the fixed first baskets

// Cleaning

PREF(int, TrashBags, 1)
PREF(int, Mop, 1)
PREF(int, LitterPick, 0) ///< the mark of that tutorial step
PREF(int, SpillClean, 0)
PREF(int, ShopUnCleanForOpen, 0)
PREF(int, LitterCount, 0) ///< carried in the bag
}
