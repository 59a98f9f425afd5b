/*
 * Runs a customer's time among the racks as four states that hand over to each other through
 * `ChangeState`: walking to a rack, queueing behind it, picking from it and waiting for a product
 * that is missing. What one state leaves for another lies in `CustomerShoppingData`, above all
 * `itemToFound`, `isReacted` and `isWaitingOnRack`. An arrival calls `Exit`, which decides what
 * comes next. It can happen inside the very call that starts a walk, so marks and delayed steps
 * are set up before walking.
 */
#include "engine/walking/WalkingGround.h"
#include "game/customers/CustomerAnimationHandler.h"
#include "game/customers/CustomerBase.h"
#include "game/customers/CustomerFigure.h"
#include "game/customers/CustomerPopupHandler.h"
#include "game/customers/CustomerShoppingData.h"
#include "game/customers/WaitingPoints.h"
#include "game/customers/counters/CashCounterBase.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/states/CustomerState.h"
#include "game/economy/StoreDay.h"
#include "game/foundation/types/TaskReports.h"

namespace Marrowby
{
namespace
{
// Seconds
constexpr float kRackCheckDelay = 1;
constexpr float kShelverCheckDelay = 5, kShelverPatience = 60;
constexpr float kSighAtShelf = 5, kSmileSeconds = 5;
// Whole numbers, because `CheckProduct` clamps the delay against whole seconds of the day. Far
// from closing time they give 90 / 10 = 9 checks.
constexpr int kProductCheckDelay = 10, kProductPatience = 90;
constexpr float kGroundCheckDelay = 0.5f;

constexpr float kNearEnoughToRack = 1; // metres by which a path may end short of the stand point

// Keeps a walk that already leads to `place` and otherwise sets out. With the same destination 3 m
// away the customer just walks on; at 0.5 m `ChangeDestination` is called again, which ends the
// walk as an arrival.
void WalkToPlace(CustomerBase& customer, const Destination& place)
{
    customer.Animation().SwitchToAnimation(CustomerAnimationType::Walk); // first, because the walk may be over at once
    // Being sent to the same place again counts as an arrival, even halfway there, for example when the rack has just been wrapped.
    const bool isOnTheWay = customer.GetCurrentDestination() == place && !customer.HasArrived() &&
                            glm::distance(customer.Owner()->Position(), place.Position()) > kNearEnoughToRack;
    if (!isOnTheWay) customer.ChangeDestination(place);
}

/// Chooses the next rack and walks there.
class Browsing : public CustomerState
{
public:
    using CustomerState::CustomerState;

    void Enter() override
    {
        CustomerShoppingData& data = customer.ShoppingData();
        // Closing time cuts the tour short only for those who have something to pay for; the
        // others go on below.
        if (StoreDay::dayEnded && data.AnyProductPurchased()) return customer.ChangeState(CustomerStateType::WaitingForCashCounter);
        // While a product is missing only a rack with that product will do, so the usual choice of
        // a next rack is left out.
        if (data.IsLookingForMissingProduct()) return LookForMissingProduct();
        const std::optional<Destination> place = data.DecideNextRack();
        if (!place) return customer.ChangeState(CustomerStateType::WaitingForCashCounter);
        // Registered before the walk, which may have led through `Exit` into another state by the
        // time `WalkToPlace` returns. The check repeats each second, so a rack that goes away is
        // noticed on the way and not only in front of it.
        customer.AddDelayedStep(customer.ExecuteActionWithDelay([this] { CheckTargetRack(); }, kRackCheckDelay, true));
        WalkToPlace(customer, *place);
    }

    // A rack that has gone since the last check sends the customer back to choose again. Otherwise
    // `isWaitingOnRack` tells whether the place it walked to is in the queue or at the shelves.
    // With a missing product the rack isn't tested here; `Shopping` finds out what is on it.
    void Exit() override
    {
        const CustomerShoppingData& data = customer.ShoppingData();
        if (!data.IsLookingForMissingProduct() && !data.IsTargetRackAvailable()) return customer.ChangeState(CustomerStateType::Browsing);
        customer.ChangeState(data.isWaitingOnRack ? CustomerStateType::WaitingOnRack : CustomerStateType::Shopping);
    }

