#pragma once
#include "game/foundation/StatsTypes.h"

namespace Marrowby
{
struct EmployeeBasicStats;
struct EmployeeManagementAbTest;
struct EmployeePlayerData;

struct Wage
{
    float cash = 0;
    int energy = 0;
    Wage operator+(const Wage& other) const { return {cash + other.cash, energy + other.energy}; }
};

/// The further right the slider stands, from 0 to 1, the more cash and the less energy. This is the price of a contract in the street.
Wage SliderWage(const EmployeeBasicStats& stats, float slider);

// By the remote test, where staff are hired at the computer
Wage SliderWage(const EmployeeBasicStats& stats, float slider, const EmployeeManagementAbTest& test);
int DailySalary(const EmployeeBasicStats& stats, int level, const EmployeeManagementAbTest& test);
int UpgradeCost(const EmployeeBasicStats& stats, int level, const EmployeeManagementAbTest& test);
int VideosForUpgrade(int upgradeCost, const EmployeeManagementAbTest& test); ///< 0: it isn't offered for videos

/// What a day of that employee costs in the current game; the first is paid on hiring.
Wage DailyWageOf(const EmployeePlayerData& data);

bool CanPay(const Wage& wage); ///< only looks at the balances
/// False, with a notice, when the player hasn't enough; energy is checked first.
bool PayWage(const Wage& wage);

/// Takes it without checking, and enters it in the statistics and the day's expenses.
void ChargeWage(const Wage& wage, bool showsCash = true);

void CountForStaff(DayBasedStatsType ofDay, LevelBasedStatsType ofLevel, int amount);
}
