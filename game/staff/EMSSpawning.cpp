/*
 * Brings employees into the game from their saved records, and finds or drops them again by
 * record. Records that aren't Fired enter through SpawnSavedEmployees, Fired ones as candidates
 * through the street check, and both end in SpawnEmployee. That method reads the record's state to
 * choose its path, so the state has to be settled before the call.
 */
#include "game/customers/AIManager.h"
#include "game/economy/StoreDay.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/staff/EMS.h"
#include "game/staff/EMSDataManager.h"
#include "game/staff/agents/EmployeeBase.h"

namespace Marrowby
{
void EMS::SpawnSavedEmployees()
{
    for (const Record& data : EMSDataManager::Get().employeesPlayerData)
    {
        EmployeeCommonState& state = data->employeeCommonState;
        if (state == EmployeeCommonState::Fired) continue;
        // The state is a reference into the record, so this changes the record itself. OnStrike
        // survives only with central hiring; in the street a striker becomes HiredPrev like the
        // rest.
        const bool staysOnStrike = state == EmployeeCommonState::OnStrike && HiresCentrally();
        if (!staysOnStrike) state = EmployeeCommonState::HiredPrev;
        SpawnEmployee(data);
    }
}

void EMS::SpawnEmployee(const Record& data)
{
    // Leaves before isSpawned is set and before anything joins the list.
    if (!HiresCentrally() && !HasWorkFor(data->employeeType))
        return Engine::Log::Info("Not spawning {} willingly.", data->employeeType);
    const bool isCandidate = data->employeeCommonState == EmployeeCommonState::Fired;
    // A candidate gets a new random name at each spawn, before the employee is created from the
    // record.
    if (isCandidate) data->name = AIManager::GetRandomFullName(data->gender);
    data->isSpawned = true;
    EmployeeBase* employee = _employees.emplace_back(CreateEmployee(data)).Get();
    employee->UpdateStats();
    isCandidate ? employee->GoToHiringSpot() : employee->Hire();
}

void EMS::CheckStreetHiringEmployeeSpawning()
{
    constexpr float kFewestMinutes = 5;
    constexpr double kRetrySeconds = 5;
    if (HiresCentrally()) return Engine::Log::Error("Experience type: {} is not supported", experienceType);
    // With 4.9 minutes left the check is put off by 5 seconds, with exactly 5 it goes ahead. Once
    // it goes ahead, it doesn't schedule itself again.
    if (StoreDay::RemainingDayTime() < kFewestMinutes || StoreDay::dayEnded)
        return Delay("CheckStreetHiringEmployeeSpawning", kRetrySeconds, [this] { CheckStreetHiringEmployeeSpawning(); });
    for (const EmployeeType type : Engine::ValuesOf<EmployeeType>())
    {
        if (!GetEmployeeLicenseStatus(type)) continue;
        const Record data = EMSDataManager::Get().GetEmployeePlayerData(type, 0);
        // Only the record at index 0 of a type is looked at, and isSpawned keeps a waiting
        // candidate from being spawned twice.
        if (data && !data->isSpawned && data->employeeCommonState == EmployeeCommonState::Fired) SpawnEmployee(data);
    }
}

EmployeeBase* EMS::GetEmployee(const Record& data) const
{
    const auto found = std::ranges::find(_employees, data, [](const auto& employee) { return employee->Data(); });
    return found == _employees.end() ? nullptr : found->Get();
}

void EMS::RemoveEmployee(const Record& data)
{
    std::erase_if(_employees, [&](const auto& employee) { return employee->Data() == data; });
}
}
