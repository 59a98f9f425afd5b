/*
 * Composes a heart, a bauble, a paper lantern and a teddy bear from balls and pills. The functions
 * keep no state and return plain lists of solids, which the caller can append to a larger model,
 * as the bear does with the heart.
 */
#include "game/models/presents/RewardModels.h"

namespace Marrowby
{
Solids Heart(Colour colour, float gloss)
{
    constexpr int kSteps = 26; // balls from each lobe down to the tip
    constexpr glm::vec3 kLobe{0.235f, 0.17f, 0}, kTip{0, -0.42f, 0};
    Solids heart;
    // Includes both ends, so there are 27 pairs of balls. Pairs meet at the tip, where x is 0.
    for (int i = 0; i <= kSteps; ++i)
    {
        // The balls shrink from 0.53 to 0.1, slowly at first because of the power: halfway down
        // they still measure about 0.35. That keeps the sides full. The lobes reach 0.235 + 0.265
        // = 0.5 to either side, which makes the heart one unit wide.
        const float down = float(i) / kSteps, wide = glm::mix(0.53f, 0.1f, std::pow(down, 1.25f));
        for (const float side : {-1.0f, 1.0f})
            heart.push_back(Ball(glm::mix(kLobe, kTip, down) * glm::vec3(side, 1, 1), {wide, wide, wide * 0.72f}, colour, gloss));
    }
    return heart;
}

namespace
{
constexpr Colour kRose = 0xF0476F, kPink = 0xFF8FAE, kGold = 0xFFC93D;
}

Solids Bauble(Colour colour, float gloss)
{
    // The golden cap lies across the top of the ball, whose radius is 0.5.
    return {Ball({0, 0, 0}, glm::vec3(1), colour, gloss), Pill({-0.07f, 0.5f, 0}, {0.07f, 0.5f, 0}, 0.075f, kGold)};
}

Solids PaperLantern(Colour colour, float gloss)
{
    Solids lantern{Ball({0, 0, 0}, {1.1f, 0.9f, 1}, colour, gloss)};
    // Gold rims at both ends: the ball is 0.9 high, so they sit at 0.45 above and below its
    // middle.
    for (const float y : {-0.45f, 0.45f}) lantern.push_back(Pill({-0.18f, y, 0}, {0.18f, y, 0}, 0.07f, kGold));
    return lantern;
}

Solids TeddyBear()
{
    constexpr Colour kFur = 0xC98A54, kSnout = 0xF3D3A8, kInk = 0x3A2418;
    Solids bear{Ball({0, 0.34f, 0}, {0.6f, 0.66f, 0.5f}, kFur), Ball({0, 0.84f, 0.02f}, {0.58f, 0.52f, 0.5f}, kFur),
                Ball({0, 0.76f, 0.23f}, {0.26f, 0.2f, 0.16f}, kSnout), Ball({0, 0.81f, 0.31f}, {0.085f, 0.06f, 0.05f}, kInk, 0.8f)};
    // Ears, eyes, cheeks, arms and legs, mirrored by the sign of x.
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
    // At a scale of 0.4 the heart is 0.4 wide. It lies just in front of where the arms end, at z =
    // 0.29, so the bear seems to hold it.
    Append(bear, Heart(kRose), {0, 0.42f, 0.33f}, glm::quat(1, 0, 0, 0), 0.4f);
    return bear;
}
}
