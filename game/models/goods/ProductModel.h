#pragma once
#include "engine/core/Enum.h"
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// How a product is packed. A Fruit has a stem, a Ball a small eye in its place, and a Head stands in its leaves.
ENGINE_ENUM(ProductForm, Box, Carton, Can, Bottle, Bag, Tub, Tray, Loaf, Fruit, Ball, Head, Cake);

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
