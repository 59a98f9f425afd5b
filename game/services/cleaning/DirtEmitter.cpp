/*
 * Decides by chance whether one more piece of dirt may appear, under a limit that grows with the
 * store's expansions.
 */
#include "game/services/cleaning/DirtEmitter.h"
#include "engine/core/Random.h"
#include "game/economy/ShopDataManager.h"

namespace Marrowby
{
bool RollForDirt(float probability, int count, const DirtLimits& limits)
{
    constexpr int kExpansionsOfMax = 11;
    const int expansions = std::min(ShopDataManager::Get().GetTotalShopExpansionPurchased(), kExpansionsOfMax);
    // Litter with 5 expansions: 10 + 10 * 5 / 11 = 14, rounded down.
    const int most = limits.min + (limits.max - limits.min) * expansions / kExpansionsOfMax;
    return probability * 100 > float(Engine::Random::Int(0, 100)) && count < most;
}
}
