#pragma once
#include "engine/core/Event.h"
#include "engine/objects/Component.h"
#include "game/foundation/economy/Item.h"

namespace Marrowby
{
/// Moves the level's bar on the HUD after a gain of experience, and shows what a new level of the store brings.
class LevelUpPanelHandler : public Engine::Component
{
public:
    /// The level follows the experience; `status` shows the panel in any case. A call while the bar moves starts anew.
    void StartLevelFilling(bool status);

    static inline Engine::Event<> PlayerLevelUp;        ///< the panel has closed
    static inline Engine::Event<const Item&> OnLevelUp; ///< a product's level or price may have changed

private:
    Engine::Routine FillLevelBar(bool forced);
    Engine::RoutineHandle _filling;
};
}
