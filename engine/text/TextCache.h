#pragma once
#include "engine/core/Colour.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/time/Deadline.h"
#include <glm/glm.hpp>
#include <future>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>

typedef struct _PangoFont PangoFont;
typedef struct _PangoContext PangoContext;
typedef struct _PangoLayout PangoLayout;
typedef struct _cairo cairo_t;

namespace Engine
{
/// How a text is set, in pixels.
struct TextSetting
{
    float size = 32; ///< of the em
    int weight = 700;
    int width = 0;   ///< lines break there; 0: one line
    int align = 1;   ///< 0 left, 1 centre, 2 right
    bool literal = false; ///< marks are shown as they are
};

/// A text whose glyphs have their places, in pixels from its upper left corner, y down.
struct ShapedText
{
    struct Glyph { PangoFont* font; uint32_t glyph; int subpixel; float x, y; uint32_t colour; }; // colour: 0 or 0x1rrggbb
    struct Icon { std::string picture; float x, y, size; };
    struct Line { float x, y, width, height; uint32_t colour; };

    float width = 0, height = 0, baseline = 0;
    bool breaksWord = false; ///< one was wider than the lines
    int unknown = 0;         ///< characters that no font has; they are left out
    std::vector<Glyph> glyphs;
    std::vector<Icon> icons;
    std::vector<Line> lines; ///< through and under the text

    struct Place { AtlasRect rect; float x = 0, y = 0; };
    struct Drawn { int generation = 0, outline = 0; std::vector<Place> places; };
    mutable Drawn drawn[2]; // places in the atlas, found when it is first drawn: the glyphs and their outlines
};

/// Shapes each text once and draws each glyph and icon once, for all texts. Without a window nothing is drawn, but texts have their
/// real sizes.
class TextCache
{
public:
    TextCache();
    ~TextCache();
    TextCache(const TextCache&) = delete;

    std::shared_ptr<const ShapedText> Shape(std::string_view text, const TextSetting& setting);
    int ShapedCount() const { return _shapedCount; } ///< texts that had to be laid out so far

    /// Where a cursor may stand, from left to right: before the byte, `x` pixels from the left.
    struct Stop { int byte; float x; };
    std::vector<Stop> CursorStops(std::string_view text, const TextSetting& setting);

    // For drawing
    /// Where each glyph lies in the atlas and in the text. With an outline, they are fatter by that many pixels.
    const std::vector<ShapedText::Place>& Places(const ShapedText& text, int outline = 0);
    /// An emoji or a drawing with that name (Icons.h), `size` pixels wide and high. Only a few new ones are drawn in a frame, and
    /// slow ones by workers, so that a panel full of them opens without a jerk. Until one is done, its picture in another size stands
    /// in for it, or an empty one without width.
    AtlasRect Icon(const std::string& picture, int size);
    GlyphAtlas glyphs{1}, icons{4};
    void BeginFrame();

private:
    struct GlyphKey
    {
        PangoFont* font;
        uint32_t glyph, kind; // kind: position within a pixel and outline
        bool operator==(const GlyphKey&) const = default;
    };
    struct GlyphHash { size_t operator()(const GlyphKey& k) const { return (size_t(k.font) >> 4) * 31 + k.glyph * 131 + k.kind; } };
    using Shaped = std::unordered_map<std::string, std::shared_ptr<const ShapedText>>;

    PangoLayout* Lay(std::string_view plain, const TextSetting& setting);
    ShapedText ShapeNew(std::string_view text, const TextSetting& setting);
    ShapedText::Place Glyph(const ShapedText::Glyph& glyph, int outline);
    std::optional<std::vector<uint8_t>> PaintedByWorker(const std::string& key, std::string_view name, int size);
    void DrawEmoji(cairo_t* cr, const std::string& emoji, int size);

    PangoContext* _context = nullptr;
    Shaped _recent, _older; // a full `_recent` takes the place of `_older`: what wasn't used for long is forgotten
    int _shapedCount = 0;
    FrameShare _iconShare{0.002, 0.05, 0.12}; // for new ones: an emoji takes about a millisecond, and what opens with them costs as well
    double _iconSeconds = 0;            // of this frame
    std::optional<Deadline> _iconTime;  // begins with the first of them
    std::unordered_map<GlyphKey, ShapedText::Place, GlyphHash> _glyphs;
    std::unordered_map<std::string, AtlasRect> _icons;
    std::unordered_map<std::string, AtlasRect> _iconsInAnySize;
    using Painted = std::unordered_map<std::string, std::vector<uint8_t>>;
    Painted _painted, _paintedBefore; // by workers, for this atlas and the one before: what both share needn't be painted again
    std::unordered_map<std::string, std::future<std::vector<uint8_t>>> _painting;
    int _glyphGeneration = 0, _iconGeneration = 0;
};
}
