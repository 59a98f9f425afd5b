#pragma once
#include "game/foundation/saves/EmployeePlayerData.h"
#include "tests/customers/Aisles.h"
#include "tests/staff/Staff.h"

namespace Marrowby
{
/// A store that hires at the computer, and whose customers neither nap nor phone.
class AtWorkTest : StaffTables, public AislesTest
{
protected:
    AtWorkTest() { Customers().enableInteractions = false; }

    /// Hired, and settled down at the workplace.
    EmployeeBase& Working(EmployeeType type, int level = 0)
    {
        EmployeeBase& employee = Hire(type, level);
        EXPECT_TRUE(world.AdvanceUntil([&] { return employee.Data()->employeeCommonState == EmployeeCommonState::Working; }, 40));
        return employee;
    }
    static float Between(const EmployeeBase& who, const glm::vec3& place) { return glm::distance(who.Owner()->Position(), place); }
};
}
