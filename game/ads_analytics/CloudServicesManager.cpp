/*
 * Starts the cloud's analytics and, once that has worked, fetches the remote configuration and the
 * A/B tests. The listeners of both managers are told the status on the way.
 */
#include "game/ads_analytics/CloudServicesManager.h"
#include "engine/services/Services.h"
#include "game/remote_config/JsonABTestManager.h"
#include "game/remote_config/RemoteServicesManager.h"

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
        // Neither fetch is begun on this path, so the tests are told not to expect one.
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
