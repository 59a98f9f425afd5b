// What the tutorial asks about the store. If several things match, the oldest counts; `ItemType::None` stands for any product.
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
ProductShelf* BestShelfFor(ItemType product); ///< preferably its own, then a free one, then any other with room
int UnitsOnShelves(ItemType product = ItemType::None); ///< that customers can get at
int UnitsForShelves(ItemType product = ItemType::None); ///< in boxes, of goods for which a shelf has room
bool IsAnythingOnOrder();
bool AreGoodsOnOrder();
bool IsComputerOpen();

/// Nothing to sell, and no cash for a box of anything.
bool IsBroke();

// What the market could send, given what lies in the cart already
float PriceOfCheapestBox(); ///< of goods that may be sold
/// The scarcest goods that a shelf has room for and the player can afford.
std::optional<ItemType> GoodsToOrder(ItemType product = ItemType::None);

// Racks
/// Kinds that the store lacks: for that product, for goods that lie in boxes, or for any goods while there is no rack at all.
std::vector<RackType> MissingRacks(ItemType product);
std::optional<int> RackToOrder(ItemType product); ///< the cheapest affordable one of these, as its index in the catalogue
bool IsRackOnOrder(RackType type);
ProductRack* EmptiestRack();
bool HasFloorForRack(); ///< between the fixtures as they stand
}
}
