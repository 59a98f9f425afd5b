#pragma once
#include "engine/core/NotBuilt.h"
#include "engine/objects/Component.h"

namespace Marrowby
{
/// A store that may have more than one till.
class NewCashCounterExperience : public Engine::Component
{
public:
    bool IsSecondCashCounterExperience() const { NOT_BUILT("the second till"); return false; }
    float GetSecondCashCounterPurchaseCost() const { NOT_BUILT("the second till"); return 0; }
};
}
