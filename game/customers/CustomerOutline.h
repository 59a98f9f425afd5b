#pragma once
#include "game/foundation/types/ActionVerb.h"
#include "game/foundation/types/CustomerTypes.h"
#include "game/kit/hands/Interactable.h"

namespace Marrowby
{
class CustomerBase;

/// What the player aims at to wake a customer or to end a call.
class CustomerOutline : public Interactable
{
public:
    CustomerOutline() : Interactable(InteractionType::Customer) {}

    void Initialize(Engine::Object& skinObject, CustomerBase& customer);
    bool EnableOutline(bool value); ///< the customer can be aimed at only while it is on
    bool OutlineIsHighlighted() const { return _outline->IsEnabled(); }
    void CustomerClicked();

    using Interactable::BaseInteract;
    void BaseInteract(bool status) override;
    void DeInteract() override;
    void ShowOutOfReach(bool status) override;
    ActionVerb Verb() const override;

    CustomerInteractionType customerInteractionType = CustomerInteractionType::Sleeping;

protected:
    LocalizationType Hint() const override;
    void OnPointerClick(const Engine::Pointer& pointer) override;

private:
    CustomerBase* _customerBase = nullptr;
    Engine::Ref<Engine::Collider> _collider;
    bool _keepShowingHighlight = false;
};
}
