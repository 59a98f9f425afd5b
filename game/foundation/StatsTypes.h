#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
// What analytics and the tasks count. The names are part of preference keys. "Gems" is the energy currency; "Rv" means paid by
// watching an advertisement.

/// Counted from one day's end to the next.
ENGINE_ENUM(DayBasedStatsType,
            None, CustomersProcessed, CashSpent, CashEarned, RewardedAdsCount, InterstitialAdsCount, AdRevenue,
            ProductUpgradeCount, ProductUpgradeUsingCashAmount, GemsToCashConvertedAmount,
            CashSpentPurchasingProducts, CashSpentSalaries, GemsSpentSalaries, EmployeesHiredCount, ItemsStocked,
            FurniturePurchased, ShopExpansionPurchased, StorageExpansionPurchased, MaxFurnitureCapacity,
            MaxFurnitureFill, OrdersPlaced, TotalOrderValue, OrderSpeedupsGems, OrderSpeedupsRv, GemsSpentRehiring,
            GemsToCash, ProductUpgradeGems, DiscardEmptyBoxesGems, CashCounterLicenseGems, StorageLicenseGems,
            UpgradeEmployeesCash, UpgradeEmployeesGems, UpgradeEmployeesRv, ProductUpgradeMax, ProductUpgradeCash,
            ProductUpgradeRv, GemsSpent, GemsEarned, CustomersSatisfied, CustomersUnsatisfied, VipSpawned,
            VipActivationRV, VipActivationEnergy, VipCheckoutComplete, KeyTasksCompleted, KeyTasksRewardsClaimedCount,
            KeyTasksRewardsCashTotal, KeyTasksRewardsEnergyTotal, DailyTasksCompleted, DailyTasksRewardsClaimedCount,
            DailyTasksRewardsCashTotal, DailyTasksRewardsEnergyTotal, DailyBonusClaimed, SecondCashCounterPurchased,
            StoreCapacityUpgrade, SecondCashCounterLicenseEnergy, StoreCapacityLicenseEnergy,
            TotalSleepCustomerSpawned, TotalCallsCustomerSpawned, TotalWokenCustomer, TotalAlertedCustomer,
            DeliveryOrdersCompleted, DeliveryRecallsEnergy, DeliveryRecallsRv, DeliveryBonusCashTotal,
            DeliveryLicenseEnergy);

/// Counted from one level-up to the next.
ENGINE_ENUM(LevelBasedStatsType,
            None, CustomersProcessed, CashSpent, CashEarned, RewardedAdsCount, InterstitialAdsCount, AdRevenue,
            ProductUpgradeCount, ProductUpgradeUsingCashAmount, GemsToCashConvertedAmount,
            CashSpentPurchasingProducts, CashSpentSalaries, GemsSpentSalaries, EmployeesHiredCount, ItemsStocked,
            FurniturePurchased, ShopExpansionPurchased, StorageExpansionPurchased, MaxFurnitureCapacity,
            MaxFurnitureFill, OrdersPlaced, TotalOrderValue, OrderSpeedupsGems, OrderSpeedupsRv, GemsSpentRehiring,
            GemsToCash, ProductUpgradeGems, DiscardEmptyBoxesGems, CashCounterLicenseGems, StorageLicenseGems,
            UpgradeEmployeesCash, UpgradeEmployeesGems, UpgradeEmployeesRv, ProductUpgradeMax, ProductUpgradeCash,
            ProductUpgradeRv, GemsSpent, GemsEarned, VipSpawned, VipActivationRV, VipActivationEnergy,
            VipCheckoutComplete, SecondCashCounterPurchased, StoreCapacityUpgrade, SecondCashCounterLicenseEnergy,
            StoreCapacityLicenseEnergy, DeliveryOrdersCompleted, DeliveryRecallsEnergy, DeliveryRecallsRv,
            DeliveryBonusCashTotal, DeliveryLicenseEnergy);
}
