/*
 * Tells whether the store has reached level 3, where the season pass starts.
 */
#include "game/economy/Season.h"
#include "game/foundation/prefs/PlayerPrefs.h"

namespace Marrowby
{
bool Season::IsInSeasonPassLevel()
{
    constexpr int kFirstStoreLevel = 3;
    return Prefs::UserLevel() >= kFirstStoreLevel;
}
}
