// The VIP's visit: in at the door, about the store until it is welcomed, to the racks, to the till and home.
#include "engine/walking/WalkingGround.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/CustomerAnimationHandler.h"
#include "game/customers/CustomerFigure.h"
#include "game/customers/CustomerShoppingData.h"
#include "game/customers/counters/CashCounterBase.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/states/CustomerState.h"
#include "game/customers/vip/VipCustomer.h"
#include "game/customers/vip/VipCustomerManager.h"
#include "game/economy/StoreDay.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/types/Places.h"
#include "game/kit/SoundManager.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/racks/ProductRack.h"

namespace Marrowby
{
namespace
{
// Seconds
constexpr float kCheckProductDelay = 10, kCheckRackDelay = 1, kCheckWayDelay = 0.01f;
constexpr float kCheckShelverDelay = 5, kPatienceWithShelver = 60;
constexpr float kGlanceAtRack = 0.1f, kTurnAtWaitingPoint = 0.2f;

// Metres
constexpr float kCloseToStandPoint = 1;
constexpr float kCloseToCounter = 2.75f, kCloseToLine = 1;

// A draw of 20 makes it turn once a fifth of the way to the waiting point is left.
constexpr float kLeastWayLeft = 10, kMostWayLeft = 25; // percent left to the waiting point when it turns to another rack

class VipCustomerState : public CustomerState
{
public:
    // The cast to a reference throws std::bad_cast for a customer that is not a VipCustomer, so
    // these states can only be made for a VIP.
    explicit VipCustomerState(CustomerBase& customer) : CustomerState(customer), vip(dynamic_cast<VipCustomer&>(customer)) {}

protected:
    static VipCustomerManager& Manager() { return VipCustomerManager::Get(); }
    static bool HasTimeAvailable() { return !StoreDay::dayEnded; }
    // Being welcomed is not enough: with no item on the racks it keeps strolling or waiting, and
    // the states ask again later.
    static bool CanGoShopping() { return Manager().IsActivated() && ShopAssetManager::Get().GetItemCountOnProductionRacks() > 0; }
    CustomerShoppingData& Data() const { return vip.ShoppingData(); }

    // Both end with the state.
    void After(float seconds, std::function<void()> step) { vip.AddDelayedStep(vip.ExecuteActionWithDelay(std::move(step), seconds)); }
    // Hands back the handle so that a state can stop the repetition while it goes on itself, as it
    // must once a walk has ended or a new one begins.
    Engine::RoutineHandle Every(float seconds, std::function<void()> step)
    {
        return vip.AddDelayedStep(vip.ExecuteActionWithDelay(std::move(step), seconds, true));
    }

    /// Call it last in a step: the walk may end within the call.
    void WalkTo(const Destination& place, CustomerWalkType walkType = CustomerWalkType::WithBasket)
    {
        // The destination comes last because the walk may end within that call. The arrival may
        // then choose an animation or another state, and a Walk clip set afterwards would
        // overwrite it.
        vip.SetMovement(CustomerMovementType::AStar);
        vip.Animation().SwitchWalkType(walkType);
        vip.Animation().SwitchToAnimation(CustomerAnimationType::Walk);
        vip.ChangeDestination(place);
    }

    void Stand() { vip.Animation().SwitchToAnimation(CustomerAnimationType::Idle); }
    void LookAround()
    {
        Stand();
        vip.Animation().SwitchToAnimation(CustomerReactionType::ProductNoFound, 0);
    }

    VipCustomer& vip;
};

/// Any spot is as good as another: wherever the path ends, it has arrived.
class VipStrollingState : public VipCustomerState
{
public:
    using VipCustomerState::VipCustomerState;

