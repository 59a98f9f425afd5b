/*
 * Turns arbitrary bytes into one short line for display, and compares two texts without regard to
 * case. PlainLine cuts the input by bytes, strips marks and control characters until nothing
 * changes, then shortens the line by characters. That last step counts code points, so it must
 * follow the one that drops broken UTF-8.
 */
#include "engine/text/TypedText.h"
#include "engine/core/Strings.h"
#include "engine/text/Markup.h"
#include <memory>
#include <pango/pango.h>

namespace Engine
{
namespace
{
constexpr size_t kMostBytesOfCharacter = 40; // the longest emoji has 35; only accents piled on a letter make more

/// Calls with each code point and its bytes; those that aren't UTF-8 are passed over.
template <class F> void ForEachCodePoint(std::string_view text, F visit)
{
    while (!text.empty())
    {
        const gunichar point = g_utf8_get_char_validated(text.data(), gssize(text.size()));
        const bool isValid = g_unichar_validate(point);
        // A broken byte is passed over alone, so reading goes on at the next good character: 'a',
        // 0xC3, 'b' gives a and b.
        const size_t size = isValid ? size_t(g_unichar_to_utf8(point, nullptr)) : 1;
        if (isValid) visit(point, text.substr(0, size));
        text.remove_prefix(size);
    }
}

/// The joiners stay: emoji and Persian need them.
bool IsSteering(gunichar point)
{
    constexpr gunichar kNonJoiner = 0x200C, kJoiner = 0x200D, kSpritePlaceholder = 0xFFFC;
    // Both are format characters too, so they must leave before the test below, which drops that
    // whole class.
    if (point == kNonJoiner || point == kJoiner) return false;
    return g_unichar_iscntrl(point) || g_unichar_type(point) == G_UNICODE_FORMAT || point == kSpritePlaceholder;
}

std::string WithoutSteering(std::string_view text)
{
    std::string line;
    ForEachCodePoint(text, [&](gunichar point, std::string_view bytes) {
        // Blanks are tested first: tabs and line breaks are control characters as well and would
        // vanish, joining two words.
        if (g_unichar_isspace(point)) line += line.ends_with(' ') ? "" : " ";
        else if (!IsSteering(point)) line += bytes; });
    return line;
}

std::string FirstCharacters(std::string_view line, int limit)
{
    std::vector<PangoLogAttr> places(line.size() + 1);
    pango_get_log_attrs(line.data(), int(line.size()), -1, pango_language_get_default(), places.data(), int(places.size()));
    std::string first;
    size_t place = 0, bytesOfCharacter = 0;
    ForEachCodePoint(line, [&](gunichar, std::string_view bytes) {
        // Only the start of a character lowers the limit; accents and joined emoji count with it.
        // With a limit of 2, "abc" goes 1, 0, -1 and gives "ab".
        if (places[place++].is_cursor_position) --limit, bytesOfCharacter = 0;
        bytesOfCharacter += bytes.size();
        if (limit >= 0 && bytesOfCharacter <= kMostBytesOfCharacter) first += bytes; });
    return first;
}

bool HasInk(std::string_view line)
{
    bool hasInk = false;
    ForEachCodePoint(line, [&](gunichar point, std::string_view) { hasInk |= g_unichar_isgraph(point) && !g_unichar_iszerowidth(point); });
    return hasInk;
}
}

std::string PlainLine(std::string_view text, int limit)
{
    constexpr size_t kMostBytes = 4096; // a file may hold any length
    std::string line(text.substr(0, kMostBytes));
    // Until nothing changes: taking a mark out of "<<b>b>" leaves another.
    for (std::string before; before != line;) line = WithoutSteering(ReadMarkup(before = line).plain);
    if (!HasInk(line)) return {};
    line = FirstCharacters(Trimmed(line), limit);
    // The cut may leave a blank at the end, or nothing visible: "ab cd" cut to 3 is "ab ", then
    // "ab".
    return HasInk(line) ? std::string(Trimmed(line)) : std::string();
}

bool ReadsTheSameIgnoringCase(const std::string& a, const std::string& b)
{
    using Folded = std::unique_ptr<char, decltype(&g_free)>;
    const Folded first(g_utf8_casefold(a.c_str(), -1), g_free), second(g_utf8_casefold(b.c_str(), -1), g_free);
    return std::string_view(first.get()) == second.get();
}
}
