/*
 * Splits a marked text into plain text, spans and sprites in one pass from left to right. What
 * stands between < and > is tried as a sprite, an opening mark and a closing mark, in that order,
 * and is copied as text when it is none of them. Opening marks add a span and note its place in a
 * list of open ones; closing marks look there for the span to end. Positions count bytes of the
 * plain text so far, not of the input.
 */
#include "engine/text/Markup.h"
#include "engine/core/Numbers.h"
#include <algorithm>
#include <charconv>
#include <optional>

namespace Engine
{
namespace
{
using Mark = Markup::Mark;

std::optional<uint32_t> ReadColour(std::string_view text)
{
    constexpr std::pair<std::string_view, uint32_t> kNames[] = {
        {"red", 0xFF0000}, {"green", 0x008000}, {"blue", 0x0000FF}, {"white", 0xFFFFFF}, {"black", 0x000000}, {"yellow", 0xFFFF00}};
    for (const auto& [name, value] : kNames) if (text == name) return value;
    // Nine characters are #RRGGBB and two more, which are ignored.
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return {};
    uint32_t value = 0;
    const auto [end, error] = std::from_chars(text.data() + 1, text.data() + 7, value, 16);
    // All six digits have to be read: "#12G456" stops at the G and is no colour.
    return error == std::errc() && end == text.data() + 7 ? std::optional(value) : std::nullopt;
}

std::string_view Unquoted(std::string_view text)
{
    // A single quotation mark is both first and last, but it is left alone, as there is no pair to
    // take off.
    return text.size() > 1 && text.front() == '"' && text.back() == '"' ? text.substr(1, text.size() - 2) : text;
}

std::optional<Markup::Span> ReadOpening(std::string_view mark)
{
    const size_t equals = mark.find('=');
    const std::string_view name = mark.substr(0, equals);
    const std::string_view value = equals == mark.npos ? std::string_view() : Unquoted(mark.substr(equals + 1));
    if (name == "b") return Markup::Span{.mark = Mark::Bold};
    if (name == "s") return Markup::Span{.mark = Mark::Strike};
    if (name == "u") return Markup::Span{.mark = Mark::Underline};
    if (name == "color")
    {
        const auto colour = ReadColour(value);
        if (colour) return Markup::Span{.mark = Mark::Colour, .colour = *colour};
    }
    if (name == "size" && value.ends_with('%'))
    {
        const auto percent = ParseFloat(value.substr(0, value.size() - 1));
        // 75% gives 0.75, and 500% is held to 3. A value that is no number makes the whole mark
        // text.
        if (percent) return Markup::Span{.mark = Mark::Size, .size = std::clamp(*percent / 100, 0.25f, 3.f)};
    }
    return {};
}

std::optional<Mark> ReadClosing(std::string_view mark)
{
    constexpr std::pair<std::string_view, Mark> kNames[] = {
        {"/b", Mark::Bold}, {"/s", Mark::Strike}, {"/u", Mark::Underline}, {"/color", Mark::Colour}, {"/size", Mark::Size}};
    for (const auto& [name, value] : kNames) if (mark == name) return value;
    return {};
}

std::optional<int> ReadSprite(std::string_view mark)
{
    constexpr std::string_view kStart = "sprite index=";
    if (!mark.starts_with(kStart)) return {};
    return ParseInt(Unquoted(mark.substr(kStart.size())));
}
}

Markup ReadMarkup(std::string_view text)
{
    Markup out;
    std::vector<size_t> open; // places in `spans`
    for (size_t i = 0; i < text.size();)
    {
        const size_t end = text[i] == '<' ? text.find('>', i) : text.npos;
        if (end == text.npos)
        {
            out.plain += text[i++];
            continue;
        }
        const std::string_view mark = text.substr(i + 1, end - i - 1);
        const int at = int(out.plain.size());
        if (const auto sprite = ReadSprite(mark))
        {
            // The place is taken before the placeholder is added, so it is where the placeholder
            // begins.
            out.sprites.push_back({at, *sprite});
            out.plain += Markup::kPlaceholder;
        }
        else if (auto span = ReadOpening(mark))
        {
            span->begin = at;
            open.push_back(out.spans.size());
            out.spans.push_back(*span);
        }
        else if (const auto closing = ReadClosing(mark))
        {
            // The innermost open span of this kind, even if others were opened after it. In
            // "<b><s>x</b>y</s>" bold covers x, and the strike goes on over x and y. With none
            // open, the mark vanishes from the text.
            const auto last = std::find_if(open.rbegin(), open.rend(), [&](size_t s) { return out.spans[s].mark == *closing; });
            if (last != open.rend())
            {
                out.spans[*last].end = at;
                // `base()` of a reverse iterator is one place further on, hence the step before
                // it.
                open.erase(std::next(last).base());
            }
        }
        else
        {
            // Copies only the <, as a real mark may follow before the same >. In "1 < 2 <b>x</b>"
            // the first < reaches to the end of <b>, and that is still read afterwards.
            out.plain += text[i++];
            continue;
        }
        i = end + 1;
    }
    // What was never closed lasts to the end of the text.
    for (const size_t s : open) out.spans[s].end = int(out.plain.size());
    return out;
}
}
