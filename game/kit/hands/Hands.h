#pragma once
#include "engine/ui/Theme.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/Static.h"
#include "game/kit/hands/EventTypes.h"
#include "game/kit/hands/InteractionProperties.h"

namespace Marrowby
{
class Interactable;
class UIVirtualActionButton;
enum class AlertName : int32_t;

/// The player's hands and eyes: what is held and aimed at, and what happens to it. Everybody may look and listen. InteractionSystem, which
/// is the live one, decides what a press does.
class Hands : public AbstractSingleton<Hands>
{
public:
    bool CanInteract() const; ///< otherwise presses on things in the store do nothing
    /// Keeps the player from acting on the store until it ends. With several at once, all have to end.
    [[nodiscard]] Engine::Subscription BlockInteraction();
    bool isArcadeMachineActivated = false; ///< one is being played
    bool isMouseOverLookArea = false;      ///< a finger is down on the look area or the action button
    bool isMouseOverButton = false;        ///< on the action button
    Engine::Ref<UIVirtualActionButton> _uIVirtualActionButton;
    static inline Static<bool> anyCounterActivatedByUser; ///< the player serves at a till

    // What the player holds and aims at
    Engine::Ref<Interactable> interactionPicked, interactionInView;
    Engine::Ref<Interactable> interactionPrevented; ///< also aimed at, but what is held has nothing to do with it
    bool asksToComeCloser = false; ///< what is aimed at is just out of reach, and the guide sends the player there or a press did nothing
    Engine::Ref<Interactable> tempPicked; ///< the box that was thrown last
    InteractionType HeldKind() const; ///< Empty: the hands are free
    bool IsBoxInHold() const { return HeldKind() == InteractionType::Box; }
    bool IsBuildAssetInHold() const { return IsFixtureKind(HeldKind()); }
    bool IsTrolleyInHold() const { return HeldKind() == InteractionType::Trolley; }
    bool IsBallInHold() const { return HeldKind() == InteractionType::BasketBall; }
    bool IsLitterInHold() const { return HeldKind() == InteractionType::Litter || HeldKind() == InteractionType::LitterBag; }
    bool IsMopInHold() const { return HeldKind() == InteractionType::Mop; }
    bool boxInPlacement = false;      ///< the held one shows where it would be set down
    bool canCarryMultiplexes = false; ///< more boxes of products may be stacked on the held one
    bool isBoxCollidingWall = false; ///< the held one
    bool isRackColliding = false;    ///< the held fixture can't stand where it is
    bool isSticked = false;          ///< the held decoration hangs on a wall
    void TriggerInteractionInView(Interactable* interaction);
    void TriggerInteractionOutView();
    void PlayArcade(bool plays)
    {
        isArcadeMachineActivated = plays;
        onArcade.Raise(plays);
    }
    void ClearInteractionTrriger(); ///< re-evaluates what is aimed at
    void OnFurnitureBoxOpen();

    // What things in the store ask for, when touched or when they need it
    virtual void Tapped(Interactable& thing) = 0;
    virtual void PickUpClicked() = 0; ///< takes what is aimed at
    virtual void DropClicked() = 0;   ///< throws what is held
    virtual void RackMouseDown(Engine::Object* mainTransform) = 0; ///< a ring closes while the finger stays; then the fixture is lifted
    virtual void RackMouseUp() = 0;
    virtual void RackCancelPlaceClicked() = 0; ///< puts furniture that is being placed back; may be called at any time

    // How it looks
    bool isPositiveInteraction = true; ///< a press on what was aimed at last would do something
    Engine::Colour righInteractionColor = Engine::Theme::kGuide, wrongInteractionColor = 0xFF7A66;
    const Engine::Colour& CurrentInteractionColor() const { return isPositiveInteraction ? righInteractionColor : wrongInteractionColor; }
    float placeItemSpeedTime = 0.2f; ///< seconds that a thing takes to fly from box to shelf
    float tempHeight = 0.22f;        ///< metres by which its path is arched
    Engine::Ref<Engine::Object> actionTutorialHand; ///< points at the action button
    void ShowActionHandFor(AlertName step) const;   ///< while the tutorial waits for that step
    void HideActionHand() const;

    Engine::Object* PlayerTransform() const;
    static inline Engine::Ref<Engine::Object> player; ///< none in a scene without one
    bool IsPlayerInShop() const { return _isPlayerInShop; }
    void SetIsPlayerInShop(bool isInShop);

    bool IsAnyExtraGUIPanelOn() const; ///< one of these or the settings cover part of the store
    std::vector<Engine::Ref<Engine::Object>> extraPanels;

    // Events: aim and hands
    Engine::Event<bool> onActionKey; ///< it goes down, or up
    Engine::Event<const glm::vec2&> onTap; ///< a finger on the store, at that point of the screen
    Engine::Event<> onPressedInVain; ///< the action button, with nothing to do and no reason to tell
    Engine::Event<const Engine::Colour&> onHighlight; ///< something in view is outlined
    ReticleInHandler onInteractionChange;
    PickupHandler onInteractionPicked;
    DropHandler onInteractionDroped; ///< thrown, or a fixture set down
    DropHandler onInteractionPlaced; ///< a box went onto a storage shelf, the bag to the courier
    Marrowby::ClearInteraction ClearInteraction;
    Engine::Event<bool> onArcade; ///< a machine is being played, or left
    // Boxes
    BoxOpenCloseHandler onBoxOpenClose;
    BoxPlace onBoxPlace, onBoxPlaced; ///< setting down with care begins, and is done
    BoxCancel onBoxCancel;
    BoxCancel onBoxDelete; ///< something begins to fly into a bin
    BoxInCollision onBoxInCollision;
    // Fixtures
    FurnitureBuildHandler onFurnitureBuildHandler; ///< one is taken into build mode, or leaves it
    OnRackCollision onRackCollision;
    RackHandler onRackRotated;
    RackDeleteHandler onRackInteractionDelete;
    AssetBuild onCancelAssetBuild, onRePackClick;
    AssetBuild onAssetPlaceClick, onAssetPlaceCancel, onAssetSellClick; ///< for those who wait for building to end
    ExpansionPurchased onExpansionPurchased; ///< also once when the economy is loaded
    // The trolley
    OnBoxClickedWithTrolley onBoxClickedWithTrolley;
    OnTrolleyClickedWithBox onTrolleyClickedWithBox;
    OnTrolleyStandClickedWithTrolley onTrolleyStandClickedWithTrolley;
    OnUITrolleyClickedAction onUITrolleyClickedAction;
    Marrowby::ExitTrolley exitTrolley;
    // Tools for cleaning
    Engine::Event<bool> onLitterTool; ///< whether it can be put away
    Marrowby::ExitMop ExitMop;
    // The view, and where the player is
    ChangeCameraTopClamp onChangeCameraTopClamp;
    ChangeCameraBottomClamp onChangeCameraBottomClamp;
    PlayerEnteredShop onPlayerEnteredShop;
    PlayerExitedShop onPlayerExitedShop;
    static inline ShopDayEnd shopDayEnd; ///< the gate opens for the first time after a day was ended

protected:
    void ReportInteraction(); // to the reticle and the buttons

private:
    std::vector<std::shared_ptr<const bool>> _blocks; // each is true until it ends
    bool _isPlayerInShop = false;
};
}
