/*
 * These tests pin how a stored variant text becomes a number or a switch, and what holds when
 * nothing usable is stored. Texts go in through the preferences or SetVariant and come back
 * through the getters, so a later read sees what an earlier line stored. The expectations about
 * defaults hold only while no variant is stored for the tests concerned. The key and variant
 * tables are compared literally, so renaming an entry there must be matched here.
 */
#include "engine/core/Log.h"
#include "engine/storage/Preferences.h"
#include "game/economy/remote/JsonABTestRecords.h"
#include "game/foundation/types/ABTestData.h"

using namespace Marrowby;
using Engine::NameOf;
using Engine::Preferences::SetText;
using testing::ElementsAre;

TEST(ABTestDataTest, WithoutAStoredVariantTheControlVariantHolds)
{
    // The control value is often not zero: idle ads fall back to 120, the economy data set to 6. A
    // getter that returned 0 for an absent text would fail here.
    const struct { ABTestType type; int value; } numbers[] = {
        {ABTestType::CashRewardScaled, 0},   {ABTestType::EnergyRewardScaled, 10}, {ABTestType::EnergyPerMinute, 2},
        {ABTestType::AdsAfterCustomerProcess, 5}, {ABTestType::IdleAdsInterval, 120}, {ABTestType::DeliveryTimeCalculation, 1},
        {ABTestType::InterstitialAppOpen, 0}, {ABTestType::MiniPassForBannerReplacement, 0}, {ABTestType::EconomyDataSet, 6},
    };
    for (const auto& n : numbers) EXPECT_EQ(ABTestData::GetABTestIntValue(n.type), n.value) << NameOf(n.type);
    // This walks the whole enum, including types that have no entry in some tables, such as
    // SecondCashCounterGameplay. The switch has to answer false for them and not throw.
    for (const ABTestType type : Engine::ValuesOf<ABTestType>()) EXPECT_FALSE(ABTestData::GetABTestBoolValue(type)) << NameOf(type);
}

TEST(ABTestDataTest, AKnownVariantIsReadAndAnyOtherTextCountsAsControl)
{
    // The match is exact, including case: "test_idle_ads_interval_180" gives 180, but with "TEST"
    // in front it gives the control's 120. The value can't simply be cut out of the text either,
    // as "base30,queue0.15" stands for 3.
    const struct { ABTestType type; const char *key, *text; int value; } cases[] = {
        {ABTestType::IdleAdsInterval, "ABTestIdleAdsInterval", "test_idle_ads_interval_180", 180},
        {ABTestType::IdleAdsInterval, "ABTestIdleAdsInterval", "TEST_idle_ads_interval_180", 120},
        {ABTestType::DeliveryTimeCalculation, "ABTestDeliveryTimeCalv1", "base30,queue0.15", 3},
        {ABTestType::DeliveryTimeCalculation, "ABTestDeliveryTimeCalv1", "test_base30_queue0.15", 1},
        {ABTestType::EconomyDataSet, "ABTestEconomyDataSet", "new_progression_data", 6},
        {ABTestType::EconomyDataSet, "ABTestEconomyDataSet", "nonsense", 6},
        {ABTestType::MiniPassForBannerReplacement, "ABTestMiniPassForBannerReplacement", "test_mini_pass_rich_rewards_12_days", 12},
        {ABTestType::EnergyRewardsTree, "ABTestEnergyRewardsTree", "test_energy_tree_5_10_20_30", 5},
        {ABTestType::FreeGoods, "ABTestFreeGoods", "test_free_goods_true", 0}, // a switch isn't a number
        {ABTestType::VipCustomer, "ABTestVipCustomer", "test_vip_customer_true", 0},
    };
    for (const auto& c : cases)
    {
        // Writing under the literal key also checks the key's spelling. Rows of one type overwrite
        // each other's text, so the getter has to read the preference afresh on each call.
        SetText(c.key, c.text);
        EXPECT_EQ(ABTestData::GetABTestIntValue(c.type), c.value) << c.text;
    }
    SetText("ABTestSelfCheckOutGameplay", "test_self_checkout_true");
    SetText("ABTestRewardsTree", "test_rewards_tree_v1_all_rv");
    // The loop above left "test_free_goods_true" stored. The same text that reads as 0 through the
    // number getter reads as true here.
    EXPECT_TRUE(ABTestData::GetABTestBoolValue(ABTestType::FreeGoods));
    EXPECT_FALSE(ABTestData::GetABTestBoolValue(ABTestType::RewardsTree));
}

