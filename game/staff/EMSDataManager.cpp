#include "game/staff/EMSDataManager.h"
#include "engine/core/NotBuilt.h"

namespace Marrowby
{
void EMSDataManager::UpdateEmployeesUnlockLevel(int, int, int) { NOT_BUILT("unlock levels of staff"); }
}
