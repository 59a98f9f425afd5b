#pragma once
#include "engine/core/NotBuilt.h"
#include "game/customers/CustomerTypes.h"
#include "game/player/Interactable.h"

namespace Marrowby
{
/// What the player aims at to wake a customer or to end a call.
class CustomerOutline : public Interactable
{
public:
    CustomerOutline() : Interactable(InteractionType::Customer) {}

    bool EnableOutline(bool value); ///< only while it is on can the customer be aimed at
    void CustomerClicked() { NOT_BUILT("customers who sleep or telephone"); }
    ActionVerb Verb() const override { return ActionVerb::Talk; }

    CustomerInteractionType customerInteractionType = CustomerInteractionType::Sleeping;

protected:
    LocalizationType Hint() const override
    {
        return customerInteractionType == CustomerInteractionType::Calling ? LocalizationType::TapToEndCall : LocalizationType::TapToWake;
    }
};
}
