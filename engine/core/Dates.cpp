/*
 * Converts between moments, calendar parts and text. Writing goes from the moment through gmtime_r
 * to DateText; reading goes back through ParseDate, timegm and MomentOf, so neither depends on the
 * local time zone. Both treat the fraction of a second apart, since std::tm holds whole seconds
 * only.
 */
#include "engine/core/Dates.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include <fmt/format.h>

namespace Engine
{
using namespace std::chrono;

std::string DateText(const std::tm& parts, const char* pattern)
{
    char text[64];
    // strftime gives 0 when the text doesn't fit, and the result is then empty.
    return std::string(text, std::strftime(text, sizeof text, pattern, &parts));
}

std::optional<std::tm> ParseDate(std::string_view text, const char* pattern)
{
    std::tm parts{};
    // A pattern without a day leaves this as it is; day 0 would fail the calendar check below.
    parts.tm_mday = 1;
    const std::string whole(Trimmed(text));
    const char* end = strptime(whole.c_str(), pattern, &parts);
    if (!end || *end) return std::nullopt;
    const year_month_day day(year(parts.tm_year + 1900), month(unsigned(parts.tm_mon + 1)), std::chrono::day(unsigned(parts.tm_mday)));
    return day.ok() ? std::optional(parts) : std::nullopt; // strptime takes the 31st of any month
}

system_clock::time_point MomentOf(std::time_t time)
{
    constexpr std::time_t kLatest = sys_seconds(sys_days(year(2200) / 1 / 1)).time_since_epoch().count();
    return system_clock::from_time_t(std::clamp<std::time_t>(time, 0, kLatest));
}

std::string UtcText(system_clock::time_point moment)
{
    // Rounding down keeps the fraction from going negative before 1970.
    const auto whole = floor<seconds>(moment);
    const std::time_t time = system_clock::to_time_t(whole);
    std::tm parts{};
    gmtime_r(&time, &parts);
    // Seven places count steps of 100 ns: 123456700 ns is written as 1234567.
    return fmt::format("{}.{:07}Z", DateText(parts, "%Y-%m-%dT%H:%M:%S"), duration_cast<nanoseconds>(moment - whole).count() / 100);
}

std::optional<system_clock::time_point> ParseUtc(std::string_view text)
{
    text = Trimmed(text);
    if (!text.ends_with('Z')) return std::nullopt;
    text.remove_suffix(1);
    const size_t point = text.find('.');
    const std::optional<double> fraction = point == std::string_view::npos ? 0 : ParseDouble(text.substr(point));
    std::optional<std::tm> parts = ParseDate(text.substr(0, point), "%Y-%m-%dT%H:%M:%S");
    if (!parts || !fraction) return std::nullopt;
    return MomentOf(timegm(&*parts)) + duration_cast<system_clock::duration>(duration<double>(*fraction));
}
}
