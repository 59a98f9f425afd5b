#include "game/economy/StoreLevel.h"
#include "engine/storage/Preferences.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/StaticDataManager.h"

namespace Marrowby
{
namespace
{
constexpr int kFirstDearerLevel = 24; // from here on, levels need more experience than in older saves: players keep theirs
constexpr const char* kCelebratedLevel = "CelebratedLevel";

LevelReached FindLevel(const ShopDataManager& economy)
{
    // After a cloud restore the experience still counts by the table that it was earned with.
    if (StaticDataManager::SceneIsReloaded && Prefs::ServerFetchedUserLevel() != Prefs::UserLevel())
        return economy.UpdateShopLevelAndXp(Engine::Preferences::GetInt("currentEconomySOFile"));
    const LevelReached reached = economy.UpdateShopLevelAndXp();
    const int kept = Prefs::UserLevel();
    if (reached.level >= kept || kept < kFirstDearerLevel) return reached;
    const XpRange range = economy.GetShopLevelWiseXp(kept);
    Prefs::SetUserXp(range.min);
    return {kept, range};
}

void Unlock(int level)
{
    ShopDataManager& economy = ShopDataManager::Get();
    if (!economy.GetLicensePurchased(level).empty())
    {
        economy.UpdateEnergyToCashMultiplier(); // products cost more, so energy is worth more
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
    SetCelebratedLevel(std::min(CelebratedLevel(), reached.level)); // before the level, which stands in for an unset one
    Prefs::SetUserLevel(reached.level);
    for (int level = before + 1; level <= reached.level; ++level)
    {
        Unlock(level);
        onLevelReached.Raise(level);
    }
    return reached;
}
}
