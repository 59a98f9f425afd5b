/*
 * Composes the figures and obstacles of the arcade games from lists of solids and returns them as
 * named trees. A builder gathers its solids, passes them through Toy, which sets glow and second
 * colour, and wraps the result with Thing. Solids that need a second colour of their own, such as
 * tins and emoji, stay out of Toy. Details lie towards -z, the side the player sees, and parts
 * that move or hide by themselves become child things.
 */
#include "game/models/arcade/ToyModels.h"
#include "engine/text/Texts.h"

namespace Marrowby
{
namespace
{
constexpr Colour kRed = 0xF4512C, kCream = 0xFFF3DF, kGold = 0xFFC93D, kFur = 0xF7A94E, kInk = 0x2B1A14, kPine = 0x3E9E4B;

/// The store's own cat, with goggles.
void AddPilot(Solids& to, const glm::vec3& at, Colour scarf)
{
    to.push_back(Ball(at, {0.033f, 0.03f, 0.03f}, kFur));
    for (const float z : {-0.009f, 0.009f})
        to.push_back(Part(Shape::Cone, at + glm::vec3(-0.006f, 0.016f, z), {0.012f, 0.014f, 0.01f}, kFur));
    to.push_back(Ball(at + glm::vec3(0.013f, -0.004f, -0.003f), {0.014f, 0.011f, 0.018f}, kCream));
    to.push_back(Ball(at + glm::vec3(0.007f, 0.004f, -0.012f), {0.013f, 0.013f, 0.008f}, kInk, 0.9f));
    to.push_back(Ball(at + glm::vec3(0.009f, 0.006f, -0.0155f), glm::vec3(0.004f), Palette::kWhite));
    to.push_back(Pill(at + glm::vec3(-0.008f, -0.013f, -0.006f), at + glm::vec3(-0.034f, -0.006f, -0.004f), 0.005f, scarf));
}

// Stacks three tins away from y = 0, the free end: upwards when hanging, downwards when standing.
// Their centres lie 0.063, 0.161 and 0.259 from it. The seed must not be negative, because its
// remainder picks an array entry.
Solids Tins(int seed, bool hangs)
{
    struct Kind { const char *name, *emoji; Colour colour, second; };
    constexpr Kind kKinds[] = {{"Tomato", "🍅", 0xE0402F, 0xFFF1D8}, {"Honey", "🍯", 0xFFC02E, 0xFFF6DF}, {"Kiwi", "🥝", 0x2F9E7A, 0xFFF0C9},
                               {"Salmon", "🐟", 0x3F8FE0, 0xE8F6FF}, {"Jelly", "🍇", 0x8A5BC7, 0xF3E6FF}};
    constexpr float kTin = 0.098f, kShelf = 0.014f;
    const float way = hangs ? 1 : -1;
    Solids tower = Toy({Block({0, way * kShelf / 2, 0}, {kTowerWidth + 0.012f, kShelf, 0.076f}, 0.004f, 0xE9A860)});
    for (int i = 0; i < 3; ++i)
    {
        // Three neighbouring entries out of five, so the tins of one tower differ. Seed 1 gives 3,
        // 4, 0 standing and 0, 1, 2 hanging.
        const Kind& kind = kKinds[(seed * 3 + i + 2 * hangs) % 5];
        tower.push_back({.shape = Shape::Can, .position = {0, way * (kShelf + kTin * (float(i) + 0.5f)), 0},
                         .size = {kTowerWidth, kTin - 0.003f, kTowerWidth}, .colour = kind.colour, .second = Palette::kSteel, .glow = 1,
                         .picture = Engine::PackageFront(Engine::LiveTerm(kind.name), kind.emoji, kind.colour, kind.second, 0.5f)});
    }
    return tower;
}

// Runs up from y = 0, so it fits a hanging obstacle. The blocks are 0.034 high at steps of 0.028,
// and this overlap keeps the tilted stripes joined.
Solids CandyCane()
{
    Solids cane;
    for (int i = 0; i < 10; ++i)
        cane.push_back(Turned(Block({0, 0.014f + 0.028f * float(i), 0}, {0.068f, 0.034f, 0.052f}, 0.014f, i % 2 ? Palette::kWhite : kRed),
                              {0, 0, 14}));
    return cane;
}

// The ribbons are 3% larger than the box, which lifts them off its faces; at equal size they would
// share planes with the paper and flicker.
void AddGift(Solids& to, float y, float size, int seed)
{
    constexpr Colour kPapers[] = {0xE8403A, 0x3FB45A, 0x4DB5F5, 0xB06BE8};
    to.push_back(Block({0, y, 0}, glm::vec3(size), 0.06f * size, kPapers[seed % 4]));
    for (const glm::vec3& ribbon : {glm::vec3(0.2f, 1.03f, 1.03f), glm::vec3(1.03f, 0.2f, 1.03f)})
        to.push_back(Block({0, y, 0}, ribbon * size, 0, kGold));
}

/// Five walls with snow on top, a pile of presents and a snowman.
Solids WinterTower(int variant)
{
    // Variants 0 to 4 pick a wall colour, 5 the presents and 6 the snowman. The number is not
    // wrapped before it indexes the colours, so the caller must keep it within 0 to 6.
    constexpr Colour kWalls[] = {0xB9583E, 0x9FDCF5, 0xA8648A, 0xC98A4B, 0x8C93A8};
    constexpr int kPresents = 5, kSnowman = 6;
    Solids tower;
    if (variant == kPresents)
        for (int i = 0; i < 3; ++i) AddGift(tower, -0.074f * (float(i) + 0.5f), 0.072f, i);
    else if (variant == kSnowman)
    {
        tower = {Block({0, -0.008f, 0}, {0.05f, 0.018f, 0.05f}, 0.003f, kInk),
                 Block({0, -0.019f, 0}, {0.078f, 0.006f, 0.07f}, 0.003f, kInk),
                 Pill({-0.01f, -0.052f, -0.03f}, {-0.038f, -0.055f, -0.034f}, 0.005f, Palette::kOrange),
                 Block({0, -0.078f, 0}, {0.068f, 0.013f, 0.068f}, 0.006f, kRed)};
        for (const float x : {-0.017f, 0.003f}) tower.push_back(Ball({x, -0.04f, -0.029f}, glm::vec3(0.008f), kInk));
        for (int i = 0; i < 3; ++i)
            tower.push_back(Ball({0, -0.05f - 0.062f * float(i), 0}, glm::vec3(0.064f + 0.01f * float(i)), Palette::kWhite));
    }
    else
    {
        tower.push_back(Block({0, -0.016f, 0}, {kTowerWidth + 0.008f, 0.032f, 0.076f}, 0.014f, Palette::kWhite));
        // Courses are 0.027 high at steps of 0.028, which leaves a 1 mm joint. The first begins at
        // -0.0285, tucked under the snow that ends at -0.032.
        for (int i = 1; i < 8; ++i)
            tower.push_back(Block({0, -0.014f - 0.028f * float(i), 0}, {i % 2 ? 0.066f : 0.071f, 0.027f, 0.066f}, 0.004f, kWalls[variant]));
    }
    return tower;
}
}

// Overwrites glow and second colour throughout the list, so a solid with its own values has to be
// added after this call. Gloss is only raised: 0.8 stays, 0.1 becomes 0.3.
Solids Toy(Solids solids)
{
    for (Solid& solid : solids)
    {
        solid.glow = 1;
        solid.gloss = std::max(solid.gloss, 0.3f);
        solid.second = Mix(solid.colour, 0x5A2250, 0.42f);
    }
    return solids;
}

Solid Emoji(const char* emoji, float size, const glm::vec3& at)
{
    const Picture::Text mark{.text = emoji, .size = {0.96f, 0.96f}};
    return Glowing(Sticker(at, {size, size}, Picture({.ground = Palette::kClear, .marks = {mark}})), 1);
}

// The fan is modelled round its own origin and hung in as a child, so turning that child spins it
// on its hub. It sits at x 0.048, at the tip of the nose, which ends at 0.047.
Engine::Tree BuildToyPlane()
{
    Solids plane{Block({}, {0.084f, 0.038f, 0.038f}, 0.0185f, kRed), Ball({0.033f, 0, 0}, {0.028f, 0.034f, 0.034f}, kCream),
                 Turned(Block({-0.04f, 0.016f, 0}, {0.017f, 0.034f, 0.008f}, 0.0035f, kCream), {0, 0, 18}),
                 Turned(Block({0.002f, -0.007f, -0.024f}, {0.036f, 0.007f, 0.042f}, 0.003f, kGold), {-34, 0, 0})};
    AddPilot(plane, {0.002f, 0.03f, 0}, Palette::kWhite);
    Engine::Tree tree = Thing("Plane", Toy(std::move(plane)));
    const Solids fan{Block({}, {0.005f, 0.058f, 0.008f}, 0.002f, kInk), Ball({0.003f, 0, 0}, glm::vec3(0.013f), kGold)};
    Place(*tree, Thing("Fan", Toy(fan)), {0.048f, 0, 0});
    return tree;
}

Engine::Tree BuildToySleigh()
{
    constexpr Colour kSleigh = 0xD9342B;
    Solids sleigh{Block({}, {0.07f, 0.026f, 0.036f}, 0.011f, kSleigh), Ball({-0.018f, 0.024f, 0}, glm::vec3(0.034f), kPine),
                  Turned(Block({0.036f, 0.01f, 0}, {0.014f, 0.034f, 0.034f}, 0.006f, kSleigh), {0, 0, -24}),
                  Block({-0.032f, 0.016f, 0}, {0.012f, 0.036f, 0.036f}, 0.005f, kSleigh),
                  Pill({-0.036f, -0.023f, -0.014f}, {0.034f, -0.023f, -0.014f}, 0.0035f, kGold),
                  Pill({0.034f, -0.023f, -0.014f}, {0.05f, -0.008f, -0.014f}, 0.0035f, kGold)};
    AddPilot(sleigh, {0.012f, 0.03f, 0}, kPine);
    sleigh.push_back(Turned(Part(Shape::Cone, {0.007f, 0.051f, 0}, {0.03f, 0.028f, 0.028f}, kSleigh), {0, 0, 14}));
    sleigh.push_back(Block({0.009f, 0.041f, 0}, {0.033f, 0.008f, 0.032f}, 0.004f, Palette::kWhite));
    sleigh.push_back(Ball({0.001f, 0.066f, 0}, glm::vec3(0.011f), Palette::kWhite));
    return Thing("Sleigh", Toy(std::move(sleigh)));
}

Engine::Tree BuildToyCoin()
{
    // The smaller disc is as thick as the larger one but lies 2 mm nearer the player, so it stands
    // out inside a rim.
    return Thing("Coin", Toy({Disc({}, 0.042f, 0.01f, kGold, 0.8f), Disc({0, 0, -0.002f}, 0.028f, 0.01f, 0xFFE58A, 0.8f)}));
}

// Tins has already applied Toy where it fits, so plane towers skip it here. For the sleigh, a
// hanging tower ignores the seed and a standing one needs a seed below kSleighObstacles.
Engine::Tree BuildTower(int seed, bool hangs, bool forSleigh)
{
    if (!forSleigh) return Thing("Tower", Tins(seed, hangs));
    return Thing("Tower", Toy(hangs ? CandyCane() : WinterTower(seed)));
}

Engine::Tree BuildToyGift(int seed)
{
    Solids gift;
    AddGift(gift, 0, kToyGiftSize, seed);
    return Thing("Gift", Toy(std::move(gift)));
}

// The tongue is a separate child, so it can be shown or hidden without the head. It shares the
// head's coordinates: the stem starts inside the head, which ends at x 0.04, and forks at 0.05.
Engine::Tree BuildSnakeHead()
{
    constexpr Colour kGreen = 0x6CD23E, kTongue = 0xF0506E;
    Solids head{Ball({}, {0.064f, 0.058f, 0.05f}, kGreen, 0.4f), Ball({0.018f, 0, 0.002f}, {0.044f, 0.046f, 0.04f}, kGreen, 0.4f)};
    Solids tongue{Pill({0.03f, 0, 0}, {0.05f, 0, 0}, 0.003f, kTongue)};
    for (const float side : {-1.0f, 1.0f})
    {
        head.push_back(Ball({0.01f, side * 0.019f, -0.022f}, {0.023f, 0.023f, 0.02f}, Palette::kWhite));
        head.push_back(Ball({0.015f, side * 0.018f, -0.031f}, {0.013f, 0.013f, 0.008f}, kInk, 0.9f));
        tongue.push_back(Pill({0.05f, 0, 0}, {0.058f, side * 0.006f, 0}, 0.0025f, kTongue));
    }
    Engine::Tree tree = Thing("Head", Toy(std::move(head)));
    tree->Attach(Thing("Tongue", Toy(std::move(tongue))));
    return tree;
}

// Colours change in pairs: links 0 and 1 are green, 2 and 3 yellow, 4 and 5 green again.
Engine::Tree BuildSnakeLink(int number, float size)
{
    return Thing("Link", Toy({Ball({}, glm::vec3(size, size, size * 0.8f), number % 4 < 2 ? Colour(0x6CD23E) : Colour(0xFFD84A), 0.4f)}));
}

Engine::Tree BuildBalloon(BalloonKind kind, int seed)
{
    constexpr Colour kColours[] = {0xFF5A7E, 0xFF9A3D, 0x4DB5F5, 0x8E6BE8, 0x57C96B};
    const bool isBonus = kind == BalloonKind::Bonus, isPlain = kind == BalloonKind::Normal;
    const Colour colour = isPlain ? kColours[seed % 5] : isBonus ? kGold : Colour(0x3A3350);
    Solids balloon = Toy({Ball({}, {0.074f, 0.086f, 0.07f}, colour), Part(Shape::Cone, {0, -0.045f, 0}, {0.016f, 0.014f, 0.016f}, colour),
                          Turned(Ball({-0.016f, 0.02f, -0.028f}, {0.012f, 0.022f, 0.01f}, {0xFFFFFF, 0.75f}), {0, 0, -28}),
                          Pill({0, -0.05f, 0}, {0.003f, -0.085f, 0}, 0.0013f, Palette::kWhite)});
    // Added after Toy, which would replace its second colour. The balloon's front lies at z
    // -0.035, so the sign sits 1 mm before it.
    if (!isPlain) balloon.push_back(Emoji(isBonus ? "⭐" : "💀", 0.05f, {0, 0, -0.036f}));
    return Thing("Balloon", std::move(balloon));
}

// Two rounded blocks lean outwards by 42 degrees and cross at their lower ends, which gives the
// point. All lengths are shares of size.
Engine::Tree BuildHeart(float size)
{
    Solids heart;
    for (const float side : {-1.0f, 1.0f})
        heart.push_back(Turned(Block({side * 0.17f * size, 0, 0}, glm::vec3(0.5f, 0.86f, 0.42f) * size, 0.21f * size, 0xFF4D74, 0.6f),
                               {0, 0, side * -42}));
    return Thing("Heart", Toy(std::move(heart)));
}
}
