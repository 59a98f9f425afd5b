/*
 * Runs a customer's whole checkout as one routine, `AutoItemsScan`: touching the screen, perhaps
 * getting stuck, scanning each item, paying by card and leaving. The routine starts an animation
 * and waits for a change in `_step` or `_currentPickedItem`, which methods called from outside can
 * bring about. If that takes too long, it makes the change itself, so the line keeps moving.
 * `_step` also decides what the screen and the alarm show.
 */
#include "game/customers/counters/SelfCashCounter.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/text/Texts.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/customers/CustomerAnimationHandler.h"
#include "game/customers/CustomerBase.h"
#include "game/customers/CustomerPopupHandler.h"
#include "game/customers/CustomerShoppingData.h"
#include "game/customers/counters/IntractableCheckoutItem.h"
#include "game/customers/tips/TipJar.h"
#include "game/economy/StoreDay.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/SoundManager.h"
#include "game/kit/hands/Hands.h"

namespace Marrowby
{
namespace
{
// Seconds
constexpr float kSelfCheckoutBaseTime = 15; // from the arrival to the first item
// Together these allow at most ten shrugs, 60 / 6, before the customer carries on without help.
constexpr float kMaxStuckTime = 60, kShrugInterval = 6;
constexpr float kNodOfThanks = 0.75f, kBeforeLeaving = 1;
constexpr float kLongestClip = 6; // a clip that is cut short never reaches its events, and the line would stand still for ever
constexpr float kGoodMoves = 0.2f, kAlarmPulse = 0.35f;

/// How fast a customer scans. The clip has to reach the bag within the time for one item.
struct ScanningPace { float secondsPerItem, clipSpeed; };
// Ten items take at least 50 s alone and at least 5 s after help.
constexpr ScanningPace kPaceAlone{.secondsPerItem = 5, .clipSpeed = 0.6f}, kPaceWhenHelped{.secondsPerItem = 0.5f, .clipSpeed = 3.6f};

constexpr float kAlarmSwell = 1.3f;
constexpr Colour kScreenAlarm = 0xFF8A7A;

/// Waits until something has happened, but no longer than `seconds`.
auto UntilOrAfter(double seconds, auto hasHappened)
{
    // The deadline is fixed when this is called. The wait doesn't tell which of the two ended it,
    // so callers look at the state again afterwards.
    return Engine::Until([hasHappened, latest = Engine::Time::Now() + seconds] { return hasHappened() || Engine::Time::Now() >= latest; });
}
}

void SelfCashCounter::SetStep(Step step)
{
    // Set before the refresh, because `DescribeScreen` reads it.
    _step = step;
    RefreshScreen();
    Engine::Object* alarm = Owner()->FindChild("Alarm");
    // The pulse repeats for ever, so it is stopped and the scale put back; otherwise the alarm
    // could keep a size from the middle of a swell.
    Engine::Tween::StopAll(alarm);
    alarm->SetLocalScale(1);
    alarm->SetActive(step == Step::Stuck);
    if (step == Step::Stuck)
        Engine::Tween::Scale(alarm, kAlarmSwell, kAlarmPulse, {.repeat = Engine::TweenSettings::kForever, .backAndForth = true});
}

// A customer's checkout

void SelfCashCounter::ReadyToBeProcessed()
{
    CashCounterBase::ReadyToBeProcessed();
    ActivatePanel(CheckoutMonitorPanelType::None);
    _currentCustomer = FirstCustomer();
    // A routine still running for an earlier customer would go on working with the new one's goods
    // and state.
    _autoItemsScanRoutine.Stop();
    SetStep(_currentCustomer ? Step::Starting : Step::Vacant);
    if (_currentCustomer) _autoItemsScanRoutine = StartRoutine(AutoItemsScan());
}

Engine::Routine SelfCashCounter::AutoItemsScan()
{
    _currentCustomer->Animation().TouchScreen();
    co_await Engine::Seconds(kSelfCheckoutBaseTime);
    // The chance is a percentage: at 25, about one customer in four gets stuck. Nobody does once
    // the day has ended.
    if (!StoreDay::dayEnded && Engine::Random::Float(0, 100) < stuckChance) co_await StuckCustomer();

    // Also needed after a checkout without trouble, which comes here straight from `Starting`.
    SetStep(Step::Scanning);
    ActivatePanel(CheckoutMonitorPanelType::ScannedDetails);
    while (HasItems()) co_await CheckOutItem(_currentCustomer->ShoppingData().isReceivedAssistance);

    co_await ScanCard();
    co_await Engine::Seconds(kBeforeLeaving);
    // Together with the sale: a customer who is saved before it will pay, and tip, again.
    if (tipJar) tipJar->CollectTip(totalBillAmount, 0, _currentCustomer->ShoppingData().isReceivedAssistance);
    // Cleared before the sale is processed: done afterwards, it would wipe out the next customer
    // if `ReadyToBeProcessed` had already set one.
    _currentCustomer = nullptr;
    SetStep(Step::Vacant);
    ProcessCustomer(); // last, because the next one may begin within the call
}

// Waits the full time for the item and then up to 6 s more for it to reach the bag. Alone, that
// makes 5 to 11 s for each item.
Engine::Routine SelfCashCounter::CheckOutItem(bool isHelped)
{
    const ScanningPace pace = isHelped ? kPaceWhenHelped : kPaceAlone;
    _currentCustomer->Animation().SetScanningSpeed(pace.clipSpeed);
    ScanItem(generatedIntractableItems.back().Get(), false);
    co_await Engine::Seconds(pace.secondsPerItem);
    co_await UntilOrAfter(kLongestClip, [this] { return !_currentPickedItem; });
    // The animation didn't get as far as the bag, so the item is billed and put away here.
    if (_currentPickedItem) DropItemInBag();
}

bool SelfCashCounter::ScanItem(IntractableCheckoutItem* item, bool byUserTap)
{
    // The customer does the scanning here, so a tap by the player is refused.
    if (byUserTap) return false;
    MarkScanned(item);
    _currentPickedItem = item;
    // Each new item starts unbilled; a flag left over from the last one would let it through for
    // free.
    _isPickedItemBilled = false;
    _currentCustomer->Animation().SwitchToAnimation(CustomerAnimationType::SelfCheckout);
    return true;
}

void SelfCashCounter::PickItemInHand(Engine::Object* handPoint)
{
    // A call that comes after the item has been put away finds nothing to pick up.
    if (!_currentPickedItem) return;
    Engine::Object* good = _currentPickedItem->Owner();
    good->SetParent(handPoint); // upright as it stood: turned like the hand, it would lie inside the forearm
    Engine::Tween::LocalPosition(good, glm::vec3(0), kGoodMoves);
}

void SelfCashCounter::ScanCheckoutItemInHand()
{
    // The flag is tested and set in one step, so an item is billed once even though
    // `DropItemInBag` calls this again.
    if (!_currentPickedItem || std::exchange(_isPickedItemBilled, true)) return;
    AddToBill(*_currentPickedItem);
    ++currentCustomerScannedItemsCount;
}

void SelfCashCounter::DropItemInBag()
{
    if (!_currentPickedItem) return Engine::Log::Error("Current Picking Item is null");
    ScanCheckoutItemInHand(); // nothing gets into the bag unpaid
    // Emptying `_currentPickedItem` is the signal that `CheckOutItem` waits for.
    Engine::Object* good = std::exchange(_currentPickedItem, nullptr)->Owner();
    // A move towards the hand may still be running, and would compete with the move into the bag.
    Engine::Tween::StopAll(good);
    good->SetParent(bagArt.Get());
    Engine::Tween::LocalPosition(good, glm::vec3(0), kGoodMoves);
    Engine::Tween::Scale(good, 0, kGoodMoves, {.ease = Engine::Ease::InQuad});
}

Engine::Routine SelfCashCounter::ScanCard()
{
    SetStep(Step::Paying);
    ActivatePanel(CheckoutMonitorPanelType::CardPayment);
    // Customers pay by card here whatever method they had before.
    _currentCustomer->ShoppingData().paymentMethod = PaymentMethods::CreditCard;
    _currentCustomer->Animation().ScanCard();
    co_await UntilOrAfter(kLongestClip, [this] { return _step == Step::Paid; });
    // Completes the payment when nothing has done so within the time limit.
    if (_step != Step::Paid) OnScanningCardCompleted();
}

void SelfCashCounter::OnScanningCardCompleted()
{
    // Only the first call during the payment counts; a late or repeated one can't set a later step
    // back to `Paid`.
    if (_step != Step::Paying) return;
    SetStep(Step::Paid);
    ActivatePanel(CheckoutMonitorPanelType::None);
}

CashCounterBase::ScreenRows SelfCashCounter::DescribeScreen() const
{
    using Engine::Texts::Get;
    // Three steps have a message of their own; the rest fall through to the rows of the base
    // class.
    switch (_step)
    {
    case Step::Starting: return {{{"", Get("ScreenTouchToStart")}}, {{"", "👆"}}};
    case Step::Stuck: return {{{"", Get("ScreenHelpNeeded"), kScreenAlarm}}, {{"", "⚠️"}}};
    case Step::Paid: return {{{"", Get("ScreenPaid"), kScreenGood}}, {{"", "✅"}}};
    case Step::Vacant:
    case Step::Scanning:
    case Step::Paying: break;
    }
    return CashCounterBase::DescribeScreen();
}

// Being stuck, and help

Engine::Routine SelfCashCounter::StuckCustomer()
{
    SetStep(Step::Stuck);
    SoundManager::Get().PlaySound(SoundType::SelfCheckout_Error);
    _currentCustomer->Popups().ShowSimplePopup(CustomerPopupType::Stuck);
    // Ends when the time is up, when help is no longer possible or when the day ends, whichever
    // comes first.
    for (float stuckFor = 0; stuckFor < kMaxStuckTime && CanAssist() && !StoreDay::dayEnded; stuckFor += kShrugInterval)
    {
        _currentCustomer->Animation().SwitchToAnimation(CustomerCashCounterReactionType::Stuck);
        // Also wakes up early for a long press, so help doesn't have to wait for the next shrug.
        co_await UntilOrAfter(kShrugInterval, [this] { return !CanAssist() || IsHeldLongEnough() || StoreDay::dayEnded; });
        if (IsHeldLongEnough()) OnActionCircleFillCompleted();
    }
    // Changes nothing if `CanAssist` has already become false, so help given during the loop isn't
    // overwritten.
    ResolveStuckState(false);
    if (_currentCustomer->ShoppingData().isReceivedAssistance) co_await Engine::Seconds(kNodOfThanks);
}

/// A press that began before the customer got stuck shows no ring, but counts all the same.
bool SelfCashCounter::IsHeldLongEnough() const
{
    // All three must hold: a press still under way, the pointer over the look area, and enough
    // time. With a threshold of 1.5, a press that began 2 s ago counts.
    return _pressedAt && Hands::Get().isMouseOverLookArea && Engine::Time::Now() - *_pressedAt >= assistHoldThreshold;
}

void SelfCashCounter::OnActionCircleFillCompleted()
{
    // Keeps a second report of the same long press from helping twice.
    if (!CanAssist()) return;
    Hands::Get().RackMouseUp();
    ResolveStuckState(true);
}

// Help and giving up both end here. The answer is stored with the customer, where it later sets
// the scanning pace and is passed on to the tip jar.
void SelfCashCounter::ResolveStuckState(bool resolvedByPlayer)
{
    if (!CanAssist()) return;
    // Leaving `Stuck` also switches off the alarm and its pulse.
    SetStep(Step::Scanning);
    _currentCustomer->Popups().HidePopup();
    _currentCustomer->ShoppingData().isReceivedAssistance = resolvedByPlayer;
    if (resolvedByPlayer) _currentCustomer->Animation().SwitchToAnimation(CustomerCashCounterReactionType::Assisted);
}

// The player

bool SelfCashCounter::CanInteract() const { return CashCounterBase::CanInteract() && (CanAssist() || CanPick()); }

// Helping goes before moving, so a counter with a stuck customer offers help even if it could be
// picked up. `Hint` follows the same order.
ActionVerb SelfCashCounter::Verb() const { return CanAssist() ? ActionVerb::Help : CanPick() ? ActionVerb::Move : ActionVerb::None; }

LocalizationType SelfCashCounter::Hint() const
{
    if (Hands::Get().interactionPicked) return LocalizationType::None; // both need free hands
    if (CanAssist()) return LocalizationType::InteractSelfCheckoutToAssist;
    return CanPick() ? LocalizationType::MoveSelfCashCounter : LocalizationType::None;
}

void SelfCashCounter::OnPointerDown(const Engine::Pointer& pointer)
{
    // A press counts only if it begins while this counter is the one in view.
    if (Hands::Get().interactionInView != this) return;
    _pressedAt = Engine::Time::Now();
    FurnitureAsset::OnPointerDown(pointer); // InteractionSystem decides whether holding helps or lifts
}

void SelfCashCounter::OnPointerUp(const Engine::Pointer& pointer)
{
    // Forgotten on every release, in view or not; an old start time would otherwise pass for a
    // long press.
    _pressedAt.reset();
    CashCounterBase::OnPointerUp(pointer);
}
}
