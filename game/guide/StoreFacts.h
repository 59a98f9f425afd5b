// What the tutorial asks about the store. Of several answers the oldest counts; `ItemType::None` stands for any product.
#pragma once
#include "game/foundation/types/FixtureTypes.h"
#include "game/foundation/types/ItemType.h"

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
ProductBox* EmptyBox();
Box* BoxWithRack(RackType type);
ProductShelf* StockedShelf();
ProductRack* RackWithRoomFor(ItemType product);
int UnitsOnShelves(ItemType product = ItemType::None); ///< that customers can get at
bool IsAnythingOnOrder();
bool IsComputerOpen();
}
}
