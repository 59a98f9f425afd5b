/*
 * Writes level and hours into an employee's record before hiring him with it, so the hire starts
 * from both.
 */
#include "tests/staff/Staff.h"
#include "game/foundation/saves/EmployeePlayerData.h"

namespace Marrowby
{
EmployeeBase& Hire(EmployeeType type, int level)
{
    const EMS::Record data = RecordOf(type);
    data->statsLevel = level;
    data->streetExpWorkingHours = 12;
    data->remainingWorkMins = 12 * 60;
    EMS::Get().HireNewEmployee(data);
    return *EmployeeOf(type);
}
}
