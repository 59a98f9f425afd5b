/*
 * Declares counters in two separate families, one for the day and one for the level. Callers add
 * amounts instead of writing totals, and each family has its own reset.
 */
#pragma once
#include "game/foundation/Prefs.h"

namespace Marrowby
{
// The underlying type must equal that of the full definition, or a source that sees both won't
// compile.
enum class DayBasedStatsType : int32_t;
enum class LevelBasedStatsType : int32_t;
}

/// Statistics. `None` isn't counted.
namespace Marrowby::Prefs
{
int GetDayBaseStatsInt(DayBasedStatsType statsType);
float GetDayBaseStatsFloat(DayBasedStatsType statsType); ///< AdRevenue, TotalOrderValue and DeliveryBonusCashTotal only
void AddDayBaseStatsInt(DayBasedStatsType statsType, int addingValue);
void AddDayBaseStatsFloat(DayBasedStatsType statsType, float addingValue);
void ResetDayBasePrefs();
int GetLevelBaseStatInt(LevelBasedStatsType statsType);
float GetLevelBaseStatFloat(LevelBasedStatsType statsType); ///< the same three
void AddLevelBaseStatsInt(LevelBasedStatsType statsType, int addingValue);
void AddLevelBaseStatsFloat(LevelBasedStatsType statsType, float addingValue);
void ResetLevelBasePrefs();
}
