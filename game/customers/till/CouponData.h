#pragma once
#include "game/customers/CustomerSkin.h"

namespace Marrowby
{
/// What is wrong with a coupon.
ENGINE_ENUM(CouponStatus, valid, dateMismatched, photoMismatched, dateAndPhotoMismatched, valueMismatched);

/// What is printed on a coupon.
struct CouponData
{
    std::string customerName;
    CustomerSkinData customerPicture;
    int balance = 0;       ///< dollars
    int expirationDay = 0; ///< the last day on which it is valid
    bool isValid = false;  ///< it should be accepted
};

/// A random fault for an invalid one on that day.
CouponStatus DrawCouponFault(int day);
/// The one that `owner` offers for a bill on that day. Whatever is wrong with it can be seen.
CouponData DrawCoupon(CouponStatus status, const CustomerSkinData& owner, float bill, int day);
}
