#pragma once
#include "engine/text/TextCache.h"
#include "engine/ui/Widget.h"

namespace Engine
{
/// What the interface shows in one frame: rectangles in the order of drawing, in pixels from the screen's upper left corner.
class DrawList
{
public:
    enum class Paint : uint8_t
    {
        Solid,   ///< a plain, opaque part of a surface
        Shape,   ///< a rounded rectangle, or its soft shadow
        Dial,    ///< a ring or disc, filled clockwise from the top
        Glyph,   ///< from the atlas of glyphs
        Picture  ///< from the atlas of icons
    };
    struct Quad
    {
        glm::vec2 corner, across, down; ///< upper left corner, and both sides from there
        glm::vec2 size;                 ///< of the sides
        glm::vec4 source;               ///< place in the atlas: x, y, width, height; of shapes the part to draw, in sizes: from and to
        uint32_t top, bottom;           ///< colours, red in the lowest byte
        float radius = 0;               ///< of a shape's corners; width of a dial's ring; the part of a picture, clockwise
        float extra = 0;                ///< how far a shadow fades out; the filled part of a dial; 1 makes a picture grey
        friend bool operator==(const Quad&, const Quad&) = default;
    };
    struct Clip
    {
        int left = 0, top = 0, right = 0, bottom = 0;
        glm::vec4 fade{0}; ///< it fades in over this many pixels from each edge
        friend bool operator==(const Clip&, const Clip&) = default;
    };
    struct Run
    {
        Paint paint;
        int first, count;
        Clip clip;
        friend bool operator==(const Run&, const Run&) = default;
    };

    DrawList(TextCache& texts, int width, int height);
    const std::vector<Quad>& Quads() const { return _quads; }
    const std::vector<Run>& Runs() const { return _runs; }
    int Width() const { return _width; }
    int Height() const { return _height; }
    /// If so, what was drawn can stay, as long as the atlases keep their pixels.
    bool ShowsSameAs(const DrawList& other) const
    {
        return _width == other._width && _height == other._height && _runs == other._runs && _quads == other._quads;
    }

    // For widgets. Places are canvas units from the widget's lower left corner.
    void Surface(const Rect& place, const SurfaceStyle& style, const Colour& tint = {});
    /// `covered`: what something solid will hide. Leaving it out saves much time where the processor draws.
    void Box(const Rect& place, const Colour& top, const Colour& bottom, float radius, float soft = 0, const Rect* covered = nullptr);
    void Dial(const Rect& place, const Colour& colour, float part, float ringWidth);
    /// `shown` is the part of the picture to draw, whose whole is 1 by 1; `turned` is the part to draw of a whole turn from the top.
    void Picture(const std::string& picture, const Rect& place, const Colour& tint = {}, const Rect& shown = {{0, 0}, {1, 1}},
                 float turned = 1);
    /// `place` is the text's upper left corner.
    void Print(const ShapedText& text, const glm::vec2& place, const Colour& colour);
    /// Its shadow or outline in one colour: the glyphs, fatter by `outline` units.
    void PrintShade(const ShapedText& text, const glm::vec2& place, const Colour& colour, float outline = 0);

    /// How the widget that is drawn lies on the screen.
    struct State
    {
        glm::mat2 turn{1}; ///< canvas units, y up, to pixels, y down
        glm::vec2 origin{0};
        float alpha = 1;
        bool grey = false;
        Clip clip;
    };
    State state;
    bool isRehearsal = false; ///< transparent widgets are drawn as well, so that their texts and icons are there before they are seen
    /// Nothing outside is drawn from now on. It fades in over `fade` units from the left, top, right and bottom edge.
    void CutOff(const Rect& place, const glm::vec4& fade = glm::vec4(0));
    bool IsSeen(const Rect& place) const;

private:
    struct TextPlane ///< where a text's pixels, y down, lie on the screen
    {
        glm::mat2 turn;
        glm::vec2 origin;
        Quad Place(float x, float y, float width, float height) const;
    };
    TextPlane PlaneOf(const glm::vec2& place) const;

    void Add(Paint paint, const Quad& quad);
    bool IsFading(Paint paint, const Quad& quad) const;
    void AddShape(Quad quad, float radius, float soft, const Rect* covered);
    Rect PartOf(const Rect& place, const Rect& part) const;
    void AddGlyph(const TextPlane& plane, const ShapedText::Place& place, uint32_t colour);
    void AddPicture(Quad& quad, const AtlasRect& source, const Colour& tint, const Rect& shown = {{0, 0}, {1, 1}});
    Quad Place(const Rect& place) const;
    uint32_t Pack(const Colour& colour, bool mayGrey = true) const;
    bool IsUpright() const { return state.turn[0].y == 0 && state.turn[1].x == 0; }
    bool IsStill() const { return IsUpright() && std::abs(state.turn[0].x - _unit) < 1e-4f; } // lies on whole pixels

    TextCache& _texts;
    int _width, _height;
    float _unit;
    std::vector<Quad> _quads;
    std::vector<Run> _runs;
};
}
