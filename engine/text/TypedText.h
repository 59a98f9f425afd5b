#pragma once
#include <string>
#include <string_view>

namespace Engine
{
/// What somebody typed, or any bytes from outside, as one line that is safe to show: without marks, control characters and broken
/// UTF-8, with single blanks between its words and at most `limit` characters as a reader counts them. Empty when nothing of it
/// can be seen.
std::string PlainLine(std::string_view text, int limit);

/// In every script that has upper and lower case. Both must be valid UTF-8.
bool ReadsTheSameIgnoringCase(const std::string& a, const std::string& b);
}
