#pragma once
#include "game/customers/counters/CashCounterBase.h"

namespace Marrowby
{
/// A counter at which customers serve themselves, and now and then need help.
class SelfCashCounter : public CashCounterBase
{
public:
    SelfCashCounter() : CashCounterBase(CashCounterType::Self) {}

    bool CanAssist() const { NOT_BUILT("help at the self checkout"); return false; }
    void OnActionCircleFillCompleted() { NOT_BUILT("help at the self checkout"); }

    // Moments of the customer's clips
    void PickItemInHand(Engine::Object* handPoint) { NOT_BUILT("the self checkout"); }
    void ScanCheckoutItemInHand() { NOT_BUILT("the self checkout"); }
    void DropItemInBag() { NOT_BUILT("the self checkout"); }
    void OnScanningCardCompleted() { NOT_BUILT("the self checkout"); }

    float assistHoldThreshold = 1.5f; ///< seconds for which the player holds the button to help

    ActionVerb Verb() const override { return CanAssist() ? ActionVerb::Help : CanPick() ? ActionVerb::Move : ActionVerb::None; }

protected:
    LocalizationType Hint() const override
    {
        if (CanAssist()) return LocalizationType::InteractSelfCheckoutToAssist;
        return CanPick() ? LocalizationType::MoveSelfCashCounter : LocalizationType::Checkout;
    }
};
}
