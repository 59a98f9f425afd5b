/*
 * Takes a customer from the end of shopping to the front of a counter's line, or out of the shop
 * with nothing bought. Wandering leads to walking to a counter, then to waiting in its line, with
 * a possible call or nap on the second place, and at the front the counter is told to begin. The
 * states share the customer's cashCounter, which is cleared whenever a counter falls through, and
 * that sends the customer back to wandering. Exit serves as the handler for arriving at a point,
 * so it can run more than once in a state and has to cope with repeats.
 */
#include "engine/core/Random.h"
#include "engine/time/Time.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/CustomerAnimationHandler.h"
#include "game/customers/CustomerBase.h"
#include "game/customers/CustomerFigure.h"
#include "game/customers/CustomerOutline.h"
#include "game/customers/CustomerPopupHandler.h"
#include "game/customers/CustomerShoppingData.h"
#include "game/customers/WaitingPoints.h"
#include "game/customers/counters/CashCounterBase.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/counters/QueueManager.h"
#include "game/customers/states/CustomerState.h"
#include "game/customers/till/ServingLesson.h"
#include "game/economy/Purse.h"
#include "game/economy/StoreDay.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/SoundManager.h"
#include "game/kit/tutorial/AlertSystem.h"

namespace Marrowby
{
namespace
{
// Seconds
constexpr float kCounterCheckDelay = 0.1f, kLineCheckDelay = 1;
constexpr float kRoamingPause = 1, kRemarkSeconds = 15;
constexpr float kLongFaceSeconds = 8;
constexpr float kBeforeInteraction = 5, kBeforeHighlight = 0.5f;
constexpr int kShortestInteraction = 20, kLongestInteraction = 39;

// Metres within which a customer joins a line
constexpr float kReachingDistance = 2.75f; // of the counter
constexpr float kNearEndOfLine = 1;

void WalkWithBasket(CustomerBase& customer, const Destination& place)
{
    customer.Animation().SwitchWalkType(CustomerWalkType::WithBasket);
    customer.Animation().SwitchToAnimation(CustomerAnimationType::Walk);
    customer.ChangeDestination(place);
}

void StandWaiting(CustomerBase& customer)
{
    customer.Animation().SwitchToAnimation(CustomerAnimationType::Idle);
    customer.Animation().SwitchToAnimation(CustomerAnimationType::Waiting);
}

/// Has finished shopping, and wanders about until a counter has room.
class RoamingInsideShop : public CustomerState
{
public:
    using CustomerState::CustomerState;

    // Each early return follows a change of state. Going on from there would start the timers and
    // routines of a state that the customer has already left.
    void Enter() override
    {
        Engine::Log::Info("Customer wandering: Enter {}", customer.Owner()->name);
        _isOnTheWay = false;
        customer.ShoppingData().ReturnRackStandPoint();
        customer.SetMovement(CustomerMovementType::AStar);
        if (!customer.ShoppingData().AnyProductPurchased()) return LeaveEmptyHanded(customer);
        customer.Figure().ShowBasket(true);
        if (CheckForCashCounter()) return;

        // From here three things run side by side: a look for a counter every tenth of a second,
        // the remark, and the wandering. The look does not wait for a walk to end, so a free
        // counter interrupts it.
        customer.AddDelayedStep(customer.ExecuteActionWithDelay([this] { CheckForCashCounter(); }, kCounterCheckDelay, true));
        customer.AddDelayedStep(customer.StartRoutine(CustomerRemarks()));
        customer.AddDelayedStep(customer.StartRoutine(RoamingInShop()));
    }

    // Marks the arrival, for which RoamingInShop waits.
    void Exit() override { _isOnTheWay = false; }

    // A point that can't be reached counts as reached. Otherwise RoamingInShop would wait for an
    // arrival that doesn't come; now it pauses and tries another point.
    bool OnUnreachable(float distance) override
    {
        Exit();
        return true;
    }

private:
    // Returns true if the state has changed, and then the caller must stop. The counter is stored
    // on the customer because GoingToCashCounter reads it from there.
    bool CheckForCashCounter()
    {
        customer.cashCounter = CashCounterManager::Get().GetCashCounterForNextCustomer();
        if (!customer.cashCounter) return false;
        customer.ChangeState(CustomerStateType::GoingToCashCounter);
        return true;
    }

