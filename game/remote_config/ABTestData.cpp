/*
 * Answers which variant of each A/B test is in force and what number or switch it stands for. A
 * fixed table ties a test type to its preference key, remote key and known variants, and the
 * public functions look their row up there by type. The choice itself lives in the preferences as
 * text, so a value is read anew on each call. Missing or unknown text falls back to the control
 * variant when a number is wanted, while `GetVariant` hands back stored text as it is.
 */
#include "game/remote_config/ABTestData.h"
#include "engine/core/Log.h"
#include "engine/storage/Preferences.h"
#include <algorithm>
#include <stdexcept>

namespace Marrowby
{
namespace
{
// A null text marks an unused slot. The value stays 0 unless the row gives one, which also serves
// for switches that are off.
struct Variant { const char* text = nullptr; int value = 0; }; // a switch that is on: 1

// One row of the table. With fewer than six variants the remaining slots are left with null text,
// so loops over them must test for it.
struct Test
{
    ABTestType type;
    const char *preferenceKey, *remoteKey;
    Variant variants[6]; // the control variant first; any unknown text counts as it does
};

// The order of rows doesn't matter, but a type needs a row here before anything can be asked about
// it. The first variant of a row must be the control, as the fallbacks take slot 0. Rows with `{}`
// have no variants, so their number is 0 and their switch is off. The delivery times carry no
// numbers here because `GetMappedValue` supplies them.
constexpr Test kTests[] = {
    {ABTestType::AdsIntroduction, "ABTestADIntro", "adsIntro",
     {}},
    {ABTestType::CashRewardScaled, "ABTestScaledRewardedCash", "scaledCashReward",
     {{"control_cash_reward_0"}, {"default_cash_reward_0"}, {"test_cash_reward_10", 10}}},
    {ABTestType::EnergyRewardScaled, "ABTestScaledRewardedEnergy", "rewardedEnergyCount",
     {{"control_energy_reward_10", 10}, {"default_energy_reward_10", 10}, {"test_energy_reward_20", 20}}},
    {ABTestType::EnergyPerMinute, "ABTestEnergyMinuteDelivery", "energyMinuteDelivery",
     {{"control_energy_per_min_2", 2}, {"default_energy_per_min_2", 2}, {"test_energy_per_min_3", 3}}},
    {ABTestType::SimplifiedInters, "ABTestSimplifiedInters", "simplifiedInters",
     {{"control_simplified_inters_false"}, {"default_simplified_inters_false"}, {"test_simplified_inters_true", 1}}},
    {ABTestType::NoInterstitials, "ABTestBlockInterstitials", "blockInters",
     {{"control_block_inters_false"}, {"default_block_inters_false"}, {"test_block_inters_true", 1}}},
    {ABTestType::OutOfResourcePanel, "ABTestOutOfResourcePanel", "showResourcePanel",
     {{"control_show_resource_panel_false"}, {"default_show_resource_panel_false"}, {"test_show_resource_panel_true", 1}}},
    {ABTestType::AdsAfterCustomerProcess, "ABTestAdsAfterCustomerProcessv1", "activeAdsInterval",
     {{"control_active_ads_interval_5", 5}, {"default_active_ads_interval_5", 5}, {"test_active_ads_interval_10", 10}}},
    {ABTestType::IdleAdsInterval, "ABTestIdleAdsInterval", "idleAdsInterval",
     {{"control_idle_ads_interval_120", 120}, {"default_idle_ads_interval_120", 120}, {"test_idle_ads_interval_180", 180}}},
    {ABTestType::DeliveryTimeCalculation, "ABTestDeliveryTimeCalv1", "fasterDeliveryValues",
     {{"control_base55_queue0"}, {"control_base55_queue0.35"}, {"default_base55_queue0.35"}, {"test_base40_queue0.25"}, {"test_base30_queue0.15"}, {"test_base15_queue0.05"}}},
    {ABTestType::ImmersiveAdsWaterfall, "ABTestImmersiveAdsWaterfall", "immersiveAdsGroup",
     {}},
    {ABTestType::InterstitialAppOpen, "ABTestInterstitialAppOpen", "interAppOpen",
     {{"control_inter_app_open_reward_0"}, {"default_inter_app_open_reward_0"}, {"test_inter_app_open_reward_3", 3}, {"test_inter_app_open_reward_5", 5}}},
    {ABTestType::TimedDoubleProfit, "ABTestTimedDoubleProfit", "showDoubleProfit",
     {}},
    {ABTestType::RewardsForInterstitials, "ABTestRewardsForInterstitials", "interstitialReward",
     {{"control_interstitial_reward_0"}, {"default_interstitial_reward_0"}, {"test_interstitial_reward_5", 5}, {"test_interstitial_reward_10", 10}}},
    {ABTestType::DoubleReward, "ABTestDoubleReward", "dayEndBonus",
     {{"control_day_end_bonus_false"}, {"default_day_end_bonus_false"}, {"test_day_end_bonus_true", 1}}},
    {ABTestType::ImprovedCashierHiring, "ABTestImprovedCashierHiring", "improvedHiring",
     {{"control_improved_hiring_false"}, {"default_improved_hiring_false"}, {"test_improved_hiring_true", 1}}},
    {ABTestType::AutoRefill, "ABTestAutoRefill", "autoRefill",
     {{"control_auto_refill_false"}, {"test_auto_refill_true", 1}}},
    {ABTestType::LevelUpRewards, "ABTestLevelUpRewards", "levelUpReward",
     {{"control_level_up_reward_0"}, {"default_level_up_reward_0"}, {"test_level_up_reward_10", 10}, {"test_level_up_reward_50", 50}}},
    {ABTestType::MiniPassForBannerReplacement, "ABTestMiniPassForBannerReplacement", "interstitialRewards",
     {{"control_mini_pass_disabled"}, {"default_mini_pass_disabled"}, {"test_mini_pass_poor_rewards_9_days", 9}, {"test_mini_pass_poor_reewards_12_days", 12}, {"test_mini_pass_rich_rewards_9_days", 9}, {"test_mini_pass_rich_rewards_12_days", 12}}},
    {ABTestType::NewShopAcrossTheStreet, "ABTestNewShopAcrossTheStreet", "newShop",
     {{"control_new_shop_false"}, {"default_new_shop_false"}, {"test_new_shop_true", 1}}},
    {ABTestType::ChinesePassDataSet, "ABTestChinesePassDataSet", "chinesePassDataSet",
     {{"control_chinese_pass_dataset_default"}, {"default_chinese_pass_dataset_default"}, {"test_chinese_pass_dataset_rich"}, {"test_chinese_pass_dataset_doubleXP"}}},
    {ABTestType::SimplifiedShopUI, "ABTestSimplifiedShopUI", "simpleShopUI",
     {{"control_simple_shop_ui_false"}, {"default_simple_shop_ui_false"}, {"test_simple_shop_ui_true", 1}}},
    {ABTestType::LevelUpRewardedOffer, "ABTestLevelUpRewardedOffer", "levelUpOffer",
     {{"control_show_level_up_offer_false"}, {"default_show_level_up_offer_false"}, {"test_show_level_up_offer_true", 1}}},
    {ABTestType::DayEndRewardedOffer, "ABTestDayEndRewardedOffer", "dayEndOffer",
     {{"control_show_day_end_offer_false"}, {"default_show_day_end_offer_false"}, {"test_show_day_end_offer_true", 1}}},
    {ABTestType::FreeGoods, "ABTestFreeGoods", "freeGoods",
     {{"control_free_goods_false"}, {"default_free_goods_false"}, {"test_free_goods_true", 1}}},
    {ABTestType::CarryMoreBoxes, "ABTestCarryMoreBoxes", "carryMoreBoxes",
     {{"control_carry_more_boxes_false"}, {"default_carry_more_boxes_false"}, {"test_carry_more_boxes_true", 1}}},
    {ABTestType::EnergyRewardsTree, "ABTestEnergyRewardsTree", "energyTree",
     {{"control_energy_tree_inactive"}, {"test_energy_tree_10_15_25_40", 10}, {"test_energy_tree_5_10_20_30", 5}}},
    {ABTestType::RewardsTree, "ABTestRewardsTree", "showRewardsTree",
     {{"control_rewards_tree_off"}, {"default_rewards_tree_off"}, {"test_rewards_tree_v1_all_rv"}, {"test_rewards_tree_v2_mixed_free_rv"}}},
    {ABTestType::EconomyDataSet, "ABTestEconomyDataSet", "economyDataSet",
     {{"control_progression_data", 6}, {"default_progression_data", 6}, {"new_progression_data", 6}}},
    {ABTestType::ImprovedCashier, "ABTestImprovedCashier", "improvedCashier",
     {{"control_improved_cashier_false"}, {"default_improved_cashier_false"}, {"test_improved_cashier_true", 1}}},
    {ABTestType::LocationedRewards, "ABTestLocationedRewards", "locationRewardedAds",
     {{"control_location_rv_false"}, {"default_location_rv_false"}, {"test_location_rv_true", 1}}},
    {ABTestType::CartDiscountVoucher, "ABTestCartDiscountVoucher", "cartDiscount",
     {{"control_cart_discount_voucher_false"}, {"default_cart_discount_voucher_false"}, {"test_cart_discount_voucher_true", 1}}},
    {ABTestType::VipCustomer, "ABTestVipCustomer", "vipCustomer",
     {{"control_vip_customer_false"}, {"default_vip_customer_false"}, {"test_vip_customer_true", 1}}},
    {ABTestType::CouponGameplay, "ABTestCouponGameplay", "couponGameplay",
     {{"control_coupon_false"}, {"default_coupon_false"}, {"test_coupon_true", 1}}},
    {ABTestType::SecondCashCounterGameplay, "ABTestSecondCashCounter", "",
     {{"control_second_cash_counter_false"}, {"default_second_cash_counter_false"}, {"test_second_cash_counter_true", 1}}},
    {ABTestType::SelfCheckOutGameplay, "ABTestSelfCheckOutGameplay", "",
     {{"control_self_checkout_false"}, {"default_self_checkout_false"}, {"test_self_checkout_true", 1}}},
    {ABTestType::NewShopExpansion, "ABTestNewShopExpansion", "",
     {{"control_new_shop_expansion_false"}, {"default_new_shop_expansion_false"}, {"test_new_shop_expansion_true", 1}}},
};

// The reference points into the constant table, so it stays valid.
const Test& Find(ABTestType type)
{
    const auto found = std::ranges::find(kTests, type, &Test::type);
    // A type without a row throws, and so does every public function that takes a type, including
    // the plain readers and `SetVariant`.
    if (found == std::end(kTests)) throw std::out_of_range(fmt::format("abTestType: {}", int(type)));
    return *found;
}

// For the energy reward, a stored "test_energy_reward_20" gives the variant worth 20. With nothing
// stored, or a text that isn't in the row, slot 0 is returned, which is worth 10.
const Variant& CurrentVariant(const Test& test)
{
    const std::optional<std::string> stored = Engine::Preferences::FindText(test.preferenceKey);
    // Both tests before the comparison are needed: there may be no stored text to read, and an
    // unused slot has a null pointer that can't be compared with a string.
    const auto known = std::ranges::find_if(test.variants, [&](const Variant& v) { return stored && v.text && *stored == v.text; });
    return known == std::end(test.variants) ? test.variants[0] : *known;
}
}

int ABTestData::GetABTestIntValue(ABTestType abTestType)
{
    // The delivery times go by their stored text, not by the row's values, which are all 0.
    if (abTestType == ABTestType::DeliveryTimeCalculation) return GetMappedValue(GetVariant(abTestType));
    return CurrentVariant(Find(abTestType)).value;
}

// Only the value 1 counts as on. A test with amounts is off here even when its variant is active:
// "test_cash_reward_10" has the value 10 and gives false.
bool ABTestData::GetABTestBoolValue(ABTestType abTestType) { return CurrentVariant(Find(abTestType)).value == 1; }

// The stored text comes back even if the table doesn't know it, so it can differ from the variant
// whose number `GetABTestIntValue` returns.
std::string ABTestData::GetVariant(ABTestType abTestType)
{
    const Test& test = Find(abTestType);
    const char* control = test.variants[0].text;
    return Engine::Preferences::GetText(test.preferenceKey, control ? control : "");
}


// The text isn't checked against the row. An unknown one is stored all the same and then counts as
// the control in `CurrentVariant`.
void ABTestData::SetVariant(ABTestType abTestType, const std::string& variant)
{
    Engine::Preferences::SetText(Find(abTestType).preferenceKey, variant);
}

// Tells whether a choice was stored, not whether it is a known one. It is false while the control
// applies merely for want of a choice.
bool ABTestData::HasVariant(ABTestType abTestType) { return Engine::Preferences::Has(Find(abTestType).preferenceKey); }
// Also true when nothing is stored, since both sides then give the control text. Combine it with
// `HasVariant` to tell a stored control from no choice at all.
bool ABTestData::HasDefaultValue_StringTest(ABTestType abTestType) { return GetVariant(abTestType) == GetStringDefaultValue(abTestType); }
std::string ABTestData::GetABTestPrefKey(ABTestType abTestType) { return Find(abTestType).preferenceKey; }

std::string ABTestData::GetRemoteConfigKey(ABTestType abTestType)
{
    const Test& test = Find(abTestType);
    // A test may do without a remote key, but then it must not be asked for one: this throws
    // instead of returning a key that fits nothing.
    if (!*test.remoteKey) throw std::out_of_range(fmt::format("abTestType: Couldn't find Remote Config key For {}", abTestType));
    return test.remoteKey;
}

std::string ABTestData::GetStringDefaultValue(ABTestType abTestType)
{
    const char* control = Find(abTestType).variants[0].text;
    // Reached for rows without variants. It is logged and not thrown, so callers such as
    // `HasDefaultValue_StringTest` go on.
    if (!control) Engine::Log::Error("Couldn't find string Default Value for : {}", abTestType);
    // A string must not be built from a null pointer, hence the second test.
    return control ? control : "";
}

// Lists the texts in the order of the row, so the control comes first. Unused slots are left out
// and a repeated text would appear once; a row without variants gives an empty list.
std::vector<std::string> ABTestData::GetABTestVariant(ABTestType abTestType)
{
    std::vector<std::string> variants;
    for (const Variant& v : Find(abTestType).variants)
        if (v.text && !std::ranges::count(variants, v.text)) variants.push_back(v.text);
    return variants;
}

// Turns a delivery time text into its place in the list, counted from 1. "base30,queue0.15" is at
// index 2 and gives 3; the highest result is 4.
int ABTestData::GetMappedValue(std::string_view deliveryTimes)
{
    constexpr std::string_view kTexts[] = {"base55,queue0.35", "base40,queue0.25", "base30,queue0.15", "base15,queue0.05"};
    const auto found = std::ranges::find(kTexts, deliveryTimes);
    // Text that isn't in the list gives 1, the same as the first entry. The match is exact, so
    // even a different separator counts as unknown.
    return found == std::end(kTexts) ? 1 : 1 + int(found - std::begin(kTexts));
}
}
