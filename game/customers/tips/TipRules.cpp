/*
 * Works out what a full claim costs in advertisements and energy, how many coins a fill level
 * shows, and when the day's claim count returns to zero.
 */
#include "game/customers/tips/TipRules.h"
#include "engine/core/Numbers.h"
#include "game/foundation/CalendarDay.h"
#include "game/foundation/prefs/RewardPrefs.h"

namespace Marrowby
{
int AdsForTips(float tips, int cashToRV, int rewardedCap)
{
    if (cashToRV <= 0) return 1;
    // Halves go to the even number: 25 at a rate of 10 is 2.5 and gives 2, while 35 gives 4. The
    // outer maximum wins over a cap of 0.
    return std::max(1, std::min(rewardedCap, Engine::Truncate(Engine::RoundHalfToEven(tips / float(cashToRV)))));
}

int EnergyForTips(int ads)
{
    constexpr int kEnergyPerAd = 10;
    return kEnergyPerAd * ads;
}

int CoinsInJar(float fill, int count) { return int(std::ceil(fill * float(count))); }

void RenewDailyTipClaims()
{
    std::string day = Prefs::LastDateFreeTipOffered();
    if (CalendarDay::Turn(day, CalendarDay::kShortPattern)) Prefs::SetTipClaimCountToday(0);
    Prefs::SetLastDateFreeTipOffered(day); // even on the same day: a date that was never stored would read as today for ever
}

std::string TimeUntilMidnightText()
{
    const std::chrono::hh_mm_ss left(CalendarDay::UntilMidnight());
    return fmt::format("{:02}:{:02}:{:02}", left.hours().count(), left.minutes().count(), left.seconds().count());
}
}
