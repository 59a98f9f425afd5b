#include "game/kit/hands/Interactable.h"
#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/types/ActionVerb.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/Toasts.h"
#include "game/kit/hands/Hands.h"

namespace Marrowby
{
ActionVerb Interactable::Verb() const { return isPickable ? ActionVerb::Take : ActionVerb::None; }
LocalizationType Interactable::Hint() const { return LocalizationType::None; }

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
    Hands& interactions = Hands::Get();
    interactions.isPositiveInteraction = isRightInteraction;
    if (_outline)
    {
        _outline->SetEnabled(true);
        _outline->colour = interactions.CurrentInteractionColor();
        interactions.onHighlight.Raise(_outline->colour);
    }
    // Hints speak to free hands. Behind the trolley one neither picks a box up nor opens the gate: the action button says what happens.
    const bool isHintTrue = !interactions.isTrolleyInHold || interactionType == InteractionType::TrashBin;
    if (const LocalizationType hint = Hint(); isHintTrue && hint != LocalizationType::None) Toasts::ShowHint(hint);
}

void Interactable::DeInteract()
{
    if (_outline) _outline->SetEnabled(false);
    Toasts::HideHint();
}

bool Interactable::IsAimedAt() const { return Hands::Get().interactionInView == this; }

bool Interactable::IsTap(const Engine::Pointer& pointer)
{
    constexpr double kLongest = 0.5; // seconds
    return Engine::Time::UnscaledNow() - pointer.pressedTime < kLongest;
}
}
