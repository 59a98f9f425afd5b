#pragma once
#include "engine/core/Event.h"

namespace Marrowby
{
struct Item;
struct LevelReached;

/// The store's level follows its experience. The panel that celebrates a new one only shows it.
struct StoreLevel
{
    /// Sets the level that the present experience has reached.
    static LevelReached TakeLevel();

    static inline Engine::Event<> PlayerLevelUp;        ///< the panel has closed
    static inline Engine::Event<const Item&> OnLevelUp; ///< a product's level or price may have changed
};
}
