/*
 * Turns the variant text stored for each test in the preferences into a switch, a number or the
 * text itself. The table kTests ties a test to its preference key, its remote key and the texts it
 * knows. Switches and numbers go through Find and CurrentVariant, which falls back to the first
 * variant when no known text is stored, while GetVariant returns the stored text unchecked.
 * SetVariant writes that text, and no result is cached here. Find throws std::out_of_range for a
 * test without a row, so a new ABTestType needs one.
 */
#include "game/foundation/types/ABTestData.h"
#include "engine/core/Log.h"
#include "engine/storage/Preferences.h"
#include <algorithm>
#include <stdexcept>

namespace Marrowby
{
namespace
{
/// Stands for a number or for a switch that is on, never for both.
struct Variant
{
    // Null marks an unused slot of the six, so scans test it before comparing.
    const char* text = nullptr;
    // Stays 0 for switches and for variants told apart only by their text, such as those of
    // RewardsTree.
    int value = 0;
    bool isOn = false;
};

// Leaves value at 0, so GetABTestIntValue gives 0 even for a switch that is on.
constexpr Variant On(const char* text) { return {.text = text, .isOn = true}; }

struct Test
{
    ABTestType type;
    // The player's text is stored under preferenceKey, so changing a key loses the variant already
    // kept. A test without a remote key has an empty text here, not null, because FindRemote reads
    // its first character.
    const char *preferenceKey, *remoteKey;
    Variant variants[6]; // any unknown text counts as the first variant
    // Defaults to the first variant, which works because members are initialised in order:
    // variants must stay above control. DeliveryTimeCalculation gives its own text and
    // ImmersiveAdsWaterfall gives null; rows without variants end up with null too.
    const char* control = variants[0].text;
};

// The first variant must be the control, since it is the fallback. For LevelUpRewards,
// "test_level_up_reward_50" reads as 50 and an unknown text as 0. The poor and rich variants of
// MiniPassForBannerReplacement share the numbers 9 and 12, so only the text tells them apart.
constexpr Test kTests[] = {
    {ABTestType::SimplifiedInters, "ABTestSimplifiedInters", "simplifiedInters",
     {{"control_simplified_inters_false"}, {"default_simplified_inters_false"}, On("test_simplified_inters_true")}},
    {ABTestType::NoInterstitials, "ABTestBlockInterstitials", "blockInters",
     {{"control_block_inters_false"}, {"default_block_inters_false"}, On("test_block_inters_true")}},
    {ABTestType::OutOfResourcePanel, "ABTestOutOfResourcePanel", "showResourcePanel",
     {{"control_show_resource_panel_false"}, {"default_show_resource_panel_false"}, On("test_show_resource_panel_true")}},
    {ABTestType::InterstitialAppOpen, "ABTestInterstitialAppOpen", "interAppOpen",
     {{"control_inter_app_open_reward_0"}, {"default_inter_app_open_reward_0"},
      {"test_inter_app_open_reward_3", 3}, {"test_inter_app_open_reward_5", 5}}},
    {ABTestType::RewardsForInterstitials, "ABTestRewardsForInterstitials", "interstitialReward",
     {{"control_interstitial_reward_0"}, {"default_interstitial_reward_0"},
      {"test_interstitial_reward_5", 5}, {"test_interstitial_reward_10", 10}}},
    {ABTestType::ImprovedCashierHiring, "ABTestImprovedCashierHiring", "improvedHiring",
     {{"control_improved_hiring_false"}, {"default_improved_hiring_false"}, On("test_improved_hiring_true")}},
    {ABTestType::AutoRefill, "ABTestAutoRefill", "autoRefill",
     {{"control_auto_refill_false"}, {"control_auto_refill_false"}, On("test_auto_refill_true")}},
    {ABTestType::LevelUpRewards, "ABTestLevelUpRewards", "levelUpReward",
     {{"control_level_up_reward_0"}, {"default_level_up_reward_0"}, {"test_level_up_reward_10", 10}, {"test_level_up_reward_50", 50}}},
    {ABTestType::MiniPassForBannerReplacement, "ABTestMiniPassForBannerReplacement", "interstitialRewards",
     {{"control_mini_pass_disabled"}, {"default_mini_pass_disabled"}, {"test_mini_pass_poor_rewards_9_days", 9},
      {"test_mini_pass_poor_reewards_12_days", 12}, {"test_mini_pass_rich_rewards_9_days", 9}, {"test_mini_pass_rich_rewards_12_days", 12}}},
    {ABTestType::NewShopAcrossTheStreet, "ABTestNewShopAcrossTheStreet", "newShop",
     {{"control_new_shop_false"}, {"default_new_shop_false"}, On("test_new_shop_true")}},
    {ABTestType::FreeGoods, "ABTestFreeGoods", "freeGoods",
     {{"control_free_goods_false"}, {"default_free_goods_false"}, On("test_free_goods_true")}},
    {ABTestType::CarryMoreBoxes, "ABTestCarryMoreBoxes", "carryMoreBoxes",
     {{"control_carry_more_boxes_false"}, {"default_carry_more_boxes_false"}, On("test_carry_more_boxes_true")}},
    {ABTestType::EnergyRewardsTree, "ABTestEnergyRewardsTree", "energyTree",
     {{"control_energy_tree_inactive"}, {"control_energy_tree_inactive"},
      {"test_energy_tree_10_15_25_40", 10}, {"test_energy_tree_5_10_20_30", 5}}},
    {ABTestType::RewardsTree, "ABTestRewardsTree", "showRewardsTree",
     {{"control_rewards_tree_off"}, {"default_rewards_tree_off"}, {"test_rewards_tree_v1_all_rv"}, {"test_rewards_tree_v2_mixed_free_rv"}}},
    {ABTestType::EconomyDataSet, "ABTestEconomyDataSet", "economyDataSet",
     {{"control_progression_data", 6}, {"default_progression_data", 6}, {"new_progression_data", 6}}},
    {ABTestType::ImprovedCashier, "ABTestImprovedCashier", "improvedCashier",
     {{"control_improved_cashier_false"}, {"default_improved_cashier_false"}, On("test_improved_cashier_true")}},
    {ABTestType::CouponGameplay, "ABTestCouponGameplay", "couponGameplay",
     {{"control_coupon_false"}, {"default_coupon_false"}, On("test_coupon_true")}},
    {ABTestType::SelfCheckOutGameplay, "ABTestSelfCheckOutGameplay", "",
     {{"control_self_checkout_false"}, {"default_self_checkout_false"}, On("test_self_checkout_true")}},
    {ABTestType::NewShopExpansion, "ABTestNewShopExpansion", "",
     {{"control_new_shop_expansion_false"}, {"default_new_shop_expansion_false"}, On("test_new_shop_expansion_true")}},

    // No rule reads these, but the service still hands out their variants and analytics reports some.
    {ABTestType::AdsIntroduction, "ABTestADIntro", "adsIntro",
     {}},
    {ABTestType::CashRewardScaled, "ABTestScaledRewardedCash", "scaledCashReward",
     {{"control_cash_reward_0"}, {"default_cash_reward_0"}, {"test_cash_reward_10", 10}}},
    {ABTestType::EnergyRewardScaled, "ABTestScaledRewardedEnergy", "rewardedEnergyCount",
     {{"control_energy_reward_10", 10}, {"default_energy_reward_10", 10}, {"test_energy_reward_20", 20}}},
    {ABTestType::EnergyPerMinute, "ABTestEnergyMinuteDelivery", "energyMinuteDelivery",
     {{"control_energy_per_min_2", 2}, {"default_energy_per_min_2", 2}, {"test_energy_per_min_3", 3}}},
    {ABTestType::AdsAfterCustomerProcess, "ABTestAdsAfterCustomerProcessv1", "activeAdsInterval",
     {{"control_active_ads_interval_5", 5}, {"default_active_ads_interval_5", 5}, {"test_active_ads_interval_10", 10}}},
    {ABTestType::IdleAdsInterval, "ABTestIdleAdsInterval", "idleAdsInterval",
     {{"control_idle_ads_interval_120", 120}, {"default_idle_ads_interval_120", 120}, {"test_idle_ads_interval_180", 180}}},
    {ABTestType::DeliveryTimeCalculation, "ABTestDeliveryTimeCalv1", "fasterDeliveryValues",
     {{"control_base55_queue0.35"}, {"default_base55_queue0.35"},
      {"test_base40_queue0.25"}, {"test_base30_queue0.15"}, {"test_base15_queue0.05"}},
     "control_base55_queue0"},
    {ABTestType::ImmersiveAdsWaterfall, "ABTestImmersiveAdsWaterfall", "immersiveAdsGroup",
     {{"control_all_networks"}, {"default_all_networks"}, {"test_direct_network_first"}, {"test_mediation_first"}},
     nullptr},
    {ABTestType::TimedDoubleProfit, "ABTestTimedDoubleProfit", "showDoubleProfit",
     {}},
    {ABTestType::DoubleReward, "ABTestDoubleReward", "dayEndBonus",
     {{"control_day_end_bonus_false"}, {"default_day_end_bonus_false"}, On("test_day_end_bonus_true")}},
    {ABTestType::ChinesePassDataSet, "ABTestChinesePassDataSet", "chinesePassDataSet",
     {{"control_chinese_pass_dataset_default"}, {"default_chinese_pass_dataset_default"}, {"test_chinese_pass_dataset_rich"},
      {"test_chinese_pass_dataset_doubleXP"}}},
    {ABTestType::SimplifiedShopUI, "ABTestSimplifiedShopUI", "simpleShopUI",
     {{"control_simple_shop_ui_false"}, {"default_simple_shop_ui_false"}, On("test_simple_shop_ui_true")}},
    {ABTestType::LevelUpRewardedOffer, "ABTestLevelUpRewardedOffer", "levelUpOffer",
     {{"control_show_level_up_offer_false"}, {"default_show_level_up_offer_false"}, On("test_show_level_up_offer_true")}},
    {ABTestType::DayEndRewardedOffer, "ABTestDayEndRewardedOffer", "dayEndOffer",
     {{"control_show_day_end_offer_false"}, {"default_show_day_end_offer_false"}, On("test_show_day_end_offer_true")}},
    {ABTestType::LocationedRewards, "ABTestLocationedRewards", "locationRewardedAds",
     {{"control_location_rv_false"}, {"default_location_rv_false"}, On("test_location_rv_true")}},
    {ABTestType::CartDiscountVoucher, "ABTestCartDiscountVoucher", "cartDiscount",
     {{"control_cart_discount_voucher_false"}, {"default_cart_discount_voucher_false"}, On("test_cart_discount_voucher_true")}},
    {ABTestType::VipCustomer, "ABTestVipCustomer", "vipCustomer",
     {{"control_vip_customer_false"}, {"default_vip_customer_false"}, On("test_vip_customer_true")}},
    {ABTestType::SecondCashCounterGameplay, "ABTestSecondCashCounter", "",
     {{"control_second_cash_counter_false"}, {"default_second_cash_counter_false"}, On("test_second_cash_counter_true")}},
};

// The reference points into the constant table, so it stays valid for the whole run.
const Test& Find(ABTestType type)
{
    const auto found = std::ranges::find(kTests, type, &Test::type);
    if (found == std::end(kTests)) throw std::out_of_range(fmt::format("abTestType: {}", int(type)));
    return *found;
}

const Test& FindRemote(ABTestType type)
{
    const Test& test = Find(type);
    // An empty remote key is refused here, so callers never pass one on.
    if (!*test.remoteKey) throw std::out_of_range(fmt::format("abTestType: Couldn't find Remote Config key For {}", type));
    return test;
}

// Matches the stored text exactly against the row. With nothing stored, or a text that the row
// does not list, the result is the first variant; for a row without variants that is an empty one,
// which reads as 0 and off.
const Variant& CurrentVariant(const Test& test)
{
    const std::optional<std::string> stored = Engine::Preferences::FindText(test.preferenceKey);
    // The order of the checks matters: stored may be empty and v.text may be null, and neither may
    // then be dereferenced.
    const auto known = std::ranges::find_if(test.variants, [&](const Variant& v) { return stored && v.text && *stored == v.text; });
    return known == std::end(test.variants) ? test.variants[0] : *known;
}

// Variants that carry a number leave isOn false, so asking about such a test gives false and does
// not fail.
bool IsOn(ABTestType type) { return CurrentVariant(Find(type)).isOn; }
}

int ABTestData::GetABTestIntValue(ABTestType abTestType)
{
    // The variants of this test carry no value in the table, so its number comes from the text
    // through GetMappedValue.
    if (abTestType == ABTestType::DeliveryTimeCalculation) return GetMappedValue(GetVariant(abTestType));
    return CurrentVariant(Find(abTestType)).value;
}

// Compares enum numbers: CartDiscountVoucher, 35, is the last that is looked up. VipCustomer, 36,
// and everything after it give false without a look at the preferences, even when switched on; the
// functions below read those.
bool ABTestData::GetABTestBoolValue(ABTestType abTestType) { return abTestType < ABTestType::VipCustomer && IsOn(abTestType); }

bool ABTestData::VipCustomerAbTest() { return IsOn(ABTestType::VipCustomer); }
bool ABTestData::CouponGameplayAbTest() { return IsOn(ABTestType::CouponGameplay); }
bool ABTestData::SecondCashCounterAbTest() { return IsOn(ABTestType::SecondCashCounterGameplay); }
bool ABTestData::SelfCheckOutAbTest() { return IsOn(ABTestType::SelfCheckOutGameplay); }
bool ABTestData::NewShopExpansionAbTest() { return IsOn(ABTestType::NewShopExpansion); }

std::string ABTestData::GetVariant(ABTestType abTestType)
{
    const Test& test = Find(abTestType);
    // Three tests have a null control, from which no std::string may be built, hence the empty
    // text. A stored text comes back even if the table does not know it, unlike in CurrentVariant.
    return Engine::Preferences::GetText(test.preferenceKey, test.control ? test.control : "");
}

// Stores any text without checking it. A caller that wants only known ones asks IsVariant first;
// an unknown one would read as the first variant but still make HasVariant true.
void ABTestData::SetVariant(ABTestType abTestType, const std::string& variant)
{
    Engine::Preferences::SetText(Find(abTestType).preferenceKey, variant);
}

bool ABTestData::HasVariant(ABTestType abTestType) { return Engine::Preferences::Has(Find(abTestType).preferenceKey); }
// With nothing stored, both sides fall back to the control and the result is true. A stored
// "default_..." text gives false although it acts like the control.
bool ABTestData::HasDefaultValue_StringTest(ABTestType abTestType) { return GetVariant(abTestType) == GetStringDefaultValue(abTestType); }

std::optional<ABTestType> ABTestData::TestWithRemoteKey(std::string_view key)
{
    const auto found = std::ranges::find(kTests, key, &Test::remoteKey);
    // The check for an empty key is needed because three rows have an empty remote key: without
    // it, an empty key would find SelfCheckOutGameplay.
    return found == std::end(kTests) || key.empty() ? std::nullopt : std::optional(found->type);
}

// Control and default texts count as well as the test ones. The comparison is exact, including
// case.
bool ABTestData::IsVariant(ABTestType abTestType, std::string_view text)
{
    return std::ranges::any_of(Find(abTestType).variants, [text](const Variant& v) { return v.text && v.text == text; });
}

std::string ABTestData::GetABTestPrefKey(ABTestType abTestType) { return Find(abTestType).preferenceKey; }
std::string ABTestData::GetRemoteConfigKey(ABTestType abTestType) { return FindRemote(abTestType).remoteKey; }

std::string ABTestData::GetStringDefaultValue(ABTestType abTestType)
{
    const char* control = Find(abTestType).control;
    // Reached for AdsIntroduction, TimedDoubleProfit and ImmersiveAdsWaterfall. It also logs when
    // HasDefaultValue_StringTest asks about them.
    if (!control) Engine::Log::Error("Couldn't find the default value for {}", abTestType);
    return control ? control : "";
}

std::vector<std::string> ABTestData::GetABTestVariant(ABTestType abTestType)
{
    std::vector<std::string> variants;
    // Keeps the order of the table, control first, and skips unused slots. A test without variants
    // gives an empty list.
    for (const Variant& v : FindRemote(abTestType).variants)
        if (v.text) variants.push_back(v.text);
    return variants;
}

// The result is the position in kTexts plus one, so the order of the texts is the meaning of the
// numbers: "base40,queue0.25" is at position 1 and gives 2, "base15,queue0.05" gives 4. Other
// texts, such as the control "control_base55_queue0", give 1.
int ABTestData::GetMappedValue(std::string_view deliveryTimes)
{
    constexpr std::string_view kTexts[] = {"base55,queue0.35", "base40,queue0.25", "base30,queue0.15", "base15,queue0.05"};
    const auto found = std::ranges::find(kTexts, deliveryTimes);
    return found == std::end(kTexts) ? 1 : 1 + int(found - std::begin(kTexts));
}
}
