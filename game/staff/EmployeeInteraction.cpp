#include "game/staff/EmployeeInteraction.h"
#include "game/staff/EMS.h"

namespace Marrowby
{
LocalizationType EmployeeInteraction::Hint() const
{
    using enum LocalizationType;
    if (EMS::Get().HiresCentrally() || data->employeeCommonState == EmployeeCommonState::OnStrike) return Employee;
    const bool isHired = data->IsHiredOrWorking();
    switch (data->employeeType)
    {
    case EmployeeType::Cashier: return isHired ? TapToFireCashier : HireACashier;
    case EmployeeType::ShopShelver: return isHired ? TapToFireShopShelver : HireAShopShelver;
    case EmployeeType::StorageShelver: return isHired ? TapToFireStorageShelver : HireAStorageShelver;
    case EmployeeType::Cleaner: return isHired ? TapToFireCleaner : HireACleaner;
    case EmployeeType::ShopAssistant: break;
    }
    return None;
}
}
