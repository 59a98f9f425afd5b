/*
 * Adds two things to the base customer: a coupon is filled in once the base class has handled the
 * payment, and reaching the front starts the checkout.
 */
#include "game/customers/NormalCustomer.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/CustomerFigure.h"
#include "game/customers/till/Coupon.h"

namespace Marrowby
{
void NormalCustomer::PayTheBill(PaymentMethods paymentMethod, float totalBill)
{
    CustomerBase::PayTheBill(paymentMethod, totalBill);
    if (paymentMethod != PaymentMethods::Coupon) return;
    Coupon& coupon = *paymentMethodWiseProps.at(size_t(paymentMethod))->Owner()->GetInChildren<Coupon>();
    coupon.UpdateData(CustomerAIManager::Get().GetCouponData(*this));
}

void NormalCustomer::OnReachedFront()
{
    // Reaching the front again must not restart a checkout or break off an interaction.
    if (StateType() != CustomerStateType::Checkout && !IsCustomerInInteractionState()) ChangeState(CustomerStateType::Checkout);
}
}