    bool OnUnreachable(float distance) override
    {
        Exit();
        return true;
    }

protected:
    /// The player may have built on it.
    static Destination WaitingPoint()
    {
        constexpr float kFarthest = 3; // metres
        // Takes the nearest free spot up to 3 metres from the waiting point. If there is none, it
        // falls back on the entry point, with the yaw of the waiting point in both cases.
        const std::optional<glm::vec3> free = Engine::WalkingGround::Current()->Nearest(Places::kVipWaitingPoint, kFarthest);
        return {.place = free.value_or(Places::kShopEntryPoint), .yaw = Places::kVipWaitingYaw};
    }
};

// Coming

class VipGoingToShop : public VipCustomerState
{
public:
    using VipCustomerState::VipCustomerState;

    // Puts the VIP at the start of the path before the walk begins. In these states Exit is the
    // step taken on arrival, and it picks the next state itself.
    void Enter() override
    {
        const RoamingPath path = GetNextRoamingPath(AnyRoamingDirection(), RoamingType::TowardsShop);
        vip.Owner()->SetPosition(path.front());
        vip.Animation().SwitchWalkType(CustomerWalkType::Simple);
        vip.Animation().SwitchToAnimation(CustomerAnimationType::Walk);
        vip.WalkAlong(path);
    }

    void Exit() override
    {
        // The store may have shut during the walk. The VIP then goes to VipExitShop without having
        // been marked as inside, and that state skips the way to the entrance.
        vip.ChangeState(StoreDay::shopOpen ? CustomerStateType::VipEnteringShop : CustomerStateType::VipExitShop);
    }
};

class VipEnteringShop : public VipCustomerState
{
public:
    using VipCustomerState::VipCustomerState;

    void Enter() override
    {
        // Set before the walk, so that a VIP sent away on its way to the entry point still counts
        // as inside when VipExitShop reads the flag.
        vip.isVipCustomerInShop = true;
        WalkTo({.place = Places::kShopEntryPoint}, CustomerWalkType::Simple);
    }

    // The order of the checks matters. An unwelcomed VIP is handed to Despawn once the day has
    // ended, before any timer starts. One that is already welcomed goes straight to the racks,
    // with its basket if it has bought something, and starts no timer. Only a VIP still to be
    // welcomed, with the day still running, starts the timer and strolls.
    void Exit() override
    {
        if (!Manager().IsActivated() && !HasTimeAvailable()) return Manager().Despawn();
        vip.Figure().ShowBasket(Data().AnyProductPurchased());
        if (Manager().IsActivated()) return vip.ChangeState(CustomerStateType::VipBrowsing);
        Manager().StartTimer();
        SoundManager::Get().PlaySoundAt(vip.Owner()->Position(), SoundType::CustomerShopEnter);
        vip.ChangeState(CustomerStateType::VipWalkingAroundShop);
    }
};

// Waiting, for the player or for goods

/// Looks at a random rack. If that is gone on arrival, it heads back to the waiting point, and on the way there for another rack.
class VipWalkingAroundShop : public VipStrollingState
{
public:
    using VipStrollingState::VipStrollingState;

    void Enter() override { MoveTowardRack(); }

    // Runs on arrival at the rack and also part of the way to the waiting point, when the check
    // finds little enough path left. The check has to stop first: it repeats every 0.01 seconds
    // and the glance takes 0.1, so it would otherwise call Exit again and again during one glance.
    void Exit() override
    {
        _check.Stop();
        if (!IsTargetRackAvailable()) return SwitchDirection();
        LookAround();
        After(kGlanceAtRack, [this] { vip.ChangeState(CustomerStateType::VipGoingToWaitingPoint); });
    }

private:
    bool IsTargetRackAvailable() const
    {
        // A rack that the player is carrying or placing counts as gone, since its stand point
        // would move with it.
        return _targetRack && _targetRack->isAccessible && !_targetRack->isInPlacingMode && !_targetRack->IsHeld();
    }

