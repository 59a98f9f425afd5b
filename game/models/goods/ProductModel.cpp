#include "game/models/goods/ProductModel.h"

namespace Marrowby
{
Solids ProductSolids(const ProductLook& product)
{
    const glm::vec3 size = product.size, middle(0, size.y / 2, 0);
    const bool isRound = product.form == ProductForm::Can || product.form == ProductForm::Tub;
    const auto front = [&] {
        return Engine::PackageFront(product.name, product.emoji, product.colour, product.second, isRound ? 0.56f : 0.86f); };
    switch (product.form)
    {
    case ProductForm::Box:
        if (size.y < std::min(size.x, size.z) / 2) // a pizza lies flat
        {
            return {{.position = middle, .size = {size.x, size.z, size.y}, .rotation = Engine::FromEuler({-90, 0, 0}), .rounding = 0.012f,
                     .colour = product.colour, .gloss = 0.25f, .picture = front()}};
        }
        return {{.position = middle, .size = size, .rounding = 0.012f, .colour = product.colour, .gloss = 0.25f, .picture = front()}};
    case ProductForm::Carton:
    {
        const float body = size.y * 0.8f;
        return {{.position = {0, body / 2, 0}, .size = {size.x, body, size.z}, .rounding = 0.01f, .colour = product.colour, .gloss = 0.25f,
                 .picture = front()},
                {.shape = Shape::Roof, .position = {0, body + (size.y - body) / 2, 0}, .size = {size.x, size.y - body, size.z},
                 .colour = product.second, .gloss = 0.25f}};
    }
    case ProductForm::Can:
        return {{.shape = Shape::Can, .position = middle, .size = size, .colour = product.colour, .second = 0xE2E4E8, .gloss = 0.7f,
                 .picture = front()}};
    case ProductForm::Bottle:
        return {{.shape = Shape::Bottle, .position = middle, .size = size, .colour = product.colour, .second = product.second,
                 .gloss = 0.7f, .picture = front()}};
    case ProductForm::Bag:
    {
        const float body = size.y * 0.84f, seal = size.y * 0.05f;
        return {{.position = {0, body / 2, 0}, .size = {size.x, body, size.z}, .rounding = size.z * 0.2f, .colour = product.colour,
                 .gloss = 0.45f, .picture = front()},
                {.shape = Shape::Roof, .position = {0, body + (size.y - body - seal) / 2 - 0.004f, 0},
                 .size = {size.x * 0.97f, size.y - body - seal + 0.008f, size.z * 0.84f}, .colour = product.colour, .gloss = 0.45f},
                {.position = {0, size.y - seal / 2, 0}, .size = {size.x * 0.97f, seal, 0.012f}, .rounding = 0.003f,
                 .colour = product.second, .gloss = 0.45f}};
    }
    case ProductForm::Tub:
        return {{.shape = Shape::Cylinder, .position = {0, size.y * 0.42f, 0}, .size = {size.x * 0.92f, size.y * 0.84f, size.z * 0.92f},
                 .colour = product.colour, .gloss = 0.3f, .picture = front()},
                {.shape = Shape::Cylinder, .position = {0, size.y * 0.9f, 0}, .size = {size.x, size.y * 0.2f, size.z},
                 .colour = product.second, .gloss = 0.4f}};
    case ProductForm::Tray:
        return {{.position = {0, size.y * 0.2f, 0}, .size = {size.x, size.y * 0.4f, size.z}, .rounding = 0.015f, .colour = 0xFDFDFB},
                {.position = {0, size.y * 0.55f, 0}, .size = {size.x * 0.84f, size.y * 0.5f, size.z * 0.8f}, .rounding = size.y * 0.22f,
                 .colour = product.colour, .gloss = 0.6f},
                {.position = {0, size.y * 0.8f, size.z * 0.06f}, .size = {size.x * 0.4f, size.y * 0.06f, size.z * 0.3f}, .rounding = 0,
                 .colour = product.second}};
    case ProductForm::Loaf:
    {
        const auto risen = [&](const glm::vec3& share, float rounding, Engine::Colour colour) { // has risen out of its tin and over the rim
            const glm::vec3 part = size * share;
            return Solids{{.position = {0, size.y * 0.36f, 0}, .size = {part.x * 0.88f, part.y * 0.72f, part.z}, .rounding = rounding / 2,
                           .colour = colour, .gloss = 0.15f},
                          {.position = {0, size.y * 0.7f, 0}, .size = {part.x, part.y * 0.6f, part.z}, .rounding = rounding,
                           .colour = colour, .gloss = 0.15f}}; };
        Solids loaf = risen({1, 1, 0.9f}, size.y * 0.2f, product.colour);
        for (const Solid& crumb : risen({0.86f, 0.82f, 1}, size.y * 0.1f, product.second)) loaf.push_back(crumb); // where it was cut
        return loaf;
    }
    case ProductForm::Fruit:
        return {{.shape = Shape::Fruit, .position = middle, .size = size, .colour = product.colour, .second = product.second,
                 .gloss = 0.5f}};
    case ProductForm::Ball:
        return {{.shape = Shape::Ball, .position = middle, .size = size, .colour = product.colour, .gloss = 0.4f},
                {.shape = Shape::Ball, .position = {0, size.y * 0.985f, 0}, .size = {size.x * 0.13f, size.y * 0.06f, size.z * 0.13f},
                 .colour = product.second}};
    case ProductForm::Head:
    {
        const glm::vec3 leaf = size * glm::vec3(0.86f, 0.84f, 0.86f);
        return {{.shape = Shape::Ball, .position = size * glm::vec3(0, 0.57f, 0), .size = size * 0.84f, .colour = product.colour},
                {.shape = Shape::Ball, .position = size * glm::vec3(-0.07f, 0.45f, 0.06f), .size = leaf, .colour = product.second},
                {.shape = Shape::Ball, .position = size * glm::vec3(0.07f, 0.43f, -0.07f), .size = leaf,
                 .colour = Engine::Mix(product.second, product.colour, 0.35f)}};
    }
    case ProductForm::Cake:
        return {{.shape = Shape::Cylinder, .position = {0, size.y * 0.36f, 0}, .size = {size.x, size.y * 0.72f, size.z},
                 .colour = product.colour},
                {.shape = Shape::Cylinder, .position = {0, size.y * 0.72f, 0}, .size = {size.x * 1.04f, size.y * 0.16f, size.z * 1.04f},
                 .colour = product.second, .gloss = 0.4f},
                {.shape = Shape::Ball, .position = {0, size.y * 0.88f, 0}, .size = glm::vec3(size.y * 0.24f), .colour = 0xD9303B,
                 .gloss = 0.7f}};
    }
    return {};
}
}
