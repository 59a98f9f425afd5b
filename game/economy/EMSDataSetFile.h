#pragma once
#include "game/economy/EmployeeStats.h"
#include <array>

namespace Marrowby
{
/// The table of one kind of staff: an entry for each place that can be filled.
using StaffDataSO = std::vector<EmployeeStats>;

/// The staff's tables that belong to one set of the economy's tables.
struct EMSDataSetFile
{
    std::string csvFile; ///< in the folder `content`
    std::array<StaffDataSO, Engine::kCountOf<EmployeeType>> tables = {};

    StaffDataSO& GetSO(EmployeeType type) { return tables.at(size_t(type)); }
};
}
