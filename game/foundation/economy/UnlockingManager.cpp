/*
 * Answers questions about unlock levels with fixed results after reporting NOT_BUILT.
 */
#include "game/foundation/economy/UnlockingManager.h"
#include "engine/core/NotBuilt.h"

namespace Marrowby
{
int UnlockingManager::GetMechanicUnlockLevel(MechanicsType) const { NOT_BUILT("levels that unlock"); return 0; }
// Empty, not 0: callers must check before reading a level.
std::optional<int> UnlockingManager::CanUseFurnitureBaseUnlockLevel(RackType) const { NOT_BUILT("levels that unlock"); return {}; }
}