    bool OnUnreachable(float distance) override
    {
        if (distance <= kNearEnoughToRack) Exit();
        else if (customer.ShoppingData().IsLookingForMissingProduct()) GiveUpRack(); // looking again would mean choosing it again
        else customer.ChangeState(CustomerStateType::Browsing);
        return true;
    }

private:
    void CheckTargetRack() { if (!customer.ShoppingData().IsTargetRackAvailable()) customer.ChangeState(CustomerStateType::Browsing); }

    void LookForMissingProduct()
    {
        CustomerShoppingData& data = customer.ShoppingData();
        customer.Popups().HidePopup(); // of a sigh at a rack that is gone
        if (const std::optional<Destination> place = data.TryGetProductRack(data.itemToFound)) WalkToPlace(customer, *place);
        else GiveUpRack();
    }

    // `isReacted` limits the waiting to once a visit. The first failure leads to
    // `WaitingForProduct`, which sets it, and the next one to the till. A complaint about dirt at
    // the door sets it too.
    void GiveUpRack()
    {
        const bool isReacted = customer.ShoppingData().isReacted;
        customer.ChangeState(isReacted ? CustomerStateType::WaitingForCashCounter : CustomerStateType::WaitingForProduct);
    }
};

/// Stands behind those at the rack until a place is free.
class WaitingOnRack : public CustomerState
{
public:
    using CustomerState::CustomerState;

    void Enter() override
    {
        customer.Animation().SwitchToAnimation(CustomerAnimationType::Idle);
        _waitingRoutine = customer.AddDelayedStep(customer.ExecuteActionWithDelay([this] { CheckFreePlace(); }, kRackCheckDelay, true));
    }

    // An arrival while `isWaitingOnRack` is still set changes nothing, so the customer stays in
    // the queue. Once that mark is gone, an arrival means that it stands at the rack and can shop.
    void Exit() override
    {
        if (customer.ShoppingData().isWaitingOnRack) return;
        Engine::Log::Info("Customer Waiting => Front Point Found!");
        customer.ChangeState(CustomerStateType::Shopping);
    }

    bool OnUnreachable(float distance) override
    {
        Exit(); // what is out of reach from here isn't taken
        return true;
    }

private:
    void CheckFreePlace()
    {
        CustomerShoppingData& data = customer.ShoppingData();
        if (!data.IsTargetRackAvailable()) return customer.ChangeState(CustomerStateType::Shopping); // which finds nothing and goes on
        const std::optional<Destination> place = data.GetRackFrontStandPoint();
        if (!place) return;
        Engine::Log::Info("Customer Waiting => Front Point Found!");
        // Must stop before the walk: another check on the way would ask for a front place again
        // and could send the customer elsewhere.
        _waitingRoutine.Stop();
        WalkToPlace(customer, *place);
    }

    Engine::RoutineHandle _waitingRoutine;
};

/// Takes from the rack, shelf by shelf. The clip of each pick leads to the next one.
class Shopping : public CustomerState
{
public:
    using CustomerState::CustomerState;

    void Enter() override
    {
        customer.Animation().SwitchToAnimation(CustomerAnimationType::Idle);
        customer.StayBesideDestination();
        // The patience with a shelver starts afresh at each rack.
        ChooseProducts(kShelverPatience);
    }

