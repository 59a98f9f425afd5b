#pragma once
#include "engine/physics/Collider.h"
#include "engine/visual/Outline.h"

namespace Marrowby
{
class CashCounterBase;

/// An item on a counter: it flies there from the customer's basket, is scanned with a tap and flies into the bag.
class IntractableCheckoutItem : public Engine::Component
{
public:
    /// Takes it out of the basket and lays it on a point of the counter, given in the counter's space.
    void Initialize(int itemIndex, const glm::vec3& point, float scaleFactor, CashCounterBase* cashCounter);
    /// Counts it as scanned, once. It flies to `target` in an arc (metres a second, metres) and vanishes.
    void CheckOutMove(Engine::Object* target, float curveSpeed, float curveHeight);
    bool Tap(); ///< as the player does; false when that doesn't scan it

    CashCounterBase* Counter() const { return _cashCounter.Get(); }
    int Index() const { return _index; } ///< among the customer's purchases
    bool IsActive() const;               ///< outlined, and it can be tapped; never at a self checkout
    void SetIsActive(bool isActive);

protected:
    void OnPointerClick(const Engine::Pointer&) override { Tap(); }

private:
    Engine::Ref<CashCounterBase> _cashCounter;
    Engine::Ref<Engine::Collider> _collider;
    Engine::Ref<Engine::Outline> _outline;
    int _index = 0;
    bool _checkedOut = false;
};
}
