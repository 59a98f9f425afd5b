/*
 * Defines the season members that are kept out of the header; the level gate reads the user's
 * level from Prefs at each call.
 */
#include "game/live_ops/SeasonPassManager.h"
#include "engine/core/NotBuilt.h"
#include "game/foundation/Prefs.h"

namespace Marrowby
{
void SeasonPassManager::FetchRemoteConfig(Engine::Time::Moment, SeasonNameType) { NOT_BUILT("starting and ending seasons"); }
void SeasonPassManager::LoadDataFromCloud() { NOT_BUILT("starting and ending seasons"); }
// Level 3 is the first that passes.
bool SeasonPassManager::IsInSeasonPassLevel() const { return Prefs::UserLevel() > 2; }
void SeasonPassManager::ShowSeasonEndPanel() { NOT_BUILT("the notice of a season's end"); }
}
