#include "game/economy/UnlockingManager.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Prefs.h"

namespace Marrowby
{
namespace
{
constexpr int kFormerTipJarLevel = 2; // who is past it keeps the jars, whatever the table says now
}

void UnlockingManager::Start()
{
    TipJarManager& jars = TipJarManager::Get();
    const int level = GetMechanicUnlockLevel(MechanicsType::TipJar);
    if (level == 0 || jars.IsUnlocked()) return;
    jars.tipJarUnlockAtLevel = level;
    if (level == kFormerTipJarLevel || Prefs::UserLevel() < kFormerTipJarLevel) return;
    jars.tipJarUnlockAtLevel = kFormerTipJarLevel;
    jars.UnlockTipJars(kFormerTipJarLevel);
}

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
    if (found == racks.end() || found->level == 0) return std::nullopt;
    return found->level;
}
}
