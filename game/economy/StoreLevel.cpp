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
}

LevelReached StoreLevel::TakeLevel()
{
    const LevelReached reached = FindLevel(ShopDataManager::Get());
    Prefs::SetUserLevel(reached.level);
    return reached;
}
}
