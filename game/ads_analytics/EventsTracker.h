#pragma once

namespace Marrowby
{
/// Reports what happens in the game.
class EventsTracker
{
public:
    static void LogDayCompletedEvents(); ///< and begins the day's statistics anew
};
}