    // Each call starts one pick and returns, and the clip leads back here until `PickProducts` has
    // nothing left. Two picks thus take three calls, the last of which decides: a finished list or
    // too many racks visited for nothing leads to the till, anything else to another rack.
    void PickNextProducts() override
    {
        CustomerShoppingData& data = customer.ShoppingData();
        if (const std::optional<ShelfLevelType> pickType = data.PickProducts()) return customer.Animation().SwitchPickType(*pickType);
        const bool isDone = data.ItemsCompleted() || data.IdleExploredRacksLimitReached();
        customer.ChangeState(isDone ? CustomerStateType::WaitingForCashCounter : CustomerStateType::Browsing);
    }

private:
    // `patience` is what remains in seconds. It falls from 60 by 5 with each wait, so the rack is
    // asked 13 times at most; the try at 0 no longer waits and treats the rack as one with nothing
    // to take.
    void ChooseProducts(float patience)
    {
        CustomerShoppingData& data = customer.ShoppingData();
        const RackChoice choice = data.DecideProductsOnVisitingRack(data.itemToFound);
        if (choice == RackChoice::Chosen) PickNextProducts();
        else if (choice == RackChoice::ShelverPlacingProduct && patience > 0) WaitForShelverPlacingProduct(patience);
        else if (data.IsLookingForMissingProduct()) LookForMissingProduct();
        else customer.ChangeState(CustomerStateType::Browsing);
    }

    void WaitForShelverPlacingProduct(float patience)
    {
        const auto tryAgain = [this, patience] { ChooseProducts(patience - kShelverCheckDelay); };
        customer.AddDelayedStep(customer.ExecuteActionWithDelay(tryAgain, kShelverCheckDelay));
    }

    // Someone who has reacted before goes straight to the till. Otherwise it sighs here for five
    // seconds and then steps aside; the popup is asked to last for the whole patience, so it isn't
    // over when the customer walks off.
    void LookForMissingProduct()
    {
        if (customer.ShoppingData().isReacted) return customer.ChangeState(CustomerStateType::WaitingForCashCounter);
        customer.Popups().ShowPopUp(CustomerPopupType::ProductNotFound, kProductPatience);
        const auto stepAside = [this] { customer.ChangeState(CustomerStateType::WaitingForProduct); };
        customer.AddDelayedStep(customer.ExecuteActionWithDelay(stepAside, kSighAtShelf));
    }
};

/// Steps aside and shows what it is missing, until that is on a shelf, its patience runs out or the store closes.
class WaitingForProduct : public CustomerState
{
public:
    using CustomerState::CustomerState;

    void Enter() override
    {
        // The object is used again for the next wait, and a mark left by a walk that was broken
        // off would make `Exit` misread an arrival.
        _isOnTheWay = _isMakingRoom = false;
        // Given back before walking off, so the rack's place isn't held through the whole wait.
        customer.ShoppingData().ReturnRackStandPoint();
        customer.AddDelayedStep(customer.StartRoutine(StartWaiting()));
    }

    // After making room only the pose is taken up again, since the routines of the wait are still
    // running. An arrival with neither mark set is ignored. The one at the waiting place starts
    // the wait. `std::exchange` clears a mark as it is read, so it can't count twice.
    void Exit() override
    {
        if (std::exchange(_isMakingRoom, false)) return Complain();
        if (!std::exchange(_isOnTheWay, false)) return;
        if (SecondsOfDayLeft() <= 0) return StopAtClosingTime();
        customer.SetMovementStatus(false);
        // Without the popup the player couldn't see what is missing, so the customer goes back to
        // the racks instead of waiting.
        if (!customer.Popups().ShowPopUp(CustomerPopupType::ProductNotFound, kProductPatience))
            return customer.ChangeState(CustomerStateType::Browsing);

        // From here on a failed search ends at the till; without this the customer would come back
        // to wait after each failed look.
        customer.ShoppingData().isReacted = true;
        Complain();
        customer.AddDelayedStep(customer.StartRoutine(CheckProduct()));
        customer.AddDelayedStep(customer.ExecuteActionWithDelay([this] { MakeRoom(); }, kGroundCheckDelay, true));
    }

    bool OnUnreachable(float distance) override
    {
        Exit(); // one place is as good as another
        return true;
    }

private:
    static int SecondsOfDayLeft() { return StoreDay::RemainingDayRealTime(); }
    void StopShopping() { customer.ChangeState(CustomerStateType::WaitingForCashCounter); }

