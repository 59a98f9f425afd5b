/*
 * Builds six decorations from simple solids and lists them in Love() with their type, their place
 * and their builder. Builders without moving parts return solids and are wrapped in Still; the
 * balloons and the birds fill the body themselves, with Show for what stands still and Moving for
 * what sways. Ground pieces are built up from y = 0, wall pieces about the origin and forward
 * along +z.
 */
#include "engine/text/Texts.h"
#include "game/models/decor/DecorParts.h"
#include "game/models/presents/RewardModels.h"

namespace Marrowby::Decors
{
namespace
{
void HeartBalloons(Object& body)
{
    Show(body, Parcel({0.3f, 0.24f, 0.3f}, kPink, kGold));
    constexpr struct
    {
        // Measured from the sway point on the parcel's lid, not from the floor: 1.62 ends up at a
        // height of 1.87.
        glm::vec3 at;
        float size;
        Colour colour;
    } kBalloons[] = {{{0, 1.62f, 0}, 0.6f, kRose},
                     {{0.36f, 1.25f, -0.08f}, 0.48f, kPink},
                     {{-0.36f, 1.3f, -0.08f}, 0.48f, 0xFFB23E},
                     {{0.14f, 0.88f, 0.2f}, 0.4f, kSnow},
                     {{-0.2f, 0.92f, 0.16f}, 0.38f, kRed}};
    for (const auto& [at, size, colour] : kBalloons)
    {
        // For the second balloon this is (0.324, 1.048, -0.08). The string runs from here to the
        // local origin, which is the sway point, so its lower end stays on the parcel.
        const glm::vec3 knot = at - glm::vec3(0.1f * at.x, 0.42f * size, 0);
        Moving(body,
               Join({At(PlumpHeart(colour, 0.9f), at, {0, 0, -30 * at.x}, size),
                     {Pill({}, knot, 0.005f, kCream), Cone(knot, 0.05f, 0.05f, colour)}}),
               {0, 0.25f, 0}, {Sway, {1.5f, 8, 2}, 3 + at.y, at.x});
    }
}

Solids HeartCarpet()
{
    // A heart is a square turned by 45 degrees with a circle on each of its two rear edges. The
    // middle of such an edge is side / 2 away on the diagonal, so x and z are both side *
    // sqrt(0.125), or 0.336 for 0.95. All layers start at the floor, so their tops must differ to
    // stay visible.
    const auto layer = [](float side, float top, Colour colour) {
        const float lobe = side * std::sqrt(0.125f);
        return Join({{Turned(Block({0, top / 2, 0}, {side, top, side}, 0.004f, colour, 0), {0, 45, 0})},
                     Mirrored({Drum({lobe, top / 2, -lobe}, side, top, colour, 0)})});
    };
    // The inner ones move back as they shrink, so that the bands between them stay even.
    return Join({layer(0.95f, 0.012f, kSnow), At(layer(0.86f, 0.018f, kRose), {0, 0, -0.012f}),
                 At(layer(0.6f, 0.024f, kPink), {0, 0, -0.03f}), At(layer(0.34f, 0.03f, kRose), {0, 0, -0.05f})});
}

Solids BigBear() { return At(TeddyBear(), {0, 0.015f, 0}, {}, 1.1f); }

Solids ArrowHeart()
{
    // Built upright and tilted below. Arrow and heart share z = 0.15, so the heart hides the
    // middle of the shaft and looks pierced.
    const Solids arrow =
        Join({{Pill({0, -0.52f, 0}, {0, 0.5f, 0}, 0.016f, kGold), Part(Shape::Cone, {0, 0.55f, 0}, {0.14f, 0.18f, 0.06f}, kGold, kShiny)},
              Mirrored(Times(3, [](int i) {
                  const float y = -0.4f - 0.05f * float(i);
                  return Solids{Pill({0.01f, y, 0}, {0.07f, y - 0.06f, 0}, 0.018f, i % 2 ? kPink : kSnow)};
              }))});
    return Join({At(PlumpHeart(kRose), {0, 0, 0.15f}, {}, 0.72f),
                 At(arrow, {0, 0, 0.15f}, {0, 0, 62}),
                 {Lettering({0, 0.03f, 0.298f}, {0.34f, 0.14f}, Engine::LiveTerm("DecorLove"))}});
}

void LoveBirds(Object& body)
{
    const auto bird = [](Colour colour) {
        return Join({{Ball({0, 0.11f, 0}, {0.19f, 0.21f, 0.22f}, colour), Ball({0, 0.1f, 0.04f}, {0.14f, 0.15f, 0.16f}, kCream),
                      Orb({0, 0.25f, 0.03f}, 0.16f, colour), Turned(Cone({0, 0.24f, 0.125f}, 0.04f, 0.06f, kOrange), {90, 0, 0}),
                      Turned(Ball({0, 0.1f, -0.14f}, {0.08f, 0.03f, 0.16f}, Mix(colour, kInk, 0.2f)), {25, 0, 0})},
                     Mirrored({Ball({0.09f, 0.11f, -0.02f}, {0.04f, 0.12f, 0.16f}, Mix(colour, kInk, 0.2f))}),
                     Eyes({0.045f, 0.27f, 0.09f}, 0.032f)});
    };
    const auto outline = [](int i) { // of half a heart, from its notch to its tip
        const float t = glm::pi<float>() * float(i) / 12;
        return glm::vec3(0.46f * std::pow(std::sin(t), 3.0f),
                         0.07f + 0.37f * std::cos(t) - 0.14f * std::cos(2 * t) - 0.055f * std::cos(3 * t), 0.025f);
    };
    // Point 1 is left out, being only 8 mm off the middle line: piece 0 joins points 0 and 2,
    // piece 1 joins 2 and 3, piece 10 joins 11 and 12.
    Show(body, Join({Mirrored(Times(11, [&](int i) { return Solids{Pill(outline(i ? i + 1 : 0), outline(i + 2), 0.024f, kRose)}; })),
                     Rope({{-0.3f, -0.11f, 0.03f}, {-0.17f, -0.15f, 0.16f}, {0.17f, -0.15f, 0.16f}, {0.3f, -0.11f, 0.03f}}, 0.016f, kBark),
                     Mirrored({Turned(Ball({0.27f, -0.17f, 0.13f}, {0.12f, 0.06f, 0.02f}, kLeaf), {0, 0, -30})})}));
    // Opposite turns make the birds face each other; opposite angles with the same period make
    // them lean together and apart.
    for (const float side : {-1.0f, 1.0f})
        Moving(body, At(bird(side > 0 ? kBlue : kPink), {}, {0, side * -52, 0}), {side * 0.135f, -0.14f, 0.18f},
               {Sway, {0, 0, side * 6}, 2.6f});
}

Solids Roses()
{
    const auto rose = [](Colour colour) {
        return Solids{Ball({}, {0.16f, 0.16f, 0.12f}, Mix(colour, kInk, 0.18f)), Disc({0.004f, 0, 0.045f}, 0.115f, 0.04f, colour),
                      Disc({-0.006f, 0.004f, 0.06f}, 0.075f, 0.03f, Mix(colour, kInk, 0.25f)),
                      Orb({0.002f, 0, 0.07f}, 0.045f, Mix(colour, kSnow, 0.15f))};
    };
    constexpr glm::vec3 kMiddle{0, 0.17f, 0.02f};
    return Join({{Turned(Part(Shape::Cone, {0, -0.14f, 0.1f}, {0.46f, 0.56f, 0.2f}, 0xF3D3A8), {0, 0, 180}),
                  Ball({0, 0.16f, 0.05f}, {0.56f, 0.5f, 0.1f}, 0xFFD6E2)},
                 At(Fanned(7, {0, 0, 36}, {Ball({0, 0.22f, 0.09f}, {0.09f, 0.18f, 0.03f}, kPine, 0.4f)}), kMiddle - glm::vec3(0, 0.02f, 0),
                    {0, 0, -108}),
                 At(rose(kRed), kMiddle + glm::vec3(0, 0, 0.2f)),
                 Times(6,
                       [&](int i) {
                           // The inner At sets the rose 0.14 above the centre and tips its face
                           // outwards, the outer one turns it about kMiddle to 30, 90 and so on up
                           // to 330 degrees. An odd count would put two roses of one colour side
                           // by side.
                           return At(At(rose(i % 2 ? kRose : kRed), {0, 0.14f, 0.15f}, {-22, 0, 0}), kMiddle, {0, 0, 60 * float(i) + 30});
                       }),
                 At(Bow(kRose), {0, -0.22f, 0.18f}, {}, 0.24f)});
}
}

Looks Love()
{
    using enum DecorType;
    return {{HeartBalloonsLove25, Ground, HeartBalloons}, {HeartCarpetLove25, Ground, Still(HeartCarpet)},
            {TeddyBearLove25, Ground, Still(BigBear)},    {ArrowHeartLove25, Wall, Still(ArrowHeart)},
            {HeartBirdLove25, Wall, LoveBirds},           {RoseBouquetLove25, Wall, Still(Roses)}};
}
}
