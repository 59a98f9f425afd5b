#pragma once
#include "engine/physics/Collider.h"
#include "engine/visual/Outline.h"

namespace Marrowby
{
/// Cash, a card or a coupon in a customer's hand. While on offer it turns to the camera and beckons, and a tap takes it.
class PaymentPropInteraction : public Engine::Component
{
public:
    bool IsActive() const { return _outline && _outline->IsActiveAndEnabled(); } ///< outlined, and it can be tapped
    void SetIsActive(bool isActive);
    void Tap(); ///< as the player does

protected:
    void OnPointerClick(const Engine::Pointer&) override { Tap(); }
    void LateUpdate() override;

private:
    Engine::Ref<Engine::Outline> _outline;
    Engine::Ref<Engine::Collider> _collider;
};
}
