#pragma once
#include "game/customers/counters/CashCounterBase.h"

namespace Marrowby
{
/// A counter at which customers scan and pack for themselves, and pay by card.
///
/// Now and then one gets stuck, and the lamp turns red. The player helps by holding down on the counter; then that customer is quick.
class SelfCashCounter : public CashCounterBase
{
public:
    SelfCashCounter() : CashCounterBase(CashCounterType::Self) {}

    void ReadyToBeProcessed() override;
    bool ScanItem(IntractableCheckoutItem* item, bool byUserTap) override; ///< the customer reaches for it

    bool CanAssist() const { return _step == Step::Stuck; }
    void OnActionCircleFillCompleted(); ///< it was held for long enough

    // Events of the customer's clips
    void PickItemInHand(Engine::Object* handPoint);
    void ScanCheckoutItemInHand();
    void DropItemInBag();
    void OnScanningCardCompleted();

    ScreenRows DescribeScreen() const override;
    bool CanInteract() const override;
    bool NeedsPlayer() const override { return CanAssist(); }
    ActionVerb Verb() const override;

    float assistHoldThreshold = 1.25f; ///< seconds for which the player holds the button to help
    float stuckChance = 20;            ///< percent of the customers

protected:
    LocalizationType Hint() const override;
    void OnPointerDown(const Engine::Pointer& pointer) override;
    void OnPointerUp(const Engine::Pointer& pointer) override;

private:
    Engine::Routine AutoItemsScan();
    enum class Step { Vacant, Starting, Stuck, Scanning, Paying, Paid };

    void SetStep(Step step);
    Engine::Routine StuckCustomer();
    bool IsHeldLongEnough() const;
    void ResolveStuckState(bool resolvedByPlayer);
    Engine::Routine CheckOutItem(bool isHelped);
    Engine::Routine ScanCard();

    Step _step = Step::Vacant;
    Engine::Ref<CustomerBase> _currentCustomer;
    Engine::RoutineHandle _autoItemsScanRoutine;
    Engine::Ref<IntractableCheckoutItem> _currentPickedItem; // until it is in the bag
    bool _isPickedItemBilled = false;
    std::optional<double> _pressedAt; // while a finger is down on it
};
}
