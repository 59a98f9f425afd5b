/*
 * Makes the see-through marks that guide the player: the outline of a fixture on the ground, the
 * free places on a shelf and a ghost of the next unit. Each function only returns solids, in the
 * space of the fixture or shelf that they belong to, and keeps no state.
 */
#include "game/store_world/models/BuildPreview.h"
#include "engine/ui/Theme.h"

namespace Marrowby
{
using Engine::Theme::kGuide;

Solids GroundMarking(const glm::vec2& size, GroundMark mark)
{
    constexpr float kMargin = 0.08f, kLine = 0.055f, kThinLine = 0.04f, kDash = 0.12f;
    constexpr float kStand = 0.7f; // metres that customers need before it
    const bool isHeld = mark != GroundMark::Taken;
    const Colour ink = mark == GroundMark::Fits ? 0x3FCB2A : mark == GroundMark::Blocked ? 0xF0392E : 0xFFFFFF;
    // A fixture of 1.2 x 0.5 gives half = {0.68, 0.33}; all lines below are laid out from it.
    const glm::vec2 half = size * 0.5f + kMargin;
    Solids ground;
    const auto plate = [&](const glm::vec3& at, const glm::vec2& area, float opacity, float yaw = 0) {
        ground.push_back({.position = at + glm::vec3(0, isHeld ? 0.008f : 0.0f, 0), .size = {area.x, 0.006f, area.y},
                          .rotation = Engine::FromEuler({0, yaw, 0}), .rounding = 0,
                          .colour = ink.WithAlpha(isHeld ? opacity : opacity * 0.7f), .gloss = 0, .glow = 1.1f}); };
    // The tint reaches from the back line to the end of the customers' strip: with half.y = 0.33
    // it is 1.36 long around z = -0.35, thus from -1.03 to 0.33.
    if (isHeld) plate({0, 0.012f, -kStand / 2}, {half.x * 2, half.y * 2 + kStand}, 0.28f);
    for (const float side : {-1.0f, 1.0f})
    {
        plate({0, 0.02f, side * half.y}, {half.x * 2 + kLine, kLine}, 0.95f);
        // Shorter by one line's width, so it ends where the cross lines begin; see-through plates
        // that overlap would show darker corners.
        plate({side * half.x, 0.02f, 0}, {kLine, half.y * 2 - kLine}, 0.95f);
        // Dashes stand at 0.12, 0.36 and 0.60 before the outline; the next, at 0.84, would lie
        // beyond the strip.
        for (float z = kDash; z < kStand; z += 2 * kDash) plate({side * half.x, 0.02f, -half.y - z}, {kThinLine, kDash}, 0.8f);
    }
    for (float x = -half.x + kDash / 2; x < half.x; x += 2 * kDash) plate({x, 0.02f, -half.y - kStand}, {kDash, kThinLine}, 0.8f);
    if (isHeld) // an arrow: this way it looks
        for (const float side : {-1.0f, 1.0f}) plate({side * 0.1f, 0.022f, -half.y - 0.36f}, {0.33f, 0.085f}, 0.95f, side * -40);
    return ground;
}

Solids FreePlaces(const ShelfRoom& shelf, const std::vector<glm::vec3>& places, size_t taken)
{
    // The shelf's edge in green says which one it is: of four above each other, the eye would have to count.
    Solids marks{{.position = {0, -0.012f, shelf.depth / 2 + 0.052f}, .size = {shelf.width + 0.02f, 0.08f, 0.012f}, .rounding = 0.005f,
                  .colour = kGuide, .glow = 1.1f}};
    // Places fill in order, so the first `taken` ones are skipped and the next one shines
    // brighter. On a full shelf only the edge remains.
    for (size_t i = taken; i < places.size(); ++i)
        marks.push_back({.shape = Shape::Cylinder, .position = places[i] + glm::vec3(0, 0.004f, 0), .size = {0.1f, 0.006f, 0.1f},
                         .colour = kGuide.WithAlpha(i == taken ? 0.9f : 0.45f), .glow = 1.1f});
    return marks;
}

Solids NextUnit(Solids unit, const glm::vec3& place)
{
    // `unit` is a copy, so the caller's model keeps its place and colours.
    for (Solid& solid : unit)
    {
        solid.position += place;
        solid.colour = Mix(solid.colour, kGuide, 0.25f).WithAlpha(0.5f);
    }
    return unit;
}
}
