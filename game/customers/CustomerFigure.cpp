/*
 * Builds a customer's body with everything it can hold, and shows or hides those things on
 * request. `SetSkinAndAnimator` creates the objects that the other methods use, so it has to come
 * first. After each new pose, `LateUpdate` straightens the carried things, changes the face if the
 * mood has changed and redraws the basket's heap if the number of units has. The payment props are
 * shared with the customer, which keeps the list of them.
 */
#include "game/customers/CustomerFigure.h"
#include "engine/animation/Animator.h"
#include "engine/particles/Particles.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/customers/CustomerAnimationHandler.h"
#include "game/customers/CustomerBase.h"
#include "game/customers/CustomerOutline.h"
#include "game/customers/CustomerPopupHandler.h"
#include "game/customers/CustomerShoppingData.h"
#include "game/customers/till/Coupon.h"
#include "game/customers/vip/VipCustomer.h"
#include "game/models/goods/MoneyModel.h"
#include "game/models/people/CarriedThings.h"
#include "game/models/people/NearFade.h"

namespace Marrowby
{
namespace
{
// Multiplied by the person's height: at 1.1 the focus point sits at 1.925.
constexpr float kHeadTop = 1.75f; // of a person of height 1
constexpr float kLarger = 1.5f;   // makes money in the hand recognisable across the counter
constexpr float kBasketSeconds = 0.5f;
constexpr Colour kVipCardColour = 0xE0A526;

const Engine::ParticleEffect kSnores{.pictures = {"💤"}, .count = 3, .loops = true, .life = {2.4f, 2.4f}, .size = {0.2f, 0.26f},
                                     .grow = 0.5f, .direction = 65, .fan = 10, .speed = {0.22f, 0.22f}, .sway = 0.03f};
const Engine::ParticleEffect kChatter{.pictures = {"💬", "📞", "💬"}, .count = 3, .loops = true, .life = {2, 2}, .size = {0.2f, 0.24f},
                                      .grow = 0.2f, .direction = 90, .fan = 80, .speed = {0.22f, 0.26f}};
const Engine::ParticleEffect kHearts{.pictures = {"💛", "❤️"}, .count = 5, .over = 0.4f, .life = {1, 1.3f}, .size = {0.1f, 0.15f},
                                     .grow = 0.2f, .direction = 90, .fan = 170, .speed = {0.8f, 1.1f}, .drag = 2.5f};
}

// Asked for the same gender and skin type again, it keeps the existing body. Otherwise the old one
// is destroyed, and the new one is put together detached and attached when complete. The animation
// handler gets its animator last.
void CustomerFigure::SetSkinAndAnimator(const CustomerSkinData& skinData)
{
    _customer = Get<CustomerBase>();
    _customer->genderType = skinData.genderType;
    if (_figure && Is(skinData.genderType, skinData.skinType)) return;
    if (_figure) _figure->DestroyImmediate();
    _skin = skinData;
    _look = LookOf(_skin.genderType, _skin.skinType);
    // These points belonged to the old body. The count starts at 0 to match the new basket, whose
    // heap is still empty.
    _uprightPoints.clear();
    _unitsShown = 0;

    auto figure = std::make_unique<Engine::Object>("Figure");
    Engine::Object* person = figure->Attach(BuildPerson(_look));
    const PersonJoints& joints = *person->Get<PersonJoints>();
    _head = joints.head;
    _animator = person->Add<Engine::Animator>("Customer");
    person->Add<NearFade>();
    AddProps(joints);
    AddPaymentProps(joints);

    focusPoint = figure->AddChild("Focus point");
    focusPoint->SetLocalPosition({0, kHeadTop * _look.height, 0});
    // Each effect starts switched off. Whether the snores are active is also what `Mood` goes by
    // to tell that the customer is asleep.
    const auto addEffect = [&](const char* name, const Engine::ParticleEffect& effect) {
        Engine::Object* object = focusPoint->AddChild(name);
        object->SetActive(false);
        object->Add<Engine::Particles>(effect);
        return object; };
    _sleepingParticle = addEffect("Snores", kSnores);
    _callingParticle = addEffect("Chatter", kChatter);
    // A sibling of the body, not its parent: aiming at the money in the hand doesn't mean the customer.
    _outline = figure->AddChild("Outline")->Add<CustomerOutline>();
    _outline->Initialize(*person, *_customer);

    _figure = Owner()->Attach(std::move(figure));
    Get<CustomerAnimationHandler>()->ChangeAnimator(*_animator, _skin.animator);
}

// The point moves with the joint, but `LateUpdate` overrides its rotation with the customer's own,
// so a basket or cup hangs straight while the arm swings.
Engine::Object* CustomerFigure::AddUprightPoint(Engine::Object& joint, const glm::vec3& position)
{
    Engine::Object* point = joint.AddChild("Upright");
    point->SetLocalPosition(position);
    _uprightPoints.emplace_back(point);
    return point;
}

void CustomerFigure::AddProps(const PersonJoints& joints)
{
    leftHandPoint = joints.hands[PersonJoints::kLeft];
    rightHandPoint = joints.hands[PersonJoints::kRight];

    Engine::Object* carrier = AddUprightPoint(*leftHandPoint, {});
    cartArt = carrier->Attach(BuildBasket());
    // The heap is itself a child of the basket, next to the units, so `ShowGoodsInBasket` has to
    // leave it out.
    goodInCartArt = cartArt->Attach(Thing("Goods", {}));
    _bagInHand = carrier->Attach(BuildCarrierBag());
    _smartPhoneInHand = rightHandPoint->Attach(BuildSmartPhone());

    // The other people have nothing here, which is why `TogglePropInHand` tests for it.
    if (Is(GenderType::Male, CustomerSkinType::SkinB)) _propInHand = AddUprightPoint(*rightHandPoint, {})->Attach(BuildCoffeeCup());
    if (Is(GenderType::Female, CustomerSkinType::SkinD)) // on her forearm, so that the hand is free for the shelves
        _propInHand = AddUprightPoint(*rightHandPoint, {0.03f, 0.1f, 0})->Attach(BuildHandbag());
}

// The order of the props must match the values of `PaymentMethods`, because the list is indexed by
// them. The cash prop stays empty until `TakeCashInHand` fills it.
void CustomerFigure::AddPaymentProps(const PersonJoints& joints)
{
    constexpr float kCouponSize = 0.85f;
    constexpr glm::vec3 kInFingers{0, -0.06f, 0};
    _paymentPropPoint_L = AddUprightPoint(*joints.hands[PersonJoints::kLeft], kInFingers);
    _paymentPropPoint_R = AddUprightPoint(*joints.hands[PersonJoints::kRight], kInFingers);
    _paymentPropsHolder = _paymentPropPoint_L->AddChild("Payment props");

    // Without this, a second body would add its props behind those of the first, and the indices
    // would lead to the old ones.
    _customer->paymentMethodWiseProps.clear();
    const auto addProp = [&](const char* name) {
        Engine::Object* prop = _paymentPropsHolder->AddChild(name);
        _customer->paymentMethodWiseProps.emplace_back(prop->Add<PaymentPropInteraction>());
        return prop; };
    addProp("Cash");
    addProp("Card")->Attach(BuildCard())->SetLocalScale(kLarger);
    Engine::Object* coupon = addProp("Coupon")->AddChild("Print");
    coupon->SetLocalScale(kCouponSize);
    coupon->Add<Coupon>();
}

void CustomerFigure::DisableAllProps()
{
    for (const auto& prop : _customer->paymentMethodWiseProps) prop->Owner()->SetActive(false);
    EnableSmartPhoneProp(false);
    HideBasket();
    _bagInHand->SetActive(false);
    // The cup or handbag is what the customer normally carries, so it is shown here, not hidden.
    TogglePropInHand(true);
}

void CustomerFigure::TogglePropInHand(bool enable)
{
    if (_propInHand) _propInHand->SetActive(enable);
    if (!enable) EnableSmartPhoneProp(false);
}

void CustomerFigure::EnableSmartPhoneProp(bool enable) { _smartPhoneInHand->SetActive(enable); }

// Undoes whatever scale and turn the prop was left with before showing it. `at` throws for a
// method that has no prop.
void CustomerFigure::EnablePaymentProp(PaymentMethods paymentMethod, bool enable, bool enableOutline, bool isRight)
{
    PaymentPropInteraction& prop = *_customer->paymentMethodWiseProps.at(size_t(paymentMethod));
    prop.SetIsActive(enableOutline);
    prop.Owner()->SetLocalScale(1);
    prop.Owner()->SetLocalEuler({0, 0, 0}); // it may have turned to a cashier earlier
    prop.Owner()->SetActive(enable);
    // All payment props hang on this one holder, so they change hands together. Keeping the local
    // pose places them at the new hand.
    _paymentPropsHolder->SetParent((isRight ? _paymentPropPoint_R : _paymentPropPoint_L).Get(), Engine::KeepPose::Local);
}

// Removes the previous money first, so that a second call replaces the sum instead of adding to
// it. The loop takes the first child until none is left.
void CustomerFigure::TakeCashInHand(float sum)
{
    Engine::Object* cash = _customer->paymentMethodWiseProps.at(size_t(PaymentMethods::Cash))->Owner();
    while (cash->ChildCount() > 0) cash->Child(0)->DestroyImmediate();
    cash->Attach(BuildCashInHand(PiecesOf(sum)))->SetLocalScale(kLarger);
}

Engine::Tree CustomerFigure::BuildCard() const
{
    return dynamic_cast<const VipCustomer*>(_customer) ? BuildBankCard(kVipCardColour) : BuildBankCard();
}

void CustomerFigure::ShowBasket(bool isFilled)
{
    // Set before the early return, so a basket already in the hand can still turn from empty to
    // filled without growing in again.
    goodInCartArt->SetLocalScale(isFilled ? 1.0f : 0.0f);
    if (cartArt->IsActive()) return;
    cartArt->SetActive(true);
    cartArt->SetLocalScale(0.2f);
    Engine::Tween::Scale(cartArt.Get(), 1, kBasketSeconds, {.ease = Engine::Ease::OutBack});
}

// Restores full size because `PutBasketAway` ends here with the basket at 0. Running tweens are
// stopped first, or they would go on changing the scale.
void CustomerFigure::HideBasket()
{
    Engine::Tween::StopAll(cartArt.Get());
    cartArt->SetLocalScale(1);
    cartArt->SetActive(false);
}

// The basket stays active while it shrinks for half a second; `HideBasket` then switches it off
// and resets its size.
void CustomerFigure::PutBasketAway()
{
    Engine::Tween::StopAll(cartArt.Get());
    Engine::Tween::Scale(cartArt.Get(), 0, kBasketSeconds).Then(this, &CustomerFigure::HideBasket);
}

void CustomerFigure::ShowBag()
{
    Engine::Tween::StopAll(_bagInHand.Get());
    _bagInHand->SetLocalScale(0);
    _bagInHand->SetActive(true);
    Engine::Tween::Scale(_bagInHand.Get(), 1, 0.3f, {.delay = 0.5f, .ease = Engine::Ease::OutBack});
}

// A new call replaces the one before, including its end: 3 seconds asked for at time 10 last until
// 13, whatever was set earlier.
void CustomerFigure::Express(PersonLook::Mood mood, float seconds)
{
    _expression = mood;
    _expressionEnds = Engine::Time::Now() + seconds;
}

// Sleep comes before everything, then a passing expression, then lasting satisfaction. A complaint
// on show turns a content or happy face sad but leaves other moods alone.
PersonLook::Mood CustomerFigure::Mood() const
{
    using enum PersonLook::Mood;
    if (_sleepingParticle->IsActive()) return Asleep;
    const PersonLook::Mood lasting = _customer->ShoppingData().isSatisfied ? Content : Sad;
    const PersonLook::Mood mood = Engine::Time::Now() < _expressionEnds ? _expression : lasting;
    return (mood == Content || mood == Happy) && _customer->Popups().IsComplaining() ? Sad : mood;
}

void CustomerFigure::ShowHearts() { Engine::Particles::PlayOnce(*_figure, _head->Position(), kHearts); }
void CustomerFigure::SetSleepingParticle(bool isOn) { _sleepingParticle->SetActive(isOn); }
void CustomerFigure::SetCallingParticle(bool isOn) { _callingParticle->SetActive(isOn); }

void CustomerFigure::LateUpdate()
{
    // The points are straightened only after a new pose, since it is the pose that tilts them
    // along with the arm.
    if (!_animator || !_animator->HasJustPosed()) return;
    for (const Point& point : _uprightPoints) point->SetRotation(Owner()->Rotation());
    // The head's shape is rebuilt just when the mood differs from the one shown, not after every
    // pose.
    if (const PersonLook::Mood mood = Mood(); mood != _look.mood)
    {
        _look.mood = mood;
        _head->Get<Engine::Model>()->SetSolids(HeadOf(_look));
    }
    ShowGoodsInBasket();
}

/// The units themselves are shrunk to nothing until they are laid out on the counter.
void CustomerFigure::ShowGoodsInBasket()
{
    // Less one for the heap itself: four children mean three units.
    const size_t count = cartArt->ChildCount() - 1;
    // Stores the new count while comparing it with the old. The number alone decides, so the heap
    // is rebuilt when units come or go.
    if (count == std::exchange(_unitsShown, count)) return;
    std::vector<const Engine::Model*> units;
    for (const Engine::Object* unit : cartArt->Children())
        if (const auto* model = unit->GetInChildren<Engine::Model>(true); model && unit != goodInCartArt.Get()) units.push_back(model);
    goodInCartArt->Get<Engine::Model>()->SetSolids(HeapInBasket(units));
}
}
