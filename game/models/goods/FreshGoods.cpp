/*
 * Models fruit, flowers and plants from balls, pills, cylinders and cones, placed as shares of
 * `look.size` with the foot at height 0. Baskets, punnets, buckets and pots come from shared
 * helpers, and each product adds its own contents. These contents are placed by heights that suit
 * the container, so a change to a helper moves the ground under several products. Sizes taken from
 * `size.x` alone keep a part round where the product is taller than it is wide.
 */
#include "game/models/goods/FreshGoods.h"

namespace Marrowby::FreshGoods
{
namespace
{
constexpr Colour kLeaf = 0x5E9E3A, kDeepLeaf = 0x3F7F35, kWicker = 0xC98F4E, kRim = 0xA86F36, kBark = 0x7F5236,
                 kPepperGreen = 0x55A83A;

Solid Pot(const ProductLook& look, float height)
{
    // The centre is at half the height, so the pot stands on the shelf. Stems begin at or just
    // below the pot's top, such as 0.3 in the cactus pot of 0.34.
    const glm::vec3& size = look.size;
    return Part(Shape::Cylinder, {0, size.y * height / 2, 0}, size * glm::vec3(0.56f, height, 0.56f), look.second, 0.4f);
}

Solid Bucket(const ProductLook& look)
{
    // Spans 0 to 0.44; the greenery of the bouquets starts below that rim, so no gap shows between
    // them.
    const glm::vec3& size = look.size;
    return Part(Shape::Cylinder, {0, size.y * 0.22f, 0}, size * glm::vec3(0.7f, 0.44f, 0.7f), look.second, 0.6f);
}

/// The handle bridges the basket from left to right.
Solids Basket(const ProductLook& look)
{
    const glm::vec3& size = look.size;
    // The three bars of the handle share their end points, where the round ends close the corners.
    // The bars run `thick` below `top` to leave room for their own thickness.
    const float side = size.x * 0.42f, rim = size.y * 0.42f, top = size.y * 0.97f, thick = size.x * 0.03f;
    return {Part(Shape::Cylinder, {0, rim / 2, 0}, {size.x * 0.86f, rim, size.z * 0.86f}, kWicker, 0),
            Part(Shape::Cylinder, {0, rim, 0}, {size.x * 0.96f, size.y * 0.08f, size.z * 0.96f}, kRim, 0),
            Pill({-side, rim, 0}, {-side * 0.55f, top - thick, 0}, thick, kRim),
            Pill({side, rim, 0}, {side * 0.55f, top - thick, 0}, thick, kRim),
            Pill({-side * 0.55f, top - thick, 0}, {side * 0.55f, top - thick, 0}, thick, kRim)};
}

Solid InBasket(const ProductLook& look, const glm::vec3& share, float width, Colour colour)
{
    // All three sizes come from the basket's width, so the fruit stays round however tall the
    // basket is.
    return {.shape = Shape::Fruit,
            .position = look.size * share,
            .size = glm::vec3(look.size.x * width),
            .colour = colour,
            .second = kDeepLeaf,
            .gloss = 0.5f};
}

/// Four fruits in a wooden tray, the front ones last.
Solids InPunnet(const ProductLook& look, float width, const std::array<Colour, 4>& colours)
{
    const glm::vec3& size = look.size;
    Solids punnet;
    // `i % 2` chooses left or right and `i / 2` back or front, so the colours are in the order
    // back left, back right, front left, front right. At a width of 0.52 neighbours overlap by
    // 0.05; at 0.45 they are 0.02 apart.
    for (int i = 0; i < 4; ++i)
        punnet.push_back({.shape = Shape::Fruit,
                          .position = size * glm::vec3(i % 2 ? 0.235f : -0.235f, 0.62f, i / 2 ? 0.235f : -0.235f),
                          .size = size * glm::vec3(width, 0.68f, width),
                          .colour = colours[size_t(i)],
                          .second = kDeepLeaf,
                          .gloss = 0.6f});
    // The tray ends at 0.4 while the fruits begin at 0.28, so their lower ends are hidden in it.
    punnet.push_back(Block(size * glm::vec3(0, 0.2f, 0), size * glm::vec3(1, 0.4f, 1), 0.008f, 0xE8C38C));
    return punnet;
}
}

/// Its halves meet in a cleft.
Solids Peach(const ProductLook& look)
{
    const glm::vec3& size = look.size;
    // The halves span -0.5 to 0.3 and -0.3 to 0.5 of the width. Together they fill it exactly, and
    // the groove appears where their curves cross in the middle.
    const auto half = [&](float side, Colour colour)
    { return Ball(size * glm::vec3(0.1f * side, 0.47f, 0), size * glm::vec3(0.8f, 0.94f, 0.98f), colour, 0.15f); };
    return {half(-1, look.colour), half(1, Mix(look.colour, look.second, 0.3f)),
            Turned(Ball(size * glm::vec3(0.16f, 0.95f, 0.04f), size * glm::vec3(0.42f, 0.06f, 0.2f), kLeaf), {0, 20, 16})};
}

Solids Pumpkin(const ProductLook& look)
{
    const glm::vec3& size = look.size;
    Solids pumpkin;
    // A flattened ball looks the same after half a turn, so steps of 60 degrees spread three of
    // them evenly into six ribs. The middle one is darker to set the ribs apart.
    for (int i = 0; i < 3; ++i) // each is two of its ribs
        pumpkin.push_back(Turned(Ball(size * glm::vec3(0, 0.43f, 0), size * glm::vec3(1, 0.86f, 0.62f),
                                      i == 1 ? Mix(look.colour, 0xC2501A, 0.25f) : look.colour, 0.3f),
                                 {0, 60.0f * float(i), 0}));
    pumpkin.push_back(
        Turned(Part(Shape::Cylinder, size * glm::vec3(0.02f, 0.9f, 0), size * glm::vec3(0.13f, 0.2f, 0.13f), look.second), {0, 0, -14}));
    return pumpkin;
}

Solids Punnet(const ProductLook& look)
{
    // In the order of `InPunnet` this puts equal colours on the diagonals, so no two neighbours
    // match.
    Solids punnet = InPunnet(look, 0.52f, {look.colour, look.second, look.second, look.colour});
    punnet.push_back(Ball(look.size * glm::vec3(0, 0.86f, 0), look.size * glm::vec3(0.44f, 0.16f, 0.44f), kDeepLeaf)); // the vine
    return punnet;
}

/// Slimmer than tomatoes, and with thick stalks.
Solids Peppers(const ProductLook& look)
{
    Solids peppers = InPunnet(look, 0.45f, {look.second, look.colour, kPepperGreen, look.second});
    for (int i = 0; i < 4; ++i)
    {
        // These are the same places as in `InPunnet` and must change together with them, or the
        // stalks miss their peppers. The foot at 0.88 is inside the fruit, which ends at 0.96.
        const glm::vec3 foot = look.size * glm::vec3(i % 2 ? 0.235f : -0.235f, 0.88f, i / 2 ? 0.235f : -0.235f);
        peppers.push_back(Pill(foot, foot + look.size * glm::vec3(0.05f, 0.16f, 0), look.size.x * 0.05f, kDeepLeaf));
    }
    return peppers;
}

Solids FruitBasket(const ProductLook& look)
{
    Solids basket = Basket(look);
    basket.push_back(InBasket(look, {-0.2f, 0.54f, 0.16f}, 0.42f, look.colour));
    basket.push_back(InBasket(look, {0.2f, 0.54f, 0.16f}, 0.42f, look.second));
    basket.push_back(InBasket(look, {0.16f, 0.56f, -0.18f}, 0.4f, look.colour));
    basket.push_back(InBasket(look, {-0.18f, 0.56f, -0.18f}, 0.4f, 0xF7C531));
    return basket;
}

Solids TropicalBasket(const ProductLook& look)
{
    const glm::vec3& size = look.size;
    Solids basket = Basket(look);
    basket.push_back(Ball(size * glm::vec3(0, 0.6f, -0.06f), size * glm::vec3(0.36f, 0.56f, 0.36f), 0xE8A52E)); // a pineapple
    // The crown is a cone turned over: its narrow end sinks into the pineapple, which ends at
    // 0.88, and its wide end opens at the full height.
    basket.push_back(
        Turned(Part(Shape::Cone, size * glm::vec3(0, 0.9f, -0.06f), size * glm::vec3(0.34f, 0.2f, 0.3f), kDeepLeaf), {180, 0, 0}));
    basket.push_back(InBasket(look, {-0.25f, 0.52f, 0.14f}, 0.36f, look.colour));
    basket.push_back(InBasket(look, {0.25f, 0.52f, 0.14f}, 0.36f, look.second));
    basket.push_back(InBasket(look, {0, 0.48f, 0.26f}, 0.32f, 0x8CC63E));
    return basket;
}

/// Each of another shade, on its own stalk.
Solids Tulips(const ProductLook& look)
{
    constexpr int kInRing = 6;
    const glm::vec3& size = look.size;
    Solids tulips;
    // The loop runs one past the ring, and that last flower stands in the middle. With six in the
    // ring, neighbours differ in both height and shade, even from the last to the first; a number
    // not divisible by 6 would break that.
    for (int i = 0; i <= kInRing; ++i)
    {
        const glm::vec3 at = i == kInRing ? glm::vec3(0, 0.85f, 0) : Around(kFullTurn * float(i) / kInRing, 0.36f, i % 2 ? 0.8f : 0.72f);
        const Colour shades[] = {look.colour, 0xFFC43D, Mix(look.colour, 0xFFFFFF, 0.4f)};
        tulips.push_back(Ball(size * at, size * glm::vec3(0.26f, 0.28f, 0.26f), shades[i % 3], 0.2f));
    }
    // Turned over, the cone widens from inside the bucket up to the flowers.
    tulips.push_back(Turned(Part(Shape::Cone, size * glm::vec3(0, 0.54f, 0), size * glm::vec3(0.8f, 0.5f, 0.8f), kLeaf), {180, 0, 0}));
    tulips.push_back(Bucket(look));
    return tulips;
}

Solids Roses(const ProductLook& look)
{
    const glm::vec3& size = look.size;
    Solids roses;
    for (int i = 0; i < 5; ++i)
    {
        // The half step puts the four outer roses on the diagonals, the first at an eighth of a
        // turn. The fifth is in the middle and, having an even number, keeps the plain colour.
        const glm::vec3 at = i == 4 ? glm::vec3(0, 0.84f, 0) : Around((0.5f + float(i)) * kFullTurn / 4, 0.29f, 0.72f);
        roses.push_back(Ball(size * at, size * glm::vec3(0.42f, 0.28f, 0.42f), i % 2 ? Mix(look.colour, 0xFF7F95, 0.35f) : look.colour, 0.2f));
    }
    roses.push_back(Ball(size * glm::vec3(0, 0.54f, 0), size * glm::vec3(0.98f, 0.3f, 0.98f), kDeepLeaf));
    roses.push_back(Bucket(look));
    return roses;
}

Solids Sunflowers(const ProductLook& look)
{
    const glm::vec3& size = look.size;
    Solids flowers;
    for (int i = 0; i < 4; ++i) // they look up and out
    {
        const float angle = (0.5f + float(i)) * kFullTurn / 4;
        const glm::vec3 at = size * Around(angle, 0.25f, i % 2 ? 0.69f : 0.8f);
        // The axis is level and at right angles to the way out from the middle, so the turn tips
        // the flower outwards by 0.7 radians, about 40 degrees. A flower exactly in the middle
        // would have no such axis: normalising a zero vector gives no usable result.
        const glm::quat turn = glm::angleAxis(0.7f, glm::normalize(glm::cross(glm::vec3(0, 1, 0), at * glm::vec3(1, 0, 1))));
        // Petals and seeds share one centre and one turn. The seeds are narrower but thicker, 0.15
        // against 0.09, and so come through the petals. The loop copies each part, since the
        // elements of such a list are constant.
        for (Solid part :
             {Ball(at, glm::vec3(0.48f, 0.09f, 0.48f) * size.x, look.colour), Ball(at, glm::vec3(0.2f, 0.15f, 0.2f) * size.x, 0x6B3F1E)})
        {
            part.rotation = turn;
            flowers.push_back(part);
        }
    }
    flowers.push_back(Ball(size * glm::vec3(0, 0.54f, 0), size * glm::vec3(0.82f, 0.38f, 0.82f), kLeaf));
    flowers.push_back(Bucket(look));
    return flowers;
}

Solids Cactus(const ProductLook& look)
{
    const glm::vec3& size = look.size;
    // The arms differ only in side and heights, so the right one can sit higher than the left.
    const auto arm = [&](float side, float from, float to)
    { return Pill(size * glm::vec3(0.3f * side, from, 0), size * glm::vec3(0.34f * side, to, 0), size.x * 0.09f, look.colour); };
    return {Pot(look, 0.34f), Pill(size * glm::vec3(0, 0.3f, 0), size * glm::vec3(0, 0.78f, 0), size.x * 0.2f, look.colour),
            arm(-1, 0.5f, 0.7f), arm(1, 0.58f, 0.8f),
            Ball(size * glm::vec3(0, 0.94f, 0.04f), size * glm::vec3(0.3f, 0.12f, 0.3f), 0xFF6F9C)};
}

Solids Orchid(const ProductLook& look)
{
    const glm::vec3& size = look.size;
    Solids orchid{Pot(look, 0.3f), Turned(Ball(size * glm::vec3(0, 0.32f, 0), size * glm::vec3(0.9f, 0.06f, 0.34f), kDeepLeaf), {0, 20, 0}),
                  Pill(size * glm::vec3(0, 0.3f, 0), size * glm::vec3(0.1f, 0.86f, 0), size.x * 0.025f, kLeaf)};
    // The flowers alternate between right and left on the way down, and all lie in front of the
    // stem in z.
    for (const glm::vec3& at : {glm::vec3(0.14f, 0.88f, 0.08f), {-0.16f, 0.76f, 0.1f}, {0.22f, 0.62f, 0.12f}, {-0.12f, 0.52f, 0.14f}})
        orchid.push_back(Ball(size * at, size * glm::vec3(0.36f, 0.22f, 0.16f), look.colour, 0.2f));
    return orchid;
}

Solids Bonsai(const ProductLook& look)
{
    const glm::vec3& size = look.size;
    // The two pieces of the trunk share the point at 0.1 and 0.5, which makes a bend without a
    // gap. The crowns get lighter the higher they are.
    return {Block(size * glm::vec3(0, 0.11f, 0), size * glm::vec3(0.72f, 0.22f, 0.5f), 0.012f, look.second, 0.5f),
            Pill(size * glm::vec3(-0.08f, 0.2f, 0), size * glm::vec3(0.1f, 0.5f, 0), size.x * 0.05f, kBark),
            Pill(size * glm::vec3(0.1f, 0.5f, 0), size * glm::vec3(-0.04f, 0.8f, 0), size.x * 0.04f, kBark),
            Ball(size * glm::vec3(0.24f, 0.58f, 0.02f), size * glm::vec3(0.5f, 0.24f, 0.5f), look.colour),
            Ball(size * glm::vec3(-0.24f, 0.7f, 0), size * glm::vec3(0.5f, 0.24f, 0.5f), Mix(look.colour, 0xFFFFFF, 0.08f)),
            Ball(size * glm::vec3(0.02f, 0.87f, 0), size * glm::vec3(0.54f, 0.26f, 0.54f), Mix(look.colour, 0xFFFFFF, 0.15f))};
}

Solids Palm(const ProductLook& look)
{
    const glm::vec3& size = look.size;
    Solids palm{Pot(look, 0.3f), Pill(size * glm::vec3(0, 0.3f, 0), size * glm::vec3(0, 0.72f, 0), size.x * 0.05f, kBark)};
    for (int i = 0; i < 5; ++i) // leaves that droop
    {
        const float angle = 0.3f + kFullTurn * float(i) / 5;
        // Each leaf starts at 0.8 and ends at 0.68, and this difference is its droop.
        palm.push_back(Pill(size * glm::vec3(0, 0.8f, 0), size * Around(angle, 0.4f, 0.68f), size.x * 0.06f, look.colour));
        // `Pill` takes one thickness for both directions, so the leaf is flattened afterwards.
        palm.back().size.z *= 0.6f;
    }
    // This shoot also bridges the space between the trunk's end at 0.72 and the start of the
    // leaves at 0.8.
    palm.push_back(Pill(size * glm::vec3(0, 0.72f, 0), size * glm::vec3(0.04f, 0.94f, 0), size.x * 0.05f, look.colour));
    return palm;
}
}
