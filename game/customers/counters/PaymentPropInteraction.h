#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// Cash, a card or a coupon in a customer's hand.
class PaymentPropInteraction : public Engine::Component
{
};
}
