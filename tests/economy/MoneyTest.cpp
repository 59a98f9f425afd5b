/*
 * Checks how cash and energy are earned, spent, converted and compared with prices. The hub
 * changes the balances kept in Prefs and the statistics beside them, the shop decides whether
 * something can be afforded, and a free function prices a markup. The fixture starts the game with
 * its interface, and tests then overwrite balances or the energy value directly.
 */
#include "engine/ui/Tap.h"
#include "game/economy/MoneyRules.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "tests/kit/GameUi.h"
#include "tests/texts/Words.h"

using namespace Marrowby;
using Ofday = DayBasedStatsType;
using testing::Contains;
using testing::ElementsAre;
using testing::Not;

namespace
{
struct MoneyTest : testing::Test, GameUi
{
    // A started game holds 40 cash and 100 energy. Tests that set no balance rely on it: 40 + 2.99
    // = 42.99, and 100 - 13 = 87.
    MoneyTest() { Begin(); }
    void SetMultiplier(float cashForEnergy)
    {
        ShopDataManager::Get().mainShopDataSo.shop.energyToCash = cashForEnergy;
    }
    std::vector<std::string> Messages() const { return Engine::ShownTexts(canvases.messages); }
};
}

TEST_F(MoneyTest, TheHubPaysWithoutAHud)
{
    // The hub has to work on the stored balances alone: 30 + 20 - 8 = 42. Spending 10 of 9 energy
    // later stops at zero.
    canvases.hud->DestroyImmediate();
    Prefs::SetUserCash(30);
    Prefs::SetUserEnergy(5);
    hub->AddCash(20, CashSourceType::Customers);
    hub->DeductCash(8, CashSinkType::License);
    hub->AddEnergy(4, EnergySourceType::RewardedVideo);
    EXPECT_EQ(Prefs::UserCash(), 42);
    EXPECT_EQ(Prefs::UserEnergy(), 9);
    hub->DeductEnergy(10, EnergySinkType{});
    EXPECT_EQ(Prefs::UserEnergy(), 0);
}

TEST_F(MoneyTest, AMarkupCostsEnergyInSteps)
{
    // The first record uses built-in steps, the second its own four. A markup of 10% is still in
    // the first step, 20% in the second, 25% in the third, and 12.51 for 10 is in the fourth. At
    // or below the market price nothing is due; a market price of zero costs the top step.
    const ProductPriceSystemAbTest fixed{.experienceType = ProductPricingExpType::productUpgrade};
    const ProductPriceSystemAbTest tuned{.gemsLevel1 = 3, .gemsLevel2 = 5, .gemsLevel3 = 7, .gemsLevel4 = 9};
    const struct { float sale, market; int energy, tunedEnergy; } rows[] = {
        {9, 10, 0, 0}, {10, 10, 0, 0}, {11, 10, 1, 3}, {11.05f, 10, 2, 5}, {12, 10, 2, 5}, {12.5f, 10, 4, 7}, {12.51f, 10, 6, 9},
        {1.1f, 1, 2, 5}, // in floats a hair above a tenth
        {5, 0, 6, 9},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.sale);
        EXPECT_EQ(EnergyForMarkup(row.sale, row.market, fixed), row.energy);
        EXPECT_EQ(EnergyForMarkup(row.sale, row.market, tuned), row.tunedEnergy);
    }
}

TEST_F(MoneyTest, ANewPriceCostsOnlyWhatTheOldOneDidnt)
{
    SetMultiplier(1);
    ProductPriceSystemAbTest prices;
    prices.experienceType = ProductPricingExpType::productUpgrade;
    ShopDataManager::Get().productPriceSystemABTestValues = &prices;
    // Against a market price of 10, 12.5 costs 4 and 12 costs 2, so the raise costs the difference
    // of 2. Going back down costs nothing and returns nothing.
    EXPECT_EQ(hub->CalculateEnegy(12.5f, 12, 10), 2);
    EXPECT_EQ(hub->CalculateEnegy(12, 12.5f, 10), 0);
}

TEST_F(MoneyTest, EnergyIsWorthCashInWholeTens)
{
    // 2.5 * 7 = 17.5 becomes 20, 1.5 * 9 = 13.5 becomes 10 and 1.75 * 4 = 7 becomes 10. Ten energy
    // at 2.7 gives 25 and not 30, so the result is not simply the product rounded to tens.
    const struct { float multiplier; int energy, cash; } rows[] = {{2.7f, 10, 25}, {2.5f, 7, 20}, {1.5f, 9, 10}, {1, 100, 100}, {1.75f, 4, 10}};
    for (const auto& row : rows)
    {
        SetMultiplier(row.multiplier);
        EXPECT_EQ(hub->ConvertCashFromEnergy(row.energy, 10, false), row.cash) << row.multiplier;
    }
    // The last argument asks for the balance to be checked: 10 of 9 energy gives nothing. The
    // multiplier is still 1.75 from the last row, so 9 gives 15.75, rounded to 20.
    Prefs::SetUserEnergy(9);
    EXPECT_EQ(hub->ConvertCashFromEnergy(10, 10, true), 0);
    EXPECT_EQ(hub->ConvertCashFromEnergy(9, 10, true), 20);
}

