#include "game/customers/NormalCustomer.h"
#include "engine/core/NotBuilt.h"
#include "game/customers/CustomerFigure.h"

namespace Marrowby
{
void NormalCustomer::PayTheBill(PaymentMethods paymentMethod, float totalBill)
{
    if (paymentMethod == PaymentMethods::Cash) Figure().ChooseRandomCashProp();
    if (paymentMethod == PaymentMethods::Coupon) NOT_BUILT("what a customer's coupon says");
    CustomerBase::PayTheBill(paymentMethod, totalBill);
}

void NormalCustomer::OnReachedFront()
{
    if (StateType() != CustomerStateType::Checkout && !IsCustomerInInteractionState()) ChangeState(CustomerStateType::Checkout);
}
}