    // With no rack at all there is nothing to draw from, so it goes to the waiting point instead.
    // The check is stored before WalkTo because the walk may end within that call, and Exit must
    // then find the handle to stop it.
    void MoveTowardRack()
    {
        _movingTowardRack = true;
        const std::vector<ProductRack*> racks = ShopAssetManager::Get().GetProductionRacks();
        if (racks.empty()) return vip.ChangeState(CustomerStateType::VipGoingToWaitingPoint);
        _targetRack = GetRandomElement(racks);
        _check = Every(kCheckRackDelay, [this] { if (!IsTargetRackAvailable()) vip.ChangeState(CustomerStateType::VipGoingToWaitingPoint); });
        WalkTo({.place = _targetRack->GetWaitStandPoint_Simple().Position()});
    }

    // Keeps the old target rack, so if that can be used again when Exit runs part of the way
    // there, the VIP glances about and goes on to the waiting point instead of turning round.
    void MoveTowardWaitingPoint()
    {
        _movingTowardRack = false;
        const float targetPercentage = Engine::Random::Float(kLeastWayLeft, kMostWayLeft);
        _check = Every(kCheckWayDelay, [=, this] { if (vip.GetRemainingPathPercentage() <= targetPercentage) Exit(); });
        WalkTo(WaitingPoint());
    }

    // Shopping comes first, then leaving if it has bought something or the day is over. Otherwise
    // it alternates: a failed walk to a rack turns it towards the waiting point, and from there it
    // draws a new rack.
    void SwitchDirection()
    {
        if (CanGoShopping()) vip.ChangeState(CustomerStateType::VipBrowsing);
        else if (Data().AnyProductPurchased() || !HasTimeAvailable()) Manager().Despawn();
        else if (_movingTowardRack) MoveTowardWaitingPoint();
        else MoveTowardRack();
    }

    Engine::Ref<ProductRack> _targetRack;
    Engine::RoutineHandle _check; // of the rack or of the way
    bool _movingTowardRack = true;
};

class VipGoingToWaitingPoint : public VipStrollingState
{
public:
    using VipStrollingState::VipStrollingState;

    void Enter() override
    {
        // Strolls pass through here, so this is where a VIP still walking about after the end of
        // the day is handed to Despawn.
        if (HasTimeAvailable()) WalkTo(WaitingPoint());
        else Manager().Despawn();
    }

    // Movement stays on for 0.2 seconds after arrival, because VipWaitingProduct switches it off
    // as soon as it is entered.
    void Exit() override { After(kTurnAtWaitingPoint, [this] { vip.ChangeState(CustomerStateType::VipWaitingProduct); }); }
};

class VipWaitingProduct : public VipCustomerState
{
public:
    using VipCustomerState::VipCustomerState;

    void Enter() override
    {
        vip.SetMovementStatus(false);
        LookAround();
        Every(kCheckProductDelay, [this] { CheckForRack(); });
    }

private:
    // Runs every 10 seconds. If racks stand in the store but it can't shop, it takes another
    // stroll even after the day has ended, as VipGoingToWaitingPoint then hands it to Despawn. The
    // last branch is therefore for a store without racks, where no stroll would lead there.
    void CheckForRack()
    {
        if (CanGoShopping()) vip.ChangeState(CustomerStateType::VipBrowsing);
        else if (!ShopAssetManager::Get().GetProductionRacks().empty()) vip.ChangeState(CustomerStateType::VipWalkingAroundShop);
        else if (Data().AnyProductPurchased() || !HasTimeAvailable()) Manager().Despawn(); // the day can't end while it is here
    }
};

/// Faces the player while the panel is open.
class VipInteracted : public VipCustomerState
{
public:
    using VipCustomerState::VipCustomerState;

    // Stops the VIP and turns it to the player. This state never changes to another by itself, so
    // whoever put the VIP into it must also take it out.
    void Enter() override
    {
        vip.SetMovementStatus(false);
        vip.Animation().SwitchToAnimation(CustomerReactionType::CashCounter, 0, true);
        Stand();
        LookTowardPlayer();
    }

    void Exit() override { LookTowardPlayer(); } // a walk that is stopped ends a frame later, and the turn with it

private:
    void LookTowardPlayer() { vip.TurnTowards(Hands::Get().PlayerTransform()->Position()); }
};

// Shopping

class VipBrowsing : public VipCustomerState
{
public:
    using VipCustomerState::VipCustomerState;

