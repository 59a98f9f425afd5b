/*
 * Builds the street's plants out of simple coloured shapes. Each builder derives a few lengths
 * from its arguments, starts a Solids list with the fixed parts such as box, pot or trunk, and
 * then adds leaves and flowers in a loop. The seed picks colours from the two palettes and feeds
 * Variation, and no state is kept between calls. Heights are measured up from y = 0 around the
 * plant's own origin, so the caller can move the finished list to a wall, a sill or a roof.
 */
#include "game/models/street/Greenery.h"

namespace Marrowby
{
namespace
{
constexpr Colour kLeaves[] = {0x6FB84B, 0x83C654, 0x5CA446, 0x94CF5E};
constexpr Colour kBlossoms[] = {0xFF6F91, 0xFFC93C, 0xFF9A4D, 0xFFFFFF, 0xB388EB};
constexpr Colour kSoil = 0x6B4630, kBark = 0x8A5A3A;

// The cast to size_t keeps the index in range for a negative seed too, where a plain % would give
// a negative index. With four colours, -3 picks entry 1. The terrace plants of a house with seed 0
// do ask for that one.
Colour Leaf(int seed) { return kLeaves[size_t(seed) % std::size(kLeaves)]; }
Colour Blossom(int seed) { return kBlossoms[size_t(seed) % std::size(kBlossoms)]; }
}

Solids StreetTree(int seed, float height)
{
    // The height sets proportions, not the exact top: 4.6 gives a crown of 2.39 and a trunk of
    // 2.69, and the main ball then ends near 5.07.
    const float crown = height * 0.52f, trunk = height - crown * 0.8f;
    Solids tree{
        {.shape = Shape::Cylinder, .position = {0, 0.02f, 0}, .size = {1.3f, 0.05f, 1.3f}, .colour = 0xC9B48E},
        {.shape = Shape::Cylinder, .position = {0, 0.03f, 0}, .size = {1.08f, 0.05f, 1.08f}, .colour = kSoil},
        Pill({0, 0, 0}, {0.05f, trunk, 0}, 0.1f, kBark),
        Pill({0.04f, trunk * 0.72f, 0}, {0.42f, trunk + 0.2f, 0.1f}, 0.055f, kBark),
        Pill({0.04f, trunk * 0.8f, 0}, {-0.38f, trunk + 0.25f, -0.1f}, 0.05f, kBark),
        {.shape = Shape::Ball, .position = {0, trunk + crown * 0.52f, 0}, .size = glm::vec3(1, 0.95f, 1) * crown, .colour = Leaf(seed),
         .gloss = 0}};
    constexpr int kTufts = 5;
    for (int i = 0; i < kTufts; ++i)
    {
        // Each tuft gets its own fifth of the circle and Variation shifts it from there, so they
        // surround the crown unevenly without bunching up by design. The different factors on the
        // seed keep angle, size and height from following the same pattern.
        const float angle = (float(i) + Variation(seed * 7 + i)) * kFullTurn / kTufts,
        size = crown * (0.5f + 0.2f * Variation(seed + i * 3));
        tree.push_back({.shape = Shape::Ball,
                        .position = Around(angle, crown * 0.42f, trunk + crown * (0.28f + 0.35f * Variation(seed * 3 + i))),
                        .size = glm::vec3(1, 0.86f, 1) * size, .colour = Leaf(seed + i + 1), .gloss = 0});
    }
    return tree;
}

Solids FlowerBox(int seed, float length, float depth, float height)
{
    Solids box{{.position = {0, height / 2, 0}, .size = {length, height, depth}, .rounding = 0.03f, .colour = 0xB87A45},
               {.position = {0, height, 0}, .size = {length - 0.06f, 0.05f, depth - 0.06f}, .colour = kSoil}};
    // One tuft for each full 0.24 m, but at least two. A window's box of 1.15 m gets four, about
    // 0.27 m apart; as each is 0.3 m wide, they close into one row.
    const int tufts = std::max(2, int(length / 0.24f));
    for (int i = 0; i < tufts; ++i)
    {
        const float x = ((float(i) + 0.5f) / float(tufts) - 0.5f) * (length - 0.08f), up = height + 0.05f + 0.05f * Variation(seed + i);
        box.push_back({.shape = Shape::Ball, .position = {x, up, 0}, .size = {0.3f, 0.26f, depth}, .colour = Leaf(seed + i), .gloss = 0});
        for (int k = 0; k < 2; ++k)
        {
            // One blossom sits behind the middle and one in front. Raised by 0.1, they stick out
            // of the tuft, which is only 0.13 high above its centre.
            box.push_back({.shape = Shape::Ball,
                           .position = {x + 0.14f * (Variation(seed + i * 5 + k) - 0.5f), up + 0.1f, depth * (k ? 0.24f : -0.2f)},
                           .size = glm::vec3(0.11f), .colour = Blossom(seed + i * 2 + k)});
        }
    }
    return box;
}

Solids Hedge(int seed, float length, float height, float depth)
{
    // The rounding follows the depth for thin hedges, so it stays below half of it: 0.3 m deep
    // gives 0.09, while the default 0.6 m is held at 0.16.
    Solids hedge{{.position = {0, height / 2, 0}, .size = {length, height, depth}, .rounding = std::min(0.16f, depth * 0.3f),
                  .colour = kLeaves[2], .gloss = 0}};
    // Bumps break up the straight top edge. A hedge of 3 m gets three, at -0.93, 0 and 0.93, and
    // their ends stay within its length.
    const int bumps = std::max(1, int(length / 0.8f));
    for (int i = 0; i < bumps; ++i)
    {
        const float x = ((float(i) + 0.5f) / float(bumps) - 0.5f) * (length - 0.2f);
        hedge.push_back({.shape = Shape::Ball, .position = {x, height * 0.94f, 0},
                         .size = {0.95f, 0.22f + 0.12f * Variation(seed + i), depth * 0.92f}, .colour = Leaf(seed + i), .gloss = 0});
    }
    return hedge;
}

Solids PlantInPot(PottedPlant kind, int seed, Colour pot, float height)
{
    const float potHeight = height * 0.34f, width = height * 0.4f;
    Solids plant{{.shape = Shape::Cylinder, .position = {0, potHeight * 0.46f, 0},
                  .size = {width * 0.86f, potHeight * 0.92f, width * 0.86f}, .colour = pot, .gloss = 0.4f},
                 {.shape = Shape::Cylinder, .position = {0, potHeight * 0.9f, 0}, .size = {width, potHeight * 0.2f, width},
                  .colour = Mix(pot, 0xFFFFFF, 0.18f), .gloss = 0.4f},
                 {.shape = Shape::Cylinder, .position = {0, potHeight, 0}, .size = {width * 0.84f, 0.02f, width * 0.84f}, .colour = kSoil}};
    const float free = height - potHeight;
    // Turns a leaf about its lower end: the centre is moved half a length along the rotated axis,
    // so every leaf starts at the middle of the soil whatever its lean.
    const auto leaf = [&](float turn, float lean, float length, float wide, Colour colour) {
        const glm::quat rotation = Engine::FromEuler({lean, turn, 0});
        plant.push_back({.shape = Shape::Ball, .position = glm::vec3(0, potHeight, 0) + rotation * glm::vec3(0, length / 2, 0),
                         .size = {wide, length, wide * 0.3f}, .rotation = rotation, .colour = colour, .gloss = 0.25f}); };
    switch (kind)
    {
    case PottedPlant::Leafy:
        // Steps of 137.5 degrees, the golden angle, keep leaves from standing right above each
        // other. Lean repeats after five and length after four, so no two of the nine share both.
        for (int i = 0; i < 9; ++i) leaf(float(i) * 137.5f, 12 + 5.5f * float(i % 5), free * (1 - 0.07f * float(i % 4)), free * 0.26f,
                                         Leaf(seed + i));
        break;
    case PottedPlant::Ball:
        plant.push_back(Pill({0, potHeight, 0}, {0, potHeight + free * 0.5f, 0}, 0.025f, kBark));
        plant.push_back({.shape = Shape::Ball, .position = {0, potHeight + free * 0.68f, 0}, .size = glm::vec3(free * 0.66f),
                         .colour = Leaf(seed), .gloss = 0});
        for (int i = 0; i < 5; ++i)
        {
            const glm::vec3 out = Engine::FromEuler({-20 + 25 * float(i % 3), float(i) * 72, 0}) * glm::vec3(0, 0, free * 0.17f);
            plant.push_back({.shape = Shape::Ball, .position = glm::vec3(0, potHeight + free * 0.68f, 0) + out,
                             .size = glm::vec3(free * 0.4f), .colour = Leaf(seed + i + 1), .gloss = 0});
        }
        break;
    case PottedPlant::Palm:
        plant.push_back(Pill({0, potHeight, 0}, {0.03f, potHeight + free * 0.45f, 0}, 0.035f, kBark));
        for (int i = 0; i < 8; ++i)
        {
            // Fronds start at the top of the trunk, not at the soil, and every second one hangs 14
            // degrees lower.
            const glm::quat rotation = Engine::FromEuler({48 + 14 * float(i % 2), float(i) * 45, 0});
            plant.push_back({.shape = Shape::Ball,
                             .position = glm::vec3(0.03f, potHeight + free * 0.45f, 0) + rotation * glm::vec3(0, free * 0.28f, 0),
                             .size = {free * 0.13f, free * 0.58f, free * 0.05f}, .rotation = rotation, .colour = Leaf(seed + i),
                             .gloss = 0.2f});
        }
        break;
    case PottedPlant::Cactus:
        // The cactus doesn't use the seed, so only pot colour and height change it.
        plant.push_back(Pill({0, potHeight, 0}, {0, height * 0.92f, 0}, free * 0.17f, 0x5DAF57));
        plant.push_back(Pill({free * 0.2f, potHeight + free * 0.35f, 0}, {free * 0.28f, potHeight + free * 0.6f, 0}, free * 0.09f,
                             0x6DBB61));
        plant.push_back({.shape = Shape::Ball, .position = {0, height, 0}, .size = glm::vec3(free * 0.16f), .colour = 0xFF6F91});
        break;
    }
    return plant;
}
}
