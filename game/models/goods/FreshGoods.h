#pragma once
#include "game/models/goods/ProductModel.h"

/// Fruit, flowers and plants, as they lie on a fresh rack.
namespace Marrowby::FreshGoods
{
Solids Peach(const ProductLook& look);
Solids Pumpkin(const ProductLook& look);
Solids Punnet(const ProductLook& look); ///< has fruit in both colours
Solids Peppers(const ProductLook& look); ///< in both colours and green
Solids FruitBasket(const ProductLook& look);
Solids TropicalBasket(const ProductLook& look);

// In a bucket or pot of the second colour
Solids Tulips(const ProductLook& look);
Solids Roses(const ProductLook& look);
Solids Sunflowers(const ProductLook& look);
Solids Cactus(const ProductLook& look);
Solids Orchid(const ProductLook& look);
Solids Bonsai(const ProductLook& look);
Solids Palm(const ProductLook& look);
}
