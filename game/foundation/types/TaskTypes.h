/*
 * Names the kinds, ids and states of two separate sets of tasks, key tasks and daily ones.
 * TaskReports carries the ids in its events. Renaming an entry would part players from what is
 * saved under the old name.
 */
#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
// The names are part of preference keys.

/// First use of something, its repeated use, purchases with rising targets.
ENGINE_ENUM(KeyTaskType, Mechanic, SubMechanic, Progression);
// None has to stay first, as a StaffKind without a goal, such as Cleaner, holds the value 0 here.
ENGINE_ENUM(KeyTaskId,
            None, CleaningLitter, CleaningSpills, CustomerNeeds, CashCounterLicense, Courier, Coupons, HireCleanerEMS, HiringEMS,
            HireShopShelverEMS, HireStorageShelverEMS, CashierLicense, ShopShelverLicense, StorageLicense, Customization, SelfCheckout,
            SecondCashCounter, PurchaseExpansion1, VIPCustomer, PurchaseExpansion, PurchaseStorageExpansion, PurchaseCounterUpgrade,
            PurchaseLicense, UnlockTrashBag, UnlockClaw, UnlockVacuum, MopLevel2, MopLevel3, MopLevel4, UpgradeEmployeeCashier,
            UpgradeEmployeeShopShelver, UpgradeEmployeeStorageShelver, UpgradeEmployeeCleaner, LitterEngagement, SpillsEngagement,
            HireCashier, HireShopShelver, CustomerNeedsEngagement, CustomizationEngagement, StorageEngagement, StoreCapacityLicense,
            PurchaseCapacityUpgrade, SecondCashCounterLicense);
ENGINE_ENUM(KeyTaskStatus, Locked, Unlocked, Completed, Claimed);

ENGINE_ENUM(DailyTaskId,
            None, DailyCheckout, DailyStockProduct, DailySpill, DailyLitter, DailyOrderProduct, DailyEarn, DailyUpgradeProduct);
// The same steps as KeyTaskStatus, but a type of its own, so the two can't be mixed up.
ENGINE_ENUM(DailyTaskStatus, Locked, Unlocked, Completed, Claimed);
}
