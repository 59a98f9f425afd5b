/*
 * Checks the way from a spreadsheet to a price. EMSStatsImporter turns lines of text into one set
 * of stats per kind of employee, and DailySalary, UpgradeCost, SliderWage and VideosForUpgrade
 * work out from stats and the remote test what the player pays. The first test feeds in
 * deliberately odd lines, the second holds the shipped tables to rules of balance, and the last
 * two go through tables of multipliers and limits. No test here needs a world.
 */
#include "game/economy/EMSStatsImporter.h"
#include "game/economy/remote/JsonABTestRecords.h"
#include "game/staff/StaffPrices.h"

namespace Marrowby
{
using testing::ElementsAre;

TEST(StaffTablesTest, AnImportTakesTheLinesThatNameAKindAndALevelAndSkipsTheRest)
{
    EMSDataSetFile set;
    // The first line is dropped as a header even though it would pass as data. Skipped as well are
    // the empty line, the one with ten columns instead of eleven, level 11 and the level that is
    // no number.
    EMSStatsImporter::ImportSet(set, "Cashier_Lv_1,the header,,9,9,9,9,9,9,9,9\n"
                                     "Cashier_Lv_0,4,x,3,5,0,20,10,30,6,1\r\n"
                                     "Cashier_Lv_3,4,x,9,9,9,9,9,9,9,9\n"
                                     "\n"
                                     " Cashier_Lv_3,6,x,1.5,none, 99.9 , 35 ,70,80,9,8\n"
                                     "Cashier_Lv_2,9,ten columns,9,9,9,9,9,9,9\n"
                                     "Cashier_Lv_11,9,,9,9,9,9,9,9,9,9\n"
                                     "Cashier_Lv_two,9,,9,9,9,9,9,9,9,9\n"
                                     "Store Manager_Lv_10,13,,2,7,0,0,0,0,0,0\n"
                                     "Storage-Shelver_Lv_0,10,,2,2.9,0,0,0,0,0,0");
    const CashierStats cashier{set.GetSO(EmployeeType::Cashier).at(0)};
    const EmployeeBasicStats& basic = cashier.basicStats;
    // Level 3 appears twice and the later line wins, with 1.5 instead of 9. Levels without a valid
    // line stay at 0.
    EXPECT_THAT(cashier.statsA, ElementsAre(3, 0, 0, 1.5f, 0, 0, 0, 0, 0, 0, 0));
    // The word "none" in that column reads as 0.
    EXPECT_EQ(cashier.GetTipsPercentage(3), 0);
    // Also from the later line: level 0 had said 4.
    EXPECT_EQ(basic.unlockUserLevel, 6);
    // The price of going from level 2 to 3 stands in the line of level 3; 99.9 loses its fraction.
    EXPECT_EQ(basic.GetUpgradeCost(2), 99);
    EXPECT_EQ(basic.GetDailySalary(3), 35);
    // The ends of the slider come from level 0. The 70, 80, 9 and 8 in the line of level 3 have no
    // effect.
    EXPECT_EQ(SliderWage(basic, 0).cash, 10);
    EXPECT_EQ(SliderWage(basic, 0).energy, 6);
    EXPECT_EQ(SliderWage(basic, 1).cash, 30);
    EXPECT_EQ(SliderWage(basic, 1).energy, 1);
    // Filled by the line that says "Store Manager". A level beyond the table, such as 50, gives
    // the value of level 10.
    const ShopAssistantStats assistant{set.GetSO(EmployeeType::ShopAssistant).at(0)};
    EXPECT_EQ(assistant.GetTipsPercentage(50), 7);
    EXPECT_EQ(assistant.GetAssistingTime(10), 2);
    EXPECT_EQ(StorageShelverStats{set.GetSO(EmployeeType::StorageShelver).at(0)}.GetCarryCapacity(0), 2);
    // No line named a cleaner, yet all levels from 0 to 10 are there.
    EXPECT_EQ(set.GetSO(EmployeeType::Cleaner).at(0).basicStats.TotalLevels(), 11);

    EMSStatsImporter::ImportSet(set, "only a header\n");
    // The lone quote in the header must not swallow the lines after it, or Janitor would never be
    // reached and named in the error.
    EXPECT_THAT([&] { EMSStatsImporter::ImportSet(set, "\"\nCashier_Lv_0,1,,1,1,1,1,1,1,1,1\nJanitor_Lv_0,1,,1,1,1,1,1,1,1,1"); },
                testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("Janitor")));
    // Still 6: neither an import without data nor one that fails changes the set, although the
    // failing one had a good cashier line before the bad one.
    EXPECT_EQ(set.GetSO(EmployeeType::Cashier).at(0).basicStats.unlockUserLevel, 6);
}

