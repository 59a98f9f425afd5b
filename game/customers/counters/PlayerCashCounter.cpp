/*
 * Runs the sale at a till served by the player or by a cashier. Scanning the last item splits the
 * path: a cashier settles at once, while for the player the customer offers cash, a card or a
 * coupon, which comes back through PaymentReceived and ends in a reaction or a verdict on the
 * coupon. What is known about the current payment gathers in _payment, which DescribeScreen reads
 * and ProcessCustomer resets. The steps are spaced by named delays, and a paid sale passes through
 * Settle before ProcessCustomer closes it.
 */
#include "game/customers/counters/PlayerCashCounter.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Texts.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/CustomerAnimationHandler.h"
#include "game/customers/CustomerFigure.h"
#include "game/customers/CustomerShoppingData.h"
#include "game/customers/counters/CurvedFlight.h"
#include "game/customers/counters/IntractableCheckoutItem.h"
#include "game/customers/till/ChangeTray.h"
#include "game/customers/till/CheckoutPanel.h"
#include "game/customers/till/Coupon.h"
#include "game/customers/till/ServingLesson.h"
#include "game/customers/till/TillRules.h"
#include "game/customers/tips/TipJar.h"
#include "game/customers/vip/VipCustomer.h"
#include "game/customers/vip/VipCustomerManager.h"
#include "game/economy/Purse.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/kit/Panels.h"
#include "game/kit/SoundManager.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/models/people/InFrontOfPeople.h"

