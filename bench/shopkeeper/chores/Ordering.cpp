// The market: goods, racks and counters.
#include "bench/shopkeeper/Auditor.h"
#include "bench/shopkeeper/Chores.h"
#include "game/computer/ShopMarketCart.h"
#include "game/customers/CustomerAIManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/kit/tutorial/AlertStep.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/ordering/MarketGoods.h"
#include "game/ordering/OrderSystem.h"
#include "game/play/UIManager.h"
#include "game/services/delivery/DeliveryData.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/FixtureBoxes.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/racks/ProductShelf.h"
#include "tests/store/Spots.h"
#include "tests/store/Survey.h"

namespace Marrowby::Chores
{
namespace
{
// With three undelivered lines, neither goods nor furniture are ordered.
constexpr int kMostLinesWaiting = 3; // behind more, a delivery takes longer
constexpr int kMostBoxesOfALine = 2, kLevelsForABoxMore = 4;
constexpr int kLowStock = 6; // units: two customers may take them
// Boxes on the floor have to be cleared first; from eight on, OrderGoods adds no more.
constexpr size_t kMostBoxesLyingAbout = 8;

bool IsQueueFull() { return std::ranges::count(OrderSystem::Get().Lines(), false, &OrderItemAsync::delivered) >= kMostLinesWaiting; }

// Goods on order count as if they were here: 4 units and two boxes of 12 make 28. Without them
// ScarcestProduct would choose the same product again on each visit until the delivery came.
StockCounts StockWithOrders()
{
    StockCounts stock = CountStock();
    for (const Item* item : Survey::Assortment())
        stock[size_t(item->itemType)] += item->unitCount * OrderSystem::Get().GetOrderCountOfType(int(item->itemType), OrderType::Product);
    return stock;
}

/// By the tutorial, a customer or the courier, who won't take anything else.
bool IsAskedFor(ItemType product)
{
    // There may be no lesson on show, hence the test before its product is read.
    const AlertStep* lesson = AlertSystem::Get().ShownStep();
    const auto isLacking = [product](const DeliveryOrder& line) { return line.type == product && !line.IsFull(); };
    return (lesson && lesson->product == product) || CustomerAIManager::Get().IsAwaited(product) ||
           std::ranges::any_of(DeliveryDataManager::Order(), isLacking);
}

/// The scarcest of those that run low and have a shelf or can get one.
const Item* ScarcestProduct()
{
    const StockCounts stock = StockWithOrders();
    const auto unitsOf = [&](const Item* item) { return stock[size_t(item->itemType)]; };
    const std::vector<const Item*> items = Survey::Assortment();
    // Shelves of each type less the products that already have units or are on order: five fridge
    // shelves and three such products leave two for something new. The number can fall below zero.
    std::map<RackType, int> freeShelves;
    for (const ProductShelf* shelf : Survey::Shelves()) ++freeShelves[shelf->GetRackType()];
    for (const Item* item : items) freeShelves[item->rackType] -= unitsOf(item) > 0;

    // A product that someone waits for goes before all others if there is none of it, even without
    // a free shelf. Otherwise the customer or the lesson would be stuck.
    for (const Item* item : items)
        if (unitsOf(item) == 0 && IsAskedFor(item->itemType)) return item;
    const Item* scarcest = nullptr;
    for (const Item* item : items)
    {
        // A product in stock is wanted from 6 units down. One that has run out, or was never here,
        // is wanted only if a shelf of its type is free.
        const bool isWanted = unitsOf(item) > 0 ? unitsOf(item) <= kLowStock : freeShelves[item->rackType] > 0;
        if (isWanted && (!scarcest || unitsOf(item) < unitsOf(scarcest))) scarcest = item;
    }
    return scarcest;
}

// The order is the priority, since OrderFurniture takes the first entry that is for sale and that
// he can afford.
std::vector<OrderItem> WantedFurniture()
{
    using enum RackType;
    std::vector<OrderItem> wanted;
    // Nothing is wanted that couldn't be put up: a type without a spot is dropped without a word.
    const auto want = [&](RackType type) {
        const int index = ShopDataManager::Get().GetRackIndex(type, VariationType::Single, DesignType::Default);
        if (!Spots::ForRack(type).empty()) wanted.push_back({index, 1, OrderType::Furniture}); };
    for (const RackType type : {Deli, Freezer, Fridge, DryRack, VegetableRack})
        if (Survey::SpareShelves(type) < 0) want(type);
    const auto hasNoPlace = [](const ProductBox* box)
    { return box->ItemsAvailable() && !ShopAssetManager::Get().IsStorageShelfAvailable(*box); };
    // One or two boxes without a storage shelf are put up with; the third calls for a storage
    // rack. Empty boxes don't count.
    if (std::ranges::count_if(Survey::BoxesLyingAbout<ProductBox>(), hasNoPlace) > 2) want(Storage);
    for (const CashCounterType type : {CashCounterType::Self, CashCounterType::Moveable})
        if (UIManager::Get().shopMarketCart->CurrentCashCounterCount(int(type)) == 0)
            wanted.push_back({int(type), 1, OrderType::CashCounter});
    return wanted;
}

// Keeps furniture to one piece at a time, from the order until its box is built. A box for which
// there is no spot doesn't count, or it would block all further orders.
bool IsFurnitureOnItsWay()
{
    const auto isFurniture = [](const OrderItemAsync& line) { return !line.delivered && line.type != OrderType::Product; };
    const auto hasPlace = [](const FurnitureBox* box) { return !Spots::For(*box).empty(); };
    return std::ranges::any_of(OrderSystem::Get().Lines(), isFurniture) ||
           std::ranges::any_of(Survey::BoxesLyingAbout<FurnitureBox>(), hasPlace);
}
}

bool OrderGoods(Keeper& keeper)
{
    if (!Keeper::MayShop() || IsQueueFull() || Survey::BoxesLyingAbout<ProductBox>().size() >= kMostBoxesLyingAbout) return false;
    const Item* item = ScarcestProduct();
    if (!item) return false;
    // The tenth held back keeps him from spending his last coin: with 50 in cash and a price of 10
    // he can afford 4 boxes, not 5. Goods are measured against all his cash, not against CanSpare
    // as furniture is, so saving up never empties the shelves.
    const int affordable = int((Prefs::UserCash() - 0.1f) / ShopDataManager::Get().GetItemPrice(item->itemType));
    if (affordable < 1) return false;
    // The level allows one box more for every four levels, and the cash a third of what it could
    // buy. At level 5 that is 2 boxes, but only 1 if he can afford 4. The lower bound matters when
    // he can afford one or two, where the third is zero.
    const int boxes = std::clamp(std::min(1 + Prefs::UserLevel() / kLevelsForABoxMore, affordable / 3), 1, kMostBoxesOfALine);
    keeper.Order({int(item->itemType), uint8_t(boxes), OrderType::Product});
    return true;
}

bool OrderFurniture(Keeper& keeper)
{
    if (IsQueueFull() || IsFurnitureOnItsWay() || !keeper.CanSpare(0)) return false;
    for (const OrderItem& line : WantedFurniture())
    {
        // An entry that he can't buy is skipped, so a dear freezer doesn't hold up a cheaper rack
        // behind it.
        if (!IsForSale(line) || !keeper.CanSpare(PriceOf(line))) continue;
        keeper.Order(line);
        if (line.orderType == OrderType::CashCounter) keeper.auditor.NotePurchase(Engine::NameOf(CashCounterType(line.index)));
        return true;
    }
    return false;
}
}
