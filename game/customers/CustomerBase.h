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

    /// Once, when its object stands in the scene at its place: gives it body, legs and the goods of `stateData`, and enters the state.
    void Initialize(CustomerStateType stateType, const CustomerSkinData& skinData, const CustomerStateData& stateData);

    void EnableCustomer();
    void DisableCustomer(); ///< unseen and at rest; it keeps its state and its path

    CustomerStateType StateType() const { return _stateType; }
    CustomerState* State() const { return _state; }
    void ChangeState(CustomerStateType stateType); ///< ends the steps that belong to the old one
    bool IsCustomerInInteractionState() const;     ///< sleeps or telephones
    void ToggleDebugStateView();                   ///< for developers: the name of the state above its head

    CustomerShoppingData& ShoppingData() const { return *_shoppingData; } ///< what it wants, has taken and owes
    CustomerFigure& Figure() const { return *_figure; }                   ///< its body, and what it carries
    CustomerAnimationHandler& Animation() const { return *_animation; }
    CustomerPopupHandler& Popups() const { return *_popups; }

    // Walking. The state hears of the arrival; inside the call when the customer is there already.
    void SetMovement(CustomerMovementType movementType);
    bool SwitchToMovement(CustomerMovementType newMovementType); ///< and goes on to the same place; false when it moves like that already
    void ChangeDestination(const Destination& target);
    void WalkAlong(const RoamingPath& path); ///< from point to point
    void TurnTowards(const glm::vec3& point); ///< where it stands; the next walk ends the turn
    std::optional<Destination> GetCurrentDestination() const;
    void StayBesideDestination();
    void SetMovementStatus(bool canMove);
    float GetRemainingPathPercentage() const;
    void OnDestinationReached();

    /// Calls something after `delay` seconds, again and again if it shall `repeat`; without `startDelay` also at once.
    Engine::RoutineHandle ExecuteActionWithDelay(std::function<void()> action, float delay, bool repeat = false, bool startDelay = true);
    Engine::RoutineHandle AddDelayedStep(Engine::RoutineHandle step); ///< it ends with the state; `Stop` ends it sooner

    virtual void OnAnimationEventTriggered(CustomerAnimationEventType eventType, float value);
    virtual void PayTheBill(PaymentMethods paymentMethod, float totalBill); ///< holds out the money

    bool CanMove() const override;
    void MoveTo(const Destination& queuePoint) override;
    void OnQueuePositionUpdated() override;

    Engine::Ref<CashCounterBase> cashCounter; ///< that it goes to, queues or pays at
    std::vector<Engine::Ref<PaymentPropInteraction>> paymentMethodWiseProps; ///< one for each way to pay
    std::optional<Destination> roamingPoint; ///< where it stands about in the store, or is going to
    RoamingDirectionType roamingDirection = RoamingDirectionType::NorthEast;
    RoamingType roamingType = RoamingType::AwayFromShop;
    GenderType genderType = GenderType::Female;
    int skinDataIndex = 0; ///< which of the street's people it is

private:
    void PopulatePurchasedItemsTransforms();
    void DebugState();

    std::unique_ptr<CustomerShoppingData> _shoppingData;
    std::map<CustomerStateType, std::unique_ptr<CustomerState>> _states; // that it has been in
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
