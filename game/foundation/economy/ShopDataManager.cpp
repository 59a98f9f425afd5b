/*
 * Gives the manager an awake step that does nothing.
 */
#include "game/foundation/economy/ShopDataManager.h"

namespace Marrowby
{
void ShopDataManager::OnAwake() {}
}
