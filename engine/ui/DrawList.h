#pragma once
#include "engine/core/Colour.h"
#include "engine/ui/Widget.h"

namespace Engine
{
class TextCache;
struct ShapedText;

/// What the interface shows in one frame: rectangles in the order of drawing, in pixels from the upper left corner.
class DrawList
{
public:
    DrawList(TextCache& texts, int width, int height);

    enum class Paint : uint8_t
    {
        Shape,   ///< a rounded rectangle, or its soft shadow
        Glyph,   ///< from the atlas of glyphs
        Picture, ///< from the atlas of icons
        Dial     ///< a ring or disc, filled clockwise
    };
    struct Quad
    {
        glm::vec2 corner, across, down; ///< upper left corner and both sides
        glm::vec2 size;                 ///< of the sides, for rounding
        glm::vec4 source;               ///< in the atlas: x, y, width, height. Of a Dial: filled part, width of the ring
        uint32_t top, bottom;           ///< colours, red in the lowest byte
        float radius, soft;             ///< soft: how far a shadow fades out; of a Picture: 1 makes it grey
    };
    struct Clip
    {
        int left = 0, top = 0, right = 0, bottom = 0;
        friend bool operator==(const Clip&, const Clip&) = default;
    };
    struct Run { Paint paint; int first, count; Clip clip; };

    const std::vector<Quad>& Quads() const { return _quads; }
    const std::vector<Run>& Runs() const { return _runs; }
    int Width() const { return _width; }
    int Height() const { return _height; }

    // For widgets: places are canvas units from the widget's lower left corner.
    void Shape(const Rect& place, const SurfaceStyle& style, const Colour& tint = {});
    void Box(const Rect& place, const Colour& top, const Colour& bottom, float radius, float soft = 0);
    void Dial(const Rect& place, const Colour& colour, float part, float width);
    void Picture(const std::string& picture, const Rect& place, const Colour& tint, const Rect& shown = {{0, 0}, {1, 1}}, bool grey = false);
    /// The text's upper left corner stands at `place`.
    void Print(const ShapedText& text, const glm::vec2& place, const Colour& colour, float scale = 1);

    // Transforms of the widget that is drawn
    struct State
    {
        glm::mat2 turn{1};   ///< canvas units to pixels, y up to y down
        glm::vec2 origin{0};
        float alpha = 1;
        bool grey = false;
        Clip clip;
    };
    State state;
    void CutOff(const Rect& place); ///< nothing outside is drawn from now on
    bool IsSeen(const Rect& place) const;
    float Scale() const { return glm::length(state.turn[0]); } ///< pixels in a unit of the widget
    TextCache& Texts() { return _texts; }

private:
    void Add(Paint paint, const Quad& quad);
    Quad Place(const Rect& place) const;

    TextCache& _texts;
    int _width, _height;
    std::vector<Quad> _quads;
    std::vector<Run> _runs;
};
}
