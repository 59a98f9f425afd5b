#pragma once
#include <string>

namespace Marrowby
{
/// Advertisements that a claim of all tips takes: one for each `cashToRV` of them, at least one and at most `rewardedCap`.
int AdsForTips(float tips, int cashToRV, int rewardedCap);
int EnergyForTips(int ads); ///< in place of so many advertisements

/// Of `count` coins, those that lie in a jar which is filled that far (0 to 1). The smallest tip shows as one.
int CoinsInJar(float fill, int count);

/// Gives back the claims of the day when the local calendar has moved on since they were made.
void RenewDailyTipClaims();
std::string TimeUntilMidnightText(); ///< "07:59:30"
}
