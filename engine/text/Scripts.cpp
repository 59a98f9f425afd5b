/*
 * Prepares texts for scripts that run right to left or have wide letters. A text with Arabic
 * letters is cut into amounts, marks and single bytes, and its amounts are wrapped so that they
 * keep their order; other texts come back unchanged.
 */
#include "engine/text/Scripts.h"
#include <algorithm>
#include <glib.h>

namespace Engine
{
namespace
{
// A right-to-left mark, and the pair that isolates left-to-right text between them.
constexpr std::string_view kRightToLeft = "\u200F", kAmountBegin = "\u2066", kAmountEnd = "\u2069";

/// The letters U+0600 to U+06FF begin with these bytes.
bool HasArabic(std::string_view text) { return std::ranges::any_of(text, [](uint8_t c) { return c >= 0xD8 && c <= 0xDB; }); }

/// The length in bytes of the amount that the text begins with; 0 when there is none.
size_t AmountLength(std::string_view text)
{
    const auto isDigit = [text](size_t i) { return i < text.size() && g_ascii_isdigit(text[i]); };
    // "-$1,250.50%" counts as a whole, but "10:30." ends before the last point, as no digit
    // follows it.
    size_t end = text.find_first_not_of("+-$");
    if (!isDigit(end)) return 0;
    while (isDigit(end) || (isDigit(end + 1) && std::string_view(".,:/").find(text[end]) != text.npos)) ++end;
    return end + text.substr(end).starts_with('%');
}
}

const LanguageName& NamesOfLanguage(std::string_view english)
{
    const auto* found = std::ranges::find(kLanguageNames, english, &LanguageName::english);
    // An unknown name gets the first language of the table.
    return found == std::end(kLanguageNames) ? kLanguageNames[0] : *found;
}

std::string InReadingOrder(std::string_view text)
{
    if (!HasArabic(text)) return std::string(text);
    std::string ordered(kRightToLeft);
    while (!text.empty())
    {
        const size_t amount = AmountLength(text), markEnd = text[0] == '<' ? text.find('>') : text.npos;
        // A mark is copied whole: ReadMarkup wouldn't know <size=75%> with its number wrapped.
        const std::string_view piece = text.substr(0, amount ? amount : markEnd != text.npos ? markEnd + 1 : 1);
        if (amount) ordered.append(kAmountBegin).append(piece).append(kAmountEnd);
        else ordered += piece;
        text.remove_prefix(piece.size());
    }
    return ordered;
}

int WidthInLetters(std::string_view text)
{
    int width = 0;
    for (const char* at = text.data(); at < text.data() + text.size(); at = g_utf8_next_char(at))
    {
        // Combining marks count 0 and wide characters 2, so "a漢" is 3. The text has to be valid
        // UTF-8.
        const gunichar point = g_utf8_get_char(at);
        width += g_unichar_iszerowidth(point) ? 0 : g_unichar_iswide(point) ? 2 : 1;
    }
    return width;
}
}
