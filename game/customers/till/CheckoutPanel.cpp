/*
 * Lets the player settle one payment at a time by cash, card or coupon. `ShowUI` opens it, and
 * `_currentPaymentMethod` holds a value until `Close`; the inputs check it first, so a press for
 * another method or after the end does nothing. Cash is judged by what lies in the till's tray and
 * a card by the typed text, and the outcome goes to the till as the customer's reaction.
 * `_perfectCheckout` starts as `tipAllowed`, and a correction or refusal clears it until the next
 * `ShowUI`.
 */
#include "game/customers/till/CheckoutPanel.h"
#include "engine/core/Numbers.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Texts.h"
#include "engine/ui/Interface.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/counters/PlayerCashCounter.h"
#include "game/customers/till/ChangeTray.h"
#include "game/customers/till/ServingLesson.h"
#include "game/customers/till/TillRules.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/kit/HapticsManager.h"
#include "game/kit/SoundManager.h"
#include "game/kit/ads/AdsCaller.h"
#include "game/kit/hands/PlayerInput.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/kit/tutorial/TutorialSequence.h"
#include "game/models/goods/MoneyModel.h"

namespace Marrowby
{
namespace
{
constexpr float kClearCashDuration = 0.5f, kCouponAnswersStay = 1; // seconds
constexpr float kDrawerShutPitch = 0.794f; // four semitones down
constexpr const char* kHasChargedCard = "HasChargedCard"; // a preference: the first customers all pay cash

// Null for no deed, which is also what `Update` passes on while the keys are out of use.
const char* TermOf(TillDeed deed)
{
    switch (deed)
    {
    case TillDeed::Scan: return "TillScan";
    case TillDeed::TakePayment: return "TillTakePayment";
    case TillDeed::Rouse: return "TillRouse";
    case TillDeed::None: break;
    }
    return nullptr;
}

void ReportLeavingToTutorial()
{
    // The preference is set back before the step is reported, so one permission to leave gives one
    // report.
    if (Engine::Preferences::GetInt(AlertSystem::CanLeaveCheckoutPref) != 1) return;
    Engine::Preferences::SetInt(AlertSystem::CanLeaveCheckoutPref, 0);
    AlertSystem::Get().TrackTutorialStep(TutorialStepType::leaveCheckout);
}
}

// May be null, as `Update` and `LeaveCheckout` allow for. The payment methods use it unchecked and
// so need a till for as long as a payment is open.
PlayerCashCounter* CheckoutPanel::Till() { return CashCounterManager::Get().userCashCounter.Get(); }

void CheckoutPanel::Start() { StackPanel(); }

void CheckoutPanel::Update()
{
    PlayerCashCounter* till = Till();
    ShowLeaveButton(till && !till->IsSaleUnderWay());
    const bool hasKeys = till && !_currentPaymentMethod && !Engine::Interface::Current().HasPanel();
    if (const Engine::Input& input = Engine::Input::Current(); hasKeys && input.WentDown(Engine::Key::E))
        for (const Engine::Input::Stroke& stroke : input.Strokes()) // a slow frame may hold several
            if (stroke.key == Engine::Key::E) till->DoNextDeed();
    ShowNextDeed(hasKeys && IsPlayedWithKeys() ? TermOf(till->NextDeed()) : nullptr);

    // The countdown stands last in the condition, so it runs only while a payment is open, hints
    // by time are in use and none has been given.
    if (_currentPaymentMethod && _waitToShowGuide && !_guided && (_waitToShowGuideTimer -= Engine::Time::Delta()) <= 0) ShowGuide();
}

void CheckoutPanel::ShowUI(PaymentMethods paymentMethod, bool tipAllowed, float amount, float cashFromCustomer)
{
    // Puts away a payment that is still open before its method is overwritten; afterwards `Close`
    // couldn't tell which panel to slide out.
    Close();
    _currentPaymentMethod = paymentMethod;
    _billAmount = amount;
    _givenCashByCustomer = cashFromCustomer;
    _perfectCheckout = tipAllowed;
    _couponButtonClicked = false;
    const auto* guide = JsonABTestManager::Get().GetFetchedTest<CheckoutGuideAbTest>();
    const bool isFirstCard = paymentMethod == PaymentMethods::CreditCard && !Engine::Preferences::Has(kHasChargedCard);
    // The first card counts as no customers served, so someone with forty cash customers behind
    // them gets its hint as early as a beginner. Without a fetched test no hint comes by time.
    _waitToShowGuide = guide ? GuideDelay(*guide, isFirstCard ? 0 : Prefs::CustomerProcessed()) : std::nullopt;
    _waitToShowGuideTimer = _waitToShowGuide.value_or(0);

    switch (paymentMethod)
    {
    case PaymentMethods::Cash: ShowChangeDue(); break;
    case PaymentMethods::CreditCard: SetPointOnSaleDisplayString("0"); break;
    case PaymentMethods::Coupon:
        _couponBill->SetParameter("VALUE", MoneyWithCents(amount));
        _couponDay->SetParameter("VALUE", std::to_string(Prefs::DayCount()));
        break;
    }
    SoundManager::Get().PlaySound(paymentMethod == PaymentMethods::Cash ? SoundType::CashTrayOpen : SoundType::POS_Open);
    HidePrompt();
    SetIsPanelActive(true);
    AlertSystem::Get().EnableAssistant(false);
    SlideSubPanel(paymentMethod, true);
}

void CheckoutPanel::Close()
{
    // Emptied as it is read, so closing twice does nothing the second time.
    const std::optional<PaymentMethods> method = std::exchange(_currentPaymentMethod, std::nullopt);
    if (!method) return;
    if (method != PaymentMethods::Coupon) HidePrompt();
    LightUp(nullptr);
    SetIsPanelActive(false);
    AlertSystem::Get().EnableAssistant(true);
    SlideSubPanel(*method, false);
}

// The payment stays open, so the player can put the amount right and try again, though no longer
// for a perfect result.
void CheckoutPanel::Refuse(const char* term)
{
    _perfectCheckout = false;
    ShowPrompt(Engine::LiveTerm(term));
    Till()->TriggerProcessingCustomerReaction(CustomerCashCounterReactionType::Bad, false);
}

void CheckoutPanel::LeaveCheckout()
{
    PlayerCashCounter* till = Till();
    if (!till || !till->CanLeave()) return;
    // Asked only when leaving is possible. If it interrupts, the player stays at the till and
    // nothing is reported to the tutorial.
    if (AdsCaller::Get().InterruptsCheckout()) return;
    ReportLeavingToTutorial();
    till->LeaveCounter();
    if (const auto& hand = ServingLesson::itemPickHand) hand->SetActive(false);
}

// Cash

float CheckoutPanel::MissingChange() const { return RoundOff(_givenCashByCustomer - _billAmount - Till()->Change().GivenCashChange(), 2); }

void CheckoutPanel::CashPanelTapped(CurrencyPanelButtonType type)
{
    using enum CurrencyPanelButtonType;
    // `TakeBackAll` removes a number of pieces fixed at its start, newest first. Money thrown in
    // between would be taken in place of older pieces, so presses wait until it is done.
    if (_currentPaymentMethod != PaymentMethods::Cash || _undoingCash.IsRunning()) return;
    const bool isMoney = int(type) < kMoneyCount;
    if (isMoney) SoundManager::Get().PlaySound(IsCoin(int(type)) ? SoundType::CurrencyCoinTap : SoundType::CurrencyNoteTap);
    ChangeTray& tray = Till()->Change();
    if (isMoney) tray.ThrowCurrencyProp(type);
    else if (type == Enter) ProcessCash();
    else if (type == Undo)
    {
        // Costs the perfect result even with an empty tray, whereas taking everything back does so
        // only if something lies there.
        _perfectCheckout = false;
        tray.UndoLastThrownCurrencyProp();
    }
    else if (tray.GetThrownCurrencyPropsCount() > 0)
    {
        _perfectCheckout = false;
        _undoingCash = StartRoutine(TakeBackAll());
    }
    ShowChangeDue();
    GuideAfterPress();
}

Engine::Routine CheckoutPanel::TakeBackAll()
{
    const int count = Till()->Change().GetThrownCurrencyPropsCount();
    for (int left = count; left > 0; --left)
    {
        Till()->Change().UndoLastThrownCurrencyProp();
        ShowChangeDue();
        // Spreads the removal over about half a second: five pieces go 0.1 s apart, with four
        // waits and none after the last. `count` is kept from the start because the tray's own
        // count shrinks.
        if (left > 1) co_await Engine::Seconds(kClearCashDuration / float(count));
    }
    GuideAfterPress();
}

void CheckoutPanel::ProcessCash()
{
    // Too little and too much are refused with the panel still open. Exact change and an excess
    // that is let pass both close it, but only the exact one can be perfect.
    const ChangeVerdict verdict = JudgeChange(Till()->Change().GivenCashChange(), _givenCashByCustomer - _billAmount);
    if (verdict == ChangeVerdict::TooLittle) return Refuse("NotEnoughChange");
    if (verdict != ChangeVerdict::Exact) HapticsManager::Get().PlayHaptics(hapticForce::Medium);
    if (verdict == ChangeVerdict::TooMuch) return Refuse("ChangeTooHigh");

    // Has to come before the prompt further down, because closing a cash payment hides prompts.
    Close();
    SoundManager::Get().PlaySound(SoundType::CashTrayOpen, kDrawerShutPitch);
    if (verdict == ChangeVerdict::Exact)
        return Till()->TriggerProcessingCustomerReaction(CustomerCashCounterReactionType::Normal, _perfectCheckout);
    // `MissingChange` is below zero here. If 20 was given for 17.40 and 2.70 lies in the tray, it
    // is -0.10 and the prompt says 0.10.
    ShowPrompt(Engine::LiveTerm("GaveExtraChange", {{"VALUE", Engine::NumberText::Fixed(-MissingChange())}}));
    Till()->TriggerProcessingCustomerReaction(CustomerCashCounterReactionType::Good, false);
}

// Card

void CheckoutPanel::PosKeyPressed(PosKeyType key)
{
    if (_currentPaymentMethod != PaymentMethods::CreditCard) return;
    SoundManager::Get().PlaySound(SoundType::POS_ButtonTap);
    // Backspace on a bare 0 takes nothing back, so it costs nothing.
    if (key == PosKeyType::Clear || (key == PosKeyType::BackSpace && _displayedPOSstr != "0")) _perfectCheckout = false;
    if (key == PosKeyType::Enter) ProcessCard();
    else SetPointOnSaleDisplayString(DisplayAfter(_displayedPOSstr, key));
    GuideAfterPress();
}

// Keeps three things in step: the raw text that the next key builds on, the panel's text in money
// format and the displays on the counters.
void CheckoutPanel::SetPointOnSaleDisplayString(std::string text)
{
    _displayedPOSstr = std::move(text);
    _displayedNumText->SetText(MoneyText(_displayedPOSstr));
    CashCounterManager::Get().SetCashCountersPosDisplayText(_displayedPOSstr);
}

void CheckoutPanel::ProcessCard()
{
    // Must be equal to the bill; there is no margin as there is with cash.
    if (AmountOn(_displayedPOSstr) != _billAmount) return Refuse("WrongPaymentValue");
    // Set only when a charge has gone through, so after a refusal the next card still counts as
    // the first.
    Engine::Preferences::SetInt(kHasChargedCard, 1);
    Close();
    Till()->TriggerProcessingCustomerReaction(CustomerCashCounterReactionType::Normal, _perfectCheckout);
}

// Coupon

void CheckoutPanel::CouponButtonClicked(bool isAccepted)
{
    // The panel stays open for another second after the answer, and further clicks in that time
    // mustn't reach the till. `ShowUI` clears the mark for the next coupon.
    if (_currentPaymentMethod != PaymentMethods::Coupon || std::exchange(_couponButtonClicked, true)) return;
    Till()->CouponButtonClicked(isAccepted);
    Delay("close", kCouponAnswersStay, [this] { Close(); });
}

// Hints

/// Anyone who needed one hint gets the next at once.
void CheckoutPanel::GuideAfterPress()
{
    if (_guided) ShowGuide();
    // Starts over with each press, so the first hint comes only after that long without one.
    _waitToShowGuideTimer = _waitToShowGuide.value_or(0);
}

void CheckoutPanel::ShowGuide()
{
    // What `NextBestMove` and `NextKey` return is used as an index, so the button lists must stay
    // in the order of those values. A coupon gets no hint.
    if (_currentPaymentMethod == PaymentMethods::Cash) LightUp(_cashButtons[size_t(NextBestMove(MissingChange()))].Get());
    if (_currentPaymentMethod == PaymentMethods::CreditCard) LightUp(_posButtons[size_t(NextKey(_displayedPOSstr, _billAmount))].Get());
}
}
