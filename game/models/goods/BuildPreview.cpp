#include "game/models/goods/BuildPreview.h"
#include "engine/ui/Theme.h"

namespace Marrowby
{
using Engine::Theme::kGuide;

namespace
{
constexpr float kMarkMargin = 0.06f;

bool IsOfHeld(GroundMark mark) { return mark == GroundMark::Fits || mark == GroundMark::Blocked; }

/// A flat piece of a mark. Those of the held fixture lie above those of the others.
Solid MarkPlate(GroundMark mark, const glm::vec3& at, const glm::vec2& area, float opacity, float yaw = 0)
{
    const bool isHeld = IsOfHeld(mark);
    const Colour ink = mark == GroundMark::Fits ? 0x3FCB2A : mark == GroundMark::Taken ? 0xFFFFFF : 0xF0392E;
    return {.position = at + glm::vec3(0, isHeld ? 0.008f : 0.0f, 0), .size = {area.x, 0.006f, area.y},
            .rotation = Engine::FromEuler({0, yaw, 0}), .rounding = 0, .colour = ink.WithAlpha(isHeld ? opacity : opacity * 0.7f),
            .gloss = 0, .glow = 1.1f};
}

Solids MarkFrame(const glm::vec2& half, GroundMark mark)
{
    constexpr float kLine = 0.055f;
    Solids frame;
    for (const float side : {-1.0f, 1.0f})
    {
        frame.push_back(MarkPlate(mark, {0, 0.02f, side * half.y}, {half.x * 2 + kLine, kLine}, 0.95f));
        frame.push_back(MarkPlate(mark, {side * half.x, 0.02f, 0}, {kLine, half.y * 2 - kLine}, 0.95f));
    }
    return frame;
}

/// In front of the side that faces -z.
Solids CustomersStrip(const glm::vec2& half, GroundMark mark)
{
    constexpr float kLine = 0.04f, kDash = 0.12f, kStand = 0.7f;
    Solids strip;
    for (const float side : {-1.0f, 1.0f})
        for (float z = kDash; z < kStand; z += 2 * kDash)
            strip.push_back(MarkPlate(mark, {side * half.x, 0.02f, -half.y - z}, {kLine, kDash}, 0.8f));
    for (float x = -half.x + kDash / 2; x < half.x; x += 2 * kDash)
        strip.push_back(MarkPlate(mark, {x, 0.02f, -half.y - kStand}, {kDash, kLine}, 0.8f));
    if (!IsOfHeld(mark)) return strip;
    strip.push_back(MarkPlate(mark, {0, 0.012f, -half.y - kStand / 2}, {half.x * 2, kStand}, 0.28f));
    for (const float side : {-1.0f, 1.0f}) // an arrow that shows which way it faces
        strip.push_back(MarkPlate(mark, {side * 0.1f, 0.022f, -half.y - 0.36f}, {0.33f, 0.085f}, 0.95f, side * -40));
    return strip;
}
}

Solids GroundMarking(const glm::vec2& size, GroundMark mark, const std::vector<float>& fronts)
{
    const glm::vec2 half = size * 0.5f + kMarkMargin;
    Solids ground = MarkFrame(half, mark);
    if (IsOfHeld(mark)) ground.push_back(MarkPlate(mark, {0, 0.012f, 0}, half * 2.0f, 0.28f));
    for (const float yaw : fronts)
    {
        const bool isAcross = std::lround(yaw / 90) % 2 != 0;
        Append(ground, CustomersStrip(isAcross ? glm::vec2(half.y, half.x) : half, mark), {}, yaw);
    }
    return ground;
}

Solids WallMarking(const glm::vec2& size, GroundMark mark)
{
    Solids frame;
    Append(frame, MarkFrame(size * 0.5f + kMarkMargin, mark), {}, Engine::FromEuler({-90, 0, 0}));
    return frame;
}

Solids FreePlaces(const ShelfRoom& shelf, std::span<const glm::vec3> places)
{
    // A green edge shows which shelf it is: with four above each other, the eye would have to count.
    // On the far rim it is seen from both sides, so there it lies within the price tag.
    const bool isOnFarRim = shelf.edge.z < 0;
    const float out = isOnFarRim ? kTagOut : 0, thickness = isOnFarRim ? 0.004f : 0.008f;
    Solids marks{Glowing(Block(shelf.edge + glm::vec3(0, 0, out), {shelf.width + 0.02f, 0.08f, thickness}, thickness / 3, kGuide), 1.1f)};
    for (const glm::vec3& place : places)
        if (place.y == places[0].y) // the next layer's would hang in the air
            marks.push_back({.shape = Shape::Cylinder, .position = place + glm::vec3(0, 0.004f, 0), .size = {0.1f, 0.006f, 0.1f},
                             .colour = kGuide.WithAlpha(place == places[0] ? 0.9f : 0.55f), .glow = 1.1f});
    return marks;
}

Solids NextUnit(Solids unit, const glm::vec3& place)
{
    for (Solid& solid : unit)
    {
        solid.position += place;
        solid.colour = Mix(solid.colour, kGuide, 0.25f).WithAlpha(0.5f);
    }
    return unit;
}
}