// A slip in a spreadsheet is read as 0, without a word.
TEST(StaffTablesTest, InTheShippedTablesEveryLevelIsBetterAndDearerAndTheBestCashierAboutThreeTimesAsFast)
{
    EMSDataSetFile sets[] = {{"staff/stats.csv"}, {"staff/stats_dear_training.csv"}};
    EMSStatsImporter::ImportEMSData(sets);
    for (EMSDataSetFile& set : sets)
    {
        const CashierStats cashier{set.GetSO(EmployeeType::Cashier).at(0)};
        // The stat is a duration, so the beginner's is the larger number; a ratio from 2.5 to 3.5
        // passes.
        EXPECT_NEAR(cashier.GetScanningDuration(0) / cashier.GetScanningDuration(10), 3, 0.5)
            << set.csvFile << ": upgrades are worth their price when the best cashier is about three times as fast as a beginner";
        for (const EmployeeType type : Engine::ValuesOf<EmployeeType>())
        {
            SCOPED_TRACE(fmt::format("{} in {}", type, set.csvFile));
            const auto& [basic, first, second] = set.GetSO(type).at(0);
            // Looks for a neighbour that is not larger than the one before. Equal values count as
            // a find, so 20, 20 does not rise.
            const auto rises = [](const auto& table) { return std::ranges::adjacent_find(table, std::greater_equal()) == table.end(); };
            EXPECT_TRUE(rises(basic.upgradeCosts) && rises(basic.dailySalaries)) << "a level costs no more than the one before";
            // Some stats improve by falling, such as durations, so either direction will do as
            // long as it is strict. The second stat may also stand still between levels.
            EXPECT_TRUE(rises(first) || rises(std::vector(first.rbegin(), first.rend()))) << "a level is no better than the one before";
            EXPECT_TRUE(std::ranges::is_sorted(second) || std::ranges::is_sorted(second, std::greater())) << "a level is worse than the one before";
            // Catches the slips that were read as 0.
            EXPECT_GT(std::min({std::ranges::min(first), std::ranges::min(second), SliderWage(basic, 0).cash}), 0);
            EXPECT_EQ(SliderWage(basic, 1).energy, 0);
        }
    }
}

TEST(StaffTablesTest, TheRemoteTestScalesPricesButNeverLowersTheSlidersCash)
{
    const EmployeeBasicStats stats{.upgradeCosts = {0, 105}, .dailySalaries = {25, 45}, .sliderHiringSalary = {10, 30},
                                   .sliderHiringGems = {0, 10}};
    // A multiplier of 0 or below counts as 1. Halves are cut off: 12.5 gives 12. At a quarter of
    // the slider the cash is 10 + 5 = 15, which 0.5 leaves alone and 2 doubles. The energy of 7.5
    // is cut to 7 before it is multiplied, hence 14 and not 15.
    const struct { float multiplier; int salary, upgrade; float sliderCash; int sliderEnergy; } rows[] = {
        {0, 25, 105, 15, 7}, {-2, 25, 105, 15, 7}, {0.5f, 12, 52, 15, 3}, {2, 50, 210, 30, 14}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.multiplier);
        EmployeeManagementAbTest test;
        test.salaryMultiplier = test.upCostMultiplier = test.hiringGemsMultiplier = row.multiplier;
        EXPECT_EQ(DailySalary(stats, 0, test), row.salary);
        EXPECT_EQ(UpgradeCost(stats, 0, test), row.upgrade);
        EXPECT_EQ(SliderWage(stats, 0.25f, test).cash, row.sliderCash);
        EXPECT_EQ(SliderWage(stats, 0.25f, test).energy, row.sliderEnergy);
    }
}

TEST(StaffTablesTest, AnUpgradeTakesAVideoForEachBegunShareOfItsPriceUpToTheCap)
{
    // A price of 0 still takes one video. 201 by 100 begins a third share, and 900 would take nine
    // but stops at the cap of 3. A share or threshold of 0, or the switch being off, means no
    // videos at all, which also avoids dividing by 0.
    const struct { int cost, cashToRV, threshold; bool isOn; int videos; } rows[] = {
        {0, 100, 30, true, 1},  {200, 100, 30, true, 2}, {201, 100, 30, true, 3},  {900, 100, 30, true, 3},
        {200, 0, 30, true, 0},  {200, 100, 0, true, 0},  {200, 100, 30, false, 0}};
    for (const auto& row : rows)
    {
        EmployeeManagementAbTest test;
        test.cashToRV = row.cashToRV;
        test.activateRvThresholdGems = row.threshold;
        test.upgradesRV = row.isOn;
        test.rewardedCap = 3;
        EXPECT_EQ(VideosForUpgrade(row.cost, test), row.videos) << row.cost << " by " << row.cashToRV;
    }
}
}
