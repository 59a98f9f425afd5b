#pragma once
#include "engine/time/Time.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/live_ops/SeasonNameType.h"

namespace Marrowby
{
class SeasonPassManager : public AbstractSingleton<SeasonPassManager>
{
public:
    /// What the remote configuration says: a season and its end, or None. The season starts once all progress is loaded.
    void FetchRemoteConfig(Engine::Time::Moment end, SeasonNameType season);

protected:
    void OnAwake() override {}
};
}
