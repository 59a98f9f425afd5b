/*
 * Looks up unlock levels in the shop's current tables at each call, so changes to the tables take
 * effect at once. It keeps no state.
 */
#include "game/economy/UnlockingManager.h"
#include "game/economy/ShopDataManager.h"

namespace Marrowby
{
int UnlockingManager::GetMechanicUnlockLevel(MechanicsType mechanicsType) const
{
    const std::vector<MechanicsWrapper>& mechanics = ShopDataManager::Get().mainShopDataSo.shop.mechanics;
    const auto found = std::ranges::find(mechanics, mechanicsType, &MechanicsWrapper::mechanicType);
    return found == mechanics.end() ? 0 : found->level;
}

std::optional<int> UnlockingManager::CanUseFurnitureBaseUnlockLevel(RackType rackType) const
{
    const std::vector<FurnitureWrapper>& racks = ShopDataManager::Get().mainShopDataSo.shop.furnituresBase;
    const auto found = std::ranges::find(racks, rackType, &FurnitureWrapper::furnitureType);
    // A rack listed with level 0 counts the same as one that isn't listed, so a returned level is
    // never 0.
    if (found == racks.end() || found->level == 0) return std::nullopt;
    return found->level;
}
}
