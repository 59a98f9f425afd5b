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
    int expirationDay = 0; ///< the last one on which it counts
    bool isValid = false;  ///< it should be accepted
};

/// By chance, how an invalid one is wrong on that day.
CouponStatus DrawCouponFault(int day);
/// One with which `owner` offers to pay a bill on that day. Whatever is wrong with it can be seen.
CouponData DrawCoupon(CouponStatus status, const CustomerSkinData& owner, float bill, int day);
}
