/*
 * Turns the minutes of the game's day into a clock text and into the progress of the sunset.
 */
#include "game/economy/DayRules.h"
#include "engine/text/Texts.h"
#include <algorithm>
#include <fmt/format.h>

namespace Marrowby
{
std::string ClockText(int minutesSinceMidnight)
{
    // Hours 0 and 12 both show as 12, and the hour wraps at 24: 1500 minutes are "01:00 AM".
    const int hour = minutesSinceMidnight / 60 % 24, shown = hour % 12 == 0 ? 12 : hour % 12;
    if (Engine::Texts::Language() != "English") return fmt::format("{:02}:{:02}", hour, minutesSinceMidnight % 60);
    return fmt::format("{:02}:{:02} {}", shown, minutesSinceMidnight % 60, hour < 12 ? "AM" : "PM");
}

float SunsetShare(int remainingMinutes, int startsAtRemaining)
{
    constexpr int kOverAtRemaining = 90;
    if (remainingMinutes > startsAtRemaining) return 0; // even if it starts later than it should end
    // With a start at 290, 190 minutes left give 1 - 100 / 200 = 0.5.
    const float share = 1 - float(remainingMinutes - kOverAtRemaining) / float(startsAtRemaining - kOverAtRemaining);
    return std::clamp(share, 0.0f, 1.0f);
}
}
