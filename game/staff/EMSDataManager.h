#pragma once
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/economy/ShopSaveData.h"
#include "game/remote_config/JsonABTestRecords.h"

namespace Marrowby
{
class EMSDataManager : public AbstractSingleton<EMSDataManager>
{
public:
    /// The store levels from which each kind of staff may be hired.
    void UpdateEmployeesUnlockLevel(int cashierUnlockLevel, int shelverUnlockLevel, int cleanerUnlockLevel);
    /// The saved roster, which this shares from now on, and the staff of older versions of the game.
    void FetchSavedEmployees(const std::vector<std::shared_ptr<EmployeePlayerData>>& employeesData, const std::vector<CashierData>& cashiersData,
                             const std::vector<ShelverData>& shelversData);
    const EmployeeManagementAbTest* emsAbTest = nullptr; ///< none until the tests are initialised

protected:
    void OnAwake() override {}
};
}
