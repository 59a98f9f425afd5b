/*
 * Listens for season changes from Awake on and destroys its owner if the current season isn't
 * Xmas24 by then.
 */
#include "game/kit/world/AutoDestroyItemOnCondition.h"
#include "game/economy/Season.h"
#include "game/foundation/prefs/RewardPrefs.h"

namespace Marrowby
{
void AutoDestroyItemOnCondition::Awake()
{
    Season::onSeasonStatusChanged.Add(this, &AutoDestroyItemOnCondition::HandleOnSeasonStatusChanged);
}

void AutoDestroyItemOnCondition::HandleOnSeasonStatusChanged(bool)
{
    // The passed status plays no part.
    if (Prefs::CurrentSeasonNameType() != SeasonNameType::Xmas24) Owner()->Destroy();
}
}
