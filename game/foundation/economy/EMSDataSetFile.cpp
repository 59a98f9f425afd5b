/*
 * Picks the staff table for an employee kind, as a pointer to the common base.
 */
#include "game/foundation/economy/EMSDataSetFile.h"

namespace Marrowby
{
std::shared_ptr<StaffDataSO> EMSDataSetFile::GetSO(EmployeeType type) const
{
    switch (type)
    {
    case EmployeeType::Cashier: return cashierDataSO;
    case EmployeeType::ShopShelver: return shopShelverDataSO;
    case EmployeeType::StorageShelver: return storageShelverDataSO;
    case EmployeeType::Cleaner: return cleanerDataSO;
    case EmployeeType::ShopAssistant: return shopAssistantDataSO;
    }
    // Reached only by a value outside the cases, such as a bad cast.
    return nullptr;
}
}
