/*
 * Stands in for the manager's level, expansion, licence and service calls. Each body reports
 * through NOT_BUILT, changes no state and, where a result is due, returns a neutral one.
 */
#include "engine/core/NotBuilt.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/economy/ShopDataManager.h"

// What others already call. Each goes when the real one comes.
namespace Marrowby
{
// This and the maximum are both 0, so a caller that divides by the width of the range must allow
// for zero.
int ShopDataManager::GetShopLevelWiseMinXp(int) const { NOT_BUILT("the levels of the store"); return 0; }
int ShopDataManager::GetShopLevelWiseMaxXp(int) const { NOT_BUILT("the levels of the store"); return 0; }
// Hands back the stored level, 1 if none was written, so the level never rises here.
ShopDataManager::LevelReached ShopDataManager::UpdateShopLevelAndXp() const { NOT_BUILT("the levels of the store"); return {.level = Prefs::UserLevel()}; }
int ShopDataManager::GetTotalShopExpansionPurchased() const { NOT_BUILT("bought expansions"); return 0; }
int ShopDataManager::GetTotalStorageExpansionPurchased() const { NOT_BUILT("bought expansions"); return 0; }
int ShopDataManager::GetTotalCashCounterUpgradePurchased() const { NOT_BUILT("bought expansions"); return 0; }
void ShopDataManager::ActivateSeasonPassProductLicense() { NOT_BUILT("the season's licence"); }
void ShopDataManager::DeActivateSeasonPassProductLicense() { NOT_BUILT("the season's licence"); }
bool ShopDataManager::GetCustomizationPurchased() const { NOT_BUILT("bought services"); return false; }
void ShopDataManager::ServicesLicensePurchased(int) { NOT_BUILT("bought services"); }
void ShopDataManager::UpdateServiceBuyEnergyRequired(int, int) { NOT_BUILT("prices of services"); }
}
