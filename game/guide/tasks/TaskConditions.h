/*
 * Lists the requirements that a row may name and holds the two sets that one row asks for.
 * KeyTasksOf fills the sets from the row's texts, and the purchases among them can be tested
 * against the store.
 */
#pragma once
#include "game/guide/tasks/BigFlag.h"

namespace Marrowby
{
// These names are matched with the text of a row, so renaming one makes CheckWords refuse the rows
// that use it. Many look like those of KeyTaskId, but this is a separate enumeration and its
// numbers must not be converted to the other.
ENGINE_ENUM(TaskRequirementId,
            NoneRequired, CleaningLitter, CleaningSpills, CashCounterLicense, CustomerNeeds, Courier, Coupons, HiringEMS, HireCleanerEMS,
            HireShopShelverEMS, HireStorageShelverEMS, CashierLicense, ShopShelverLicense, StorageLicense, Customization, SelfCheckout,
            SecondCashCounter, VIPCustomer, PurchaseExpansion, PurchaseStorageExpansion, PurchaseCounterUpgrade, PurchaseLicense,
            UnlockTrashBag, UnlockClaw, UnlockVacuum, MopLevel, UpgradeEmployeeCashier, UpgradeEmployeeShopShelver,
            UpgradeEmployeeStorageShelver, UpgradeEmployeeCleaner, LitterEngagement, SpillsEngagement, HireCashier, HireShopShelver,
            CustomerNeedsEngagement, CustomizationEngagement, StorageEngagement, FTUE);
// The order matters: kPurchaseTests covers runs such as CounterUpgrade1 to CounterUpgrade5 and
// works out an index by subtraction, so CounterUpgrade4 gives 3. A value put inside a run shifts
// the index of those after it. One added at the end of a run is only tested once the run's last
// value in that table is moved too.
ENGINE_ENUM(PurchaseRequirementId,
            NoneRequired, HiringPass, MopLevel1, MopLevel2, MopLevel3, MopLevel4, TrashBag, TrashClaw, VacuumCleaner, CashierLicense,
            ShopShelverLicense, CashCounterLicense, StorageLicense, SecondCashCounterLicense, SecondCashCounter, SelfCheckout,
            ShopExpansion1, ShopExpansion2, ShopExpansion3, ShopExpansion4, ShopExpansion5, ShopExpansion6, ShopExpansion7, ShopExpansion8,
            ShopExpansion9, ShopExpansion10, ShopExpansion11, ShopExpansion12, ShopExpansion13, ShopExpansion14, StorageExpansion1,
            StorageExpansion2, StorageExpansion3, StorageExpansion4, StorageExpansion5, StorageExpansion6, CounterUpgrade1, CounterUpgrade2,
            CounterUpgrade3, CounterUpgrade4, CounterUpgrade5, ProductLicense1, ProductLicense2, ProductLicense3, ProductLicense4,
            ProductLicense5, ProductLicense6, ProductLicense7, ProductLicense8, ProductLicense9, ProductLicense10, ProductLicense11,
            ProductLicense12, ProductLicense13, Cashier, Cleaner, ShopShelver, StorageShelver, CashierUpgrade1, CashierUpgrade2,
            CashierUpgrade3, CashierUpgrade4, CashierUpgrade5, CashierUpgrade6, CashierUpgrade7, CashierUpgrade8, CashierUpgrade9,
            CashierUpgrade10, ShopShelverUpgrade1, ShopShelverUpgrade2, ShopShelverUpgrade3, ShopShelverUpgrade4, ShopShelverUpgrade5,
            ShopShelverUpgrade6, ShopShelverUpgrade7, ShopShelverUpgrade8, ShopShelverUpgrade9, ShopShelverUpgrade10,
            StorageShelverUpgrade1, StorageShelverUpgrade2, StorageShelverUpgrade3, StorageShelverUpgrade4, StorageShelverUpgrade5,
            StorageShelverUpgrade6, StorageShelverUpgrade7, StorageShelverUpgrade8, StorageShelverUpgrade9, StorageShelverUpgrade10,
            CleanerUpgrade1, CleanerUpgrade2, CleanerUpgrade3, CleanerUpgrade4, CleanerUpgrade5, CleanerUpgrade6, CleanerUpgrade7,
            CleanerUpgrade8, CleanerUpgrade9, CleanerUpgrade10);

// Looks at what is owned at the moment of the call and not at which tasks were claimed. A
// requirement that has no test gives false, the same answer as one that isn't met yet.
bool IsPurchaseConditionMet(PurchaseRequirementId requirement);

/// What a row says that its key task depends on. This only informs testers: the task's kind alone decides whether it unlocks.
struct TaskConditions
{
    // KeyTasksOf fills these in this order without naming them, so the two members must not change
    // places.
    BigFlag<PurchaseRequirementId> purchaseCondition;
    BigFlag<TaskRequirementId> taskRequirement;

    // All requirements must hold together: a row with CashierLicense and ShopExpansion2 needs both
    // purchases. Nothing is remembered, so the answer can differ from one call to the next.
    bool IsConditionsFulfilled() const;
    void DebugConditions() const; ///< writes them to the log
};
}
