#pragma once
#include "engine/core/Enum.h"
#include <optional>
#include <string>
#include <vector>

namespace Marrowby
{
/// Features that are tested on some of the players.
ENGINE_ENUM(ABTestType,
            AdsIntroduction, CashRewardScaled, EnergyRewardScaled, EnergyPerMinute, SimplifiedInters = 5, NoInterstitials,
            OutOfResourcePanel, AdsAfterCustomerProcess, IdleAdsInterval, DeliveryTimeCalculation, ImmersiveAdsWaterfall = 13,
            InterstitialAppOpen, TimedDoubleProfit, RewardsForInterstitials, DoubleReward, ImprovedCashierHiring, AutoRefill,
            LevelUpRewards, MiniPassForBannerReplacement, NewShopAcrossTheStreet, ChinesePassDataSet, SimplifiedShopUI,
            LevelUpRewardedOffer, DayEndRewardedOffer, FreeGoods, CarryMoreBoxes, EnergyRewardsTree, RewardsTree = 31,
            EconomyDataSet, ImprovedCashier, LocationedRewards, CartDiscountVoucher, VipCustomer, CouponGameplay,
            SecondCashCounterGameplay, SelfCheckOutGameplay, NewShopExpansion);

/// This player's variant of each test. It is a text like "test_cash_reward_10", kept from the first time that the remote configuration
/// provides one; until then the control variant applies. The game reads it as a number or a switch.
namespace ABTestData
{
int GetABTestIntValue(ABTestType abTestType);   ///< 0 for a test that is a switch
bool GetABTestBoolValue(ABTestType abTestType); ///< false for a test that is a number, and for the five below

bool VipCustomerAbTest();
bool CouponGameplayAbTest();
bool SecondCashCounterAbTest();
bool SelfCheckOutAbTest();
bool NewShopExpansionAbTest();

std::string GetVariant(ABTestType abTestType); ///< the stored text or, without one, the control variant
void SetVariant(ABTestType abTestType, const std::string& variant);
bool HasVariant(ABTestType abTestType);        ///< one is stored
/// False once a text other than the control variant is stored.
bool HasDefaultValue_StringTest(ABTestType abTestType);

std::optional<ABTestType> TestWithRemoteKey(std::string_view key);
bool IsVariant(ABTestType abTestType, std::string_view text); ///< one that it knows

std::string GetABTestPrefKey(ABTestType abTestType);
std::string GetRemoteConfigKey(ABTestType abTestType);        ///< throws std::out_of_range for the last three, which have none
std::string GetStringDefaultValue(ABTestType abTestType);     ///< the control variant; empty, with an error, if there is none
std::vector<std::string> GetABTestVariant(ABTestType abTestType); ///< the ones offered to testers; throws without a remote key

/// The number that a remote text for shorter delivery times stands for; 1 is the usual time.
int GetMappedValue(std::string_view deliveryTimes);
}
}
