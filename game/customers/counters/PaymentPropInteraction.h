#pragma once
#include "engine/core/NotBuilt.h"
#include "engine/objects/Component.h"

namespace Marrowby
{
/// Cash, a card or a coupon in a customer's hand.
class PaymentPropInteraction : public Engine::Component
{
public:
    void SetIsActive(bool isActive) { NOT_BUILT("taking what the customer holds out"); } ///< outlined, and it can be tapped
};
}
