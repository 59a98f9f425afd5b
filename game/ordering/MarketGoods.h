// What the market needs to know about the things it sells. Each is identified by a line of an order.
#pragma once
#include "game/foundation/types/EconomyTypes.h"
#include "game/foundation/types/ItemType.h"
#include "game/ordering/OrderData.h"
#include <array>
#include <optional>

namespace Marrowby
{
struct Furniture;

inline bool IsSameGoods(const OrderItem& a, const OrderItem& b) { return a.index == b.index && a.orderType == b.orderType; }

/// Of the whole line, before a discount. Cards, cart and payment all use this.
float PriceOf(const OrderItem& line);
int MostInALine(const OrderItem& goods);

/// What keeps a fixture from being sold yet: a level of the store or a service.
struct MarketLock
{
    int level = 0;
    ServicesType service = ServicesType::None;
    bool operator==(const MarketLock&) const = default;
};

/// What a rack needs; `baseLevel` is the level from which its kind is available.
MarketLock LockOfRack(const Furniture& rack, std::optional<int> baseLevel);
/// What is still missing for a rack or a counter; none when nothing is.
std::optional<MarketLock> MissingFor(const OrderItem& fixture);
bool IsOffered(const OrderItem& goods); ///< now or later; withdrawn products, and a second till where only one is allowed, aren't
bool IsForSale(const OrderItem& goods); ///< now

/// Units on shelves and in boxes, by product.
using StockCounts = std::array<int, Engine::kCountOf<ItemType>>;
StockCounts CountStock();
}
