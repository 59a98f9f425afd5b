#include "engine/text/Icons.h"
#include <array>
#include <cstdint>
#include <map>
#include <pango/pangocairo.h>
#include <vector>

namespace Engine
{
namespace
{
using Points = std::vector<std::pair<double, double>>;

/// Lines from point to point with round ends.
std::function<void(cairo_t*)> Strokes(uint32_t colour, double width, std::vector<Points> lines)
{
    return [=](cairo_t* cr) {
        cairo_set_source_rgb(cr, (colour >> 16 & 255) / 255.0, (colour >> 8 & 255) / 255.0, (colour & 255) / 255.0);
        cairo_set_line_width(cr, width);
        cairo_set_line_cap(cr, CAIRO_LINE_CAP_ROUND);
        cairo_set_line_join(cr, CAIRO_LINE_JOIN_ROUND);
        for (const Points& line : lines)
        {
            cairo_new_sub_path(cr);
            for (const auto& [x, y] : line) cairo_line_to(cr, x, y);
        }
        cairo_stroke(cr); };
}

using Drawings = std::map<std::string, std::function<void(cairo_t*)>, std::less<>>;
Drawings& All()
{
    static Drawings drawings{
        {"arrow", Strokes(0xF5712C, 0.13, {{{0.14, 0.5}, {0.84, 0.5}}, {{0.58, 0.24}, {0.84, 0.5}, {0.58, 0.76}}})},
        {"cross", Strokes(0xFFFFFF, 0.2, {{{0.22, 0.22}, {0.78, 0.78}}, {{0.78, 0.22}, {0.22, 0.78}}})},
        {"tick", Strokes(0xFFFFFF, 0.2, {{{0.18, 0.52}, {0.42, 0.76}, {0.82, 0.28}}})},
        {"up", Strokes(0xF5712C, 0.15, {{{0.2, 0.48}, {0.5, 0.2}, {0.8, 0.48}}, {{0.2, 0.8}, {0.5, 0.52}, {0.8, 0.8}}})},
        {"left", Strokes(0x4A2C1A, 0.16, {{{0.62, 0.2}, {0.34, 0.5}, {0.62, 0.8}}})},
        {"right", Strokes(0x4A2C1A, 0.16, {{{0.38, 0.2}, {0.66, 0.5}, {0.38, 0.8}}})},
        {"down", Strokes(0x9A7558, 0.16, {{{0.2, 0.38}, {0.5, 0.66}, {0.8, 0.38}}})}};
    return drawings;
}
}

void Icons::Add(std::string name, std::function<void(cairo_t*)> draw) { All()[std::move(name)] = std::move(draw); }

const std::function<void(cairo_t*)>* Icons::Find(std::string_view name)
{
    const auto found = All().find(name);
    return found == All().end() ? nullptr : &found->second;
}

const std::string& Icons::Sprite(int index)
{
    static const std::array<std::string, 6> sprites{"⚡", "💵", "arrow", "grey:💵", "⭐", ""};
    return sprites[index >= 0 && index < 5 ? size_t(index) : 5];
}
}
