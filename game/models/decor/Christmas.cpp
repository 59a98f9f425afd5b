/*
 * Models the Christmas decorations and lists them, with their place on ground or wall, in the
 * table that Christmas returns. Decorations without motion are functions that return solids and
 * are wrapped by Still; those with a moving part take the body, give it the fixed solids through
 * Show and add the rest through Moving. Ground models stand on y = 0, while wall models spread
 * round the origin and come forward along +z. Small ornaments are built about one unit wide, and
 * At scales them to fit.
 */
#include "engine/text/Texts.h"
#include "game/models/decor/DecorParts.h"

namespace Marrowby::Decors
{
namespace
{
// The order matters: the garland takes just the first two baubles, red and gold, and the tree
// alternates between the first two needle greens.
constexpr Colour kBaubles[] = {kRed, kGold, kBlue, kSnow}, kNeedles[] = {kPine, 0x3FA356, 0x277D43};
constexpr Colour kDrift = 0xEAF4FF;

Solid Drift(float width, float depth) { return Part(Shape::Dome, {0, 0.06f, 0}, {width, 0.12f, depth}, kDrift); }
Solids Scarf(Colour colour) // for a neck one unit wide
{
    return {Block({}, {1.05f, 0.26f, 1}, 0.13f, colour),
            Turned(Block({0.26f, -0.34f, 0.58f}, {0.26f, 0.7f, 0.1f}, 0.04f, colour), {-22, 0, 10})};
}
// The origin is the middle of the brim, which is the point to place on a head. The cone leans 12
// degrees, which brings its tip to about (0.18, 0.97); the bobble sits there and has to follow if
// the lean changes.
Solids SantaHat() // one unit wide
{
    return {Block({}, {1, 0.26f, 1}, 0.13f, kSnow), Turned(Cone({0.08f, 0.5f, 0}, 0.9f, 0.95f, kRed), {0, 0, -12}),
            Orb({0.2f, 0.98f, 0}, 0.28f, kSnow)};
}
Solids Holly() // one unit wide
{
    return Join({Mirrored({Turned(Ball({0.26f, 0.04f, 0}, {0.52f, 0.26f, 0.1f}, kLeaf, 0.4f), {0, 0, 18}),
                           Orb({0.08f, -0.04f, 0.08f}, 0.17f, kRed, kShiny)}),
                 {Orb({0, 0.08f, 0.08f}, 0.17f, kRed, kShiny)}});
}

void FirTree(Object& body)
{
    // Four tiers overlap: tier 0 reaches from 0.4 to 1.22, while tier 1 already starts at 0.77.
    // The last one ends at 2.12, just below the star at 2.2. Higher tiers are narrower and carry
    // fewer baubles: 8, 7, 5 and 4.
    const auto tier = [](int i) {
        const float foot = 0.4f + 0.37f * float(i), across = 1.35f - 0.26f * float(i), high = 0.82f - 0.07f * float(i);
        const int count = 8 - i - i / 2;
        return Join({{Cone({0, foot + high / 2, 0}, across, high, kNeedles[i % 2], 0)}, Times(count, [&](int k) {
                         // The step follows from the count, so the ring closes evenly: 8 baubles
                         // stand 45 degrees apart. Bulbs go half a step further, into the gaps,
                         // and 25 degrees more per tier keeps the baubles from lining up in
                         // columns.
                         const float step = 360.0f / float(count), turn = step * float(k) + 25 * float(i);
                         return Join({At({Orb({0, foot + 0.08f, across * 0.48f}, 0.12f, kBaubles[(k + i) % 4], 0.9f)}, {}, {0, turn, 0}),
                                      At({Bulb({0, foot + 0.24f, across * 0.37f}, 0.05f)}, {}, {0, turn + step / 2, 0})});
                     })});
    };
    Show(body, Join({{Drum({0, 0.13f, 0}, 0.5f, 0.26f, kRed, 0.4f), Drum({0, 0.25f, 0}, 0.55f, 0.06f, kGold, kShiny),
                      Drum({0, 0.36f, 0}, 0.16f, 0.2f, kBark)},
                     Times(4, tier)}));
    Moving(body, At(Star(kGold), {}, {}, 0.36f), {0, 2.2f, 0}, {Sway, {0, 30, 0}, 6});
}

void Snowman(Object& body)
{
    // The twig starts at the origin, its shoulder. One copy is fixed to the man and the other
    // becomes a moving part, which swings about the shoulder because that is its own origin.
    const Solids twig =
        Join({Rope({{}, {0.3f, 0.16f, 0}, {0.4f, 0.28f, 0}}, 0.017f, kBark), {Pill({0.3f, 0.16f, 0}, {0.43f, 0.16f, 0}, 0.013f, kBark)}});
    const Solids hat{Drum({}, 0.46f, 0.03f, kInk), Drum({0, 0.13f, 0}, 0.29f, 0.26f, kInk, 0.3f), Drum({0, 0.05f, 0}, 0.3f, 0.06f, kRed)};
    const Solids man =
        Join({{Drift(1, 0.9f), Ball({0, 0.36f, 0}, {0.78f, 0.7f, 0.76f}, kSnow), Orb({0, 0.85f, 0}, 0.56f, kSnow),
               Orb({0, 1.27f, 0}, 0.43f, kSnow), Turned(Cone({0, 1.27f, 0.29f}, 0.07f, 0.2f, kOrange), {90, 0, 0}),
               Orb({0, 0.9f, 0.275f}, 0.05f, kInk), Orb({0, 0.77f, 0.268f}, 0.05f, kInk), Orb({0, 0.52f, 0.335f}, 0.05f, kInk)},
              Eyes({0.075f, 1.335f, 0.188f}, 0.055f),
              Mirrored({Orb({0.025f, 1.175f, 0.19f}, 0.026f, kInk), Orb({0.07f, 1.195f, 0.188f}, 0.026f, kInk),
                        Ball({0.13f, 1.25f, 0.16f}, {0.07f, 0.05f, 0.03f}, kPink)}),
              At(Scarf(kRed), {0, 1.09f, 0}, {}, 0.38f),
              At(Join({hat, At(Holly(), {0, 0.06f, 0.16f}, {}, 0.16f)}), {0.02f, 1.44f, 0}, {0, 0, -9}),
              At(twig, {-0.24f, 0.9f, 0}, {0, 180, -40})});
    // Shadows stay on for the drift and the lowest ball, centred at 0.36, and go off for what lies
    // at 0.5 or higher. The moving arm is added separately, so this does not touch it.
    Show(body, ShadowBelow(0.5f, man));
    Moving(body, twig, {0.24f, 0.92f, 0}, {Sway, {0, 0, 12}, 2});
}

Solids RedGifts()
{
    // A parcel has its foot at its own y = 0, so one stands on another when it is raised by the
    // lower one's height: 0.46 here. Change both numbers together.
    const Solids pile = Join({At(Parcel({0.56f, 0.46f, 0.5f}, kRed, kGold), {0.14f, 0, -0.08f}, {0, 8, 0}),
                              At(Parcel({0.34f, 0.28f, 0.32f}, kCream, kRed), {0.14f, 0.46f, -0.08f}, {0, -20, 0}),
                              At(Parcel({0.32f, 0.3f, 0.32f}, kWine, kSnow), {-0.34f, 0, 0.12f}, {0, -18, 0}),
                              At(Parcel({0.24f, 0.17f, 0.2f}, kGold, kRed), {0.06f, 0, 0.33f}, {0, 14, 0})});
    return ShadowBelow(0.25f, pile);
}

// The hook is a half circle of radius r through five points, ending at x = 2r. Thickness does not
// follow the height; for a thinner cane, build it and scale it with At, as the green stocking
// does.
Solids CandyCane(float height)
{
    const float r = height * 0.13f;
    const std::vector<glm::vec3> bend{
        {0, height - r, 0}, {0.3f * r, height - 0.3f * r, 0}, {r, height, 0}, {1.7f * r, height - 0.3f * r, 0}, {2 * r, height - r, 0}};
    return Join(
        {{Pill({0, 0.03f, 0}, bend[0], 0.03f, kSnow)},
         Times(4, [&](int i) { return Solids{Pill(bend[size_t(i)], bend[size_t(i) + 1], i % 2 ? 0.03f : 0.032f, i % 2 ? kSnow : kRed)}; }),
         Times(5, [&](int i) {
             // The stripes are 0.065 across on a shaft of 0.06, so they stand out and do not share
             // its surface. They sit at 0.12, 0.3, 0.48, 0.66 and 0.84 of the shaft's height.
             return Solids{Drum({0, (height - r) * (0.12f + 0.18f * float(i)), 0}, 0.065f, height * 0.075f, kRed)};
         })});
}

Solids GreenGifts()
{
    const Solids pile = Join({At(Parcel({0.36f, 0.74f, 0.36f}, kPine, kRed), {-0.16f, 0, -0.12f}, {0, -12, 0}),
                              At(Parcel({0.46f, 0.3f, 0.4f}, 0x8CCB5E, kSnow), {0.3f, 0, 0.04f}, {0, 14, 0}),
                              At(Parcel({0.27f, 0.22f, 0.27f}, kTeal, kGold), {0.3f, 0.3f, 0.04f}, {0, -16, 0}),
                              At(Parcel({0.26f, 0.2f, 0.24f}, kCream, kPine), {-0.12f, 0, 0.28f}, {0, 20, 0}),
                              At(CandyCane(0.66f), {-0.47f, 0.01f, 0.02f}, {0, 180, 8})});
    return ShadowBelow(0.25f, pile);
}

// Seen from the front, +x is on the left. The board with the right arrow is therefore shifted to
// -x and the one with the left arrow to +x; an arrow and its shift have to change together. The
// boards are 0.05 thick and centred at z 0.085, so their backs touch the pole, whose radius is
// 0.06.
Solids NorthPole()
{
    const auto board = [](const std::string& text, const glm::vec2& size, Colour colour) {
        return Solids{Block({}, {size, 0.05f}, 0.022f, colour), Block({0, size.y / 2, 0}, {size.x + 0.03f, 0.06f, 0.09f}, 0.03f, kSnow),
                      Lettering({0, -0.012f, 0.028f}, size * glm::vec2(0.88f, 0.56f), text)};
    };
    return Join({{Drift(0.85f, 0.7f), Drum({0, 0.9f, 0}, 0.12f, 1.76f, kSnow, 0.4f), Drum({0, 1.79f, 0}, 0.18f, 0.05f, kGold, kShiny),
                  Bulb({0, 1.91f, 0}, 0.22f)},
                 Times(8,
                       [](int i) {
                           return Solids{Turned(Drum({0, 0.2f + 0.21f * float(i), 0}, 0.128f, 0.09f, kRed, 0.4f), {0, 0, 6})};
                       }),
                 At(board(Engine::LiveTerm("DecorNorthPole"), {0.92f, 0.27f}, kRed), {0, 1.52f, 0.085f}, {0, 0, 3}),
                 At(board(Engine::LiveTerm("DecorElves") + " →", {0.6f, 0.19f}, kPine), {-0.12f, 1.18f, 0.085f}, {0, 0, -6}),
                 At(board("← " + Engine::LiveTerm("DecorCookies"), {0.64f, 0.19f}, kWood), {0.12f, 0.9f, 0.085f}, {0, 0, -4}),
                 At(Parcel({0.2f, 0.18f, 0.2f}, kBlue, kSnow), {-0.22f, 0.06f, 0.12f}, {0, 20, 0})});
}

// Paired parts go through Mirrored, while parts on the middle line stay outside it, or they would
// be there twice. The staff also stays outside because one hand alone holds it. Flat details are
// layered by millimetres: the teeth lie 7 mm before the mouth, and the star sits on the hat's
// surface at z 0.185.
Solids Nutcracker()
{
    constexpr Colour kSkin = 0xFFCFA3, kNavy = 0x2B3A78;
    return Join(
        {{Drum({0, 0.07f, 0}, 0.66f, 0.14f, kPine, 0.4f), Drum({0, 0.14f, 0}, 0.6f, 0.03f, kGold, kShiny),
          Block({0, 0.99f, 0}, {0.42f, 0.56f, 0.32f}, 0.1f, kRed, 0.5f), Block({0, 0.85f, 0}, {0.435f, 0.07f, 0.335f}, 0.034f, kInk),
          Block({0, 0.85f, 0.168f}, {0.1f, 0.09f, 0.02f}, 0.01f, kGold, kShiny), Block({0, 1.44f, 0}, {0.34f, 0.36f, 0.32f}, 0.11f, kSkin),
          Block({0, 1.44f, -0.07f}, {0.41f, 0.34f, 0.25f}, 0.09f, kSnow), Orb({0, 1.455f, 0.17f}, 0.06f, 0xF59B7C),
          Block({0, 1.35f, 0.155f}, {0.13f, 0.07f, 0.02f}, 0.008f, kWine), Block({0, 1.35f, 0.162f}, {0.11f, 0.04f, 0.02f}, 0.004f, kSnow),
          Turned(Part(Shape::Cone, {0, 1.21f, 0.165f}, {0.16f, 0.2f, 0.07f}, kSnow), {0, 0, 180}),
          Drum({0, 1.75f, 0}, 0.37f, 0.36f, kNavy, 0.5f), Drum({0, 1.6f, 0}, 0.385f, 0.05f, kGold, kShiny),
          Ball({0, 2, 0.08f}, {0.09f, 0.22f, 0.09f}, kRed), Pill({0.33f, 0.17f, 0.14f}, {0.33f, 1.6f, 0.14f}, 0.016f, kGold),
          Orb({0.33f, 1.64f, 0.14f}, 0.1f, kRed, kShiny)},
         At(Star(kGold), {0, 1.77f, 0.185f}, {}, 0.16f),
         Eyes({0.075f, 1.51f, 0.158f}, 0.055f),
         Mirrored({Block({0.1f, 0.3f, 0.01f}, {0.17f, 0.32f, 0.2f}, 0.06f, kInk, kShiny), Drum({0.1f, 0.59f, 0}, 0.155f, 0.32f, kSnow),
                   Pill({0.27f, 1.17f, 0}, {0.29f, 0.9f, 0.05f}, 0.06f, kRed), Orb({0.295f, 0.82f, 0.08f}, 0.125f, kSnow),
                   Part(Shape::Dome, {0.26f, 1.24f, 0}, {0.19f, 0.08f, 0.19f}, kGold, kShiny),
                   Orb({0.09f, 1.08f, 0.16f}, 0.042f, kGold, kShiny), Orb({0.08f, 0.97f, 0.16f}, 0.042f, kGold, kShiny),
                   Turned(Ball({0.06f, 1.405f, 0.165f}, {0.13f, 0.04f, 0.04f}, kInk), {0, 0, 12})})});
}

Solids Reindeer()
{
    constexpr Colour kFur = 0xB9783F;
    return Join({{Block({0, 0.56f, 0}, {0.3f, 0.3f, 0.58f}, 0.14f, kFur), Pill({0, 0.62f, 0.2f}, {0, 0.86f, 0.28f}, 0.085f, kFur),
                  Ball({0, 0.95f, 0.31f}, {0.28f, 0.26f, 0.28f}, kFur), Ball({0, 0.91f, 0.44f}, {0.17f, 0.14f, 0.17f}, 0xE0AC72),
                  Bulb({0, 0.935f, 0.53f}, 0.08f, kRed), Orb({0, 0.68f, -0.3f}, 0.1f, kCream), Orb({0, 0.7f, 0.33f}, 0.08f, kGold, kShiny)},
                 Eyes({0.075f, 1, 0.415f}, 0.05f),
                 Mirrored({Pill({0.09f, 0.5f, 0.19f}, {0.1f, 0.045f, 0.22f}, 0.045f, kFur),
                           Pill({0.09f, 0.5f, -0.19f}, {0.1f, 0.045f, -0.22f}, 0.045f, kFur),
                           Ball({0.17f, 1.02f, 0.27f}, {0.14f, 0.07f, 0.05f}, kFur),
                           Pill({0.06f, 1.06f, 0.29f}, {0.17f, 1.33f, 0.24f}, 0.022f, kBark),
                           Pill({0.11f, 1.18f, 0.27f}, {0.23f, 1.22f, 0.34f}, 0.02f, kBark)})});
}

Solids Sleigh()
{
    // The last pill is a rein. It ends at z 1.32 and y 0.74, beside the neck of the reindeer that
    // is placed at z 1.1, so moving the animal means moving this end too.
    const Solids side = Join(
        {Rope({{0.3f, 0.025f, -0.55f}, {0.3f, 0.025f, 0.45f}, {0.3f, 0.1f, 0.6f}, {0.3f, 0.26f, 0.64f}}, 0.025f, kGold),
         {Block({0.28f, 0.13f, 0}, {0.04f, 0.2f, 0.5f}, 0.018f, kWine), Pill({0.31f, 0.56f, -0.4f}, {0.31f, 0.56f, 0.42f}, 0.026f, kGold),
          Pill({0.2f, 0.72f, 0.55f}, {0.09f, 0.74f, 1.32f}, 0.008f, kWine)}});
    const Solids team =
        Join({{Block({0, 0.38f, 0}, {0.64f, 0.36f, 0.98f}, 0.12f, kRed, 0.5f),
               Turned(Block({0, 0.62f, -0.45f}, {0.64f, 0.66f, 0.16f}, 0.07f, kRed, 0.5f), {-10, 0, 0}),
               Turned(Block({0, 0.54f, 0.47f}, {0.62f, 0.4f, 0.12f}, 0.055f, kRed, 0.5f), {20, 0, 0}),
               Pill({-0.3f, 0.94f, -0.51f}, {0.3f, 0.94f, -0.51f}, 0.055f, kSnow), Ball({0, 0.76f, -0.16f}, {0.52f, 0.56f, 0.48f}, kPine),
               Turned(Cone({0, 1.06f, -0.16f}, 0.24f, 0.18f, kPine), {180, 0, 0}), Drum({0, 1.04f, -0.16f}, 0.13f, 0.04f, kGold)},
              Mirrored(side),
              At(Parcel({0.27f, 0.22f, 0.26f}, kBlue, kSnow), {0, 0.55f, 0.24f}, {0, 20, 0}),
              At(Reindeer(), {0, 0, 1.1f})});
    // Turns the long team to run mostly along x and shifts it back over the origin: its middle,
    // near z 0.55, lands at about (0.01, 0.08).
    return At(team, {0.5f, 0, -0.18f}, {0, -62, 0});
}

Solids SnowRabbits()
{
    const Solids rabbits =
        Join({{Drift(1.15f, 0.75f)},
              At(Join({Rabbit(kSnow, kPink), At(Scarf(kRed), {0, 0.4f, 0.03f}, {}, 0.33f)}), {0, 0.07f, -0.08f}, {}, 0.9f),
              At(Rabbit(kSnow, kPink), {0.35f, 0.06f, 0.1f}, {0, -20, 0}, 0.5f),
              At(Rabbit(kCream, kPink), {-0.34f, 0.06f, 0.12f}, {0, 24, 0}, 0.42f)});
    // Heights are compared after scaling and placing. The large rabbit's body is centred at 0.07 +
    // 0.9 * 0.22 = 0.268 and keeps its shadow, while its head at 0.547 loses it.
    return ShadowBelow(0.3f, rabbits);
}

// The opposite signs turn the two rabbits towards each other and make them lean together by 5
// degrees. The scarf is joined on before scaling, so it fits at either size.
Solids RabbitPair()
{
    const auto rabbit = [](Colour scarf) { return Join({Rabbit(kSnow, kPink), At(Scarf(scarf), {0, 0.4f, 0.03f}, {}, 0.33f)}); };
    const Solids rabbits = Join({{Drift(1.15f, 0.75f)},
                                 At(rabbit(kBlue), {0.24f, 0.07f, -0.05f}, {0, -24, 5}, 0.85f),
                                 At(rabbit(kRose), {-0.22f, 0.07f, -0.05f}, {0, 24, -5}, 0.76f),
                                 At(Parcel({0.18f, 0.16f, 0.18f}, kRed, kGold), {0, 0.07f, 0.22f})});
    return ShadowBelow(0.3f, rabbits);
}

Solids Garland()
{
    // Follows one half of the garland from the middle, x = 0, to its end at 0.9. The sine lets it
    // sag from 0.13 at both ends to -0.13 at share 0.5.
    const auto along = [](float share) { return glm::vec3(0.9f * share, 0.13f - 0.26f * std::sin(share * glm::pi<float>()), 0.08f); };
    // Samples lie half a step in from the ends, so the first tuft and its mirror image stand side
    // by side at x 0.05 and -0.05 and do not coincide. Odd tufts carry baubles, red and gold in
    // turn, even ones a bulb.
    const Solids swag = Times(9, [&](int i) {
        const glm::vec3 at = along((float(i) + 0.5f) / 9);
        return Solids{Ball(at, {0.2f, 0.18f + 0.04f * Variation(i), 0.16f}, kNeedles[i % 3], 0),
                      i % 2 ? Orb(at + glm::vec3(0, -0.07f, 0.06f), 0.085f, kBaubles[i / 2 % 2], 0.9f)
                            : Bulb(at + glm::vec3(0, 0.02f, 0.08f), 0.04f)};
    });
    return Join({Mirrored(Join({swag, At(Bow(kRed), {0.9f, 0.15f, 0.16f}, {}, 0.26f)})), At(Bow(kRed), {0, 0.15f, 0.17f}, {}, 0.32f)});
}

void Candles(Object& body)
{
    Solids shelf =
        Join({{Block({0, -0.2f, 0.11f}, {0.66f, 0.04f, 0.22f}, 0.015f, kWood)},
              Mirrored({Block({0.22f, -0.26f, 0.05f}, {0.04f, 0.12f, 0.1f}, 0.015f, kBark)}),
              Times(6,
                    [](int i) {
                        return Solids{Ball({0.11f * float(i) - 0.275f, -0.17f, 0.18f}, {0.16f, 0.1f, 0.11f}, kNeedles[i % 3], 0)};
                    }),
              At(Bow(kRed), {0, -0.19f, 0.25f}, {}, 0.18f),
              Mirrored(At(Holly(), {0.22f, -0.16f, 0.235f}, {}, 0.16f))});
    constexpr struct
    {
        float x, height;
        Colour wax;
    } kCandles[] = {{-0.17f, 0.22f, kRed}, {0, 0.37f, kCream}, {0.17f, 0.28f, kRed}};
    for (const auto& [x, height, wax] : kCandles)
    {
        // The shelf's top is at -0.18, so half the height added to that puts the candle's foot on
        // it.
        shelf.push_back(Drum({x, height / 2 - 0.18f, 0.09f}, 0.1f, height, wax, 0.3f));
        Solid flame = Glowing(Ball({0, 0.05f, 0}, {0.048f, 0.11f, 0.048f}, 0xFFE680), 1.25f);
        flame.second = kOrange;
        // The part's origin lies 5 mm above the wax and the flame's lower end 5 mm below that
        // origin, so it sways from the wick. Adding the height to the last value gives 0.92, 1.07
        // and 0.98, so no two flames get the same move.
        Moving(body, {flame}, {x, height - 0.175f, 0.09f}, {Sway, {0, 0, 9}, 0.7f + height});
    }
    Show(body, std::move(shelf));
}

void Owl(Object& body)
{
    constexpr Colour kFeathers = 0xB58556;
    Show(body, Join({Rope({{-0.4f, -0.33f, 0.05f}, {-0.1f, -0.35f, 0.14f}, {0.15f, -0.35f, 0.14f}, {0.4f, -0.3f, 0.05f}}, 0.028f, kBark),
                     Mirrored(At(Holly(), {0.3f, -0.29f, 0.12f}, {0, 0, 20}, 0.22f)),
                     {Ball({0, -0.14f, 0.14f}, {0.36f, 0.4f, 0.27f}, kFeathers), Ball({0, -0.16f, 0.2f}, {0.25f, 0.3f, 0.19f}, kCream)},
                     Mirrored({Turned(Ball({0.17f, -0.15f, 0.14f}, {0.1f, 0.3f, 0.2f}, kBark), {0, 0, 8}),
                               Ball({0.06f, -0.33f, 0.18f}, {0.07f, 0.05f, 0.07f}, kOrange)})}));
    // Head, beak, eyes and hat form one part round the neck, so the hat tilts along. The head
    // reaches down into the body, which hides the joint while it sways.
    const Solids head =
        Join({{Ball({0, 0.08f, 0}, {0.36f, 0.29f, 0.26f}, kFeathers), Turned(Cone({0, 0.035f, 0.14f}, 0.05f, 0.07f, kOrange), {150, 0, 0})},
              Mirrored({Ball({0.075f, 0.085f, 0.1f}, {0.16f, 0.16f, 0.07f}, kSnow),
                        Ball({0.075f, 0.085f, 0.125f}, {0.1f, 0.1f, 0.035f}, kGold)}),
              Eyes({0.075f, 0.085f, 0.135f}, 0.07f),
              At(SantaHat(), {0, 0.2f, 0}, {}, 0.21f)});
    Moving(body, head, {0, -0.02f, 0.15f}, {Sway, {0, 0, 10}, 5});
}

// The pattern's origin lies on the axis of the leg, so flat motifs need a z of about 0.095, the
// leg's radius, to reach the front. The filling starts at y 0.2, inside the cuff that ends at
// 0.23, which hides its lower edge.
Solids Stocking(Colour wool, Colour patches, const Solids& pattern, const Solids& filling)
{
    constexpr glm::vec3 kCuff{0.05f, 0.1f, 0.11f}, kHeel{0.05f, -0.18f, 0.11f}, kToe{-0.13f, -0.26f, 0.11f};
    const Solids sock =
        Join({Rope({kCuff, kHeel, kToe}, 0.095f, wool),
              {Orb(kToe + glm::vec3(-0.02f, -0.008f, 0), 0.2f, patches), Orb(kHeel + glm::vec3(0.035f, -0.03f, 0), 0.16f, patches),
               Block({0.05f, 0.17f, 0.11f}, {0.25f, 0.12f, 0.22f}, 0.058f, kSnow),
               Pill({0.15f, 0.2f, 0.02f}, {0.18f, 0.33f, 0.02f}, 0.008f, kWine), Orb({0.18f, 0.33f, 0.02f}, 0.04f, kGold, kShiny)},
              At(pattern, {0.05f, -0.02f, 0.11f}),
              At(filling, {0.04f, 0.2f, 0.11f})});
    // The limit is below zero because wall models spread round the origin: heel patch and toe
    // patch, at -0.21 and -0.268, keep their shadows, the cuff at 0.17 does not.
    return ShadowBelow(-0.1f, sock);
}
Solids RedStocking()
{
    return Stocking(kRed, kSnow, {Lettering({0, 0, 0.097f}, {0.13f, 0.13f}, "❄️")},
                    At(Parcel({0.24f, 0.24f, 0.16f}, kPine, kGold), {}, {0, 0, 10}, 0.55f));
}
Solids GreenStocking()
{
    return Stocking(kPine, kRed, At(Star(kGold), {0, 0, 0.095f}, {}, 0.14f), At(CandyCane(0.7f), {0, -0.14f, 0}, {0, 180, -6}, 0.45f));
}
Solids StripedStocking()
{
    const Solids stripes = Times(3, [](int i) { return Solids{Drum({0, 0.085f * float(i - 1), 0}, 0.2f, 0.042f, kRed)}; });
    // The rabbit stands 0.07 lower than other fillings would, so its body is centred at 0.196,
    // inside the cuff, and its head at 0.289 looks out.
    return Stocking(kSnow, kPine, stripes, At(Rabbit(kWood, kPink), {0, -0.07f, 0}, {}, 0.3f));
}

Solids Wreath()
{
    return Join({Times(14,
                       [](int i) {
                           // One tuft at the top, then turned about the origin in 14 steps. The
                           // even number lets red and gold alternate all the way round; an odd one
                           // would put two of the same kind side by side where the ring closes.
                           const Solids tuft{Ball({0, 0.28f, 0.075f}, {0.24f, 0.2f, 0.15f}, kNeedles[i % 3], 0),
                                             Orb({0, i % 2 ? 0.33f : 0.24f, 0.135f}, i % 2 ? 0.07f : 0.05f, i % 2 ? kRed : kGold, 0.9f),
                                             Bulb({0.06f, 0.28f, 0.145f}, 0.024f)};
                           return At(tuft, {}, {0, 0, 360.0f / 14 * float(i)});
                       }),
                 At(Bow(kRed), {0, -0.26f, 0.18f}, {}, 0.36f),
                 Mirrored({Turned(Part(Shape::Dome, {0.045f, 0.12f, 0.09f}, {0.1f, 0.12f, 0.1f}, kGold, kShiny), {0, 0, 18}),
                           Orb({0.065f, 0.055f, 0.09f}, 0.03f, kWine)})});
}
}

// Nothing is modelled here. The table holds recipes, and solids and texts are made when a recipe
// runs on a body.
Looks Christmas()
{
    using enum DecorType;
    return {{Tree_Xmas, Ground, FirTree},
            {Snowman_Xmas, Ground, Snowman},
            {GiftBoxes_1_Xmas, Ground, Still(RedGifts)},
            {GiftBoxes_2_Xmas, Ground, Still(GreenGifts)},
            {NorthPole_Xmas, Ground, Still(NorthPole)},
            {NutCracker_Xmas, Ground, Still(Nutcracker)},
            {SantaSleigh_Xmas, Ground, Still(Sleigh)},
            {SnowRabits_Xmas, Ground, Still(SnowRabbits)},
            {SnowRabits2_Xmas, Ground, Still(RabbitPair)},
            {Garland_Xmas, Wall, Still(Garland)},
            {Candles_Xmas, Wall, Candles},
            {Owl_Xmas, Wall, Owl},
            {Stocking1_Xmas, Wall, Still(RedStocking)},
            {Stocking2_Xmas, Wall, Still(GreenStocking)},
            {Stocking3_Xmas, Wall, Still(StripedStocking)},
            {Wreath_Xmas, Wall, Still(Wreath)}};
}
}
