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
