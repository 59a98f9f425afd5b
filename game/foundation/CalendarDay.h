// Days of the device's calendar, kept in the preferences as texts like "2026-03-01".
#pragma once
#include <chrono>
#include <optional>
#include <string>
#include <string_view>

namespace Marrowby::CalendarDay
{
constexpr const char* kPattern = "%Y-%m-%d";
constexpr const char* kShortPattern = "%y-%m-%d"; ///< for the days kept in Prefs

std::string Today();
/// Midnights between that day and today; negative if the clock was set back, none if the text isn't a date.
std::optional<int> DaysSince(std::string_view day, const char* pattern = kPattern);
std::optional<std::string> Before(std::string_view day);
/// Sets the day to today. True if a new day has begun or the text wasn't a date.
///
/// Tomorrow stays: the clock was set back, and when it goes forward again, that isn't a new day. A day further ahead came from a clock that
/// was wrong, and would hold everything up until then.
bool Turn(std::string& day, const char* pattern = kPattern);
bool TurnStored(std::string_view key); ///< the same for a day in the preferences
/// By the calendar: a day on which the clocks change doesn't have 24 hours.
std::chrono::seconds UntilMidnight();
}
