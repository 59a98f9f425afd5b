/*
 * Starts the cloud analytics client in a coroutine and, once it is available, sets the flag that
 * EventsTracker polls and requests both sets of remote values.
 */
#include "game/kit/ads/CloudServicesManager.h"
#include "engine/services/Services.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/economy/remote/RemoteServicesManager.h"

namespace Marrowby
{
namespace
{
void TellTesters(const std::string& status)
{
    JsonABTestManager::Get().onStatusChanged.Raise(status);
    RemoteServicesManager::Get().onStatusChanged.Raise(status);
}
}

void CloudServicesManager::InitCloudServices() { Start(); }

Engine::Task<> CloudServicesManager::Start()
{
    TellTesters("Starting Initialization");
    const bool isAvailable = co_await Engine::Services::Events().Start("CloudAnalytics");
    if (!isAvailable)
    {
        // On failure the flag stays false, so EventsTracker keeps waiting and sends nothing to
        // cloud analytics.
        JsonABTestManager::ForgoFetch();
        co_return;
    }
    s_isInitialized = true;
    Engine::Log::Info("The cloud's analytics is on");
    TellTesters("Initialized");
    RemoteServicesManager::Get().FetchDataAsync();
    JsonABTestManager::Get().FetchDataAsync();
}
}
