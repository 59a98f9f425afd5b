#pragma once
#include "engine/core/Event.h"

namespace Marrowby
{
struct Item;
struct LevelReached;

/// The store's level follows its experience, and brings in the same frame all that it brings. The panel that celebrates it only shows it.
struct StoreLevel
{
    /// Sets the level that the present experience has reached.
    static LevelReached TakeLevel();

    static int CelebratedLevel(); ///< the last one whose panel the player has answered
    static void SetCelebratedLevel(int level);

    static inline Engine::Event<int> onLevelReached;    ///< one after the other, as the experience comes
    static inline Engine::Event<> PlayerLevelUp;        ///< the panel has closed
    static inline Engine::Event<const Item&> OnLevelUp; ///< a product's level or price may have changed
};
}
