#pragma once
#include "game/foundation/AbstractSingleton.h"
#include "game/player/EventTypes.h"
#include "game/player/InteractionProperties.h"

namespace Marrowby
{
class UIVirtualActionButton;

/// The interaction hub: knows what the player holds and aims at, and decides what a press does.
class InteractionSystem : public AbstractSingleton<InteractionSystem>
{
public:
    bool canInteract = true;               ///< off: presses on things of the store do nothing
    bool isPlayerInShop = false;           ///< stands inside the building
    bool isArcadeMachineActivated = false; ///< one is being played
    bool isMouseOverLookArea = false;      ///< a finger is down on the look area or the action button
    bool isMouseOverButton = false;        ///< on the action button
    bool ballInHand = false;
    bool isBoxCollidingWall = false;       ///< the held one
    Engine::Ref<UIVirtualActionButton> _uIVirtualActionButton;

    void ActionClicked();              ///< the action button is pressed, or repeats its press
    void ActionClickedUp(float timer); ///< released; seconds for which a throw was charged
    void RackCancelPlaceClicked();     ///< puts furniture that is being placed back; may be called at any time

    ReticleInHandler onInteractionChange;
    OnUITrolleyClickedAction onUITrolleyClickedAction;
    ChangeCameraTopClamp onChangeCameraTopClamp;
    ChangeCameraBottomClamp onChangeCameraBottomClamp;
    LockCameraToBottomClamp onLockCameraToBottomClamp;
    Engine::Event<> onExpansionPurchased; ///< also once when the economy is loaded

protected:
    void OnAwake() override {}
};
}
