/*
 * Sets and restores what products sell for, in one of two ways chosen by PricingExperience: a
 * price set by the player (slider) or one that follows from the product's level. Changes go
 * through ChangeItemPrice, which updates the items, asks for a save and raises the event. On
 * loading, RestorePricesAndLevels adjusts each saved price to the present market, RestoreProduct
 * fits it to the way of pricing, and GiveProductLevels then fills in levels the save lacks. A sale
 * price of 0 means that the product hasn't been priced yet.
 */
#include "engine/storage/Preferences.h"
#include "game/economy/PriceRules.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/StoreLevel.h"
#include "game/economy/remote/JsonABTestRecords.h"
#include "game/foundation/prefs/RemotePrefs.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/foundation/types/ItemType.h"

namespace Marrowby
{
namespace
{
constexpr int kHighestLevel = 10; // that a save may hold

bool IsStepDone(std::string_view name) { return Engine::Preferences::GetInt(name) == 1; }

/// What a level sells for, based on the market price.
float PriceOfLevel(const Item& item, int level, float marketPrice)
{
    // Level 1 and anything lower sell at the market price. Level 4 gives index 3 and so entry 2 of
    // the list. Levels past the end take the last entry: with 4 entries, level 9 gives entry 3.
    const size_t index = size_t(std::max(level, 1)) - 1; // the list begins with level 2
    return index == 0 || item.salePriceLevels.empty() ? marketPrice
                                                      : item.salePriceLevels[std::min(index, item.salePriceLevels.size()) - 1];
}
}

ProductPricingExpType ShopDataManager::PricingExperience() const
{
    // An unknown remote value must not wipe out all prices.
    const bool byLevel =
        productPriceSystemABTestValues && productPriceSystemABTestValues->experienceType == ProductPricingExpType::productUpgrade;
    return byLevel ? ProductPricingExpType::productUpgrade : ProductPricingExpType::slider;
}

float ShopDataManager::GetCurrentSalePrice(ItemType itemType) const
{
    const Item& item = GetItem(itemType);
    // With pricing by level, the stored sale price plays no part: the price is worked out anew
    // from the level and the market price.
    if (PricingExperience() == ProductPricingExpType::productUpgrade) return PriceOfLevel(item, item.ProductLevel(), item.MarketPrice());
    // A product the player hasn't priced falls back to its unit price.
    return item.salePrice != 0 ? item.salePrice : item.UnitPrice();
}

float ShopDataManager::GetItemPrice(ItemType itemType) const
{
    const Item& item = GetItem(itemType);
    // The price of the whole pack: a unit price of 1.5 and 12 units give 18.
    return item.UnitPrice() * float(item.unitCount);
}

void ShopDataManager::ChangeItemPrice(ItemType itemType, float price)
{
    // A type can have several entries in the table, and they must agree on the price.
    for (Item* item : EntriesOf(itemType)) item->salePrice = price;
    // The new price is the player's own from now on. If the old record stayed and the new price
    // happened to equal its now value, GetShopDataToSave would write the earlier price and market
    // instead.
    _followedPrices.erase(itemType);
    SaveData();
    OnItemPriceChanged.Raise(itemType, price);
}

void ShopDataManager::PriceNewProduct(ItemType itemType)
{
    const Item& item = GetItem(itemType);
    // Just products without a price get one, so a price the player has set survives.
    if (item.salePrice == 0) ChangeItemPrice(itemType, RoundToCents(item.MarketPrice()));
}

void ShopDataManager::SetSalePriceAccordingToLevel(ItemType itemType)
{
    // The level must already be stored, since the price is derived from it. Both events follow the
    // change, so listeners that look the item up find the new price.
    ChangeItemPrice(itemType, GetCurrentSalePrice(itemType));
    onCardChanged.Raise(itemType);
    StoreLevel::OnLevelUp.Raise(GetItem(itemType));
}

bool ShopDataManager::IsItemAtMaxLevel(ItemType itemType) const { return GetItemLevel(itemType) == kHighestLevel; }

void ShopDataManager::UpgradeItemLevel(ItemType itemType)
{
    // Goes up one level at most to kHighestLevel. The sale price isn't touched;
    // SetSalePriceAccordingToLevel brings it into line with the new level.
    for (Item* item : EntriesOf(itemType)) if (item->ProductLevel() < kHighestLevel) item->SetProductLevel(item->ProductLevel() + 1);
    SaveData();
}

void ShopDataManager::UpdateItemUnitSold(ItemType itemType, int amount)
{
    for (Item* item : EntriesOf(itemType)) item->unitSold += amount;
    SaveData();
    onCardChanged.Raise(itemType);
}

void ShopDataManager::SoldItemsOfCurrentLevel()
{
    for (Item& item : _itemsDataSo.items)
    {
        const size_t level = size_t(item.productLevel);
        // Level 3 takes entry 2, the sales that level asks for. Products without a level, at the
        // highest one, or without an entry keep their count. The first test also turns away
        // negative levels, which the cast above would make huge.
        if (item.productLevel >= 1 && item.productLevel < kHighestLevel && level <= item.sellCriteriaLevels.size())
            item.unitSold = item.sellCriteriaLevels[level - 1];
    }
}

void ShopDataManager::UpdateLevelsForActiveItems()
{
    for (size_t i = 0; i < _itemsDataSo.items.size(); ++i)
    {
        const ItemType itemType = _itemsDataSo.items[i].itemType;
        // A product counts as active once it has a sale price.
        if (GetItem(itemType).salePrice > 0) UpgradeItemLevel(itemType);
    }
}

Item ShopDataManager::GetItemFromBackup(ItemType itemType) const
{
    const auto found = std::ranges::find(_itemsDataSoBackUp.items, itemType, &Item::itemType);
    // A type the backup doesn't have gives a default Item, so callers must be ready for a market
    // price that isn't above 0.
    Item item = found == _itemsDataSoBackUp.items.end() ? Item{} : *found;
    Engine::Log::Info("Economy-phase-2: ShopDataManager {} returned from previous items SO", item.itemType);
    return item;
}

// Restoring

void ShopDataManager::RestorePricesAndLevels(const ShopSaveData& saved)
{
    TakeSeasonProducts(Prefs::CurrentSeasonNameType()); // their market prices are the season's
    for (size_t i = 0; i < saved.salePrices.size(); ++i)
    {
        // Prices beyond the table are skipped here, but KeepUnknown carries them over from
        // _localData into the next save.
        if (i >= _itemsDataSo.items.size())
        {
            Engine::Log::Warning("Index {} out of bounds for _itemsDataSo.items.Length {}", i, _itemsDataSo.items.size());
            continue;
        }
        // Position i holds the product whose type has the value i + 1, the same order in which
        // GetShopDataToSave writes them.
        const auto type = ItemType(i + 1);
        // NaN, infinite and negative numbers become 0 and so count as not set.
        const auto sound = [](float price) { return std::isfinite(price) && price >= 0 ? price : 0; };
        const float set = sound(saved.salePrices[i]), market = i < saved.marketPrices.size() ? sound(saved.marketPrices[i]) : 0;
        // An unpriced product stays at 0; the rest follow the change between the saved market
        // price and today's.
        const float now = set == 0 ? 0 : PriceAfterMarketChange(set, market, GetItem(type).MarketPrice());
        RestoreProduct(type, now, i < saved.productLevels.size() ? saved.productLevels[i] : 0);
        // Remembers what the player set and at which market price, so that the save can repeat
        // that pair. Saving the adjusted price instead would make the next start build on an
        // already adjusted one.
        if (now != set) _followedPrices[type] = {set, market, now};
    }
    // Runs after the loop, because deriving levels needs the restored sale prices.
    GiveProductLevels(saved);
}

void ShopDataManager::RestoreProduct(ItemType itemType, float price, int level)
{
    Item item = GetItem(itemType);
    item.salePrice = price;
    // An unpriced product needs no level or price rule and raises no events.
    if (price == 0) return UpdateItem(itemType, item);

    // From here on, 0 means that the save has no usable level.
    if (level < 0 || size_t(level) > item.profitLevels.size()) level = 0; // no such level
    const bool byLevel = PricingExperience() == ProductPricingExpType::productUpgrade;
    if (byLevel)
    {
        // The price is measured against the backup table's market price, with the current one as a
        // substitute if the backup has none.
        const float before = GetItemFromBackup(itemType).marketPrice;
        const float market = before > 0 ? before : item.marketPrice;
        item.SetProductLevel(level != 0 ? level : ProductLevelDataMigration(price, market));
        // Priced before the old scale is converted below: a saved level of 6 gets the price of
        // level 6 and then becomes level 4, while 7 and higher become 5.
        item.salePrice = PriceOfLevel(item, item.ProductLevel(), item.oldMarketPrice);
        Engine::Log::Info("{}{} has level expected after migration {} as its sale price is {} and its market price is {} and new sale price "
                          "is {}", level != 0 ? 2 : 1, item.name, item.ProductLevel(), price, item.marketPrice, item.salePrice);
        // These are from an abandoned scale of ten levels, where the sixth becomes the fourth.
        if (level == 0) item.SetProductLevel(ProductLevelDataMigration(item.salePrice, market));
        else if (level > 5) item.SetProductLevel(level == 6 ? 4 : 5);
    }
    else if (level != 0) // the last session priced products by their levels
    {
        constexpr int kHighest = 5;
        // Turns the level into a fixed price the player can go on changing. A saved level of 8 is
        // priced as level 5.
        item.salePrice = PriceOfLevel(item, std::min(level, kHighest), item.oldMarketPrice);
        // Clearing the level keeps the next start from coming through this branch again and
        // replacing the player's price.
        item.SetProductLevel(0);
    }
    Engine::Log::Info("product level for {} is {} and price {}, of {} levels", item.name, item.productLevel, item.salePrice,
                      item.profitLevels.size());
    // The changed copy must be written back before the events, or listeners would look up the old
    // item.
    UpdateItem(itemType, item);
    if (byLevel) StoreLevel::OnLevelUp.Raise(item);
    OnItemPriceChanged.Raise(itemType, item.salePrice);
}

void ShopDataManager::GiveProductLevels(const ShopSaveData& saved)
{
    const bool byLevel = PricingExperience() == ProductPricingExpType::productUpgrade;
    // A save without any product levels was made before they existed.
    const bool isFromBeforeLevels = saved.productLevels.empty();
    // Prices are worth converting to levels only if they had been adjusted before or the server's
    // data is preferred; otherwise products start at the default level.
    const bool wasPriced = IsStepDone("PriceAdjust") || Prefs::PreferServerData();
    if (isFromBeforeLevels && byLevel && wasPriced) DeriveLevelsFromPrices();
    else if (isFromBeforeLevels)
    {
        // With the other way of pricing, a level would replace the player's price at the next start.
        const int level = byLevel ? 1 : 0;
        for (Item& item : _itemsDataSo.items) item.SetProductLevel(level);
        Engine::Log::Info("REGRESSION: Setting default product level for {} as {}", "all products", level);
    }
    // Unpriced products left RestoreProduct early and may still be at 0, while pricing by level
    // counts from 1.
    if (byLevel) for (Item& item : _itemsDataSo.items) item.SetProductLevel(std::max(item.productLevel, 1));
}

void ShopDataManager::DeriveLevelsFromPrices()
{
    Engine::Log::Info("Economy-phase-2: ShopDataManager Product Migration Logic is running");
    for (int i = 0; i < GetItemCount(); ++i)
    {
        const ItemType itemType = ItemType(i + 1);
        Item item = GetItem(itemType);
        if (item.salePrice == 0) continue;
        // Judges the price against the backup table's market price, the one it was set under,
        // rather than today's.
        item.SetProductLevel(ProductLevelDataMigration(item.salePrice, GetItemFromBackup(itemType).marketPrice));
        // Must come first, because the next call reads the level back through GetItem to work out
        // the price.
        UpdateItem(itemType, item);
        SetSalePriceAccordingToLevel(itemType);
    }
    // Raised once after the loop, when all prices have been replaced, and just for players who had
    // used the slider.
    if (IsStepDone("SliderPriceChange")) onPricesBecameLevels.Raise();
}
}
