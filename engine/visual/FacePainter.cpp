/*
 * Paints a face with cairo into a plain byte array: first the ground, then the marks in their
 * order, each over the earlier ones. The constructor settles words and language, and painting then
 * works from these members. Marks are visited by a painter that works in a space as wide as the
 * face is seen, while cairo's scale squeezes the result into the picture. At the end cairo's pixel
 * words are rearranged into bytes.
 */
#include "engine/visual/FacePainter.h"
#include "engine/text/Fonts.h"
#include "engine/text/Pango.h"
#include "engine/text/Scripts.h"
#include "engine/text/Texts.h"
#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>

namespace Engine
{
namespace
{
/// Paints marks on a face that is `height` pixels high and `width` times as wide.
class MarkPainter
{
public:
    // Takes the width as a multiple of the height but keeps it in pixels. In marks, places and
    // sizes across are shares of the width; radii, roundings and joints are shares of the height,
    // so discs stay round.
    MarkPainter(cairo_t* to, float width, float height, PangoLanguage* language)
        : _to(to), _width(width * height), _height(height), _language(language) {}

    void operator()(const Picture::Text& text) const
    {
        const glm::vec2 room = text.size * glm::vec2(_width, _height);
        const Owned<PangoContext> context(pango_font_map_create_context(FontsOfPictures()));
        cairo_save(_to);
        cairo_identity_matrix(_to); // measured without the squeeze, or the letters would be spaced for another size
        pango_cairo_update_context(_to, context.get());
        cairo_restore(_to);
        const Owned<PangoLayout> layout(pango_layout_new(context.get()));
        const Owned<PangoFontDescription> font(pango_font_description_from_string("Game Black"));
        pango_context_set_language(context.get(), _language);
        pango_layout_set_text(layout.get(), InReadingOrder(text.text).c_str(), -1);
        pango_layout_set_alignment(layout.get(), PANGO_ALIGN_CENTER);
        double size = _height;
        PangoRectangle ink;
        for (int pass = 0; pass < 2; ++pass) // measured large first, then drawn at the size that fits
        {
            pango_font_description_set_absolute_size(font.get(), size * PANGO_SCALE);
            pango_layout_set_font_description(layout.get(), font.get());
            pango_layout_get_pixel_extents(layout.get(), &ink, nullptr);
            // This also keeps the division below from meeting a zero.
            if (ink.width <= 0 || ink.height <= 0) return; // blanks
            // The tighter side decides: with room for 150 x 40 and ink of 600 x 100 at size 200,
            // the factor is 0.25 and the final size 50.
            if (pass == 0) size *= std::min(double(room.x) / ink.width, double(room.y) / ink.height);
        }
        Ink(text.colour);
        // Centres the ink itself, not the line box with its space for ascenders and descenders.
        // The extents are those of the second pass, so they belong to the size that is drawn.
        cairo_move_to(_to, text.at.x * _width - float(ink.x) - float(ink.width) / 2,
                      text.at.y * _height - float(ink.y) - float(ink.height) / 2);
        pango_cairo_show_layout(_to, layout.get());
    }

    void operator()(const Picture::Box& box) const
    {
        const glm::vec2 size = box.size * glm::vec2(_width, _height), low = box.at * glm::vec2(_width, _height) - size * 0.5f;
        // More than half of the shorter side would make the arcs overlap. A box of 40 x 20 with a
        // rounding of 15 gets 10 and so has round ends.
        const float r = std::min(box.rounding * _height, std::min(size.x, size.y) / 2);
        cairo_new_path(_to);
        for (int corner = 0; corner < 4; ++corner) // clockwise from the upper right one
        {
            const float x = corner < 2 ? low.x + size.x - r : low.x + r, y = corner == 1 || corner == 2 ? low.y + size.y - r : low.y + r;
            // Cairo links each arc to the one before by a straight line, which makes the sides. As
            // y points down, corner 0 runs from the top (-90 degrees) to the right (0).
            cairo_arc(_to, x, y, r, (corner - 1) * glm::half_pi<double>(), corner * glm::half_pi<double>());
        }
        Fill(box.colour);
    }

    void operator()(const Picture::Disc& disc) const
    {
        // A text may leave a current point behind, from which cairo would draw a line to the start
        // of the circle.
        cairo_new_path(_to);
        cairo_arc(_to, disc.at.x * _width, disc.at.y * _height, disc.radius * _height, 0, glm::two_pi<double>());
        Fill(disc.colour);
    }

    void operator()(const Picture::Wave& wave) const
    {
        const double y = wave.y * _height, rise = wave.height * _height;
        cairo_move_to(_to, 0, y);
        // Smaller y is higher, so the curve has its crest on the left and its trough on the right.
        // The two lines after it close the shape along the lower edge.
        cairo_curve_to(_to, _width * 0.31, y - rise * 1.8, _width * 0.66, y + rise * 1.8, _width, y - rise * 0.4);
        cairo_line_to(_to, _width, _height);
        cairo_line_to(_to, 0, _height);
        Fill(wave.colour);
    }

