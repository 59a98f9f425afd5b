#include "engine/text/Icons.h"
#include <array>
#include <map>
#include <pango/pangocairo.h>

namespace Engine
{
namespace
{
void Pen(cairo_t* cr, double width)
{
    cairo_set_line_width(cr, width);
    cairo_set_line_cap(cr, CAIRO_LINE_CAP_ROUND);
    cairo_set_line_join(cr, CAIRO_LINE_JOIN_ROUND);
}

void DrawArrow(cairo_t* cr) // from one amount to another
{
    cairo_set_source_rgb(cr, 0.96, 0.44, 0.17);
    Pen(cr, 0.13);
    cairo_move_to(cr, 0.14, 0.5);
    cairo_line_to(cr, 0.84, 0.5);
    cairo_move_to(cr, 0.58, 0.24);
    cairo_line_to(cr, 0.84, 0.5);
    cairo_line_to(cr, 0.58, 0.76);
    cairo_stroke(cr);
}

void DrawCross(cairo_t* cr)
{
    cairo_set_source_rgb(cr, 1, 1, 1);
    Pen(cr, 0.2);
    cairo_move_to(cr, 0.22, 0.22);
    cairo_line_to(cr, 0.78, 0.78);
    cairo_move_to(cr, 0.78, 0.22);
    cairo_line_to(cr, 0.22, 0.78);
    cairo_stroke(cr);
}

void DrawTick(cairo_t* cr)
{
    cairo_set_source_rgb(cr, 1, 1, 1);
    Pen(cr, 0.2);
    cairo_move_to(cr, 0.18, 0.52);
    cairo_line_to(cr, 0.42, 0.76);
    cairo_line_to(cr, 0.82, 0.28);
    cairo_stroke(cr);
}

void DrawDown(cairo_t* cr)
{
    cairo_set_source_rgb(cr, 0.60, 0.46, 0.35);
    Pen(cr, 0.16);
    cairo_move_to(cr, 0.2, 0.38);
    cairo_line_to(cr, 0.5, 0.66);
    cairo_line_to(cr, 0.8, 0.38);
    cairo_stroke(cr);
}

using Drawings = std::map<std::string, std::function<void(cairo_t*)>, std::less<>>;
Drawings& All()
{
    static Drawings drawings{{"arrow", DrawArrow}, {"cross", DrawCross}, {"tick", DrawTick}, {"down", DrawDown}};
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
