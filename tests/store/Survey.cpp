/*
 * Answers the shopkeeper's questions about products and shelves from the live managers and keeps
 * nothing itself. The assortment is the base: what is missing and how many shelves are spare are
 * both measured against it.
 */
#include "tests/store/Survey.h"
#include "game/economy/ShopDataManager.h"
#include "game/models/goods/RackPlan.h"
#include "game/ordering/MarketGoods.h"
#include "game/ordering/OrderSystem.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/racks/ProductRack.h"
#include "game/store/racks/ProductShelf.h"

namespace Marrowby::Survey
{
std::vector<const Item*> Assortment()
{
    std::vector<const Item*> items;
    for (const Item& item : ShopDataManager::Get().Items())
        if (IsForSale({int(item.itemType), 1, OrderType::Product})) items.push_back(&item);
    // The key is the profit on one unit, not its share of the price. Missing products inherit this
    // order.
    std::ranges::stable_sort(items, std::greater(), [](const Item* item) { return item->MarketPrice() - item->UnitPrice(); });
    return items;
}

std::vector<ItemType> MissingProducts()
{
    const std::vector<ItemType> stocked = ShopAssetManager::Get().GetItemTypeStockedOnProductionRacks();
    std::vector<ItemType> missing;
    for (const Item* item : Assortment())
        if (std::ranges::count(stocked, item->itemType) == 0) missing.push_back(item->itemType);
    return missing;
}

std::vector<ProductShelf*> Shelves()
{
    std::vector<ProductShelf*> shelves;
    for (const ProductRack* rack : ShopAssetManager::Get().GetProductionRacks())
        for (const auto& shelf : rack->GetShelves()) shelves.push_back(shelf.Get());
    return shelves;
}

int SpareShelves(RackType type)
{
    // With 6 shelves standing, 8 products of that kind and one rack of 3 shelves coming, this
    // gives 6 - 8 + 3 = 1 to spare.
    const auto standing = std::ranges::count(Shelves(), type, &ProductShelf::GetRackType);
    return int(standing - std::ranges::count(Assortment(), type, &Item::rackType)) + RacksComing(type) * int(PlanOf(type).shelves.size());
}

int RacksComing(RackType type)
{
    // Corner and display racks or other designs on their way aren't counted, as the index and the
    // box count both ask for the single default one.
    const int index = ShopDataManager::Get().GetRackIndex(type, VariationType::Single, DesignType::Default);
    return OrderSystem::Get().GetOrderCountOfType(index, OrderType::Furniture) +
           BoxDataManager::Get().GetFurnitureCount(type, VariationType::Single, DesignType::Default);
}
}
