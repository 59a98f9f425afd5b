#pragma once
#include <string>

namespace Marrowby
{
/// Advertisements needed to claim all tips: one per `cashToRV` dollars, at least one and at most `rewardedCap`.
int AdsForTips(float tips, int cashToRV, int rewardedCap);
int EnergyForTips(int ads); ///< instead of that many advertisements

/// How many of `count` coins lie in a jar that is filled this far (0 to 1). Even the smallest tip shows as one.
int CoinsInJar(float fill, int count);

/// Renews the day's claims when the local date has moved on since they were made.
void RenewDailyTipClaims();
std::string TimeUntilMidnightText(); ///< "07:59:30"
}
