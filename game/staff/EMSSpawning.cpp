#include "engine/core/NotBuilt.h"
#include "game/staff/EMS.h"

namespace Marrowby
{
void EMS::HireNewEmployee(const Record&) { NOT_BUILT("employees who walk about"); }
void EMS::FireEmployee(const Record&) { NOT_BUILT("employees who walk about"); }
void EMS::DismissAtOnce(const Record&) { NOT_BUILT("employees who walk about"); }
void EMS::InitiateEmployeeStrike(const Record&, bool) { NOT_BUILT("employees who walk about"); }
void EMS::StatsUpgraded(const Record&) { NOT_BUILT("employees who walk about"); }
bool EMS::CanUpgradeAnEmployee() const { NOT_BUILT("employees who walk about"); return false; }
EmployeeBase* EMS::GetEmployee(const Record&) const { NOT_BUILT("employees who walk about"); return nullptr; }
void EMS::RemoveEmployee(const Record&) { NOT_BUILT("employees who walk about"); }
void EMS::CheckStreetHiringEmployeeSpawning() { NOT_BUILT("employees who walk about"); }
void EMS::CountContractsDown() { NOT_BUILT("employees who walk about"); }
void EMS::SpawnSavedEmployees() { NOT_BUILT("employees who walk about"); }
}