TEST(ABTestDataTest, TheTablesNameKeysAndVariants)
{
    EXPECT_EQ(ABTestData::GetRemoteConfigKey(ABTestType::FreeGoods), "freeGoods");
    EXPECT_THROW(ABTestData::GetRemoteConfigKey(ABTestType::SecondCashCounterGameplay), std::out_of_range);
    EXPECT_THROW(ABTestData::GetABTestPrefKey(ABTestType(4)), std::out_of_range);
    EXPECT_THAT(ABTestData::GetABTestVariant(ABTestType::FreeGoods),
                ElementsAre("control_free_goods_false", "default_free_goods_false", "test_free_goods_true"));
    EXPECT_EQ(ABTestData::GetABTestVariant(ABTestType::DeliveryTimeCalculation).at(0), "control_base55_queue0.35");
    EXPECT_THAT(ABTestData::GetABTestVariant(ABTestType::AutoRefill),
                ElementsAre("control_auto_refill_false", "control_auto_refill_false", "test_auto_refill_true"));
    // A type with an empty list differs from a type without an entry: the first gives no variants,
    // the second throws, as the next line shows.
    EXPECT_THAT(ABTestData::GetABTestVariant(ABTestType::TimedDoubleProfit), ElementsAre());
    EXPECT_THROW(ABTestData::GetABTestVariant(ABTestType::SecondCashCounterGameplay), std::out_of_range);
    EXPECT_TRUE(ABTestData::HasDefaultValue_StringTest(ABTestType::DeliveryTimeCalculation));
    ABTestData::SetVariant(ABTestType::DeliveryTimeCalculation, "control_base55_queue0.35");
    // Storing a text ends the default state, even when it is the control's own text.
    EXPECT_FALSE(ABTestData::HasDefaultValue_StringTest(ABTestType::DeliveryTimeCalculation));
    // The capture has to exist before the lookup, since the message it looks for is logged during
    // that call.
    Engine::LogCapture log;
    EXPECT_EQ(ABTestData::GetStringDefaultValue(ABTestType::AdsIntroduction), "");
    EXPECT_TRUE(log.Contains("AdsIntroduction"));
}

TEST(ABTestDataTest, TheLastFiveTestsAreReadOnlyByTheirOwnSwitches)
{
    const struct { ABTestType type; const char* text; bool (*isOn)(); } cases[] = {
        {ABTestType::VipCustomer, "test_vip_customer_true", ABTestData::VipCustomerAbTest},
        {ABTestType::CouponGameplay, "test_coupon_true", ABTestData::CouponGameplayAbTest},
        {ABTestType::SecondCashCounterGameplay, "test_second_cash_counter_true", ABTestData::SecondCashCounterAbTest},
        {ABTestType::SelfCheckOutGameplay, "test_self_checkout_true", ABTestData::SelfCheckOutAbTest},
        {ABTestType::NewShopExpansion, "test_new_shop_expansion_true", ABTestData::NewShopExpansionAbTest},
    };
    for (const auto& c : cases)
    {
        // Each switch is checked before and after its text is stored, so a switch that is stuck on
        // fails as well as one stuck off.
        EXPECT_FALSE(c.isOn()) << c.text;
        ABTestData::SetVariant(c.type, c.text);
        EXPECT_TRUE(c.isOn()) << c.text;
        EXPECT_FALSE(ABTestData::GetABTestBoolValue(c.type)) << c.text;
    }
}
