/*
 * Compares stored day texts with the device's local date by turning both into whole calendar days
 * first. Turn builds on DaysSince to decide whether a new day has begun, and TurnStored wraps it
 * in a read and a write of the preferences. A text must be read with the same pattern with which
 * it was written.
 */
#include "game/foundation/CalendarDay.h"
#include "engine/core/Dates.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Time.h"
#include <fmt/format.h>

namespace Marrowby
{
namespace
{
/// Counted by the calendar, not by the clock: a day on which summer time begins has 23 hours.
std::chrono::sys_days DayOf(const std::tm& parts)
{
    // tm counts years from 1900 and months from 0.
    return std::chrono::year(parts.tm_year + 1900) / (parts.tm_mon + 1) / parts.tm_mday;
}
}

std::string CalendarDay::Today() { return Engine::DateText(Engine::Time::Local(), kPattern); }

std::optional<int> CalendarDay::DaysSince(std::string_view day, const char* pattern)
{
    const std::optional<std::tm> parts = Engine::ParseDate(day, pattern);
    if (!parts) return std::nullopt;
    // The time of day is dropped on both sides, so 23:59 yesterday and 00:01 today are one day
    // apart.
    return int((DayOf(Engine::Time::Local()) - DayOf(*parts)).count());
}

std::optional<std::string> CalendarDay::Before(std::string_view day)
{
    const std::optional<std::tm> parts = Engine::ParseDate(day, kPattern);
    if (!parts) return std::nullopt;
    // Subtracting from a count of days crosses months correctly: 2026-03-01 gives 2026-02-28.
    const std::chrono::year_month_day before = DayOf(*parts) - std::chrono::days(1);
    return fmt::format("{:04}-{:02}-{:02}", int(before.year()), unsigned(before.month()), unsigned(before.day()));
}

bool CalendarDay::Turn(std::string& day, const char* pattern)
{
    constexpr int kTomorrow = -1;
    const std::optional<int> passed = DaysSince(day, pattern);
    if (passed != kTomorrow) day = Engine::DateText(Engine::Time::Local(), pattern);
    // Yesterday gives 1 and is new; today gives 0 and tomorrow -1, which aren't. An unreadable
    // text counts as 1, so it is replaced and reported as new.
    return passed.value_or(1) > 0;
}

bool CalendarDay::TurnStored(std::string_view key)
{
    std::string day = Engine::Preferences::GetText(key);
    const bool isNew = Turn(day);
    Engine::Preferences::SetText(key, day);
    return isNew;
}

std::chrono::seconds CalendarDay::UntilMidnight()
{
    std::tm midnight = Engine::Time::Local();
    // On the 31st this makes day 32, which FromLocal has to carry into the next month.
    ++midnight.tm_mday;
    midnight.tm_hour = midnight.tm_min = midnight.tm_sec = 0;
    // Rounded down, so the last fraction of a second before midnight gives 0.
    return std::chrono::floor<std::chrono::seconds>(Engine::Time::FromLocal(midnight) - Engine::Time::Utc());
}
}
