#pragma once
#include "game/customers/RoamingPaths.h"
#include "game/customers/counters/IQueueable.h"
#include "game/customers/counters/PaymentPropInteraction.h"
#include "game/foundation/types/CustomerTypes.h"
#include "game/foundation/types/GenderType.h"
#include <functional>
#include <map>

namespace Engine
{
class WorldText;
}

namespace Marrowby
{
class CashCounterBase;
class CustomerAnimationHandler;
class CustomerFigure;
class PersonMovement;
class CustomerPopupHandler;
class CustomerShoppingData;
class CustomerState;
struct CustomerSkinData;
struct CustomerStateData;

/// Somebody who walks by or comes to buy: a `NormalCustomer` or the `VipCustomer`. Its state decides what it does.
class CustomerBase : public Engine::Component, public IQueueable
{
public:
    CustomerBase();
    ~CustomerBase() override;

    /// Call once, when its object is in place in the scene: adds body, legs and the goods of `stateData`, and enters the state.
    void Initialize(CustomerStateType stateType, const CustomerSkinData& skinData, const CustomerStateData& stateData);

    void EnableCustomer();
    void DisableCustomer(); ///< unseen and at rest; it keeps its state and its path

    CustomerStateType StateType() const { return _stateType; }
    CustomerState* State() const { return _state; }
    void ChangeState(CustomerStateType stateType); ///< also stops the old state's delayed steps
    bool IsCustomerInInteractionState() const;     ///< asleep or on the phone
    void ToggleDebugStateView();                   ///< for developers: the name of the state above its head

    CustomerShoppingData& ShoppingData() const { return *_shoppingData; } ///< what it wants, has taken and owes
    CustomerFigure& Figure() const { return *_figure; }                   ///< its body, and what it carries
    CustomerAnimationHandler& Animation() const { return *_animation; }
    CustomerPopupHandler& Popups() const { return *_popups; }

    // Walking. The state is told of the arrival, within the call if the customer is already there.
    void SetMovement(CustomerMovementType movementType);
    bool SwitchToMovement(CustomerMovementType newMovementType); ///< true when it now walks on to the same place that way
    void ChangeDestination(const Destination& target);
    void WalkAlong(const RoamingPath& path); ///< from point to point
    void TurnTowards(const glm::vec3& point); ///< on the spot; the next walk ends the turn
    std::optional<Destination> GetCurrentDestination() const;
    void StayBesideDestination();
    void SetMovementStatus(bool canMove);
    bool HasArrived() const;
    bool StandsInFixture() const;
    float GetRemainingPathPercentage() const;
    void OnDestinationReached();

    /// Runs `action` after `delay` seconds, again and again with `repeat`; without `startDelay` also at once.
    Engine::RoutineHandle ExecuteActionWithDelay(std::function<void()> action, float delay, bool repeat = false, bool startDelay = true);
    Engine::RoutineHandle AddDelayedStep(Engine::RoutineHandle step); ///< it ends with the state; `Stop` ends it sooner

    virtual void OnAnimationEventTriggered(CustomerAnimationEventType eventType, float value);
    virtual void PayTheBill(PaymentMethods paymentMethod, float totalBill); ///< holds out the money

    bool CanMove() const override;
    void MoveTo(const Destination& queuePoint) override;
    void OnQueuePositionUpdated() override;

    Engine::Ref<CashCounterBase> cashCounter; ///< where it is heading, queueing or paying
    std::vector<Engine::Ref<PaymentPropInteraction>> paymentMethodWiseProps; ///< one for each way to pay
    std::optional<Destination> roamingPoint; ///< where in the store it waits, or is heading to wait
    RoamingDirectionType roamingDirection = RoamingDirectionType::NorthEast;
    RoamingType roamingType = RoamingType::AwayFromShop;
    GenderType genderType = GenderType::Female;
    int skinDataIndex = 0; ///< which of the street's people it is

private:
    void PopulatePurchasedItemsTransforms();
    void DebugState();

    std::unique_ptr<CustomerShoppingData> _shoppingData;
    std::map<CustomerStateType, std::unique_ptr<CustomerState>> _states; // those it has been in so far
    CustomerState* _state = nullptr;
    CustomerStateType _stateType = CustomerStateType::Roaming;
    int _stateChanges = 0;
    std::vector<Engine::RoutineHandle> _activeDelayedSteps;
    Engine::Ref<Engine::WorldText> _customerStateText; // while it is shown

    // On its own object
    CustomerFigure* _figure = nullptr;
    CustomerAnimationHandler* _animation = nullptr;
    CustomerPopupHandler* _popups = nullptr;
    PersonMovement* _movement = nullptr;
};
}
