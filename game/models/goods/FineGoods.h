#pragma once
#include "game/models/goods/ProductModel.h"

/// Meals, cakes, cheese and things for the home that stand on their shelves unpacked.
namespace Marrowby::FineGoods
{
Solids Cake(const ProductLook& look);
Solids BirthdayCake(const ProductLook& look);
Solids WeddingCake(const ProductLook& look);
Solids CheeseWheel(const ProductLook& look); ///< the second colour is that of its wax
Solids CheeseWedge(const ProductLook& look); ///< and here of its rind

Solids SaladBowl(const ProductLook& look);
Solids SeafoodPlatter(const ProductLook& look);
Solids SandwichPlatter(const ProductLook& look);
Solids Paella(const ProductLook& look);
Solids Roast(const ProductLook& look);
Solids Ham(const ProductLook& look);
Solids Steak(const ProductLook& look);
Solids Salmon(const ProductLook& look);
Solids Sushi(const ProductLook& look);

Solids Fondue(const ProductLook& look);
Solids FryingPan(const ProductLook& look);
Solids RiceCooker(const ProductLook& look);
Solids CatTree(const ProductLook& look);
}
