/*
 * Manages the product licences: which are purchased or within reach, which items belong to them,
 * and how saved marks return to the table. Licenses() gives the list in use, either licenses or
 * oldLicenses, and position 0 is the season's licence, which has its own switch and stays out of
 * the save. Saved marks therefore sit one place lower than in the table. The energy-to-cash
 * multiplier is also derived here, from the levels of the licences rather than from their purchase
 * marks.
 */
#include "engine/core/Numbers.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/TableEntry.h"

namespace Marrowby
{
namespace
{
/// Positions of the matching licences; the first, which is the season's, is never among them.
template <class F> std::vector<int> LicencesThat(const std::vector<ProductLicense>& licences, F&& fit)
{
    std::vector<int> indexes;
    for (size_t i = 1; i < licences.size(); ++i) if (fit(licences[i])) indexes.push_back(int(i));
    return indexes;
}

bool IsUnlocked(const ProductLicense& licence) { return licence.level <= Prefs::UserLevel(); }
}

const ProductLicense& ShopDataManager::GetProductLicense(int index) const
{
    return EntryOf(mainShopDataSo.shop.Licenses(), index, "licence");
}
// The season's licence at position 0 is counted too, so the result is the upper limit for the
// index of GetProductLicense.
int ShopDataManager::GetItemLicenseCount() const { return int(mainShopDataSo.shop.Licenses().size()); }
bool ShopDataManager::GetItemLicensePurchased(int licenseNo) const { return GetProductLicense(licenseNo).purchased; }

void ShopDataManager::ProductLicensePurchased(int index)
{
    EntryOf(mainShopDataSo.shop.Licenses(), index, "licence").purchased = true;
    SaveData();
}

bool ShopDataManager::IsProductLicensePurchased(int index) const
{
    // Searches oldLicenses whichever list is in use, and matches the argument with a licence's
    // level, not with its position. No match gives false.
    const std::vector<ProductLicense>& licences = mainShopDataSo.shop.oldLicenses;
    const auto found = std::ranges::find(licences, index, &ProductLicense::level);
    return found != licences.end() && found->purchased;
}

// One licence isn't enough, because RestoreLicenses gives the player licence 1 anyway. The result
// is true once a second one, besides the season's, is owned.
bool ShopDataManager::GetProductLicensePurchased() const { return GetPurchasedLicenses().size() > 1; }

std::vector<int> ShopDataManager::GetPurchasedLicenses() const
{
    return LicencesThat(mainShopDataSo.shop.Licenses(), [](const ProductLicense& l) { return l.purchased; });
}

std::vector<int> ShopDataManager::GetPurchasedAndUnlockedLicenses() const
{
    return LicencesThat(mainShopDataSo.shop.Licenses(), [](const ProductLicense& l) { return l.purchased || IsUnlocked(l); });
}

std::vector<int> ShopDataManager::GetPurchasedAndUnlockableLicenses() const
{
    return LicencesThat(mainShopDataSo.shop.Licenses(), [](const ProductLicense& l) {
        return l.purchased || (IsUnlocked(l) && Purse::CanAfford(l.price)); });
}

std::vector<ItemType> ShopDataManager::GetLicenseItems(int licenseIndex) const
{
    const std::vector<Item>& items = _itemsDataSo.items;
    const auto isOf = [&](const Item& item) { return item.License() == licenseIndex; };
    // Takes just the first unbroken run of items with this licence. If the items' licences are 3,
    // 3, 4, 3, asking for 3 finds the first two. Deactivated items don't end the run, they are
    // merely left out below.
    const auto first = std::ranges::find_if(items, isOf), last = std::find_if_not(first, items.end(), isOf);
    std::vector<ItemType> types;
    for (auto item = first; item != last; ++item) if (!item->deactivated) types.push_back(item->itemType);
    return types;
}

std::vector<ItemType> ShopDataManager::GetAllItemsFromLicense(int licenseIndex) const
{
    std::vector<ItemType> types;
    // Unlike GetLicenseItems, this goes through the whole table, so items of the licence may lie
    // apart.
    for (const Item& item : _itemsDataSo.items) if (item.License() == licenseIndex && !item.deactivated) types.push_back(item.itemType);
    return types;
}

std::vector<ItemType> ShopDataManager::GetItemLicenseItemTypes(int licenseNo) const
{
    std::vector<ItemType> types;
    // Deactivated items are included here, in contrast to the two methods above.
    for (const Item& item : _itemsDataSo.items) if (item.License() == licenseNo) types.push_back(item.itemType);
    return types;
}

uint8_t ShopDataManager::GetProductLicenseIndex(ItemType itemType) const
{
    const Item& item = GetItem(itemType);
    // The item handed back is checked to be of the type asked for. If it isn't, the result is 0.
    return item.itemType == itemType ? item.License() : 0;
}

Item ShopDataManager::GetRandomItemFromAllLicenses() const
{
    std::vector<const Item*> forSale;
    // Items with license 0 and deactivated ones can't be drawn. The pointers refer to the table
    // and are used just within this call; the caller gets a copy.
    for (const Item& item : _itemsDataSo.items) if (item.license != 0 && !item.deactivated) forSale.push_back(&item);
    const Item* item = GetRandomElement(forSale);
    return item ? *item : Item{};
}

void ShopDataManager::ActivateSeasonPassProductLicense()
{
    std::vector<ProductLicense>& licences = mainShopDataSo.shop.Licenses();
    // The first entry counts as the season's only if its level is 0; other lists stay untouched.
    // No save is asked for, since GetShopDataToSave drops this entry's mark.
    if (!licences.empty() && licences[0].level == 0) licences[0].purchased = true;
}

void ShopDataManager::DeActivateSeasonPassProductLicense()
{
    std::vector<ProductLicense>& licences = mainShopDataSo.shop.Licenses();
    if (!licences.empty() && licences[0].level == 0) licences[0].purchased = false;
}

float ShopDataManager::CalculateEnergyToCashValue() const
{
    float value = 1;
    int previous = 1; // a licence of the first level adds nothing
    const ShopData& shop = mainShopDataSo.shop;
    const std::vector<ProductLicense>& licences = shop.Licenses();
    // Stops at the first locked licence, so the list must be in ascending order of level for later
    // ones to count.
    for (size_t i = 1; i < licences.size() && IsUnlocked(licences[i]); ++i)
    {
        // The value grows once per new level, not once per licence. With licences of levels 1, 1,
        // 2, 2, 3 from position 1 on, a player at level 3 and a parameter of 1.1, it is multiplied
        // twice and gives 1.21.
        if (licences[i].level != previous) value *= i < ShopData::kFirstLateLicence ? shop.inflationParameter : shop.lateInflationParameter;
        previous = licences[i].level;
    }
    return value;
}

void ShopDataManager::UpdateEnergyToCashMultiplier()
{
    ShopData& shop = mainShopDataSo.shop;
    shop.energyToCash = CalculateEnergyToCashValue();
    Engine::Log::Info("Multiplier Updated and the value is {}", shop.energyToCash);
    SaveData();
}

void ShopDataManager::RestoreLicenses(const std::vector<bool>& saved)
{
    // Depends on the player's level and not on the purchase marks, so it can be worked out before
    // those are restored, and even when the save has none. A result of 0 is replaced by 1 to keep
    // the multiplier from wiping out what it is applied to.
    const float energyToCash = CalculateEnergyToCashValue();
    mainShopDataSo.shop.energyToCash = energyToCash == 0 ? 1 : energyToCash;

    std::vector<ProductLicense>& licences = mainShopDataSo.shop.Licenses();
    if (saved.empty()) return;
    const ShopData& shop = mainShopDataSo.shop;
    // Comparing addresses tells which of the two lists is in use; this is the size of the other
    // one. A save is recognised as the other economy's by its size alone, so two lists of equal
    // size can't be told apart.
    const size_t otherCount = (&licences == &shop.licenses ? shop.oldLicenses : shop.licenses).size();
    if (saved.size() != licences.size() && saved.size() == otherCount) // of the other economy
    {
        ProductLicenseDataMigration(saved);
        _localData.licenses.resize(licences.size()); // the marks of the other list don't continue this one's
        return;
    }
    // Mark i - 1 belongs to licence i. A save of 5 marks for 5 licences fills positions 1 to 4,
    // and the fifth mark is the padding added when saving.
    for (size_t i = 1; i < std::min(licences.size(), saved.size() + 1); ++i) licences[i].purchased = saved[i - 1];
    // The first regular licence belongs to the player whatever the save says.
    if (licences.size() > 1) licences[1].purchased = true;
}

void ShopDataManager::ProductLicenseDataMigration(const std::vector<bool>& licensesFetched)
{
    // The player keeps the same share of the licences, in tenths, but at least the first.
    std::vector<ProductLicense>& licences = mainShopDataSo.shop.Licenses();
    Engine::Log::Info("Economy-phase-2: ShopDataManager oldLicenseCount is {}", licensesFetched.size());
    const auto firstMissing = std::ranges::find(licensesFetched, false);
    // Counts the marks up to the first gap, plus one for the season's licence, which the save
    // leaves out. With 12 marks of which the first 4 are set, owned is 5, the share about 0.417
    // and the rounded share 0.4. A new list of 30 licences then gives a count of 12.
    const int owned = 1 + int(firstMissing - licensesFetched.begin());
    const float share = float(owned) / float(std::max<size_t>(licensesFetched.size(), 1));
    const float rounded = float(Engine::RoundHalfToEven(share * 10) / 10);
    int count = int(Engine::RoundHalfToEven(rounded * float(licences.size())));
    // At least 2, because position 0 is the season's and the player must keep the first regular
    // licence.
    count = count <= 1 ? 2 : count;
    Engine::Log::Info("Economy-phase-2: ShopDataManager  Old fraction: {} Rounded: {} Previous unlocked count: {} New unlocked count: {}",
                      share, rounded, owned, count);
    // Rewrites the whole list: positions below count become purchased, the rest lose their mark.
    for (size_t i = 0; i < licences.size(); ++i) licences[i].purchased = int(i) < count;
}
}
