/*
 * Joins the parts on a customer's object, its legs, body, animations and pop-ups, to whichever
 * state is current. `Initialize` adds them and enters the first state, so the other methods rely
 * on it having run. Arrivals, unreachable goals and clip events then come in here and go on to
 * that state, the shopping data or a self checkout, while callers steer the customer through the
 * walking, paying and timing methods. A state is made on first use and kept for later, but steps
 * registered with `AddDelayedStep` end at the next change of state.
 */
#include "game/customers/CustomerBase.h"
#include "engine/core/Log.h"
#include "engine/visual/WorldText.h"
#include "game/customers/CustomerAnimationHandler.h"
#include "game/customers/CustomerData.h"
#include "game/customers/CustomerFigure.h"
#include "game/customers/CustomerPopupHandler.h"
#include "game/customers/CustomerShoppingData.h"
#include "game/customers/PersonMovement.h"
#include "game/customers/counters/SelfCashCounter.h"
#include "game/customers/states/CustomerState.h"
#include "game/customers/till/ServingLesson.h"
#include "game/economy/ShopDataManager.h"

namespace Marrowby
{
namespace
{
// Runs from the moment a unit drops into the bag to the request for the next one.
constexpr float kSecondsBetweenPicks = 1.75f;

// Asks one factory after another and takes the first state offered. A type that none of them knows
// gives null, which `ChangeState` reports as an error.
std::unique_ptr<CustomerState> MakeState(CustomerStateType type, CustomerBase& customer)
{
    for (const auto make : {MakeStreetState, MakeShoppingState, MakeCounterState, MakeVipState})
        if (std::unique_ptr<CustomerState> state = make(type, customer)) return state;
    return nullptr;
}

// Takes `action` by value, so that the routine owns it after the caller has returned. The wait
// comes first: with a delay of 2 and `repeat`, the action runs after about 2, 4 and 6 seconds.
Engine::Routine ExecuteAction(std::function<void()> action, float delay, bool repeat)
{
    do
    {
        co_await Engine::Seconds(delay);
        action();
    } while (repeat);
}
}

// Both are defined here because the header only declares the shopping data and the states, and
// their owning pointers need the complete types.
CustomerBase::CustomerBase() = default;
CustomerBase::~CustomerBase() = default;

// The order matters: the saved goods must be stored before their units are made, and the body must
// exist before the state is entered, since `Enter` may already use all of it.
void CustomerBase::Initialize(CustomerStateType stateType, const CustomerSkinData& skinData, const CustomerStateData& stateData)
{
    skinDataIndex = stateData.skinIndex;
    _shoppingData = std::make_unique<CustomerShoppingData>(*this);
    _shoppingData->purchasedItems = stateData.purchasedItems;
    _shoppingData->itemTypesPurchased = stateData.itemTypesPurchased;

    _movement = Owner()->Add<PersonMovement>();
    _movement->onArrived.Add(this, &CustomerBase::OnDestinationReached);
    // Looks up `_state` when called, not now, so this one hook serves every later state.
    _movement->onUnreachable = [this](float distance) { return _state->OnUnreachable(distance); };
    _figure = Owner()->Add<CustomerFigure>();
    _animation = Owner()->Add<CustomerAnimationHandler>();
    _popups = Owner()->Add<CustomerPopupHandler>();
    // Needs the animation handler added above, because the figure hands its new animator to it. It
    // also creates the props and the basket that the next two calls work on.
    _figure->SetSkinAndAnimator(skinData);
    _figure->DisableAllProps();
    PopulatePurchasedItemsTransforms();
    ChangeState(stateType);
}

// Gives each saved unit an object in the basket, shrunk to nothing. The figure counts these
// children and draws the heap of goods from their models.
void CustomerBase::PopulatePurchasedItemsTransforms()
{
    for (PurchasedItem& item : _shoppingData->purchasedItems)
    {
        Engine::Object* unit = ShopDataManager::Get().GetItemTransform(item.itemType);
        unit->SetParent(_figure->cartArt.Get(), Engine::KeepPose::Local);
        unit->SetLocalPosition(glm::vec3(0));
        unit->SetLocalScale(0);
        item.tempTransform = unit;
    }
}

// Starts again with the simple walk, whatever walk type was set before. The state is neither
// changed nor entered anew.
void CustomerBase::EnableCustomer()
{
    Owner()->SetActive(true);
    _movement->CanMove(true);
    _animation->SwitchWalkType(CustomerWalkType::Simple);
    _animation->SwitchToAnimation(CustomerAnimationType::Walk);
}

void CustomerBase::DisableCustomer() { Owner()->SetActive(false); }

// States

void CustomerBase::ChangeState(CustomerStateType stateType)
{
    // A reference into a map stays valid when `Enter` leads to further states being added. For an
    // unknown type the slot stays empty and the method returns before the current state or its
    // steps are touched.
    std::unique_ptr<CustomerState>& next = _states[stateType];
    if (!next) next = MakeState(stateType, *this);
    if (!next) return Engine::Log::Error("Invalid customer state!");
    // The list is emptied before the steps are stopped, so the new state starts with a list of its
    // own.
    for (Engine::RoutineHandle step : std::exchange(_activeDelayedSteps, {})) step.Stop();
    _stateType = stateType;
    ++_stateChanges;
    _state = next.get();
    DebugState();
    // Comes last because `Enter` may itself change the state; by then all fields already describe
    // the new one.
    _state->Enter();
}

void CustomerBase::ToggleDebugStateView()
{
    constexpr float kAboveTheBubble = 2.5f, kTextHeight = 0.16f; // metres
    if (_customerStateText) return _customerStateText->Owner()->DestroyImmediate();
    Engine::Object* label = Owner()->AddChild("State");
    label->SetLocalPosition({0, kAboveTheBubble, 0});
    _customerStateText = label->Add<Engine::WorldText>();
    _customerStateText->SetHeight(kTextHeight);
    _customerStateText->SetPlate(0x3B3A48);
    _customerStateText->SetFacesCamera(true);
    DebugState();
}

void CustomerBase::DebugState()
{
    if (_customerStateText) _customerStateText->SetText(std::string(Engine::NameOf(_stateType)));
}

bool CustomerBase::IsCustomerInInteractionState() const
{
    return _stateType == CustomerStateType::Calling || _stateType == CustomerStateType::Sleeping;
}

// Without `startDelay` the immediate run is an extra one: with a delay of 2 and no `repeat`, the
// action runs now and once more after 2 seconds. The result is empty if that first run changed the
// state.
Engine::RoutineHandle CustomerBase::ExecuteActionWithDelay(std::function<void()> action, float delay, bool repeat, bool startDelay)
{
    // A count, not the type, is compared, so that entering the same state again, or leaving and
    // coming back, is noticed too.
    const int stateChanges = _stateChanges;
    if (!startDelay) action();
    // The caller would register the handle with the next state, where the step would run on.
    if (_stateChanges != stateChanges) return {};
    return StartRoutine(ExecuteAction(std::move(action), delay, repeat));
}

// Clears out finished steps on the way, so the list doesn't grow during a long state, and holds a
// handle once even if it is added twice. An empty handle isn't stored, just returned.
Engine::RoutineHandle CustomerBase::AddDelayedStep(Engine::RoutineHandle step)
{
    std::erase_if(_activeDelayedSteps, [&](const Engine::RoutineHandle& other) { return other == step || !other.IsRunning(); });
    if (step) _activeDelayedSteps.push_back(step);
    return step;
}

// Walking

void CustomerBase::SetMovement(CustomerMovementType movementType) { _movement->SetType(movementType); }

// Remembers the goal, changes the type and sets off again for that goal. False has two meanings:
// the type was already right, or it has changed but there was nowhere to walk to.
bool CustomerBase::SwitchToMovement(CustomerMovementType newMovementType)
{
    if (newMovementType == _movement->Type()) return false;
    const std::optional<Destination> target = _movement->GetTarget();
    _movement->SetType(newMovementType);
    if (target) _movement->MoveToTarget(*target);
    return target.has_value();
}

void CustomerBase::ChangeDestination(const Destination& target) { _movement->MoveToTarget(target); }
void CustomerBase::WalkAlong(const RoamingPath& path) { _movement->MoveAlongPath(path); }
void CustomerBase::TurnTowards(const glm::vec3& point) { _movement->TurnTowards(point); }
std::optional<Destination> CustomerBase::GetCurrentDestination() const { return _movement->GetTarget(); }
void CustomerBase::StayBesideDestination() { _movement->StayBesideGoal(); }
void CustomerBase::SetMovementStatus(bool canMove) { _movement->CanMove(canMove); }
bool CustomerBase::HasArrived() const { return _movement->HasArrived(); }
bool CustomerBase::StandsInFixture() const { return _movement->StandsInFixture(); }
float CustomerBase::GetRemainingPathPercentage() const { return _movement->PathRemainingPercentage(); }
// `Exit` is the state's answer to an arrival. `ChangeState` doesn't call it.
void CustomerBase::OnDestinationReached() { _state->Exit(); }

// Shopping and paying

void CustomerBase::OnAnimationEventTriggered(CustomerAnimationEventType eventType, float value)
{
    using enum CustomerAnimationEventType;
    // Null at any other kind of counter or at none, and then the checkout events below do nothing.
    auto* selfCheckout = dynamic_cast<SelfCashCounter*>(cashCounter.Get());
    switch (eventType)
    {
    case PickItemInHand: _shoppingData->PickItemInHand(_figure->rightHandPoint.Get()); break;
    case DropItemInBag:
        _shoppingData->DropItemInBag();
        // Registered as a delayed step, so a customer who changes state within the pause isn't
        // sent to the shelf again.
        AddDelayedStep(ExecuteActionWithDelay([this] { _state->PickNextProducts(); }, kSecondsBetweenPicks));
        break;
    case WalkAnimSwitch: _animation->SwitchWalkStyleRandom(value); break;
    case PickCheckoutItemInHand: if (selfCheckout) selfCheckout->PickItemInHand(_figure->leftHandPoint.Get()); break;
    case ScanCheckoutItemInHand: if (selfCheckout) selfCheckout->ScanCheckoutItemInHand(); break;
    case DropCheckoutItemInBag: if (selfCheckout) selfCheckout->DropItemInBag(); break;
    case ScanCheckoutCardInHand: if (selfCheckout) selfCheckout->OnScanningCardCompleted(); break;
    }
}

// The bill is stored first, then the hands are cleared of cup, handbag and phone before the
// payment appears in the left one, outlined.
void CustomerBase::PayTheBill(PaymentMethods paymentMethod, float totalBill)
{
    _shoppingData->paymentMethod = paymentMethod;
    _shoppingData->totalBill = totalBill;
    _animation->SwitchToAnimation(CustomerAnimationType::Pay);
    _figure->TogglePropInHand(false);
    ServingLesson::CheckoutTutorial();
    _figure->EnablePaymentProp(paymentMethod, true, true, false);
}

// In a line

bool CustomerBase::CanMove() const { return !IsCustomerInInteractionState(); }

void CustomerBase::MoveTo(const Destination& queuePoint)
{
    // Being sent to the same place again doesn't restart the walk. Without a goal the two are
    // unequal, so the customer sets off.
    if (queuePoint != _movement->GetTarget()) _movement->MoveToTarget(queuePoint);
}

void CustomerBase::OnQueuePositionUpdated() { _animation->SwitchToAnimation(CustomerAnimationType::Walk); }
}
