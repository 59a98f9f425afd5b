/*
 * Finds the next box to carry and the shelf for it. FillShelf reads the empty shelves and the
 * products without a place once, then tries its four steps in turn and returns the first job
 * found. Each step gets its own copy of a Shortest without candidates, so distances are compared
 * within a step and a near job of a later step cannot beat a far one of an earlier step. Storage
 * is considered when no shelf can be filled.
 */
#include "game/staff/shelvers/ShopShelverJob.h"
#include "engine/time/Time.h"
#include "engine/walking/WalkingGround.h"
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
/// Of a product, or for a type of rack: from storage, else from outside.
ProductBox* FindBoxOf(auto kind)
{
    // Distance plays no part here: a stored box is preferred even if one outside is nearer.
    if (ProductBox* stored = ShopAssetManager::Get().FindBoxForRackFromStorage(kind).second) return stored;
    return BoxDataManager::Get().FindBoxForRackFromOutside(kind);
}

bool IsOnSale(const Item& item) { return ShopAssetManager::Get().ItemAvailableInShop(item.rackType, item.itemType); }

/// Those waiting for staff, in the order they were built.
struct EmptyShelves
{
    using List = std::vector<ShopAssetManager::ShelfOfRack>;
    const List tagged = ShopAssetManager::Get().FindEmptyShelves(true), untagged = ShopAssetManager::Get().FindEmptyShelves(false);

    /// The item's own, else one without a tag, else one whose product gives up its place.
    ProductShelf* For(const Item& item) const
    {
        for (const auto& [_, shelf] : tagged) if (shelf->itemType == item.itemType) return shelf;
        // Here the type of rack has to match, not the product. Untagged shelves are tried first,
        // because taking a tagged one costs another product its place.
        for (const List* shelves : {&untagged, &tagged})
            for (const auto& [rack, shelf] : *shelves) if (rack->GetRackType() == item.rackType) return shelf;
        return nullptr;
    }
};

/// Neither stocked nor named by a tag.
std::vector<const Item*> ProductsOnNoShelf()
{
    // An empty shelf with an active tag counts as well, since its product still has a place to
    // return to.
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

/// Keeps the job with the shortest walk: to the box and on to the shelf. A shelf that has waited longer may be farther away, otherwise
/// those in the corners would stay empty all day.
class Shortest
{
public:
    explicit Shortest(const glm::vec3& start) : _start(start) {}

    void Add(ProductBox* box, ProductShelf* shelf)
    {
        const glm::vec3 &from = box->Owner()->Position(), &to = shelf->Owner()->Position();
        // The wait is turned into metres and may make the length negative. A shelf 20 m away that
        // sold out 60 seconds ago counts as 20 - 18 = 2 m and beats one at 5 m that has just sold
        // out.
        const float length = Way(_start, from) + Way(from, to) - kMetresForASecond * float(Engine::Time::Now() - shelf->soldOutAt);
        // The first candidate beats the infinite starting length; of two equal ones the earlier
        // stays.
        if (length >= _length) return;
        _length = length;
        _job = {.box = box, .shelf = shelf};
    }
    const Job& Found() const { return _job; }

private:
    static float Way(glm::vec3 from, const glm::vec3& to)
    {
        // The exchange returns the previous corner and moves on to the next, so the stretches add
        // up: 3 m to the first corner and 4 m to the second make 7.
        float length = 0;
        for (const glm::vec3& corner : Engine::WalkingGround::Current()->FindPath(from, to).corners)
            length += glm::distance(std::exchange(from, corner), corner);
        return length;
    }

    static constexpr float kMetresForASecond = 0.3f;

    const glm::vec3 _start;
    float _length = std::numeric_limits<float>::infinity();
    Job _job;
};

// A product brings in at most one job, with the shelf that EmptyShelves picks for it; the walk
// then decides between products.
Job ShelveOneOf(std::span<const Item* const> products, const EmptyShelves& empty, Shortest jobs)
{
    for (const Item* item : products)
        if (ProductShelf* shelf = empty.For(*item))
            if (ProductBox* box = FindBoxOf(item->itemType)) jobs.Add(box, shelf);
    return jobs.Found();
}

Job ShelveAsTagged(const EmptyShelves& empty, Shortest jobs)
{
    // Copied while still without candidates, for a contest of its own. A product missing from the
    // shop wins even at 40 m against a second shelf at 5 m.
    Shortest secondShelves = jobs;
    for (const auto& [_, shelf] : empty.tagged)
    {
        const bool isSecond = IsOnSale(ShopDataManager::Get().GetItem(shelf->itemType));
        if (ProductBox* box = FindBoxOf(shelf->itemType)) (isSecond ? secondShelves : jobs).Add(box, shelf);
    }
    return jobs.Found() ? jobs.Found() : secondShelves.Found();
}

/// A second shelf of something, if any are left beyond those needed for products on order.
Job ShelveAnything(const EmptyShelves& empty, std::span<const Item* const> onNoShelf, Shortest jobs)
{
    // Counted by type of rack. With three untagged shelves and two products on order that are on
    // no shelf, one is left, so a box may go to the nearest of the three; with two shelves none is
    // left. A product counts once however many orders it has, and a count below zero simply means
    // none.
    std::map<RackType, int> shelvesLeft;
    for (const auto& [rack, _] : empty.untagged) ++shelvesLeft[rack->GetRackType()];
    for (const Item* item : onNoShelf)
        if (OrderSystem::Get().GetOrderCountOfType(int(item->itemType), OrderType::Product) > 0) --shelvesLeft[item->rackType];
    for (const auto& [rack, shelf] : empty.untagged)
        if (shelvesLeft[rack->GetRackType()] > 0)
            if (ProductBox* box = FindBoxOf(rack->GetRackType())) jobs.Add(box, shelf);
    return jobs.Found();
}

Job FillShelf(const glm::vec3& shelver)
{
    const EmptyShelves empty;
    // Saves going through all racks and products when there is nothing to fill.
    if (empty.tagged.empty() && empty.untagged.empty()) return std::nullopt;
    std::vector<const Item*> awaited, onNoShelf = ProductsOnNoShelf();
    for (const Item& item : ShopDataManager::Get().Items())
        if (CustomerAIManager::Get().IsAwaited(item.itemType) && !IsOnSale(item)) awaited.push_back(&item); // may not have been noticed yet
    const Shortest jobs(shelver);
    if (const Job job = ShelveOneOf(awaited, empty, jobs)) return job;
    if (const Job job = ShelveAsTagged(empty, jobs)) return job;
    if (const Job job = ShelveOneOf(onNoShelf, empty, jobs)) return job;
    return ShelveAnything(empty, onNoShelf, jobs);
}
}

std::optional<ShopShelverJob> FindBoxToStack(const glm::vec3& shelver)
{
    if (const Job job = FillShelf(shelver)) return job;
    if (!ShopDataManager::Get().SerivcesPurcashed(ServicesType::Storage)) return std::nullopt;
    ProductBox* box = OldestBoxToStore();
    // The null shelf is what tells the shelver to take the box into storage.
    return box ? Job({.box = box, .shelf = nullptr}) : std::nullopt;
}
}
