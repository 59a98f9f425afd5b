#pragma once
#include "engine/objects/Object.h"
#include "game/customers/CustomerSkin.h"

namespace Marrowby
{
class CustomerOutline;

/// A customer's body and what it carries. It stands on the customer's object, beside the animation handler and the pop-up handler.
class CustomerFigure : public Engine::Component
{
public:
    using Point = Engine::Ref<Engine::Object>;

    /// Builds the body, the outline and the props, and sets the customer's gender. Comes before anything else is asked of it.
    void SetSkinAndAnimator(const CustomerSkinData& skinData);
    const CustomerSkinData& SelectedSkin() const;
    CustomerOutline& Outline() const;

    void DisableAllProps();
    void TogglePropInHand(bool enable); ///< what two of the people bring along; putting it away puts the phone away too
    void EnableSmartPhoneProp(bool enable);
    void EnablePaymentProp(PaymentMethods paymentMethod, bool enable, bool enableOutline, bool isRight);
    void ChooseRandomCashProp(); ///< other notes for this bill

    void ShowBasket(bool isFilled);
    void HideBasket();
    void ShowBag(); ///< it grows into the hand a moment later

    void SetSleepingParticle(bool isOn);
    void SetCallingParticle(bool isOn);

    Point cartArt;                       ///< the basket: units that were taken hang below it
    Point goodInCartArt;                 ///< what is seen of them
    Point rightHandPoint, leftHandPoint; ///< the right one takes from shelves
    Point focusPoint;                    ///< just above the head
};
}
