// What the tutorial asks about the store. Of several answers the oldest counts; `ItemType::None` stands for any product.
#pragma once
#include "game/foundation/types/FixtureTypes.h"
#include "game/foundation/types/ItemType.h"
#include <optional>
#include <vector>

namespace Marrowby
{
class Box;
class ProductBox;
class ProductRack;
class ProductShelf;

namespace StoreFacts
{
ProductBox* HeldProductBox();
ProductBox* BoxWithGoods(ItemType product = ItemType::None); ///< loose or in the hands, like the next two
ProductBox* BoxForShelf(ItemType product = ItemType::None); ///< one with goods for which a shelf has room
ProductBox* EmptyBox();
Box* BoxWithRack(RackType type);
ProductShelf* StockedShelf();
ProductRack* RackWithRoomFor(ItemType product);
ProductShelf* BestShelfFor(ItemType product); ///< rather its own than one that is free or waits for something else
int UnitsOnShelves(ItemType product = ItemType::None); ///< that customers can get at
int UnitsForShelves(ItemType product = ItemType::None); ///< in boxes, of goods for which a shelf has room
bool IsAnythingOnOrder();
bool AreGoodsOnOrder();
bool IsComputerOpen();

/// Nothing to sell, and no cash for a box of anything.
bool IsBroke();

// What the market could send, given what lies in the cart already
float PriceOfCheapestBox(); ///< of goods that may be sold
/// The scarcest goods that a shelf has room for and the purse holds.
std::optional<ItemType> GoodsToOrder(ItemType product = ItemType::None);

// Racks
/// Kinds of which the store has none: for that product, for goods that lie in boxes, or for any goods while there is no rack at all.
std::vector<RackType> MissingRacks(ItemType product);
std::optional<int> RackToOrder(ItemType product); ///< the cheapest one of these that the purse holds, by its place in the catalogue
bool IsRackOnOrder(RackType type);
ProductRack* EmptiestRack();
bool HasFloorForRack(); ///< between the fixtures as they stand
}
}
