#pragma once
#include "game/staff/StaffParts.h"

namespace Marrowby
{
struct EmployeePlayerData;

/// An employee's two stats as rows of pictures, with what the next level adds if that is asked for.
std::vector<Engine::Node> StatRowsOf(const EmployeePlayerData& data, bool showsNextLevel);
}
