#include "game/customers/CustomerAIManager.h"
#include "game/customers/CustomerBase.h"
#include "game/customers/CustomerFigure.h"
#include "game/customers/CustomerShoppingData.h"
#include "game/customers/till/CouponData.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/ABTestData.h"

namespace Marrowby
{
PaymentMethods CustomerAIManager::PickPaymentMethod(bool couponAllowed) const
{
    const bool mayHaveCoupon = couponAllowed && Prefs::UserLevel() >= couponUnlockLev && ABTestData::CouponGameplayAbTest();
    if (mayHaveCoupon && normalToCouponPaymentProbability.IsSecondCaseTrue()) return PaymentMethods::Coupon;
    return cashToCardPaymentProbability.IsSecondCaseTrue() ? PaymentMethods::CreditCard : PaymentMethods::Cash;
}

CouponData CustomerAIManager::GetCouponData(const CustomerBase& customer) const
{
    const int day = Prefs::DayCount();
    const CouponStatus status = validToInvalidCouponProbability.IsFirstCaseTrue() ? CouponStatus::valid : DrawCouponFault(day);
    return DrawCoupon(status, customer.Figure().SelectedSkin(), customer.ShoppingData().totalBill, day);
}
}
