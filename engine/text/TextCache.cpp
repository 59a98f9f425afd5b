/*
 * Turns a text into glyphs, icons and lines with fixed places, and keeps the pictures from which
 * they are drawn. A text goes through a two-stage store of shaped texts, then through its marks, a
 * Pango layout and a walk over the layout's runs. Drawing comes later and separately: glyphs and
 * icons are painted by cairo when first asked for and put into two atlases. What is remembered
 * about an atlas holds for one generation of it only, so the lookups compare generations before
 * they trust a place. New icons share a time budget that has to be renewed at the start of each
 * frame.
 */
#include "engine/text/TextCache.h"
#include "engine/core/Log.h"
#include "engine/text/Fonts.h"
#include "engine/text/Icons.h"
#include "engine/text/Markup.h"
#include "engine/text/Pango.h"
#include "engine/text/Scripts.h"
#include "engine/text/Texts.h"
#include "engine/time/Task.h"
#include <algorithm>
#include <cmath>
#include <cstring>
#include <fmt/format.h>
#include <map>

namespace Engine
{
namespace
{
// Those of the game's own font, so that texts in every language, and lines with an icon, share their base lines.
constexpr float kAscent = 1.011f, kLineHeight = 1.364f;
constexpr float kIconSize = 1.15f, kIconRise = 0.94f; // ems; above the base line
// Pango measures in fractions of a pixel, PANGO_SCALE to each; multiplying by this gives pixels.
constexpr float kUnit = 1.f / PANGO_SCALE;
// Glyph packs this position and the outline into one number, so positions must stay below this
// count.
constexpr int kSubpixels = 4;
// In each of the two stores, so up to twice as many are held.
constexpr size_t kKept = 1500; // texts
constexpr int kIconWorkers = 3;
constexpr std::string_view kGrey = "grey:";

/// Fonts are part of the glyphs' keys, so they must never go.
bool IsEmojiFont(PangoFont* font)
{
    // Keyed by address, so the answer is only right as long as the font at that address stays the
    // same one.
    static std::unordered_map<PangoFont*, bool> known;
    const auto [entry, isNew] = known.try_emplace(font, false);
    if (isNew)
    {
        // Never given back: if the font were freed, another could get its address and inherit this
        // answer and the glyph places kept under the pointer.
        g_object_ref(font);
        PangoFontDescription* description = pango_font_describe(font);
        // The name belongs to the description, so it must be searched before that is freed.
        const char* family = pango_font_description_get_family(description);
        entry->second = family && std::strstr(family, "Emoji");
        pango_font_description_free(description);
    }
    return entry->second;
}

/// What the marks said about a run beyond its font.
struct RunLook
{
    // 0 when no mark set one.
    uint32_t colour = 0;
    bool strike = false, underline = false;

