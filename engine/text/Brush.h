/*
 * Paints ellipses, curves and rounded polygons on a cairo context that it borrows and never
 * destroys. Ball, Flat, Curve and Shape add an outline to the context's path, choose a colour or
 * gradient and paint, which uses the path up. Fill paints whatever path is there, so a caller can
 * build its own first. The round caps and joins set at the start serve Curve and Shape later.
 */
#pragma once
#include "engine/core/Colour.h"
#include "engine/text/Pango.h"
#include <algorithm>
#include <numbers>
#include <vector>

namespace Engine
{
/// Draws round things that look lit from the upper left, like the solids of the store. Angles are radians.
class Brush
{
public:
    explicit Brush(cairo_t* to) : _to(to)
    {
        cairo_set_line_cap(_to, CAIRO_LINE_CAP_ROUND);
        cairo_set_line_join(_to, CAIRO_LINE_JOIN_ROUND);
    }

    // `width` and `height` are radii: at x = 10, a width of 3 spans 7 to 13. Neither may be 0, as
    // cairo refuses a matrix that it can't invert.
    void Ball(double x, double y, double width, double height, const Colour& colour, double turn = 0) const
    {
        // In units of the ellipse, whose rim is at 1. The outer circle covers it all: the farthest
        // point of the rim is about 1.18 from its centre, within 1.25.
        const Owned<cairo_pattern_t> light(cairo_pattern_create_radial(-0.3, -0.45, 0.1, -0.1, -0.15, 1.25));
        AddStop(light.get(), 0, Mix(colour, 0xFFFFFF, 0.16f));
        AddStop(light.get(), 0.55, colour);
        AddStop(light.get(), 1, Mix(colour, 0x7A2E10, 0.24f));
        cairo_save(_to);
        TurnInto(x, y, width, height, turn);
        cairo_set_source(_to, light.get());
        cairo_fill(_to);
        cairo_restore(_to);
    }
    void Flat(double x, double y, double width, double height, const Colour& colour, double turn = 0) const
    {
        cairo_save(_to);
        TurnInto(x, y, width, height, turn);
        // The path survives this, as it isn't part of the state that cairo saves.
        cairo_restore(_to);
        Fill(colour);
    }
    /// Begins at the first point; each curve takes three more.
    void Curve(const std::vector<double>& points, double width, const Colour& colour) const
    {
        // Needs at least one point. Eight numbers make one curve; an incomplete last group is left
        // out.
        const double* p = points.data();
        cairo_move_to(_to, p[0], p[1]);
        for (size_t i = 2; i + 5 < points.size(); i += 6) cairo_curve_to(_to, p[i], p[i + 1], p[i + 2], p[i + 3], p[i + 4], p[i + 5]);
        Ink(colour);
        cairo_set_line_width(_to, width);
        cairo_stroke(_to);
    }
    /// With round corners: its outline is as wide as the rounding.
    void Shape(const std::vector<double>& points, double rounding, const Colour& top, const Colour& bottom) const
    {
        // These suit points between 0 and 1: heights of 0.2 and 0.7 make the gradient run from 0.2
        // to 0.7.
        double low = 1, high = 0;
        cairo_new_path(_to);
        for (size_t i = 0; i < points.size(); i += 2)
        {
            cairo_line_to(_to, points[i], points[i + 1]);
            low = std::min(low, points[i + 1]);
            high = std::max(high, points[i + 1]);
        }
        cairo_close_path(_to);
        const Owned<cairo_pattern_t> shade(cairo_pattern_create_linear(0, low, 0, high));
        AddStop(shade.get(), 0, top);
        AddStop(shade.get(), 1, bottom);
        cairo_set_source(_to, shade.get());
        cairo_set_line_width(_to, rounding);
        // Keeps the path for the fill. Half of the line lies outside it, so the shape grows by
        // half of `rounding`.
        cairo_stroke_preserve(_to);
        cairo_fill(_to);
    }
    void Fill(const Colour& colour) const
    {
        Ink(colour);
        cairo_fill(_to);
    }

private:
    void Ink(const Colour& c) const { cairo_set_source_rgba(_to, c.r, c.g, c.b, c.a); }
    void TurnInto(double x, double y, double width, double height, double turn) const
    {
        cairo_translate(_to, x, y);
        cairo_rotate(_to, turn);
        cairo_scale(_to, width, height);
        cairo_arc(_to, 0, 0, 1, 0, 2 * std::numbers::pi);
    }
    static void AddStop(cairo_pattern_t* to, double at, const Colour& c) { cairo_pattern_add_color_stop_rgba(to, at, c.r, c.g, c.b, c.a); }

    cairo_t* _to;
};
}
