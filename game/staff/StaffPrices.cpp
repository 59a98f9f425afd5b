/*
 * Works out what staff cost and takes the payment. Prices start from the basic stats, by slider
 * position or by level, and the remote test's multipliers are applied on top. DailyWageOf picks
 * the scheme that fits the current game. For paying, PayWage checks the balances and hands over to
 * ChargeWage, which does the bookkeeping and the deduction without any check of its own.
 */
#include "game/staff/StaffPrices.h"
#include "engine/core/Numbers.h"
#include "game/economy/Purse.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/staff/EMS.h"
#include "game/staff/EMSDataManager.h"

namespace Marrowby
{
namespace
{
/// A multiplier that the test leaves out is 0.
int Scaled(int amount, float multiplier) { return multiplier > 0 ? Engine::Truncate(float(amount) * multiplier) : amount; }
}

Wage SliderWage(const EmployeeBasicStats& stats, float slider)
{
    // Energy is read from the opposite end of the slider and cut to a whole number, while cash
    // keeps its fraction.
    return {stats.sliderHiringSalary.Lerped(slider), int(stats.sliderHiringGems.Lerped(1 - slider))};
}

Wage SliderWage(const EmployeeBasicStats& stats, float slider, const EmployeeManagementAbTest& test)
{
    const Wage plain = SliderWage(stats, slider);
    // Cash can only be raised by the test: a multiplier of 0.5, or one left out, counts as 1.
    // Energy can go either way and is cut a second time: 7 at 1.5 gives 10.5, hence 10.
    return {plain.cash * std::max(test.salaryMultiplier, 1.0f), Scaled(plain.energy, test.hiringGemsMultiplier)};
}

int DailySalary(const EmployeeBasicStats& stats, int level, const EmployeeManagementAbTest& test)
{
    // Unlike the slider's cash, this can fall below the plain salary: 100 at 0.5 gives 50.
    return Scaled(stats.GetDailySalary(level), test.salaryMultiplier);
}

int UpgradeCost(const EmployeeBasicStats& stats, int level, const EmployeeManagementAbTest& test)
{
    return Scaled(stats.GetUpgradeCost(level), test.upCostMultiplier);
}

int VideosForUpgrade(int upgradeCost, const EmployeeManagementAbTest& test)
{
    // The check on cashToRV also keeps the division below from dividing by zero.
    if (!test.upgradesRV || test.activateRvThresholdGems <= 0 || test.cashToRV <= 0) return 0;
    const int worth = Engine::Truncate(std::ceil(double(upgradeCost) / test.cashToRV));
    // A cost of 250 at 100 per video gives 2.5, rounded up to 3; a cap of 2 makes it 2. Once
    // videos are offered the answer is at least 1, because 0 means no offer.
    return std::max(std::min(worth, test.rewardedCap), 1);
}

Wage DailyWageOf(const EmployeePlayerData& data)
{
    const EMSDataManager& roster = EMSDataManager::Get();
    const EmployeeBasicStats& stats = roster.GetBasicStats(data.indexId, data.employeeType);
    // Only this type of game prices by the slider position kept in the record. The others go by
    // level and cost no energy.
    if (EMS::Get().experienceType == EMSExperienceType::CentralWithSlider)
        return SliderWage(stats, data.currentSliderExpSliderValue, *roster.emsAbTest);
    return {.cash = float(DailySalary(stats, data.statsLevel, *roster.emsAbTest))};
}

bool CanPay(const Wage& wage) { return Purse::CanAfford(wage.cash) && wage.energy <= Prefs::UserEnergy(); }

bool PayWage(const Wage& wage)
{
    // Both checks come before the charge, so a wage is taken whole or not at all.
    if (!Purse::HasEnoughEnergy(wage.energy, true) || !Purse::HasEnoughCash(wage.cash, true)) return false;
    ChargeWage(wage);
    return true;
}

void ChargeWage(const Wage& wage, bool showsCash)
{
    // The statistics count whole units, so 12.75 is entered as 12, while the expenses and the
    // purse get the full amount.
    CountForStaff(DayBasedStatsType::CashSpentSalaries, LevelBasedStatsType::CashSpentSalaries, int(wage.cash));
    Prefs::AddNonProductPurchased(wage.cash);
    if (wage.cash > 0) Purse::DeductCash(wage.cash, CashSinkType::EmployeeSalary, showsCash);
    if (wage.energy > 0) Purse::DeductEnergy(wage.energy, EnergySinkType::EmployeeSalary);
}

void CountForStaff(DayBasedStatsType ofDay, LevelBasedStatsType ofLevel, int amount)
{
    Prefs::AddDayBaseStatsInt(ofDay, amount);
    Prefs::AddLevelBaseStatsInt(ofLevel, amount);
}
}
