/*
 * Keeps the state of one customer's visit and carries it from rack to rack. A setup method decides
 * how much to buy; then a rack is chosen and a place reserved, units are chosen on arrival, and
 * PickProducts(), PickItemInHand() and DropItemInBag() are repeated shelf by shelf until
 * PickProducts() returns nothing. Units are entered as purchased when they are chosen, so each way
 * of leaving a rack goes through ReturnRackStandPoint(), which puts the outstanding ones into the
 * basket. ResetData() ends the visit and the subscription to deleted racks.
 */
#include "game/customers/CustomerShoppingData.h"
#include "engine/tween/Tween.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/CustomerBase.h"
#include "game/customers/CustomerFigure.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Debugger.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/types/ItemType.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/racks/ProductRack.h"
#include "game/store/racks/ProductShelf.h"

namespace Marrowby
{
namespace
{
constexpr int kStoreRounds = 2;
constexpr int kFirstBaskets = 3, kUnitsInFirstBaskets = 4;  // the first sales of a new game should be worth scanning
constexpr float kShelfReach = 1.5f;                         // metres from the stand point
constexpr float kRackMovedFrom = 0.3f, kWaistHeight = 0.8f; // metres
constexpr float kIntoHandSeconds = 0.2f;

bool IsFirstBasket() { return Prefs::ConstantPickedCount() < kFirstBaskets; }
bool IsListed(const std::vector<ItemType>& types, ItemType type) { return std::ranges::count(types, type) > 0; }
bool IsLifted(const ProductRack& rack) { return rack.isInPlacingMode || rack.IsHeld(); }

bool HasInStock(const ProductRack& rack, ItemType type)
{
    return std::ranges::any_of(rack.GetShelves(), [&](const auto& shelf) { return shelf->HaveItems() && shelf->itemType == type; });
}

ShelfLevelType PickTypeOf(const ProductRack& rack, int shelfIndex)
{
    const VariationType variation = rack.GetVariationType();
    if (variation == VariationType::DisplaySingle || variation == VariationType::DisplayDouble) return ShelfLevelType::Level3;
    if (rack.GetRackType() == RackType::Freezer) return ShelfLevelType::Freezer;
    if (rack.GetRackType() == RackType::VegetableRack) // its crates stand side by side, in a front row and a raised one
    {
        const float height = rack.GetShelves()[size_t(shelfIndex)]->Owner()->Position().y;
        // A crate at 0.6 m is reached for as Level2, one at 0.9 m as Level3.
        return height < kWaistHeight ? ShelfLevelType::Level2 : ShelfLevelType::Level3;
    }
    // Higher shelves share the topmost reach: index 6 also gives Level4.
    return ShelfLevelType(std::min(shelfIndex, int(ShelfLevelType::Level4)));
}
}

/// A place in front of a rack, given back to the rack on destruction.
struct CustomerShoppingData::Reservation
{
    Reservation(ProductRack& rack, const StandPoint& point) : rack(&rack), point(point), place(point.Position()) {}
    // A copy would give the same place back twice.
    Reservation(const Reservation&) = delete;

    ~Reservation()
    {
        // The rack may have been deleted in the meantime; then there is nothing to give back.
        if (!rack) return;
        rack->ReturnStandPoint(point);
        if (isTaking) --rack->customersOnRack;
    }

    /// Fixed to the floor: nobody should follow a rack that the player carries off.
    Destination AsDestination() const
    {
        const glm::vec3 toShelves = rack->Owner()->Forward();
        // Degrees around the vertical axis, 0 along +z: a forward of (1, 0, 0) gives 90.
        return {.place = place, .yaw = glm::degrees(std::atan2(toShelves.x, toShelves.z))};
    }

