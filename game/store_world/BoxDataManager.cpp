/*
 * Starts the delayed "LoadData" step one second after the first status update of the cloud
 * connection that arrives here.
 */
#include "game/store_world/BoxDataManager.h"
#include "engine/core/NotBuilt.h"
#include "game/foundation/CloudFileStorageHandler.h"
#include "game/foundation/StaticDataManager.h"

namespace Marrowby
{
void BoxDataManager::OnAwake()
{
    CloudFileStorageHandler::Get().OnCloudConnectionStatusUpdated.Add(this, &BoxDataManager::OnCloudConnectionStatusUpdated);
}

void BoxDataManager::OnCloudConnectionStatusUpdated()
{
    // Unsubscribing first makes this happen once: a later update can't start the delay again.
    CloudFileStorageHandler::Get().OnCloudConnectionStatusUpdated.Remove(this, &BoxDataManager::OnCloudConnectionStatusUpdated);
    constexpr double kLoadAfter = 1; // seconds
    Delay("LoadData", kLoadAfter, [] {
        NOT_BUILT("boxes that were saved");
        StaticDataManager::boxDataLoaded = true; });
}
}
