#pragma once
#include "game/foundation/types/ActionVerb.h"
#include "game/kit/hands/Interactable.h"

namespace Marrowby
{
/// Likes to be petted, by the player and by customers, one at a time. Customers pay for it.
class Kitten : public Interactable
{
public:
    /// The head moves while the kitten is petted; hearts rise from there.
    explicit Kitten(Engine::Object* head);

    void Pet(bool isPlayer);
    void TriggerCustomerPet() { Pet(false); }

    using Interactable::BaseInteract;
    void BaseInteract(bool status) override;
    ActionVerb Verb() const override { return _isPetting ? ActionVerb::None : ActionVerb::Pet; }

protected:
    void OnPointerDown(const Engine::Pointer& pointer) override;

private:
    Engine::Routine PettingRoutine(bool isPlayer);
    void CustomerPettingComplete();
    void PlayParticles();
    void StopParticles();

    Engine::Ref<Engine::Object> _head, _heartParticles;
    bool _isPetting = false, _isCustomerPetting = false;
};
}
