#pragma once
#include <string>

namespace Marrowby
{
/// A time of day as players read it: 840 game minutes since midnight are "02:00 PM", and "14:00" in all languages but English.
std::string ClockText(int minutesSinceMidnight);

/// Progress of the sunset, from 0 to 1, with that many game minutes of the day left. It ends 90 minutes before closing.
float SunsetShare(int remainingMinutes, int startsAtRemaining);

constexpr float SunIntensity(float sunsetShare) { return 1 - 0.5f * sunsetShare; }
}
