/*
 * Answers questions about the store's racks, shelves, boxes, counters and stands, mostly by
 * walking the manager's lists afresh on each call. Customer lookups start from racks that hold
 * goods, while staff lookups pair a waiting shelf or a stored box with its rack and return an
 * empty pair when nothing fits. ItemChosenToPopulate() joins both staff lookups, so that a box is
 * picked only if some shelf can take it. Withdrawn goods are valued, and on request removed,
 * through one shared walk over product shelves and storage. The rack counts differ from the rest:
 * they are kept in _rackTemplates and must be reset before they are gathered again.
 */
#include "game/customers/counters/CashCounterBase.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/Places.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/fixtures/ElectronicStand.h"
#include "game/store/fixtures/FloorPlan.h"
#include "game/store/racks/PriceTag.h"
#include "game/store/racks/ProductRack.h"
#include "game/store/racks/ProductShelf.h"
#include "game/store/racks/StorageRack.h"
#include "game/store/racks/StorageShelf.h"
#include <set>

namespace Marrowby
{
namespace
{
/// The floor on which boxes count as lying about: the doorway and the sales floor, except where the till stands.
constexpr Places::Area kBoundsZone[] = {
    {-1.5f, 1, 6.15f, 7.95f}, {-18, 19, 7.95f, 10}, {-18, 0.5f, 10, 13}, {4, 19, 10, 13}, {-18, 19, 13, 18.1f}};

// Both ends of each range are meant to be reachable, so FindOrderMenu() passes the upper limits to
// the random draw raised by one.
constexpr int kFewestOrderLines = 2, kMostOrderLines = 3, kFewestOfALine = 2, kMostOfALine = 6;

/// Those of one kind that still exist.
template <class T, class Listed> std::vector<T*> AllOf(const std::vector<Engine::Ref<Listed>>& list)
{
    std::vector<T*> found;
    // The cast gives null for an entry of another kind as well as for a null pointer, so one test
    // drops both. The result is a separate list in the same order, which lets callers remove
    // entries from the original while they walk it.
    for (const Engine::Ref<Listed>& entry : list) if (T* ofKind = dynamic_cast<T*>(entry.Get())) found.push_back(ofKind);
    return found;
}

// Yields one entry per shelf, not per product: a product on two shelves appears twice, and callers
// that need it once must merge the entries themselves.
std::vector<ProductShelf*> StockedShelvesOf(const std::vector<ProductRack*>& racks)
{
    std::vector<ProductShelf*> shelves;
    for (const ProductRack* rack : racks)
        for (const Engine::Ref<ProductShelf>& shelf : rack->GetShelves()) if (shelf->ItemCount() > 0) shelves.push_back(shelf.Get());
    return shelves;
}

// The type alone is not enough: a shelf set to this product but holding no units does not count.
bool HasUnitsOf(const ProductRack& rack, ItemType itemType)
{
    return std::ranges::any_of(rack.GetShelves(), [&](const auto& shelf) { return shelf->ItemCount() > 0 && shelf->itemType == itemType; });
}

/// The shelves that the staff may fill, whatever their tags say.
std::vector<ShopAssetManager::ShelfOfRack> EmptyShelvesOf(const std::vector<ProductRack*>& racks)
{
    std::vector<ShopAssetManager::ShelfOfRack> shelves;
    for (ProductRack* rack : racks)
    {
        const auto waits = [](const auto& shelf) { return shelf->WaitsForStaff(); };
        // A rack is left out as a whole if none of its shelves waits or if it is closed to staff;
        // otherwise only its waiting shelves are added, not their neighbours.
        if (std::ranges::none_of(rack->GetShelves(), waits) || !rack->IsOpenToStaff()) continue;
        for (const Engine::Ref<ProductShelf>& shelf : rack->GetShelves()) if (waits(shelf)) shelves.emplace_back(rack, shelf.Get());
    }
    return shelves;
}

// A tag counts while its object is active. The item type stored in a hidden tag says nothing, so
// test this before relying on it.
bool IsTagged(const ProductShelf& shelf) { return shelf.GetPriceTag()->Owner()->IsActive(); }

// Decides whether a box of this product may go on the shelf. A shelf being aimed at is refused
// even when empty, an empty one takes any product, and a filled one must match and have room.
bool TakesBoxOf(const StorageShelf& shelf, ItemType itemType)
{
    if (shelf.IsAimedAt()) return false;
    if (!shelf.HaveItems()) return true;
    // The first box stands for the whole shelf, so this relies on a shelf holding one kind of box.
    // If that box is not a ProductBox the cast gives null and the shelf is refused. The return for
    // empty shelves must stay above, since front() needs an element.
    const auto* first = dynamic_cast<const ProductBox*>(shelf.ProdBoxes().front().Get());
    return first && first->GetItemType() == itemType && shelf.CanPlaceMoreBoxes();
}

bool HasStorageService() { return ShopDataManager::Get().SerivcesPurcashed(ServicesType::Storage); }

/// Returns what the refills that were paid for but not used are worth.
float ClearShelf(ProductShelf& shelf)
{
    const Item& item = ShopDataManager::Get().GetItem(shelf.itemType);
    // Must be worked out before the fields are zeroed below. With a total of 5 and a current
    // amount of 2, 3 refills are left; at 12 units per refill and a salePrice of 1.5 the method
    // returns 1.5 * 12 * 3 = 54. Without auto refill it returns 0.
    const int refillsLeft = shelf.isAutoRefill ? std::abs(shelf.totalAutoRefillAmount - shelf.currentAutoRefillAmount) : 0;
    shelf.isAutoRefill = false;
    shelf.totalAutoRefillAmount = shelf.currentAutoRefillAmount = 0;
    // The count is read once at the start, so the loop ends after that many calls even if
    // GetItem() gives null for some of them.
    for (int left = shelf.ItemCount(); left > 0; --left)
        if (Engine::Object* unit = shelf.GetItem()) unit->Destroy();
    shelf.GetPriceTag()->ClearPriceTag();
    return item.salePrice * float(item.unitCount) * float(refillsLeft);
}
}

// For customers

std::vector<ProductRack*> ShopAssetManager::GetProductionRacks() const { return AllOf<ProductRack>(_allRacks); }
std::vector<StorageRack*> ShopAssetManager::StorageRacks() const { return AllOf<StorageRack>(_allRacks); }

// Starts from _availableRacks, whereas GetProductionRacks() starts from _allRacks. Queries built
// on one can therefore see other racks than queries built on the other.
std::vector<ProductRack*> ShopAssetManager::GetNonEmptyRacks() const
{
    std::vector<ProductRack*> racks = AllOf<ProductRack>(_availableRacks);
    std::erase_if(racks, [](const ProductRack* rack) { return !rack->HasItems(); });
    return racks;
}

// The first match in list order wins, whether or not it holds goods. Null entries are skipped, and
// null is returned if there is no such rack.
Rack* ShopAssetManager::GetRack(RackType rackType) const
{
    for (const Engine::Ref<Rack>& rack : _allRacks) if (rack && rack->GetRackType() == rackType) return rack.Get();
    return nullptr;
}

// Narrows by rack type before looking at shelves, and passes over a rack that is being placed even
// if it holds the product. Callers must expect null.
ProductRack* ShopAssetManager::FindRackContainingItem(ItemType itemType) const
{
    const RackType rackType = ShopDataManager::Get().GetItemRackType(itemType);
    for (ProductRack* rack : GetNonEmptyRacks())
        if (rack->GetRackType() == rackType && !rack->isInPlacingMode && HasUnitsOf(*rack, itemType)) return rack;
    return nullptr;
}

int ShopAssetManager::GetItemCountOnProductionRacks() const
{
    int count = 0;
    for (const ProductShelf* shelf : StockedShelvesOf(GetNonEmptyRacks())) count += shelf->ItemCount();
    return count;
}

// For the staff

ShopAssetManager::ShelfOfRack ShopAssetManager::GetProductRackAndShelf(ItemType itemType) const
{
    const RackType rackType = ShopDataManager::Get().GetItemRackType(itemType);
    // An untagged shelf takes any product of the right rack type, a tagged one only the product on
    // its tag. The first fit wins, so an untagged shelf early in the list is chosen before a later
    // one tagged for this very product.
    for (const auto& [rack, shelf] : EmptyShelvesOf(GetProductionRacks()))
        if (rack->GetRackType() == rackType && (!IsTagged(*shelf) || shelf->GetPriceTag()->itemType == itemType)) return {rack, shelf};
    return {};
}

// The flag selects one half of the waiting shelves: true gives only those with an active tag,
// false only those without.
std::vector<ShopAssetManager::ShelfOfRack> ShopAssetManager::FindEmptyShelves(bool withPriceTag) const
{
    std::vector<ShelfOfRack> shelves = EmptyShelvesOf(GetProductionRacks());
    std::erase_if(shelves, [&](const ShelfOfRack& found) { return IsTagged(*found.second) != withPriceTag; });
    return shelves;
}

// Compares the assigned types and ignores stock, so an empty shelf set to the same product counts
// as well. The shelf itself is excluded by its address.
bool ShopAssetManager::HasOtherShelfFor(const ProductShelf& shelf) const
{
    for (const ProductRack* rack : GetProductionRacks())
        for (const Engine::Ref<ProductShelf>& other : rack->GetShelves())
            if (other.Get() != &shelf && other->itemType == shelf.itemType) return true;
    return false;
}

// The common search behind the storage lookups: the caller's test picks the box, and the rack must
// also be open to staff. Without the storage service the result is empty even if boxes stand on
// the racks.
ShopAssetManager::StoredBox ShopAssetManager::FindStoredBox(const std::function<bool(const ProductBox&)>& isWanted) const
{
    if (!HasStorageService()) return {};
    for (StorageRack* rack : StorageRacks())
        for (const Engine::Ref<StorageShelf>& shelf : rack->GetShelves())
            for (ProductBox* box : AllOf<ProductBox>(shelf->ProdBoxes())) if (isWanted(*box) && rack->IsOpenToStaff()) return {rack, box};
    return {};
}

ShopAssetManager::StoredBox ShopAssetManager::FindBoxForRackFromStorage(ItemType itemType) const
{
    return FindStoredBox([&](const ProductBox& box) { return box.IsFreeForStaff() && box.GetItemType() == itemType; });
}

ShopAssetManager::StoredBox ShopAssetManager::FindBoxForRackFromStorage(RackType rackType) const
{
    return FindStoredBox([&](const ProductBox& box) {
        return box.IsFreeForStaff() && ShopDataManager::Get().GetItemRackType(box.GetItemType()) == rackType; });
}

ShopAssetManager::StoredBox ShopAssetManager::GetStorageRackAndBox(ItemType typeOfItem) const
{
    // This only logs. The search below makes the same check itself and then returns an empty pair.
    if (!HasStorageService()) Engine::Log::Info("Storage license is not purchased!");
    // Tests the product alone, so unlike FindBoxForRackFromStorage() it can return a box for which
    // IsFreeForStaff() is false.
    const StoredBox found = FindStoredBox([&](const ProductBox& box) { return box.GetItemType() == typeOfItem; });
    if (found.second) Engine::Log::Info("Box found in storage and returned");
    return found;
}

// Takes the first shelf that accepts the box, in rack and shelf order. An empty shelf early in the
// list therefore wins over a later one that already holds the same product.
std::pair<StorageRack*, StorageShelf*> ShopAssetManager::FindStorageShelf(ItemType itemType) const
{
    for (StorageRack* rack : StorageRacks())
        for (const Engine::Ref<StorageShelf>& shelf : rack->GetShelves())
            if (TakesBoxOf(*shelf, itemType) && rack->IsOpenToStaff()) return {rack, shelf.Get()};
    return {};
}

bool ShopAssetManager::IsStorageShelfAvailable(const ProductBox& box) const { return FindStorageShelf(box.GetItemType()).second; }

std::pair<StorageRack*, StorageShelf*> ShopAssetManager::GetStorageRackAndShelf(ItemType itemType) const
{
    const auto found = FindStorageShelf(itemType);
    if (!found.second) Engine::Log::Info("rackToReturn, shelfToReturn ");
    return found;
}

std::optional<ShopAssetManager::Refill> ShopAssetManager::ItemChosenToPopulate() const
{
    // A box is needed if nobody has it and some waiting shelf can take its product. Both sources
    // below share this test, so the shelf lookup made for the returned Refill finds a shelf again.
    const auto isNeeded = [this](const ProductBox& box) { return !box.hasOwner && GetProductRackAndShelf(box.GetItemType()).second; };
    // Storage is searched first, and loose boxes only if it yields nothing. The rack in the Refill
    // tells the two apart: it is null for a box taken from the floor.
    if (const auto [rack, box] = FindStoredBox(isNeeded); box) return Refill{box, GetProductRackAndShelf(box->GetItemType()), rack};

    for (ProductBox* box : AllOf<ProductBox>(BoxDataManager::Get().boxesWeHave()))
    {
        // Stored boxes had their turn above. Skipping them here also keeps them from being picked
        // when the storage service has not been bought. The shelf search comes last, as it walks
        // the racks for each box.
        if (!box->ItemsAvailable() || box->IsStoredInStorage() || !isNeeded(*box)) continue;
        if (FloorPlan::PickupAreaAt(box->Owner()->Position()))
            return Refill{box, GetProductRackAndShelf(box->GetItemType()), nullptr};
    }
    return std::nullopt;
}

ProductBox* ShopAssetManager::BoxToStore() const
{
    // Picks the first loose box that holds items, has no owner, lies within the bounds and has a
    // storage shelf to go to. Whether a product shelf could use it is not asked here.
    for (ProductBox* box : AllOf<ProductBox>(BoxDataManager::Get().boxesWeHave()))
        if (box->ItemsAvailable() && !box->hasOwner && IsTransformInBounds(*box->Owner()) && IsStorageShelfAvailable(*box)) return box;
    return nullptr;
}

bool ShopAssetManager::IsTransformInBounds(const Engine::Object& transform)
{
    // One matching area is enough. At x = 2, z = 11 a box lies in the gap between the two middle
    // areas, which end at 0.5 and begin at 4, so it is out of bounds; at x = 5, z = 11 it is
    // inside.
    return std::ranges::any_of(kBoundsZone, [&](const Places::Area& area) { return area.Contains(transform.Position()); });
}

// For the economy, deliveries, tasks and cleaning

std::vector<ItemType> ShopAssetManager::GetItemTypeStockedOnProductionRacks() const
{
    std::vector<ItemType> types;
    // Each type is kept once, in the order first met, so a product filling five shelves weighs no
    // more in GetRandomUnlockedStockedItemType() than one on a single shelf.
    for (const ProductShelf* shelf : StockedShelvesOf(GetNonEmptyRacks()))
        if (std::ranges::count(types, shelf->itemType) == 0) types.push_back(shelf->itemType);
    return types;
}

ItemType ShopAssetManager::GetRandomUnlockedStockedItemType() const { return GetRandomElement(GetItemTypeStockedOnProductionRacks()); }

// Season goods are those with license index 0. With false the call only works out their value;
// with true it also removes them from the store.
float ShopAssetManager::GetAndClearSeasonPassItemsAmount(bool clearSeasonPassItems)
{
    const auto isOfSeason = [](ItemType type) { return ShopDataManager::Get().GetProductLicenseIndex(type) == 0; };
    return GetAndClearItemsAmount(isOfSeason, clearSeasonPassItems);
}

float ShopAssetManager::GetAndClearDeprecatedItemsAmount(bool clearDeprecatedItems)
{
    const ShopDataManager& economy = ShopDataManager::Get();
    // Index 1 alone does not make a product withdrawn; it must be marked as deactivated too.
    const auto isWithdrawn = [&](ItemType type) { return economy.GetProductLicenseIndex(type) == 1 && economy.GetItem(type).deactivated; };
    return GetAndClearItemsAmount(isWithdrawn, clearDeprecatedItems);
}

// Adds up units on product shelves and in stored boxes at the current sale price: 4 units on a
// shelf and 10 in a box, at 2 each, give 28. Unused refills are added only when clearing. Boxes
// that are not on a storage shelf are not counted.
float ShopAssetManager::GetAndClearItemsAmount(const std::function<bool(ItemType)>& qualifies, bool clear)
{
    const ShopDataManager& economy = ShopDataManager::Get();
    float sum = 0;
    for (const ProductRack* rack : GetProductionRacks())
    {
        for (const Engine::Ref<ProductShelf>& shelf : rack->GetShelves())
        {
            if (shelf->itemType == ItemType::None || !qualifies(shelf->itemType)) continue;
            // The units must be valued before ClearShelf() destroys them, as it returns only the
            // worth of the refills.
            sum += economy.GetCurrentSalePrice(shelf->itemType) * float(shelf->ItemCount());
            if (clear) sum += ClearShelf(*shelf);
        }
    }
    for (const StorageRack* rack : StorageRacks())
    {
        for (const Engine::Ref<StorageShelf>& shelf : rack->GetShelves())
        {
            // AllOf() hands over its own list, so RemoveBox() can change the shelf's list without
            // upsetting this loop.
            for (ProductBox* box : AllOf<ProductBox>(shelf->ProdBoxes()))
            {
                if (box->GetItemType() == ItemType::None || !qualifies(box->GetItemType())) continue;
                sum += economy.GetCurrentSalePrice(box->GetItemType()) * float(box->ItemsCount());
                if (!clear) continue;
                // The box leaves the shelf's list before it is destroyed, so that the shelf keeps
                // no entry for a dead box.
                shelf->RemoveBox(*box);
                box->Owner()->Destroy();
            }
        }
    }
    // One save request covers all removals; merely asking for the value changes nothing and
    // requests none.
    if (clear) SaveDataToLocal();
    return sum;
}

std::vector<std::pair<ItemType, int>> ShopAssetManager::FindOrderMenu() const
{
    const ShopDataManager& economy = ShopDataManager::Get();
    Engine::Log::Info("Delivery Boy: Prefs.HasOnlineDeliveryTutorialPlayed: {0}", Prefs::HasOnlineDeliveryTutorialPlayed());
    std::vector<std::pair<ItemType, int>> menu;
    if (!Prefs::HasOnlineDeliveryTutorialPlayed()) // the first order asks for what the shelves hold
    {
        for (const ProductShelf* shelf : StockedShelvesOf(GetProductionRacks()))
        {
            // Shelves with the same product become one line: 4 units on one and 3 on another are
            // ordered as 7. Products whose oldLicense is 0 get no line.
            const auto line = std::ranges::find(menu, shelf->itemType, &std::pair<ItemType, int>::first);
            if (line != menu.end()) line->second += shelf->ItemCount();
            else if (economy.GetItem(shelf->itemType).oldLicense != 0) menu.emplace_back(shelf->itemType, shelf->ItemCount());
        }
        return menu;
    }

    std::vector<ItemType> products;
    for (const int license : economy.GetPurchasedLicenses())
        std::ranges::copy(economy.GetAllItemsFromLicense(license), std::back_inserter(products));
    Shuffle(products);
    // Cutting a shuffled list draws products without picking an entry twice. The minimum matters
    // for short lists: with 1 product and a draw of 3, resize() would otherwise add two default
    // entries.
    products.resize(std::min(products.size(), size_t(Engine::Random::Int(kFewestOrderLines, kMostOrderLines + 1))));
    for (const ItemType product : products) menu.emplace_back(product, Engine::Random::Int(kFewestOfALine, kMostOfALine + 1));
    return menu;
}

// Any rack of the type will do, stocked or not; storage racks are ruled out whatever stands in the
// store.
bool ShopAssetManager::RackAvailableForItem(RackType rackType) const { return rackType != RackType::Storage && GetRack(rackType); }

// Unlike FindRackContainingItem(), this also counts goods on a rack that is being placed.
bool ShopAssetManager::ItemAvailableInShop(RackType rackType, ItemType itemType) const
{
    return std::ranges::any_of(GetProductionRacks(), [&](const ProductRack* rack) {
        return rack->GetRackType() == rackType && HasUnitsOf(*rack, itemType); });
}

std::vector<CashCounterBase*> ShopAssetManager::GetAllCashCounters(CashCounterType cashCounterType) const
{
    std::vector<CashCounterBase*> counters = AllOf<CashCounterBase>(_allCashCounters);
    std::erase_if(counters, [&](const CashCounterBase* counter) { return counter->cashCounterType != cashCounterType; });
    return counters;
}

ElectronicStand* ShopAssetManager::GetElectronicStand(ElectronicEquipmentType equipmentType) const
{
    for (ElectronicStand* stand : AllOf<ElectronicStand>(_allElectronicStands))
        if (stand->electronicEquipmentType == equipmentType) return stand;
    // Callers must be ready for null: a missing stand is only logged.
    Engine::Log::Warning("Electronic Stand of type {0} not found.", equipmentType);
    return nullptr;
}

// Counts

int ShopAssetManager::GetFurnitureCountFromAllRacks(RackType rackType, VariationType variationType, DesignType designType) const
{
    // Racks can share one main transform, as the sides of one piece of furniture do. The set
    // counts that piece once: three matching racks on two transforms give 2.
    std::set<const Engine::Object*> fixtures;
    for (const Engine::Ref<Rack>& rack : _allRacks)
    {
        if (rack && rack->GetRackType() == rackType && rack->GetVariationType() == variationType && rack->GetDesignType() == designType)
            fixtures.insert(rack->MainTransform());
    }
    Engine::Log::Info("Rack Count: {0}", fixtures.size());
    return int(fixtures.size());
}

// Call this before UpdateAllRacksPrices(), which adds to the quantities; without the reset a
// second run would count everything twice.
void ShopAssetManager::ResetRacksList()
{
    for (RacksData& entry : _rackTemplates) entry.quantity = 0;
}

void ShopAssetManager::UpdateAllRacksPrices()
{
    for (const RacksData& entry : _rackTemplates)
    {
        const int count = GetFurnitureCountFromAllRacks(entry.rackType, entry.variationType, entry.designType);
        if (count == 0) continue;
        Engine::Log::Info("FPS ShopAssetManager UpdateAllRacksPrices RackType: {0}, VariationType: {1}, DesignType {2} Count: {3}",
                          entry.rackType, entry.variationType, entry.designType, count);
        // A rack that wears a film was bought as a plain one.
        const DesignType design = entry.designType;
        // Film designs are booked under the plain one. With 2 Xmas racks and 3 Default racks of
        // the same type and variation, the Default entry gains 5 and the Xmas entry gains nothing.
        const bool isFilmed = design == DesignType::Xmas || design == DesignType::CNY || design == DesignType::Love25;
        UpdateRacksList(entry.rackType, entry.variationType, isFilmed ? DesignType::Default : design, count);
    }
}

void ShopAssetManager::UpdateRacksList(RackType rackType, VariationType variationType, DesignType designType, int quantity)
{
    // EntryOf() gives a read-only pointer into _rackTemplates, so its offset from the start serves
    // as the index for writing. If there is no such entry the quantity is dropped silently.
    if (const RacksData* entry = EntryOf(rackType, variationType, designType))
        _rackTemplates[size_t(entry - _rackTemplates.data())].quantity += quantity;
}

// Reads the stored quantity, not the racks themselves, so it is only as fresh as the last update.
// Unknown combinations give 0.
int ShopAssetManager::GetFurnitureCount(RackType rackType, VariationType variationType, DesignType designType) const
{
    const RacksData* entry = EntryOf(rackType, variationType, designType);
    return entry ? entry->quantity : 0;
}
}
