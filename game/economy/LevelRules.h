#pragma once
#include "game/economy/ShopData.h"

namespace Marrowby
{
struct XpRange { int min = 0, max = 0; }; ///< from the level's first point to the next level's

struct LevelReached
{
    int level = 0; ///< beyond the last level: one more than there are, without a range
    XpRange xp;
    float Share(int userXp) const { return xp.min == xp.max ? 0 : std::clamp(float(userXp - xp.min) / float(xp.max - xp.min), 0.0f, 1.0f); }
};
LevelReached ReachedBy(int userXp, const std::vector<Level>& levels);

/// The experience that is equally far through the same level of another table. It stays exactly the same if the level's bounds are the same
/// in both, or if it lies beyond the last level.
int ConvertXp(int userXp, const std::vector<Level>& from, const std::vector<Level>& to);
}