namespace Marrowby
{
namespace
{
constexpr int kCouponBonusPercent = 30; // for judging a coupon correctly

// Seconds
constexpr float kUntilCashierBegins = 1.5f, kUntilCashierIsPaid = 1;
constexpr float kUntilCashIsCollected = 0.35f, kUntilThanksForCash = 0.5f, kUntilPayingAgain = 1.4f, kUntilProcessed = 1.5f;
constexpr float kPutAwaySeconds = 0.3f, kPerfectSmileSeconds = 2.5f;

constexpr Colour kLessChangeColour = 0xFFE066, kExtraChangeColour = 0xFF8A7A, kBonusColour = 0xFFE066;

/// A stand-in replaces what the customer holds out, and flies to a pose on the counter.
void MovePaymentProp(Engine::Object& prop, Engine::Object& startingProp, const glm::vec3& place, const glm::quat& turn, const Curve& curve)
{
    // The place and turn are in the counter's space, so the prop must be a direct child of the
    // counter.
    const Engine::Object& counter = *prop.Parent();
    prop.SetPose(startingProp.Position(), startingProp.Rotation());
    startingProp.SetActive(false);
    FlyOnCurve(&prop, counter.ToWorld(place), counter.Rotation() * turn, curve);
}

CheckoutMonitorPanelType MonitorPanelFor(PaymentMethods method)
{
    using enum CheckoutMonitorPanelType;
    return method == PaymentMethods::Cash ? CashPayment : method == PaymentMethods::CreditCard ? CardPayment : CouponPayment;
}
}

void PlayerCashCounter::Awake()
{
    CashCounterBase::Awake();
    _change = Owner()->Add<ChangeTray>();
    // Each coin or note put on the tray or taken back alters the given amount on the screen.
    _change->onChanged.Add(this, &PlayerCashCounter::RefreshScreen);
    _coupon = Owner()->AddChild("Coupon")->Add<Coupon>();
    _screen = Owner()->FindChild("Screen")->Add<InFrontOfPeople>(kTillScreen);
    _screen->SetEnabled(false);
}

// Scanning

void PlayerCashCounter::ReadyToBeProcessed()
{
    CashCounterBase::ReadyToBeProcessed();
    if (!IsSaleUnderWay()) ActivatePanel(CheckoutMonitorPanelType::ScannedDetails);
    processingCustomer = true;
    // CashierCheckout checks everything again after the wait, since the cashier may have stopped
    // working or left meanwhile.
    if (_cashier) Delay("cashier", kUntilCashierBegins, [this] { CashierCheckout(); });
    else if (!IsActivatedByUser()) SoundManager::Get().PlaySound(SoundType::CheckoutAlert);
}

bool PlayerCashCounter::ScanItem(IntractableCheckoutItem* item, bool byUserTap)
{
    // These conditions bind the player only; a cashier goes on scanning behind a full-screen
    // panel.
    if (!_cashier && (!IsActivatedByUser() || Panels::FullScreenVisible())) return false;
    if (!CashCounterBase::ScanItem(item, byUserTap)) return false;
    if (!IsLastItemScanned()) return true;
    if (_cashier)
    {
        // The tip is reckoned from the bill before the VIP reward raises it, so the order of these
        // two lines matters.
        _payment.tip = Tip{totalBillAmount, _cashier->tipsPercentage / 100};
        AddVipReward();
        Prefs::SetCashierCustomerProcessed(true);
        // No payment is asked for at a cashier's till: the sale goes from the last scan straight
        // to being settled.
        Settle(kUntilCashierIsPaid);
        return true;
    }
    if (Engine::Preferences::GetInt("SelectCash") == 0) ServingLesson::ShowCheckOutTutorial(false);
    AskForPayment(true);
    return true;
}

// Paying

void PlayerCashCounter::AskForPayment(bool isCouponAllowed)
{
    CustomerBase& customer = *FirstCustomer();
    const bool isLesson = AlertSystem::Get().IsActiveAndNotCompleted(AlertName::Complete2Checkouts); // in giving change
    // The lesson comes before everything, even a VIP, because only cash lets the player practise
    // giving change. It also rules out the exact amount below.
    const PaymentMethods method = isLesson ? PaymentMethods::Cash
                                : dynamic_cast<VipCustomer*>(&customer) ? PaymentMethods::CreditCard
                                                                        : CustomerAIManager::Get().PickPaymentMethod(isCouponAllowed);
    // The bonus for a rejected invalid coupon has to be in the total before the cash is worked out
    // from it. The exchange clears the flag, so it is added once.
    if (std::exchange(_payment.hasBonusDue, false)) AddBonus();
    if (method == PaymentMethods::Cash)
    {
        const bool isExact = !isLesson && CustomerAIManager::Get().IsExactReceivingCashValueType();
        _payment.received = isExact ? totalBillAmount : RoundedUpCash(totalBillAmount);
        customer.Figure().TakeCashInHand(_payment.received);
    }
    customer.PayTheBill(method, totalBillAmount);
}

void PlayerCashCounter::PaymentReceived(Engine::Object* paymentProp)
{
    CustomerBase& customer = *FirstCustomer();
    customer.Animation().SwitchToAnimation(CustomerAnimationType::Idle);
    const PaymentMethods method = customer.ShoppingData().paymentMethod;
    switch (method)
    {
    case PaymentMethods::Cash:
        // The prop is only hidden, not destroyed, unlike the card that the till makes for itself.
        Engine::Tween::Scale(paymentProp, 0, kPutAwaySeconds).Then([paymentProp] { paymentProp->SetActive(false); });
        break;
    case PaymentMethods::CreditCard:
        AddVipReward();
        TakeCard(*paymentProp);
        break;
    case PaymentMethods::Coupon: TakeCoupon(*paymentProp); break;
    }
    ActivatePanel(MonitorPanelFor(method));
    // With exact cash there is no change to give, so the sale skips the checkout panel and goes
    // straight to the reaction.
    if (method == PaymentMethods::Cash && _payment.received == totalBillAmount)
    {
        SoundManager::Get().PlaySound(SoundType::CashTrayOpen);
        return TriggerProcessingCustomerReaction(CustomerCashCounterReactionType::Normal, !_payment.hadCoupon);
    }
    _checkoutPanel->ShowUI(method, !_payment.hadCoupon, totalBillAmount, _payment.received);
}

void PlayerCashCounter::AddBonus()
{
    // A bill of 40.00 earns a bonus of 12.00 and becomes 52.00. The bonus is kept apart so that
    // the screen can show both parts.
    _payment.bonus = RoundOff(totalBillAmount * kCouponBonusPercent / 100, 2);
    SetTotalBillAmount(totalBillAmount + _payment.bonus);
}

void PlayerCashCounter::AddVipReward()
{
    const auto* vip = dynamic_cast<const VipCustomer*>(FirstCustomer());
    // An ordinary customer, or a VIP whose demand wasn't met, pays the plain bill.
    if (!vip || !vip->IsDemandCompleted()) return;
    const float multiplier = VipCustomerManager::Get().VipCustomerAbTest().vipRewardMultiplier;
    // A multiplier of 1.2 gives 20. Rounding is needed because the float difference may fall just
    // below 0.2, which a plain cast would turn into 19.
    _payment.vipPercent = int(std::lround((multiplier - 1) * 100));
    SetTotalBillAmount(totalBillAmount * multiplier);
}

void PlayerCashCounter::TakeCard(Engine::Object& prop)
{
    _card = Owner()->Attach(FirstCustomer()->Figure().BuildCard());
    MovePaymentProp(*_card, prop, TillPlaces::kCardSlot, Engine::FromEuler(TillPlaces::kCardTurn), {.speed = 1, .height = 0.2f});
}

/// It hangs beside the customer's face, so that the photo can be compared.
void PlayerCashCounter::TakeCoupon(Engine::Object& prop)
{
    // Stays set until the sale is processed. A customer who pays in cash or by card after a
    // rejected coupon therefore still counts as having had one.
    _payment.hadCoupon = true;
    _coupon->UpdateData(prop.GetInChildren<Coupon>()->Data());
    const glm::quat view = Engine::FromEuler(TillPlaces::kEyeTurn);
    MovePaymentProp(*_coupon->Owner(), prop, TillPlaces::kEye + view * TillPlaces::kCouponInView, view * Engine::FromEuler({0, 180, 0}),
                    {.speed = 3, .height = 0.1f});
}

void PlayerCashCounter::CouponButtonClicked(bool isAccepted)
{
    using enum CustomerCashCounterReactionType;
    const CustomerCashCounterReactionType reaction = isAccepted ? CouponAccepted : CouponRejected;
    // The base version is called on purpose: this class's own would take either verdict for a
    // completed payment and settle the sale, even though a rejected coupon leads to a second
    // payment.
    CashCounterBase::TriggerProcessingCustomerReaction(reaction, false);
    FirstCustomer()->Animation().SwitchToAnimation(reaction);
    PlayReactionSoundAndHaptics();
    _coupon->ShowStamp(isAccepted);

    const bool isValid = _coupon->Data().isValid;
    // Valid but rejected, or invalid but accepted: both are mistakes, and the prompt names which.
    if (isValid != isAccepted) _checkoutPanel->ShowPrompt(Engine::LiveTerm(isValid ? "RejectedValidCoupon" : "AcceptedInvalidCoupon"));
    if (!isAccepted)
    {
        // Rightly rejecting an invalid coupon earns the bonus, which AskForPayment adds when the
        // customer pays again. That time no coupon is allowed, so this can't repeat.
        _payment.hasBonusDue = !isValid;
        return Delay("pay again", kUntilPayingAgain, [this] { AskForPayment(false); });
    }
    if (isValid)
    {
        AddBonus();
        return Settle(kUntilProcessed);
    }
    totalBillAmount = 0; // the screen goes on showing what was lost
    // Not through Settle, which would refresh the screen and show the zero.
    Delay("process", kUntilProcessed, [this] { ProcessCustomer(); });
}

void PlayerCashCounter::TriggerProcessingCustomerReaction(CustomerCashCounterReactionType type, bool perfectCheckout)
{
    CashCounterBase::TriggerProcessingCustomerReaction(type, perfectCheckout);
    CustomerBase& customer = *FirstCustomer();
    const bool isPaid = type != CustomerCashCounterReactionType::Bad;
    const bool collectsChange = isPaid && Change().GetThrownCurrencyPropsCount() > 0;
    customer.Animation().SwitchToAnimation(type, collectsChange);
    if (collectsChange)
    {
        // Received 50.00 for a bill of 43.50 with 7.00 given back makes 0.50 too much; 6.00 given
        // makes -0.50, which ProcessCustomer ignores. It is worked out now because the cash leaves
        // the tray shortly.
        _payment.extraChange = RoundOff(Change().GivenCashChange() - (_payment.received - totalBillAmount), 2);
        customer.Animation().SwitchToAnimation(CustomerAnimationType::CashCollect);
        Delay("collect", kUntilCashIsCollected, [this] { Change().RemoveCash(Owner()->ToWorld(TillPlaces::kCustomersPurse)); });
        Delay("thanks", kUntilThanksForCash, [this] { PlayReactionSoundAndHaptics(); });
    }
    else PlayReactionSoundAndHaptics();
    // After a Bad reaction nothing is settled or scheduled, so the sale stays open.
    if (!isPaid) return;

    if (perfectCheckout) customer.Figure().Express(PersonLook::Mood::Happy, kPerfectSmileSeconds);
    if (canCollectTip) _payment.tip = Tip{totalBillAmount, _cashier ? _cashier->tipsPercentage / 100 : 0}; // 0: the jar's own share
    // The 1.5 seconds leave time for the change to be collected at 0.35 and the thanks at 0.5,
    // both of which need this customer and tray.
    Settle(kUntilProcessed);
}

void PlayerCashCounter::Settle(float secondsUntilProcessed)
{
    // Set before the refresh, since DescribeScreen switches to the thanks by this flag.
    _payment.isSettled = true;
    RefreshScreen();
    Delay("process", secondsUntilProcessed, [this] { ProcessCustomer(); });
}

void PlayerCashCounter::ProcessCustomer()
{
    // Taken out and reset before the base call, within which the next customer may already begin.
    // From here on only the local copy describes this sale.
    const Payment payment = std::exchange(_payment, {});
    if (Engine::Object* card = std::exchange(_card, nullptr).Get())
        Engine::Tween::Scale(card, 0, kPutAwaySeconds).Then([card] { card->Destroy(); });
    if (payment.tip && tipJar) tipJar->CollectTip(payment.tip->bill, payment.tip->share, false);
    if (payment.extraChange > 0)
    {
        Prefs::AddNonProductPurchased(payment.extraChange);
        // Change given in excess is the store's loss, and it is charged only now that the sale
        // closes.
        Purse::DeductCash(payment.extraChange, CashSinkType::Customer);
    }
    processingCustomer = false; // the next one may unpack within the call
    CashCounterBase::ProcessCustomer();
    ActivatePanel(CheckoutMonitorPanelType::ScannedDetails);
}

// The screen

CashCounterBase::ScreenRows PlayerCashCounter::DescribeScreen() const
{
    using Engine::Texts::Get;
    const auto withPercent = [](const char* term, int percent) { return Engine::Term(term, {{"VALUE", std::to_string(percent)}}); };
    ScreenRows rows = CashCounterBase::DescribeScreen();
    const bool wasExact = _payment.received == totalBillAmount;
    if (_payment.isSettled) rows.above = {{wasExact ? Get("ChangeNone") : "", Get("ScreenThanks")}};

    // Relies on the base class putting the total last among the rows below. The insertion further
    // down may move the rows, so this reference mustn't be used after it.
    ScreenValue& total = rows.below.back();
    if (_payment.vipPercent != 0) total = {withPercent("ScreenVipTotal", _payment.vipPercent), total.value, kBonusColour};
    // For a total of 52.00 with a bonus of 12.00 this reads as 40.00 and 12.00 joined by a plus.
    const ScreenValue sum{withPercent("ScreenBonus", kCouponBonusPercent),
                          MoneyWithCents(totalBillAmount - _payment.bonus) + "+" + MoneyWithCents(_payment.bonus),
                          kBonusColour};
    if (ActivePanel() != CheckoutMonitorPanelType::CashPayment || _payment.isSettled)
    {
        if (_payment.bonus > 0) rows.below.insert(rows.below.begin(), sum);
        return rows;
    }
    // With 50.00 received for 43.50, 6.50 is due. Giving 5.00 shows the colour for too little,
    // 8.00 the one for too much.
    const float due = RoundOff(_payment.received - totalBillAmount, 2), given = Change().GivenCashChange();
    const Colour givenColour = given == due ? kScreenGood : given < due ? kLessChangeColour : kExtraChangeColour;
    // While change is being given, these four rows replace those of the base class altogether.
    return {{{Get("ScreenReceived"), MoneyWithCents(_payment.received)}, _payment.bonus > 0 ? sum : ScreenValue{total.name, total.value}},
            {{Get("ScreenChange"), MoneyWithCents(due), kScreenGood}, {Get("ScreenGiven"), MoneyWithCents(given), givenColour}}};
}

// A cashier

/// Anyone asleep or on the phone has to be roused.
bool PlayerCashCounter::NeedsPlayer() const
{
    const CustomerBase* first = FirstCustomer();
    return first && (!_cashier || first->IsCustomerInInteractionState());
}

void PlayerCashCounter::SetCashier(std::optional<CashierSkills> cashier)
{
    _cashier = cashier;
    // Without a cashier the working flag drops too, so one who comes later doesn't scan until
    // SetCashierWorking is called with true. The call also restarts a running scan, which then
    // takes the new skills.
    SetCashierWorking(_cashierIsWorking && cashier);
}

void PlayerCashCounter::SetCashierWorking(bool status)
{
    _cashierIsWorking = status;
    // Stopped first because CashierCheckout won't start a second scan beside a running one. With
    // false, it ends here.
    _autoScan.Stop();
    CashierCheckout();
}

void PlayerCashCounter::CashierCheckout()
{
    // Reached both from the delay after unpacking and from changes to the cashier, so each
    // condition is checked here rather than by the callers.
    if (_cashier && _cashierIsWorking && HasItems() && !_autoScan.IsRunning()) _autoScan = StartRoutine(AutoItemsScan());
}

Engine::Routine PlayerCashCounter::AutoItemsScan()
{
    const float perItem = _cashier->scanningDuration;
    // Announces the expected length of the job: 6 items at 0.5 seconds each plus 1 second for the
    // payment make 4 seconds.
    cashierJobStarted.Raise(perItem * float(generatedIntractableItems.size()) + kUntilCashierIsPaid);
    while (HasItems())
    {
        co_await Engine::Seconds(perItem);
        // Checked again because the items may have gone during the wait, and back() on an empty
        // list is undefined. An item that ScanItem refuses is tried again after the next interval.
        if (HasItems()) ScanItem(generatedIntractableItems.back().Get(), false);
    }
}
}
