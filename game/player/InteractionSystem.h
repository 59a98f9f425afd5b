#pragma once
#include "engine/ui/Theme.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/player/ActionVerb.h"
#include "game/player/EventTypes.h"
#include "game/player/InteractionProperties.h"
#include "game/tutorial_tasks/AlertName.h"

namespace Marrowby
{
class Interactable;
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

    // What the player holds and aims at
    Engine::Ref<Interactable> interactionPicked, interactionInView;
    void TriggerInteractionInView(Interactable* interaction);
    void TriggerInteractionOutView();
    bool isPositiveInteraction = true; ///< a press on what was aimed at last would do something
    Engine::Colour righInteractionColor = Engine::Theme::kGuide, wrongInteractionColor = 0xFF7A66;
    const Engine::Colour& CurrentInteractionColor() const { return isPositiveInteraction ? righInteractionColor : wrongInteractionColor; }
    Engine::Ref<Engine::Object> actionTutorialHand; ///< points at the action button
    void ShowActionHandFor(AlertName step) const;   ///< while the tutorial waits for that step

    // Buttons
    ActionVerb CurrentVerb() const;    ///< what ActionClicked() would do
    void ActionClicked();              ///< the action button is pressed, or repeats its press
    void ActionClickedUp(float timer); ///< released; seconds for which a throw was charged
    void RackPlaceClicked();           ///< sets down what is being placed
    void BoxCancelPlaceClicked();      ///< takes the box into the hands again
    void RotateLeftClicked();
    void RotateRightClicked();
    void DeleteRackShowPanelClicked();     ///< asks whether the furniture shall be sold
    void OnRackInteractionDeleteClicked(); ///< sells it
    void RackCancelPlaceClicked();     ///< puts furniture that is being placed back; may be called at any time
    void PlaceBackClicked();           ///< takes an item back from a shelf into the held box
    void BoxPlaceClicked();            ///< begins to set the held box down with care
    void DropClicked();                ///< throws what is held
    void OpenClicked();                ///< the held box
    void CloseClicked();
    void ExitTrolley();
    void LeaveMop();
    void LeaveLitter();
    bool IsProductBoxPicked() const;

    // A press on something of the store. It counts for what is aimed at; by a finger (`checkUI`) only while none is on the action button.
    void ShopOpenCloseClicked(Interactable* gate, bool checkUI);
    void StoreLaptopClicked(Interactable* laptop, bool checkUI);
    void KittenClicked(Interactable* kitten, bool checkUI);
    // Hands of the tutorial that teaches to serve
    void ShowHandIconAccordingToItem(); ///< at the first item on the player's counter
    void ShowHandIconAccordingToCash(); ///< at what the first customer pays with
    bool IsAnyExtraGUIPanelOn() const; ///< something small covers a part of the store

    ReticleInHandler onInteractionChange;
    static inline ShopDayEnd shopDayEnd; ///< the gate opens for the first time after a day was ended
    OnUITrolleyClickedAction onUITrolleyClickedAction;
    ChangeCameraTopClamp onChangeCameraTopClamp;
    ChangeCameraBottomClamp onChangeCameraBottomClamp;
    LockCameraToBottomClamp onLockCameraToBottomClamp;
    Engine::Event<> onExpansionPurchased; ///< also once when the economy is loaded

protected:
    void OnAwake() override {}

private:
    bool MayPress(const Interactable* pressed, bool checkUI) const;
    void HideActionHand() const;
};
}
