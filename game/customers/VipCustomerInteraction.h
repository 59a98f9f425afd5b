#pragma once
#include "game/player/Interactable.h"

namespace Marrowby
{
/// What the player aims at to greet the VIP customer.
class VipCustomerInteraction : public Interactable
{
public:
    VipCustomerInteraction() : Interactable(InteractionType::VipCustomer) {}

    ActionVerb Verb() const override { return ActionVerb::Talk; }

protected:
    LocalizationType Hint() const override { return LocalizationType::ActivateVip; }
};
}