    void Enter() override
    {
        if (Data().ItemsCompleted()) return Manager().Despawn(); // saved on the way to the till
        const std::optional<Destination> place = Data().DecideNextRackForVip(Manager().IsActivated());
        // A choice equal to the present destination counts as no choice. Otherwise a VIP that
        // finds nothing to pick could go back and forth between VipShopping and VipBrowsing at the
        // same rack.
        if (!place || place == vip.GetCurrentDestination()) return GiveUp();
        // Watches the rack during the walk. If it is lost, the VIP strolls instead of walking on
        // to an empty spot.
        Every(kCheckRackDelay, [this] { if (!Data().IsTargetRackAvailable()) Stroll(); });
        WalkTo(*place);
    }

    // Checks the rack once more on arrival, since up to a second may have passed since the last
    // check. A lost rack starts the choice anew; otherwise the data tells whether it got a place
    // to shop or has to wait for one.
    void Exit() override
    {
        if (!Data().IsTargetRackAvailable()) vip.ChangeState(CustomerStateType::VipBrowsing);
        else vip.ChangeState(Data().isWaitingOnRack ? CustomerStateType::VipWaitingOnRack : CustomerStateType::VipShopping);
    }

    // Ending close by is as good as arriving: 0.8 metres short it goes on as usual, 1.5 metres
    // short it gives up on the rack.
    bool OnUnreachable(float distance) override
    {
        if (distance <= kCloseToStandPoint) Exit();
        else GiveUp();
        return true;
    }

private:
    // With something in the basket the visit is finished through Despawn; with nothing bought it
    // strolls and may try again later.
    void GiveUp()
    {
        if (Data().AnyProductPurchased()) Manager().Despawn();
        else Stroll();
    }

    void Stroll()
    {
        // The stroll draws its racks at random and doesn't use this place, so it is given back
        // first and doesn't stay taken.
        Data().ReturnRackStandPoint();
        vip.ChangeState(CustomerStateType::VipWalkingAroundShop);
    }
};

class VipWaitingOnRack : public VipStrollingState
{
public:
    using VipStrollingState::VipStrollingState;

    void Enter() override
    {
        Stand();
        _check = Every(kCheckRackDelay, [this] { CheckFreePlace(); });
    }

    // A walk that ends while the VIP is still marked as waiting changes nothing; the check goes on
    // looking for a place.
    void Exit() override { if (!Data().isWaitingOnRack) vip.ChangeState(CustomerStateType::VipShopping); }

private:
    // Without a free place it simply asks again a second later. Once it has one, the check stops
    // before the walk, or the next round would ask for another place and start the walk over.
    void CheckFreePlace()
    {
        if (!Data().IsTargetRackAvailable()) return vip.ChangeState(CustomerStateType::VipBrowsing);
        const std::optional<Destination> place = Data().GetRackFrontStandPoint();
        if (!place) return;
        _check.Stop();
        WalkTo(*place);
    }

    Engine::RoutineHandle _check;
};

/// The clip of each pick leads to the next one.
class VipShopping : public VipCustomerState
{
public:
    using VipCustomerState::VipCustomerState;

    void Enter() override
    {
        Stand();
        ChooseProducts(kPatienceWithShelver);
    }

