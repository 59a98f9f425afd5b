#pragma once
#include "game/foundation/Prefs.h"

/// Money, energy, level and experience.
namespace Marrowby::Prefs
{
float UserCash(); ///< 40 at first
void SetUserCash(float value);
int UserCash_int(); ///< without the cents
int UserEnergy(); ///< 100 at first
void SetUserEnergy(int value);
PREF(float, UserUnSavedCash, 0) ///< net change since the last copy in the cloud
PREF(int, UserUnSavedEnergy, 0)
PREF(int, UserLevel, 1)
int UserXp();
void SetUserXp(int value);
PREF(int, ServerFetchedUserLevel, 1) ///< found in a restored cloud copy
PREF_AS("levelBarNormalizeValue", float, LevelBarNormalizeValue, 0) ///< 0 to 1
PREF(std::string, LevelBounds, "") ///< the level, and the experience at which it and the next begin

// Experience for each customer served, each one woken or called off the phone, each thing cleaned
int CustomerProcessXp();
void SetCustomerProcessXp(int value);
int SleepingCustomerXp();
void SetSleepingCustomerXp(int value);
int CallingCustomerXp();
void SetCallingCustomerXp(int value);
int CleanLitterXp();
void SetCleanLitterXp(int value);
int CleanSplillageXp();
void SetCleanSplillageXp(int value);
}
