#pragma once
#include "engine/core/Event.h"

namespace Marrowby
{
/// The store's day, which anybody may query. Its clock is in UIManagerClock.cpp.
struct StoreDay
{
    // In game hours
    static constexpr int totalWorkGameHours = 12;
    static constexpr int openShopAtGameHour = 9;
    static constexpr int startSunSetAfterHour = 9; ///< after the opening
    static constexpr float dayWorkDurationInRealMinutes = 7;
    static constexpr float GetGameMinuteDurationInRealTime() { return dayWorkDurationInRealMinutes / float(totalWorkGameHours); } ///< seconds
    static constexpr int MinutesOfDay() { return totalWorkGameHours * 60; }
    static constexpr int SunsetStart() { return (totalWorkGameHours - startSunSetAfterHour) * 60; } ///< game minutes before closing

    static float RemainingDayTime() { return float(_remainingDayTime); } ///< game minutes
    static int RemainingDayRealTime() { return int(GetGameMinuteDurationInRealTime() * float(_remainingDayTime)); } ///< whole seconds

    /// Closes the day's figures, begins the next day with all its minutes and pays its wages. All in one frame: a player who quits finds
    /// the day either over or not, never in between.
    static void ResetNewDayProperties();

    // Others only read these.
    static inline bool dayEnded = false;       ///< the minutes are over and the next day hasn't begun
    static inline bool hasShopOpened = false;  ///< the clock runs
    static inline bool shopOpen = false;       ///< the gate is open: customers come in
    static inline float spendTimeOfTheDay = 0; ///< the time of day, in game minutes since midnight
    static inline int clockHours = 0;

    static inline Engine::Event<> onGameClockOneSecondPassed; ///< every game minute while the clock runs
    static inline Engine::Event<> onDayCompleted; ///< its figures are still there
    static inline Engine::Event<> onWagesDue;     ///< for the next day, and part of its figures
    static inline Engine::Event<> onNewDayStart;  ///< the player is back in the store

protected:
    static void ForgetDay() ///< a scene begins
    {
        dayEnded = hasShopOpened = shopOpen = false;
        spendTimeOfTheDay = 0;
        clockHours = _remainingDayTime = 0;
    }

    static inline int _remainingDayTime = 0; // game minutes
};
}
