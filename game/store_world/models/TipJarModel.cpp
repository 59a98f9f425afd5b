/*
 * Builds the jar as one list of solids, from the base over the coins to the glass, the rim and the
 * label, and hands it to `Thing`. Only the coins depend on `fill`.
 */
#include "game/store_world/models/TipJarModel.h"

namespace Marrowby
{
Engine::Tree BuildTipJar(float fill)
{
    constexpr float kHeight = 0.2f, kWide = 0.15f;
    constexpr int kMostCoins = 44;
    Solids jar{{.shape = Shape::Cylinder, .position = {0, 0.008f, 0}, .size = {kWide, 0.016f, kWide}, .colour = 0xBFD9E6, .gloss = 0.9f}};
    // The count is cut to a whole number: 0.5 gives 22 coins, and less than 1/44 gives none. At 1
    // the last coin lies at 0.024 + 43 * 0.0034 = 0.17, still below the rim at 0.2.
    for (int i = 0; i < int(fill * kMostCoins); ++i)
    {
        // Every fourth coin lies near the middle, which the ring of the others would leave open.
        const float out = i % 4 ? 0.036f : 0.008f;
        const auto tilt = [&](int seed) { return 30 * (Variation(i + seed) - 0.5f); };
        jar.push_back({.shape = Shape::Cylinder, .position = Around(kGoldenTurn * float(i), out, 0.024f + 0.0034f * float(i)),
                       .size = {0.056f, 0.009f, 0.056f}, .rotation = Engine::FromEuler({tilt(90), 0, tilt(50)}),
                       .colour = i % 5 == 2 ? 0xE3E8EC : i % 2 ? 0xFFD04F : 0xE9A92C, .glow = 1});
    }
    jar.push_back({.shape = Shape::Cylinder, .position = {0, kHeight / 2, 0}, .size = {kWide, kHeight, kWide}, .colour = {0xD8F0FA, 0.2f},
                   .gloss = 0.1f, .shadow = false});
    jar.push_back({.shape = Shape::Cylinder, .position = {0, kHeight, 0}, .size = {kWide + 0.012f, 0.014f, kWide + 0.012f},
                   .colour = {0xE4F4FB, 0.6f}, .gloss = 0.2f});
    // Its centre is 0.004 outside the wall, so that the glass doesn't cover it.
    jar.push_back({.position = {kWide / 2 + 0.004f, 0.1f, 0}, .size = {0.085f, 0.06f, 0.004f}, .rotation = Engine::FromEuler({0, 90, 0}),
                   .rounding = 0, .colour = Palette::kPaper, .glow = 1, .picture = Picture({.ground = Palette::kPaper, .width = 1.4f,
                                                                                            .marks = {
                       Picture::Text{.text = "TIPS", .at = {0.5f, 0.34f}, .size = {0.8f, 0.36f}, .colour = Palette::kOrange},
                       Picture::Text{.text = "❤️", .at = {0.5f, 0.74f}, .size = {0.3f, 0.34f}}}})});
    return Thing("Tip jar", std::move(jar));
}
}
