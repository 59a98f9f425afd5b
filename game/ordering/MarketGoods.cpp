/*
 * Answers what goods cost, how many fit in a line, whether they are shown and whether they can be
 * bought, and counts the units the store already has. Nothing is stored here: each call reads the
 * managers and preferences again, so answers follow a purchase or a new level at once. IsForSale
 * builds on the others: goods must be offered, and then a product needs its licence while a
 * fixture must have nothing missing according to MissingFor.
 */
#include "game/ordering/MarketGoods.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/UnlockingManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/ordering/MarketTutorial.h"
#include "game/ordering/OrderSystem.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/racks/ProductRack.h"
#include "game/store/racks/ProductShelf.h"
#include "game/store/racks/StorageRack.h"
#include "game/store/racks/StorageShelf.h"

namespace Marrowby
{
namespace
{
float PriceOfOne(const OrderItem& goods)
{
    const ShopDataManager& economy = ShopDataManager::Get();
    if (goods.orderType == OrderType::Product) return economy.GetItemPrice(ItemType(goods.index));
    // What is neither a product nor furniture is priced as a cash counter.
    return goods.orderType == OrderType::Furniture ? economy.GetRackPrice(goods.index) : economy.GetCashCounterPrice(goods.index);
}

// Not for products: their index would be taken for that of a rack. IsForSale handles them before
// it gets here.
MarketLock LockOfFixture(const OrderItem& fixture)
{
    if (fixture.orderType == OrderType::CashCounter)
    {
        const bool isSelfCheckout = CashCounterType(fixture.index) == CashCounterType::Self;
        return {.service = isSelfCheckout ? ServicesType::SelfCheckout : ServicesType::NewCashCounter};
    }
    const Furniture& rack = ShopDataManager::Get().GetRack(fixture.index);
    return LockOfRack(rack, UnlockingManager::Get().CanUseFurnitureBaseUnlockLevel(rack.rackType));
}
}

// One unit of a tutorial gift is free: three at 2.50 cost 5.00, and a single one costs nothing.
float PriceOf(const OrderItem& line) { return PriceOfOne(line) * float(line.quantity - (MarketTutorial::IsGift(line) ? 1 : 0)); }

int MostInALine(const OrderItem& goods)
{
    const int most = goods.orderType == OrderType::CashCounter ? ShopDataManager::Get().GetCashCounterMaxLimit(goods.index)
                                                               : OrderSystem::Get().deliverySystemConfig.maxOrderQuantity;
    // The upper bound is what the quantity field can hold, since a larger number would wrap round
    // when stored. A limit of 0 or less still allows one.
    return std::clamp<int>(most, 1, std::numeric_limits<decltype(goods.quantity)>::max());
}

MarketLock LockOfRack(const Furniture& rack, std::optional<int> baseLevel)
{
    // Must come first: a plain storage rack would otherwise pass as an ordinary one and be locked
    // by level instead of by the service.
    if (rack.rackType == RackType::Storage) return {.service = ServicesType::Storage};
    const bool isPlain = rack.designType == DesignType::Default &&
                         (rack.variationType == VariationType::Single || rack.variationType == VariationType::Double);
    // Deli racks go by level whatever their design. Without a base level the lock is at level 0,
    // which holds nobody back.
    if (isPlain || rack.rackType == RackType::Deli) return {.level = baseLevel.value_or(0)};
    return {.service = ServicesType::RackVariation};
}

std::optional<MarketLock> MissingFor(const OrderItem& fixture)
{
    const MarketLock lock = LockOfFixture(fixture);
    // None is tested first, so that no service is looked up for a lock that needs only a level.
    const bool hasService = lock.service == ServicesType::None || ShopDataManager::Get().GetService(lock.service).purchased;
    // An empty result means nothing is missing. Otherwise the whole lock is returned, even if just
    // one of its two conditions fails.
    return hasService && Prefs::UserLevel() >= lock.level ? std::nullopt : std::optional(lock);
}

bool IsOffered(const OrderItem& goods)
{
    const ShopDataManager& economy = ShopDataManager::Get();
    if (goods.orderType == OrderType::Product) return !economy.GetItem(ItemType(goods.index)).deactivated;
    // Only the moveable counter depends on the economy's switch; all other fixtures are offered
    // even while locked, so that a caller can show what they need.
    const bool isSecondTill = goods.orderType == OrderType::CashCounter && CashCounterType(goods.index) == CashCounterType::Moveable;
    return !isSecondTill || economy.mayHaveSecondTill;
}

bool IsForSale(const OrderItem& goods)
{
    if (!IsOffered(goods)) return false;
    if (goods.orderType != OrderType::Product) return !MissingFor(goods);
    const ShopDataManager& economy = ShopDataManager::Get();
    return economy.GetItemLicensePurchased(economy.GetProductLicenseIndex(ItemType(goods.index)));
}

StockCounts CountStock()
{
    // The braces set every count to zero, so types the store doesn't have report 0.
    StockCounts units{};
    const auto countBoxes = [&](const auto& boxes) {
        for (const auto& box : boxes)
            if (const auto* goods = dynamic_cast<const ProductBox*>(box.Get()))
                units[size_t(goods->GetItemType())] += goods->ItemsCount(); };

    countBoxes(BoxDataManager::Get().boxesWeHave());
    for (const Engine::Ref<Rack>& rack : ShopAssetManager::Get().AllRacks())
    {
        // Selling shelves hold loose units, storage shelves hold boxes that must be opened up by
        // countBoxes. A box of 12 and a shelf with 5 of the same type give 17; racks of other
        // kinds add nothing.
        if (const auto* selling = dynamic_cast<const ProductRack*>(rack.Get()))
            for (const Engine::Ref<ProductShelf>& shelf : selling->GetShelves()) units[size_t(shelf->itemType)] += shelf->ItemCount();
        else if (const auto* storing = dynamic_cast<const StorageRack*>(rack.Get()))
            for (const Engine::Ref<StorageShelf>& shelf : storing->GetShelves()) countBoxes(shelf->ProdBoxes());
    }
    return units;
}
}
