#include "game/staff/EMSDataManager.h"
#include "engine/core/NotBuilt.h"

namespace Marrowby
{
void EMSDataManager::UpdateEmployeesUnlockLevel(int, int, int) { NOT_BUILT("unlock levels of staff"); }
void EMSDataManager::FetchSavedEmployees(const std::vector<std::shared_ptr<EmployeePlayerData>>&, const std::vector<CashierData>&,
                                         const std::vector<ShelverData>&)
{
    NOT_BUILT("the saved roster of the staff");
}
}
