#pragma once
#include "engine/ui/Panel.h"
#include "game/customers/till/TillKeys.h"
#include "game/foundation/types/CustomerTypes.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
class PlayerCashCounter;

/// The overlay while the player serves at a till: the cash drawer, the card reader or the answers to a coupon, one at a time, and the
/// button to leave. It judges what is entered and tells the player's counter.
///
/// It counts as an open panel while one of the three is up. Once an amount is accepted, it ignores presses until the next payment.
class CheckoutPanel : public UIPanelBaseHandler
{
public:
    CheckoutPanel() : UIPanelBaseHandler(FullScreenType::None) {}
    static void AddTo(Engine::Canvas& hud);
    Engine::Node Layout();

    /// Opens the part for that payment method. Without `tipAllowed` the sale can't become a perfect one.
    void ShowUI(PaymentMethods paymentMethod, bool tipAllowed, float amount, float cashFromCustomer);
    void ShowPrompt(const std::string& message);
    Engine::Rect PromptArea() const; ///< empty while none is shown

    void CashPanelTapped(CurrencyPanelButtonType type);
    void PosKeyPressed(PosKeyType key);
    void CouponButtonClicked(bool isAccepted);
    void LeaveCheckout();

    const Engine::Widget* GuidedButton() const { return _guided.Get(); } ///< the one lit up as the next to press; may be none

protected:
    void Start() override;
    void Update() override;

private:
    static PlayerCashCounter* Till(); // at which the player stands

    // CheckoutPanelLayout.cpp
    Engine::Node Drawer();
    Engine::Node MoneyButton(CurrencyPanelButtonType type);
    Engine::Node CardReader();
    Engine::Node CouponAnswers();
    void SlideSubPanel(PaymentMethods method, bool isIn);
    void ShowLeaveButton(bool shown);
    void ShowNextDeed(const char* term); // none: there is nothing to do
    void ShowChangeDue();
    void HidePrompt();
    void LightUp(Engine::Widget* button); // none: no hint

    void Close();
    void ProcessCash();
    void ProcessCard();
    void Refuse(const char* term);
    Engine::Routine TakeBackAll();
    void SetPointOnSaleDisplayString(std::string text);
    float MissingChange() const;

    void GuideAfterPress();
    void ShowGuide();

    std::optional<PaymentMethods> _currentPaymentMethod; // of the sub-panel that is up
    float _billAmount = 0, _givenCashByCustomer = 0;
    std::string _displayedPOSstr;
    bool _perfectCheckout = false, _couponButtonClicked = false;
    Engine::RoutineHandle _undoingCash;

    std::optional<float> _waitToShowGuide; // seconds; none: no hints
    float _waitToShowGuideTimer = 0;
    Engine::Ref<Engine::Widget> _guided;
    Engine::Surface _unlitLook = Engine::Surface::None;

    std::array<Engine::Ref<Engine::Widget>, Engine::kCountOf<PaymentMethods>> _subPanels;
    std::array<Engine::Ref<Engine::Button>, Engine::kCountOf<CurrencyPanelButtonType>> _cashButtons;
    std::array<Engine::Ref<Engine::Button>, Engine::kCountOf<PosKeyType>> _posButtons;
    Engine::Ref<Engine::Widget> _rayCastBlock, _shade, _leave, _prompt, _nextDeed, _due;
    Engine::Ref<Engine::Text> _displayedNumText, _promptText, _nextDeedText, _dueName, _dueAmount, _couponBill, _couponDay;
    bool _isLeaveShown = false;
};
}
