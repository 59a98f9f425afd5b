/*
 * Answers questions about the store by searching its live lists of boxes, racks, order lines and
 * catalogue items. Nothing is kept between calls, so an answer holds only for the moment. FirstBox
 * and FirstShelf stop at the first match, which makes the order of the lists the order of
 * preference. HasRoomFor is the shared test of room on which the questions about filling shelves
 * and ordering goods build. GoodsToOrder and RackToOrder merely propose a purchase; the caller has
 * to make it.
 */
#include "game/guide/StoreFacts.h"
#include "game/computer/ComputerCase.h"
#include "game/computer/ShopExperienceManager.h"
#include "game/computer/ShopMarketCart.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/hands/Hands.h"
#include "game/ordering/MarketGoods.h"
#include "game/ordering/OrderSystem.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/FixtureBoxes.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/fixtures/AssetInteractArea.h"
#include "game/store/fixtures/FloorPlan.h"
#include "game/store/racks/ProductRack.h"
#include "game/store/racks/ProductShelf.h"

namespace Marrowby::StoreFacts
{
namespace
{
// The cast passes over boxes of other kinds, so the test sees only boxes of the wanted kind. Gives
// null if none passes.
template <class Kind, class Test> Kind* FirstBox(Test isWanted)
{
    for (const Engine::Ref<Box>& listed : BoxDataManager::Get().boxesWeHave())
        if (auto* box = dynamic_cast<Kind*>(listed.Get()); box && isWanted(*box)) return box;
    return nullptr;
}

// Goes rack by rack and through the shelves of each, and gives null if no shelf passes.
template <class Test> ProductShelf* FirstShelf(Test isWanted)
{
    for (const ProductRack* rack : ShopAssetManager::Get().GetProductionRacks())
        for (const Engine::Ref<ProductShelf>& shelf : rack->GetShelves())
            if (isWanted(*shelf)) return shelf.Get();
    return nullptr;
}

// Not symmetric: None as the wanted type accepts any product, but a product of type None does not
// satisfy a definite wish.
bool Matches(ItemType wanted, ItemType product) { return wanted == ItemType::None || wanted == product; }
bool HasRoomFor(const ProductShelf& shelf, ItemType product)
{
    // Asks under the rules for placing by the player, so the answer need not hold for other ways
    // of placing.
    return shelf.CanPlace(product, ShelfProdPlacingType::ByPlayer) == PlacementResult::Success;
}
bool IsForShelf(const ProductBox& box, ItemType product)
{
    // The search through the racks comes last because it costs the most. It uses the box's own
    // type, since the wanted one may be None.
    return box.ItemsAvailable() && Matches(product, box.GetItemType()) && RackWithRoomFor(box.GetItemType());
}
OrderItem BoxOf(ItemType product) { return {int(product), 1, OrderType::Product}; }
// Licence index 0 marks the goods that GoodsToOrder leaves out.
bool IsOfSeason(ItemType product) { return ShopDataManager::Get().GetProductLicenseIndex(product) == 0; }
}

// Null when the hands are empty or hold something other than a product box.
ProductBox* HeldProductBox() { return dynamic_cast<ProductBox*>(Hands::Get().interactionPicked.Get()); }

ProductBox* BoxWithGoods(ItemType product)
{
    return FirstBox<ProductBox>([product](const ProductBox& box) { return box.ItemsAvailable() && Matches(product, box.GetItemType()); });
}

ProductBox* BoxForShelf(ItemType product)
{
    return FirstBox<ProductBox>([product](const ProductBox& box) { return IsForShelf(box, product); });
}

ProductBox* EmptyBox()
{
    return FirstBox<ProductBox>([](const ProductBox& box) { return !box.ItemsAvailable(); });
}

Box* BoxWithRack(RackType type)
{
    return FirstBox<RackBox>([type](const RackBox& box) { return box.rackType == type; });
}

ProductShelf* StockedShelf() { return FirstShelf(std::mem_fn(&ProductShelf::HaveItems)); }

ProductRack* RackWithRoomFor(ItemType product)
{
    const ProductShelf* shelf = FirstShelf([product](const ProductShelf& one) { return HasRoomFor(one, product); });
    return shelf ? shelf->ParentRack() : nullptr;
}

ProductShelf* BestShelfFor(ItemType product)
{
    // The first pass wants a shelf set to this product, the second a shelf set to none. Both also
    // need room, so a full shelf of its own does not stop the search.
    for (const ItemType meantFor : {product, ItemType::None})
        if (ProductShelf* shelf = FirstShelf([&](const ProductShelf& one) { return one.itemType == meantFor && HasRoomFor(one, product); }))
            return shelf;
    return FirstShelf([product](const ProductShelf& one) { return HasRoomFor(one, product); });
}

int UnitsOnShelves(ItemType product)
{
    int units = 0;
    for (const ProductRack* rack : ShopAssetManager::Get().GetProductionRacks())
        for (const Engine::Ref<ProductShelf>& shelf : rack->GetShelves())
            if (rack->isAccessible && Matches(product, shelf->itemType)) units += shelf->ItemCount();
    // Racks that are not accessible add nothing, even if they are full.
    return units;
}

int UnitsForShelves(ItemType product)
{
    int units = 0;
    // A box counts with all its units once some shelf has room: a box of 24 adds 24 even if the
    // shelf could take just 3 more.
    for (const Engine::Ref<Box>& listed : BoxDataManager::Get().boxesWeHave())
        if (const auto* box = dynamic_cast<const ProductBox*>(listed.Get()); box && IsForShelf(*box, product)) units += box->ItemsCount();
    return units;
}

// Looks at the head of the orders, so furniture counts here as well, unlike in AreGoodsOnOrder.
bool IsAnythingOnOrder() { return OrderSystem::Get().Head(); }

bool AreGoodsOnOrder()
{
    // Lines can remain in the list after delivery, so the flag has to be tested too.
    return std::ranges::any_of(OrderSystem::Get().Lines(), [](const OrderItemAsync& line) {
        return line.type == OrderType::Product && !line.delivered; });
}

bool IsComputerOpen()
{
    const auto& computer = SceneRef<ShopExperienceManager>();
    // Without a computer in the scene the answer is no.
    return computer && computer->Get<ComputerCase>()->IsPanelActive();
}

float PriceOfCheapestBox()
{
    // Stays infinite if nothing is for sale, so callers must be ready for a price that is no real
    // amount.
    float price = std::numeric_limits<float>::infinity();
    for (const Item& item : ShopDataManager::Get().Items())
        if (const OrderItem box = BoxOf(item.itemType); IsForSale(box)) price = std::min(price, PriceOf(box));
    return price;
}

std::optional<ItemType> GoodsToOrder(ItemType product)
{
    // Counted once for the whole search; the rank reads its numbers by item type.
    const StockCounts stock = CountStock();
    constexpr int kMostBoxes = 3; // at once: the next customers pay for more
    const SceneRef<ShopMarketCart> cart;
    if (cart->GetCartCount() >= kMostBoxes) return std::nullopt;
    std::optional<ItemType> scarcest;
    // Pairs compare stock first and price second: 4 units at a price of 10 go before 6 units at 2,
    // but of two goods with 4 units the cheaper wins.
    const auto rank = [&](ItemType type) { return std::pair(stock[size_t(type)], PriceOf(BoxOf(type))); };
    for (const Item& item : ShopDataManager::Get().Items())
    {
        const OrderItem box = BoxOf(item.itemType);
        if (!Matches(product, item.itemType) || IsOfSeason(item.itemType) || !IsForSale(box)) continue;
        // The box must be affordable on top of the cart: with 40 in the cart and a price of 25,
        // the purse has to cover 65.
        const bool isAffordable = Purse::CanAfford(cart->CalculateTotalCartAmount() + PriceOf(box));
        // Goods already in the cart are skipped, so repeated calls spread the order over different
        // goods.
        if (cart->QuantityOf(box) > 0 || !isAffordable || !RackWithRoomFor(item.itemType)) continue;
        // The strict comparison keeps the earlier item on a full tie.
        if (!scarcest || rank(item.itemType) < rank(*scarcest)) scarcest = item.itemType;
    }
    return scarcest;
}

bool IsBroke()
{
    // Goods on their way count as hope, and so does a box that fits a shelf. Goods in boxes
    // without shelf room do not, as they cannot be put up for sale.
    return !AreGoodsOnOrder() && !Purse::CanAfford(PriceOfCheapestBox()) && UnitsOnShelves() == 0 && !BoxForShelf();
}

// Racks

std::vector<RackType> MissingRacks(ItemType product)
{
    const ShopDataManager& economy = ShopDataManager::Get();
    const bool hasNone = ShopAssetManager::Get().GetProductionRacks().empty();
    std::vector<RackType> missing;
    for (const RackType type : Engine::ValuesOf<RackType>())
    {
        // Storage racks are never reported as missing, and one rack of a kind is enough for that
        // kind.
        if (type == RackType::Storage || ShopAssetManager::Get().GetRack(type)) continue;
        const bool isWaitedFor = FirstBox<ProductBox>([&](const ProductBox& box) {
            return box.ItemsAvailable() && economy.GetItemRackType(box.GetItemType()) == type; });
        // With None, an empty store lacks every kind but storage, and otherwise those that filled
        // boxes wait for. With a product, the result has at most its one kind.
        if (product == ItemType::None ? hasNone || isWaitedFor : economy.GetItemRackType(product) == type) missing.push_back(type);
    }
    return missing;
}

std::optional<int> RackToOrder(ItemType product)
{
    const std::vector<RackType> missing = MissingRacks(product);
    const std::vector<Furniture>& racks = ShopDataManager::Get().mainShopDataSo.shop.furnitures;
    std::optional<int> cheapest;
    for (int index = 0; index < int(racks.size()); ++index)
    {
        const Furniture& rack = racks[size_t(index)];
        // Entries without a name are passed over but still counted, because the index must remain
        // the position in the catalogue.
        if (rack.name.empty() || std::ranges::count(missing, rack.rackType) == 0) continue;
        // The purse is measured against this price alone, without the cart.
        if (!IsForSale({index, 1, OrderType::Furniture}) || !Purse::CanAfford(rack.unitPrice)) continue;
        if (!cheapest || rack.unitPrice < racks[size_t(*cheapest)].unitPrice) cheapest = index;
    }
    return cheapest;
}

bool IsRackOnOrder(RackType type)
{
    return std::ranges::any_of(OrderSystem::Get().Lines(), [type](const OrderItemAsync& line) {
        // A furniture line holds just a catalogue index, so the kind of rack has to be looked up.
        return line.type == OrderType::Furniture && !line.delivered && ShopDataManager::Get().GetRack(line.index).rackType == type; });
}

ProductRack* EmptiestRack()
{
    const auto units = [](const ProductRack* rack) {
        int sum = 0;
        for (const Engine::Ref<ProductShelf>& shelf : rack->GetShelves()) sum += shelf->ItemCount();
        return sum; };
    const std::vector<ProductRack*> racks = ShopAssetManager::Get().GetProductionRacks();
    // An empty list has no smallest element to dereference. Units are counted as they are, not as
    // a share of the capacity, and the first rack wins a tie.
    return racks.empty() ? nullptr : *std::ranges::min_element(racks, {}, units);
}

bool HasFloorForRack()
{
    constexpr glm::vec2 kSingle{1.7f, 0.9f}; // metres
    constexpr float kStep = 0.3f;
    std::vector<Engine::Bounds> taken;
    // A fixture being placed has no fixed spot yet, so it must not block the floor.
    for (const AssetInteractArea* area : Engine::World::Current().FindAll<AssetInteractArea>())
        if (!area->isInPlacingMode) taken.push_back(area->BoundsAt({area->Owner()->Position(), area->Owner()->Rotation()}));
    const Places::Area room = FloorPlan::SalesFloor();
    // Tries the rack lying both ways, 1.7 by 0.9 and 0.9 by 1.7, with its low corner moving in
    // steps of 0.3 from the front left.
    for (const glm::vec2& size : {kSingle, glm::vec2(kSingle.y, kSingle.x)})
        for (float x = room.left; x + size.x < room.right; x += kStep)
            for (float z = room.front; z + size.y < room.back; z += kStep)
            {
                const Engine::Bounds place{{x, 0, z}, {x + size.x, 1, z + size.y}};
                const auto overlaps = [&](const Engine::Bounds& other) {
                    // Strict comparisons let a rack touch its neighbour: one ending at x = 2 does
                    // not overlap one starting there.
                    return place.low.x < other.high.x && other.low.x < place.high.x && place.low.z < other.high.z && other.low.z < place.high.z; };
                // The plain overlap test spares the floor plan most questions about occupied
                // places. None from Judge means that it has no objection.
                if (std::ranges::none_of(taken, overlaps) && FloorPlan::Judge(place, AssetInteractAreaTypes::Shop) == LocalizationType::None)
                    return true;
            }
    return false;
}
}