    Engine::Routine RoamingInShop()
    {
        for (;;)
        {
            if (const std::optional<glm::vec3> point = TryRandomPointInShop(customer))
            {
                customer.roamingPoint = Destination{.place = *point, .yaw = YawToFirstCounter(*point)};
                // Set before the walk begins, so that an arrival reported while it is being
                // started isn't overwritten and then waited for in vain.
                _isOnTheWay = true;
                WalkWithBasket(customer, *customer.roamingPoint);
                co_await Engine::Until([this] { return !_isOnTheWay; });
                StandWaiting(customer);
                co_await Engine::Seconds(kRoamingPause);
            }
            // Also reached when no point was found. Without this wait the loop would then spin
            // within a single frame.
            co_await Engine::NextFrame();
        }
    }

    static std::optional<float> YawToFirstCounter(const glm::vec3& point)
    {
        const std::vector<CashCounterBase*> counters = CashCounterManager::Get().CashCounters();
        if (counters.empty()) return std::nullopt;
        const glm::vec3 toCounter = counters.front()->Owner()->Position() - point;
        // With x first, 0 degrees looks along +z and 90 along +x: a counter 3 metres away along x
        // alone gives 90.
        return glm::degrees(std::atan2(toCounter.x, toCounter.z));
    }

    Engine::Routine CustomerRemarks()
    {
        co_await Engine::NextFrame();
        customer.Popups().ShowPopUp(CustomerPopupType::WaitingForCashCounter, kRemarkSeconds, true, true);
        co_await Engine::Seconds(kRemarkSeconds);
        customer.Popups().HidePopup();
    }

    bool _isOnTheWay = false;
};

/// Walks to the end of its counter's line, where a place is kept for it.
class GoingToCashCounter : public CustomerState
{
public:
    using CustomerState::CustomerState;

    void Enter() override
    {
        if (!customer.ShoppingData().AnyProductPurchased()) return LeaveEmptyHanded(customer);
        if (!customer.cashCounter) return LookForAnotherCounter();
        customer.roamingPoint.reset();
        customer.Figure().ShowBasket(true);
        // The wandering customer's remark may still be up if a counter was found within its 15
        // seconds.
        customer.Popups().HidePopup();
        customer.SetMovement(CustomerMovementType::AStar);
        // Announces the customer to the counter before it sets out. Each way out of this walk
        // takes the announcement back through SetExpected(false).
        SetExpected(true);
        customer.AddDelayedStep(customer.ExecuteActionWithDelay([this] { GoingTowardCashCounter(); }, kCounterCheckDelay, true));
        // The end of the line is read once here and may shift during the walk. The repeated check
        // above therefore measures against the end as it is at that moment.
        WalkWithBasket(customer, {.place = EndOfLine()});
    }

    // The check on the timer may have joined the line already; it cleared the flag, so an arrival
    // after that does nothing.
    void Exit() override { if (_isExpected) JoinLine(); }

private:
    glm::vec3 EndOfLine() const { return customer.cashCounter->Queue().NextQueuePoint().Position(); }
    // After closing time a self checkout counts as gone too, even for a customer who is already on
    // the way to it.
    bool IsCounterGone() const
    {
        const CashCounterBase* counter = customer.cashCounter.Get();
        return !counter || counter->IsHeld() || (StoreDay::dayEnded && counter->cashCounterType == CashCounterType::Self);
    }

    // Changes the counter's number of coming customers only when the flag really changes, so
    // repeated calls are harmless: with 2 on the way, true makes it 3, a second true leaves it at
    // 3, and false brings it back to 2. If the counter no longer exists, just the flag changes.
    void SetExpected(bool isExpected)
    {
        CashCounterBase* counter = customer.cashCounter.Get();
        if (std::exchange(_isExpected, isExpected) == isExpected || !counter) return;
        counter->SetGoingToCashCounterCustomersCount(counter->GoingToCashCounterCustomersCount() + (isExpected ? 1 : -1));
    }

