/*
 * Paints the splash's backdrop from boxes on every draw, back to front: a wide glow, faint spots
 * of light, two ropes, then the awning over them. Positions follow the placed size, with y growing
 * upwards, so the picture fits any screen, while radii and rope spacing stay fixed.
 */
#include "game/kit/SplashPicture.h"
#include "engine/ui/DrawList.h"

namespace Marrowby
{
using Engine::Colour;
using Engine::Rect;

namespace
{
constexpr Colour kShade{0x7A3B10, 1};

// The corner radius is half the box's side, which turns the square into a circle.
void DrawGlow(Engine::DrawList& list, const glm::vec2& centre, float radius, const Colour& colour)
{
    list.Box({centre - radius, centre + radius}, colour, colour, radius, radius);
}

/// Striped cloth with a wavy edge, hanging from above the screen.
void DrawAwning(Engine::DrawList& list, const glm::vec2& size)
{
    constexpr float kStripe = 148, kHeight = 170, kValance = 66;
    constexpr Colour kRed[] = {0xE2502F, 0xFF7A3D}, kWhite[] = {0xFFE9CF, 0xFFFBF3};
    // A width of 1920 gives 12, made 13, so each stripe is about 147.7 wide. Even a width of 0
    // gives 1, so the division below is safe from zero.
    const int count = int(size.x / kStripe) | 1; // odd: both ends look alike
    const float width = size.x / float(count), edge = size.y - kHeight;
    // Stripes reach one stripe's width above the top, which keeps their upper round corners out of
    // sight; the lower ones form the wavy edge.
    const auto stripe = [&](int i, float drop) { return Rect{{width * float(i), edge - drop}, {width * float(i + 1), size.y + width}}; };
    // All shadows come before the first stripe, otherwise they would darken the neighbouring
    // cloth.
    for (int i = 0; i < count; ++i) list.Box(stripe(i, 26), kShade.WithAlpha(0.20f), kShade.WithAlpha(0.20f), width / 2, 26);
    for (int i = 0; i < count; ++i)
    {
        const Colour* cloth = i % 2 ? kWhite : kRed;
        list.Box(stripe(i, 0), cloth[0], cloth[1], width / 2);
    }
    // Where the cloth bends down
    list.Box({{0, edge + kValance}, {size.x, edge + kValance + 8}}, kShade.WithAlpha(0.16f), kShade.WithAlpha(0.04f), 0);
}
}

SplashPicture::SplashPicture()
    : Widget({.flow = Engine::Flow::Overlay, .width = Engine::kFill, .height = Engine::kFill}, Engine::Surface::Scene) {}

void SplashPicture::Draw(Engine::DrawList& list) const
{
    Widget::Draw(list);
    const glm::vec2& size = PlacedSize();
    DrawGlow(list, {size.x / 2, size.y * 0.55f}, 820, {0xFFFFFF, 0.55f});
    constexpr struct { float x, y, radius, alpha; } kSpots[] = {
        {0.08f, 0.55f, 120, 0.20f}, {0.17f, 0.30f, 70, 0.16f}, {0.29f, 0.68f, 46, 0.22f},
        {0.73f, 0.66f, 64, 0.20f}, {0.86f, 0.36f, 130, 0.16f}, {0.95f, 0.63f, 56, 0.22f}};
    for (const auto& spot : kSpots)
    {
        const glm::vec2 centre(spot.x * size.x, spot.y * size.y);
        const Colour light(0xFFFFFF, spot.alpha);
        list.Box({centre - spot.radius, centre + spot.radius}, light, light, spot.radius);
    }
    // The ropes run from the height at which the splash's layout centres the sign up to the top,
    // where the awning covers their ends.
    for (const float x : {-380.0f, 380.0f})
    {
        const glm::vec2 sign = size * 0.5f + glm::vec2(x, kSignHeight);
        list.Box({sign - glm::vec2(5, 0), {sign.x + 5, size.y}}, 0xB98050, 0x9A6238, 0);
    }
    DrawAwning(list, size);
}
}
