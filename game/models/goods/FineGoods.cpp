/*
 * Puts goods together from simple solids, mostly placed and sized as shares of `look.size`, so
 * that one recipe fits products of different proportions. The origin is in the middle of the foot:
 * x and z run from about -0.5 to 0.5 of the size, y from 0 at the shelf to 1 at the top. Small
 * helpers turn the shares into real sizes and hand them to the general builders. Many parts sink
 * into their neighbours, so a changed height has to be checked against what stands above and below
 * it.
 */
#include "game/models/goods/FineGoods.h"

namespace Marrowby::FineGoods
{
namespace
{
constexpr Colour kCream = 0xFFF6DF, kGreens = 0x6FB03A, kTomato = 0xE0402F, kTray = 0x33343F, kPorcelain = 0xFDFDFB, kWood = 0xC98F55;

/// Round and upright, from one height to another.
Solid Drum(const ProductLook& look, float from, float to, float width, Colour colour, float gloss = 0.1f)
{
    // The solid is placed by its centre, so 0.64 to 0.8 becomes a centre at 0.72 and a height of
    // 0.16. One width serves both x and z, which makes an oval if the product is not square.
    return Part(Shape::Cylinder, look.size * glm::vec3(0, (from + to) / 2, 0), look.size * glm::vec3(width, to - from, width), colour,
                gloss);
}

Solid BallAt(const ProductLook& look, const glm::vec3& at, const glm::vec3& share, Colour colour, float gloss = 0.1f)
{
    return Ball(look.size * at, look.size * share, colour, gloss);
}

Solid BlockAt(const ProductLook& look, const glm::vec3& at, const glm::vec3& share, float rounding, Colour colour, float gloss = 0.1f)
{
    return Block(look.size * at, look.size * share, rounding, colour, gloss);
}
}

Solids Cake(const ProductLook& look)
{
    // The icing starts at 0.64, below the cake's top at 0.72, and is wider, so it hides the edge.
    // The cherry takes all three sizes from the height and so stays round; it reaches from 0.76 to
    // 1, a little sunk into the icing.
    return {Drum(look, 0, 0.72f, 0.96f, look.colour), Drum(look, 0.64f, 0.8f, 1, look.second, 0.4f),
            Ball(look.size * glm::vec3(0, 0.88f, 0), glm::vec3(look.size.y * 0.24f), 0xD9303B, 0.7f)};
}

Solids BirthdayCake(const ProductLook& look)
{
    const glm::vec3& size = look.size;
    Solids cake{Drum(look, 0, 0.56f, 0.94f, look.colour), Drum(look, 0.5f, 0.64f, 1, look.second, 0.4f)};
    // The first entry names its pair type in full, because the type of the list is deduced from
    // it; the others can then be plain braces.
    for (const auto& [at, colour] :
         {std::pair(glm::vec2(-0.22f, 0.12f), Colour(0x4FA9EE)), {glm::vec2(0.22f, 0.12f), 0xFFC43D}, {glm::vec2(0, -0.2f), 0x5DB24E}})
    {
        // A candle spans 0.63 to 0.87, with its foot just inside the icing that ends at 0.64. Its
        // flame spans 0.86 to 1, so it covers the candle's tip and ends at the product's full
        // height.
        cake.push_back(Part(Shape::Cylinder, size * glm::vec3(at.x, 0.75f, at.y), size * glm::vec3(0.07f, 0.24f, 0.07f), colour));
        cake.push_back(Glowing(Ball(size * glm::vec3(at.x, 0.93f, at.y), size * glm::vec3(0.08f, 0.14f, 0.08f), 0xFFB52E), 1));
    }
    return cake;
}

Solids WeddingCake(const ProductLook& look)
{
    // The tiers stand exactly on each other, at 0.34 and 0.62. Each band in the second colour
    // shares the foot of its tier and is slightly wider, 0.73 against 0.7 for instance; at equal
    // widths the two surfaces would coincide and flicker.
    return {Drum(look, 0, 0.34f, 1, look.colour, 0.3f),
            Drum(look, 0.34f, 0.62f, 0.7f, look.colour, 0.3f),
            Drum(look, 0.62f, 0.84f, 0.42f, look.colour, 0.3f),
            Drum(look, 0, 0.07f, 1.02f, look.second),
            Drum(look, 0.34f, 0.4f, 0.73f, look.second),
            Drum(look, 0.62f, 0.67f, 0.45f, look.second),
            BallAt(look, {-0.07f, 0.89f, 0}, {0.17f, 0.13f, 0.17f}, 0xE8446A, 0.4f),
            BallAt(look, {0.07f, 0.89f, 0}, {0.17f, 0.13f, 0.17f}, 0xE8446A, 0.4f)};
}

Solids CheeseWheel(const ProductLook& look)
{
    const glm::vec3 &size = look.size, middle(0, size.y / 2, 0);
    // The wheel stands on its edge, so its height is its diameter and its depth is its thickness.
    // The inner disc is 6 mm thicker in all and so stands out 3 mm on either side, leaving the
    // second colour as a ring.
    return {Disc(middle, size.y, size.z, look.second, 0.5f), Disc(middle, size.y * 0.84f, size.z + 0.006f, look.colour, 0.2f),
            Sticker(middle + glm::vec3(0, 0, size.z / 2), glm::vec2(size.y * 0.5f), Engine::Emblem(look.emoji))};
}

/// Its point is on one side, its rind on the other.
Solids CheeseWedge(const ProductLook& look)
{
    const glm::vec3& size = look.size;
    const float rind = size.x * 0.07f, body = size.x - rind;
    const auto hole = [&](float share, float y, float width) { // that share of the way from the point to the rind
        // The wedge gets thinner towards its point, so its side lies at `size.z / 2 * share`. The
        // centre of a hole is 4 mm inside that, which leaves a shallow bump on the side. A new
        // hole needs only its share, height and width.
        return Ball({size.x / 2 - body * share, size.y * y, size.z / 2 * share - 0.004f}, glm::vec3(size.y * width),
                    Mix(look.colour, look.second, 0.5f));
    };
    // The turn lays the roof's height along x, with its ridge upright as the point at +x. That is
    // why `body` is given as the height and `size.y` as the width. The body ends at `size.x / 2`
    // on one side and meets the rind at `rind - size.x / 2` on the other.
    return {Turned({.shape = Shape::Roof,
                    .position = {rind / 2, size.y / 2, 0},
                    .size = {size.y, body, size.z},
                    .colour = look.colour,
                    .gloss = 0.15f},
                   {0, 0, -90}),
            Block({-body / 2, size.y / 2, 0}, {rind, size.y, size.z}, 0.006f, look.second, 0.2f), hole(0.75f, 0.62f, 0.19f),
            hole(0.62f, 0.3f, 0.14f), hole(0.42f, 0.55f, 0.15f)};
}

Solids SaladBowl(const ProductLook& look)
{
    // The dome is turned over to open upwards and spans 0 to 0.64. The greens reach from 0.39 to
    // 0.85, so they heap over the rim and no empty inside is seen.
    Solids bowl{
        Turned(Part(Shape::Dome, look.size * glm::vec3(0, 0.32f, 0), look.size * glm::vec3(1, 0.64f, 1), look.second, 0.5f), {180, 0, 0}),
        BallAt(look, {0, 0.62f, 0}, {0.9f, 0.46f, 0.9f}, kGreens)};
    constexpr std::pair<glm::vec3, uint32_t> kOnTop[] = {{{-0.24f, 0.78f, 0.16f}, 0xE0402F},
                                                         {{0.2f, 0.78f, 0.2f}, 0xF7D774},
                                                         {{0.02f, 0.84f, -0.04f}, 0xF7D774},
                                                         {{0.24f, 0.78f, -0.16f}, 0xE0402F},
                                                         {{-0.18f, 0.8f, -0.2f}, 0xB6DB7A}};
    for (const auto& [at, colour] : kOnTop) bowl.push_back(BallAt(look, at, {0.27f, 0.27f, 0.27f}, colour, 0.4f));
    return bowl;
}

Solids SeafoodPlatter(const ProductLook& look)
{
    const glm::vec3& size = look.size;
    Solids platter{BlockAt(look, {0, 0.14f, 0}, {1, 0.28f, 1}, 0.012f, look.second, 0.6f),
                   BallAt(look, {0, 0.3f, 0}, {0.92f, 0.26f, 0.92f}, kGreens),
                   BallAt(look, {0.02f, 0.62f, 0}, {0.34f, 0.6f, 0.34f}, look.colour, 0.7f), // the lobster's body, tail and claws
                   BallAt(look, {-0.2f, 0.56f, 0}, {0.26f, 0.46f, 0.28f}, look.colour, 0.7f),
                   BallAt(look, {-0.36f, 0.5f, 0}, {0.14f, 0.2f, 0.5f}, look.colour, 0.7f)};
    // The lobster lies along x, so its two sides mirror each other in z.
    for (const float side : {-1.0f, 1.0f})
    {
        platter.push_back(BallAt(look, {0.35f, 0.76f, 0.27f * side}, {0.24f, 0.44f, 0.28f}, look.colour, 0.7f));
        // The arm runs from the body into the ball of the claw, whose centre is at 0.35 and 0.27;
        // when the claw moves, the far end of the arm must follow.
        platter.push_back(
            Pill(size * glm::vec3(0.12f, 0.62f, 0.12f * side), size * glm::vec3(0.3f, 0.7f, 0.25f * side), size.y * 0.09f, look.colour));
        platter.push_back(BallAt(look, {-0.14f, 0.46f, 0.33f * side}, {0.17f, 0.32f, 0.24f}, 0xFFD93A, 0.5f)); // lemons
    }
    return platter;
}

/// A row of them, cut into triangles.
Solids SandwichPlatter(const ProductLook& look)
{
    Solids platter{BlockAt(look, {0, 0.1f, 0}, {1, 0.2f, 1}, 0.01f, look.second)};
    const Colour fillings[] = {kGreens, kTomato, 0xFFC43D, kGreens};
    // Even numbers are the five breads, odd ones the four fillings, so `i / 2` runs from 0 to 3
    // and fits the array. Half a bread and half a filling, 0.065 and 0.035, add up to the step of
    // 0.1, so the row has no gaps.
    for (int i = 0; i < 9; ++i)
    {
        const bool isBread = i % 2 == 0;
        const float across = 0.1f * float(i - 4), bulge = isBread ? 1 : 1.06f;
        // The centre rises with the bulge so that the foot stays on the tray at 0.2. A filling is
        // then 6% taller and deeper than the bread and peeps out along its edges.
        platter.push_back(Part(Shape::Roof, look.size * glm::vec3(across, 0.2f + 0.38f * bulge, 0),
                               look.size * glm::vec3(isBread ? 0.13f : 0.07f, 0.76f * bulge, 0.84f * bulge),
                               isBread ? look.colour : fillings[i / 2]));
    }
    return platter;
}

Solids Paella(const ProductLook& look)
{
    // A single block makes both handles: it goes right through the pan and sticks out 0.06 on
    // either side. The rice ends at 0.68, above the pan's 0.6, so that it is visible.
    Solids pan{Drum(look, 0, 0.6f, 0.88f, kTray, 0.6f), BlockAt(look, {0, 0.44f, 0}, {1, 0.16f, 0.2f}, 0.006f, kTray, 0.6f),
               Drum(look, 0.5f, 0.68f, 0.78f, look.colour)};
    constexpr std::pair<glm::vec2, uint32_t> kOnTop[] = {{{-0.2f, 0.1f}, 0xF0764E},   {{0.18f, 0.16f}, 0xF0764E},
                                                         {{0.06f, -0.2f}, 0xF0764E},  {{-0.02f, 0.02f}, 0x5DAF57},
                                                         {{-0.2f, -0.18f}, 0x4A4A58}, {{0.24f, -0.06f}, 0x5DAF57}};
    // Each piece spans 0.59 to 0.89 and so lies partly sunk in the rice.
    for (const auto& [at, colour] : kOnTop) pan.push_back(BallAt(look, {at.x, 0.74f, at.y}, {0.22f, 0.3f, 0.15f}, colour, 0.5f));
    return pan;
}

Solids Roast(const ProductLook& look)
{
    Solids roast{Drum(look, 0, 0.12f, 1, kPorcelain, 0.5f), BallAt(look, {0, 0.2f, 0}, {0.92f, 0.24f, 0.92f}, kGreens),
                 BallAt(look, {0, 0.56f, -0.04f}, {0.66f, 0.8f, 0.86f}, look.colour, 0.7f)};
    for (const float side : {-1.0f, 1.0f})
    {
        // The angle changes sign with the side, which keeps the legs mirror images of each other.
        roast.push_back(Turned(BallAt(look, {0.3f * side, 0.46f, 0.14f}, {0.28f, 0.5f, 0.52f}, look.second, 0.7f), {0, -12 * side, 0}));
        roast.push_back(Pill(look.size * glm::vec3(0.34f * side, 0.42f, 0.3f), look.size * glm::vec3(0.37f * side, 0.4f, 0.46f),
                             look.size.x * 0.035f, kCream));
    }
    return roast;
}

Solids Ham(const ProductLook& look)
{
    const glm::vec3& size = look.size;
    // The cut face is a cylinder whose axis the turn lays along x. Its sizes are therefore given
    // before the turn: `size.y` comes first and becomes the height, `size.x` second and becomes
    // the thickness.
    return {BlockAt(look, {0, 0.07f, 0}, {1, 0.14f, 0.96f}, 0.008f, kWood),
            BallAt(look, {-0.06f, 0.54f, 0}, {0.8f, 0.84f, 0.9f}, look.colour, 0.6f),
            Turned(Part(Shape::Cylinder, size * glm::vec3(-0.33f, 0.52f, 0), {size.y * 0.66f, size.x * 0.14f, size.z * 0.7f}, look.second,
                        0.3f),
                   {0, 0, 90}),
            Pill(size * glm::vec3(0.26f, 0.56f, 0), size * glm::vec3(0.46f, 0.64f, 0), size.y * 0.08f, kCream)};
}

Solids Steak(const ProductLook& look)
{
    // The fat is wider than the meat but ends lower, at 0.62 against 0.74, so it shows as a rim
    // around it. The two streaks reach 0.76, just above the meat.
    return {BlockAt(look, {0, 0.14f, 0}, {1, 0.28f, 1}, 0.012f, kTray, 0.6f),
            BlockAt(look, {0, 0.44f, 0}, {0.86f, 0.36f, 0.84f}, 0.016f, look.second, 0.4f),
            BlockAt(look, {0.01f, 0.54f, 0}, {0.76f, 0.4f, 0.7f}, 0.016f, look.colour, 0.6f),
            Turned(BlockAt(look, {-0.1f, 0.72f, 0}, {0.05f, 0.08f, 0.56f}, 0.002f, look.second, 0.4f), {0, 35, 0}),
            Turned(BlockAt(look, {0.14f, 0.72f, 0}, {0.05f, 0.08f, 0.5f}, 0.002f, look.second, 0.4f), {0, 25, 0})};
}

Solids Salmon(const ProductLook& look)
{
    // The second colour's ball sits lower and further towards +z than the first, so it comes
    // through only at the belly and that side. The tail is at -x, the eye at +x.
    return {BlockAt(look, {0, 0.16f, 0}, {1, 0.32f, 1}, 0.014f, 0xDDF1FA, 0.6f),
            BallAt(look, {0.06f, 0.56f, 0}, {0.78f, 0.74f, 0.6f}, look.colour, 0.7f),
            BallAt(look, {0.08f, 0.46f, 0.06f}, {0.7f, 0.6f, 0.62f}, look.second, 0.7f),
            BallAt(look, {-0.38f, 0.58f, 0}, {0.14f, 0.8f, 0.16f}, look.colour, 0.7f),
            BallAt(look, {0.32f, 0.62f, 0.17f}, {0.05f, 0.16f, 0.06f}, 0x22262E, 0.9f)};
}

Solids Sushi(const ProductLook& look)
{
    Solids platter{BlockAt(look, {0, 0.2f, 0}, {1, 0.4f, 1}, 0.012f, kTray, 0.6f)};
    for (int i = 0; i < 6; ++i)
    {
        // `i % 3` gives the column and `i / 3` the row: number 4 is in the middle of the second
        // row, at z 0.23, and gets the red topping.
        const glm::vec3 at(0.3f * float(i % 3 - 1), 0.52f, i / 3 ? 0.23f : -0.23f);
        platter.push_back(BlockAt(look, at, {0.19f, 0.34f, 0.36f}, 0.008f, look.colour));
        platter.push_back(
            BlockAt(look, at + glm::vec3(0, 0.24f, 0), {0.22f, 0.2f, 0.4f}, 0.006f, i % 3 == 1 ? Colour(0xD9303B) : look.second, 0.6f));
    }
    return platter;
}

/// It fills its height, because another one stands on it.
Solids Fondue(const ProductLook& look)
{
    const glm::vec3& size = look.size;
    // The pot's filling ends at 0.96, above the rim at 0.92, but is narrower, so the rim stays
    // visible around it. The long fork rises to 1.
    return {Drum(look, 0, 0.2f, 0.6f, kTray), Drum(look, 0.16f, 0.92f, 0.84f, look.colour, 0.7f),
            Drum(look, 0.8f, 0.96f, 0.72f, look.second, 0.5f),
            Pill(size * glm::vec3(0.4f, 0.7f, 0), size * glm::vec3(0.5f, 0.74f, 0), size.y * 0.05f, kWood),
            Pill(size * glm::vec3(0.04f, 0.96f, 0.05f), size * glm::vec3(-0.48f, 1, 0.14f), size.y * 0.025f, Palette::kSteel)};
}

/// On its rim, with an egg in it.
Solids FryingPan(const ProductLook& look)
{
    const glm::vec3& size = look.size;
    // The width is the pan's diameter, and what remains of the height is the handle. The product
    // must therefore be taller than it is wide.
    const float pan = size.x;
    const glm::vec3 middle(0, pan / 2, 0);
    // The layers stand out in steps from the pan's face: the inner disc by 2 mm, the egg white by
    // 6 mm and the yolk by 18 mm, so each covers the one before.
    return {Disc(middle, pan, size.z, look.colour, 0.6f), Disc(middle, pan * 0.86f, size.z + 0.004f, look.second, 0.4f),
            Pill({0, pan * 0.95f, 0}, {0, size.y - 0.014f, 0}, 0.014f, kWood),
            Ball(middle + glm::vec3(0.01f, -0.01f, size.z / 2), {pan * 0.56f, pan * 0.5f, 0.012f}, kPorcelain, 0.4f),
            Ball(middle + glm::vec3(0.016f, 0, size.z / 2), {pan * 0.22f, pan * 0.22f, 0.036f}, 0xFFB52E, 0.7f)};
}

Solids RiceCooker(const ProductLook& look)
{
    const glm::vec3& size = look.size;
    // The lid spans 0.68 to 0.9 and rests on the body; the knob spans 0.88 to 1 and so is rooted
    // in the lid.
    return {Drum(look, 0, 0.68f, 1, look.colour, 0.6f),
            Part(Shape::Dome, size * glm::vec3(0, 0.79f, 0), size * glm::vec3(0.98f, 0.22f, 0.98f), look.second, 0.6f),
            BallAt(look, {0, 0.94f, 0}, {0.22f, 0.12f, 0.22f}, kTray, 0.5f),
            Sticker(size * glm::vec3(0, 0.34f, 0.5f), glm::vec2(size.y * 0.46f), Engine::Emblem(look.emoji))};
}

Solids CatTree(const ProductLook& look)
{
    const glm::vec3& size = look.size;
    // Built apart from the list because `BlockAt` takes no picture. The picture's ground is the
    // block's own colour, so only the round entrance and the emoji stand out.
    Solid house = BlockAt(look, {0, 0.42f, 0}, {0.66f, 0.36f, 0.94f}, 0.012f, look.colour);
    house.picture = Picture({.ground = look.colour,
                             .marks = {Picture::Disc{.radius = 0.4f, .colour = 0x5A3B2A},
                                       Picture::Text{.text = look.emoji, .at = {0.5f, 0.56f}, .size = {0.62f, 0.62f}}}});
    // From the bottom up, the lower post ends at 0.24 where the house begins, the house ends at
    // 0.6, the upper post spans 0.59 to 0.89, and the platform starts at 0.885.
    return {BlockAt(look, {0, 0.03f, 0}, {1, 0.06f, 1}, 0.006f, look.second),
            BlockAt(look, {0, 0.14f, 0}, {0.2f, 0.2f, 0.4f}, 0.01f, kWood), std::move(house),
            Part(Shape::Cylinder, size * glm::vec3(0.16f, 0.74f, 0), size * glm::vec3(0.12f, 0.3f, 0.24f), kWood),
            BlockAt(look, {0.1f, 0.92f, 0}, {0.7f, 0.07f, 0.9f}, 0.008f, look.second)};
}
}
