#pragma once
#include "game/customers/counters/CashCounterBase.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/types/ActionVerb.h"

namespace Marrowby
{
class ChangeTray;
class CheckoutPanel;
class Coupon;
class InFrontOfPeople;
class PaymentPropInteraction;

/// What the player can do next at a till. `Rouse` ends the nap or the call of somebody in the line.
enum class TillDeed { None, Scan, TakePayment, Rouse };

/// How well a cashier works at the present level.
struct CashierSkills
{
    float scanningDuration; ///< seconds per item
    float tipsPercentage;
};

/// A till with a place for the player or a cashier behind it.
///
/// The player scans the goods, takes what the customer holds out and settles it on the `CheckoutPanel`; a cashier only scans. Nothing
/// is booked before `ProcessCustomer`, not even the tip or excess change: a sale that is cut short never took place.
class PlayerCashCounter : public CashCounterBase
{
public:
    using CashCounterBase::CashCounterBase;

    // The player steps behind it, and away: PlayerCashCounterView.cpp
    bool CanInteract() const override { return !_cashier && CashCounterBase::CanInteract(); }
    bool NeedsPlayer() const override;
    bool HasStaff() const override { return IsActivatedByUser() || (_cashier && !NeedsPlayer()); }
    bool CanPick() const override { return !_cashier && CashCounterBase::CanPick(); }
    void Activate() override;
    ActionVerb Verb() const override { return _cashier ? ActionVerb::None : ActionVerb::Serve; }
    void SetIsActivatedByUser(bool isActivated) override;
    bool IsSaleUnderWay() const { return currentCustomerScannedItemsCount > 0; }
    bool CanLeave() const;
    void LeaveCounter();
    TillDeed NextDeed() const;
    void DoNextDeed(); ///< as a tap on its target would

    // A sale
    void ReadyToBeProcessed() override;
    bool ScanItem(IntractableCheckoutItem* item, bool byUserTap) override;
    void PaymentReceived(Engine::Object* paymentProp);
    ChangeTray& Change() const { return *_change; }
    void CouponButtonClicked(bool isAccepted);
    void TriggerProcessingCustomerReaction(CustomerCashCounterReactionType type, bool perfectCheckout) override;
    void ProcessCustomer() override;
    ScreenRows DescribeScreen() const override;

    // A cashier
    void SetCashier(std::optional<CashierSkills> cashier); ///< takes over the till, or gives it back with none; again for a new level
    void SetCashierWorking(bool status);                   ///< stands at `TillPlaces::kCashier`

    bool processingCustomer = false; ///< goods are laid out and not paid yet
    Engine::Event<float> cashierJobStarted; ///< seconds until the customer has paid

protected:
    void Awake() override;
    void OnDestroy() override;

private:
    struct Tip { float bill, share; };

    /// What is known of the first customer's payment.
    struct Payment
    {
        float received = 0;         // in cash, as soon as it is held out
        float bonus = 0;            // the part of the bill that a coupon has added
        float extraChange = 0;
        int vipPercent = 0;         // by which the bill was raised
        bool hasBonusDue = false;   // an invalid coupon was rejected
        bool hadCoupon = false;
        bool isSettled = false;
        std::optional<Tip> tip;
    };

    void CamMovementCompleted();
    void PlaceCamera();
    PaymentPropInteraction* OfferedProp() const;
    CustomerBase* OneWhoHoldsUpTheLine() const;

    void AskForPayment(bool isCouponAllowed);
    void AddBonus();
    void AddVipReward();
    void TakeCard(Engine::Object& prop);
    void TakeCoupon(Engine::Object& prop);
    void Settle(float secondsUntilProcessed);
    void CashierCheckout();
    Engine::Routine AutoItemsScan();

    Payment _payment;
    Engine::Ref<ChangeTray> _change;
    Engine::Ref<Coupon> _coupon;
    Engine::Ref<Engine::Object> _card; // in the reader
    Engine::Ref<InFrontOfPeople> _screen; // while the player stands here
    SceneRef<CheckoutPanel> _checkoutPanel;
    Engine::Subscription _screenResized;

    std::optional<CashierSkills> _cashier;
    bool _cashierIsWorking = false;
    Engine::RoutineHandle _autoScan;
};
}