    explicit RunLook(const PangoItem* item)
    {
        // When several attributes set a colour, the last in the list wins.
        for (const GSList* a = item->analysis.extra_attrs; a; a = a->next)
        {
            auto* attribute = static_cast<PangoAttribute*>(a->data);
            // Pango has 16 bits for each channel, of which the upper 8 are kept: 0x8080 becomes
            // 0x80. The extra bit above red tells black, 0x1000000, from no colour, 0.
            if (const PangoAttrColor* c = pango_attribute_as_color(attribute); c && attribute->klass->type == PANGO_ATTR_FOREGROUND)
                colour = 0x1000000u | uint32_t(c->color.red >> 8) << 16 | uint32_t(c->color.green >> 8) << 8 | uint32_t(c->color.blue >> 8);
            if (attribute->klass->type == PANGO_ATTR_STRIKETHROUGH) strike = true;
            if (attribute->klass->type == PANGO_ATTR_UNDERLINE) underline = true;
        }
    }
};

// Looks at where each line after the first begins. If Pango allows no break at that character, the
// line could only be wrapped inside a word.
bool BreaksWord(PangoLayout* layout)
{
    const char* text = pango_layout_get_text(layout);
    for (const GSList* next = pango_layout_get_lines_readonly(layout)->next; next; next = next->next)
    {
        // The line knows its start in bytes, but the break attributes are counted in characters.
        const glong first = g_utf8_pointer_to_offset(text, text + static_cast<PangoLayoutLine*>(next->data)->start_index);
        if (!pango_layout_get_log_attrs_readonly(layout, nullptr)[first].is_line_break) return true;
    }
    return false;
}

/// Japanese and Chinese break between any characters, which may leave a single one for the last line: two more join it.
void KeepLastOnesTogether(PangoLayout* layout)
{
    constexpr int kTogether = 3;
    const int lines = pango_layout_get_line_count(layout);
    // Needs a last line that isn't also the first, and only these two languages break this way.
    if (lines < 2 || (Texts::Language() != "Japanese" && Texts::Language() != "Chinese")) return;
    const char *text = pango_layout_get_text(layout), *end = text + std::strlen(text), *from = end;
    int letters = 0;
    // Only letters and digits count, so a single character followed by a full stop is still seen
    // as left alone.
    for (const char* c = text + pango_layout_get_line_readonly(layout, lines - 1)->start_index; c < end; c = g_utf8_next_char(c))
        letters += g_unichar_isalnum(g_utf8_get_char(c));
    if (letters != 1) return;
    // Goes back from the end until three letters or digits are behind it, taking any punctuation
    // between them along, and stops at the start of a shorter text.
    for (int found = 0; found < kTogether && from > text; found += g_unichar_isalnum(g_utf8_get_char(from))) from = g_utf8_prev_char(from);
    PangoAttribute* together = pango_attr_allow_breaks_new(FALSE);
    together->start_index = guint(from - text);
    together->end_index = guint(end - text);
    // Changed in a copy and set again, so that the layout drops the lines it has already broken
    // and breaks them anew.
    const Owned<PangoAttrList> attributes(pango_attr_list_copy(pango_layout_get_attributes(layout)));
    pango_attr_list_insert(attributes.get(), together);
    pango_layout_set_attributes(layout, attributes.get());
}

/// What the marks ask for, with room for each picture.
Owned<PangoAttrList> AttributesOf(const Markup& markup, const TextSetting& setting)
{
    // The list takes over each attribute put into it, so none is freed here.
    Owned<PangoAttrList> attributes(pango_attr_list_new());
    // Begin and end are bytes of the plain text, without the marks.
    const auto add = [&](PangoAttribute* attribute, int begin, int end) {
        attribute->start_index = guint(begin);
        attribute->end_index = guint(end);
        pango_attr_list_insert(attributes.get(), attribute); };
    // Without a range of its own an attribute covers the whole text.
    pango_attr_list_insert(attributes.get(), pango_attr_font_features_new("tnum=1")); // counting numbers don't wobble
    for (const Markup::Span& s : markup.spans)
    {
        switch (s.mark)
        {
        case Markup::Mark::Colour:
        {
            // Times 257 spreads 8 bits over 16: 255 becomes 65535 and 128 becomes 32896, from
            // which RunLook's shift gets exactly 128 back.
            const auto part = [&](int shift) { return guint16((s.colour >> shift & 255) * 257); };
            add(pango_attr_foreground_new(part(16), part(8), part(0)), s.begin, s.end);
            break;
        }
        // The mark is a factor of the text's own size: 0.5 in a text of 32 gives 16 pixels.
        // Absolute sizes don't depend on the resolution in dots per inch.
        case Markup::Mark::Size: add(pango_attr_size_new_absolute(int(setting.size * s.size * PANGO_SCALE)), s.begin, s.end); break;
        case Markup::Mark::Bold: add(pango_attr_weight_new(PANGO_WEIGHT_HEAVY), s.begin, s.end); break;
        case Markup::Mark::Strike: add(pango_attr_strikethrough_new(TRUE), s.begin, s.end); break;
        case Markup::Mark::Underline: add(pango_attr_underline_new(PANGO_UNDERLINE_SINGLE), s.begin, s.end); break;
        }
    }
    // Korean breaks between its words, not between syllables.
    if (Texts::Language() == "Korean")
        for (size_t end = 0, begin; (begin = markup.plain.find_first_not_of(" \n", end)) != std::string::npos;)
        {
            // The last word has no blank behind it; the search then gives npos, which is cut to
            // the end of the text.
            end = std::min(markup.plain.find_first_of(" \n", begin), markup.plain.size());
            add(pango_attr_allow_breaks_new(FALSE), int(begin), int(end));
        }
    const float em = setting.size * PANGO_SCALE;
    // Counted from the base line, where up is negative. It follows the size of the whole text, not
    // that of a size mark around it, just as the icons in ShapeNew do.
    const PangoRectangle box{0, int(-kIconRise * em), int(kIconSize * em), int(kIconSize * em)};
    // ShapeNew finds the picture again by the byte at which its run begins, which must therefore
    // be the placeholder's.
    for (const Markup::Sprite& s : markup.sprites) add(pango_attr_shape_new(&box, &box), s.at, s.at + Markup::kPlaceholderBytes);
    return attributes;
}

/// The bytes of the text that became the glyph.
std::string ClusterText(const PangoGlyphItem& run, int glyph, std::string_view plain)
{
    // Clusters are counted from the start of the run. The nearest greater one ends this one, or
    // else the run's end does; no order is assumed, since it falls in text from right to left.
    // With clusters 0, 0, 4 in a run of 8 bytes, the first two glyphs give bytes 0 to 4 and the
    // third 4 to 8.
    const int begin = run.glyphs->log_clusters[glyph];
    int end = run.item->length;
    for (int i = 0; i < run.glyphs->num_glyphs; ++i)
        if (run.glyphs->log_clusters[i] > begin) end = std::min(end, run.glyphs->log_clusters[i]);
    return std::string(plain.substr(size_t(run.item->offset + begin), size_t(end - begin)));
}
}

TextCache::TextCache() = default;
TextCache::~TextCache() { if (_context) g_object_unref(_context); }

// Gives a new layout that the caller must free. The context is made once, at the first call, and
// serves all later ones.
PangoLayout* TextCache::Lay(std::string_view plain, const TextSetting& setting)
{
    if (!_context)
    {
        UseOwnFonts();
        _context = pango_font_map_create_context(pango_cairo_font_map_get_default());
        cairo_font_options_t* options = cairo_font_options_create();
        cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
        // Without hinting, shapes and widths keep their true proportions at every size, and glyphs
        // may stand between whole pixels, on which the positions within a pixel in Glyph depend.
        cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
        cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
        pango_cairo_context_set_font_options(_context, options);
        pango_context_set_round_glyph_positions(_context, FALSE);
        cairo_font_options_destroy(options);
    }
    // Set at each call, because the language can change while the context stays; it takes part in
    // the choice of fonts and line breaks.
    pango_context_set_language(_context, LanguageOfTexts());
    PangoLayout* layout = pango_layout_new(_context);
    const Owned<PangoFontDescription> font(pango_font_description_new());
    pango_font_description_set_family_static(font.get(), "Game");
    pango_font_description_set_weight(font.get(), PangoWeight(setting.weight));
    pango_font_description_set_absolute_size(font.get(), double(setting.size) * PANGO_SCALE);
    pango_layout_set_font_description(layout, font.get());
    pango_layout_set_text(layout, plain.data(), int(plain.size()));
    if (setting.width)
    {
        // Without a width the layout only breaks at line feeds. With one it breaks between words,
        // and inside a word only when that is wider than a line, which BreaksWord reports.
        pango_layout_set_width(layout, setting.width * PANGO_SCALE);
        pango_layout_set_wrap(layout, PANGO_WRAP_WORD_CHAR);
    }
    // The setting's 0, 1 and 2 are Pango's own values for left, centre and right.
    pango_layout_set_alignment(layout, PangoAlignment(setting.align));
    return layout;
}

// Looks among the recent texts, then among the older ones, and shapes only what is in neither. The
// result is shared, so a caller may keep it after the cache has forgotten it.
std::shared_ptr<const ShapedText> TextCache::Shape(std::string_view text, const TextSetting& setting)
{
    const TextSetting& s = setting;
    // Everything that changes the result has to be in here; a new member of TextSetting that does
    // must be added, or texts with different settings would be taken for one another.
    const std::string key = fmt::format("{}/{}/{}/{}/{}/{}/{}", Texts::Language(), s.size, s.weight, s.width, s.align, s.literal, text);
    if (const auto found = _recent.find(key); found != _recent.end()) return found->second;
    std::shared_ptr<const ShapedText> shaped;
    // A text found here is put among the recent ones below, so it survives the next exchange
    // without being shaped again.
    if (const auto found = _older.find(key); found != _older.end()) shaped = found->second;
    else shaped = std::make_shared<const ShapedText>(ShapeNew(text, setting));
    // Happens before the new text is added, which then is the first of the new store. What was
    // only in the older one goes.
    if (_recent.size() >= kKept) _older = std::exchange(_recent, {});
    _recent.emplace(key, shaped);
    return shaped;
}

// Pango decides about fonts, breaks and horizontal places; the vertical ones are counted here, so
// that a fallback font with taller letters can't push lines apart.
ShapedText TextCache::ShapeNew(std::string_view source, const TextSetting& setting)
{
    ++_shapedCount;
    // A literal text is neither searched for marks nor given invisible characters.
    const Markup markup = setting.literal ? Markup{.plain = std::string(source)} : ReadMarkup(InReadingOrder(source));
    const Owned<PangoLayout> layout(Lay(markup.plain, setting));

    pango_layout_set_attributes(layout.get(), AttributesOf(markup, setting).get());
    // After the attributes are set, because it adds to them and setting them later would drop what
    // it added.
    KeepLastOnesTogether(layout.get());
    // By the byte of the placeholder, to be compared with the offset of a run.
    std::map<int, const std::string*> sprites;
    for (const Markup::Sprite& s : markup.sprites) sprites[s.at] = &Icons::Sprite(s.index);

    ShapedText out;
    PangoRectangle all;
    pango_layout_get_extents(layout.get(), nullptr, &all);
    out.width = float(all.width) * kUnit;
    // At size 32 a line is 43.648 high, so two make 87.296; the base lines lie at 32.352 and 76.
    out.height = float(pango_layout_get_line_count(layout.get())) * kLineHeight * setting.size;
    out.baseline = kAscent * setting.size;
    out.breaksWord = BreaksWord(layout.get());
    out.unknown = pango_layout_get_unknown_glyphs_count(layout.get());

    const Owned<PangoLayoutIter> iterator(pango_layout_get_iter(layout.get()));
    float baseline = out.baseline;
    do
    {
        const PangoLayoutRun* run = pango_layout_iter_get_run_readonly(iterator.get());
        if (!run) // ends each line
        {
            baseline += kLineHeight * setting.size;
            // In a do loop this goes on to the condition, so the iterator still moves to the next
            // run.
            continue;
        }
        PangoRectangle place;
        pango_layout_iter_get_run_extents(iterator.get(), nullptr, &place);
        // Taken from the left edge of the whole text, so alignment within a given width leaves no
        // empty space before it.
        const float left = float(place.x - all.x) * kUnit, width = float(place.width) * kUnit;
        const RunLook look(run->item);
        // The place is in ems below the base line, so a negative one lies above it. The line is
        // 0.07 em thick, 2.24 pixels at size 32, but at least one pixel, so that it doesn't vanish
        // in small texts.
        const auto addLine = [&](float ems) {
            out.lines.push_back({left, baseline + ems * setting.size, width, std::max(1.f, 0.07f * setting.size), look.colour}); };
        if (look.strike) addLine(-0.32f);
        if (look.underline) addLine(0.12f);

        // Lines were added before this, so a picture is underlined or struck like the words around
        // it.
        if (const auto sprite = sprites.find(run->item->offset); sprite != sprites.end())
        {
            out.icons.push_back({*sprite->second, left, baseline - kIconRise * setting.size, kIconSize * setting.size});
            continue;
        }
        PangoFont* font = run->item->analysis.font;
        const bool isEmoji = IsEmojiFont(font);
        float x = left;
        for (int i = 0; i < run->glyphs->num_glyphs; ++i)
        {
            const PangoGlyphInfo& g = run->glyphs->glyphs[i];
            const float advance = float(g.geometry.width) * kUnit;
            // Empty glyphs and characters without a font aren't drawn, but their width still moves
            // the next glyph.
            if (g.glyph != PANGO_GLYPH_EMPTY && !(g.glyph & PANGO_GLYPH_UNKNOWN_FLAG))
            {
                if (isEmoji)
                {
                    // As wide as its advance but no larger than other icons, and in the middle of
                    // the advance: at size 32 an advance of 40 gives 36.8 pixels, moved 1.6 to the
                    // right.
                    const float size = std::min(kIconSize * setting.size, std::max(advance, 1.f));
                    const float top = baseline - kIconRise * setting.size;
                    out.icons.push_back({ClusterText(*run, i, markup.plain), x + (advance - size) / 2, top, size});
                }
                else
                {
                    // Kept at four positions within a pixel: even spacing without blur.
                    const float gx = x + float(g.geometry.x_offset) * kUnit, gy = baseline + float(g.geometry.y_offset) * kUnit;
                    // At 10.6 the glyph is kept at pixel 10 with position int(0.6 * 4) = 2, which
                    // Glyph draws half a pixel to the right. Vertically it goes to whole pixels.
                    const int subpixel = int((gx - std::floor(gx)) * kSubpixels);
                    out.glyphs.push_back({font, g.glyph, subpixel, std::floor(gx), std::round(gy), look.colour});
                }
            }
            x += advance;
        }
    } while (pango_layout_iter_next_run(iterator.get()));
    return out;
}

// The text is laid out as it stands, marks included, so the bytes are those of the caller's text.
std::vector<TextCache::Stop> TextCache::CursorStops(std::string_view text, const TextSetting& setting)
{
    const Owned<PangoLayout> layout(Lay(text, setting));
    int count = 0;
    const PangoLogAttr* places = pango_layout_get_log_attrs_readonly(layout.get(), &count);
    std::vector<Stop> stops;
    // A copy that ends with a zero, which a string_view needn't.
    const std::string whole(text);
    const char* at = whole.c_str();
    for (int i = 0; i < count; ++i)
    {
        // Places inside what a reader sees as one character, such as before a combining accent,
        // are left out.
        if (places[i].is_cursor_position)
        {
            const int byte = int(at - whole.c_str());
            PangoRectangle cursor;
            pango_layout_get_cursor_pos(layout.get(), byte, &cursor, nullptr);
            stops.push_back({byte, float(cursor.x) * kUnit});
        }
        // There is one place more than characters, for the end of the text, from which there is no
        // next character to go to.
        if (i + 1 < count) at = g_utf8_next_char(at);
    }
    // Text from right to left has its later bytes further left. Stops at the same x stay in the
    // order of their bytes.
    std::ranges::stable_sort(stops, {}, &Stop::x);
    return stops;
}

// The places are kept in the text itself, in one slot for plain glyphs and one for outlined ones.
// Asking by turns for outlines of different widths finds them anew each time.
const std::vector<ShapedText::Place>& TextCache::Places(const ShapedText& text, int outline)
{
    ShapedText::Drawn& drawn = text.drawn[outline ? 1 : 0];
    if (drawn.generation == glyphs.Generation() && drawn.outline == outline) return drawn.places;
    // The generation is noted before the glyphs are added: should adding one begin a new
    // generation, this number is out of date and the next call finds all places again.
    drawn = {glyphs.Generation(), outline, {}};
    drawn.places.reserve(text.glyphs.size());
    for (const ShapedText::Glyph& g : text.glyphs)
    {
        ShapedText::Place place = Glyph(g, outline);
        place.x += g.x;
        place.y += g.y;
        drawn.places.push_back(place);
    }
    return drawn.places;
}

// Gives the place relative to the glyph's origin, painting it at the first request. Only coverage
// is painted, so the colour isn't part of the key.
ShapedText::Place TextCache::Glyph(const ShapedText::Glyph& g, int outline)
{
    if (_glyphGeneration != glyphs.Generation())
    {
        _glyphs.clear();
        _glyphGeneration = glyphs.Generation();
    }
    // Position 3 with an outline of 2 gives 3 + 2 * 4 = 11, which no other pair gives.
    const auto [entry, isNew] = _glyphs.try_emplace({g.font, g.glyph, uint32_t(g.subpixel + outline * kSubpixels)});
    if (!isNew) return entry->second;

    PangoRectangle ink;
    pango_font_get_glyph_extents(g.font, g.glyph, &ink, nullptr);
    // A blank has no ink; its empty place stays in the map, so it isn't measured again.
    if (!ink.width) return {};
    const float shift = float(g.subpixel) / kSubpixels;
    // One pixel is left free on each side for soft edges, besides the outline. Ink from 1.25 to
    // 11.25 with a shift of 0.5 and an outline of 2 begins at 1 - 1 - 2 = -2 and is 12 + 1 + 2 + 2
    // = 17 wide.
    const int left = int(std::floor(float(ink.x) * kUnit)) - 1 - outline, top = int(std::floor(float(ink.y) * kUnit)) - 1 - outline;
    const int width = int(std::ceil(float(ink.x + ink.width) * kUnit + shift)) + 1 + outline - left;
    const int height = int(std::ceil(float(ink.y + ink.height) * kUnit)) + 1 + outline - top;

    const Owned<cairo_surface_t> surface(cairo_image_surface_create(CAIRO_FORMAT_A8, width, height));
    const Owned<cairo_t> cr(cairo_create(surface.get()));
    cairo_set_scaled_font(cr.get(), pango_cairo_font_get_scaled_font(reinterpret_cast<PangoCairoFont*>(g.font)));
    // Moves the origin so that the upper left corner of the measured box falls on that of the
    // surface.
    const cairo_glyph_t glyph{g.glyph, double(shift) - left, double(-top)};
    cairo_glyph_path(cr.get(), &glyph, 1); // cairo puts its own pictures of glyphs on whole pixels only
    if (outline)
    {
        // A stroke lies half inside the shape, so twice the width makes it grow by the outline on
        // each side. The path is kept for the fill that follows.
        cairo_set_line_width(cr.get(), outline * 2);
        cairo_set_line_join(cr.get(), CAIRO_LINE_JOIN_ROUND);
        cairo_stroke_preserve(cr.get());
    }
    cairo_fill(cr.get());
    cairo_surface_flush(surface.get());

    ShapedText::Place place{{}, float(left), float(top)};
    glyphs.Add(width, height, cairo_image_surface_get_data(surface.get()), cairo_image_surface_get_stride(surface.get()), place.rect);
    return entry->second = place;
}

/// None until it is done; the first call that finds a worker free starts it.
std::optional<std::vector<uint8_t>> TextCache::PaintedByWorker(const std::string& key, std::string_view name, int size)
{
    // Pixels painted for the atlas before this one are moved over instead of being painted again.
    if (auto before = _paintedBefore.extract(key)) return _painted.insert(std::move(before)).position->second;
    const auto isAtWork = [](const auto& entry) { return entry.second.wait_for(std::chrono::seconds(0)) != std::future_status::ready; };
    auto entry = _painting.find(key);
    if (entry == _painting.end())
    {
        // Finished work that nobody has fetched yet doesn't count, so it can't keep new work from
        // starting.
        if (std::ranges::count_if(_painting, isAtWork) >= kIconWorkers) return {};
        // The name must be one that FindSlow knows, which Icon checks before. A packaged_task
        // can't be copied, but a lambda holding a shared pointer to it can.
        const auto work = std::make_shared<std::packaged_task<std::vector<uint8_t>()>>((*Icons::FindSlow(name))(size));
        entry = _painting.emplace(key, work->get_future()).first;
        Workers::Run([work] { (*work)(); });
    }
    if (isAtWork(*entry)) return {};
    // The caller gets a copy; the original stays for the next generation of the atlas.
    return _painted[key] = _painting.extract(entry).mapped().get();
}

AtlasRect TextCache::Icon(const std::string& picture, int size)
{
    if (size < 1 || picture.empty()) return {};
    // The places belonged to the old atlas. Painted pixels are kept for one more generation, and
    // those not asked for during it are dropped at the next change.
    if (_iconGeneration != icons.Generation())
    {
        _icons.clear();
        _iconsInAnySize.clear();
        _paintedBefore = std::exchange(_painted, {});
        _iconGeneration = icons.Generation();
    }
    // A larger request gets the picture of 512 pixels.
    size = std::min(size, 512);
    const std::string key = fmt::format("{}/{}/{}", Texts::Language(), size, picture); // the language, because packages show names
    if (const auto known = _icons.find(key); known != _icons.end()) return known->second;
    const std::string sizeless = fmt::format("{}/{}", Texts::Language(), picture);
    const auto inOtherSize = [&] { // in another size it is blurred for a moment, which is less noticeable than a hole
        const auto other = _iconsInAnySize.find(sizeless);
        return other != _iconsInAnySize.end() ? other->second : AtlasRect{}; };
    // The clock starts at the first icon that isn't known yet, and that one is let through without
    // a look at the time, so every frame can get on by at least one.
    if (!_iconTime) _iconTime.emplace(_iconSeconds);
    else if (_iconTime->IsOver()) return inOtherSize();

    // The prefix is cut only from the name to be drawn. The keys keep it, so a grey picture and
    // its coloured one are stored separately.
    const bool isGrey = picture.starts_with(kGrey);
    const std::string name = picture.substr(isGrey ? kGrey.size() : 0);
    std::optional<std::vector<uint8_t>> painted;
    if (Icons::FindSlow(name) && !(painted = PaintedByWorker(key, name, size))) return inOtherSize();
    const Owned<cairo_surface_t> surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, size, size));
    const Owned<cairo_t> cr(cairo_create(surface.get()));
    if (painted) Icons::PutPixels(cr.get(), std::move(*painted), size);
    else if (const auto* draw = Icons::Find(name))
    {
        // Drawings are made in a square with sides of 1.
        cairo_scale(cr.get(), size, size);
        (*draw)(cr.get());
    }
    else DrawEmoji(cr.get(), name, size);
    // Cairo must have finished before its pixels are read and changed directly.
    cairo_surface_flush(surface.get());

    // Cairo keeps blue first.
    uint8_t* pixels = cairo_image_surface_get_data(surface.get());
    const int stride = cairo_image_surface_get_stride(surface.get());
    for (int y = 0; y < size; ++y)
    {
        for (uint8_t* p = pixels + y * stride; p < pixels + y * stride + size * 4; p += 4)
        {
            std::swap(p[0], p[2]);
            // Red is first after the swap, so the weights are 3, 6 and 1 tenths for red, green and
            // blue: pure red, 255, becomes 76. Alpha stays.
            if (isGrey) p[0] = p[1] = p[2] = uint8_t((p[0] * 3 + p[1] * 6 + p[2]) / 10);
        }
    }
    AtlasRect& place = _icons[key];
    // The entry in _icons stays even if the atlas didn't take the picture, so it isn't painted
    // again in this generation; only one that was taken may stand in for other sizes.
    if (icons.Add(size, size, pixels, stride, place)) _iconsInAnySize[sizeless] = place;
    return place;
}

