/*
 * Keeps the run's tally: it prints each day's line, notes when milestones are reached and tracks
 * the longest wait between purchases, all measured in hours of play and advertisements together.
 */
#include "bench/shopkeeper/Diary.h"
#include "game/foundation/prefs/PlayerPrefs.h"

namespace Marrowby
{
void Diary::ReportLoss(std::string_view what)
{
    fmt::print("lost on day {}: {}\n", today.day, what);
    ++lost;
}

void Diary::MeasureWait()
{
    const double hours = Now().hours - lastPurchase.hours;
    if (hours > longestWait.hours) longestWait = {today.day, hours};
}

void Diary::NotePurchase()
{
    // The wait must be measured before its starting point is overwritten.
    MeasureWait();
    lastPurchase = Now();
}

void Diary::ClosePage(int nextDay)
{
    // Counts a wait that is still going on. Its start stays, so a wait can span several days.
    MeasureWait();
    for (size_t i = 0; i < milestones.size(); ++i)
        if (milestones[i].day == 0 && Prefs::UserLevel() >= kMilestones[i]) milestones[i] = Now();
    fmt::print("day {}: level {}, ${:.0f}, {} energy, {} customers ({} unhappy), income ${:.2f}, spent ${:.2f}, {} boxes, {:.1f} s\n",
               today.day, Prefs::UserLevel(), std::floor(Prefs::UserCash()), Prefs::UserEnergy(), today.happy + today.unhappy,
               today.unhappy, today.income, today.spent, today.boxes, today.taken);
    // Last, because the wait, the milestones and the printed line all need the old page.
    today = {.day = nextDay};
    ++daysPlayed;
}

void Diary::PrintPace() const
{
    // The levels ascend, so the first one without a day ends the list.
    for (size_t i = 0; i < milestones.size() && milestones[i].day > 0; ++i)
        fmt::print("level {} on day {}, after {:.1f} hours\n", kMilestones[i], milestones[i].day, milestones[i].hours);
    fmt::print("at most {:.0f} minutes without a purchase, until day {}\n", longestWait.hours * 60, longestWait.day);
}
}
