/*
 * Labels each gain and expense of cash and energy with a reason. The four lists are numbered
 * independently, so a number means something only together with its list: NPS is 17 as a source of
 * cash but 11 as a source of energy. New reasons go last.
 */
#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
// Where currency comes from and goes. The numbers are reported, so they stay when a source is dropped.

ENGINE_ENUM(CashSourceType,
            None, Customers, FreeCash, FurnitureSold, DoubleIncome, ResourceOfferCash = 6, Tip, Season, WallDecorSold, LevelUp,
            MiniPass, SelfCheckoutSold, DeliveryPerson, PurchasedFromEnergy, SocialMediaJoining, LocationRV, NPS, TrashRecycle,
            DoubleDeliveryBonus, RollingOffers);

// There is no None here: 0 is Customer, so a zeroed value already names a real expense.
ENGINE_ENUM(CashSinkType,
            Customer, Stock, Expansion, License, CashierHired, Customization, StorageExpansion, CashCounterUpgrade, ArcadeGameplay,
            AutoRackFill, ShelverHired, ProductLevelUpgrade, EmployeeStatsLevelUp, EmployeeSalary, LitterUpgradeService,
            SpillUpgradeService);

// The number 1 is unused; SocialMedia is fixed at 2 and the rest count on from it.
ENGINE_ENUM(EnergySourceType,
            None, SocialMedia = 2, ExtraEnergy, ResourceOfferEnergy, SeasonEnergy, LevelUpEnergy, MiniPassEnergy, RewardedVideo,
            SocialMediaJoining, LocationRV, NPS, RollingOffers);

// Customization is 10 here but 5 in CashSinkType.
ENGINE_ENUM(EnergySinkType,
            None, InstantDelivery, PremiumPrice, CashierLessWage, CashierLicense, StorageLicense, CashCounterLicense,
            CustomizationLicense, RackVariation, Trolley, Customization, ArcadeMachine, CleaningSupplies, BatterySupplies,
            NewCashCounterLicense, AutoRackFill, ShelverLessWage, ShelverLicense, StorageShelverLicense, LocationedReward,
            PurchaseCash, RewardExtraIncome, LevelUlExtraReward, EndEmployeeStrike, SelfCheckoutLicense, ProductLevelUpgrade,
            EmployeeSalary, EmployeeUpgrade, ActivateVipCustomer, LitterUpgradeService, SpillUpgradeService, TipJarClaim,
            StoreCapacity, CleanerLicense, OnlineDelivery, FreeGoods);
}
