/*
 * Builds a bin in one of two colours and, for recycling, a separate lid that can slide. The lid is
 * a child of its own so that it can move while the body stays still.
 */
#include "game/models/services/BinModel.h"

namespace Marrowby
{
Engine::Tree BuildBin(BinKind kind)
{
    constexpr Colour kGreen = 0x4FB04A, kBlue = 0x5E7FA6, kYellow = 0xFFD23F;
    constexpr float kWide = kBinSize.x, kDeep = kBinSize.z, kHigh = kBinSize.y;
    const bool isRecycling = kind == BinKind::Recycling;
    const Colour colour = isRecycling ? kGreen : kBlue;
    Engine::Tree bin = Thing("Bin", {
        Block({0, kHigh / 2 + 0.02f, 0}, {kWide, kHigh - 0.06f, kDeep}, 0.06f, colour, 0.4f),
        Block({0, 0.03f, 0}, {kWide - 0.12f, 0.06f, kDeep - 0.12f}, 0.02f, Palette::kDark),
        Block({0, kHigh - 0.02f, 0}, {kWide + 0.05f, 0.08f, kDeep + 0.05f}, 0.038f, Mix(colour, 0xFFFFFF, 0.22f), 0.4f),
        Block({0, kHigh + 0.018f, 0}, {kWide - 0.1f, 0.012f, kDeep - 0.1f}, 0.005f, Mix(colour, 0x10202A, 0.45f), 0), // its inside
        Sticker({0, 0.42f, kDeep / 2}, glm::vec2(0.34f), Engine::Emblem(isRecycling ? "♻️" : "🗑️"))});
    // A plain bin has neither "Rails" nor "Lid", so look for them in a recycling bin only.
    if (!isRecycling) return bin;
    Engine::Object* rails = bin->AddChild("Rails"); // the lid's place is measured from their end
    // The rails start at x = 0.391, and the shut lid is at -0.391 from there, which puts it
    // exactly over the bin. At kLidOpen it is 0.421 to the side. Moving the rails without changing
    // kLidShut keeps the lid centred only because both use the same constant.
    rails->SetLocalPosition({-kLidShut, kHigh + 0.05f, 0});
    Place(*rails, Thing("Lid", {Block({0, 0.012f, 0}, {kWide - 0.02f, 0.07f, kDeep}, 0.033f, kYellow, 0.5f),
                                Block({0, 0.056f, 0}, {0.18f, 0.035f, 0.06f}, 0.016f, Palette::kDark)}),
          {kLidShut, 0, 0});
    return bin;
}
}