    const Engine::Ref<ProductRack> rack;
    const StandPoint point;
    // The position at the time of reserving. `point` is asked again later, and the distance
    // between the two shows whether the rack has been moved.
    const glm::vec3 place;
    bool isTaking = false; // counted in `customersOnRack`: the rack can't be moved meanwhile
};

CustomerShoppingData::CustomerShoppingData(CustomerBase& customer) : _customer(customer) {}
// Defined here because the unique_ptr needs the complete Reservation type to delete it.
CustomerShoppingData::~CustomerShoppingData() = default;

void CustomerShoppingData::ResetData()
{
    // Comes first, as units still on a shelf or in the hand have to be put away while the visit's
    // data exists.
    ReturnRackStandPoint();
    ResetProductNotFoundReaction();
    // Has to be asked before the list is cleared; afterwards the answer would be no.
    if (AnyProductPurchased()) CustomerAIManager::Get().CustomersChanged();
    itemTypesPurchased.clear();
    purchasedItems.clear();
    itemCountToBuy = _storeRound = _idleExploredRacks = 0;
    isSatisfied = true;
    isReacted = isReceivedAssistance = isWaitingOnRack = _hasLittered = _hasSpilled = false;
    _visitedRacks = 0;
    _currentProductRack = nullptr;
    _rackDeleted.End();
}

// What the customer wants

bool CustomerShoppingData::BeginVisit()
{
    RefreshRacks();
    ResetProductNotFoundReaction();
    _rackDeleted = ShopAssetManager::Get().OnRackDeleted.Add([this] { OnRackDeleted(); });
    return !_productContainingRacks.empty();
}

bool CustomerShoppingData::SetupDataAccordingToShop()
{
    // Must come before the missing product is set up below, because it resets those very fields.
    const bool isStocked = BeginVisit();
    const int limit = CashCounterManager::Get().MaxItemsPurchasingLimit();
    const int typesOnSale = int(ShopAssetManager::Get().GetItemTypeStockedOnProductionRacks().size());
    // The upper bound is exclusive. With 3 types on sale and a limit of 10 this draws 1 to 4; with
    // a limit of 3 it draws 1 to 3.
    itemCountToBuy = IsFirstBasket() ? kUnitsInFirstBaskets : Engine::Random::Int(1, std::min(typesOnSale + 1, limit) + 1);

    const CustomerAIManager& manager = CustomerAIManager::Get();
    // From the starting day on, a customer in an empty store looks for a missing product in any
    // case; otherwise the manager decides.
    if (Prefs::DayCount() >= manager.startDayProdNotFound && (!isStocked || manager.CanCustomerReact()))
    {
        _willLookForMissingProduct = true;
        itemToFound = GetNotAvailableProduct();
        // With a limit of 10, a draw of 10 becomes 9, and OnItemsCompleted() can raise it to 10
        // again.
        if (itemCountToBuy == limit) --itemCountToBuy; // leaves room for the missing one that it will want at the end
    }
    return isStocked;
}

bool CustomerShoppingData::SetupDataAccordingToShopForVip(int maxProducts)
{
    const int limit = CashCounterManager::Get().MaxItemsPurchasingLimit();
    if (maxProducts > limit) Debugger::LogLogicalGlitch("Iteration didn't break properly");
    // At least 1, since with 0 ItemsCompleted() would be true before anything was taken.
    itemCountToBuy = std::max(std::min(maxProducts, limit), 1);
    return BeginVisit();
}

bool CustomerShoppingData::IdleExploredRacksLimitReached() const
{
    return _idleExploredRacks >= CustomerAIManager::Get().maxIdleExploringRacks;
}

bool CustomerShoppingData::IsLookingForMissingProduct() const { return itemToFound != ItemType::None; }

ItemType CustomerShoppingData::GetNotAvailableProduct() const
{
    const ShopDataManager& economy = ShopDataManager::Get();
    const std::vector<ItemType> present = ShopAssetManager::Get().GetItemTypeStockedOnProductionRacks();
    std::vector<ItemType> candidates;
    // Types that the customer has bought are left out, or it could miss a product whose last unit
    // is in its own basket. Checking `candidates` as well gives each type the same chance, even if
    // several licenses contain it.
    for (const int license : economy.GetPurchasedAndUnlockableLicenses())
        for (const ItemType type : economy.GetLicenseItems(license))
            if (!IsListed(present, type) && !IsListed(itemTypesPurchased, type) && !IsListed(candidates, type)) candidates.push_back(type);
    return candidates.empty() ? ItemType::None : candidates[size_t(Engine::Random::Int(0, int(candidates.size())))];
}

// The search also reloads and reshuffles the list that DecideNextRack() walks through, while the
// index into it stays.
bool CustomerShoppingData::CheckMissingProductPlaced(ItemType productType) { return FindStockedRack(productType); }

void CustomerShoppingData::ResetProductNotFoundReaction()
{
    _willLookForMissingProduct = false;
    itemToFound = ItemType::None;
}

// Which rack comes next

void CustomerShoppingData::RefreshRacks()
{
    const std::vector<ProductRack*> stocked = ShopAssetManager::Get().GetNonEmptyRacks();
    _productContainingRacks.assign(stocked.begin(), stocked.end());
    // Gives each customer its own route through the store.
    Shuffle(_productContainingRacks);
}

ProductRack* CustomerShoppingData::FindStockedRack(ItemType productType)
{
    RefreshRacks();
    const auto found = std::ranges::find_if(_productContainingRacks, [&](const auto& rack) { return HasInStock(*rack, productType); });
    return found == _productContainingRacks.end() ? nullptr : found->Get();
}

std::optional<Destination> CustomerShoppingData::DecideNextRack()
{
    ReturnRackStandPoint();
    if (_productContainingRacks.empty()) RefreshRacks();
    // The round count also ends the loop when no rack is suitable: each pass moves the index on,
    // and each wrap adds a round.
    while (!_productContainingRacks.empty() && _storeRound < kStoreRounds)
    {
        if (_visitedRacks >= _productContainingRacks.size())
        {
            ++_storeRound;
            _visitedRacks = 0;
        }
        ProductRack* rack = _productContainingRacks[_visitedRacks++].Get();
        // Skips deleted racks and the one just visited, which a new round or a reshuffle could
        // bring up again. If that is the only rack, the rounds run out and there is no
        // destination.
        if (!rack || rack == _currentProductRack.Get()) continue;
        if (!IsLifted(*rack) && !rack->IsShelverPlacing() && rack->isAccessible) return ReservePlaceAt(*rack);
    }
    return std::nullopt;
}

std::optional<Destination> CustomerShoppingData::DecideNextRackForVip(bool isActivated)
{
    RefreshRacks(); // its rounds never end, so it would go back and forth between racks that it has emptied
    _visitedRacks = 0;
    _storeRound = 0;
    // Forgetting the current rack allows the same one to be chosen again.
    if (isActivated) _currentProductRack = nullptr;
    return DecideNextRack();
}

std::optional<Destination> CustomerShoppingData::TryGetProductRack(ItemType productType)
{
    ReturnRackStandPoint();
    ProductRack* rack = FindStockedRack(productType);
    // The rack for this kind of product may be empty, or not be a product rack at all; the cast
    // then gives null and there is no destination.
    if (!rack) rack = dynamic_cast<ProductRack*>(ShopAssetManager::Get().GetRack(ShopDataManager::Get().GetItemRackType(productType)));
    if (!rack || IsLifted(*rack)) return std::nullopt;
    return ReservePlaceAt(*rack);
}

void CustomerShoppingData::OnRackDeleted()
{
    const ShopAssetManager& layout = ShopAssetManager::Get();
    // Replaced before the check below, so that a customer whose own rack remains also stops
    // heading for the deleted one.
    _productContainingRacks = layout.GetAvailableRackProduction();
    if (std::ranges::count(layout.GetProductionRacks(), _currentProductRack.Get()) > 0) return;

    ReturnRackStandPoint(); // now, because the chosen units would disappear with their shelves
    _currentProductRack = nullptr;
    using enum CustomerStateType;
    // Only customers busy with a rack are sent elsewhere; in other states they carry on with what
    // they have.
    const CustomerStateType state = _customer.StateType();
    if (state == Browsing || state == Shopping || state == WaitingOnRack) _customer.ChangeState(Browsing);
    else if (state == VipWaitingOnRack) _customer.ChangeState(VipGoingToWaitingPoint);
}

// The place at the rack

Destination CustomerShoppingData::ReservePlaceAt(ProductRack& rack)
{
    _currentProductRack = &rack;
    // The kind of place depends on `isWaitingOnRack`, so that flag must be up to date before a
    // rack is chosen.
    _currentRackStandPoint = std::make_unique<Reservation>(rack, rack.GetStandPoint(isWaitingOnRack));
    return _currentRackStandPoint->AsDestination();
}

std::optional<Destination> CustomerShoppingData::GetRackFrontStandPoint()
{
    // This needs the place held so far, so it isn't given back beforehand. If no front place is
    // free, the customer keeps it and goes on waiting; otherwise the assignment below releases it
    // once the new one is taken.
    if (!IsTargetRackAvailable()) return std::nullopt;
    const std::optional<StandPoint> front = _currentProductRack->GetFrontStandPoint();
    isWaitingOnRack = !front;
    if (!front) return std::nullopt;
    _currentRackStandPoint = std::make_unique<Reservation>(*_currentProductRack, *front);
    return _currentRackStandPoint->AsDestination();
}

bool CustomerShoppingData::IsTargetRackAvailable() const
{
    const ProductRack* rack = _currentProductRack.Get();
    // A rack shifted by 0.1 m still counts as the same target, one shifted by 0.5 m doesn't.
    return rack && _currentRackStandPoint && rack->isAccessible && !IsLifted(*rack) &&
           glm::distance(_currentRackStandPoint->point.Position(), _currentRackStandPoint->place) < kRackMovedFrom;
}

void CustomerShoppingData::ReturnRackStandPoint()
{
    // Each list is emptied before its units are handled, so a repeated call finds nothing to do.
    // The reservation goes last: the rack stays counted as in use until its units are off the
    // shelves.
    for (const auto& unit : std::exchange(_currentPickingItems, {})) PutInBasket(unit.Get());
    for (const ExploredRackItem& chosen : std::exchange(_currentRackExploredItems, {})) PutInBasket(chosen.itemTrans.Get());
    _currentRackStandPoint.reset();
}

// Choosing

RackChoice CustomerShoppingData::DecideProductsOnVisitingRack(ItemType productType)
{
    return ChooseUnits(productType, [this](ItemType type) {
        // Zero makes ChooseUnits() pass over the shelf, so a type already bought isn't taken again
        // at a later rack.
        if (IsListed(itemTypesPurchased, type)) return 0;
        if (IsFirstBasket())
        {
            Prefs::SetConstantPickedCount(Prefs::ConstantPickedCount() + 1);
            return itemCountToBuy = kUnitsInFirstBaskets;
        }
        const auto& sets = CustomerAIManager::Get().sameItemSetsWithProb;
        // Each entry is equally likely, so a number that is listed twice is drawn twice as often.
        // Entries below 1 count as 1.
        return std::max(sets[size_t(Engine::Random::Int(0, int(sets.size())))], 1);
    });
}

RackChoice CustomerShoppingData::DecideProductsOnVisitingRackForVip(ItemType productType)
{
    // Asks each shelf for the whole amount; ChooseUnits() stops as soon as the total is reached.
    return ChooseUnits(productType, [this](ItemType) { return itemCountToBuy; });
}

RackChoice CustomerShoppingData::ChooseUnits(ItemType productType, const std::function<int(ItemType)>& unitsWanted)
{
    ProductRack* rack = _currentProductRack.Get();
    const bool isThere =
        IsTargetRackAvailable() && glm::distance(_customer.Owner()->Position(), _currentRackStandPoint->place) <= kShelfReach;
    // The place is kept in this case, so that the customer can wait for the shelver and ask again.
    if (isThere && rack->IsShelverPlacing() && HasInStock(*rack, productType)) return RackChoice::ShelverPlacingProduct;
    if (!isThere || rack->IsShelverPlacing() || !rack->HasItems())
    {
        // Left without EndRackVisit(): a rack that couldn't be searched doesn't count towards the
        // limit of explored racks.
        ReturnRackStandPoint();
        return RackChoice::Nothing;
    }

    // A copy, because shuffling the rack's own list would change the order of its shelves.
    std::vector<Engine::Ref<ProductShelf>> shelves = rack->GetShelves();
    for (const Engine::Ref<ProductShelf>& shelf : Shuffle(shelves))
    {
        if (ItemsCompleted()) break;
        if (!shelf->HaveItems() || (productType != ItemType::None && shelf->itemType != productType)) continue;
        // With 2 of 4 units bought, 3 wanted and 5 on the shelf, this takes 2 and stops at the
        // total.
        for (int left = std::min(unitsWanted(shelf->itemType), shelf->ItemCount()); left > 0 && !ItemsCompleted(); --left) TakeUnit(*shelf);
    }
    if (_currentRackExploredItems.empty())
    {
        EndRackVisit();
        return RackChoice::Nothing;
    }
    Shuffle(_currentRackExploredItems);
    // Counted once per reservation, however often units are chosen from it; the destructor takes
    // back exactly this one.
    if (!std::exchange(_currentRackStandPoint->isTaking, true)) ++rack->customersOnRack;
    return RackChoice::Chosen;
}

void CustomerShoppingData::TakeUnit(ProductShelf& shelf)
{
    GenerateTrash();
    const ItemType type = shelf.itemType; // the shelf may forget it with its last unit
    // The price is fixed now, so a later change doesn't affect units already chosen.
    const float price = ShopDataManager::Get().GetCurrentSalePrice(type);
    Engine::Object* unit = shelf.GetItem();
    purchasedItems.push_back({.itemType = type, .price = price, .tempTransform = unit});
    _currentRackExploredItems.push_back({.shelfIndex = shelf.GetIndex(), .itemTrans = unit});
    if (!IsListed(itemTypesPurchased, type)) itemTypesPurchased.push_back(type);
    // Coming across the missing product by chance also ends the search for it.
    if (type == itemToFound) itemToFound = ItemType::None;
    CustomerAIManager::Get().CustomersChanged();
}

void CustomerShoppingData::EndRackVisit()
{
    ReturnRackStandPoint();
    // Counts each finished visit, whether or not something was taken.
    ++_idleExploredRacks;
}

void CustomerShoppingData::GenerateTrash()
{
    if (!_currentProductRack) return;
    TrashManager& cleaning = TrashManager::Get();
    // Tried with each unit until it succeeds, then no more in this visit; the same goes for the
    // spill.
    if (!_hasLittered) _hasLittered = cleaning.GenerateLitter(*_currentProductRack, _customer.Owner()->Position());
    if (!_hasSpilled) _hasSpilled = cleaning.GenerateSpill(*_currentProductRack);
}

// Picking

std::optional<ShelfLevelType> CustomerShoppingData::PickProducts()
{
    if (_currentRackExploredItems.empty() || !_currentProductRack)
    {
        // Leaves `_currentProductRack` set, which GenerateTrash() still needs if the shopping is
        // now complete.
        EndRackVisit();
        if (ItemsCompleted()) OnItemsCompleted();
        return std::nullopt;
    }
    // Copied, because the front entry is erased below. If the chosen units lie on shelves 2, 0 and
    // 2, this call takes both from shelf 2 and the next one the unit from shelf 0.
    const int shelfIndex = _currentRackExploredItems.front().shelfIndex;
    const auto isOfShelf = [&](const ExploredRackItem& chosen) { return chosen.shelfIndex == shelfIndex; };
    for (const ExploredRackItem& chosen : _currentRackExploredItems)
        if (isOfShelf(chosen)) _currentPickingItems.push_back(chosen.itemTrans);
    std::erase_if(_currentRackExploredItems, isOfShelf);
    return PickTypeOf(*_currentProductRack, shelfIndex);
}

void CustomerShoppingData::OnItemsCompleted()
{
    GenerateTrash();
    if (!_willLookForMissingProduct || isReacted) return;
    // Cleared so that the target is raised just once per visit.
    _willLookForMissingProduct = false;
    // With 4 of 4 units bought the target becomes 5, so ItemsCompleted() is false again and the
    // customer goes on to look for the missing product.
    itemCountToBuy = std::min(itemCountToBuy + 1, CashCounterManager::Get().MaxItemsPurchasingLimit());
    // Drawn again, since the stock and the customer's purchases have changed since the entrance.
    // It may be `None` by now.
    itemToFound = GetNotAvailableProduct();
}

void CustomerShoppingData::PickItemInHand(Engine::Object* handPoint)
{
    for (const Engine::Ref<Engine::Object>& unit : _currentPickingItems)
    {
        if (!unit) continue;
        unit->SetParent(handPoint);
        Engine::Tween::LocalPosition(unit.Get(), glm::vec3(0), kIntoHandSeconds);
    }
}

void CustomerShoppingData::DropItemInBag()
{
    // A customer called away from the rack has already put them there.
    if (_currentPickingItems.empty() && _currentRackStandPoint && _currentRackStandPoint->isTaking)
        Debugger::LogError("Current Picking Items are null");
    for (const auto& unit : std::exchange(_currentPickingItems, {})) PutInBasket(unit.Get());
}

void CustomerShoppingData::PutInBasket(Engine::Object* unit) const
{
    if (!unit) return;
    CustomerFigure& figure = _customer.Figure();
    figure.ShowBasket(true);
    // Otherwise the movement into the hand could go on and shift the unit inside the basket.
    Engine::Tween::StopAll(unit);
    unit->SetParent(figure.cartArt.Get());
    unit->SetLocalPosition(glm::vec3(0));
    // Hidden by its scale rather than destroyed, as `purchasedItems` still refers to the object.
    unit->SetLocalScale(0);
}
}
