/*
 * Responds when the player's aim reaches or leaves a thing: the outline lights up in the colour
 * for a useful or a useless press, the action panel takes the same colour, and a hint may appear.
 * Leaving turns the outline and the hint off again.
 */
#include "game/player/Interactable.h"
#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include "game/game_ui/ActionPanelManager.h"
#include "game/game_ui/UIManager.h"
#include "game/player/InteractionSystem.h"

namespace Marrowby
{
// Without a second argument the press counts as useful.
void Interactable::BaseInteract(bool status)
{
    if (status) Interact(true);
    else DeInteract();
}

void Interactable::BaseInteract(bool status, bool isRightInteraction)
{
    if (status) Interact(isRightInteraction);
    else DeInteract();
}

void Interactable::Interact(bool isRightInteraction)
{
    InteractionSystem& interactions = InteractionSystem::Get();
    // Must come before the colour is read, because CurrentInteractionColor() chooses by this flag.
    interactions.isPositiveInteraction = isRightInteraction;
    UIManager& hub = UIManager::Get();
    if (_outline)
    {
        _outline->SetEnabled(true);
        _outline->colour = interactions.CurrentInteractionColor();
        if (hub.actionPanelManager) hub.actionPanelManager->SetColour(_outline->colour);
    }
    // Hints speak to free hands. Behind the trolley one neither picks a box up nor opens the gate: the action button says what happens.
    const bool isHintTrue = !interactions.isTrolleyInHold || interactionType == InteractionType::TrashBin;
    if (const LocalizationType hint = Hint(); isHintTrue && hint != LocalizationType::None) hub.ShowHint(hint);
}

void Interactable::DeInteract()
{
    if (_outline) _outline->SetEnabled(false);
    UIManager::Get().HideHint();
}

bool Interactable::IsAimedAt() const { return InteractionSystem::Get().interactionInView == this; }

// Pressed at 10.0, it is a tap at 10.4 but no longer at 10.5. Unscaled time keeps this true when
// the game's time is slowed or stopped.
bool Interactable::IsTap(const Engine::Pointer& pointer)
{
    constexpr double kLongest = 0.5; // seconds
    return Engine::Time::UnscaledNow() - pointer.pressedTime < kLongest;
}
}
