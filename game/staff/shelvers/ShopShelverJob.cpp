#include "game/staff/shelvers/ShopShelverJob.h"
#include "game/customers/CustomerAIManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/ordering/OrderSystem.h"
#include "game/staff/shelvers/StorageRoom.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/racks/PriceTag.h"
#include "game/store/racks/ProductRack.h"
#include "game/store/racks/ProductShelf.h"
#include <map>
#include <set>

namespace Marrowby
{
namespace
{
enum class From : uint8_t { Storage, Outside };
constexpr From kSources[] = {From::Storage, From::Outside};

/// Of a product, or for a type of rack.
ProductBox* FindBoxOf(auto kind, From from)
{
    if (from == From::Storage) return ShopAssetManager::Get().FindBoxForRackFromStorage(kind).second;
    return BoxDataManager::Get().FindBoxForRackFromOutside(kind);
}

/// Those that wait for staff, in the order in which they were built.
struct EmptyShelves
{
    using List = std::vector<ShopAssetManager::ShelfOfRack>;
    const List tagged = ShopAssetManager::Get().FindEmptyShelves(true), untagged = ShopAssetManager::Get().FindEmptyShelves(false);

    /// Its own, else one without a tag, else one whose product gives up its place.
    ProductShelf* For(const Item& item) const
    {
        for (const auto& [_, shelf] : tagged) if (shelf->itemType == item.itemType) return shelf;
        for (const List* shelves : {&untagged, &tagged})
            for (const auto& [rack, shelf] : *shelves) if (rack->GetRackType() == item.rackType) return shelf;
        return nullptr;
    }
};

/// Neither stocked nor named by a tag.
std::vector<const Item*> ProductsOnNoShelf()
{
    std::set<ItemType> onShelves;
    for (const ProductRack* rack : ShopAssetManager::Get().GetProductionRacks())
        for (const auto& shelf : rack->GetShelves())
            if (shelf->HaveItems() || shelf->GetPriceTag()->Owner()->IsActive()) onShelves.insert(shelf->itemType);
    std::vector<const Item*> products;
    for (const Item& item : ShopDataManager::Get().Items())
        if (!onShelves.contains(item.itemType)) products.push_back(&item);
    return products;
}

using Job = std::optional<ShopShelverJob>;

Job ShelveOneOf(std::span<const Item* const> products, const EmptyShelves& empty)
{
    for (const Item* item : products)
        if (ProductShelf* shelf = empty.For(*item))
            for (const From from : kSources)
                if (ProductBox* box = FindBoxOf(item->itemType, from)) return ShopShelverJob{.box = box, .shelf = shelf};
    return std::nullopt;
}

Job ShelveAsTagged(const EmptyShelves& empty)
{
    for (const From from : kSources)
        for (const auto& [_, shelf] : empty.tagged)
            if (ProductBox* box = FindBoxOf(shelf->itemType, from)) return ShopShelverJob{.box = box, .shelf = shelf};
    return std::nullopt;
}

/// A second shelf of something, where one is left when the products have theirs that are on their way.
Job ShelveAnything(const EmptyShelves& empty, std::span<const Item* const> onNoShelf)
{
    std::map<RackType, int> shelvesLeft;
    for (const auto& [rack, _] : empty.untagged) ++shelvesLeft[rack->GetRackType()];
    for (const Item* item : onNoShelf)
        if (OrderSystem::Get().GetOrderCountOfType(int(item->itemType), OrderType::Product) > 0) --shelvesLeft[item->rackType];
    for (const From from : kSources)
        for (const auto& [rack, shelf] : empty.untagged)
            if (shelvesLeft[rack->GetRackType()] > 0)
                if (ProductBox* box = FindBoxOf(rack->GetRackType(), from)) return ShopShelverJob{.box = box, .shelf = shelf};
    return std::nullopt;
}

Job FillShelf()
{
    const EmptyShelves empty;
    if (empty.tagged.empty() && empty.untagged.empty()) return std::nullopt;
    std::vector<const Item*> awaited, onNoShelf = ProductsOnNoShelf();
    for (const Item& item : ShopDataManager::Get().Items())
        if (CustomerAIManager::Get().IsAwaited(item.itemType)) awaited.push_back(&item);
    if (const Job job = ShelveOneOf(awaited, empty)) return job;
    if (const Job job = ShelveAsTagged(empty)) return job;
    if (const Job job = ShelveOneOf(onNoShelf, empty)) return job;
    return ShelveAnything(empty, onNoShelf);
}
}

std::optional<ShopShelverJob> FindBoxToStack()
{
    if (const Job job = FillShelf()) return job;
    if (!ShopDataManager::Get().SerivcesPurcashed(ServicesType::Storage)) return std::nullopt;
    ProductBox* box = OldestBoxToStore();
    return box ? Job({.box = box, .shelf = nullptr}) : std::nullopt;
}
}