/// At the font's own size first, then made smaller: the font renderer's own reduction looks ragged. A better filter can't be told from
/// this one, and takes half a millisecond more.
void TextCache::DrawEmoji(cairo_t* cr, const std::string& emoji, int size)
{
    const Owned<PangoLayout> layout(Lay(emoji, {.size = 109}));
    const Owned<PangoFontDescription> font(pango_font_description_from_string("Noto Color Emoji"));
    pango_font_description_set_absolute_size(font.get(), 109 * PANGO_SCALE);
    pango_layout_set_font_description(layout.get(), font.get());
    PangoRectangle ink;
    pango_layout_get_pixel_extents(layout.get(), &ink, nullptr);
    // Without ink there is nothing to scale, and the division below would fail.
    if (ink.width < 1 || ink.height < 1) return;

    const Owned<cairo_surface_t> full(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, ink.width, ink.height));
    const Owned<cairo_t> fullCr(cairo_create(full.get()));
    cairo_translate(fullCr.get(), -ink.x, -ink.y);
    pango_cairo_show_layout(fullCr.get(), layout.get());

    // The longer side fills the square and the shorter one is centred. Ink of 136 by 128 at size
    // 34 gives a scale of 0.25 and an offset of 4 downwards, in pixels before scaling, which is
    // one pixel in the result.
    const double scale = double(size) / std::max(ink.width, ink.height);
    cairo_scale(cr, scale, scale);
    cairo_set_source_surface(cr, full.get(), (size / scale - ink.width) / 2, (size / scale - ink.height) / 2);
    cairo_pattern_set_filter(cairo_get_source(cr), CAIRO_FILTER_GOOD);
    cairo_paint(cr);
}

// Has to run before the frame's first icon: without it the time of the last frame would stay used
// up and no new icons would be painted.
void TextCache::BeginFrame()
{
    _iconSeconds = _iconShare.Next();
    _iconTime.reset();
    glyphs.BeginFrame();
    icons.BeginFrame();
}
}
