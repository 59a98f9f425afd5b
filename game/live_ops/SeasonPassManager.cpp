#include "game/live_ops/SeasonPassManager.h"
#include "engine/core/NotBuilt.h"

namespace Marrowby
{
void SeasonPassManager::FetchRemoteConfig(Engine::Time::Moment, SeasonNameType) { NOT_BUILT("starting and ending seasons"); }
}
