/*
 * Reports through NOT_BUILT that service prices can't be changed; both arguments are ignored.
 */
#include "game/foundation/ShopDataManager.h"
#include "engine/core/NotBuilt.h"

namespace Marrowby
{
void ShopDataManager::UpdateServiceBuyEnergyRequired(int, int) { NOT_BUILT("prices of services"); }
}
