#pragma once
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

    static bool AllDataLoaded() { return rackDataLoaded && boxDataLoaded && shopDatalLoaded; }
};
}
