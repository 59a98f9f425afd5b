// Days of the device's calendar, kept in the preferences as texts like "2026-03-01".
#pragma once
#include <chrono>
#include <optional>
#include <string>
#include <string_view>

namespace Marrowby::CalendarDay
{
constexpr const char* kPattern = "%Y-%m-%d";
constexpr const char* kShortPattern = "%y-%m-%d"; ///< of the days that Prefs names

std::string Today();
/// Midnights between that day and today; negative when the clock was set back, none when the text names no day.
std::optional<int> DaysSince(std::string_view day, const char* pattern = kPattern);
std::optional<std::string> Before(std::string_view day);
/// Moves the day on to today. True when a later one has begun, or the text named none.
///
/// Tomorrow stays: the clock was set back and may go forward again, which is no new day. A day further ahead came from a clock that was
/// wrong, and would hold up everything until then.
bool Turn(std::string& day, const char* pattern = kPattern);
bool TurnStored(std::string_view key); ///< the same for a preference
/// By the calendar: a day on which the clocks change hasn't 24 hours.
std::chrono::seconds UntilMidnight();
}
