#include "game/foundation/economy/ShopDataManager.h"
#include "engine/core/NotBuilt.h"

namespace Marrowby
{
void ShopDataManager::OnAwake() {}
void ShopDataManager::UpdateServiceBuyEnergyRequired(int, int) { NOT_BUILT("prices of services"); }
}
