/*
 * Builds the New Year decorations out of simple solids and lists them with where each one goes, on
 * the ground or on a wall. Most builders only return a list of solids, which the table at the end
 * wraps in Still. Those with a moving part take the Object instead, put the fixed solids on it
 * with Show and then hand the rest to Moving with a pivot and a motion. Ground models rise from y
 * = 0, while wall models lie around the origin and come forward from the wall along +z. Small
 * pieces such as the luck sign and the ingot are built about one unit wide and scaled where they
 * are used.
 */
#include "engine/text/Texts.h"
#include "game/models/decor/DecorParts.h"

namespace Marrowby::Decors
{
namespace
{
/// The sign for luck on a red square that stands on one corner; its sides are one unit long.
Solids LuckSign(const char* sign = "福")
{
    // The layers step forward so that each covers the one behind: the gold front is at z 0.02, the
    // red one at 0.03 and the character at 0.045. Red is 0.88 wide on gold of 1, which leaves a
    // gold rim of 0.06 on each side.
    return {Turned(Block({}, {1, 1, 0.04f}, 0.015f, kGold, kShiny), {0, 0, 45}),
            Turned(Block({0, 0, 0.01f}, {0.88f, 0.88f, 0.04f}, 0.015f, kRed), {0, 0, 45}),
            Lettering({0, 0, 0.045f}, {0.68f, 0.68f}, sign, kGold)};
}

Solids Ingot() // one unit wide, on its origin
{
    // The dome is turned upside down to make the bowl. Only the right-hand tip is described;
    // Mirrored supplies the left one.
    return Join({{Turned(Part(Shape::Dome, {0, 0.2f, 0}, {0.85f, 0.4f, 0.55f}, kGold, 0.9f), {180, 0, 0}),
                  Orb({0, 0.42f, 0}, 0.42f, 0xFFD966, 0.9f)},
                 Mirrored({Turned(Ball({0.32f, 0.42f, 0}, {0.42f, 0.16f, 0.42f}, kGold, 0.9f), {0, 0, 28})})});
}

Solids BlossomVase()
{
    constexpr Colour kGlaze = 0x2F62C0;
    // Where the five branches end. The Times(5) below indexes this array, so the two counts have
    // to change together.
    constexpr glm::vec3 kTips[] = {
        {0.42f, 1.5f, 0.05f}, {-0.4f, 1.58f, 0.1f}, {0.1f, 1.82f, -0.1f}, {-0.14f, 1.4f, 0.3f}, {0.05f, 1.5f, -0.32f}};
    constexpr Colour kPetals[] = {kPink, 0xFFD0DE, 0xFF7AA2};
    return Join({{Drum({0, 0.04f, 0}, 0.5f, 0.08f, kWine, 0.5f), Drum({0, 0.13f, 0}, 0.3f, 0.1f, kGlaze, 0.9f),
                  Ball({0, 0.44f, 0}, {0.54f, 0.64f, 0.54f}, kSnow, 0.9f), Drum({0, 0.8f, 0}, 0.19f, 0.24f, kSnow, 0.9f),
                  Drum({0, 0.735f, 0}, 0.25f, 0.05f, kGlaze, 0.9f), Drum({0, 0.92f, 0}, 0.27f, 0.05f, kGlaze, 0.9f)},
                 Fanned(8, {0, 45, 0}, {Turned(Ball({0, 0.59f, 0.228f}, {0.1f, 0.14f, 0.03f}, kGlaze, 0.9f), {-25, 0, 0})}),
                 At(LuckSign(), {0, 0.39f, 0.272f}, {6, 0, 0}, 0.17f),
                 Times(5, [&](int i) {
                     // A branch leaves the neck at 0.9, bends at a knee and ends at its tip. The
                     // knee has gone only 30% of the way outwards at height 1.2, so the branch
                     // rises steeply first and spreads afterwards.
                     const glm::vec3 tip = kTips[i], knee = glm::vec3(0.3f * tip.x, 1.2f, 0.3f * tip.z);
                     return Join({Rope({{0, 0.9f, 0}, knee, tip}, 0.012f, kBark), Times(6, [&](int k) {
                                      // Both seeds differ for each of the 30 blossoms, since k
                                      // stays below 9 and i below 7. Odd blossoms are pushed
                                      // forward and even ones back, so that they surround the
                                      // twig.
                                      const glm::vec3 aside(Variation(i * 9 + k) - 0.5f, Variation(i + k * 7) - 0.5f, k % 2 ? 0.4f : -0.2f);
                                      // The share runs from 0.15 for k = 0 to 0.15 + 0.17 * 5 = 1
                                      // for the last, so a blossom sits at the very end of the
                                      // branch, apart from its small shift aside. A seventh would
                                      // float beyond the tip.
                                      return Solids{Orb(glm::mix(knee, tip, 0.15f + 0.17f * float(k)) + 0.11f * aside,
                                                        0.075f + 0.02f * float(k % 3), kPetals[(i + k) % 3])};
                                  })});
                 })});
}

Solids OrangeTree()
{
    constexpr glm::vec3 kCrown{0, 1.25f, 0};
    // Drawn below its own origin, from y -0.02 down to -0.18, so the position given to At is the
    // point it hangs from.
    const Solids envelope{Block({0, -0.1f, 0}, {0.1f, 0.16f, 0.012f}, 0.004f, kRed),
                          Disc({0, -0.09f, 0.006f}, 0.05f, 0.008f, kGold, kShiny)};
    return Join({{Ball({0, 0.25f, 0}, {0.62f, 0.5f, 0.62f}, kRed, kShiny), Drum({0, 0.03f, 0}, 0.42f, 0.06f, kGold, kShiny),
                  Drum({0, 0.45f, 0}, 0.52f, 0.06f, kGold, kShiny), Drum({0, 0.48f, 0}, 0.44f, 0.02f, kBark),
                  Pill({0, 0.45f, 0}, kCrown, 0.04f, kBark), Ball(kCrown, {0.9f, 0.95f, 0.9f}, kPine, 0),
                  Lettering({0, 0.25f, 0.313f}, {0.2f, 0.2f}, "吉", kGold)},
                 At(Fanned(6, {0, 60, 0}, {Orb({0, -0.1f, 0.24f}, 0.52f, 0x3FA356, 0)}), kCrown),
                 Times(26,
                       [&](int i) {
                           // Every orange starts 0.485 in front of the crown's centre and is then
                           // swung into place. The pitch goes from -68 degrees, near the top, to
                           // 3.8 * 25 - 68 = 27, somewhat below the middle. Steps of 137.5
                           // degrees, the golden angle, keep the fruit from lining up in columns.
                           // With a radius of 0.0625 they reach 0.548, past the leaves, which end
                           // at about 0.52.
                           return At({Orb({0, 0, 0.485f}, 0.125f, kOrange, 0.4f)}, kCrown, {3.8f * float(i) - 68, 137.5f * float(i), 0});
                       }),
                 Fanned(4, {0, 90, 0}, At(envelope, {0.24f, 0.96f, 0.3f}, {0, 30, 0}))});
}

void DancingLion(Object& body)
{
    // The foot is 0.12 high and centred at 0.06, so its sole is at y = 0. One leg serves for all
    // four: two positions along the body, each mirrored.
    const Solids leg{Pill({0, 0.55f, 0}, {0, 0.14f, 0.03f}, 0.1f, kGold), Block({0, 0.06f, 0.06f}, {0.23f, 0.12f, 0.29f}, 0.058f, kSnow)};
    Show(body, Join({{Block({0, 0.66f, -0.22f}, {0.58f, 0.46f, 0.95f}, 0.2f, kRed, 0.3f),
                      Block({0, 0.47f, -0.22f}, {0.64f, 0.11f, 1}, 0.055f, kSnow)},
                     Times(3,
                           [](int i) {
                               // Bands at z -0.02, -0.24 and -0.46 in gold, white and gold. At
                               // 0.68 they are wider than the body's 0.58, so they stand out 0.05
                               // on each side.
                               return Solids{Ball({0, 0.68f, -0.02f - 0.22f * float(i)}, {0.68f, 0.54f, 0.11f}, i % 2 ? kSnow : kGold)};
                           }),
                     Mirrored(Join({At(leg, {0.19f, 0, 0.12f}), At(leg, {0.19f, 0, -0.52f})}))}));
    // The tail is modelled around its own origin, which Moving puts at the rear of the body; that
    // makes it swing from its root.
    Moving(body, {Ball({0, 0.13f, -0.05f}, {0.18f, 0.32f, 0.18f}, kGold)}, {0, 0.8f, -0.66f}, {Sway, {0, 0, 25}, 1.2f});
    // The head too is laid out around its pivot at the neck. Its mane is nine balls 32 degrees
    // apart, turned back by 128, so they run from -128 to +128 degrees around the top and leave a
    // gap below for the jaw. Changing the count or the step needs a new start angle of half the
    // total to stay symmetrical.
    const Solids head =
        Join({{Ball({0, 0.14f, 0.08f}, {0.72f, 0.62f, 0.6f}, kRed, 0.4f), Block({0, -0.08f, 0.28f}, {0.44f, 0.18f, 0.22f}, 0.07f, kWine),
               Block({0, 0.01f, 0.34f}, {0.54f, 0.1f, 0.2f}, 0.05f, kSnow), Block({0, -0.19f, 0.3f}, {0.48f, 0.09f, 0.24f}, 0.045f, kSnow),
               Ball({0, -0.135f, 0.39f}, {0.18f, 0.05f, 0.12f}, kPink), Ball({0, 0.09f, 0.4f}, {0.16f, 0.11f, 0.11f}, kJade, kShiny),
               Cone({0, 0.53f, 0.14f}, 0.13f, 0.22f, kGold, kShiny), Disc({0, 0.34f, 0.31f}, 0.1f, 0.04f, kSteel, 1)},
              At(Fanned(9, {0, 0, 32}, {Orb({0, 0.37f, 0}, 0.23f, kGold)}), {0, 0.12f, -0.02f}, {0, 0, -128}),
              Mirrored({Ball({0.16f, 0.2f, 0.31f}, {0.2f, 0.2f, 0.13f}, kSnow, kShiny),
                        Turned(Ball({0.18f, 0.325f, 0.29f}, {0.25f, 0.09f, 0.12f}, kGold), {0, 0, 14}),
                        Orb({0.3f, 0.03f, 0.3f}, 0.11f, kOrange)}),
              Eyes({0.155f, 0.195f, 0.365f}, 0.12f)});
    Moving(body, head, {0, 0.92f, 0.26f}, {Sway, {0, 10, 9}, 2.4f});
}

Solids GoldenGifts()
{
    // The sign gets the same 10 degree turn as the parcel, or it would not lie flat against its
    // front.
    return Join(
        {At(Parcel({0.5f, 0.56f, 0.44f}, kGold, kRed), {0.2f, 0, -0.12f}, {0, 10, 0}),
         At(LuckSign(), {0.24f, 0.27f, 0.12f}, {0, 10, 0}, 0.24f),
         {Drum({-0.3f, 0.15f, 0}, 0.44f, 0.3f, kRed, 0.5f), Drum({-0.3f, 0.27f, 0}, 0.46f, 0.04f, kGold, kShiny)},
         At(Ingot(), {-0.3f, 0.29f, 0}, {}, 0.4f),
         At(Ingot(), {-0.04f, 0, 0.32f}, {0, -14, 0}, 0.24f),
         Times(5,
               [](int i) {
                   // Coins 0.022 thick are stacked every 0.024, the lowest just above the ground.
                   // Variation shifts each a little sideways so that the pile looks uneven.
                   return Solids{Drum({0.26f + 0.02f * Variation(i), 0.012f + 0.024f * float(i), 0.3f}, 0.13f, 0.022f, kGold, 0.9f)};
               }),
         {Orb({-0.3f, 0.06f, 0.31f}, 0.12f, kOrange, 0.4f), Orb({-0.43f, 0.06f, 0.26f}, 0.12f, kOrange, 0.4f)}});
}

void Fireworks(Object& body)
{
    // The origin is the foot of the stick, so a tilt leans the whole rocket from inside the pot.
    // The body is centred on the given height and ends 0.18 above it; the cone starts at 0.17, and
    // this overlap of 0.01 hides the joint.
    const auto rocket = [](float height, Colour colour) {
        return Solids{Pill({}, {0, height, 0}, 0.012f, kWood), Drum({0, height, 0}, 0.15f, 0.36f, colour, 0.4f),
                      Drum({0, height - 0.08f, 0}, 0.156f, 0.06f, kCream), Drum({0, height + 0.06f, 0}, 0.156f, 0.06f, kCream),
                      Cone({0, height + 0.27f, 0}, 0.21f, 0.2f, kGold, kShiny)};
    };
    // The two outer rockets tilt away from the middle, -18 degrees on the right and 17 on the
    // left. The gold pole ends at 1.55, just under the hub of the burst, which is added separately
    // because it turns.
    Show(body, Join({{Drum({0, 0.23f, 0}, 0.52f, 0.46f, kRed, 0.4f), Drum({0, 0.03f, 0}, 0.55f, 0.06f, kGold, kShiny),
                      Drum({0, 0.45f, 0}, 0.55f, 0.06f, kGold, kShiny), Lettering({0, 0.24f, 0.263f}, {0.24f, 0.24f}, "春", kGold),
                      Pill({0, 0.4f, -0.16f}, {0, 1.55f, -0.16f}, 0.01f, kGold)},
                     At(rocket(0.5f, kRed), {0, 0.3f, 0.1f}, {6, 0, 0}),
                     At(rocket(0.6f, kTeal), {0.1f, 0.3f, 0}, {0, 0, -18}),
                     At(rocket(0.66f, 0x9B5BD0), {-0.1f, 0.3f, 0}, {0, 0, 17})}));
    // Ten rays 36 degrees apart fill the circle. It is centred on the origin so that it spins
    // around its hub.
    const Solids burst = Join(
        {Fanned(10, {0, 0, 36}, {Glowing(Ball({0, 0.17f, 0}, {0.035f, 0.22f, 0.035f}, kGold), 1.15f), Bulb({0, 0.33f, 0}, 0.05f, kRose)}),
         {Bulb({}, 0.09f)}});
    Moving(body, burst, {0, 1.6f, -0.14f}, {Turn, {0, 0, 360}, 14});
}

/// An animal of the year on a round board with a tassel.
Solids Medallion(const Solids& animal)
{
    // The animal comes in the board's own coordinates, with the centre at 0, 0 and the red front
    // at z 0.037; whatever lies further back is hidden. The side tassels start 0.377 from the
    // centre, right at the rim of 0.38. The shift of 0.09 at the end makes up for the tassels
    // hanging below.
    return At(Join({{Disc({0, 0, 0.015f}, 0.76f, 0.03f, kGold, kShiny), Disc({0, 0, 0.022f}, 0.68f, 0.03f, kRed),
                     Pill({0, 0.37f, 0.015f}, {0, 0.46f, 0.015f}, 0.008f, kRed), Orb({0, 0.47f, 0.02f}, 0.04f, kGold, kShiny)},
                    At(Tassel(0.3f), {0, -0.37f, 0.026f}),
                    Mirrored(At(Tassel(0.22f), {0.2f, -0.32f, 0.026f})),
                    animal}),
              {0, 0.09f, 0});
}

Solids GoldenBull()
{
    // Features are layered in depth: the muzzle is set in front of the head, and the nostrils lie
    // at z 0.24 so that they just show on its front, which is at 0.25.
    return Medallion(
        Join({{Ball({0, 0.02f, 0.1f}, {0.34f, 0.36f, 0.2f}, kGold, kShiny), Ball({0, -0.11f, 0.16f}, {0.3f, 0.2f, 0.18f}, 0xFFE08A, kShiny),
               Ball({0, 0.19f, 0.14f}, {0.13f, 0.07f, 0.09f}, kOrange)},
              Eyes({0.075f, 0.06f, 0.185f}, 0.055f),
              Mirrored({Pill({0.12f, 0.15f, 0.1f}, {0.2f, 0.19f, 0.11f}, 0.035f, kCream),
                        Turned(Cone({0.215f, 0.255f, 0.11f}, 0.07f, 0.14f, kCream), {0, 0, -10}),
                        Turned(Ball({0.21f, 0.06f, 0.09f}, {0.15f, 0.08f, 0.06f}, kGold, kShiny), {0, 0, -16}),
                        Ball({0.055f, -0.1f, 0.24f}, {0.035f, 0.045f, 0.02f}, kBark)})}));
}

Solids JadeRabbit()
{
    // The pale disc's front is at z 0.04, only 0.003 ahead of the red board, which is enough for
    // it to show. The middle ball of snow rises 0.04 above the rabbit's origin and so buries its
    // lowest part.
    return Medallion(Join({{Disc({0, 0.02f, 0.03f}, 0.5f, 0.02f, 0xFFE9A0)},
                           At(Rabbit(kJade, 0xD8F7E6, 0.9f), {0, -0.28f, 0.19f}, {}, 0.58f),
                           Mirrored({Ball({0.17f, -0.26f, 0.1f}, {0.2f, 0.1f, 0.14f}, kSnow)}),
                           {Ball({0, -0.29f, 0.17f}, {0.34f, 0.1f, 0.3f}, kSnow)}}));
}

Solids LuckySnake()
{
    constexpr int kLinks = 22;
    // A point on the body, from the tail at i = 0 to the neck at i = kLinks. 9.4 is nearly three
    // times pi, so the body makes one and a half waves and ends almost at x = 0, at y 0.12, inside
    // the head. The waves get narrower upwards, from a factor of 1.15 to 0.75.
    const auto along = [](int i) {
        const float share = float(i) / kLinks;
        return glm::vec3(0.17f * std::sin(share * 9.4f) * (1.15f - 0.4f * share), 0.37f * share - 0.25f, 0.08f);
    };
    return Medallion(Join(
        {Times(kLinks,
               [&](int i) {
                   // Neighbouring links share an end point, which leaves no gaps. Thickness grows
                   // from 0.016 and reaches its limit of 0.044 at i = 6.
                   return Solids{Pill(along(i), along(i + 1), std::min(0.044f, 0.016f + 0.005f * float(i)), i % 4 == 2 ? kGold : kJade)};
               }),
         {Ball({0, 0.18f, 0.12f}, {0.21f, 0.16f, 0.16f}, kJade, kShiny), Pill({0, 0.145f, 0.19f}, {0, 0.1f, 0.21f}, 0.009f, kRose)},
         Eyes({0.048f, 0.195f, 0.187f}, 0.048f),
         At(Ingot(), {0, 0.25f, 0.12f}, {}, 0.12f)}));
}

Solids HandFan()
{
    // Odd, so that one fold stands upright and the rest spread evenly: i - 6 runs from -6 to 6,
    // which gives angles from -69 to 69 degrees.
    constexpr int kFolds = 13;
    constexpr float kStep = 11.5f;
    const Solids folds = Times(kFolds, [](int i) {
        // Every other fold lies 0.012 further forward, more than its thickness of 0.01, so
        // overlapping neighbours don't share a plane and the paper looks pleated.
        const float z = i % 2 ? 0.012f : 0;
        return At({Block({0, 0.41f, z}, {0.115f, 0.36f, 0.01f}, 0.003f, i % 2 ? kRed : 0xC92D2B),
                   Block({0, 0.585f, z}, {0.125f, 0.04f, 0.016f}, 0.006f, kGold, kShiny),
                   Block({0, 0.1f, z}, {0.022f, 0.3f, 0.012f}, 0.004f, kWood)},
                  {}, {0, 0, kStep * float(i - kFolds / 2)});
    });
    // The characters at z 0.022 clear the trim of the front folds, which comes out to 0.02.
    return At(Join({folds,
                    {Orb({0, 0, 0.02f}, 0.055f, kGold, kShiny), Lettering({0, 0.4f, 0.022f}, {0.22f, 0.22f}, "福", kGold)},
                    Mirrored({Lettering({0.31f, 0.27f, 0.022f}, {0.16f, 0.16f}, "🌸")}),
                    At(Tassel(0.25f), {0, 0, 0.02f})}),
              {0, -0.18f, 0.012f});
}

void Lantern(Object& body)
{
    Show(body, {Block({0, 0.36f, 0.015f}, {0.1f, 0.26f, 0.03f}, 0.012f, kWine), Pill({0, 0.44f, 0.02f}, {0, 0.44f, 0.32f}, 0.016f, kWine),
                Pill({0, 0.29f, 0.03f}, {0, 0.43f, 0.17f}, 0.011f, kGold), Orb({0, 0.44f, 0.33f}, 0.05f, kGold, kShiny)});
    // Kept in a variable because its second colour is set on the finished solid.
    Solid paper = Glowing(Ball({0, -0.38f, 0}, {0.52f, 0.43f, 0.52f}, 0xE8352B), 1.05f);
    paper.second = 0xFF8A3C;
    // Everything hangs down from the origin, which Moving places at the end of the bracket, so the
    // lantern sways from its cord. Each gold disc cuts right through the paper and shows on two
    // sides, so three of them 60 degrees apart make six ribs.
    const Solids lantern = Join(
        {{Pill({}, {0, -0.16f, 0}, 0.006f, kGold), paper, Drum({0, -0.17f, 0}, 0.22f, 0.06f, kGold, kShiny),
          Drum({0, -0.59f, 0}, 0.22f, 0.06f, kGold, kShiny), Glowing(Lettering({0, -0.38f, 0.264f}, {0.17f, 0.17f}, "福", kGold), 1.1f)},
         At(Fanned(3, {0, 60, 0}, {Disc({}, 0.535f, 0.01f, kGold)}), {0, -0.38f, 0}),
         At(Tassel(0.3f), {0, -0.61f, 0})});
    Moving(body, lantern, {0, 0.43f, 0.3f}, {Sway, {0, 0, 4}, 3.2f});
}

Solids PaperCut()
{
    // Marks are placed in shares of the sheet and painted in order, later ones over earlier ones.
    Picture::Face face{.ground = kRed};
    // The four corners are added twice, once for each edge that meets there. It doesn't show,
    // because i is 0 or 8 at a corner, both even, and the two discs have the same size and colour.
    for (int i = 0; i < 9; ++i) // holes along the four edges
        for (const float edge : {0.1f, 0.9f})
            for (const glm::vec2& at : {glm::vec2(0.1f + 0.1f * float(i), edge), glm::vec2(edge, 0.1f + 0.1f * float(i))})
                face.marks.push_back(Picture::Disc{.at = at, .radius = i % 2 ? 0.018f : 0.034f, .colour = kCream});
    face.marks.push_back(Picture::Disc{.radius = 0.33f, .colour = kCream});
    // Covers all but the rim of the cream disc, leaving a ring 0.025 wide; it has to come after
    // it.
    face.marks.push_back(Picture::Disc{.radius = 0.305f, .colour = kRed});
    return Join({{Turned(Printed({0, 0, 0.008f}, {0.6f, 0.6f}, std::move(face)), {0, 0, 45}),
                  Lettering({0, 0, 0.018f}, {0.27f, 0.27f}, "春", kCream)},
                 At(Fanned(4, {0, 0, 90},
                           Times(7,
                                 [](int i) {
                                     // Scallops centred on the sheet's edge, at half of 0.6, so
                                     // that half of each sticks out. They follow one side, are
                                     // repeated for four and then turned by 45 degrees with the
                                     // sheet.
                                     return Solids{Disc({0.09f * float(i - 3), 0.3f, 0.004f}, 0.09f, 0.008f, kRed)};
                                 })),
                    {}, {0, 0, 45})});
}

Solids PaperBlossom()
{
    // One ring of petals. A petal is 0.84 of the reach long and centred at 0.58, so it runs from
    // 0.16 of the reach to exactly its end: 0.058 to 0.36 for the outer ring.
    const auto petals = [](int count, float reach, float z, Colour colour) {
        return Fanned(count, {0, 0, 360.0f / float(count)}, {Ball({0, 0.58f * reach, z}, {0.62f * reach, 0.84f * reach, 0.035f}, colour)});
    };
    const Solids little = Join({petals(5, 0.12f, 0.05f, kPink), {Orb({0, 0, 0.06f}, 0.05f, kGold)}});
    // Smaller rings lie further forward. The second is turned by 22.5 degrees, half of its step of
    // 45, so its petals fill the gaps of the first. The small flower and its leaf are repeated by
    // a half turn, not mirrored, so they sit in opposite corners.
    return Join(
        {petals(8, 0.36f, 0.02f, kRed),
         At(petals(8, 0.27f, 0.045f, 0xFF6F8B), {}, {0, 0, 22.5f}),
         petals(6, 0.17f, 0.07f, 0xFFD0DE),
         {Ball({0, 0, 0.09f}, {0.1f, 0.1f, 0.05f}, kGold, kShiny)},
         Fanned(2, {0, 0, 180},
                Join({At(little, {0.36f, 0.26f, 0}), {Turned(Ball({0.42f, 0.1f, 0.015f}, {0.22f, 0.1f, 0.025f}, kLeaf), {0, 0, -25})}}))});
}

Solids RedBanner()
{
    // The red box painted over the gold one leaves a thin gold line. Its shares differ by
    // direction because the cloth is 1.6 by 0.44: 0.0075 * 1.6 = 0.012 at the sides and 0.03 *
    // 0.44 = 0.013 above and below.
    const Picture::Face cloth{
        .ground = kRed,
        .marks = {Picture::Box{.size = {0.975f, 0.9f}, .colour = kGold, .rounding = 0.06f},
                  Picture::Box{.size = {0.96f, 0.84f}, .colour = kRed, .rounding = 0.04f},
                  Picture::Text{.text = "新 年 快 乐", .at = {0.5f, 0.4f}, .size = {0.66f, 0.44f}, .colour = kGold},
                  Picture::Text{.text = Engine::LiveTerm("DecorNewYear"), .at = {0.5f, 0.77f}, .size = {0.6f, 0.12f}, .colour = kCream},
                  Picture::Text{.text = "🏮", .at = {0.1f, 0.5f}, .size = {0.1f, 0.5f}},
                  Picture::Text{.text = "🏮", .at = {0.9f, 0.5f}, .size = {0.1f, 0.5f}}}};
    return Join({{Printed({0, 0.07f, 0.025f}, {1.6f, 0.44f}, cloth), Pill({-0.85f, 0.3f, 0.03f}, {0.85f, 0.3f, 0.03f}, 0.02f, kWine)},
                 Mirrored({Orb({0.86f, 0.3f, 0.035f}, 0.07f, kGold, kShiny)}),
                 Times(7, [](int i) {
                     // Seven tassels from x -0.75 to 0.75, fixed at y -0.15, which is the lower
                     // edge of the cloth.
                     return At(Tassel(0.17f, i % 2 ? kGold : kRed), {0.25f * float(i - 3), -0.15f, 0.026f});
                 })});
}

Solids LuckyKnot()
{
    const Solids weave = Fanned(
        2, {0, 0, 90}, Times(5, [](int i) {
            // Neighbouring bars slope in opposite directions in depth, between z 0.03 and 0.04, so
            // that the crossing set seems to pass over some and under others.
            const float x = 0.075f * float(i - 2), reach = i % 2 ? 0.25f : 0.18f;
            return Solids{Pill({x, -reach, i % 2 ? 0.04f : 0.03f}, {x, reach, i % 2 ? 0.03f : 0.04f}, 0.026f, i % 2 ? kRed : 0xC92D2B)};
        }));
    // A ring of six straight pieces. At 0.06 from the centre a hexagon's side is 2 * 0.06 * tan 30
    // = 0.069, so pieces 0.07 long just meet.
    const Solids loop = At(Fanned(6, {0, 0, 60}, {Pill({-0.035f, 0.06f, 0}, {0.035f, 0.06f, 0}, 0.02f, kRed)}), {0, 0.32f, 0.03f});
    // The three loops end up at -90, 0 and 90 degrees, to the right, on top and to the left; the
    // bottom stays free for the cord and pendant.
    return At(Join({At(weave, {}, {0, 0, 45}),
                    At(Fanned(3, {0, 0, 90}, loop), {}, {0, 0, -90}),
                    At(LuckSign(), {0, 0, 0.075f}, {}, 0.17f),
                    {Pill({0, -0.2f, 0.03f}, {0, -0.36f, 0.03f}, 0.014f, kRed), Disc({0, -0.36f, 0.035f}, 0.13f, 0.04f, kJade, 0.9f)},
                    Mirrored(At(Tassel(0.36f), {0.035f, -0.4f, 0.03f}, {0, 0, 4}))}),
              {0, 0.18f, 0});
}
}

Looks NewYear()
{
    using enum DecorType;
    // A builder that returns Solids needs Still; one that takes the Object goes in as it is.
    return {{Vase_CNY, Ground, Still(BlossomVase)},
            {Tree_CNY, Ground, Still(OrangeTree)},
            {Lion_CNY, Ground, DancingLion},
            {Gifts_CNY, Ground, Still(GoldenGifts)},
            {Fireworks_CNY, Ground, Fireworks},
            {Bull_CNY, Wall, Still(GoldenBull)},
            {Rabbit_CNY, Wall, Still(JadeRabbit)},
            {Snake_CNY, Wall, Still(LuckySnake)},
            {HandFan_CNY, Wall, Still(HandFan)},
            {Lantern_CNY, Wall, Lantern},
            {PaperDecoration1_CNY, Wall, Still(PaperCut)},
            {PaperDecoration2_CNY, Wall, Still(PaperBlossom)},
            {RedBanner_CNY, Wall, Still(RedBanner)},
            {WallHanging_CNY, Wall, Still(LuckyKnot)}};
}
}
