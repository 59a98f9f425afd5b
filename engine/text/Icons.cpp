/*
 * Keeps a table from icon names to functions that draw into a unit square. Icons made of pixels go
 * into the same table, wrapped in a function that finds the size in pixels from the context's
 * scale and copies the picture there. Slow ones are listed twice: in that table, where they are
 * painted at once, and in a second one, from which a caller can take the painter and run it
 * elsewhere. Finding a name gives a pointer into the table, or null.
 */
#include "engine/text/Icons.h"
#include "engine/core/Assert.h"
#include "engine/text/Pango.h"
#include <array>
#include <cmath>
#include <cstdint>
#include <map>
#include <vector>

namespace Engine
{
namespace
{
using Points = std::vector<std::pair<double, double>>;

/// Lines from point to point with round ends.
std::function<void(cairo_t*)> Strokes(uint32_t colour, double width, std::vector<Points> lines)
{
    // Captures by value, as the function is kept and called long after the arguments are gone.
    return [=](cairo_t* cr) {
        cairo_set_source_rgb(cr, (colour >> 16 & 255) / 255.0, (colour >> 8 & 255) / 255.0, (colour & 255) / 255.0);
        cairo_set_line_width(cr, width);
        cairo_set_line_cap(cr, CAIRO_LINE_CAP_ROUND);
        cairo_set_line_join(cr, CAIRO_LINE_JOIN_ROUND);
        for (const Points& line : lines)
        {
            // Without this, a line would be joined to the end of the one before. With no current
            // point, the first cairo_line_to only moves there.
            cairo_new_sub_path(cr);
            for (const auto& [x, y] : line) cairo_line_to(cr, x, y);
        }
        cairo_stroke(cr); };
}

/// An arrow that goes most of the way round, clockwise or back.
std::vector<Points> TurningArrow(bool clockwise)
{
    constexpr double kRadius = 0.32, kFrom = -0.35, kTo = 4.4, kHead = 0.26; // radians from the upper end, lengths
    const double side = clockwise ? 1 : -1;
    // Angle 0 is the top of the circle, (0.5, 0.2), as y grows downwards. Growing angles go
    // clockwise, and a `side` of -1 mirrors them.
    const auto at = [&](double angle) { return std::pair(0.5 + side * kRadius * std::sin(angle), 0.52 - kRadius * std::cos(angle)); };
    Points line;
    for (int i = 0; i <= 16; ++i) line.push_back(at(std::lerp(kFrom, kTo, i / 16.0)));
    const auto [x, y] = line.back();
    const double dx = -side * std::cos(kTo), dy = -std::sin(kTo); // back along the line
    // Turns the backward direction by `turn` radians and goes `kHead` along it from the tip. 0.7
    // and -0.7 give the two sides of the head, about 40 degrees off the line.
    const auto barb = [&](double turn) {
        return std::pair(x + kHead * (dx * std::cos(turn) - dy * std::sin(turn)), y + kHead * (dx * std::sin(turn) + dy * std::cos(turn))); };
    return {line, {barb(0.7), line.back(), barb(-0.7)}};
}

using Drawings = std::map<std::string, std::function<void(cairo_t*)>, std::less<>>;
std::map<std::string, std::function<Icons::Painter(int side)>, std::less<>> s_slowIcons;

// Built on the first call. Places in a map don't move, so a pointer from Find stays good while
// other icons are added.
Drawings& All()
{
    static Drawings drawings{
        {"arrow", Strokes(0xF5712C, 0.13, {{{0.14, 0.5}, {0.84, 0.5}}, {{0.58, 0.24}, {0.84, 0.5}, {0.58, 0.76}}})},
        {"cross", Strokes(0xFFFFFF, 0.2, {{{0.22, 0.22}, {0.78, 0.78}}, {{0.78, 0.22}, {0.22, 0.78}}})},
        {"tick", Strokes(0xFFFFFF, 0.2, {{{0.18, 0.52}, {0.42, 0.76}, {0.82, 0.28}}})},
        {"up", Strokes(0xF5712C, 0.15, {{{0.2, 0.48}, {0.5, 0.2}, {0.8, 0.48}}, {{0.2, 0.8}, {0.5, 0.52}, {0.8, 0.8}}})},
        {"upgrade", Strokes(0xFFFFFF, 0.2, {{{0.5, 0.82}, {0.5, 0.24}}, {{0.22, 0.48}, {0.5, 0.2}, {0.78, 0.48}}})},
        {"point", Strokes(0xFFFFFF, 0.3, {{{0.26, 0.34}, {0.74, 0.34}, {0.5, 0.62}, {0.26, 0.34}}})}, // the tip of a pin
        {"back", Strokes(0xF5712C, 0.13, {{{0.22, 0.4}, {0.6, 0.4}, {0.74, 0.45}, {0.8, 0.58}, {0.74, 0.71}, {0.6, 0.76}, {0.36, 0.76}},
                                          {{0.42, 0.2}, {0.22, 0.4}, {0.42, 0.6}}})},
        {"set down", Strokes(0xF5712C, 0.13,
                             {{{0.5, 0.14}, {0.5, 0.6}}, {{0.28, 0.4}, {0.5, 0.62}, {0.72, 0.4}}, {{0.18, 0.86}, {0.82, 0.86}}})},
        {"turn left", Strokes(0xF5712C, 0.12, TurningArrow(false))},
        {"turn right", Strokes(0xF5712C, 0.12, TurningArrow(true))},
        {"left", Strokes(0x4A2C1A, 0.16, {{{0.62, 0.2}, {0.34, 0.5}, {0.62, 0.8}}})},
        {"right", Strokes(0x4A2C1A, 0.16, {{{0.38, 0.2}, {0.66, 0.5}, {0.38, 0.8}}})},
        {"down", Strokes(0x9A7558, 0.16, {{{0.2, 0.38}, {0.5, 0.66}, {0.8, 0.38}}})}};
    return drawings;
}
}

// A name that is already there gets the new function, even one of the engine's.
void Icons::Add(std::string name, std::function<void(cairo_t*)> draw) { All()[std::move(name)] = std::move(draw); }

void Icons::PutPixels(cairo_t* cr, std::vector<uint8_t> pixels, int side)
{
    ENGINE_ASSERT(pixels.size() == size_t(side) * size_t(side) * 4, "an icon of {0} by {0} pixels has {1} bytes", side, pixels.size());
    for (size_t i = 0; i < pixels.size(); i += 4) std::swap(pixels[i], pixels[i + 2]); // cairo keeps blue first
    // The surface borrows the pixels without a copy, so they must outlive every use of it,
    // including as the source of `cr`.
    const Owned<cairo_surface_t> surface(cairo_image_surface_create_for_data(pixels.data(), CAIRO_FORMAT_ARGB32, side, side, side * 4));
    // One pixel of the picture to one of the target, from its upper left corner. The caller's
    // scale and position are gone afterwards.
    cairo_identity_matrix(cr);
    cairo_set_source_surface(cr, surface.get(), 0, 0);
    cairo_paint(cr);
    cairo_set_source_rgb(cr, 0, 0, 0); // lets go of the pixels
}

void Icons::AddPixels(std::string name, std::function<std::vector<uint8_t>(int side)> paint)
{
    Add(std::move(name), [paint = std::move(paint)](cairo_t* cr) {
        cairo_matrix_t matrix;
        cairo_get_matrix(cr, &matrix);
        // The horizontal scale is the side, as the icon is 1 wide: 47.6 gives 48. It is at least
        // 1, so that a tiny scale still asks for a pixel.
        const int side = std::max(1, int(std::lround(matrix.xx)));
        PutPixels(cr, paint(side), side);
    });
}

void Icons::AddSlowPixels(std::string name, std::function<Painter(int side)> prepare)
{
    // Whoever draws it through Find waits for both steps on the same thread. `name` is copied here
    // because the next line still needs it.
    AddPixels(name, [prepare](int side) { return prepare(side)(); });
    s_slowIcons[std::move(name)] = std::move(prepare);
}

const std::function<Icons::Painter(int side)>* Icons::FindSlow(std::string_view name)
{
    const auto found = s_slowIcons.find(name);
    return found == s_slowIcons.end() ? nullptr : &found->second;
}

const std::function<void(cairo_t*)>* Icons::Find(std::string_view name)
{
    const auto found = All().find(name);
    return found == All().end() ? nullptr : &found->second;
}

const std::string& Icons::Sprite(int index)
{
    static const std::array<std::string, 6> sprites{"⚡", "💵", "arrow", "grey:💵", "⭐", ""};
    // Anything outside 0 to 4, such as -1 or 7, takes the last entry.
    return sprites[index >= 0 && index < 5 ? size_t(index) : 5];
}
}
