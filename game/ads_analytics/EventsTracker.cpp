/*
 * Ends a day's statistics; the reset comes last because it clears them.
 */
#include "game/ads_analytics/EventsTracker.h"
#include "engine/core/NotBuilt.h"
#include "game/foundation/Prefs.h"

namespace Marrowby
{
void EventsTracker::LogDayCompletedEvents()
{
    NOT_BUILT("reporting the day");
    Prefs::ResetDayBasePrefs();
}
}
