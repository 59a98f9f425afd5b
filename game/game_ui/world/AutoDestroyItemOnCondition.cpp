/*
 * Destroys its object when the season's status changes while the current season isn't Xmas24.
 */
#include "game/game_ui/world/AutoDestroyItemOnCondition.h"
#include "game/foundation/Prefs.h"
#include "game/live_ops/season/SeasonPassManager.h"

namespace Marrowby
{
void AutoDestroyItemOnCondition::Awake()
{
    SeasonPassManager::onSeasonStatusChanged.Add(this, &AutoDestroyItemOnCondition::HandleOnSeasonStatusChanged);
}

void AutoDestroyItemOnCondition::HandleOnSeasonStatusChanged(bool)
{
    // The season is read from Prefs; the event's flag isn't used.
    if (Prefs::CurrentSeasonNameType() != SeasonNameType::Xmas24) Owner()->Destroy();
}
}
