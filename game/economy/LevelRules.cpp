/*
 * Finds the level that an amount of experience reaches, and carries experience over when a level's
 * bounds move.
 */
#include "game/economy/LevelRules.h"

namespace Marrowby
{
LevelReached ReachedBy(int userXp, const std::vector<Level>& levels)
{
    const auto found = std::ranges::find_if(levels, [&](const Level& level) { return level.xps.y > float(userXp); });
    const int level = int(found - levels.begin()) + 1;
    return found == levels.end() ? LevelReached{level, {}} : LevelReached{level, {int(found->xps.x), int(found->xps.y)}};
}

int ConvertXp(int userXp, XpRange before, XpRange now)
{
    if (before == now) return userXp;
    const double share = (double(userXp) - before.min) / (double(before.max) - before.min);
    // The cap keeps rounding from granting the next level: 999 in a range of 0 to 1000 becomes 99
    // in one of 0 to 100, not 100.
    return std::min(now.max - 1, now.min + int(std::lround(share * (now.max - now.min))));
}
}