    // Needed again after making room, because that walk has replaced both the clip and the
    // direction.
    void Complain()
    {
        customer.Animation().SwitchToAnimation(CustomerReactionType::ProductNoFound, 0);
        if (const CashCounterBase* till = CashCounterManager::Get().GetCashCounter(CashCounterType::Fixed))
            customer.TurnTowards(till->Owner()->Position());
    }

    /// For a fixture that the player has set down on this spot.
    void MakeRoom()
    {
        if (!customer.StandsInFixture()) return;
        const glm::vec3 here = customer.Owner()->Position();
        customer.roamingPoint = Destination{.place = Engine::WalkingGround::Current()->Nearest(here).value_or(here)};
        // Set before the walk, which may end at once; `Exit` would then ignore the arrival and
        // leave the walking clip on.
        _isMakingRoom = true;
        WalkToPlace(customer, *customer.roamingPoint);
    }

    Engine::Routine StartWaiting()
    {
        co_await GetRandomPointInShop(&customer);
        if (!customer.roamingPoint) co_return StopShopping();
        _isOnTheWay = true;
        WalkToPlace(customer, *customer.roamingPoint);
    }

    // Looks every ten seconds, or sooner near closing time: with 23 seconds left it sleeps 10, 10
    // and 3 and then stops. The lower limit of 1 keeps `waited` growing even when no time is left.
    // The shelf is looked at before the clock, so a product placed in the last seconds still
    // counts.
    Engine::Routine CheckProduct()
    {
        CustomerShoppingData& data = customer.ShoppingData();
        for (int waited = 0; waited < kProductPatience;)
        {
            const int delay = std::clamp(SecondsOfDayLeft(), 1, kProductCheckDelay);
            co_await Engine::Seconds(float(delay));
            if (data.CheckMissingProductPlaced(data.itemToFound)) co_return EndWait(true);
            if (SecondsOfDayLeft() <= 0) co_return StopAtClosingTime();
            waited += delay;
        }
        EndWait(false);
    }

    /// It counts as satisfied: it would have waited longer.
    void StopAtClosingTime()
    {
        Engine::Log::Info("Customer state changed because the day has ended!");
        customer.ShoppingData().isSatisfied = true;
        StopShopping();
    }

    // Both outcomes lead back to `Browsing`. As long as the product is still being looked for,
    // that walks to its rack if there is one, and if not, `isReacted` sends the customer to the
    // till.
    void EndWait(bool isFound)
    {
        customer.ShoppingData().isSatisfied = isFound;
        customer.roamingPoint.reset();
        customer.Popups().HidePopup();
        if (isFound)
        {
            customer.Figure().Express(PersonLook::Mood::Happy, kSmileSeconds);
            CreditKeyTasks();
        }
        customer.ChangeState(CustomerStateType::Browsing);
    }

    static void CreditKeyTasks()
    {
        TaskReports::UpdateTaskProgress(KeyTaskType::SubMechanic, KeyTaskId::CustomerNeedsEngagement, 1);
        TaskReports::CompleteTask(KeyTaskType::Mechanic, KeyTaskId::CustomerNeeds);
    }

    bool _isOnTheWay = false, _isMakingRoom = false;
};
}

// A state made here does nothing until `Enter`. The classes are local to this source, so a new
// shopping state needs its own line here.
std::unique_ptr<CustomerState> MakeShoppingState(CustomerStateType type, CustomerBase& customer)
{
    if (type == CustomerStateType::Browsing) return std::make_unique<Browsing>(customer);
    if (type == CustomerStateType::WaitingOnRack) return std::make_unique<WaitingOnRack>(customer);
    if (type == CustomerStateType::Shopping) return std::make_unique<Shopping>(customer);
    if (type == CustomerStateType::WaitingForProduct) return std::make_unique<WaitingForProduct>(customer);
    return nullptr;
}
}
