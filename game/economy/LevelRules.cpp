#include "game/economy/LevelRules.h"

namespace Marrowby
{
LevelReached ReachedBy(int userXp, const std::vector<Level>& levels)
{
    const auto found = std::ranges::find_if(levels, [&](const Level& level) { return level.xps.y > float(userXp); });
    const int level = int(found - levels.begin()) + 1;
    return found == levels.end() ? LevelReached{level, {}} : LevelReached{level, {int(found->xps.x), int(found->xps.y)}};
}

int ConvertXp(int userXp, const std::vector<Level>& from, const std::vector<Level>& to)
{
    const LevelReached reached = ReachedBy(userXp, from);
    const size_t position = size_t(reached.level) - 1;
    if (position >= from.size() || position >= to.size()) return userXp;
    const int min = int(to[position].xps.x), max = int(to[position].xps.y);
    if (min == reached.xp.min && max == reached.xp.max) return userXp;
    const double share = double(userXp - reached.xp.min) / double(reached.xp.max - reached.xp.min);
    return std::min(max - 1, min + int(std::lround(share * (max - min))));
}
}
