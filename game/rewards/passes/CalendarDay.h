// Days of the device's calendar, kept in the preferences as "2026-03-01".
#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace Marrowby::CalendarDay
{
std::string Today();
/// Midnights between that day and today; negative when the clock was set back, none when the text names no day.
std::optional<int> DaysSince(std::string_view day);
std::optional<std::string> Before(std::string_view day);
/// Keeps today under that key. True when another day stood there, or none.
bool Turn(std::string_view key);
/// "01:30" at half past ten in the evening.
std::string TimeUntilMidnight();
}
