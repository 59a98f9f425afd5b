#pragma once
#include <chrono>
#include <ctime>
#include <optional>
#include <string>
#include <string_view>

namespace Engine
{
// Texts of dates and times, the same in every language. Patterns are those of strftime, numbers only: "%Y-%m-%d %H:%M:%S".

std::string DateText(const std::tm& parts, const char* pattern);
/// Nothing when the text doesn't follow the pattern or names no day of the calendar.
std::optional<std::tm> ParseDate(std::string_view text, const char* pattern);

/// From seconds since 1970. Moments that a file or server puts before that year or after 2200 are moved to those limits: otherwise the
/// clock's numbers would overflow, if only in the difference of two moments.
std::chrono::system_clock::time_point MomentOf(std::time_t time);

/// A moment as "2026-03-01T12:30:05.1234567Z".
std::string UtcText(std::chrono::system_clock::time_point moment);
std::optional<std::chrono::system_clock::time_point> ParseUtc(std::string_view text);
}
