/*
 * Builds a store as it would stand at a given level, with goods, fixtures, stock and staff, and
 * plays whole days in it to measure how well it is supplied. The constructor buys, restarts the
 * world, furnishes, fills the shelves and hires, in that order, since each step relies on the ones
 * before. PlayDay then alternates between ordering, looking for gaps and letting time pass, while
 * Watch runs after each frame and notes why customers leave unhappy. Both write into _today, which
 * PlayDay returns.
 */
#include "tests/store/KeptStore.h"
#include "game/customers/AIManager.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/CustomerBase.h"
#include "game/customers/CustomerShoppingData.h"
#include "game/customers/counters/CashCounterBase.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/foundation/types/Places.h"
#include "game/ordering/MarketGoods.h"
#include "game/ordering/OrderSystem.h"
#include "game/play/DayClock.h"
#include "game/play/Gate.h"
#include "game/play/UIManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/ShopManager.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/racks/ProductShelf.h"
#include "game/store/racks/Rack.h"
#include "game/store/racks/StorageRack.h"
#include "game/store/racks/StorageShelf.h"
#include "tests/staff/Staff.h"
#include "tests/store/Spots.h"
#include "tests/store/Survey.h"

namespace Marrowby
{
namespace
{
using Engine::Ref;

constexpr double kBetweenLooks = 3, kLongestEvening = 600; // seconds
constexpr int kMostLinesWaiting = 2;                       // behind more, a delivery takes longer
constexpr uint8_t kBoxesOrdered = 2;
constexpr float kCash = 500000;                            // wages are never short

ShopAssetManager& Layout() { return ShopAssetManager::Get(); }

void PutRack(RackType type)
{
    // The first free spot is used without a check, so the caller must know that there is one. The
    // rack is put in its place before its data is added.
    Rack* rack = Layout().CreateRack(type, VariationType::Single, DesignType::Default);
    rack->MainTransform()->SetPose(Spots::ForRack(type).front(), Engine::FromEuler({0, 0, 0}));
    Layout().AddRackData(rack->MainTransform());
}

std::vector<StorageShelf*> StorageShelves()
{
    std::vector<StorageShelf*> shelves;
    for (const auto& rack : Layout().AllRacks())
        if (const auto* storage = dynamic_cast<const StorageRack*>(rack.Get()))
            for (const auto& shelf : storage->GetShelves()) shelves.push_back(shelf.Get());
    return shelves;
}

/// The closest that it has come to a shelf.
const char* WhereIs(ItemType missed)
{
    // The state of the order is the answer if no filled box of the product exists. A box in
    // storage or lying about overrides it, and one in somebody's arms ends the search, as nothing
    // is closer to a shelf.
    const char* place = OrderSystem::Get().GetOrderCountOfType(int(missed), OrderType::Product) > 0 ? "on order" : "not ordered";
    for (const ProductBox* box : Engine::World::Current().FindAll<ProductBox>())
    {
        if (box->GetItemType() != missed || !box->ItemsAvailable()) continue;
        if (box->hasOwner) return "in somebody's arms";
        place = box->IsStoredInStorage() ? "in storage" : "in a box that lies about";
    }
    return place;
}

bool MayEndTheDay() { return Engine::World::Current().Find<DayClock>()->IsDayEndButtonShown(); }
}

KeptStore::KeptStore(int level)
{
    world.WaitForSplash();
    BuyEverything(level);
    world.Restart(); // everybody reads what was bought
    world.WaitForSplash();
    Prefs::SetCustomerProcessXp(0); // it stays at this level
    Furnish();
    FillShelves();
    Employ(level);
    // Set last, so that the frames of the setup are not watched. The callback keeps this, so the
    // object must stay at its address while the world runs.
    world.afterEachFrame = [this] { Watch(); };
}

void KeptStore::BuyEverything(int level)
{
    ShopDataManager& economy = ShopDataManager::Get();
    Prefs::SetUserLevel(level);
    // The lowest experience of the level, so that level and experience agree.
    Prefs::SetUserXp(economy.GetShopLevelWiseXp(level).min);
    Prefs::SetDayCount(level);
    Prefs::SetUserCash(kCash);
    Prefs::SetCustomerCallingInteractionTutorial(true); // the first call and the first nap would wait for the player
    Prefs::SetCustomerSleepingInteractionTutorial(true);

    const ShopData& shop = economy.mainShopDataSo.shop;
    for (int i = 1; i < economy.GetItemLicenseCount(); ++i)
        if (economy.GetProductLicense(i).level <= level) economy.ProductLicensePurchased(i);
    for (const Service& service : shop.services)
        if (service.level <= level) economy.SetServiceLicensePurchased(service.service, true);
    for (int i = 0; i < Places::kShopExpansions; ++i)
        if (economy.GetShopExpansion(i).level <= level) economy.ShopExpansionPurchased(i);
    for (int i = 0; i < Places::kStorageExpansions; ++i)
        if (economy.GetStorageExpansion(i).level <= level) economy.StorageExpansionPurchased(i);
    for (int i = 0; i < 5; ++i)
        if (economy.GetCashCounterUpgrade(i).level <= level) economy.CashCounterUpgradePurchased(i);
}

void KeptStore::Furnish()
{
    using enum RackType;
    // A negative number of spare shelves means that products outnumber shelves, so racks are added
    // until it reaches 0. FillShelves relies on this, as it takes a free shelf for granted.
    // Storage racks are added until there is a shelf for each product or no spot is left.
    for (const RackType type : {Deli, Freezer, Fridge, DryRack, VegetableRack})
        while (Survey::SpareShelves(type) < 0) PutRack(type);
    while (StorageShelves().size() < Survey::Assortment().size() && !Spots::ForRack(Storage).empty()) PutRack(Storage);
    for (const CashCounterType type : {CashCounterType::Self, CashCounterType::Moveable})
    {
        if (!IsForSale({int(type), 1, OrderType::CashCounter})) continue;
        CashCounterBase* counter = Layout().CreateCashCounter(type);
        counter->MainTransform()->SetPosition(Spots::ForCounter().front());
        counter->AddData();
    }
    // Comes after the last rack and counter, so that the scan finds all of them in place.
    AIManager::Get().ScanPath();
}

void KeptStore::FillShelves()
{
    std::vector<ProductShelf*> shelves = Survey::Shelves();
    for (ProductShelf* shelf : shelves) shelf->ClearAllItems();
    std::vector<StorageShelf*> storage = StorageShelves();
    for (const Item* item : Survey::Assortment())
    {
        // HaveItems is asked anew for each product, so a shelf filled in one round is passed over
        // in the next. The result is used unchecked, which needs a free shelf of the right rack
        // type.
        const auto isFree = [&](const ProductShelf* shelf) { return shelf->GetRackType() == item->rackType && !shelf->HaveItems(); };
        (*std::ranges::find_if(shelves, isFree))->SetData(item->unitCount, item->itemType, 0, 0);
        // Storage may be smaller than the assortment; products that find no room there simply get
        // no reserve.
        const auto room = std::ranges::find_if(storage, std::not_fn(&StorageShelf::HaveItems));
        if (room != storage.end()) (*room)->SetData(item->itemType, std::array{int(item->unitCount)});
    }
}

void KeptStore::Employ(int level)
{
    // Places for shop assistants stay empty, as do those that unlock at a higher level. The
    // division is in whole numbers: level 12 gives 4 + 2 = 6, and from level 36 on the result is
    // 10.
    for (const auto& place : EMSDataManager::Get().employeesPlayerData)
        if (place->employeeType != EmployeeType::ShopAssistant &&
            EMSDataManager::Get().GetBasicStats(place->indexId, place->employeeType).unlockUserLevel <= level)
            Hire(place->employeeType, std::min(4 + level / 6, 10)); // as far as a player has trained them by then
}

KeptStore::Day KeptStore::PlayDay()
{
    // _missingFor and _visits are not reset, so a product still missing from the day before goes
    // on adding to its time.
    _today = {};
    _looks = 0;
    ShopManager::Get().shopGate->ShopOpenClose(true, true);
    while (!UIManager::Get().dayEnded)
    {
        OrderWhatRunsLow();
        LookForMissingProducts();
        world.Advance(kBetweenLooks);
    }
    // Turns sightings into an average for each look: 40 sightings in 20 looks become 2. An entry
    // exists only after a look, so the divisor is not 0 here.
    for (auto& [_, count] : _today.missing) count /= _looks;
    _today.missingAtClosing = int(Survey::MissingProducts().size());
    const double closed = Engine::Time::Now();
    world.AdvanceUntil(MayEndTheDay, kLongestEvening);
    // If the store doesn't empty in time, this shows about kLongestEvening and the day is ended
    // all the same.
    _today.secondsToEmpty = Engine::Time::Now() - closed;
    _today.happy = Prefs::GetDayBaseStatsInt(DayBasedStatsType::CustomersSatisfied);
    _today.unhappy = Prefs::GetDayBaseStatsInt(DayBasedStatsType::CustomersUnsatisfied);
    _today.takings = Prefs::InDayCustomerIncome();
    _today.boxesLyingAbout = int(Survey::BoxesLyingAbout<ProductBox>().size());
    EndDay();
    return _today;
}

void KeptStore::LookForMissingProducts()
{
    ++_looks;
    // Built afresh at each look, so a product that is back on a shelf loses its time. One missing
    // at two looks running stands at 3 + 3 = 6 seconds.
    std::map<ItemType, double> missingFor;
    for (const ItemType missing : Survey::MissingProducts())
    {
        ++_today.missing[WhereIs(missing)];
        const double seconds = missingFor[missing] = _missingFor[missing] + kBetweenLooks;
        _today.longestMissing = std::max(_today.longestMissing, seconds);
    }
    _missingFor = std::move(missingFor);
}

/// The scarcest product, once no more than a box of it is left.
void KeptStore::OrderWhatRunsLow()
{
    if (std::ranges::count(OrderSystem::Get().Lines(), false, &OrderItemAsync::delivered) >= kMostLinesWaiting) return;
    const StockCounts stock = CountStock();
    // Measured in boxes, so that products with different box sizes compare: 6 units at 12 to a box
    // with one box on order make 1.5, which is enough; without the order it is 0.5, and the
    // product is ordered.
    const auto boxesLeft = [&](const Item* item) {
        const int onOrder = OrderSystem::Get().GetOrderCountOfType(int(item->itemType), OrderType::Product);
        return float(stock[size_t(item->itemType)]) / float(item->unitCount) + float(onOrder); };
    const Item* item = std::ranges::min(Survey::Assortment(), {}, boxesLeft);
    if (boxesLeft(item) > 1) return;
    const OrderItem line{int(item->itemType), kBoxesOrdered, OrderType::Product};
    // Paid for here, and the same price is added to the day's spending.
    Purse::DeductCash(PriceOf(line), CashSinkType::Stock, false);
    _today.spent += PriceOf(line);
    OrderSystem::Get().OrderItems(std::array{line});
}

void KeptStore::EndDay()
{
    world.Advance(1);
    ClosePanels();
    Engine::Tap("EndTheDay");
    world.Advance(3); // the numbers count up
    ClosePanels();
    // The lines of the finished day are gone when PlayDay returns.
    world.log.Clear();
}

/// Including those that came by themselves.
void KeptStore::ClosePanels()
{
    while (UIManager::Get().IsAnyPanelActive()) world.LeavePanel();
}

/// Notes what the unhappy customers missed when their wait ended, and where it was.
void KeptStore::Watch()
{
    for (const auto& customer : CustomerAIManager::Get().Customers())
    {
        const CustomerShoppingData& data = customer->ShoppingData();
        const CustomerStateType state = customer->StateType();
        Visit& visit = _visits[customer.Get()];
        // Stores the present state and product and yields those of the frame before, keeping the
        // complaint. Comparing the two makes the rest run once for each change of state, not in
        // each frame.
        const Visit before = std::exchange(visit, {state, data.itemToFound, visit.complaint});
        if (before.state == state) continue;
        // Uses the product noted before the change, since the customer may be after another one by
        // now. The complaint counts only if the customer leaves unsatisfied, and a later wait
        // replaces it.
        if (before.state == CustomerStateType::WaitingForProduct)
            visit.complaint = fmt::format("waited for what is {}", WhereIs(before.missed));
        if (state != CustomerStateType::ExitingShop) continue;
        ++_today.visits;
        if (!data.isSatisfied) ++_today.complaints[visit.complaint];
        // Clears the complaint, so that it can't be counted again if the same customer object
        // makes another visit.
        visit.complaint = kNothingFound;
    }
}
}
