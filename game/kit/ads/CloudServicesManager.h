#pragma once
#include "engine/time/Task.h"
#include "game/foundation/Static.h"

namespace Marrowby
{
/// Starts the client of the cloud back end. Once it is ready, the game's events are counted and the remote values are fetched.
class CloudServicesManager
{
public:
    /// Call it once, when the device is online. Returns at once; if the client can't start, nothing else happens.
    static void InitCloudServices();
    static bool IsInitialized() { return s_isInitialized; }

private:
    static Engine::Task<> Start();
    static inline Static<bool> s_isInitialized;
};
}
