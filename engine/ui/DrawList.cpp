#include "engine/ui/DrawList.h"
#include "engine/text/TextCache.h"
#include <algorithm>
#include <cmath>

namespace Engine
{
namespace
{
glm::vec4 Source(const AtlasRect& rect) { return {rect.x, rect.y, rect.width, rect.height}; }
}

DrawList::DrawList(TextCache& texts, int width, int height) : _texts(texts), _width(width), _height(height), _unit(float(height) / 1080)
{
    state.turn = glm::mat2(_unit, 0, 0, -_unit);
    state.origin = {0, height};
    state.clip = {0, 0, width, height};
}

void DrawList::Add(Paint paint, const Quad& quad)
{
    if (_runs.empty() || _runs.back().paint != paint || _runs.back().clip != state.clip) _runs.push_back({paint, int(_quads.size()), 0, state.clip});
    ++_runs.back().count;
    _quads.push_back(quad);
}

DrawList::Quad DrawList::Place(const Rect& place) const
{
    Quad quad{};
    quad.corner = state.origin + state.turn * glm::vec2(place.low.x, place.high.y);
    quad.across = state.turn[0] * (place.high.x - place.low.x);
    quad.down = state.turn[1] * (place.low.y - place.high.y);
    if (IsStill())
    {
        const glm::vec2 far = glm::round(quad.corner + quad.across + quad.down);
        quad.corner = glm::round(quad.corner);
        quad.across.x = far.x - quad.corner.x;
        quad.down.y = far.y - quad.corner.y;
    }
    quad.size = {glm::length(quad.across), glm::length(quad.down)};
    return quad;
}

uint32_t DrawList::Pack(const Colour& c, bool mayGrey) const
{
    const auto byte = [](float part) { return uint32_t(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); };
    float r = c.r, g = c.g, b = c.b;
    if (state.grey && mayGrey)
    {
        const float light = 0.3f * r + 0.6f * g + 0.1f * b;
        r = g = b = 0.25f + 0.6f * light; // paler, too
    }
    return byte(r) | byte(g) << 8 | byte(b) << 16 | byte(c.a * state.alpha) << 24;
}

void DrawList::Box(const Rect& place, const Colour& top, const Colour& bottom, float radius, float soft)
{
    if (top.a <= 0 && bottom.a <= 0) return;
    const glm::vec2 size = place.Size();
    if (size.x <= 0 || size.y <= 0) return;
    Quad quad = Place(place);
    const float scale = glm::length(state.turn[0]);
    quad.top = Pack(top);
    quad.bottom = Pack(bottom);
    quad.radius = std::min(radius, std::min(size.x, size.y) / 2) * scale;
    quad.extra = soft * scale;
    Add(Paint::Shape, quad);
}

void DrawList::Surface(const Rect& place, const SurfaceStyle& s, const Colour& tint)
{
    const auto tinted = [&](const Colour& c) { return Colour(c.r * tint.r, c.g * tint.g, c.b * tint.b, c.a * tint.a); };
    const Rect face{{place.low.x, place.low.y + s.lipHeight}, place.high};
    if (s.shadow.a > 0)
    {
        const glm::vec2 inset(s.blur * 0.3f); // the fading edge lies half outside
        const glm::vec2 drop(0, s.drop);
        Box({place.low + inset - drop - glm::vec2(0, s.lipHeight), place.high - inset - drop}, tinted(s.shadow), tinted(s.shadow), s.radius, std::max(s.blur, 2.f));
    }
    if (s.lipHeight > 0) Box(place, tinted(s.lip), tinted(s.lip), s.radius);
    if (s.edgeWidth > 0) Box(face, tinted(s.edge), tinted(s.edge), s.radius);
    const glm::vec2 edge(s.edgeWidth);
    Box({face.low + edge, face.high - edge}, tinted(s.top), tinted(s.bottom), s.radius - s.edgeWidth);
}

void DrawList::Dial(const Rect& place, const Colour& colour, float part, float ringWidth)
{
    if (part <= 0) return;
    Quad quad = Place(place);
    quad.top = quad.bottom = Pack(colour);
    quad.radius = ringWidth * glm::length(state.turn[0]);
    quad.extra = std::min(part, 1.f);
    Add(Paint::Dial, quad);
}

void DrawList::AddPicture(Quad& quad, const AtlasRect& source, const Colour& tint, const Rect& shown)
{
    if (!source.width) return;
    const glm::vec4 whole = Source(source);
    quad.source = {whole.x + shown.low.x * whole.z, whole.y + (1 - shown.high.y) * whole.w, shown.Size().x * whole.z, shown.Size().y * whole.w};
    quad.top = quad.bottom = Pack(tint, false);
    quad.extra = state.grey;
    Add(Paint::Picture, quad);
}

void DrawList::Picture(const std::string& picture, const Rect& place, const Colour& tint, const Rect& shown, float turned)
{
    const glm::vec2 size = place.Size();
    Quad quad = Place({place.low + shown.low * size, place.low + shown.high * size});
    quad.radius = turned;
    AddPicture(quad, _texts.Icon(picture, int(std::lround(std::max(size.x, size.y) * _unit))), tint, shown);
}

DrawList::TextPlane DrawList::PlaneOf(const glm::vec2& place) const
{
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
    const auto colourOf = [&](uint32_t marked) { return marked ? Pack(Colour(marked & 0xFFFFFF, colour.a)) : own; };

    const auto& places = _texts.Places(text);
    for (size_t i = 0; i < places.size(); ++i) AddGlyph(plane, places[i], colourOf(text.glyphs[i].colour));
    for (const ShapedText::Line& l : text.lines)
    {
        Quad quad = plane.Place(l.x, l.y, l.width, l.height);
        quad.top = quad.bottom = colourOf(l.colour);
        Add(Paint::Shape, quad);
    }
    for (const ShapedText::Icon& icon : text.icons)
    {
        const int pixels = int(std::lround(icon.size));
        Quad quad = plane.Place(std::round(icon.x), std::round(icon.y), float(pixels), float(pixels));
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
    const glm::vec2 low = glm::round(glm::min(a, b)), high = glm::round(glm::max(a, b));
    Clip& clip = state.clip;
    clip.left = std::max(clip.left, int(low.x));
    clip.top = std::max(clip.top, int(low.y));
    clip.right = std::max(clip.left, std::min(clip.right, int(high.x)));
    clip.bottom = std::max(clip.top, std::min(clip.bottom, int(high.y)));
    clip.fade = fade * glm::length(state.turn[0]);
}

bool DrawList::IsSeen(const Rect& place) const
{
    if (!IsUpright()) return true;
    const glm::vec2 a = state.origin + state.turn * place.low, b = state.origin + state.turn * place.high;
    const glm::vec2 low = glm::min(a, b), high = glm::max(a, b);
    return high.x > float(state.clip.left) && low.x < float(state.clip.right) && high.y > float(state.clip.top) && low.y < float(state.clip.bottom);
}
}
