/*
 * Declares what is remembered about remote configuration: the economy data set, the texts and
 * assignment of A/B tests, and whether the next load prefers the cloud. Test texts are reached by
 * test type, with those entered by hand apart from those fetched.
 */
#pragma once
#include "game/foundation/Prefs.h"

namespace Marrowby
{
enum class EMSExperienceType : int32_t;
enum class JsonABTestType : int32_t;
}

/// Remote configuration and cloud.
namespace Marrowby::Prefs
{
PREF(bool, EconomyDataSetPreviouslyChanged, false)
PREF(int, PreviousEconomyDataSetValue, 0)
PREF(int, EconomyDataSetFetchedSessionValue, 0)
std::string GetABTestTestingJson(JsonABTestType abTestType); ///< entered by testers
void SetABTestTestingJson(JsonABTestType abTestType, const std::string& json);
std::string GetABTestServerSavedJson(JsonABTestType abTestType); ///< fetched last
void SetABTestServerSavedJson(JsonABTestType abTestType, const std::string& json);
PREF(bool, ApplyABTestTestingJsons, false)
PREF(std::string, AssignedABTestName, "Unassigned")
PREF_AS("AssignedABTestValue", std::string, AssignedABTestBucketValue, "Unassigned")
PREF(std::string, ABTestAssigningDate, "Unassigned")
Marrowby::EMSExperienceType EMSExperienceType();
// The type is qualified because the getter of the same name hides the enum inside Prefs.
void SetEMSExperienceType(Marrowby::EMSExperienceType value);
OPTIONAL_PREF(BaseJson)
PREF(bool, PreferServerData, false) ///< the next load takes the cloud's copies
}
