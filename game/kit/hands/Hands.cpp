/*
 * Keeps what the player holds and aims at, and tells listeners when either view or hands change.
 * Changes of aim come in through the two trigger methods, which store the new state first and then
 * raise one event built from it. Interaction as a whole can be blocked by several callers at once,
 * each holding its own subscription.
 */
#include "game/kit/hands/Hands.h"
#include "game/kit/Panels.h"
#include "game/kit/hands/Interactable.h"
#include "game/kit/tutorial/AlertSystem.h"

namespace Marrowby
{
bool Hands::CanInteract() const
{
    return std::ranges::none_of(_blocks, [](const auto& lasts) { return *lasts; });
}

// The list and the returned subscription share one flag. Ended blocks stay listed until the next
// call here sweeps them out, so CanInteract reads the flags and not the list's length.
Engine::Subscription Hands::BlockInteraction()
{
    std::erase_if(_blocks, [](const auto& lasts) { return !*lasts; });
    const auto lasts = std::make_shared<bool>(true);
    _blocks.push_back(lasts);
    return Engine::Subscription(lasts);
}

InteractionType Hands::HeldKind() const { return interactionPicked ? interactionPicked->interactionType : InteractionType::Empty; }

void Hands::TriggerInteractionInView(Interactable* interaction)
{
    interactionInView = interaction;
    ReportInteraction();
}

void Hands::TriggerInteractionOutView()
{
    interactionInView = nullptr;
    RackMouseUp();
    ReportInteraction();
}

Engine::Object* Hands::PlayerTransform() const { return player.Get(); }

void Hands::ClearInteractionTrriger() { ClearInteraction.Raise(); }

void Hands::OnFurnitureBoxOpen()
{
    interactionInView = nullptr;
    onInteractionChange.Raise({.isHolding = bool(interactionPicked),
                               .isOpen = true,
                               .interactionType = HeldKind()});
}

void Hands::ReportInteraction()
{
    // The buttons are about what is held, wherever the player aims.
    const Interactable* subject = interactionPicked ? interactionPicked.Get() : interactionInView.Get();
    // With a box in hand and a rack in view, hasInteraction is true but interactionType is Box.
    InteractionProperties properties{.canHighlight = interactionInView && interactionInView->canHighlight,
                                     .hasInteraction = bool(interactionInView),
                                     .isHolding = bool(interactionPicked),
                                     .isTrolleyInHand = IsTrolleyInHold(),
                                     .interactionType = subject ? subject->interactionType : InteractionType::Empty};
    if (subject) subject->TellButtons(properties);
    onInteractionChange.Raise(properties);
}

void Hands::SetIsPlayerInShop(bool isInShop)
{
    // Set before the event, so that listeners who ask IsPlayerInShop get the new answer. A
    // repeated call with the same value raises the event again.
    _isPlayerInShop = isInShop;
    (isInShop ? onPlayerEnteredShop : onPlayerExitedShop).Raise();
}

// Only ever shows the hand: a call for a step that isn't due leaves it as it was, and
// HideActionHand has to take it away.
void Hands::ShowActionHandFor(AlertName step) const
{
    if (actionTutorialHand && AlertSystem::Get().IsActiveAndNotCompleted(step)) actionTutorialHand->SetActive(true);
}

void Hands::HideActionHand() const
{
    if (actionTutorialHand) actionTutorialHand->SetActive(false);
}

bool Hands::IsAnyExtraGUIPanelOn() const
{
    const auto isShown = [](const Engine::Ref<Engine::Object>& panel) { return panel && panel->IsActiveInHierarchy(); };
    return Panels::hasSettingsOpened || std::ranges::any_of(extraPanels, isShown);
}
}
