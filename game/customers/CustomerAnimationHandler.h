#pragma once
#include "engine/objects/Component.h"
#include "game/foundation/types/CustomerCashCounterReactionType.h"
#include "game/foundation/types/CustomerTypes.h"
#include <glm/vec3.hpp>

namespace Engine
{
class Animator;
}

namespace Marrowby
{
class CustomerBase;

/// Plays a customer's animations, and reports the clip events that rules wait for (`CustomerBase::OnAnimationEventTriggered`).
/// Sits on the customer's object.
class CustomerAnimationHandler : public Engine::Component
{
public:
    void ChangeAnimator(Engine::Animator& animator, std::string_view overrides); ///< called by the figure once it has built a body
    void ToggleAnimator(bool enable);

    void SwitchToAnimation(CustomerAnimationType animationType);
    void SwitchToAnimation(CustomerReactionType reactionType, int subReactionType, bool justSetParams = false);
    void SwitchToAnimation(CustomerCashCounterReactionType reaction, bool justSetParams = false);
    void SwitchToAnimation(CustomerInteractionType interactionType);
    void SwitchPickType(ShelfLevelType shelfPickType); ///< and plays the pick
    void SwitchWalkType(CustomerWalkType walkType);
    void SwitchWalkStyleRandom(float randValue);

    // At a self checkout
    void TouchScreen();                 ///< until the next animation
    void SetScanningSpeed(float speed); ///< times the clip's own
    void ScanCard();                    ///< stands idle, then holds the card to the reader

protected:
    void LateUpdate() override;

private:
    void ShowReactionOnFace();

    // Clip events
    template <CustomerAnimationEventType Type> void Relay();
    void EnableCustomerCreditCardProp(bool enable);
    void WaitingAnimSwitch(int animCount);
    void WalkAnimSwitch(int animCount);

    CustomerBase* _customerBase = nullptr;
    Engine::Ref<Engine::Animator> _animator;
    CustomerAnimationType _currentAnimationType = CustomerAnimationType::Idle;
    CustomerReactionType _reactionType = CustomerReactionType::CashCounter;
    int _subReactionType = 0;
    glm::vec3 _lastPlace{0};
    float _walkSpeed = 1; // as last told to the animator
    float _stoodFor = 0;  // seconds
};
}
