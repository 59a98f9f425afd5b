#pragma once
#include "engine/core/Enum.h"
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// What a product looks like. A Fruit has a stem, a Ball a small eye in its place.
ENGINE_ENUM(ProductForm,
            Box, Carton, Can, Bottle, Bag, Tub, Canister, BottleCrate, Perfume, Aquarium, PopcornMachine, // bear their name
            Fruit, Ball, Peach, Pumpkin, Punnet, Peppers, FruitBasket, TropicalBasket, Tulips, Roses, Sunflowers, Cactus, Orchid, Bonsai,
            Palm,
            Loaf, Cake, BirthdayCake, WeddingCake, CheeseWheel, CheeseWedge,
            SaladBowl, SeafoodPlatter, SandwichPlatter, Paella, Roast, Ham, Steak,
            Salmon, Sushi, Fondue, FryingPan, RiceCooker, CatTree);

struct ProductLook
{
    std::string name, emoji;
    ProductForm form = ProductForm::Box;
    glm::vec3 size{0.2f};
    Colour colour, second;
};

/// One unit. It stands on its origin, its front towards +z.
Solids ProductSolids(const ProductLook& product);
}
