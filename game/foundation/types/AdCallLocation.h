#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// What an advertisement is for. Analytics gets the names.
ENGINE_ENUM(AdCallLocation,
            None, Auto, Banner, LoadingScreen, AppUnpause, CustomerProcessed, InstantDelivery, FreeCash, FreeEnergy,
            DoubleIncome, ResourceOfferCash, ResourceOfferEnergy, ClaimTip, MiniPassReward, SeasonPass, LevelUpRV, DayEndRV,
            MultiplePickupRV, FreeGoodsRV, RewardTree, ProductLevelUp, LocationedRewardCash, LocationedRewardEnergy,
            LocationedRewardSneakers, CartDiscountVoucher, EndEmployeeStrike, UpgradeEmployeeStats, ActivateVipCustomer,
            OnlineDelivery);
}
