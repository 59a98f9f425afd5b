#pragma once
#include "engine/core/Event.h"
#include "engine/time/Task.h"
#include "engine/time/Time.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/types/SeasonNameType.h"

namespace Engine { class RemoteConfig; }

namespace Marrowby
{
/// A season and its end; None, ending now, if there isn't one.
struct RemoteSeason { SeasonNameType season; Engine::Time::Moment end; };
RemoteSeason ChooseSeason(const Engine::RemoteConfig& remote);
bool IsSeasonKey(std::string_view key); ///< its value is the day on which a season ends, or "inactive"

/// Applies the remote configuration once per start: it begins and ends seasons, and each test of ABTestData that has no variant yet gets
/// one, for good.
class RemoteServicesManager : public AbstractSingleton<RemoteServicesManager>
{
public:
    /// Called once, when the remote configuration is ready.
    void FetchDataAsync();

    Engine::Event<> onAbTestFetched; ///< the tests have their variants; testers raise it as well

    Engine::Event<const std::string&> onStatusChanged; ///< for testers

protected:
    void OnAwake() override;

private:
    static Engine::Task<> Fetch(Engine::Ref<RemoteServicesManager> self);
    void FetchAbTestsValues();
    void CheckAssignedABTest();
};
}
