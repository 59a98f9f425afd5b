#include "game/customers/CustomerAnimationHandler.h"
#include "engine/animation/Animator.h"
#include "engine/core/Random.h"
#include "engine/time/Time.h"
#include "game/customers/CustomerBase.h"
#include "game/customers/CustomerFigure.h"
#include "game/customers/CustomerPopupHandler.h"

namespace Marrowby
{
namespace
{
constexpr int kNotFoundReactions = 6;
constexpr float kStride = 1.3f;         // metres covered by one second (two steps) of a walking clip, for a person of height 1
constexpr float kFastestWalk = 3;       // times the clip's own speed; being moved elsewhere isn't a sprint
constexpr float kSlowestWalk = 0.12f;   // below that the customer stands
constexpr float kStandsAfter = 0.15f;   // seconds
constexpr float kWalkSpeedStep = 0.06f; // smaller changes aren't worth telling the animator

/// 0 for the first of `count`, 1 for the last.
float ShareAmong(int value, int count) { return count < 2 ? 0 : std::clamp(float(value) / float(count - 1), 0.0f, 1.0f); }
template <class E> float ShareAmong(E value) { return ShareAmong(int(value), int(Engine::kCountOf<E>)); }
float DrawVariant(int count) { return ShareAmong(Engine::Random::Int(0, count), count); }

PersonLook::Mood MoodOf(CustomerCashCounterReactionType reaction)
{
    using enum CustomerCashCounterReactionType;
    switch (reaction)
    {
    case Bad: return PersonLook::Mood::Angry;
    case Normal: return PersonLook::Mood::Content;
    case Stuck: return PersonLook::Mood::Puzzled;
    case CouponRejected: return PersonLook::Mood::Sad;
    case Good:
    case Assisted:
    case CouponAccepted: break;
    }
    return PersonLook::Mood::Happy;
}

PersonLook::Mood MoodOf(CustomerPopupEmojiType emoji)
{
    using enum CustomerPopupEmojiType;
    if (emoji == Angry) return PersonLook::Mood::Angry;
    return emoji == Confused || emoji == Panic ? PersonLook::Mood::Puzzled : PersonLook::Mood::Sad;
}

bool IsInLine(CustomerStateType state)
{
    using enum CustomerStateType;
    return state == WaitingInQueue || state == Checkout || state == VipWaitingOnCashCounter || state == VipCheckOut;
}
}

void CustomerAnimationHandler::ChangeAnimator(Engine::Animator& animator, std::string_view overrides)
{
    using enum CustomerAnimationEventType;
    using Self = CustomerAnimationHandler;
    _customerBase = Get<CustomerBase>();
    _animator = &animator;
    _walkSpeed = 1;
    animator.SetOverrides(overrides);
    animator.On("PickItemInHand", this, &Self::Relay<PickItemInHand>);
    animator.On("DropItemInBag", this, &Self::Relay<DropItemInBag>);
    animator.On("DropItemInBag", Get<CustomerPopupHandler>(), &CustomerPopupHandler::ShowLiking);
    animator.On("PickCheckoutItemInHand", this, &Self::Relay<PickCheckoutItemInHand>);
    animator.On("ScanCheckoutItemInHand", this, &Self::Relay<ScanCheckoutItemInHand>);
    animator.On("DropCheckoutItemInBag", this, &Self::Relay<DropCheckoutItemInBag>);
    animator.On("ScanCheckoutCardInHand", this, &Self::Relay<ScanCheckoutCardInHand>);
    animator.On("EnableCustomerCreditCardProp", this, &Self::EnableCustomerCreditCardProp);
    animator.On("EnableCustomerSmartPhoneProp", Get<CustomerFigure>(), &CustomerFigure::EnableSmartPhoneProp);
    animator.On("WaitingAnimSwitch", this, &Self::WaitingAnimSwitch);
    animator.On("WalkAnimSwitch", this, &Self::WalkAnimSwitch);
}

void CustomerAnimationHandler::ToggleAnimator(bool enable) { _animator->SetEnabled(enable); }

void CustomerAnimationHandler::SwitchToAnimation(CustomerAnimationType animationType)
{
    using enum CustomerAnimationType;
    CustomerFigure& figure = _customerBase->Figure();
    // The clip that took it out may be cut short.
    if (animationType != std::exchange(_currentAnimationType, animationType)) figure.EnableSmartPhoneProp(false);
    switch (animationType)
    {
    case Pick: return _animator->SetTrigger("PickBlend_Trigger");
    case Reaction:
    case CashCollect: // leads into the reaction that was prepared
        ShowReactionOnFace();
        return _animator->SetTrigger(animationType == Reaction ? "ReactionBlend_Trigger" : "CashCollect_Trigger");
    case Walk:
        if (IsInLine(_customerBase->StateType())) figure.TogglePropInHand(false);
        _animator->ResetTrigger("ReactionBlend_Trigger");
        _animator->ResetTrigger("PickBlend_Trigger");
        break;
    case Pay: _animator->SetTrigger("Pay_Trigger"); break;
    case SelfCheckout: _animator->SetTrigger("SelfCheckout_Trigger"); break;
    case Idle:
    case Waiting:
    case Interaction: break;
    }
    _animator->Set("MainState", float(animationType));
}

void CustomerAnimationHandler::SwitchToAnimation(CustomerReactionType reactionType, int subReactionType, bool justSetParams)
{
    SwitchToAnimation(CustomerAnimationType::Idle);
    _reactionType = reactionType;
    _subReactionType = subReactionType;
    if (reactionType == CustomerReactionType::ProductNoFound)
        _animator->Set("ProductNotFoundReactionType", ShareAmong(subReactionType, kNotFoundReactions));
    else _animator->Set("CashCounterReactionType", ShareAmong(CustomerCashCounterReactionType(subReactionType)));
    _animator->Set("ReactionType", ShareAmong(reactionType));
    if (!justSetParams) SwitchToAnimation(CustomerAnimationType::Reaction);
}

void CustomerAnimationHandler::SwitchToAnimation(CustomerCashCounterReactionType reaction, bool justSetParams)
{
    SwitchToAnimation(CustomerReactionType::CashCounter, int(reaction), justSetParams);
}

void CustomerAnimationHandler::SwitchToAnimation(CustomerInteractionType interactionType)
{
    _animator->Set("InteractionType", float(interactionType));
    SwitchToAnimation(CustomerAnimationType::Interaction);
}

void CustomerAnimationHandler::SwitchPickType(ShelfLevelType shelfPickType)
{
    SwitchToAnimation(CustomerAnimationType::Idle);
    _animator->Set("PickType", ShareAmong(shelfPickType));
    SwitchToAnimation(CustomerAnimationType::Pick);
}

void CustomerAnimationHandler::SwitchWalkType(CustomerWalkType walkType)
{
    CustomerFigure& figure = _customerBase->Figure();
    if (figure.Is(GenderType::Male, CustomerSkinType::SkinB)) figure.TogglePropInHand(walkType == CustomerWalkType::Simple);
    _animator->Set("WalkType", ShareAmong(walkType));
}

void CustomerAnimationHandler::SwitchWalkStyleRandom(float randValue) { _animator->Set("WalkStyleType", randValue); }

void CustomerAnimationHandler::TouchScreen()
{
    SwitchWalkType(CustomerWalkType::Simple); // the basket is put down
    _animator->SetTrigger("TouchScreen_Trigger");
}

void CustomerAnimationHandler::SetScanningSpeed(float speed) { _animator->Set("ScanningSpeed", speed); }

void CustomerAnimationHandler::ScanCard()
{
    SwitchToAnimation(CustomerAnimationType::Idle);
    _animator->SetTrigger("ScanCard_Trigger");
}

void CustomerAnimationHandler::ShowReactionOnFace()
{
    constexpr float kSeconds = 4;
    const PersonLook::Mood mood = _reactionType == CustomerReactionType::CashCounter
                                      ? MoodOf(CustomerCashCounterReactionType(_subReactionType))
                                      : MoodOf(CustomerPopupEmojiType(_subReactionType));
    _customerBase->Figure().Express(mood, kSeconds);
    if (mood == PersonLook::Mood::Happy) _customerBase->Figure().ShowHearts();
}

/// The legs match the customer's actual speed, whatever moves it.
void CustomerAnimationHandler::LateUpdate()
{
    const glm::vec3 way = Owner()->Position() - std::exchange(_lastPlace, Owner()->Position());
    const float seconds = Engine::Time::Delta();
    if (_currentAnimationType != CustomerAnimationType::Walk || seconds <= 0) return;
    const float stride = kStride * _animator->Owner()->LocalScale().z;
    const float speed = std::min(glm::length(glm::vec2(way.x, way.z)) / seconds / stride, kFastestWalk);

    const bool stood = _stoodFor > kStandsAfter;
    _stoodFor = speed < kSlowestWalk ? _stoodFor + seconds : 0;
    if (const bool stands = _stoodFor > kStandsAfter; stands != stood) _animator->Set("IsStanding", stands);
    if (std::abs(speed - _walkSpeed) > kWalkSpeedStep) _animator->Set("WalkSpeed", _walkSpeed = speed);
}

template <CustomerAnimationEventType Type> void CustomerAnimationHandler::Relay() { _customerBase->OnAnimationEventTriggered(Type, 0); }

void CustomerAnimationHandler::EnableCustomerCreditCardProp(bool enable)
{
    _customerBase->Figure().EnablePaymentProp(PaymentMethods::CreditCard, enable, false, true);
}

void CustomerAnimationHandler::WaitingAnimSwitch(int animCount) { _animator->Set("WaitingType", DrawVariant(animCount)); }

void CustomerAnimationHandler::WalkAnimSwitch(int animCount)
{
    _customerBase->OnAnimationEventTriggered(CustomerAnimationEventType::WalkAnimSwitch, DrawVariant(animCount));
}
}
