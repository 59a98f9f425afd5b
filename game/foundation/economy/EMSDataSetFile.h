#pragma once
#include "game/staff/EmployeeType.h"
#include "game/staff/StaffDataSO.h"
#include <array>
#include <memory>
#include <string>

namespace Marrowby
{
/// The staff's tables that belong to one set of the economy's tables.
struct EMSDataSetFile
{
    std::string csvFile; ///< where they were imported from
    std::shared_ptr<CashierDataSO> cashierDataSO;
    std::shared_ptr<ShopShelverDataSO> shopShelverDataSO;
    std::shared_ptr<StorageShelverDataSO> storageShelverDataSO;
    std::shared_ptr<ShopAssistantDataSO> shopAssistantDataSO;
    std::shared_ptr<CleanerDataSO> cleanerDataSO;

    std::shared_ptr<StaffDataSO> GetSO(EmployeeType type) const; ///< none for an unknown kind
};

/// One kind of staff while its tables are imported; the arrays are by level.
struct StatData
{
    static constexpr size_t kLevels = 11;
    int UnlockLevel = 0;
    std::array<float, kLevels> Stats1{}, Stats2{};
    std::array<int, kLevels> UpgradeCosts{}, DailySalaries{};
    int SliderSalaryMin = 0, SliderSalaryMax = 0, SliderGemsMin = 0, SliderGemsMax = 0;
};
}
