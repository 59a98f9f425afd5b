/*
 * Splits, trims and compares text byte by byte, independent of the locale. The views that come out
 * of splitting and trimming point into the caller's text, which must outlive them.
 */
#include "engine/core/Strings.h"
#include <algorithm>

namespace Engine
{
std::vector<std::string_view> Split(std::string_view text, char separator)
{
    std::vector<std::string_view> parts;
    for (size_t end; (end = text.find(separator)) != std::string_view::npos; text.remove_prefix(end + 1))
        parts.push_back(text.substr(0, end));
    // What follows the last separator counts even when empty: "a," gives "a" and "".
    parts.push_back(text);
    return parts;
}

std::string_view Trimmed(std::string_view text)
{
    constexpr std::string_view kBlanks = " \t\r\n\v\f";
    const size_t first = text.find_first_not_of(kBlanks);
    // Text of blanks alone has no first character to cut at, so it gives an empty view.
    return first == std::string_view::npos ? std::string_view() : text.substr(first, text.find_last_not_of(kBlanks) + 1 - first);
}

namespace
{
char Lower(char c) { return c >= 'A' && c <= 'Z' ? char(c + 'a' - 'A') : c; }
}

bool EqualsIgnoringCase(std::string_view a, std::string_view b) { return std::ranges::equal(a, b, {}, Lower, Lower); }

std::string LowerCase(std::string text)
{
    std::ranges::transform(text, text.begin(), Lower);
    return text;
}
}
