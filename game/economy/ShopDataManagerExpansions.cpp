/*
 * Keeps the purchase marks of three step lists in mainShopDataSo.shop: shop expansions, storage
 * expansions and cash counter upgrades. A purchase sets the mark through EntryOf and then calls
 * SaveData. The queries read those same marks, and RestoreExpansions puts loaded ones back without
 * asking for a save.
 */
#include "game/economy/ShopDataManager.h"
#include "game/foundation/types/TableEntry.h"

namespace Marrowby
{
namespace
{
// Counts the purchased steps before the first gap, so marks of true, true, false, true give 2, not
// 3. A list without a gap gives its size, an empty one 0.
int CountFromFirst(const std::vector<License>& steps) { return int(std::ranges::find(steps, false, &License::purchased) - steps.begin()); }

bool IsPurchased(const std::vector<License>& steps, int index)
{
    // An index outside the list, negative ones included, counts as not purchased instead of going
    // through EntryOf.
    return index >= 0 && size_t(index) < steps.size() && steps[size_t(index)].purchased;
}

void Restore(const std::vector<bool>& saved, std::vector<License>& steps)
{
    // Stops at the shorter list: steps the save doesn't know keep the mark they have, and surplus
    // saved marks are ignored here.
    for (size_t i = 0; i < std::min(saved.size(), steps.size()); ++i) steps[i].purchased = saved[i];
}
}

void ShopDataManager::ShopExpansionPurchased(int index)
{
    EntryOf(mainShopDataSo.shop.expansions, index, "expansion").purchased = true;
    SaveData();
}

void ShopDataManager::StorageExpansionPurchased(int index)
{
    EntryOf(mainShopDataSo.shop.storage, index, "storage expansion").purchased = true;
    SaveData();
}

void ShopDataManager::CashCounterUpgradePurchased(int index)
{
    EntryOf(mainShopDataSo.shop.cashCounter, index, "counter upgrade").purchased = true;
    SaveData();
}

const License& ShopDataManager::GetShopExpansion(int index) const { return EntryOf(mainShopDataSo.shop.expansions, index, "expansion"); }
const License& ShopDataManager::GetStorageExpansion(int index) const
{
    return EntryOf(mainShopDataSo.shop.storage, index, "storage expansion");
}
const License& ShopDataManager::GetCashCounterUpgrade(int index) const
{
    return EntryOf(mainShopDataSo.shop.cashCounter, index, "counter upgrade");
}

bool ShopDataManager::IsShopExpansionPurchased(int index) const { return IsPurchased(mainShopDataSo.shop.expansions, index); }
bool ShopDataManager::IsStorageExpansionPurchased(int index) const { return IsPurchased(mainShopDataSo.shop.storage, index); }
bool ShopDataManager::IsCashCounterUpgradePurchased(int index) const { return IsPurchased(mainShopDataSo.shop.cashCounter, index); }

int ShopDataManager::GetTotalShopExpansionPurchased() const { return CountFromFirst(mainShopDataSo.shop.expansions); }
int ShopDataManager::GetTotalStorageExpansionPurchased() const { return CountFromFirst(mainShopDataSo.shop.storage); }
int ShopDataManager::GetTotalCashCounterUpgradePurchased() const { return CountFromFirst(mainShopDataSo.shop.cashCounter); }

void ShopDataManager::RestoreExpansions(const ShopSaveData& saved)
{
    Restore(saved.expends, mainShopDataSo.shop.expansions);
    Restore(saved.storages, mainShopDataSo.shop.storage);
    Restore(saved.cashCounters, mainShopDataSo.shop.cashCounter);
}
}