    // Runs every tenth of a second during the walk. The test for a missing counter has to come
    // first, since the distances below use the counter and its line.
    void GoingTowardCashCounter()
    {
        if (IsCounterGone()) return LookForAnotherCounter();
        const glm::vec3 here = customer.Owner()->Position();
        const bool isAtCounter = glm::distance(here, customer.cashCounter->Owner()->Position()) < kReachingDistance;
        // Either distance is enough: 2.75 metres from the counter itself, however long its line,
        // or 1 metre from the line's present end.
        if (isAtCounter || glm::distance(here, EndOfLine()) < kNearEndOfLine) JoinLine();
    }

    // Withdraws the announcement first, so that the customer isn't counted both as coming and as
    // standing in line. A counter that has gone meanwhile, or a line that refuses, sends it back
    // to wandering.
    void JoinLine()
    {
        SetExpected(false);
        if (IsCounterGone() || !customer.cashCounter->Queue().Enqueue(&customer, false)) return LookForAnotherCounter();
        // Enqueue can leave the customer in Checkout already; setting WaitingInQueue after that
        // would undo it.
        if (customer.StateType() != CustomerStateType::Checkout) customer.ChangeState(CustomerStateType::WaitingInQueue);
    }

    // The announcement must be withdrawn while cashCounter still points to the counter. The other
    // way round, that counter's number of coming customers would stay one too high.
    void LookForAnotherCounter()
    {
        SetExpected(false);
        customer.cashCounter = nullptr;
        customer.ChangeState(CustomerStateType::WaitingForCashCounter);
    }

    bool _isExpected = false;
};

/// The line moves it from point to point. On the second one it may get bored. After closing time it leaves a self checkout's line for a
/// till that has room: self checkout takes six times as long.
class WaitingInQueue : public CustomerState
{
public:
    using CustomerState::CustomerState;

    // Forgets the last point, so that the first arrival after a call or nap is handled even if the
    // customer hasn't moved.
    void Enter() override
    {
        _prevTargetDestination.reset();
        if (customer.cashCounter && customer.cashCounter->cashCounterType == CashCounterType::Self)
            customer.AddDelayedStep(customer.ExecuteActionWithDelay([this] { LookForQuickerLine(); }, kLineCheckDelay, true));
    }

    void Exit() override
    {
        const std::optional<Destination> point = customer.GetCurrentDestination();
        // An arrival already dealt with is ignored, which keeps a customer on the second place
        // from being considered for a call or nap again and again.
        if (!point || point == _prevTargetDestination) return;
        if (customer.SwitchToMovement(CustomerMovementType::Translation)) return; // somebody may have kept it a step away from its point
        // Remembered only now. Had it been stored before the switch of movement, the arrival after
        // those last steps would look like a repeat and be dropped.
        _prevTargetDestination = point;
        const std::optional<CustomerStateType> interaction = CustomerAIManager::Get().CanShowInteractions();
        if (interaction && EligibleForInteraction()) customer.ChangeState(*interaction);
        else StandWaiting(customer);
    }

private:
    // Does nothing until the day has ended. Whoever is at the front (position 0) stays, and so
    // does everybody while no counter has room; the others give up their place before they set out
    // for the new counter.
    void LookForQuickerLine()
    {
        if (!StoreDay::dayEnded || !customer.cashCounter) return;
        QueueManager& line = customer.cashCounter->Queue();
        CashCounterBase* till = CashCounterManager::Get().GetCashCounterForNextCustomer();
        if (!till || line.GetEntityPosition(&customer) == 0) return;
        line.Leave(&customer);
        customer.cashCounter = till;
        customer.ChangeState(CustomerStateType::GoingToCashCounter);
    }

    // Positions count from 0, so 1 is the second place. One customer who can't move is enough for
    // a line, hence the last test.
    bool EligibleForInteraction() const
    {
        const CashCounterBase* counter = customer.cashCounter.Get();
        return !StoreDay::dayEnded && counter && counter->cashCounterType != CashCounterType::Self &&
               counter->Queue().GetEntityPosition(&customer) == 1 && !counter->Queue().ExistNotMovableEntity();
    }

