#pragma once
#include "engine/objects/World.h"
#include "game/foundation/Static.h"

namespace Marrowby
{
/// Tells whether all saved progress is loaded. Each loader sets its flag; only a cloud restore clears them.
struct StaticDataManager
{
    static inline Static<bool> rackDataLoaded;
    static inline Static<bool> boxDataLoaded;
    static inline Static<bool> shopDatalLoaded;
    static inline Static<bool> SceneIsReloaded; ///< by a cloud restore; until the level bar has caught up

    static inline Static<bool> isLoading;     ///< the splash covers the game: no sounds
    static inline Static<bool> isInterrupted; ///< by an advertisement: nothing is copied to the cloud

    /// Loads everything anew.
    static void ReloadScene()
    {
        rackDataLoaded = boxDataLoaded = shopDatalLoaded = false;
        Engine::World::Current().ReloadScene();
    }
    static bool AllDataLoaded() { return rackDataLoaded && boxDataLoaded && shopDatalLoaded; }
};
}
