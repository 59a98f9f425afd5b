/*
 * Turns surfaces, pictures, dials and text into one ordered list of quads in pixels. Each drawing
 * call places its rectangle through `state`, packs its colours with the state's alpha and grey,
 * and ends in Add, which groups neighbouring quads of equal paint and clip into runs. Whoever
 * draws a widget must therefore set `state` first, and CutOff affects just what is added after it.
 * Text and pictures also ask the shared TextCache for their places in the atlases.
 */
#include "engine/ui/DrawList.h"
#include "engine/text/TextCache.h"
#include "engine/visual/Screen.h"
#include <algorithm>
#include <cmath>

namespace Engine
{
namespace
{
glm::vec4 Source(const AtlasRect& rect) { return {rect.x, rect.y, rect.width, rect.height}; }
}

DrawList::DrawList(TextCache& texts, int width, int height) : _texts(texts), _width(width), _height(height), _unit(Screen::PixelsPerUnit())
{
    // Canvas units count upwards and pixels downwards, hence the negative y. With 2 pixels to a
    // unit and a height of 1000, the point (10, 20) lands on pixel (20, 960).
    state.turn = glm::mat2(_unit, 0, 0, -_unit);
    state.origin = {0, height};
    state.clip = {0, 0, width, height};
}

void DrawList::Add(Paint paint, const Quad& quad)
{
    Clip clip = state.clip;
    // A quad clear of the fading edges goes without the fade, so one list can split into several
    // runs with different clips.
    if (!IsFading(paint, quad)) clip.fade = glm::vec4(0);
    // Only the last run may grow: joining an earlier one would change the order of drawing, and a
    // run's quads must lie side by side in _quads.
    if (_runs.empty() || _runs.back().paint != paint || _runs.back().clip != clip) _runs.push_back({paint, int(_quads.size()), 0, clip});
    ++_runs.back().count;
    _quads.push_back(quad);
}

/// Most of a long list lies clear of the edges at which it fades out.
bool DrawList::IsFading(Paint paint, const Quad& quad) const
{
    const Clip& clip = state.clip;
    if (clip.fade == glm::vec4(0)) return false;
    const bool isShape = paint == Paint::Solid || paint == Paint::Shape;
    const glm::vec2 from = isShape ? glm::vec2(quad.source) : glm::vec2(0);
    const glm::vec2 to = isShape ? glm::vec2(quad.source.z, quad.source.w) : glm::vec2(1);
    const glm::vec2 a = quad.corner + quad.across * from.x + quad.down * from.y, b = quad.corner + quad.across * to.x + quad.down * to.y;
    // The corners are compared along the axes, which means nothing for a turned quad, so that one
    // counts as fading whenever there is a fade.
    return !IsUpright() || a.x < float(clip.left) + clip.fade.x || a.y < float(clip.top) + clip.fade.y ||
           b.x > float(clip.right) - clip.fade.z || b.y > float(clip.bottom) - clip.fade.w;
}

DrawList::Quad DrawList::Place(const Rect& place) const
{
    Quad quad{};
    quad.corner = state.origin + state.turn * glm::vec2(place.low.x, place.high.y);
    quad.across = state.turn[0] * (place.high.x - place.low.x);
    quad.down = state.turn[1] * (place.low.y - place.high.y);
    if (IsStill())
    {
        // Both corners are rounded, not the size, so that neighbours sharing an edge still meet.
        // From 10.4 to 20.6 becomes 10 to 21, and a neighbour that starts at 20.6 starts at 21
        // too.
        const glm::vec2 far = glm::round(quad.corner + quad.across + quad.down);
        quad.corner = glm::round(quad.corner);
        quad.across.x = far.x - quad.corner.x;
        quad.down.y = far.y - quad.corner.y;
    }
    quad.size = {glm::length(quad.across), glm::length(quad.down)};
    return quad;
}

// Grey squeezes the brightness into 0.25 to 0.85: black becomes 0.25 and white 0.85. Pictures pass
// false for mayGrey, because their quad carries the grey in `extra` instead.
uint32_t DrawList::Pack(const Colour& c, bool mayGrey) const
{
    const auto byte = [](float part) { return uint32_t(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); };
    float r = c.r, g = c.g, b = c.b;
    if (state.grey && mayGrey)
    {
        const float light = 0.3f * r + 0.6f * g + 0.1f * b;
        r = g = b = 0.25f + 0.6f * light; // and paler
    }
    return byte(r) | byte(g) << 8 | byte(b) << 16 | byte(c.a * state.alpha) << 24;
}

void DrawList::AddShape(Quad quad, float radius, float soft, const Rect* covered)
{
    quad.radius = radius;
    quad.extra = soft;
    // A shadow fades out beyond its edge, every other edge within half a pixel.
    const glm::vec2 reach = std::max(soft, 1.f) / glm::max(quad.size, glm::vec2(1e-3f));
    // In shares of the quad's size, so it may go beyond 0 and 1. A shadow 100 pixels wide that
    // fades over 20 runs from -0.2 to 1.2.
    const glm::vec2 from = -reach, to = 1.f + reach;
    const auto add = [&](const glm::vec2& a, const glm::vec2& b) {
        quad.source = {a, b};
        Add(Paint::Shape, quad); };
    if (!covered) return add(from, to);
    // The clamp keeps a hole that reaches past the shape from turning a strip inside out.
    const glm::vec2 low = glm::clamp(covered->low, from, to), high = glm::clamp(covered->high, from, to); // four strips around it
    // The upper and lower strips take the full width and the side ones just the height between.
    // They must not overlap, or something transparent would be drawn twice there.
    add(from, {to.x, low.y});
    add({from.x, low.y}, {low.x, high.y});
    add({high.x, low.y}, {to.x, high.y});
    add({from.x, high.y}, to);
}

/// A place within another, in shares of its size from the upper left corner.
Rect DrawList::PartOf(const Rect& place, const Rect& part) const
{
    const glm::vec2 size = place.Size();
    // The y axis turns over here. In a place from 0 to 100, a part from 20 to 90 becomes 0.1 to
    // 0.8. The place must not be empty, since its size divides.
    return {{(part.low.x - place.low.x) / size.x, (place.high.y - part.high.y) / size.y},
            {(part.high.x - place.low.x) / size.x, (place.high.y - part.low.y) / size.y}};
}

void DrawList::Box(const Rect& place, const Colour& top, const Colour& bottom, float radius, float soft, const Rect* covered)
{
    const glm::vec2 size = place.Size();
    if ((top.a <= 0 && bottom.a <= 0) || size.x <= 0 || size.y <= 0) return;
    Quad quad = Place(place);
    quad.top = Pack(top);
    quad.bottom = Pack(bottom);
    const float scale = glm::length(state.turn[0]);
    const Rect part = covered ? PartOf(place, *covered) : Rect();
    // The radius stops at half the shorter side, which makes a pill or a disc. It and the softness
    // become pixels here, including any scaling of the widget.
    AddShape(quad, std::min(radius, std::min(size.x, size.y) / 2) * scale, soft * scale, covered ? &part : nullptr);
}

void DrawList::Surface(const Rect& place, const SurfaceStyle& s, const Colour& tint)
{
    const auto tinted = [&](const Colour& c) { return Colour(c.r * tint.r, c.g * tint.g, c.b * tint.b, c.a * tint.a); };
    const glm::vec2 edge(s.edgeWidth);
    const Rect face{{place.low.x, place.low.y + s.lipHeight}, place.high}, inner{face.low + edge, face.high - edge};

    // What certainly lies below the face, whose corners are round. A face that one can see through, or that fades out at the
    // edge of a list, hides nothing.
    const float radius = std::min(s.radius, std::min(face.Size().x, face.Size().y) / 2);
    // At its middle a round corner cuts in by about 0.29 of the radius from both sides, so 0.3 and
    // one more unit clear it. A radius of 20 gives an inset of 7.
    const glm::vec2 corner(0.3f * radius + 1);
    const Rect hidden{inner.low + corner, inner.high - corner};
    Quad whole = Place(place);
    // IsFading reads the source of a shape as the part to draw, so it has to be set before the
    // question below.
    whole.source = {0, 0, 1, 1};
    const bool isOpaque = std::min({s.top.a, s.bottom.a, tint.a, state.alpha}) >= 1 && !IsFading(Paint::Shape, whole);
    const bool isSolid = isOpaque && hidden.Size().x > 0 && hidden.Size().y > 0;
    const Rect* covered = isSolid ? &hidden : nullptr;

    if (s.shadow.a > 0)
    {
        const glm::vec2 inset(s.blur * 0.3f); // the fading edge lies half outside
        const glm::vec2 drop(0, s.drop);
        const Rect below{place.low + inset - drop - glm::vec2(0, s.lipHeight), place.high - inset - drop};
        Box(below, tinted(s.shadow), tinted(s.shadow), s.radius, std::max(s.blur, 2.f), covered);
    }
    // From here on each box lies over the one before: the lip shows below the face, and the edge
    // around the inner part. All of them leave out the same hidden rectangle.
    if (s.lipHeight > 0) Box(place, tinted(s.lip), tinted(s.lip), s.radius, 0, covered);
    if (s.edgeWidth > 0) Box(face, tinted(s.edge), tinted(s.edge), s.radius, 0, covered);
    Box(inner, tinted(s.top), tinted(s.bottom), s.radius - s.edgeWidth, 0, covered);
    if (!isSolid) return;
    // Without a corner or an edge there is nothing to work out for each pixel.
    Quad core = Place(inner);
    const Rect part = PartOf(inner, hidden);
    // Fills the hole that the boxes above left. The quad keeps the sides of the whole inner face
    // and names the hole as its part, just as AddShape does.
    core.source = {part.low, part.high};
    core.top = Pack(tinted(s.top));
    core.bottom = Pack(tinted(s.bottom));
    Add(Paint::Solid, core);
}

void DrawList::Dial(const Rect& place, const Colour& colour, float part, float ringWidth)
{
    if (part <= 0) return;
    Quad quad = Place(place);
    quad.top = quad.bottom = Pack(colour);
    quad.source = {0, 0, 1, 1};
    quad.radius = ringWidth * glm::length(state.turn[0]);
    quad.extra = std::min(part, 1.f);
    Add(Paint::Dial, quad);
}

void DrawList::AddPicture(Quad& quad, const AtlasRect& source, const Colour& tint, const Rect& shown)
{
    if (!source.width) return;
    const glm::vec4 whole = Source(source);
    const glm::vec2 size = shown.Size() * glm::vec2(whole.z, whole.w);
    // `shown` counts from the bottom and the atlas from the top. For the lower half of a picture
    // 64 high, 1 - 0.5 starts the source 32 pixels down.
    quad.source = {whole.x + shown.low.x * whole.z, whole.y + (1 - shown.high.y) * whole.w, size};
    quad.top = quad.bottom = Pack(tint, false);
    quad.extra = state.grey;
    Add(Paint::Picture, quad);
}

void DrawList::Picture(const std::string& picture, const Rect& place, const Colour& tint, const Rect& shown, float turned)
{
    const glm::vec2 size = place.Size();
    // The place shrinks along with the source, so a partly shown picture is cropped and not
    // squeezed.
    Quad quad = Place({place.low + shown.low * size, place.low + shown.high * size});
    quad.radius = turned;
    // The icon's size comes from _unit and not from state.turn, so a widget that shrinks while
    // pressed keeps asking for the same one.
    AddPicture(quad, _texts.Icon(picture, int(std::lround(std::max(size.x, size.y) * _unit))), tint, shown);
}

DrawList::TextPlane DrawList::PlaneOf(const glm::vec2& place) const
{
    // Shaped text is in pixels already, y down, so the unit and the flip are taken out again. For
    // a widget at its plain size this leaves no turn at all, and the rounded origin puts glyphs on
    // whole pixels.
    const glm::mat2 turn{state.turn[0] / _unit, -state.turn[1] / _unit};
    const glm::vec2 origin = state.origin + state.turn * place;
    return {turn, IsStill() ? glm::round(origin) : origin};
}

DrawList::Quad DrawList::TextPlane::Place(float x, float y, float width, float height) const
{
    Quad quad{};
    quad.corner = origin + turn * glm::vec2(x, y);
    quad.across = turn[0] * width;
    quad.down = turn[1] * height;
    quad.size = {glm::length(quad.across), glm::length(quad.down)};
    return quad;
}

void DrawList::AddGlyph(const TextPlane& plane, const ShapedText::Place& p, uint32_t colour)
{
    if (!p.rect.width) return;
    Quad quad = plane.Place(p.x, p.y, p.rect.width, p.rect.height);
    quad.source = Source(p.rect);
    quad.top = quad.bottom = colour;
    Add(Paint::Glyph, quad);
}

void DrawList::Print(const ShapedText& text, const glm::vec2& place, const Colour& colour)
{
    const TextPlane plane = PlaneOf(place);
    const uint32_t own = Pack(colour);
    // Zero means that the glyph has no colour of its own. A marked one gives just its lower 24
    // bits and fades with the alpha of the text.
    const auto colourOf = [&](uint32_t marked) { return marked ? Pack(Colour(marked & 0xFFFFFF, colour.a)) : own; };

    const auto& places = _texts.Places(text);
    // The places come in the order of the glyphs, and the colour is looked up by the same index.
    for (size_t i = 0; i < places.size(); ++i) AddGlyph(plane, places[i], colourOf(text.glyphs[i].colour));
    for (const ShapedText::Line& l : text.lines)
    {
        Quad quad = plane.Place(l.x, l.y, l.width, l.height);
        quad.top = quad.bottom = colourOf(l.colour);
        AddShape(quad, 0, 0, nullptr);
    }
    for (const ShapedText::Icon& icon : text.icons)
    {
        const int pixels = int(std::lround(icon.size));
        Quad quad = plane.Place(std::round(icon.x), std::round(icon.y), float(pixels), float(pixels));
        // For a picture this is the part of a whole turn to draw. Place leaves it at 0, so it must
        // be set.
        quad.radius = 1;
        AddPicture(quad, _texts.Icon(icon.picture, pixels), Colour(0xFFFFFF, colour.a));
    }
}

void DrawList::PrintShade(const ShapedText& text, const glm::vec2& place, const Colour& colour, float outline)
{
    const TextPlane plane = PlaneOf(place);
    const uint32_t packed = Pack(colour);
    for (const ShapedText::Place& p : _texts.Places(text, int(std::lround(outline * _unit)))) AddGlyph(plane, p, packed);
}

void DrawList::CutOff(const Rect& place, const glm::vec4& fade)
{
    const glm::vec2 a = state.origin + state.turn * place.low, b = state.origin + state.turn * place.high;
    // The flip of y swaps upper and lower, so the corners are sorted before they are used.
    const glm::vec2 low = glm::round(glm::min(a, b)), high = glm::round(glm::max(a, b));
    Clip& clip = state.clip;
    clip.left = std::max(clip.left, int(low.x));
    clip.top = std::max(clip.top, int(low.y));
    // A clip can only get smaller. If nothing is left, it becomes empty and not negative: a clip
    // from 0 to 100 cut to 150 to 200 ends as 150 to 150.
    clip.right = std::max(clip.left, std::min(clip.right, int(high.x)));
    clip.bottom = std::max(clip.top, std::min(clip.bottom, int(high.y)));
    // Replaces the fade of an outer cut, where the rectangle is intersected with it.
    clip.fade = fade * glm::length(state.turn[0]);
}

bool DrawList::IsSeen(const Rect& place) const
{
    // Two corners do not bound a turned rectangle, so it counts as seen.
    if (!IsUpright()) return true;
    const glm::vec2 a = state.origin + state.turn * place.low, b = state.origin + state.turn * place.high;
    const glm::vec2 low = glm::min(a, b), high = glm::max(a, b);
    const Clip& clip = state.clip;
    return high.x > float(clip.left) && low.x < float(clip.right) && high.y > float(clip.top) && low.y < float(clip.bottom);
}
}
