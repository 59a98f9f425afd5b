/*
 * Draws a picture, or the widget's surface when no picture is named, filled up to a given part.
 * Draw limits the fill to 0 to 1 and draws nothing at 0. For straight fills, Filled cuts the
 * rectangle down from the chosen side; a clockwise fill leaves it whole and hands the part on to
 * the draw list.
 */
#include "engine/ui/Image.h"
#include "engine/ui/DrawList.h"

namespace Engine
{
Image::Image(std::string picture, float size) : Widget({.width = size, .height = size}), _picture(std::move(picture)) {}

void Image::Draw(DrawList& list) const
{
    const Rect whole{{0, 0}, PlacedSize()};
    const float part = std::clamp(_fill, 0.f, 1.f);
    if (part <= 0) return;

    const bool before = list.state.grey;
    // An image in a grey widget stays grey whatever its own flag says, and the old state is put
    // back below for what is drawn next.
    list.state.grey |= _grey;
    if (_picture.empty()) DrawSurface(list, whole, part);
    else
    {
        const float side = std::min(whole.high.x, whole.high.y);
        // Centres the largest square: in 200 by 100 it has a side of 100 and starts at (50, 0).
        const glm::vec2 low = (whole.high - side) * 0.5f;
        list.Picture(_picture, {low, low + side}, _colour, Filled({{0, 0}, {1, 1}}, part), _from == FillFrom::Clockwise ? part : 1);
    }
    list.state.grey = before;
}

void Image::DrawSurface(DrawList& list, const Rect& whole, float part) const
{
    const SurfaceStyle& style = Theme::Of(Look());
    if (_from == FillFrom::Clockwise)
    {
        const Engine::Colour c = style.top;
        // A surface filled clockwise becomes a dial, whose ring is as wide as the style's radius.
        return list.Dial(whole, {c.r * _colour.r, c.g * _colour.g, c.b * _colour.b, c.a * _colour.a}, part, style.radius);
    }
    // A rounded bar stays round, so it begins as a dot.
    const glm::vec2 size = whole.Size();
    const float length = _from == FillFrom::Left || _from == FillFrom::Right ? size.x : size.y;
    const float dot = std::min({2 * style.radius, size.x, size.y});
    // With a length of 200 and a radius of 10 the dot is 20 long. A part of 0.05 would give 10, so
    // 0.1 is drawn instead.
    list.Surface(Filled(whole, part * length <= dot ? dot / length : part), style, _colour);
}

Rect Image::Filled(Rect whole, float part) const
{
    const glm::vec2 size = whole.Size() * part;
    switch (_from)
    {
    case FillFrom::Left: whole.high.x = whole.low.x + size.x; break;
    case FillFrom::Right: whole.low.x = whole.high.x - size.x; break;
    case FillFrom::Bottom: whole.high.y = whole.low.y + size.y; break;
    case FillFrom::Top: whole.low.y = whole.high.y - size.y; break;
    case FillFrom::Clockwise: break;
    }
    return whole;
}
}
