#include "game/customers/vip/VipCustomerInteraction.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/hands/Hands.h"
#include "game/models/people/NearFade.h"

namespace Marrowby
{
VipCustomerInteraction::VipCustomerInteraction(Engine::Outline& bodyOutline) : Interactable(InteractionType::VipCustomer)
{
    _outline = &bodyOutline;
}

void VipCustomerInteraction::Awake()
{
    constexpr float kRadius = 0.42f, kHeight = 1.9f; // metres: more than the body, because it walks while the player aims at it
    Owner()->SetLayer(Engine::kLayerInteraction);
    Owner()->SetLocalPosition({0, kHeight / 2, 0});
    _collider = Owner()->Add<Engine::CapsuleCollider>(kRadius, kHeight, glm::vec3(0));
    _collider->SetTrigger(true);
    _collider->SetEnabled(false);
}

void VipCustomerInteraction::AllowInteraction(bool isAllowed)
{
    _isAllowed = isAllowed;
    LateUpdate();
    if (!isAllowed && _outline->IsEnabled()) DeInteract(); // otherwise the hint is about something else
}

/// Too near to be seen, it doesn't stand in the way of what the player wants to do with full hands.
void VipCustomerInteraction::LateUpdate()
{
    const bool isInTheWay = Hands::Get().interactionPicked && _outline->Get<NearFade>()->IsNear();
    _collider->SetEnabled(_isAllowed && !isInTheWay);
}

void VipCustomerInteraction::OnPointerClick(const Engine::Pointer&) { Hands::Get().Tapped(*this); }

LocalizationType VipCustomerInteraction::Hint() const { return LocalizationType::ActivateVip; }
}
