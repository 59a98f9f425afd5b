/*
 * Keeps the stock of one shelf as a stack of units, where unit i stands at place i and both
 * filling and taking happen at the end. A stock begins with the first unit, whether placed by
 * hand, restored, refilled or handed over, and ends once the last one is gone for good. In
 * between, the shelf counts among its rack's stocked shelves and listens for prices and level-ups,
 * so beginning and ending have to stay paired. The product outlives the stock: an empty shelf
 * still knows what it is meant for.
 */
#include "game/store/racks/ProductShelf.h"
#include "engine/core/Random.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "engine/visual/ModelBounds.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/StoreLevel.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/TaskReports.h"
#include "game/kit/SoundManager.h"
#include "game/models/goods/RackPlan.h"
#include "game/models/goods/UnitGrid.h"
#include "game/store/ArcFlight.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/racks/PriceTag.h"
#include "game/store/racks/ProductRack.h"

namespace Marrowby
{
namespace
{
constexpr glm::vec3 kSquash{0.14f, -0.2f, 0.14f}; // of a unit that lands
constexpr float kBounceSeconds = 0.3f, kBounceFrequency = 6;
constexpr float kOctavesToFull = 0.75f;                        // by which the sound rises
constexpr float kCheerHop = 0.035f, kCheerWaveSeconds = 0.25f; // the last unit sends a wave through the others
}

void ProductShelf::Awake()
{
    // The methods below use the tag without a check, so the shelf's object needs one among its
    // children.
    Shelf::Awake();
    _priceTag = Owner()->GetInChildren<PriceTag>(true);
}

ProductRack* ProductShelf::ParentRack() const { return static_cast<ProductRack*>(GetRack()); }
int ProductShelf::GetIndex() const { return ParentRack()->FindShelfIndex(this); }
PriceTag* ProductShelf::GetPriceTag() const { return _priceTag.Get(); }

// A grid of 4 by 2 by 3 holds 24 units. Units are let in by this number but put down by index into
// `_places`, so `UnitPlaces` has to give as many places as the grid has cells.
size_t ProductShelf::CapacityFor(const Item& item)
{
    const glm::ivec3 grid = ShelfGrid(item.storageType);
    return size_t(grid.x * grid.y * grid.z);
}

std::vector<glm::vec3> ProductShelf::PlacesFor(const Item& item, const Engine::Object& unit) const
{
    return UnitPlaces(Room(), item.storageType, Engine::LocalBoundsOf(unit).high.y);
}

// Goods of the vegetable rack get a new random angle from each call; all others stand straight.
glm::quat ProductShelf::TurnOf(const Item& item)
{
    return Engine::FromEuler({0, item.rackType == RackType::VegetableRack ? Engine::Random::Int(0, 360) : 0, 0});
}

// The first check that fails gives the answer. The product is compared only while there are units,
// so an empty shelf takes another product of its rack type, even if it was meant for a different
// one.
PlacementResult ProductShelf::CanPlace(ItemType productType, ShelfProdPlacingType placingType) const
{
    if (placingType == ShelfProdPlacingType::ByPlayer && isShelverPlacing) return PlacementResult::ShelverPlacing;
    if (!GetRack()->isAccessible) return PlacementResult::Inaccessible;
    if (isAutoRefill) return PlacementResult::ShelfAutoRefill;
    if (HaveItems() && productType != itemType) return PlacementResult::ProductNotSame;
    const Item& item = ShopDataManager::Get().GetItem(productType);
    if (item.itemType != productType || item.rackType != GetRackType()) return PlacementResult::RackNotSupported;
    return _units.size() < CapacityFor(item) ? PlacementResult::Success : PlacementResult::NoSpaceAvailable;
}

// On a refusal the unit is left untouched with the caller; only who tried is recorded.
PlacementResult ProductShelf::PlaceItem(ItemType productType, Engine::Object* unit, ShelfProdPlacingType placingType)
{
    _prodPlacingType = placingType;
    const PlacementResult result = CanPlace(productType, placingType);
    if (result != PlacementResult::Success) return result;

    const Item& item = ShopDataManager::Get().GetItem(productType);
    // Has to come before the unit joins `_units`: afterwards the shelf no longer looks empty, and
    // `Land` would find no places.
    if (!HaveItems()) BeginStock(item, PlacesFor(item, *unit));
    _units.emplace_back(unit);
    Engine::Tween::StopAll(unit);
    unit->SetParent(Owner());
    unit->SetActive(!ParentRack()->isInPlacingMode);
    // The place is the index the unit has just got: the sixth one flies to place 5.
    _itemMotion = StartRoutine(Land(unit, _units.size() - 1, TurnOf(item)));
    ShopAssetManager::Get().SaveDataToLocal();
    TaskReports::UpdateTaskProgress(DailyTaskId::DailyStockProduct, 1, int(GetRackType()));
    return result;
}

Engine::Routine ProductShelf::Land(Engine::Ref<Engine::Object> unit, size_t place, glm::quat turn)
{
    co_await MoveObjectOnCurve(unit, {.position = _places[place], .rotation = turn});
    // During the flight the unit may have been taken off, and its place may be gone or belong to
    // another.
    if (place >= _units.size() || _units[place] != unit) co_return;
    Engine::Tween::PunchScale(unit.Get(), kSquash, kBounceSeconds, {.frequency = kBounceFrequency});
    if (isShelverPlacing) co_return;

    // With 24 places, the 12th unit gives 0.5 and a factor of 2^0.375, about 1.3; the 24th gives
    // 2^0.75, about 1.68.
    const float filled = float(place + 1) / float(_places.size());
    SoundManager::Get().PlaySound(SoundType::ItemPlacement, hapticForce::Light, std::exp2(filled * kOctavesToFull));
    if (place + 1 < _places.size()) co_return;
    for (size_t i = 0; i < place; ++i)
    {
        // From its place, not from where it is: in a slow frame it may still be on the way.
        Engine::Object* neighbour = _units[i].Get();
        const glm::vec3 rest = _places[i];
        // The delay grows along the shelf: a unit at x = -width/2 hops at once, one in the middle
        // after 0.125 seconds, one at +width/2 after 0.25.
        Engine::Tween::Value(neighbour, 0, kCheerHop, 0.1f,
                             [neighbour, rest](float hop) { neighbour->SetLocalPosition(rest + glm::vec3(0, hop, 0)); },
                             {.delay = kCheerWaveSeconds * (0.5f + rest.x / Room().width), .repeat = 2, .backAndForth = true});
    }
}

void ProductShelf::BeginStock(const Item& item, std::vector<glm::vec3> places)
{
    // A shelf whose last unit is merely on offer has no units but still has its places. Ending
    // that stock first keeps the rack from counting the shelf twice.
    EndStock();
    itemType = item.itemType;
    _places = std::move(places);
    ParentRack()->SetItemsWeHave(ParentRack()->ItemsWeHave() + 1);
    _priceChanged = ShopDataManager::Get().OnItemPriceChanged.Add([this](ItemType type, float price) { OnItemPriceChanged(type, price); });
    _levelUp = StoreLevel::OnLevelUp.Add([this](const Item& changed) { OnLevelUp(changed); });
    // No level has changed here; this draws the price for the first time, and needs the `itemType`
    // set above to do so.
    OnLevelUp(item);
}

// `_places` tells whether a stock is running, so a second call does nothing and the rack's count
// drops once per stock. `itemType` stays, for the next refill and for the tag.
void ProductShelf::EndStock()
{
    if (_places.empty()) return;
    _places.clear();
    ParentRack()->SetItemsWeHave(ParentRack()->ItemsWeHave() - 1);
    _priceChanged.End();
    _levelUp.End();
    _refilling.Stop(); // nothing is left to grow, and the next refill mustn't wait for it
}

void ProductShelf::OnItemPriceChanged(ItemType productType, float price)
{
    if (productType == itemType) _priceTag->ShowPrice(ShopDataManager::Get().GetItem(itemType), price);
}

void ProductShelf::OnLevelUp(const Item& item)
{
    if (item.itemType == itemType) _priceTag->ShowPrice(item, ShopDataManager::Get().GetCurrentSalePrice(itemType));
}

// Puts a new unit straight into its place, without flight or saving. The caller makes sure that
// there are fewer units than the shelf can hold.
Engine::Object* ProductShelf::AddUnit(const Item& item, const glm::quat& turn)
{
    Engine::Tree unit = item.model.Build();
    if (_places.empty()) BeginStock(item, PlacesFor(item, *unit));
    unit->SetLocalPosition(_places[_units.size()]);
    unit->SetLocalRotation(turn);
    unit->SetActive(!ParentRack()->isInPlacingMode);
    return _units.emplace_back(Owner()->Attach(std::move(unit))).Get();
}

// Leaves the stock open even when this was the last unit: `ReturnObject` still needs the places,
// and `RemoveItem` closes it.
Engine::Object* ProductShelf::TakeTop()
{
    if (!HaveItems()) return nullptr;
    Engine::Object* unit = _units.back().Get();
    _units.pop_back();
    _itemMotion.Stop();
    Engine::Tween::StopAll(unit);
    // A unit caught while growing or bouncing would otherwise keep that size in the customer's
    // hands or in a box.
    unit->SetLocalScale(1);
    return unit;
}

Engine::Object* ProductShelf::GetItem()
{
    Engine::Object* unit = TakeTop();
    if (unit) RemoveItem();
    return unit;
}

Engine::Object* ProductShelf::GetNextItem()
{
    _offered = isAutoRefill ? nullptr : TakeTop();
    return _offered.Get();
}

// Settles an offer, and is also the last step of `GetItem` and `ClearAllItems`.
void ProductShelf::RemoveItem()
{
    _offered = nullptr;
    ShopAssetManager::Get().SaveDataToLocal();
    IsEmpty();
}

void ProductShelf::ReturnObject()
{
    if (!_offered) return;
    // The offered unit came from the end, so the count of the others is the index of its old
    // place. If it still stands there, its turn is kept too, as `TurnOf` could give a vegetable a
    // new angle.
    if (const glm::vec3& place = _places[_units.size()]; _offered->LocalPosition() != place) // it was stopped on its way
    {
        _offered->SetLocalPosition(place);
        _offered->SetLocalRotation(TurnOf(ShopDataManager::Get().GetItem(itemType)));
    }
    _units.push_back(std::exchange(_offered, nullptr));
}

void ProductShelf::IsEmpty()
{
    if (HaveItems() || _places.empty()) return;
    // Comes before the refill, whose first `AddUnit` then finds no places and begins a new stock.
    EndStock();
    if (isAutoRefill) return RefillOrEnd();
    soldOutAt = Engine::Time::Now();
    _priceTag->ShowSoldOut();
    _priceTag->CheckToRemovePriceTag();
}

void ProductShelf::SetData(int quantity, ItemType type, uint8_t currentRefillCount, uint8_t totalRefillCount)
{
    const Item& item = ShopDataManager::Get().GetItem(type);
    if (item.itemType != type || item.rackType != GetRackType())
        return Engine::Log::Warning("A saved shelf of a {} has no place for product {}", GetRackType(), int(type));
    itemType = type;
    isAutoRefill = totalRefillCount != 0;
    totalAutoRefillAmount = totalRefillCount;
    // More refills used than bought can't be: 5 of 3 becomes 3.
    currentAutoRefillAmount = std::min(currentRefillCount, totalRefillCount);
    // A saved 30 on a shelf for 24 restores 24 units; zero or less restores none.
    const int count = std::min(quantity, int(CapacityFor(item)));
    while (ItemCount() < count) AddUnit(item, TurnOf(item));
    if (HaveItems()) return;
    if (isAutoRefill) RefillOrEnd(); // nobody else could ever fill it
    else _priceTag->ShowSoldOut();
}

// Does nothing while new units are growing. On a shelf that refills itself, `RemoveItem` goes on
// to the next refill.
void ProductShelf::ClearAllItems()
{
    if (!HaveItems() || IsRefilling()) return;
    while (Engine::Object* unit = TakeTop()) unit->Destroy();
    RemoveItem();
}

void ProductShelf::ChangeItemStatus(bool show)
{
    for (const auto& unit : _units) unit->SetActive(show);
    // The tag of a shelf that was never given a product stays hidden even when the rest is shown.
    _priceTag->Owner()->SetActive(show && itemType != ItemType::None);
}

void ProductShelf::CopyTo(ProductShelf& other)
{
    if (itemType == ItemType::None) return;
    other.itemType = itemType;
    other.isAutoRefill = isAutoRefill;
    other.totalAutoRefillAmount = totalAutoRefillAmount;
    other.currentAutoRefillAmount = currentAutoRefillAmount;
    if (!HaveItems()) return other._priceTag->ShowSoldOut();

    // Adds one to the other rack's count, as `EndStock` below takes one from this rack's. The
    // places are copied because the loop still reads them here.
    other.BeginStock(ShopDataManager::Get().GetItem(itemType), _places);
    for (const auto& unit : std::exchange(_units, {}))
    {
        Engine::Tween::StopAll(unit.Get());
        unit->SetParent(other.Owner());
        unit->SetLocalPosition(_places[other._units.size()]); // even one that was still flying or growing
        unit->SetLocalScale(1);
        other._units.push_back(unit);
    }
    EndStock();
}
}
