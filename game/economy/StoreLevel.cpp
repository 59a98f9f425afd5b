#include "game/economy/StoreLevel.h"
#include "engine/storage/Preferences.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/StaticDataManager.h"

namespace Marrowby
{
namespace
{
constexpr int kLastLevel = 50;
constexpr const char* kCelebratedLevel = "CelebratedLevel";

LevelReached FindLevel(const ShopDataManager& economy)
{
    // After a cloud restore the experience still counts by the table that it was earned with.
    if (StaticDataManager::SceneIsReloaded && Prefs::ServerFetchedUserLevel() != Prefs::UserLevel())
        return economy.UpdateShopLevelAndXp(Engine::Preferences::GetInt("currentEconomySOFile"));
    const LevelReached reached = economy.UpdateShopLevelAndXp();
    if (reached.level != kLastLevel - 1 || Prefs::UserLevel() != kLastLevel) return reached;
    // The last level needs more than it once did: who has it keeps it.
    const XpRange last = economy.GetShopLevelWiseXp(kLastLevel);
    Prefs::SetUserXp(last.min);
    return {kLastLevel, last};
}

void Unlock(int level)
{
    ShopDataManager& economy = ShopDataManager::Get();
    if (!economy.GetLicensePurchased(level).empty())
    {
        economy.UpdateEnergyToCashMultiplier(); // dearer products: energy is worth more
        Prefs::SetNewLicenseAvailable(true);
    }
    if (economy.GetShopExpansionPurchased(level)) Prefs::SetNewExpansionAvailable(true);
}
}

int StoreLevel::CelebratedLevel() { return Prefs::Read(kCelebratedLevel, Prefs::UserLevel()); }
void StoreLevel::SetCelebratedLevel(int level) { Prefs::Write(kCelebratedLevel, level); }

LevelReached StoreLevel::TakeLevel()
{
    const LevelReached reached = FindLevel(ShopDataManager::Get());
    const int before = Prefs::UserLevel();
    if (reached.level == before) return reached;
    SetCelebratedLevel(std::min(CelebratedLevel(), reached.level)); // before the level: it stands in while there is none
    Prefs::SetUserLevel(reached.level);
    for (int level = before + 1; level <= reached.level; ++level)
    {
        Unlock(level);
        onLevelReached.Raise(level);
    }
    return reached;
}
}
