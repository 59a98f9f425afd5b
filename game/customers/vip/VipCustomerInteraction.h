#pragma once
#include "game/foundation/types/ActionVerb.h"
#include "game/kit/hands/Interactable.h"

namespace Marrowby
{
/// What the player aims at to greet the VIP customer. It stands in the middle of the body.
class VipCustomerInteraction : public Interactable
{
public:
    explicit VipCustomerInteraction(Engine::Outline& bodyOutline);

    void AllowInteraction(bool isAllowed); ///< off at first
    ActionVerb Verb() const override { return ActionVerb::Talk; }

protected:
    void Awake() override;
    void LateUpdate() override;
    LocalizationType Hint() const override;
    void OnPointerClick(const Engine::Pointer& pointer) override;

private:
    Engine::Collider* _collider = nullptr; // on the same object
    bool _isAllowed = false;
};
}
