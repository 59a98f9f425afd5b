// Boxes of goods: to the shelf, to the storage rack, to the bin.
#include "bench/shopkeeper/Chores.h"
#include "game/customers/CustomerAIManager.h"
#include "game/foundation/types/ItemType.h"
#include "game/models/goods/UnitGrid.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/racks/ProductShelf.h"
#include "game/store/racks/StorageRack.h"
#include "game/store/racks/StorageShelf.h"
#include "tests/store/Survey.h"

namespace Marrowby::Chores
{
namespace
{
using Engine::Key;

// Boxes pass through his hands in two halves: the fetching chores pick up the nearest box that is
// wanted, and FillShelf, PutBoxAway and GiveUpBox get rid of the one he holds. ShelfFor and
// StorageFor serve both halves, so a box is fetched for goods only when a place for them exists at
// that moment. The place isn't remembered: it is looked up again once the box is in his hands, and
// may be another one by then.
bool IsWorthRefilling(const ProductShelf& shelf, const ProductBox& box)
{
    const glm::ivec3 grid = ShelfGrid(box.storageType);
    const int places = grid.x * grid.y * grid.z;
    // Either the whole box fits, or the shelf is down to a quarter. With a grid of 4 by 2 by 3, so
    // 24 places, a shelf with 10 units takes a box of 14, but a box of 20 has to wait until 6 are
    // left.
    return shelf.ItemCount() + box.ItemsCount() <= places || shelf.ItemCount() <= places / 4;
}

/// Its product's own shelf when that runs low, otherwise an empty one; but a second one only if every product can have its first.
ProductShelf* ShelfFor(const ProductBox& box)
{
    if (!box.ItemsAvailable()) return nullptr;
    ProductShelf* empty = nullptr;
    int stocked = 0;
    for (ProductShelf* shelf : Survey::Shelves())
    {
        const bool isOwn = shelf->itemType == box.GetItemType();
        // Counted before CanPlace is asked, so that a full shelf of this product counts as its
        // first one too.
        stocked += isOwn && shelf->HaveItems();
        if (shelf->CanPlace(box.GetItemType(), ShelfProdPlacingType::ByPlayer) != PlacementResult::Success) continue;
        if (isOwn && IsWorthRefilling(*shelf, box)) return shelf;
        // An empty shelf without a product replaces one that still belongs to another product,
        // never the other way round.
        if (!shelf->HaveItems() && (!empty || shelf->itemType == ItemType::None)) empty = shelf;
    }
    // If the product is on no shelf yet, any empty one will do. For a second shelf it must belong
    // to no product, and its kind of rack must have one to spare.
    return empty && (stocked == 0 || (empty->itemType == ItemType::None && Survey::SpareShelves(empty->GetRackType()) > 0)) ? empty
                                                                                                                            : nullptr;
}

StorageShelf* StorageFor(const ProductBox& box)
{
    return box.ItemsAvailable() ? ShopAssetManager::Get().GetStorageRackAndShelf(box.GetItemType()).second : nullptr;
}

std::vector<ProductBox*> UnclaimedBoxes(bool withStored)
{
    std::vector<ProductBox*> boxes = Survey::BoxesLyingAbout<ProductBox>();
    for (const auto& rack : ShopAssetManager::Get().AllRacks())
        if (withStored && rack->GetRackType() == RackType::Storage)
            std::ranges::copy(rack->Owner()->GetAllInChildren<ProductBox>(), std::back_inserter(boxes));
    // Boxes that somebody else has claimed are left out, those in the storage racks included.
    std::erase_if(boxes, std::mem_fn(&ProductBox::hasOwner));
    return boxes;
}

/// The nearest of those that he wants: in a pile, that is one at its edge.
bool FetchNearest(Keeper& keeper, std::vector<ProductBox*> boxes, const std::function<bool(const ProductBox&)>& isWanted)
{
    const glm::vec3 eyes = keeper.world.At() + glm::vec3(0, 2, 0);
    std::ranges::stable_sort(boxes, {}, [&](const ProductBox* box) { return glm::distance(box->Owner()->Position(), eyes); });
    // The test runs from the nearest box outwards and stops at the first match, so farther boxes
    // aren't examined.
    const auto box = std::ranges::find_if(boxes, [&](const ProductBox* one) { return isWanted(*one); });
    if (box != boxes.end()) keeper.Take(**box);
    return box != boxes.end();
}
}

bool FetchMissingGoods(Keeper& keeper)
{
    const std::vector<ItemType> missing = Survey::MissingProducts();
    const auto isMissing = [&](const ProductBox& box) { return std::ranges::count(missing, box.GetItemType()) > 0 && ShelfFor(box); };
    const auto isAwaited = [&](const ProductBox& box) { return isMissing(box) && CustomerAIManager::Get().IsAwaited(box.GetItemType()); };
    const std::vector<ProductBox*> boxes = UnclaimedBoxes(true);
    // Goods that a customer is waiting for come first, even if another missing product lies
    // nearer.
    return FetchNearest(keeper, boxes, isAwaited) || FetchNearest(keeper, boxes, isMissing);
}

bool FetchGoods(Keeper& keeper)
{
    return FetchNearest(keeper, UnclaimedBoxes(true), [](const ProductBox& box) { return ShelfFor(box) != nullptr; });
}

bool TidyUp(Keeper& keeper)
{
    // Stored boxes are left out, or he would carry them from rack to rack without end.
    return FetchNearest(keeper, UnclaimedBoxes(false), [](const ProductBox& box) { return !box.ItemsAvailable() || StorageFor(box); });
}

bool FillShelf(Keeper& keeper)
{
    const ProductBox* box = Keeper::Holds<ProductBox>();
    ProductShelf* shelf = box ? ShelfFor(*box) : nullptr;
    if (!shelf) return false;
    if (!box->IsOpen()) keeper.Press(Key::F);
    keeper.Face(*shelf, *shelf);

    const int before = box->ItemsCount();
    Engine::Input::Current().Press(Key::E);
    // The key stays down until the box is empty or half a second passes without a unit leaving it.
    // From 6 units: left starts at 7 and becomes 6; at 4 units it becomes 4; still 4 half a second
    // later, and the loop ends. Starting one above the count lets the first round through.
    for (int left = before + 1; box->ItemsAvailable() && box->ItemsCount() < left; keeper.world.Advance(0.5)) left = box->ItemsCount();
    Engine::Input::Current().Release(Key::E);
    keeper.world.Advance(0.3);
    if (box->ItemsCount() == before) Keeper::Stumble(fmt::format("the shelf takes no {}", box->GetItemType()));
    return true;
}

bool PutBoxAway(Keeper& keeper)
{
    const ProductBox* box = Keeper::Holds<ProductBox>();
    if (!box) return false;
    if (StorageShelf* shelf = StorageFor(*box))
    {
        keeper.Face(*shelf, *shelf);
        keeper.Press(Key::E);
        keeper.Await("empty hands", std::not_fn(Keeper::InHands));
    }
    else if (box->ItemsAvailable()) return false;
    else keeper.Bin();
    return true;
}

/// Any box or bag that has no place, or that he has just stumbled with: otherwise it would keep him from all other work.
bool GiveUpBox(Keeper& keeper)
{
    if (!Keeper::Holds<Box>()) return false;
    keeper.ThrowAside();
    return true;
}
}
