#pragma once
#include "engine/core/Event.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/player/InteractionProperties.h"

namespace Marrowby
{
/// Knows what the player holds and aims at, and decides what a press does.
class InteractionSystem : public AbstractSingleton<InteractionSystem>
{
public:
    bool canInteract = true;                ///< off: presses on things of the store do nothing
    bool isPlayerInShop = false;            ///< stands inside the building
    bool isArcadeMachineActivated = false;  ///< one is being played

    void ActionClickedUp(float timer);  ///< the action button was held for so many seconds
    void RackCancelPlaceClicked();      ///< puts furniture that is being placed back; may be called at any time

    Engine::Event<const InteractionProperties&> onInteractionChange;
    Engine::Event<bool> onUITrolleyClickedAction; ///< the trolley's handle was taken or let go

protected:
    void OnAwake() override {}
};
}
