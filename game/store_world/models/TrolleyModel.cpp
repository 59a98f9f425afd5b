/*
 * Puts together platform, battery, handle, posts and wheels as one object that stands on y = 0,
 * then adds an empty child for the cargo. The charge changes only the colour and glow of the
 * battery's cells.
 */
#include "game/store_world/models/TrolleyModel.h"

namespace Marrowby
{
Engine::Tree BuildTrolley(float charge)
{
    constexpr Colour kBlue = 0x2F7FD0;
    constexpr float kWide = 0.72f, kLong = 1.1f, kTop = 0.27f, kBar = 1.02f, kBack = -kLong / 2 - 0.06f;
    Solids trolley{
        {.position = {0, kTop - 0.035f, 0}, .size = {kWide, 0.07f, kLong}, .rounding = 0.03f, .colour = kBlue, .gloss = 0.4f},
        {.position = {0, kTop + 0.002f, 0}, .size = {kWide - 0.1f, 0.012f, kLong - 0.1f}, .rounding = 0.004f, .colour = Palette::kDark},
        // The battery, which is read from behind and from above
        {.position = {0, 0.52f, kBack + 0.02f}, .size = {0.34f, 0.3f, 0.13f}, .rounding = 0.03f, .colour = 0xF4F8FA, .gloss = 0.4f},
        {.position = {0, kBar, kBack}, .size = {kWide - 0.02f, 0.05f, 0.05f}, .rounding = 0.024f, .colour = Palette::kOrange,
         .gloss = 0.3f}};
    for (const float side : {-1.0f, 1.0f})
    {
        const float post = side * (kWide / 2 - 0.04f), wheel = side * (kWide / 2 - 0.08f);
        trolley.push_back(Pill({post, kTop, kBack + 0.05f}, {post, kBar, kBack}, 0.022f, Palette::kSteel));
        for (const float z : {0.13f - kLong / 2, kLong / 2 - 0.13f})
        {
            // The quarter turn lays the axle along x. The centre is half of 0.17 up, so that the
            // wheel touches the floor.
            trolley.push_back({.shape = Shape::Cylinder, .position = {wheel, 0.085f, z}, .size = {0.17f, 0.05f, 0.17f},
                               .rotation = Engine::FromEuler({0, 0, 90}), .colour = Palette::kDark});
            trolley.push_back({.position = {wheel, 0.18f, z}, .size = {0.09f, 0.05f, 0.09f}, .rounding = 0.01f, .colour = Palette::kSteel,
                               .gloss = 0.5f});
        }
    }
    constexpr int kCells = 4;
    for (int i = 0; i < kCells; ++i)
    {
        // The half rounds to the nearest cell: a charge of 0.6 gives 2.4 and lights two, 0.65
        // gives 2.6 and lights three. Up to an eighth, all stay grey.
        const bool isFull = float(i) + 0.5f < charge * kCells;
        trolley.push_back({.position = {-0.105f + 0.07f * float(i), 0.6f, kBack - 0.044f}, .size = {0.052f, 0.07f, 0.012f},
                           .rounding = 0.005f, .colour = isFull ? 0x6BE04F : 0x8A93A0, .glow = isFull ? 1.15f : 0.6f});
    }
    Engine::Tree tree = Thing("Trolley", std::move(trolley));
    // Just above the dark mat, whose top is at `kTop` + 0.008, so that boxes don't sink into it.
    tree->AddChild("Boxes")->SetLocalPosition({0, kTop + 0.012f, 0.02f});
    return tree;
}
}