    // Called for the first pick and then again from the clips, until PickProducts has no shelf
    // level left to give. The VIP then goes back to choosing a rack.
    void PickNextProducts() override
    {
        if (const std::optional<ShelfLevelType> pickType = Data().PickProducts()) vip.Animation().SwitchPickType(*pickType);
        else vip.ChangeState(CustomerStateType::VipBrowsing);
    }

private:
    // Chosen starts the picking and Nothing sends it back to browsing; any other answer means
    // trying again in 5 seconds. From a patience of 60 the tries run with 60, 55 and so on down to
    // 0, which makes 13 tries in a minute. The last still counts if it succeeds.
    void ChooseProducts(float patience)
    {
        const RackChoice choice = Data().DecideProductsOnVisitingRackForVip(Data().itemToFound);
        if (choice == RackChoice::Chosen) PickNextProducts();
        else if (choice == RackChoice::Nothing || patience <= 0) vip.ChangeState(CustomerStateType::VipBrowsing);
        else After(kCheckShelverDelay, [=, this] { ChooseProducts(patience - kCheckShelverDelay); });
    }
};

// Paying and going

/// It adds a place of its own to the line, so even a full one lets it in.
class VipGoingToCashCounter : public VipCustomerState
{
public:
    using VipCustomerState::VipCustomerState;

    void Enter() override
    {
        Data().ReturnRackStandPoint();
        if (Data().AnyProductPurchased()) vip.cashCounter = CashCounterManager::Get().GetCashCounterForVipCustomer();
        // A counter is asked for only if something was bought, so a VIP with nothing to pay for
        // normally has none here and leaves.
        if (!vip.cashCounter) return vip.ChangeState(CustomerStateType::VipExitShop);
        vip.Figure().ShowBasket(true);
        Approach();
    }

    // Later walks may end here as well. The flag lets only an end of the approach join the line,
    // and not one that comes after it has joined.
    void Exit() override { if (_isApproaching) OnReachedDestinationRadius(); }

private:
    // Asked anew at each check, because other customers may join or leave the line while the VIP
    // walks to where its end was.
    glm::vec3 EndOfLine() const { return vip.cashCounter->Queue().NextQueuePoint().Position(); }
    bool IsWithin(float metres, const glm::vec3& point) const { return glm::distance(vip.Owner()->Position(), point) < metres; }

    // Being less than 2.75 metres from the counter or 1 metre from the end of the line is enough
    // to join. The flag and the check are set before WalkTo, as the walk may end within the call
    // and Exit relies on both.
    void Approach()
    {
        _isApproaching = true;
        _tick = Every(kCheckWayDelay, [this] {
            if (IsWithin(kCloseToCounter, vip.cashCounter->Owner()->Position()) || IsWithin(kCloseToLine, EndOfLine())) Exit(); });
        WalkTo({.place = EndOfLine()});
    }

    // The flag and the check are cleared before Enqueue, so the VIP can't join the same line
    // twice. Enqueue may put it straight into VipCheckOut, and the waiting state must not replace
    // that.
    void OnReachedDestinationRadius()
    {
        _isApproaching = false;
        _tick.Stop();
        if (!vip.cashCounter->Queue().Enqueue(&vip, true)) TryAnotherCounter();
        else if (vip.StateType() != CustomerStateType::VipCheckOut) vip.ChangeState(CustomerStateType::VipWaitingOnCashCounter);
    }

    void TryAnotherCounter()
    {
        // The VIP lets go of the counter before the line shrinks. VipExitShop shrinks the line of
        // a counter that is still set, so keeping it would take away a second place.
        CashCounterBase* full = std::exchange(vip.cashCounter, nullptr).Get();
        full->Queue().ShrinkMaxCustomerCapacity(1); // the place was added before the line refused
        // The counter that has just refused is not accepted as the other one, or the VIP would
        // start the same approach again.
        if (CashCounterBase* other = CashCounterManager::Get().GetCashCounterForNextCustomer(); other && other != full)
        {
            vip.cashCounter = other;
            return Approach();
        }
        Engine::Log::Error("No Cash Counter was found");
        vip.ChangeState(CustomerStateType::VipExitShop);
    }

    Engine::RoutineHandle _tick;
    bool _isApproaching = false;
};

/// The line moves it from point to point.
class VipWaitingOnCashCounter : public VipCustomerState
{
public:
    using VipCustomerState::VipCustomerState;

    void Enter() override {}

