/*
 * Builds the tip jar in its skins, the heap of coins for it and a single coin, all out of small
 * solids. A skin starts from `JarGlass`, which stands the same glass on the origin, and then adds
 * its own decoration. Figures stand behind the glass and reach round it, so that the coins stay in
 * view: `AddHugger` makes the body, and `AddToHead` adds what tells the characters apart.
 * `TipHeap` knows nothing of the skin and relies on the shared size of the glass.
 */
#include "game/models/goods/TipJarModel.h"
#include "engine/text/Texts.h"

namespace Marrowby
{
namespace
{
// `kBehindJar` is a z. It lies further out than the glass's radius of 0.075, so a figure centred
// there stands behind the jar.
constexpr float kJarWidth = 0.15f, kJarFront = kJarWidth / 2, kBehindJar = -0.1f;
constexpr Colour kJarGold = 0xFFC93C, kJarRed = 0xE0392F, kJarSnow = 0xF7FAFF, kJarCoal = 0x2E2A33;
constexpr glm::vec3 kHuggerHead{0, 0.275f, kBehindJar};
constexpr float kHuggerHeadSize = 0.125f;

Solid JarCoin(const glm::vec3& position, Colour colour)
{
    return Glowing(Part(Shape::Cylinder, position, {0.056f, 0.009f, 0.056f}, colour), 1);
}

/// Made of pieces: a disc would close the glass.
void AddHoop(Solids& jar, float y, float thickness, Colour colour)
{
    constexpr int kPieces = 14;
    // Straight pieces cut across the curve, which is why the radius needs its extra 3 mm: in the
    // middle of a piece 0.078 shrinks to 0.076, still outside the glass at 0.075.
    constexpr float kRadius = kJarFront + 0.003f;
    for (int i = 0; i < kPieces; ++i)
        jar.push_back(Pill(Around(kFullTurn * float(i) / kPieces, kRadius, y), Around(kFullTurn * float(i + 1) / kPieces, kRadius, y),
                           thickness / 2, colour));
}

Solids JarGlass(Colour foot, Colour rim, float rimThickness = 0.014f, Colour glass = {0x9FDCF7, 0.34f})
{
    // The glass starts at y = 0, inside the foot, so its lowest 18 mm are hidden and coins have to
    // lie above that.
    Solids jar{Part(Shape::Cylinder, {0, 0.009f, 0}, {kJarWidth + 0.012f, 0.018f, kJarWidth + 0.012f}, foot, 0.6f),
               {.shape = Shape::Cylinder, .position = {0, kTipJarHeight / 2, 0}, .size = {kJarWidth, kTipJarHeight, kJarWidth},
                .colour = glass, .shadow = false}};
    AddHoop(jar, kTipJarHeight, rimThickness, rim);
    return jar;
}

Solid JarLabel(Colour ground, Colour ink, float y)
{
    // The plate is flat and the jar round: its back is at 0.078, 3 mm in front of the foremost
    // glass. The picture's `width` is 2 because the plate is twice as wide as it is high.
    return {.position = {0, y, kJarFront + 0.005f}, .size = {0.08f, 0.04f, 0.004f}, .rounding = 0, .colour = ground, .glow = 1,
            .picture = Picture({.ground = ground, .width = 2,
                                .marks = {Picture::Text{.text = Engine::LiveTerm("SignTips"), .size = {0.8f, 0.7f}, .colour = ink}}})};
}

/// Somebody who stands behind the glass, looks over its rim and holds it in both arms.
void AddHugger(Solids& jar, Colour body, Colour arms, Colour hands, Colour head, float armRadius = 0.02f)
{
    jar.push_back(Ball({0, 0.115f, kBehindJar - 0.012f}, {0.18f, 0.23f, 0.085f}, body));
    jar.push_back(Ball(kHuggerHead, glm::vec3(kHuggerHeadSize), head));
    for (const float side : {-1.0f, 1.0f})
    {
        // Seen from above, the arms go round the glass: the elbow is 0.102 from the axis and the
        // hand 0.093, against a radius of 0.075.
        const glm::vec3 elbow{side * 0.1f, 0.135f, -0.02f}, hand{side * 0.078f, 0.11f, 0.05f};
        jar.push_back(Pill({side * 0.06f, 0.18f, kBehindJar}, elbow, armRadius, arms));
        jar.push_back(Pill(elbow, hand, armRadius, arms));
        jar.push_back(Ball(hand, glm::vec3(0.044f), hands));
        jar.push_back(Ball(kHuggerHead + glm::vec3(side * 0.024f, 0.016f, 0.054f), {0.014f, 0.018f, 0.012f}, kJarCoal, 0.8f));
    }
}

// Parts are given relative to the middle of the head. They are only shifted there, so the skin has
// to call `AddHugger` for a head to exist.
void AddToHead(Solids& jar, const Solids& parts) { Append(jar, parts, kHuggerHead); }

Solids PlainJar()
{
    Solids jar = JarGlass(0xBFD9E6, 0xE4F4FB);
    jar.push_back(JarLabel(Palette::kPaper, Palette::kOrange, 0.1f));
    return jar;
}

Solids TrophyJar()
{
    Solids jar = JarGlass(Palette::kTeal, Palette::kTeal, 0.02f);
    AddHoop(jar, 0.018f, 0.014f, Palette::kTeal);
    jar.push_back(JarLabel(Palette::kOrange, Palette::kWhite, 0.155f));
    for (const float side : {-1.0f, 1.0f})
    {
        const glm::vec3 handle[] = {{0.078f, 0.17f, 0}, {0.108f, 0.165f, 0}, {0.118f, 0.135f, 0}, {0.106f, 0.1f, 0}, {0.078f, 0.08f, 0}};
        const glm::vec3 mirror{side, 1, 1};
        // Starts at 1 because each pill joins a point to the one before: five points make four
        // pills. `mirror` flips x alone.
        for (size_t i = 1; i < std::size(handle); ++i)
            jar.push_back(Pill(handle[i - 1] * mirror, handle[i] * mirror, 0.008f, Palette::kTeal));
    }
    return jar;
}

Solids SantaJar()
{
    Solids jar = JarGlass(kJarCoal, kJarSnow, 0.026f);
    AddHugger(jar, kJarRed, kJarRed, kJarSnow, 0xFFCFA8);
    // The white ball at the end sits where the leaning cone has its tip: 12 degrees shift that
    // from x = -0.008 to about -0.017. If the lean changes, the ball has to follow.
    AddToHead(jar, {Ball({0, -0.04f, 0.028f}, {0.115f, 0.075f, 0.08f}, kJarSnow), Ball({0, -0.002f, 0.064f}, glm::vec3(0.024f), 0xF58A7A),
                    Block({0, 0.045f, 0}, {0.125f, 0.028f, 0.12f}, 0.014f, kJarSnow),
                    Turned(Part(Shape::Cone, {-0.008f, 0.095f, 0}, {0.105f, 0.09f, 0.105f}, kJarRed), {0, 0, 12}),
                    Ball({-0.02f, 0.142f, 0}, glm::vec3(0.032f), kJarSnow)});
    AddHoop(jar, 0.04f, 0.018f, kJarCoal);
    jar.push_back(Block({0, 0.04f, kJarFront + 0.012f}, {0.038f, 0.03f, 0.008f}, 0.003f, kJarGold, 0.8f));
    return jar;
}

Solids SnowmanJar()
{
    constexpr Colour kScarf = 0x2F9BEF;
    Solids jar = JarGlass(kJarSnow, kScarf, 0.026f);
    AddHugger(jar, kJarSnow, 0x8A5A2E, kJarRed, kJarSnow, 0.008f);
    AddToHead(jar, {Turned(Part(Shape::Cone, {0, -0.006f, 0.08f}, {0.026f, 0.055f, 0.026f}, Palette::kOrange), {90, 0, 0}),
                    Part(Shape::Cylinder, {0, 0.052f, 0}, {0.13f, 0.01f, 0.13f}, kJarCoal),
                    Part(Shape::Cylinder, {0, 0.088f, 0}, {0.08f, 0.07f, 0.08f}, kJarCoal),
                    Part(Shape::Cylinder, {0, 0.066f, 0}, {0.084f, 0.016f, 0.084f}, kJarRed)});
    for (const float y : {0.055f, 0.1f, 0.145f}) jar.push_back(Ball({0, y, kJarFront}, glm::vec3(0.02f), kJarCoal));
    jar.push_back(Turned(Block({0.04f, 0.165f, kJarFront - 0.003f}, {0.028f, 0.07f, 0.012f}, 0.005f, kScarf), {0, 28, 0}));
    return jar;
}

Solids FirJar()
{
    constexpr Colour kNeedles = 0x2E9150, kBaubles[] = {kJarRed, kJarGold, 0x5CC3FF};
    Solids jar = JarGlass(kJarRed, kNeedles, 0.026f);
    jar.push_back(Pill({0, 0.02f, kBehindJar}, {0, 0.2f, kBehindJar}, 0.018f, 0x8A5A2E));
    for (int tier = 0; tier < 3; ++tier)
    {
        // Tiers are 0.21, 0.16 and 0.11 wide. The lowest cone starts at y = 0.2, the height of the
        // rim, so branches that reach over the jar hide no coins. Each further cone starts 0.045
        // below the tip of the last.
        const float wide = 0.21f - 0.05f * float(tier), y = 0.25f + 0.055f * float(tier);
        jar.push_back(Part(Shape::Cone, {0, y, kBehindJar}, {wide, 0.1f, 0.6f * wide}, kNeedles));
        // Adding the side to the tier gives each tier two colours: red and gold, gold and blue,
        // blue and red.
        for (const float side : {-1.0f, 1.0f})
            jar.push_back(Ball({side * 0.24f * wide, y - 0.026f, kBehindJar + 0.21f * wide}, glm::vec3(0.022f),
                               kBaubles[(tier + (side > 0)) % 3], 0.8f));
    }
    jar.push_back(Sticker({0, 0.42f, kBehindJar + 0.012f}, glm::vec2(0.07f),
                          Picture({.ground = Palette::kClear, .marks = {Picture::Text{.text = "⭐", .size = {0.9f, 0.9f}}}})));
    for (int i = 0; i < 7; ++i)
        jar.push_back(Ball(Around(kFullTurn * float(i) / 7, 0.089f, 0.195f), glm::vec3(0.02f), kBaubles[i % 3], 0.8f));
    return jar;
}

Solids DragonJar()
{
    Solids jar = JarGlass(kJarGold, kJarGold, 0.018f);
    AddHugger(jar, kJarRed, kJarRed, kJarGold, kJarRed, 0.016f);
    AddToHead(jar, {Block({0, -0.022f, 0.06f}, {0.085f, 0.042f, 0.07f}, 0.019f, 0xF5712C),
                    Part(Shape::Cone, {0, 0.075f, 0.01f}, {0.026f, 0.04f, 0.04f}, Palette::kTeal)});
    for (const float side : {-1.0f, 1.0f})
        AddToHead(jar, {Turned(Part(Shape::Cone, {side * 0.046f, 0.082f, 0}, {0.026f, 0.08f, 0.026f}, kJarGold), {0, 0, side * -22}),
                        Turned(Part(Shape::Cone, {side * 0.075f, 0.01f, 0}, {0.04f, 0.045f, 0.02f}, Palette::kTeal), {0, 0, side * -75}),
                        Ball({side * 0.018f, -0.012f, 0.094f}, glm::vec3(0.01f), kJarCoal),
                        Pill({side * 0.036f, -0.02f, 0.085f}, {side * 0.09f, -0.036f, 0.085f}, 0.0035f, kJarGold),
                        Part(Shape::Cone, {side * 0.022f, -0.046f, 0.08f}, {0.012f, 0.016f, 0.012f}, kJarSnow)});
    constexpr int kTailPieces = 16; // it winds around the foot
    for (int i = 0; i < kTailPieces; ++i)
    {
        // `along` stops at 15/16, so the ball centres span three quarters of a turn, not 0.8, and
        // the tail thins from 0.046 to about 0.025.
        const float along = float(i) / kTailPieces, size = 0.046f - 0.022f * along;
        const glm::vec3 at = Around(kFullTurn * (0.5f + 0.8f * along), kJarFront + 0.018f, 0.024f);
        jar.push_back(Ball(at, glm::vec3(size), kJarRed));
        // The spike's foot is 0.35 of the ball's size above its middle, and the ball ends at 0.5,
        // so no gap shows between them.
        jar.push_back(Part(Shape::Cone, at + glm::vec3(0, 0.55f * size, 0), glm::vec3(0.4f * size), Palette::kTeal));
    }
    return jar;
}

Solids LanternJar()
{
    constexpr int kRibs = 8, kRibPieces = 6;
    constexpr float kBulge = 0.042f;
    Solids jar = JarGlass(kJarGold, kJarGold, 0.024f);
    jar.push_back({.shape = Shape::Ball, .position = {0, 0.105f, 0}, .size = {0.235f, 0.2f, 0.235f}, .colour = {0xFF3B2A, 0.42f},
                   .glow = 1, .shadow = false});
    for (int rib = 0; rib < kRibs; ++rib)
    {
        // A rib follows half a sine wave: 0.075 from the axis at both ends and 0.117 halfway up,
        // at y = 0.105. There it lies on the surface of the glowing ball, whose radius is 0.1175.
        const auto point = [rib](int piece) {
            const float up = float(piece) / kRibPieces;
            const float out = kJarFront + kBulge * std::sin(up * kFullTurn / 2);
            return Around(kFullTurn * (float(rib) + 0.5f) / kRibs, out, 0.015f + 0.18f * up); };
        for (int piece = 0; piece < kRibPieces; ++piece) jar.push_back(Pill(point(piece), point(piece + 1), 0.004f, kJarRed));
    }
    const glm::vec3 hook{0.125f, 0.215f, 0};
    jar.insert(jar.end(), {Pill({kJarFront, kTipJarHeight, 0}, hook, 0.005f, kJarGold), Ball(hook, glm::vec3(0.022f), kJarGold, 0.8f),
                           Part(Shape::Cone, hook - glm::vec3(0, 0.04f, 0), {0.028f, 0.07f, 0.028f}, kJarRed)});
    return jar;
}

// Two rounded blocks cross at their lower ends and lean apart at the top. All measures are shares
// of `size`, so small and large hearts keep the same shape.
void AddJarHeart(Solids& jar, const glm::vec3& at, float size, Colour colour)
{
    for (const float side : {-1.0f, 1.0f})
        jar.push_back(Turned(Block(at + size * glm::vec3(side * 0.1f, 0.1f, 0), size * glm::vec3(0.5f, 0.8f, 0.3f), 0.15f * size,
                                   colour, 0.6f), {0, 0, side * -45}));
}

Solids HeartJar()
{
    constexpr Colour kPink = 0xFF8FB5, kRose = 0xF2417A;
    Solids jar = JarGlass(kRose, kPink, 0.02f, {0xFFC4DA, 0.4f});
    jar.push_back(Pill({0, 0.02f, kBehindJar + 0.015f}, {0, 0.24f, kBehindJar + 0.015f}, 0.005f, kJarGold));
    AddJarHeart(jar, {0, 0.28f, kBehindJar + 0.015f}, 0.17f, kRose);
    AddJarHeart(jar, {0, 0.1f, kJarFront + 0.003f}, 0.05f, kRose);
    for (const float side : {-1.0f, 1.0f}) AddJarHeart(jar, {side * 0.095f, 0.22f, 0}, 0.05f, kPink);
    return jar;
}

Solids TeddyJar()
{
    constexpr Colour kFur = 0xB9783F, kMuzzle = 0xF3D5AC, kBow = 0xF2417A;
    Solids jar = JarGlass(kMuzzle, kBow);
    AddHugger(jar, kFur, kFur, kFur, kFur, 0.023f);
    AddToHead(jar, {Ball({0, -0.016f, 0.05f}, {0.056f, 0.044f, 0.04f}, kMuzzle),
                    Ball({0, -0.008f, 0.069f}, {0.02f, 0.014f, 0.012f}, kJarCoal)});
    for (const float side : {-1.0f, 1.0f})
    {
        AddToHead(jar, {Ball({side * 0.05f, 0.052f, 0}, {0.05f, 0.05f, 0.028f}, kFur),
                        Ball({side * 0.05f, 0.052f, 0.01f}, {0.028f, 0.028f, 0.014f}, kMuzzle)});
        // Legs lie along the glass: with a radius of 0.025 at y = 0.026, they just clear the
        // ground.
        jar.push_back(Pill({side * 0.07f, 0.026f, kBehindJar}, {side * 0.102f, 0.026f, 0.03f}, 0.025f, kFur));
        jar.push_back(Ball({side * 0.103f, 0.03f, 0.05f}, {0.034f, 0.04f, 0.016f}, kMuzzle));
    }
    AddJarHeart(jar, {0, 0.18f, kJarFront + 0.01f}, 0.045f, kBow);
    return jar;
}
}

Engine::Tree BuildTipJar(TipJarSkinType skin)
{
    // `skin` is the index, so the order has to match the enum's values. The assert catches a skin
    // left out, but not two that are swapped.
    constexpr Solids (*kSkins[])() = {PlainJar, SantaJar, SnowmanJar, FirJar, DragonJar, LanternJar, HeartJar, TeddyJar, TrophyJar};
    static_assert(std::size(kSkins) == Engine::kCountOf<TipJarSkinType>);
    return Thing(std::string(Engine::NameOf(skin)), kSkins[size_t(skin)]());
}

// Coins have to fit the glass: 0.04 plus half a coin's width is 0.068 of 0.075, and the last of
// `kTipJarCoins` lies at 0.028 + 47 * 0.0033 = 0.183, under the rim at 0.2. A count of zero gives
// an empty heap.
Solids TipHeap(int coins)
{
    constexpr Colour kMetals[] = {0xFFC21F, 0xD98A0B, 0xFFD84F, 0xB5651D, 0xF0A512, 0xFFC21F, 0xB4BEC8}; // varied, to tell coins apart
    Solids heap;
    for (int i = 0; i < coins; ++i)
    {
        const auto tilt = [i](int seed) { return 44 * (Variation(i + seed) - 0.5f); };
        // Each fourth coin goes near the axis, to fill the middle that the others leave open. The
        // place depends on `i` alone, so a higher count adds coins on top and leaves the lower
        // ones where they are.
        const glm::vec3 at = Around(kGoldenTurn * float(i), i % 4 ? 0.04f : 0.008f, 0.028f + 0.0033f * float(i));
        heap.push_back(Turned(JarCoin(at, kMetals[size_t(i) % std::size(kMetals)]), {tilt(90), 0, tilt(50)}));
    }
    return heap;
}

Engine::Tree BuildTipCoin()
{
    // The inner disc is narrower but 2 mm thicker, so it stands out by 1 mm on both faces.
    return Thing("Coin", {JarCoin({0, 0, 0}, 0xE9A92C), Glowing(Part(Shape::Cylinder, {0, 0, 0}, {0.042f, 0.011f, 0.042f}, 0xFFD04F), 1)});
}
}
