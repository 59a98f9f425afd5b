/*
 * Keeps the scaled, unscaled and UTC clocks, which Advance moves on together by the real length of
 * a frame, and turns moments into calendar parts and back. Between two calls of Advance the scaled
 * and unscaled clocks stand still, so code within one frame sees one time.
 */
#include "engine/time/Time.h"
#include "engine/core/Dates.h"
#include <algorithm>

namespace Engine
{
double Time::s_now = 0, Time::s_unscaledNow = 0;
float Time::s_delta = 0, Time::s_unscaledDelta = 0, Time::s_scale = 1;
Time::Moment Time::s_utc = std::chrono::system_clock::now();

std::tm Time::Local(Moment moment)
{
    const std::time_t seconds = std::chrono::system_clock::to_time_t(moment);
    std::tm parts{};
    localtime_r(&seconds, &parts);
    return parts;
}

std::tm Time::UtcParts(Moment moment)
{
    const std::time_t seconds = std::chrono::system_clock::to_time_t(moment);
    std::tm parts{};
    gmtime_r(&seconds, &parts);
    return parts;
}

Time::Moment Time::FromLocal(std::tm parts)
{
    // -1 leaves it to mktime to work out whether summer time holds on that date.
    parts.tm_isdst = -1;
    return MomentOf(std::mktime(&parts));
}

void Time::Advance(double realSeconds, bool paused)
{
    s_unscaledDelta = float(realSeconds);
    s_unscaledNow += realSeconds;
    s_utc += std::chrono::duration_cast<Moment::duration>(std::chrono::duration<double>(realSeconds));
    // The cut comes before the scale: a stall of 2 s at scale 0.5 adds 1/6 s here, but 2 s to the
    // other clocks.
    const double scaled = paused ? 0 : std::min(realSeconds, double(kLongestFrame)) * s_scale;
    s_delta = float(scaled);
    s_now += scaled; // not the float: it would drift
}

void Time::Reset()
{
    s_now = s_unscaledNow = 0;
    s_delta = s_unscaledDelta = 0;
    s_scale = 1;
    s_utc = std::chrono::system_clock::now();
}
}
