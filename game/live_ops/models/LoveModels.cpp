/*
 * Builds the love season's presents out of balls and pills, and registers them as icons. Each
 * builder returns a list of solids around its own origin, so that Append can place, turn and scale
 * a finished shape inside another; Heart is used this way in all three presents. The icons receive
 * functions that build the model, not the model itself.
 */
#include "engine/visual/ModelIcon.h"
#include "game/live_ops/models/RewardModels.h"

namespace Marrowby
{
using Engine::FromEuler;

// Two mirrored rows of shrinking balls run from the lobes to a shared tip, where x is 0. Each lobe
// reaches 0.235 + 0.53 / 2 = 0.5 to its side, which makes the heart one wide.
Solids Heart(Colour colour, float gloss)
{
    constexpr int kSteps = 26; // balls from each lobe down to the tip
    constexpr glm::vec3 kLobe{0.235f, 0.17f, 0}, kTip{0, -0.42f, 0};
    Solids heart;
    for (int i = 0; i <= kSteps; ++i)
    {
        // The exponent above 1 keeps the upper part full: halfway down a ball is about 0.35 wide,
        // where an even taper would give 0.315.
        const float down = float(i) / kSteps, wide = glm::mix(0.53f, 0.1f, std::pow(down, 1.25f));
        for (const float side : {-1.0f, 1.0f})
            heart.push_back(Ball(glm::mix(kLobe, kTip, down) * glm::vec3(side, 1, 1), {wide, wide, wide * 0.72f}, colour, gloss));
    }
    return heart;
}

namespace
{
constexpr Colour kRose = 0xF0476F, kPink = 0xFF8FAE, kGold = 0xFFC93D;

Solids Balloons()
{
    Solids all{Ball({0, 0.06f, 0}, {0.24f, 0.16f, 0.24f}, kGold, 0.7f)};
    struct Balloon { glm::vec3 at; float lean, size; Colour colour; };
    for (const Balloon& b : {Balloon{{-0.36f, 0.82f, -0.06f}, 18, 0.62f, kPink}, {{0.37f, 0.88f, -0.04f}, -18, 0.6f, 0xFFB23E},
                             {{0.02f, 1.1f, 0.16f}, 0, 0.76f, kRose}})
    {
        Append(all, Heart(b.colour, 0.9f), b.at, FromEuler({0, 0, b.lean}), b.size);
        // The string ends just below the heart's tip and follows its lean: at 18 the end shifts by
        // 0.09 to the right, because the tip swings that way.
        all.push_back(Pill({0, 0.16f, 0}, b.at - glm::vec3(-b.lean * 0.005f, 0.44f * b.size, 0), 0.009f, Palette::kCream));
    }
    return all;
}

Solids Chocolates()
{
    Solids all;
    // The darker heart is larger and lies further back, so it shows as a rim around the pale one.
    Append(all, Heart(kRose, 0.5f), {0, 0, -0.12f}, glm::quat(1, 0, 0, 0), 1.25f);
    Append(all, Heart(0xFFE9D6, 0.2f), {0, 0.01f, 0.08f}, glm::quat(1, 0, 0, 0), 1.06f);
    constexpr glm::vec2 kPlaces[] = {{-0.27f, 0.2f}, {0.27f, 0.2f}, {0, 0.1f}, {-0.17f, -0.09f}, {0.17f, -0.09f}, {0, -0.27f}};
    int number = 0;
    for (const glm::vec2& place : kPlaces)
    {
        const Colour colour = number % 3 == 2 ? 0xFFF3DF : number % 3 ? 0x9A5C36 : 0x5E3420;
        all.push_back(Ball({place, 0.46f}, {0.24f, 0.22f, 0.17f}, colour, 0.7f));
        // The number goes up only here, after both balls of a piece have used it. The third piece,
        // number 2, is thus pale with a gold top.
        all.push_back(Ball({place, 0.545f}, {0.1f, 0.045f, 0.03f}, number++ % 2 ? kPink : kGold, 0.7f));
    }
    return all;
}
}

Solids TeddyBear()
{
    constexpr Colour kFur = 0xC98A54, kSnout = 0xF3D3A8, kInk = 0x3A2418;
    Solids bear{Ball({0, 0.34f, 0}, {0.6f, 0.66f, 0.5f}, kFur), Ball({0, 0.84f, 0.02f}, {0.58f, 0.52f, 0.5f}, kFur),
                Ball({0, 0.76f, 0.23f}, {0.26f, 0.2f, 0.16f}, kSnout), Ball({0, 0.81f, 0.31f}, {0.085f, 0.06f, 0.05f}, kInk, 0.8f)};
    // Whatever comes in pairs is written once and mirrored through the sign of x.
    for (const float side : {-1.0f, 1.0f})
    {
        Append(bear, {Ball({side * 0.22f, 1.06f, 0}, {0.2f, 0.2f, 0.12f}, kFur),
                      Ball({side * 0.22f, 1.06f, 0.04f}, {0.12f, 0.12f, 0.08f}, kPink),
                      Ball({side * 0.11f, 0.9f, 0.24f}, {0.07f, 0.085f, 0.05f}, kInk, 0.9f),
                      Glowing(Ball({side * 0.1f, 0.917f, 0.264f}, {0.024f, 0.026f, 0.016f}, 0xFFFFFF), 1),
                      Ball({side * 0.2f, 0.78f, 0.2f}, {0.1f, 0.07f, 0.05f}, 0xF2A07E),
                      Pill({side * 0.28f, 0.5f, 0.04f}, {side * 0.15f, 0.38f, 0.29f}, 0.09f, kFur),
                      Pill({side * 0.18f, 0.1f, 0.1f}, {side * 0.26f, 0.11f, 0.34f}, 0.11f, kFur),
                      Ball({side * 0.265f, 0.115f, 0.43f}, {0.14f, 0.15f, 0.05f}, kSnout)},
               {});
    }
    // The arms end at 0.15 to each side and the heart is 0.4 wide, so the paws lie on it.
    Append(bear, Heart(kRose), {0, 0.42f, 0.33f}, glm::quat(1, 0, 0, 0), 0.4f);
    return bear;
}

void AddLoveIcons()
{
    struct Row { const char* name; Solids (*build)(); float yaw, pitch; };
    for (const Row& row : {Row{"love bear", TeddyBear, -18, 8}, {"love balloons", Balloons, 0, 4},
                           {"love chocolates", Chocolates, -20, 12}})
        Engine::AddModelIcon(row.name, {"", [build = row.build] { return Thing("Reward", build()); }}, row.yaw, row.pitch);
    Engine::AddModelIcon("heart", {"", [] { return Thing("Heart", Heart(kRose, 0.7f)); }}, 0, 0);
    Engine::AddModelIcon("heart pale", {"", [] { return Thing("Heart", Heart(0xF6C3CF, 0.2f)); }}, 0, 0);
}
}
