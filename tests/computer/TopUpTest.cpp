/*
 * Checks two ways to top up on the shop tab: exchanging energy for cash and watching an
 * advertisement. Each row resets the balance with Give and sets its factors before the tab is
 * opened, then taps and reads cash and energy from Prefs. The rows of a test share one Computer,
 * so a balance left over would spoil the next row.
 */
#include "engine/services/Services.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/ABTestData.h"
#include "game/kit/ads/AdsManager.h"
#include "tests/computer/Computer.h"

namespace Marrowby
{
TEST(TopUpTest, EnergyBringsTheCashThatItsCardShows)
{
    // The factor goes to the nearest half first: 1.2 becomes 1, so 100 energy bring 100, and 1.25
    // becomes 1.5, so 50 bring 75. With 24 energy the card for 25 changes nothing.
    const struct { float multiplier; int card, energy, energyLeft, cash; } rows[] = {
        {1.0f, 0, 10, 0, 10},
        {1.2f, 3, 120, 20, 100}, // the factor is rounded to halves
        {1.25f, 2, 50, 0, 75},   // exactly 5 stays
        {1.5f, 1, 30, 5, 40},    // 37.5
        {2.5f, 1, 30, 5, 60},    // 62.5
        {1.0f, 1, 24, 24, 0},
    };
    Computer computer;
    for (const auto& row : rows)
    {
        SCOPED_TRACE(fmt::format("card {} at {}", row.card, row.multiplier));
        Computer::Give(0, row.energy);
        ShopDataManager::Get().mainShopDataSo.shop.energyToCash = row.multiplier;
        const auto* tab = computer.Open(ShopPanelType::Shop);
        Engine::Tap(tab, "Exchange", row.card);
        EXPECT_EQ(Prefs::UserEnergy(), row.energyLeft);
        EXPECT_EQ(Prefs::UserCash(), float(row.cash));
        if (row.cash > 0) EXPECT_THAT(Engine::ShownTexts(tab), testing::Contains(fmt::format("<sprite index=\"1\">+{}", row.cash)));
    }
}

TEST(TopUpTest, AnAdvertisementPaysWhenItIsWatchedToItsEnd)
{
    // The base is 10: a factor of 2.55 makes 25.5, paid as 25, and a negative one pays the plain
    // 10. Closing after 2 seconds pays nothing.
    const struct { const char* offer; float cashMultiplier, energyMultiplier; double closedAfter; int cash, energy; } rows[] = {
        {"TopUpCash", 2.55f, 1, 6, 25, 0},
        {"TopUpEnergy", 1, 3, 6, 0, 30},
        {"TopUpEnergy", 1, -1, 6, 0, 10},
        {"TopUpEnergy", 1, 1, 2, 0, 0},
        {"TopUpCash", 1, 1, 2, 0, 0},
    };
    ABTestData::SetVariant(ABTestType::EnergyRewardsTree, "default_energy_tree_inactive"); // the ladder would take the card's place
    Computer computer;
    computer.world.Advance(3); // the networks load
    for (const auto& row : rows)
    {
        SCOPED_TRACE(fmt::format("{} for {} s", row.offer, row.closedAfter));
        Computer::Give(0, 0);
        AdsManager::Get().ResetRewardedValues(
            {.baseValueMultiplierCash = row.cashMultiplier, .baseValueMultiplierEnergy = row.energyMultiplier});
        Engine::LocalServices::Current().ads.closedAfter = row.closedAfter;
        Engine::Tap(computer.Open(ShopPanelType::Shop), row.offer);
        // Outlasts the longest showing, which is closed after 6 seconds.
        computer.world.Advance(9);
        EXPECT_EQ(Prefs::UserCash(), float(row.cash));
        EXPECT_EQ(Prefs::UserEnergy(), row.energy);
    }
}
}
