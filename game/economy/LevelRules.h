#pragma once
#include "game/economy/ShopData.h"

namespace Marrowby
{
/// The experience of a level: from its first point up to, but not including, the next level's.
struct XpRange
{
    int min = 0, max = 0;
    bool Holds(int xp) const { return xp >= min && xp < max; }
    bool operator==(const XpRange&) const = default;
};

struct LevelReached
{
    int level = 0; ///< beyond the last level: one more than there are, without a range
    XpRange xp;
    float Share(int userXp) const { return xp.min == xp.max ? 0 : std::clamp(float(userXp - xp.min) / float(xp.max - xp.min), 0.0f, 1.0f); }
};
LevelReached ReachedBy(int userXp, const std::vector<Level>& levels);

/// The experience that is equally far into a level whose bounds have moved.
int ConvertXp(int userXp, XpRange before, XpRange now);
}