    void operator()(const Picture::Tiles& tiles) const
    {
        const double w = _width / tiles.columns, h = _height / tiles.rows, joint = tiles.jointWidth * _height;
        for (int row = 0; row < tiles.rows; ++row)
            for (int column = -1; column < tiles.columns; ++column)
            {
                // The one that is cut by the left edge goes on at the right edge, so that the picture can be repeated.
                const int tile = (column + tiles.columns) % tiles.columns;
                // A fixed hash of row and column, so the same tile has the same shade in every
                // painting. Overflow just wraps, as the numbers are unsigned.
                const uint32_t mixed = (uint32_t(tile) * 73856093u ^ uint32_t(row) * 19349663u) * 2654435761u;
                // The byte becomes -1 to 1: 0 gives -1 and 255 gives 1, times the variation.
                const float shade = (float(mixed >> 16 & 255) / 127.5f - 1) * tiles.variation;
                // With 4 columns and a shift of 0.5, column -1 of an odd row starts half a tile
                // left of the picture and has the shade of tile 3, which is cut at the right edge.
                const double left = (column + (row % 2 ? tiles.shift : 0)) * w;
                cairo_rectangle(_to, left, row * h, w, h);
                Fill(shade > 0 ? Colour(0xFFFFFF, shade * 2) : Colour(0x3A2010, -shade));
                cairo_rectangle(_to, left, row * h, joint, h);
                Fill(tiles.joint);
            }
        // The level joints come after the tiles, whose shading would otherwise lie over them.
        for (int row = 0; row < tiles.rows; ++row)
        {
            cairo_rectangle(_to, 0, row * h, _width, joint);
            Fill(tiles.joint);
        }
    }

private:
    void Ink(const Colour& c) const { cairo_set_source_rgba(_to, c.r, c.g, c.b, c.a); }
    void Fill(const Colour& c) const
    {
        Ink(c);
        cairo_fill(_to);
    }

    cairo_t* _to;
    float _width, _height;
    PangoLanguage* _language;
};
}

// Words and language are fixed here; after a change of language a new painter is needed.
FacePainter::FacePainter(Picture::Face face) : _face(std::move(face)), _language(LanguageOfTexts())
{
    for (Picture::Mark& mark : _face.marks)
        if (auto* text = std::get_if<Picture::Text>(&mark)) text->text = Worded(std::move(text->text));
}

std::vector<uint8_t> FacePainter::Paint(int width, int height) const
{
    std::vector<uint8_t> pixels(size_t(width) * size_t(height) * 4);
    {
        // Cairo writes straight into the array. Surface and context end with this block, before
        // the bytes are rearranged below.
        const Owned<cairo_surface_t> surface(cairo_image_surface_create_for_data(pixels.data(), CAIRO_FORMAT_ARGB32, width, height, width * 4));
        const Owned<cairo_t> painting(cairo_create(surface.get()));
        // Drawn as wide as it is seen, then squeezed into the picture, so that texts keep their shape.
        const float seen = std::clamp(_face.width, 0.1f, 8.0f) * float(height);
        // A face twice as wide as high, painted into 256 x 256, is drawn 512 wide and scaled by
        // 0.5 across.
        cairo_scale(painting.get(), double(width) / seen, 1);
        if (_face.below == Picture::kLikeGround)
            cairo_set_source_rgba(painting.get(), _face.ground.r, _face.ground.g, _face.ground.b, _face.ground.a);
        else
        {
            const Owned<cairo_pattern_t> fade(cairo_pattern_create_linear(0, 0, 0, height));
            cairo_pattern_add_color_stop_rgba(fade.get(), 0, _face.ground.r, _face.ground.g, _face.ground.b, _face.ground.a);
            cairo_pattern_add_color_stop_rgba(fade.get(), 1, _face.below.r, _face.below.g, _face.below.b, _face.below.a);
            // The context holds its own reference to the pattern, so `fade` may go at the end of
            // the block.
            cairo_set_source(painting.get(), fade.get());
        }
        cairo_paint(painting.get());
        // Gets the clamped width, not the one of the face, or the marks wouldn't fit the scale set
        // above.
        const MarkPainter painter(painting.get(), seen / float(height), float(height), _language);
        for (const Picture::Mark& mark : _face.marks) std::visit(painter, mark);
    }
    for (size_t i = 0; i < pixels.size(); i += 4)
    {
        uint32_t argb;
        // Cairo's pixel is one 32-bit number in the machine's byte order, so it is read as a
        // number and taken apart by shifts: 0x80402010 becomes the bytes 40, 20, 10, 80.
        std::memcpy(&argb, &pixels[i], 4);
        for (int channel = 0; channel < 3; ++channel) pixels[i + size_t(channel)] = uint8_t(argb >> (16 - 8 * channel));
        pixels[i + 3] = uint8_t(argb >> 24);
    }
    return pixels;
}
}