    std::optional<Destination> _prevTargetDestination;
};

/// What differs between a call and a nap.
struct InteractionRule
{
    CustomerStateType state;
    CustomerInteractionType animation;
    // A member function of the figure, so that one class can switch either effect on and off.
    void (CustomerFigure::*setParticle)(bool);
    ContinuesSoundType maleTrack, femaleTrack;
    SoundType maleEndSound, femaleEndSound;
    DayBasedStatsType begun, tapped;
    // Functions instead of values: the constants below are fixed at build time, while these
    // settings are read at the moment of use.
    int (*tapXp)();
    bool (*isTutorialDone)();
    float resumeDelay; // seconds from its end until the line moves up
};

// The talking differs by gender, the sound at its end doesn't.
constexpr InteractionRule kCallingRule = {.state = CustomerStateType::Calling,
                                          .animation = CustomerInteractionType::Calling,
                                          .setParticle = &CustomerFigure::SetCallingParticle,
                                          .maleTrack = ContinuesSoundType::Customer_Calling_Male,
                                          .femaleTrack = ContinuesSoundType::Customer_Calling_Female,
                                          .maleEndSound = SoundType::EndCall,
                                          .femaleEndSound = SoundType::EndCall,
                                          .begun = DayBasedStatsType::TotalCallsCustomerSpawned,
                                          .tapped = DayBasedStatsType::TotalAlertedCustomer,
                                          .tapXp = Prefs::CallingCustomerXp,
                                          .isTutorialDone = Prefs::CustomerCallingInteractionTutorial,
                                          .resumeDelay = 1.5f};
// The other way round from a call: men and women share one track and wake with different sounds. A
// sleeping man and a sleeping woman thus need the same track, which IsTrackOfAnother takes into
// account.
constexpr InteractionRule kSleepingRule = {.state = CustomerStateType::Sleeping,
                                           .animation = CustomerInteractionType::Sleeping,
                                           .setParticle = &CustomerFigure::SetSleepingParticle,
                                           .maleTrack = ContinuesSoundType::Customer_Sleeping,
                                           .femaleTrack = ContinuesSoundType::Customer_Sleeping,
                                           .maleEndSound = SoundType::Wake_Male,
                                           .femaleEndSound = SoundType::Wake_Female,
                                           .begun = DayBasedStatsType::TotalSleepCustomerSpawned,
                                           .tapped = DayBasedStatsType::TotalWokenCustomer,
                                           .tapXp = Prefs::SleepingCustomerXp,
                                           .isTutorialDone = Prefs::CustomerSleepingInteractionTutorial,
                                           .resumeDelay = 1};

/// Is on the phone or asleep, and holds up the line until the player taps it. Once the player has learnt that, it also ends by itself,
/// at closing time at the latest.
class HoldingUpTheLine : public CustomerState
{
public:
    // Keeps a reference to the rule, so the rule must outlive the state. The two constants above
    // do.
    HoldingUpTheLine(CustomerBase& customer, const InteractionRule& rule) : CustomerState(customer), _rule(rule) {}

    void Enter() override
    {
        Engine::Log::Info("Customer => {} => Enter", _rule.state);
        Prefs::AddDayBaseStatsInt(_rule.begun, 1);
        customer.Animation().SwitchToAnimation(CustomerAnimationType::Waiting);
        customer.AddDelayedStep(customer.StartRoutine(Run()));
    }

    void Exit() override { Engine::Log::Info("Customer => {} => Exit", _rule.state); }

    // Taps count between Begin and End only. End clears the flag, so a second tap earns no further
    // points.
    void Interact() override
    {
        if (!_isInteractionStarted) return;
        Purse::AddUpdate_UserXp(_rule.tapXp(), false, false);
        Prefs::AddDayBaseStatsInt(_rule.tapped, 1);
        SoundManager::Get().PlaySound(EndSound(), hapticForce::Light);
        End();
    }

private:
    bool IsMale() const { return customer.genderType == GenderType::Male; }
    ContinuesSoundType Track() const { return IsMale() ? _rule.maleTrack : _rule.femaleTrack; }
    SoundType EndSound() const { return IsMale() ? _rule.maleEndSound : _rule.femaleEndSound; }

