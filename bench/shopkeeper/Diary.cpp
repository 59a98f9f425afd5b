#include "bench/shopkeeper/Diary.h"
#include "game/foundation/Prefs.h"

namespace Marrowby
{
void Diary::ReportLoss(std::string_view what)
{
    fmt::print("lost on day {}: {}\n", today.day, what);
    ++lost;
}

void Diary::ClosePage(int nextDay)
{
    fmt::print("day {}: level {}, ${:.0f}, {} energy, {} customers ({} unhappy), income ${:.2f}, spent ${:.2f}, {} boxes, {:.1f} s\n",
               today.day, Prefs::UserLevel(), std::floor(Prefs::UserCash()), Prefs::UserEnergy(), today.happy + today.unhappy,
               today.unhappy, today.income, today.spent, today.boxes, today.taken);
    today = {.day = nextDay};
    ++daysPlayed;
}
}
