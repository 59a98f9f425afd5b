#pragma once
#include "game/foundation/Prefs.h"

namespace Marrowby
{
enum class SeasonNameType : int32_t;
}

/// Seasons, offers, boosters, tips and the survey.
namespace Marrowby::Prefs
{
PREF(bool, SeasonPassActive, false)
PREF(std::string, SeasonData, "")
PREF(std::string, SeasonEndDate, "")
PREF(int, CurrentSeasonPassName, 0)
SeasonNameType CurrentSeasonNameType();
void SetCurrentSeasonNameType(SeasonNameType value);
PREF(std::string, BuffStartTime, "")
PREF(std::string, BuffEndTime, "")
PREF_AS("ROVariant", std::string, RollingOfferActiveVariant, "")
PREF_AS("ROStepCount", int, RollingOfferStepCount, 0)
PREF_AS("ROExpiryTime", std::string, RollingOfferExpiryTime, "")
PREF_AS("RORespawnTime", std::string, RollingOfferRespawnTime, "")
PREF(bool, SpeedBoosterInUse, false)
PREF(float, SpeedBoosterTime, 0) ///< seconds left
PREF(bool, BoxBoosterInUse, false)
PREF(float, BoxBoosterTimer, 0) ///< seconds left
PREF(bool, DailyRewardChainActive, false)
PREF(bool, VipCustomerFulfilled, true)
PREF(bool, SurveyDue, false) ///< since the last new level: it waits for a morning
std::string LastDateFreeTipOffered(); ///< "26-03-01"; today if there is none
void SetLastDateFreeTipOffered(const std::string& value);
PREF(float, TipJarCollectedAmount, 0)
PREF(int, TipClaimCountToday, 0)
}
