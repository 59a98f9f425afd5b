/*
 * Gives a thing in the store its response to being aimed at: an outline in the colour for a right
 * or wrong target, and a hint in words. Interact and DeInteract are the two ends of this, and the
 * BaseInteract overloads choose between them. Players with keys are spared hints that would only
 * repeat the action's name.
 */
#include "game/kit/hands/Interactable.h"
#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include "game/foundation/types/ActionVerb.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/Toasts.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/hands/PlayerInput.h"

namespace Marrowby
{
namespace
{
/// Keyboard players see the action's name beside the reticle. These hints say no more than that.
bool RepeatsDeed(LocalizationType hint, ActionVerb verb, bool isRightInteraction)
{
    using enum LocalizationType;
    // Comes before the check of the verb, so at the right rack this hint counts as a repetition
    // even without a verb.
    if (hint == PlaceProductRack) return isRightInteraction; // at any other rack it is news
    // Without a verb there is no name beside the reticle that the hint could repeat.
    if (verb == ActionVerb::None) return false;
    constexpr LocalizationType kNamesOfDeeds[] = {InteractPickStock, InteractPickBall, OpenStore, CloseStore, UseLaptop, Checkout, AdjustPrice,
                                                  TapToRefill, PickTrolley, TapToPlay, PickTrash, ClaimTips, TapToOpen, TapToClaimReward,
                                                  TapToWake, MoveFurniture, MoveDecor, MoveSelfCashCounter};
    return std::ranges::find(kNamesOfDeeds, hint) != std::end(kNamesOfDeeds);
}
}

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
    Hands& hands = Hands::Get();
    // Has to be set before CurrentInteractionColor is read below, or the outline would take the
    // colour of the previous target.
    hands.isPositiveInteraction = isRightInteraction;
    if (_outline)
    {
        _outline->SetEnabled(true);
        _outline->colour = hands.CurrentInteractionColor();
        hands.onHighlight.Raise(_outline->colour);
    }
    // Hints are for free hands. Behind the trolley one can't pick up a box or open the gate: the action button says what happens.
    const bool isHintTrue = !hands.IsTrolleyInHold() || interactionType == InteractionType::TrashBin;
    const LocalizationType hint = Hint();
    if (!isHintTrue || hint == LocalizationType::None) return;
    if (!RepeatsDeed(hint, Verb(), isRightInteraction) || !IsPlayedWithKeys()) Toasts::ShowHint(hint);
}

void Interactable::DeInteract()
{
    if (_outline) _outline->SetEnabled(false);
    // Hides whichever hint is showing. When the aim moves from one thing to another, the old one
    // must be left before the new one is entered, or the new hint would vanish.
    Toasts::HideHint();
}

// Leaves the hint and isPositiveInteraction alone and doesn't raise onHighlight, unlike Interact.
void Interactable::ShowOutOfReach(bool status)
{
    constexpr float kPaleness = 0.45f;
    if (!_outline) return;
    _outline->colour = Engine::Mix(Hands::Get().righInteractionColor, Engine::Colour(), kPaleness);
    _outline->SetEnabled(status);
}

bool Interactable::IsAimedAt() const { return Hands::Get().interactionInView == this; }

bool Interactable::IsTap(const Engine::Pointer& pointer)
{
    constexpr double kLongest = 0.5; // seconds
    // Unscaled, so that a slowed or halted game clock can't turn a long press into a tap. A press
    // 0.4 seconds old is one; at 0.5 it no longer is.
    return Engine::Time::UnscaledNow() - pointer.pressedTime < kLongest;
}
}
