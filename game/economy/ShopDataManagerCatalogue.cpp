/*
 * Answers look-ups in the product catalogue, the fixtures and the staff tables, and changes their
 * entries in place. Searches by type go through FindIndex, and each caller decides what a miss
 * means: the first entry, an empty copy or -1. Access by position goes through EntryOf. Returned
 * references and pointers lead into the live tables, so they show later changes and hold only
 * while the lists aren't resized. Of the operations that change something, only UpdateItem asks
 * for a save itself.
 */
#include "game/economy/EMSDataSetFile.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/ABTestData.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/foundation/types/TableEntry.h"

namespace Marrowby
{
namespace
{
/// Position of the first match, -1 if there is none.
template <class Table, class F> int FindIndex(const Table& table, F&& fits)
{
    const auto found = std::ranges::find_if(table, fits);
    return found == table.end() ? -1 : int(found - table.begin());
}

// Returns a copy, since an empty entry has no place in the table to refer to. Changes to the
// result therefore don't reach the table.
template <class Table, class F> auto FindOrEmpty(const Table& table, F&& fits)
{
    const int index = FindIndex(table, fits);
    return index < 0 ? typename Table::value_type{} : table[size_t(index)];
}

auto IsRack(RackType rackType, VariationType variationType, DesignType designType)
{
    // There is one kind of freezer, whatever variation is asked for.
    return [=](const Furniture& f)
    { return f.rackType == rackType && f.designType == designType && (rackType == RackType::Freezer || f.variationType == variationType); };
}

// Leaves the design out, so of several designs with this type and variation the first in the table
// is found.
auto IsRack(RackType rackType, VariationType variationType)
{
    return [=](const Furniture& f) { return f.rackType == rackType && f.variationType == variationType; };
}
}

// Products

std::vector<Item*> ShopDataManager::EntriesOf(ItemType itemType)
{
    // The pointers lead into the catalogue itself, so writing through them changes it. They are
    // meant for immediate use: adding or removing products would invalidate them.
    std::vector<Item*> entries;
    for (Item& item : _itemsDataSo.items) if (item.itemType == itemType) entries.push_back(&item);
    return entries;
}

const Item& ShopDataManager::GetItem(ItemType itemType) const
{
    // A miss gives -1, which max turns into position 0. Callers that must tell an unknown product
    // from the first one have to compare the itemType of the result.
    const int index = FindIndex(_itemsDataSo.items, [&](const Item& item) { return item.itemType == itemType; });
    return EntryOf(_itemsDataSo.items, std::max(index, 0), "product");
}

void ShopDataManager::UpdateItem(ItemType itemType, const Item& item)
{
    const Item changed = item; // it may refer into the catalogue
    // GetItem reads only the first entry, but duplicates are changed too, so that code walking
    // through Items() sees the same values. An unknown type changes nothing, though a save is
    // still requested.
    for (Item* entry : EntriesOf(itemType)) *entry = changed;
    SaveData();
}

void ShopDataManager::UpdateItemData(int index, const Item& item)
{
    // Copied field by field, because assigning the whole item would also replace the player's
    // level, sales and shelf price. As itemType is among the fields, the place may hold another
    // product afterwards, and a search for the former type no longer finds it here.
    Item& entry = EntryOf(_itemsDataSo.items, index, "product");
    entry.icon = item.icon;
    entry.name = item.name;
    entry.model = item.model;
    entry.itemType = item.itemType;
    entry.rackType = item.rackType;
    entry.storageType = item.storageType;
    entry.unitPrice = item.unitPrice;
    entry.marketPrice = item.marketPrice;
    entry.oldUnitPrice = item.oldUnitPrice;
    entry.oldMarketPrice = item.oldMarketPrice;
    entry.profitLevels = item.profitLevels;
    entry.costLevels = item.costLevels;
    entry.salePriceLevels = item.salePriceLevels;
    entry.unitCount = item.unitCount;
    entry.SetLicense(item.License());
    entry.deactivated = item.deactivated;
}

void ShopDataManager::TakeSeasonProducts(SeasonNameType seasonName)
{
    constexpr SeasonNameType kFallbackSeason = SeasonNameType::ChineseNewYear25;
    // None stands for no season in particular and gets the fallback, so the places are filled then
    // too.
    const SeasonProductData* season = GetSeasonProductSO(seasonName == SeasonNameType::None ? kFallbackSeason : seasonName);
    // A season without an entry leaves the catalogue as it was, and listeners hear nothing.
    if (!season) return;
    // A season with 3 products takes over places 0, 1 and 2. The source lies in the list of
    // seasons, not among the items being written, so nothing is overwritten before it is read.
    for (size_t place = 0; place < season->items.size(); ++place) UpdateItemData(int(place), season->items[place]);
    onSeasonProducts.Raise();
}

const SeasonProductData* ShopDataManager::GetSeasonProductSO(SeasonNameType season) const
{
    // The pointer leads into the list of seasons and belongs to the catalogue; callers must not
    // delete it.
    const auto found = std::ranges::find(_itemsDataSo.seasons, season, &SeasonProductData::season);
    return found == _itemsDataSo.seasons.end() ? nullptr : &*found;
}

int ShopDataManager::GetItemCount() const { return int(_itemsDataSo.items.size()); }
// The fallback of GetItem applies here as well: for an unknown type this copies the model of the
// first product.
Engine::Object* ShopDataManager::GetItemTransform(ItemType itemType) const { return GetItem(itemType).model.Copy(); }

ItemType ShopDataManager::GetRandomItemType(RackType rackType) const
{
    std::vector<ItemType> types;
    for (const Item& item : _itemsDataSo.items)
    {
        // Products with licence 0 and withdrawn ones are left out. A product listed twice takes
        // two places in the draw.
        if (item.rackType == rackType && item.license != 0 && !item.deactivated) types.push_back(item.itemType);
    }
    // The list may be empty if no product fits the rack; it is passed on as it is.
    return GetRandomElement(types);
}

// Racks

const Furniture& ShopDataManager::GetRack(int index) const { return EntryOf(mainShopDataSo.shop.furnitures, index, "rack"); }

Furniture ShopDataManager::GetRack(RackType rackType, VariationType variationType, DesignType designType) const
{
    return FindOrEmpty(mainShopDataSo.shop.furnitures, IsRack(rackType, variationType, designType));
}

Furniture ShopDataManager::GetRack(RackType rackType, VariationType variationType) const
{
    return FindOrEmpty(mainShopDataSo.shop.furnitures, IsRack(rackType, variationType));
}

int ShopDataManager::GetRackIndex(RackType rackType, VariationType variationType, DesignType designType) const
{
    // A miss becomes 0, which is also the position of the first rack. Where the difference
    // matters, use GetItemIndex, which makes the same search and keeps the -1.
    return std::max(0, FindIndex(mainShopDataSo.shop.furnitures, IsRack(rackType, variationType, designType)));
}

int ShopDataManager::GetRackIndex(RackType rackType, VariationType variationType) const
{
    return std::max(0, FindIndex(mainShopDataSo.shop.furnitures, IsRack(rackType, variationType)));
}

int ShopDataManager::GetItemIndex(RackType rackType, VariationType variationType, DesignType designType) const
{
    return FindIndex(mainShopDataSo.shop.furnitures, IsRack(rackType, variationType, designType));
}

std::vector<int> ShopDataManager::GetIndexesOfRackType(RackType rackType) const
{
    std::vector<int> indexes;
    const std::vector<Furniture>& racks = mainShopDataSo.shop.furnitures;
    // Positions are those of the whole table, in rising order, and so fit GetRack(int). If the
    // type stands at places 2 and 5, the result is 2 and 5.
    for (size_t i = 0; i < racks.size(); ++i) if (racks[i].rackType == rackType) indexes.push_back(int(i));
    return indexes;
}

// Other fixtures

const CashCounterData& ShopDataManager::GetCashCounter(int index) const
{
    return EntryOf(mainShopDataSo.shop.cashCounters, index, "cash counter");
}

const CashCounterData& ShopDataManager::GetCashCounter(CashCounterType cashCounterType) const
{
    // For a type that isn't listed, -1 goes on to the look-up by position; no substitute is chosen
    // here.
    return GetCashCounter(
        FindIndex(mainShopDataSo.shop.cashCounters, [&](const CashCounterData& c) { return c.cashCounterType == cashCounterType; }));
}

void ShopDataManager::SetCashCounterData(int index, const CashCounterData& data)
{
    EntryOf(mainShopDataSo.shop.cashCounters, index, "cash counter") = data;
}

Decor ShopDataManager::GetDecor(DecorType decorType) const
{
    return FindOrEmpty(mainShopDataSo.shop.decors, [&](const Decor& d) { return d.decorType == decorType; });
}

void ShopDataManager::SetDecorModel(DecorType decorType, const Decor& decor)
{
    // Changes all entries of the type, while GetDecor returns the first. The copy is made before
    // the assignment, so the argument may itself refer to an entry of the table.
    for (Decor& entry : mainShopDataSo.shop.decors) if (entry.decorType == decorType) entry = Decor(decor);
}

ArcadeMachine ShopDataManager::GetArcadeMachine(ArcadeMachineType arcadeMachineType) const
{
    return FindOrEmpty(mainShopDataSo.shop.arcadeMachines,
                       [&](const ArcadeMachine& m) { return m.arcadeMachineType == arcadeMachineType; });
}

void ShopDataManager::SetArcadeMachineModel(ArcadeMachineType arcadeMachineType, const ArcadeMachine& arcadeMachine)
{
    // Works like SetDecorModel: all matching machines are replaced, and an unknown type changes
    // nothing.
    for (ArcadeMachine& entry : mainShopDataSo.shop.arcadeMachines)
        if (entry.arcadeMachineType == arcadeMachineType) entry = ArcadeMachine(arcadeMachine);
}

ElectronicStandFurniture ShopDataManager::GetElectronicStand(ElectronicEquipmentType electronicEquipmentType) const
{
    return FindOrEmpty(mainShopDataSo.shop.electronicStand,
                       [&](const ElectronicStandFurniture& s) { return s.electronicEquipmentType == electronicEquipmentType; });
}

int ShopDataManager::GetRackFilmCount() const { return int(mainShopDataSo.shop.rackFilms.size()); }
const Film& ShopDataManager::GetRackFilm(int index) const { return EntryOf(mainShopDataSo.shop.rackFilms, index, "wrap for racks"); }

// Staff

const WorkersWageDatum& ShopDataManager::GetWorkersWageDatum() const
{
    // Levels count from 1 and wages from 0, so a store at level 4 pays by entry 3.
    return EntryOf(_workersDataSO.workersData, Prefs::UserLevel() - 1, "wage of level");
}

StaffDataSO& ShopDataManager::GetTheCurrentStaffSO(EmployeeType type)
{
    // Value 3 of the test selects the second staff file, all others the first. The test is asked
    // at each call, so a kept reference may belong to the set that was in force before. Changes
    // made through the reference stay in the table.
    return _emsDataSets[ABTestData::GetABTestIntValue(ABTestType::EconomyDataSet) == 3 ? 1 : 0].GetSO(type);
}
}
