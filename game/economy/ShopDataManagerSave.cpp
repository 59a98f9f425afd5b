/*
 * Builds the shop's save from the live tables and takes care of the staff and other player
 * records. Other code changes the tables and calls SaveData, which marks _file as changed;
 * FileContent turns the result of GetShopDataToSave into text. Entries in _localData that lie
 * beyond the present tables are carried over, so a save from a later version loses nothing here.
 * Lists are matched by position, so their order must agree with the methods that restore them.
 */
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "engine/storage/ObjectGraph.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/StorePrefs.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/foundation/saves/MSPPlayerData.h"
#include "game/foundation/saves/NpsPlayerData.h"

namespace Marrowby
{
namespace
{
template <class Steps> std::vector<bool> Purchased(const Steps& steps)
{
    std::vector<bool> purchased;
    for (const auto& step : steps) purchased.push_back(step.purchased);
    return purchased;
}

/// Adds what lies beyond this version's tables: a later one has sold it, and finds it again.
template <class T> void KeepUnknown(std::vector<T>& own, const std::vector<T>& loaded)
{
    // With 10 own entries and 12 loaded ones, the loaded entries 10 and 11 are appended. A loaded
    // list that isn't longer adds nothing.
    if (loaded.size() > own.size()) own.insert(own.end(), loaded.begin() + std::ptrdiff_t(own.size()), loaded.end());
}

/// The chosen look is marked as well: since it is in use, the player must own it.
template <class Options> std::vector<bool> Owned(Options& options, const std::vector<std::string_view>& selection, size_t category)
{
    // A missing category, text that isn't a number or a position outside the list marks nothing.
    const std::optional<int32_t> selected = category < selection.size() ? Engine::ParseInt(selection[category]) : std::nullopt;
    // Writes to the live table and not just to the save, which is why GetShopDataToSave can't be
    // const.
    if (selected && *selected >= 0 && size_t(*selected) < options.size()) options[size_t(*selected)].purchased = true;
    return Purchased(options);
}
}

ShopSaveData ShopDataManager::GetShopDataToSave()
{
    const ShopData& shop = mainShopDataSo.shop;
    ShopSaveData data;
    for (size_t i = 0; i < _itemsDataSo.items.size(); ++i)
    {
        // Looked up by type value, so the order in the save doesn't depend on the order of the
        // table.
        const Item& item = GetItem(ItemType(i + 1));
        const auto followed = _followedPrices.find(item.itemType);
        // True if the price didn't come from a market adjustment or has changed since. Say the
        // player set 5 at a market price of 4 and it was adjusted to 6: while it is still 6, the
        // save gets 5 and 4. If it is now 7, it gets 7 and today's market price.
        const bool isAsSet = followed == _followedPrices.end() || followed->second.now != item.salePrice;
        data.salePrices.push_back(isAsSet ? item.salePrice : followed->second.set);
        data.marketPrices.push_back(isAsSet ? item.MarketPrice() : followed->second.market);
        data.productLevels.push_back(item.productLevel);
        data.productSoldCounts.push_back(item.unitSold);
    }
    data.licenses = Purchased(shop.Licenses());
    if (!data.licenses.empty()) // the season's isn't saved, so the others move up by one
    {
        data.licenses.erase(data.licenses.begin());
        // Comes before the padding, whose false would otherwise take the place of the first
        // licence beyond the table. RestoreLicenses cuts _localData.licenses to the list's size
        // after a change of economy, so that no foreign marks are added here.
        KeepUnknown(data.licenses, _localData.licenses);
        // Brings the list back to the table's size, by which RestoreLicenses tells the two
        // economies apart. Four licences are saved as the marks of 1, 2 and 3 and a final false.
        if (data.licenses.size() < shop.Licenses().size()) data.licenses.push_back(false);
    }
    data.expends = Purchased(shop.expansions);
    data.storages = Purchased(shop.storage);
    data.cashCounters = Purchased(shop.cashCounter);
    data.services = Purchased(shop.services);
    // Runs parallel to data.services, so both lists must keep the same order.
    for (const Service& service : shop.services) data.serviceUpgradeLevels.push_back(service.upgradeLevel);

    // The string has to outlive the selection, whose views point into it. Its comma-separated
    // positions are the six kinds of look, in the order of the calls below.
    const std::string selected = Prefs::CustomizationDataSelection();
    const std::vector<std::string_view> selection = Engine::Split(selected, ',');
    ShopCustomizationSO& looks = _shopCustomizationSo;
    data.logoSC = Owned(looks.logos, selection, 0);
    data.bannerSC = Owned(looks.banners, selection, 1);
    data.extTopSC = Owned(looks.exteriorTop, selection, 2);
    data.extWallSC = Owned(looks.exteriorWalls, selection, 3);
    data.intFloorSC = Owned(looks.interiorFloors, selection, 4);
    data.intWallSC = Owned(looks.interiorWalls, selection, 5);
    for (const TipJarData& skin : looks.tipJarSkinsData)
        data.tipJarSkinsData.push_back({.purchased = skin.purchased, .selected = skin.selected});

    // Takes pointers to members and treats the same list of both objects. The licences aren't
    // among them, as they were extended above, before their padding.
    const auto keepUnknown = [&](auto... lists) { (KeepUnknown(data.*lists, _localData.*lists), ...); };
    using Saved = ShopSaveData;
    keepUnknown(&Saved::salePrices, &Saved::marketPrices, &Saved::productLevels, &Saved::productSoldCounts, &Saved::expends,
                &Saved::storages, &Saved::cashCounters, &Saved::services, &Saved::serviceUpgradeLevels, &Saved::logoSC, &Saved::bannerSC,
                &Saved::extTopSC, &Saved::extWallSC, &Saved::intFloorSC, &Saved::intWallSC, &Saved::tipJarSkinsData);

    data.hiredCashiers = mainShopDataSo.hiredCashiers;
    data.hiredShelvers = mainShopDataSo.hiredShelvers;
    data.employeesPlayerData = mainShopDataSo.employeesPlayerData;
    data.npsPlayerData = mainShopDataSo.npsPlayerData;
    data.mspPlayerData = mainShopDataSo.mspPlayerData;
    data.energyToCashMultiplier = shop.energyToCash;
    return data;
}

/// Made on the main thread: the staff's records are shared with the game, and the file is small.
std::string ShopDataManager::FileContent() { return Engine::WriteObjectGraph(GetShopDataToSave()); }

// Writes nothing by itself, so it is cheap to call after each change.
void ShopDataManager::SaveData() { _file.MarkChanged(); }

void ShopDataManager::SaveEmployeesData(const std::vector<std::shared_ptr<EmployeePlayerData>>& employees)
{
    mainShopDataSo.employeesPlayerData.clear();
    // Copies the records, so later changes to the caller's employees don't reach the save until
    // this is called again. The pointers must not be null, and the argument must not be the stored
    // list itself, which has just been cleared.
    for (const auto& employee : employees) mainShopDataSo.employeesPlayerData.push_back(std::make_shared<EmployeePlayerData>(*employee));
    SaveData();
}

void ShopDataManager::SaveNullCashiers()
{
    mainShopDataSo.hiredCashiers.clear();
    SaveData();
}

void ShopDataManager::SaveNullShelvers()
{
    mainShopDataSo.hiredShelvers.clear();
    SaveData();
}

void ShopDataManager::SaveNpsData(std::shared_ptr<NpsPlayerData> data)
{
    // The record is shared, not copied: what its other holders change later shows up in the next
    // save.
    mainShopDataSo.npsPlayerData = std::move(data);
    SaveData();
}

void ShopDataManager::SaveMSPData(std::shared_ptr<MSPPlayerData> data)
{
    mainShopDataSo.mspPlayerData = std::move(data);
    SaveData();
}

void ShopDataManager::RestoreRecords(const ShopSaveData& saved)
{
    // An empty list in the save leaves the present one alone, so a save without these records
    // doesn't remove the staff.
    const auto replace = [](const auto& from, auto& to) { if (!from.empty()) to = from; };
    replace(saved.hiredCashiers, mainShopDataSo.hiredCashiers);
    replace(saved.hiredShelvers, mainShopDataSo.hiredShelvers);
    replace(saved.employeesPlayerData, mainShopDataSo.employeesPlayerData);
    // Has to follow the replacement, which can bring null entries in from the save.
    std::erase(mainShopDataSo.employeesPlayerData, nullptr); // those that couldn't be read
    // Without a saved record the present one stays. Otherwise the pointer is shared with the
    // loaded data.
    if (saved.npsPlayerData) mainShopDataSo.npsPlayerData = saved.npsPlayerData;
    if (saved.mspPlayerData) mainShopDataSo.mspPlayerData = saved.mspPlayerData;
}
}
