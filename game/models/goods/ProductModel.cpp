/*
 * Turns the look of a product into the solids of one unit. One switch over the form decides
 * everything: packages, machines, the loaf and the two round toys or fruits are put together here
 * from shares of the size, and the other forms are passed on to FreshGoods or FineGoods with the
 * whole look. Parts are stacked from the floor upwards and overlap a little, so that no gap shows
 * at whatever size a product has. Packages with a printed name share one helper for their picture.
 * Nothing is kept between calls.
 */
#include "game/models/goods/ProductModel.h"
#include "game/models/goods/FineGoods.h"
#include "game/models/goods/FreshGoods.h"

namespace Marrowby
{
// Positions are middles, not corners, so a part that reaches from share a to share b of the height
// sits at (a + b) / 2 and is b - a high. Whoever changes one share has to move its neighbours as
// well, or the overlap between them is lost.
Solids ProductSolids(const ProductLook& product)
{
    // Half the height up, so that a single solid of full size stands on y = 0: one 0.3 high has
    // its middle at 0.15.
    const glm::vec3 size = product.size, middle(0, size.y / 2, 0);
    // These three carry their picture round a curved side, which changes the measures in `front`.
    const bool isRound = product.form == ProductForm::Can || product.form == ProductForm::Tub || product.form == ProductForm::Bottle;
    const auto front = [&](float height) { // of the painted part
        // A round package shows half its girth, which is its diameter times half of pi, and the
        // name stays narrower because the rim of that half turns away from the viewer. A can 0.08
        // wide and 0.12 high gets a picture of 0.126 / 0.12 = 1.05, a box of that size one of
        // 0.67. The height must not be 0.
        const float nameWidth = isRound ? 0.56f : 0.86f, width = isRound ? size.x * glm::half_pi<float>() : size.x;
        return Engine::PackageFront(product.name, product.emoji, product.colour, product.second, nameWidth, width / height); };
    switch (product.form)
    {
    case ProductForm::Box:
        // Flat means lower than half the shorter side of the base: 0.04 high on 0.3 by 0.3 lies,
        // as 0.04 is below 0.15, while 0.3 high on 0.2 by 0.07 stands.
        if (size.y < std::min(size.x, size.z) / 2) // a pizza lies flat
        {
            // The box is made standing and then tipped back, so height and depth change places in
            // its size and the picture takes its ratio from size.z. After the turn the painted
            // front looks up and the thickness is size.y again.
            return {{.position = middle, .size = {size.x, size.z, size.y}, .rotation = Engine::FromEuler({-90, 0, 0}), .rounding = 0.012f,
                     .colour = product.colour, .gloss = 0.25f, .picture = front(size.z)}};
        }
        return {{.position = middle, .size = size, .rounding = 0.012f, .colour = product.colour, .gloss = 0.25f, .picture = front(size.y)}};
    case ProductForm::Carton:
    {
        // The body takes four fifths and the roof the rest: 0.25 high gives a body of 0.2 and a
        // roof of 0.05 on top. The picture is measured for the body alone, or the print would be
        // squeezed.
        const float body = size.y * 0.8f;
        return {{.position = {0, body / 2, 0}, .size = {size.x, body, size.z}, .rounding = 0.01f, .colour = product.colour, .gloss = 0.25f,
                 .picture = front(body)},
                {.shape = Shape::Roof, .position = {0, body + (size.y - body) / 2, 0}, .size = {size.x, size.y - body, size.z},
                 .colour = product.second, .gloss = 0.25f}};
    }
    case ProductForm::Can:
        // The second colour of the solid is a fixed grey here; that of the product only reaches
        // the picture.
        return {{.shape = Shape::Can, .position = middle, .size = size, .colour = product.colour, .second = 0xE2E4E8, .gloss = 0.7f,
                 .picture = front(size.y)}};
    case ProductForm::Bottle:
        return {{.shape = Shape::Bottle, .position = middle, .size = size, .colour = product.colour, .second = product.second,
                 .gloss = 0.7f, .picture = front(size.y)}};
    case ProductForm::Bag:
    {
        // Body, sloping shoulder and flat seal from the bottom up. The shoulder is 0.008 higher
        // than the space left and sits 0.004 lower, so its top still meets the seal while its foot
        // sinks into the rounded body. At a height of 0.3 the body ends at 0.252, the shoulder
        // spans 0.244 to 0.285 and the seal fills the rest.
        const float body = size.y * 0.84f, seal = size.y * 0.05f;
        return {{.position = {0, body / 2, 0}, .size = {size.x, body, size.z}, .rounding = size.z * 0.2f, .colour = product.colour,
                 .gloss = 0.45f, .picture = front(body)},
                {.shape = Shape::Roof, .position = {0, body + (size.y - body - seal) / 2 - 0.004f, 0},
                 .size = {size.x * 0.97f, size.y - body - seal + 0.008f, size.z * 0.84f}, .colour = product.colour, .gloss = 0.45f},
                {.position = {0, size.y - seal / 2, 0}, .size = {size.x * 0.97f, seal, 0.012f}, .rounding = 0.003f,
                 .colour = product.second, .gloss = 0.45f}};
    }
    case ProductForm::Tub:
        // The lid spans 0.8 to 1.0 of the height and the body ends at 0.84, so the wider lid grips
        // over the rim.
        return {{.shape = Shape::Cylinder, .position = {0, size.y * 0.42f, 0}, .size = {size.x * 0.92f, size.y * 0.84f, size.z * 0.92f},
                 .colour = product.colour, .gloss = 0.3f, .picture = front(size.y * 0.84f)},
                {.shape = Shape::Cylinder, .position = {0, size.y * 0.9f, 0}, .size = {size.x, size.y * 0.2f, size.z},
                 .colour = product.second, .gloss = 0.4f}};
    case ProductForm::Canister:
        // The cap sits off the middle and takes both its widths from size.x, which keeps it round
        // when the canister is shallow. It starts at 0.88, just inside the body that ends at 0.9.
        return {{.position = {0, size.y * 0.45f, 0}, .size = {size.x, size.y * 0.9f, size.z}, .rounding = 0.014f, .colour = product.colour,
                 .gloss = 0.7f, .picture = front(size.y * 0.9f)},
                Part(Shape::Cylinder, size * glm::vec3(0.24f, 0.94f, 0), {size.x * 0.3f, size.y * 0.12f, size.x * 0.3f}, product.second,
                     0.5f)};
    case ProductForm::BottleCrate:
    {
        // Necks span 0.58 to 0.92 of the height and caps 0.9 to 1.0, so necks start inside the
        // crate, which ends at 0.62, and caps close over them.
        const float body = size.y * 0.62f;
        Solids crate{{.position = {0, body / 2, 0}, .size = {size.x, body, size.z}, .rounding = 0.012f, .colour = product.colour,
                      .gloss = 0.4f, .picture = front(body)}};
        for (const float x : {-0.24f, 0.24f})
            for (const float z : {-0.24f, 0.24f}) // the necks that stand out
            {
                crate.push_back(Part(Shape::Cylinder, size * glm::vec3(x, 0.75f, z), size * glm::vec3(0.26f, 0.34f, 0.26f),
                                     Mix(product.colour, 0x20100A, 0.4f), 0.7f));
                crate.push_back(Part(Shape::Cylinder, size * glm::vec3(x, 0.95f, z), size * glm::vec3(0.3f, 0.1f, 0.3f), product.second,
                                     0.5f));
            }
        return crate;
    }
    case ProductForm::Perfume:
        // Flask to 0.7, collar from 0.68 to 0.84, stopper from 0.8 to 1.0: each part hides the
        // joint of the one below.
        return {{.position = {0, size.y * 0.35f, 0}, .size = {size.x, size.y * 0.7f, size.z}, .rounding = 0.018f, .colour = product.colour,
                 .gloss = 0.9f, .picture = front(size.y * 0.7f)},
                Part(Shape::Cylinder, size * glm::vec3(0, 0.76f, 0), size * glm::vec3(0.26f, 0.16f, 0.3f), 0xF4E3C6, 0.7f),
                Block(size * glm::vec3(0, 0.9f, 0), size * glm::vec3(0.42f, 0.2f, 0.5f), 0.008f, product.second, 0.9f)};
    case ProductForm::Aquarium:
    {
        const Picture water({.ground = product.colour, .below = Mix(product.colour, 0x1D5FA8, 0.55f), .width = size.x / size.y, .marks = {
            Picture::Wave{.y = 0.86f, .height = 0.04f, .colour = 0xF4D9A0},
            Picture::Text{.text = "🌿", .at = {0.18f, 0.68f}, .size = {0.3f, 0.4f}},
            Picture::Text{.text = product.emoji, .at = {0.56f, 0.46f}, .size = {0.5f, 0.5f}}}});
        // The lid begins at 0.9, below the upper end of the tank at 0.92, and is 2 percent wider,
        // so its faces never coincide with those of the glass.
        return {{.position = {0, size.y * 0.46f, 0}, .size = {size.x, size.y * 0.92f, size.z}, .rounding = 0.01f,
                 .colour = Mix(product.colour, 0x1D5FA8, 0.25f), .gloss = 0.9f, .picture = water},
                Block(size * glm::vec3(0, 0.95f, 0), size * glm::vec3(1.02f, 0.1f, 1.02f), 0.006f, product.second, 0.5f)};
    }
    case ProductForm::PopcornMachine:
    {
        const Picture popcorn({.ground = 0xFFF1C4, .marks = {Picture::Text{.text = product.emoji, .size = {0.74f, 0.74f}}}});
        // Base, window, ledge and roof end at 0.32, 0.76, 0.83 and 1.0 of the height. Only the
        // window has a picture, with the emoji and no name.
        return {Block(size * glm::vec3(0, 0.16f, 0), size * glm::vec3(1, 0.32f, 1), 0.01f, product.colour, 0.6f),
                {.position = size * glm::vec3(0, 0.53f, 0), .size = size * glm::vec3(0.9f, 0.46f, 0.9f), .rounding = 0.006f,
                 .colour = 0xFFF1C4, .gloss = 0.9f, .picture = popcorn},
                Block(size * glm::vec3(0, 0.79f, 0), size * glm::vec3(1, 0.08f, 1), 0.008f, product.second, 0.5f),
                Part(Shape::Roof, size * glm::vec3(0, 0.915f, 0), size * glm::vec3(0.96f, 0.17f, 0.96f), product.colour, 0.6f)};
    }
    case ProductForm::Loaf:
    {
        // A narrow lower block and a wider crown that starts well inside it. The share scales the
        // extents but not the heights of the middles, so a smaller share gives a shape nested
        // within the larger one.
        const auto risen = [&](const glm::vec3& share, float rounding, Engine::Colour colour) { // has risen out of its tin and over the rim
            const glm::vec3 part = size * share;
            return Solids{{.position = {0, size.y * 0.36f, 0}, .size = {part.x * 0.88f, part.y * 0.72f, part.z}, .rounding = rounding / 2,
                           .colour = colour, .gloss = 0.15f},
                          {.position = {0, size.y * 0.7f, 0}, .size = {part.x, part.y * 0.6f, part.z}, .rounding = rounding,
                           .colour = colour, .gloss = 0.15f}}; };
        // Crust and crumb use the same shape. The crumb is narrower and lower but takes the full
        // depth where the crust takes 0.9, so it shows only at the two ends, 5 percent of the
        // depth at each.
        Solids loaf = risen({1, 1, 0.9f}, size.y * 0.2f, product.colour);
        for (const Solid& crumb : risen({0.86f, 0.82f, 1}, size.y * 0.1f, product.second)) loaf.push_back(crumb); // where it was cut
        return loaf;
    }
    case ProductForm::Fruit:
        return {{.shape = Shape::Fruit, .position = middle, .size = size, .colour = product.colour, .second = product.second,
                 .gloss = 0.5f}};
    case ProductForm::Ball:
        // The small eye is centred at 0.985 of the height, so half of it sinks into the ball and
        // it rises 1.5 percent above the given size.
        return {{.shape = Shape::Ball, .position = middle, .size = size, .colour = product.colour, .gloss = 0.4f},
                {.shape = Shape::Ball, .position = {0, size.y * 0.985f, 0}, .size = {size.x * 0.13f, size.y * 0.06f, size.z * 0.13f},
                 .colour = product.second}};
    case ProductForm::Peach: return FreshGoods::Peach(product);
    case ProductForm::Pumpkin: return FreshGoods::Pumpkin(product);
    case ProductForm::Punnet: return FreshGoods::Punnet(product);
    case ProductForm::Peppers: return FreshGoods::Peppers(product);
    case ProductForm::FruitBasket: return FreshGoods::FruitBasket(product);
    case ProductForm::TropicalBasket: return FreshGoods::TropicalBasket(product);
    case ProductForm::Tulips: return FreshGoods::Tulips(product);
    case ProductForm::Roses: return FreshGoods::Roses(product);
    case ProductForm::Sunflowers: return FreshGoods::Sunflowers(product);
    case ProductForm::Cactus: return FreshGoods::Cactus(product);
    case ProductForm::Orchid: return FreshGoods::Orchid(product);
    case ProductForm::Bonsai: return FreshGoods::Bonsai(product);
    case ProductForm::Palm: return FreshGoods::Palm(product);
    case ProductForm::Cake: return FineGoods::Cake(product);
    case ProductForm::BirthdayCake: return FineGoods::BirthdayCake(product);
    case ProductForm::WeddingCake: return FineGoods::WeddingCake(product);
    case ProductForm::CheeseWheel: return FineGoods::CheeseWheel(product);
    case ProductForm::CheeseWedge: return FineGoods::CheeseWedge(product);
    case ProductForm::SaladBowl: return FineGoods::SaladBowl(product);
    case ProductForm::SeafoodPlatter: return FineGoods::SeafoodPlatter(product);
    case ProductForm::SandwichPlatter: return FineGoods::SandwichPlatter(product);
    case ProductForm::Paella: return FineGoods::Paella(product);
    case ProductForm::Roast: return FineGoods::Roast(product);
    case ProductForm::Ham: return FineGoods::Ham(product);
    case ProductForm::Steak: return FineGoods::Steak(product);
    case ProductForm::Salmon: return FineGoods::Salmon(product);
    case ProductForm::Sushi: return FineGoods::Sushi(product);
    case ProductForm::Fondue: return FineGoods::Fondue(product);
    case ProductForm::FryingPan: return FineGoods::FryingPan(product);
    case ProductForm::RiceCooker: return FineGoods::RiceCooker(product);
    case ProductForm::CatTree: return FineGoods::CatTree(product);
    }
    // Reached only by a value outside the enum, which gives an empty list. The switch has no
    // default, so a compiler can warn when a new form lacks its case.
    return {};
}
}
