#pragma once
#include "game/customers/CustomerBase.h"

namespace Marrowby
{
/// One of the street's people. They come back again and again.
class NormalCustomer : public CustomerBase
{
public:
    void PayTheBill(PaymentMethods paymentMethod, float totalBill) override;
    void OnReachedFront() override;
};
}
