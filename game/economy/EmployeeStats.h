#pragma once
#include "game/foundation/types/EmployeeType.h"
#include "game/foundation/types/GenderType.h"
#include <algorithm>
#include <vector>

namespace Marrowby
{
struct MinMaxInt
{
    int min = 0, max = 0;
    float Lerped(float t) const { return float(min) + std::clamp(t, 0.0f, 1.0f) * (float(max) - float(min)); }
};

/// A table's entry for a level, counted from 0. Levels past its end get the last one.
template <class T> T AtLevel(const std::vector<T>& table, int level) { return table[size_t(std::clamp(level, 0, int(table.size()) - 1))]; }

/// What a staff position costs, and when it becomes available.
struct EmployeeBasicStats
{
    std::vector<int> upgradeCosts; ///< of reaching each level; the first is never charged
    std::vector<int> dailySalaries;
    int unlockUserLevel = 0;
    GenderType genderType = GenderType::Male;
    MinMaxInt sliderHiringSalary, sliderHiringGems; ///< cash and energy, where one is traded for the other
    int sliderWorkingHours = 0;                     ///< of a contract made in the street

    int TotalLevels() const { return int(upgradeCosts.size()); }
    int TopLevel() const { return TotalLevels() - 1; }
    int GetUpgradeCost(int level) const { return AtLevel(upgradeCosts, level + 1); } ///< from that level to the next
    int GetDailySalary(int level) const { return AtLevel(dailySalaries, level); }
};

/// A staff position with the two things that each level improves. The records below name them for each kind.
struct EmployeeStats
{
    EmployeeBasicStats basicStats;
    std::vector<float> statsA, statsB;
};

struct CashierStats : EmployeeStats
{
    static constexpr auto kType = EmployeeType::Cashier;
    float GetScanningDuration(int level) const { return AtLevel(statsA, level); } ///< seconds for an item
    float GetTipsPercentage(int level) const { return AtLevel(statsB, level); }
};

struct ShopShelverStats : EmployeeStats
{
    static constexpr auto kType = EmployeeType::ShopShelver;
    float GetMoveSpeed(int level) const { return AtLevel(statsA, level); }        ///< metres a second
    float GetStockingDuration(int level) const { return AtLevel(statsB, level); } ///< seconds for a box
};

struct StorageShelverStats : EmployeeStats
{
    static constexpr auto kType = EmployeeType::StorageShelver;
    float GetMoveSpeed(int level) const { return AtLevel(statsA, level); }        ///< metres a second
    int GetCarryCapacity(int level) const { return int(AtLevel(statsB, level)); } ///< boxes
};

struct CleanerStats : EmployeeStats
{
    static constexpr auto kType = EmployeeType::Cleaner;
    float GetMoppingTime(int level) const { return AtLevel(statsA, level); }    ///< seconds for a spill
    float GetLitterCapacity(int level) const { return AtLevel(statsB, level); } ///< pieces in the bag
};

struct ShopAssistantStats : EmployeeStats
{
    static constexpr auto kType = EmployeeType::ShopAssistant;
    float GetAssistingTime(int level) const { return AtLevel(statsA, level); } ///< seconds
    float GetTipsPercentage(int level) const { return AtLevel(statsB, level); }
};
}