TEST_F(MoneyTest, SpentEnergyCountsInAllAndForItsPurpose)
{
    // The sums run on from row to row. Extra income counts in the total but for no delivery, and a
    // value of 0 changes neither. The last row reads a second counter that the purchase of 3
    // before it had already raised.
    const struct { EnergySinkType sink; int value; Ofday purpose; int spent, forPurpose; } rows[] = {
        {EnergySinkType::RewardExtraIncome, 5, Ofday::OrderSpeedupsGems, 5, 0},
        {EnergySinkType::InstantDelivery, 5, Ofday::OrderSpeedupsGems, 10, 5},
        {EnergySinkType::InstantDelivery, 0, Ofday::OrderSpeedupsGems, 10, 5},
        {EnergySinkType::PurchaseCash, 3, Ofday::GemsToCashConvertedAmount, 13, 3},
        {EnergySinkType::PurchaseCash, 0, Ofday::GemsToCash, 13, 3},
    };
    for (const auto& row : rows)
    {
        hub->DeductEnergy(row.value, row.sink);
        EXPECT_EQ(Prefs::GetDayBaseStatsInt(Ofday::GemsSpent), row.spent);
        EXPECT_EQ(Prefs::GetDayBaseStatsInt(row.purpose), row.forPurpose);
    }
    EXPECT_EQ(Prefs::GetLevelBaseStatInt(LevelBasedStatsType::OrderSpeedupsGems), 5);
    EXPECT_EQ(Prefs::UserEnergy(), 87);
}

TEST_F(MoneyTest, CashCountsInWholeNumbersAndNeverFallsBelowZero)
{
    hub->AddCash(2.99f, CashSourceType::Customers);
    EXPECT_FLOAT_EQ(Prefs::UserCash(), 42.99f);
    // The balance keeps the cents, the statistic drops them: 2.99 counts as 2. A deduction beyond
    // the balance empties it but is recorded with its full 100.
    EXPECT_EQ(Prefs::GetDayBaseStatsInt(Ofday::CashEarned), 2);
    hub->DeductCash(100, CashSinkType::Stock);
    EXPECT_EQ(Prefs::UserCash(), 0);
    EXPECT_EQ(Prefs::GetDayBaseStatsInt(Ofday::CashSpent), 100);
}

TEST_F(MoneyTest, NoCentGetsLostInPurchasesOrByAsking)
{
    // The comparisons are exact, so results have to be brought to whole cents: a plain float
    // subtraction of 10.02 from 10.04 doesn't give 0.02f. Asking must leave the balance as it was,
    // whatever the answer.
    const struct { float cash, cost; bool enough; float cashAfter; } rows[] = {
        {374.83f, 50, true, 324.83f}, {10.04f, 10.02f, true, 0.02f}, {10.04f, 10.05f, false, 10.04f}, {0.1f, 0.1f, true, 0}, {0, 0, true, 0}};
    for (const auto& row : rows)
    {
        Prefs::SetUserCash(row.cash);
        EXPECT_EQ(shop->HasEnoughCash(row.cost, false), row.enough) << row.cash;
        EXPECT_EQ(Prefs::UserCash(), row.cash);
        if (row.enough) hub->DeductCash(row.cost, CashSinkType::Stock);
        EXPECT_EQ(Prefs::UserCash(), row.cashAfter);
    }
    Prefs::SetUserCash(0);
    // A thousand plain float additions of 0.1f would drift away from 100.
    for (int i = 0; i < 1000; ++i) hub->AddCash(0.1f, CashSourceType::Tip);
    EXPECT_EQ(Prefs::UserCash(), 100);
    Prefs::SetUserCash(0);
}

TEST_F(MoneyTest, WhatCannotBeAffordedIsRefusedAloud)
{
    Prefs::SetUserCash(0);
    app.Advance(1);
    EXPECT_THAT(Messages(), ElementsAre());
    // The flag asks for the message; passing false, as the cent test does, keeps the refusal
    // silent.
    EXPECT_FALSE(shop->HasEnoughCash(1, true));
    EXPECT_THAT(Messages(), ElementsAre("NotEnoughCash"_text));
    // The fraction of a price is dropped before comparing with 100 energy: 101.9 counts as 101 and
    // is refused, 100.9 as 100 and is accepted.
    EXPECT_FALSE(shop->HasEnoughDynamicCurrency(100.9f + 1, PurchaseType::Energy));
    EXPECT_TRUE(shop->HasEnoughDynamicCurrency(100.9f, PurchaseType::Energy));
    Engine::LogCapture log;
    // Even a price of 0 is refused for a currency the check doesn't handle, and the log says so.
    EXPECT_FALSE(shop->HasEnoughDynamicCurrency(0, PurchaseType::Vip));
    EXPECT_TRUE(log.Contains("Dynamic Currency Source was not defined properly"));
}
