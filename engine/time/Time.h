#pragma once
#include <chrono>
#include <ctime>

namespace Engine
{
/// One source feeds every clock; tests set and advance it.
///
/// Scaled time stands still while the application is paused and runs faster or slower by the scale. Unscaled time goes on.
class Time
{
public:
    static double Now() { return s_now; }            ///< scaled seconds since the start
    static float Delta() { return s_delta; }         ///< scaled seconds of this frame, at most kLongestFrame * Scale()
    static double UnscaledNow() { return s_unscaledNow; }
    static float UnscaledDelta() { return s_unscaledDelta; }
    static float Scale() { return s_scale; }
    static void SetScale(float scale) { s_scale = scale; }

    static constexpr float kLongestFrame = 1 / 3.0f; ///< a longer one is cut: the game doesn't leap after a stall
    static constexpr float kFixedDelta = 0.02f;      ///< of a physics step
    static constexpr double kSlack = 1e-5;           ///< sums of frame times are a little off: what is due within this time is due now

    using Moment = std::chrono::system_clock::time_point;
    static Moment Utc() { return s_utc; }
    static std::tm Local(Moment moment = Utc());
    static std::tm UtcParts(Moment moment = Utc());
    static Moment FromLocal(std::tm parts);
    static void SetUtc(Moment moment) { s_utc = moment; }

    /// Called by the application.
    static void Advance(double realSeconds, bool paused);
    static void Reset();

private:
    static double s_now, s_unscaledNow;
    static float s_delta, s_unscaledDelta, s_scale;
    static Moment s_utc;
};
}