    // The course if nobody taps: 5 seconds of plain waiting, then the call or nap begins, half a
    // second later the outline appears, and the end comes after the drawn time or at closing.
    Engine::Routine Run()
    {
        co_await Engine::Seconds(kBeforeInteraction);
        Begin();
        co_await Engine::Seconds(kBeforeHighlight);
        customer.Figure().Outline().EnableOutline(true);
        // The drawn time counts from Begin, so the half second already spent is taken off: a draw
        // of 20 leaves 19.5 seconds from here.
        const double end = Engine::Time::Now() + Engine::Random::Int(kShortestInteraction, kLongestInteraction + 1) - kBeforeHighlight;
        co_await Engine::Until([end] { return Engine::Time::Now() >= end || StoreDay::dayEnded; });
        // Holds until the tutorial is done, even past the drawn time and closing time. A tap on
        // any such customer completes the tutorials for both calls and naps, which also releases
        // others who wait here.
        co_await Engine::Until(_rule.isTutorialDone);
        SoundManager::Get().PlaySoundAt(customer.Owner()->Position(), EndSound());
        End();
    }

    // Taps work from here on, half a second before the outline invites them.
    void Begin()
    {
        _isInteractionStarted = true;
        CustomerFigure& figure = customer.Figure();
        figure.TogglePropInHand(false);
        (figure.*_rule.setParticle)(true);
        customer.Animation().SwitchToAnimation(_rule.animation);
        SoundManager::Get().PlayCustomerInteractionAudioTrack(Track(), true, customer.Owner()->Position());
        if (!_rule.isTutorialDone()) ShowTutorial();
    }

    // The common end for a tap and for time running out. The sound of ending is left to the
    // callers, because a tap plays it with a haptic and Run plays it at the customer's position.
    void End()
    {
        // Must be cleared before IsTrackOfAnother is asked below. That goes through the customers
        // in the shop, and this one would otherwise count as somebody who still needs the track.
        _isInteractionStarted = false;
        CustomerFigure& figure = customer.Figure();
        figure.Outline().EnableOutline(false);
        (figure.*_rule.setParticle)(false);
        if (!IsTrackOfAnother()) SoundManager::Get().PlayCustomerInteractionAudioTrack(Track(), false);
        if (!_rule.isTutorialDone()) CompleteTutorial();

        customer.Animation().SwitchToAnimation(CustomerAnimationType::Interaction);
        if (customer.cashCounter && !customer.cashCounter->Queue().IsEntityOnRightPosition(&customer))
            customer.Animation().SwitchToAnimation(CustomerAnimationType::Waiting);
        customer.ChangeState(CustomerStateType::WaitingInQueue);
        // Started after the change of state and not added to the delayed steps, since it belongs
        // to the time after this state. It uses the state's members, so the object must still
        // exist when the delay is over: 1.5 seconds after a call, 1 after a nap.
        customer.ExecuteActionWithDelay([this] { ResumeCashCounterQueue(); }, _rule.resumeDelay);
    }

    // The counter is tested again because the customer may have lost it during the delay. Those
    // behind move up only now, not at the tap.
    void ResumeCashCounterQueue()
    {
        customer.Figure().TogglePropInHand(false);
        if (customer.cashCounter) customer.cashCounter->Queue().ResetQueueAfterEntity(&customer);
    }

    /// Whether somebody in another line still needs the sound.
    bool IsTrackOfAnother() const
    {
        // Compares tracks rather than states: a man's call doesn't keep a woman's track playing,
        // but any other sleeper keeps the one for naps.
        return std::ranges::any_of(CustomerAIManager::Get().CustomersInShop(), [this](const Engine::Ref<CustomerBase>& other) {
            const auto* state = other ? dynamic_cast<const HoldingUpTheLine*>(other->State()) : nullptr;
            return state && state->_isInteractionStarted && state->Track() == Track();
        });
    }

