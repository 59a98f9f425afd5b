#pragma once
#include "engine/objects/Object.h"
#include "game/customers/CustomerSkin.h"
#include "game/models/people/PersonModel.h"

namespace Engine
{
class Animator;
}

namespace Marrowby
{
class CustomerBase;
class CustomerOutline;

/// A customer's body and what it carries. Sits on the customer's object, next to the animation and pop-up handlers.
class CustomerFigure : public Engine::Component
{
public:
    using Point = Engine::Ref<Engine::Object>;

    /// Builds the body, the outline and the props, and sets the customer's gender. Call it before anything else here or in the
    /// two handlers. Calling it again turns the customer into another person.
    void SetSkinAndAnimator(const CustomerSkinData& skinData);
    const CustomerSkinData& SelectedSkin() const { return _skin; }
    bool Is(GenderType genderType, CustomerSkinType skinType) const { return _skin.genderType == genderType && _skin.skinType == skinType; }
    CustomerOutline& Outline() const { return *_outline; }

    void DisableAllProps();
    void TogglePropInHand(bool enable); ///< the cup or handbag of two of the people; hiding it also hides the phone
    void EnableSmartPhoneProp(bool enable);
    void EnablePaymentProp(PaymentMethods paymentMethod, bool enable, bool enableOutline, bool isRight);
    void TakeCashInHand(float sum); ///< the notes and coins that make it up
    Engine::Tree BuildCard() const; ///< a VIP's is golden

    void ShowBasket(bool isFilled);
    void HideBasket();
    void PutBasketAway(); ///< it shrinks until it is gone
    void ShowBag(); ///< it grows into the hand a moment later

    void Express(PersonLook::Mood mood, float seconds); ///< afterwards the face shows again whether the customer is satisfied
    PersonLook::Mood Mood() const;
    void ShowHearts();
    void SetSleepingParticle(bool isOn);
    void SetCallingParticle(bool isOn);

    Point cartArt;                       ///< the basket; the units taken are its children
    Point goodInCartArt;                 ///< what can be seen of them
    Point rightHandPoint, leftHandPoint; ///< the right one takes from shelves
    Point focusPoint;                    ///< just above the head

protected:
    void LateUpdate() override;

private:
    void AddProps(const PersonJoints& joints);
    void AddPaymentProps(const PersonJoints& joints);
    Engine::Object* AddUprightPoint(Engine::Object& joint, const glm::vec3& position);
    void ShowGoodsInBasket();

    CustomerBase* _customer = nullptr;
    CustomerSkinData _skin;
    PersonLook _look; // as currently shown
    Point _figure, _head, _propInHand, _smartPhoneInHand, _bagInHand, _sleepingParticle, _callingParticle;
    Point _paymentPropsHolder, _paymentPropPoint_L, _paymentPropPoint_R;
    std::vector<Point> _uprightPoints; // upright however the arm is bent
    Engine::Ref<Engine::Animator> _animator;
    Engine::Ref<CustomerOutline> _outline;
    size_t _unitsShown = 0;
    PersonLook::Mood _expression = PersonLook::Mood::Content;
    double _expressionEnds = 0;
};
}
