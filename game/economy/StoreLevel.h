#pragma once
#include "engine/core/Event.h"

namespace Marrowby
{
struct Item;
struct LevelReached;

/// The store's level follows its experience, and everything it unlocks comes in the same frame. Its panel only celebrates it.
struct StoreLevel
{
    /// Sets the level that the present experience has reached.
    static LevelReached TakeLevel();

    static int CelebratedLevel(); ///< the last one whose panel the player has answered
    static void SetCelebratedLevel(int level);

    static inline Engine::Event<int> onLevelReached;    ///< one after another, as experience comes in
    static inline Engine::Event<> PlayerLevelUp;        ///< the panel has closed
    static inline Engine::Event<const Item&> OnLevelUp; ///< a product's level or price may have changed
};
}