    void ShowTutorial() const
    {
        if (ServingLesson::CanShowCustomerInteractionHand()) return;
        AlertSystem::Get().ShowUrgentZadozAlert(LocalizationType::CustomerInteractionTutorial);
        ServingLesson::ShowCustomerInteractionTutorial(true, customer.Owner());
    }

    // Learning one teaches the other, so both are marked, whichever was tapped.
    static void CompleteTutorial()
    {
        AlertSystem::Get().HideZadozAlert();
        ServingLesson::ShowCustomerInteractionTutorial(false, nullptr);
        Prefs::SetCustomerCallingInteractionTutorial(true);
        Prefs::SetCustomerSleepingInteractionTutorial(true);
    }

    const InteractionRule& _rule;
    bool _isInteractionStarted = false;
};

/// Is first in line. Once it arrives at the front, the counter takes over.
class Checkout : public CustomerState
{
public:
    using CustomerState::CustomerState;

    void Enter() override
    {
        _reachedCheckout = false;
        customer.Animation().SwitchToAnimation(CustomerAnimationType::Walk);
        customer.Figure().Outline().EnableOutline(false);
        customer.Popups().HidePopup();
    }

    void Exit() override
    {
        CashCounterBase* counter = customer.cashCounter.Get();
        // Position 0 is the front. The flag lets the counter be told once per stay, however many
        // arrivals follow.
        if (_reachedCheckout || !counter || counter->Queue().GetEntityPosition(&customer) != 0) return; // a gap may not have closed yet
        _reachedCheckout = true;
        customer.SwitchToMovement(CustomerMovementType::Translation);
        customer.Animation().SwitchToAnimation(CustomerAnimationType::Idle);
        customer.SetMovementStatus(true);
        // Comes after the customer has stopped and its movement status is set, so the counter
        // starts with somebody who stands in place.
        counter->ReadyToBeProcessed();
        customer.Figure().TogglePropInHand(false);
    }

private:
    bool _reachedCheckout = false;
};
}

// Before closing time the customer becomes dissatisfied, if the manager allows the reaction; after
// it, the earlier mood stands and decides which statistic grows. Without that permission nothing
// is counted, but somebody already dissatisfied still shows the long face. The popup has to follow
// the change of state, or it would be closed at once.
void LeaveEmptyHanded(CustomerBase& customer)
{
    CustomerShoppingData& data = customer.ShoppingData();
    if (CustomerAIManager::Get().EligibleForProductNotFoundReaction())
    {
        if (!StoreDay::dayEnded) data.isSatisfied = false;
        Prefs::AddDayBaseStatsInt(data.isSatisfied ? DayBasedStatsType::CustomersSatisfied : DayBasedStatsType::CustomersUnsatisfied, 1);
    }
    customer.ChangeState(CustomerStateType::ExitingShop); // which closes any bubble
    if (data.isSatisfied) return;
    customer.Popups().ShowSimplePopup(CustomerPopupType::ProductNotFound);
    customer.ExecuteActionWithDelay([&customer] { customer.Popups().HidePopup(); }, kLongFaceSeconds);
}

// Returns null for types that aren't handled here, so the caller has to check. A call and a nap
// get the same class and differ in the rule alone.
std::unique_ptr<CustomerState> MakeCounterState(CustomerStateType type, CustomerBase& customer)
{
    if (type == CustomerStateType::WaitingForCashCounter) return std::make_unique<RoamingInsideShop>(customer);
    if (type == CustomerStateType::GoingToCashCounter) return std::make_unique<GoingToCashCounter>(customer);
    if (type == CustomerStateType::WaitingInQueue) return std::make_unique<WaitingInQueue>(customer);
    if (type == CustomerStateType::Calling) return std::make_unique<HoldingUpTheLine>(customer, kCallingRule);
    if (type == CustomerStateType::Sleeping) return std::make_unique<HoldingUpTheLine>(customer, kSleepingRule);
    if (type == CustomerStateType::Checkout) return std::make_unique<Checkout>(customer);
    return nullptr;
}
}
