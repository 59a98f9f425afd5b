#pragma once
#include "engine/core/Event.h"
#include "game/foundation/economy/Item.h"

namespace Marrowby
{
/// Shows what a new level of the store brings.
class LevelUpPanelHandler
{
public:
    static inline Engine::Event<> PlayerLevelUp;        ///< the panel has closed
    static inline Engine::Event<const Item&> OnLevelUp; ///< a product's level or price may have changed
};
}