    // Reaching a point in the line changes only how it moves and looks; the state stays until it
    // is changed from outside.
    void Exit() override
    {
        vip.SwitchToMovement(CustomerMovementType::Translation);
        Stand();
        vip.Animation().SwitchToAnimation(CustomerAnimationType::Waiting);
    }
};

/// To the entrance, unless it never came in, and from there to an end of the street.
class VipExitShop : public VipCustomerState
{
public:
    using VipCustomerState::VipCustomerState;

    void Enter() override
    {
        _isOnTheStreet = false;
        // Gives back the place that was added to the line for this VIP. A counter that refused it
        // has already been let go and isn't shrunk twice.
        if (vip.cashCounter) vip.cashCounter->Queue().ShrinkMaxCustomerCapacity(1);
        // Reads and clears the flag in one step, before CustomersChanged, so anything that looks
        // at it from that call no longer finds the VIP inside.
        const bool isInside = std::exchange(vip.isVipCustomerInShop, false);
        CustomerAIManager::Get().CustomersChanged();
        AlertSystem::Get().DeactivateVipTutorial();
        vip.SetMovement(CustomerMovementType::AStar);
        vip.Animation().SwitchToAnimation(CustomerAnimationType::Walk);
        if (!isInside) return Exit(); // it has come to a shut gate
        vip.ChangeDestination({.place = Places::kShopEntryPoint});
    }

    // Runs twice in a visit. The first time, at the entrance or straight from Enter, it puts the
    // basket away, resets the shopping data and starts the walk along the street. The second time,
    // at the end of that walk, it destroys the VIP, so nothing may touch this state afterwards.
    void Exit() override
    {
        if (std::exchange(_isOnTheStreet, true)) return Manager().DestroyVipCustomer();
        vip.Figure().PutBasketAway();
        if (!vip.isCheckoutCompleted) vip.Animation().SwitchWalkType(CustomerWalkType::Simple);
        Data().ResetData();
        RoamingPath path = GetNextRoamingPath(AnyRoamingDirection(), RoamingType::AwayFromShop);
        // The street path doesn't start at the door, so the exit point is put in front of it to
        // lead the VIP out that way.
        path.insert(path.begin(), Places::kShopExitPoint);
        vip.WalkAlong(path);
    }

private:
    bool _isOnTheStreet = false;
};
}

// Makes a new state at each call, so flags and timers from an earlier stay don't carry over. A
// type that is not a VIP's gives null, which the caller has to expect.
std::unique_ptr<CustomerState> MakeVipState(CustomerStateType type, CustomerBase& customer)
{
    if (type == CustomerStateType::VipGoingTowardShop) return std::make_unique<VipGoingToShop>(customer);
    if (type == CustomerStateType::VipEnteringShop) return std::make_unique<VipEnteringShop>(customer);
    if (type == CustomerStateType::VipWalkingAroundShop) return std::make_unique<VipWalkingAroundShop>(customer);
    if (type == CustomerStateType::VipGoingToWaitingPoint) return std::make_unique<VipGoingToWaitingPoint>(customer);
    if (type == CustomerStateType::VipWaitingProduct) return std::make_unique<VipWaitingProduct>(customer);
    if (type == CustomerStateType::VipInteracted) return std::make_unique<VipInteracted>(customer);
    if (type == CustomerStateType::VipBrowsing) return std::make_unique<VipBrowsing>(customer);
    if (type == CustomerStateType::VipWaitingOnRack) return std::make_unique<VipWaitingOnRack>(customer);
    if (type == CustomerStateType::VipShopping) return std::make_unique<VipShopping>(customer);
    if (type == CustomerStateType::VipGoingToCashCounter) return std::make_unique<VipGoingToCashCounter>(customer);
    if (type == CustomerStateType::VipWaitingOnCashCounter) return std::make_unique<VipWaitingOnCashCounter>(customer);
    if (type == CustomerStateType::VipCheckOut) return MakeCounterState(CustomerStateType::Checkout, customer); // like everybody else
    if (type == CustomerStateType::VipExitShop) return std::make_unique<VipExitShop>(customer);
    return nullptr;
}
}
