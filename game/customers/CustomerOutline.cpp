/*
 * Lets the player aim at a customer and click it, through a trigger capsule and an outline that
 * are switched on and off together. Initialize() has to come first, as the other methods use the
 * collider and the customer without a check. EnableOutline() also stores the setting, and the
 * methods that end an aim go back to it. A click that the hands permit is passed on to the
 * customer's current state.
 */
#include "game/customers/CustomerOutline.h"
#include "engine/core/Log.h"
#include "game/customers/CustomerBase.h"
#include "game/customers/states/CustomerState.h"
#include "game/foundation/types/ActionVerb.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/hands/Hands.h"

namespace Marrowby
{
namespace
{
constexpr Engine::Colour kNeedsAttention = 0xFFC93C;
}

void CustomerOutline::Initialize(Engine::Object& skinObject, CustomerBase& customer)
{
    constexpr float kRadius = 0.32f, kHeight = 1.65f;
    _customerBase = &customer;
    _outline = skinObject.Add<Engine::Outline>();
    Owner()->SetLayer(Engine::kLayerInteraction);
    _collider = Owner()->Add<Engine::CapsuleCollider>(kRadius, kHeight, glm::vec3(0, kHeight / 2, 0));
    _collider->SetTrigger(true); // it may come on while the player stands there
    EnableOutline(false);
}

bool CustomerOutline::EnableOutline(bool value)
{
    _keepShowingHighlight = value;
    _collider->SetEnabled(value);
    _outline->colour = kNeedsAttention;
    _outline->SetEnabled(value);
    return value;
}

void CustomerOutline::BaseInteract(bool status)
{
    if (status && _customerBase->IsCustomerInInteractionState())
    {
        const bool isCalling = _customerBase->StateType() == CustomerStateType::Calling;
        // Set before Interact(), so that Hint() already answers for the current state. An
        // interaction state other than Calling counts as Sleeping.
        customerInteractionType = isCalling ? CustomerInteractionType::Calling : CustomerInteractionType::Sleeping;
        return Interact(false);
    }
    if (!_keepShowingHighlight) canHighlight = false;
    DeInteract();
}

/// The hint goes with the aim; a highlight that a state has switched on stays.
void CustomerOutline::DeInteract()
{
    Interactable::DeInteract();
    EnableOutline(_keepShowingHighlight);
}

void CustomerOutline::ShowOutOfReach(bool status)
{
    Interactable::ShowOutOfReach(status);
    // Comes after the base call, so that the stored setting has the last word once the
    // out-of-reach display ends.
    if (!status) EnableOutline(_keepShowingHighlight);
}

void CustomerOutline::CustomerClicked()
{
    Engine::Log::Info("Customer clicked");
    // Without a state, a click leaves nothing but the log entry.
    if (CustomerState* state = _customerBase->State()) state->Interact();
}

ActionVerb CustomerOutline::Verb() const
{
    return _customerBase->StateType() == CustomerStateType::Sleeping ? ActionVerb::Wake : ActionVerb::Talk;
}

LocalizationType CustomerOutline::Hint() const
{
    return customerInteractionType == CustomerInteractionType::Calling ? LocalizationType::TapToEndCall : LocalizationType::TapToWake;
}

void CustomerOutline::OnPointerClick(const Engine::Pointer&)
{
    if (Hands::Get().CanInteract()) CustomerClicked();
}
}
