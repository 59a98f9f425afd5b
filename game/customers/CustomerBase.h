#pragma once
#include "engine/objects/Component.h"
#include <vector>

namespace Marrowby
{
/// Cash or a card in a customer's hand.
class PaymentPropInteraction : public Engine::Component
{
};

/// Somebody who walks by or comes to buy.
class CustomerBase : public Engine::Component
{
public:
    std::vector<Engine::Ref<PaymentPropInteraction>> paymentMethodWiseProps; ///< one for each way to pay
};
}
