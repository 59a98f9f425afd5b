/*
 * Writes a fetched level progression over the live shop tables, in a routine that first waits
 * until the shop data is loaded.
 */
#include "game/economy/JsonTestEconomy.h"
#include "game/economy/LevelProgressionData.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/StaticDataManager.h"

namespace Marrowby
{
void JsonTestEconomy::InitializeWithFetchedValues(const LevelProgressionData& levelProgressionData)
{
    StartRoutine(Apply(levelProgressionData));
}

// Takes its data by value, because the caller's object may be gone by the time the routine
// resumes.
Engine::Routine JsonTestEconomy::Apply(LevelProgressionData data)
{
    co_await Engine::Seconds(1);
    co_await Engine::Until([] { return bool(StaticDataManager::shopDatalLoaded); }); // loading puts the shipped tables back
    ApplyLevelProgression(data, ShopDataManager::Get().mainShopDataSo.shop);
    ShopDataManager::Get().KeepExperience();
    co_await Engine::Seconds(1);
    ShopDataManager::Get().UpdateShopDataToUI();
}
}
