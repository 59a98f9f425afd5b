/*
 * Starts the delayed "LoadData" step after the first status update of the cloud connection, and
 * unsubscribes so that it happens once.
 */
#include "game/store_world/ShopAssetManager.h"
#include "engine/core/NotBuilt.h"
#include "game/foundation/CloudFileStorageHandler.h"
#include "game/foundation/StaticDataManager.h"

namespace Marrowby
{
void ShopAssetManager::OnAwake()
{
    CloudFileStorageHandler::Get().OnCloudConnectionStatusUpdated.Add(this, &ShopAssetManager::OnCloudConnectionStatusUpdated);
}

void ShopAssetManager::OnCloudConnectionStatusUpdated()
{
    CloudFileStorageHandler::Get().OnCloudConnectionStatusUpdated.Remove(this, &ShopAssetManager::OnCloudConnectionStatusUpdated);
    // Shorter than the full second in BoxDataManager, so the step for racks is due before the one
    // for boxes.
    constexpr double kLoadAfter = 0.5; // seconds
    Delay("LoadData", kLoadAfter, [] {
        NOT_BUILT("the saved layout of the store");
        StaticDataManager::rackDataLoaded = true; });
}
}
