/*
 * Turns experience into a store level, saves it, and then unlocks and announces each level gained.
 * TakeLevel is the way in and changes nothing further if the level is the same.
 */
#include "game/economy/StoreLevel.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StorePrefs.h"

namespace Marrowby
{
namespace
{
constexpr const char* kCelebratedLevel = "CelebratedLevel";

/// A level that was reached is never lost.
LevelReached FindLevel(const ShopDataManager& economy)
{
    const LevelReached reached = economy.UpdateShopLevelAndXp();
    const int kept = std::min(Prefs::UserLevel(), economy.GetShopMaxLevel());
    if (reached.level >= kept) return reached;
    // Experience is lifted to match the kept level: if the save says 7 and experience only reaches
    // 5, it becomes the minimum of level 7.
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
    ShopDataManager::Get().StoreLevelBar();
    // Going from 4 to 6 unlocks and announces 5, then 6; the saved level is already 6 for both. If
    // a lower maximum has reduced the level, the loop doesn't run.
    for (int level = before + 1; level <= reached.level; ++level)
    {
        Unlock(level);
        onLevelReached.Raise(level);
    }
    return reached;
}
}
