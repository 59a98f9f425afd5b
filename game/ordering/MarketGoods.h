// What the market asks about the things that it sells. Each is named by a line of an order.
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

/// Of the whole line, before a discount. Cards, cart and payment all ask here.
float PriceOf(const OrderItem& line);
int MostInALine(const OrderItem& goods);

/// What keeps a fixture from being sold yet: a level of the store or a service.
struct MarketLock
{
    int level = 0;
    ServicesType service = ServicesType::None;
    bool operator==(const MarketLock&) const = default;
};

/// What a rack needs; `baseLevel` is the level from which its kind is there.
MarketLock LockOfRack(const Furniture& rack, std::optional<int> baseLevel);
/// What a rack or a counter still waits for; none when it doesn't.
std::optional<MarketLock> MissingFor(const OrderItem& fixture);
bool IsOffered(const OrderItem& goods); ///< now or later: withdrawn products aren't, nor a second till where stores have one
bool IsForSale(const OrderItem& goods); ///< now

/// Units on shelves and in boxes, by product.
using StockCounts = std::array<int, Engine::kCountOf<ItemType>>;
StockCounts CountStock();
}
