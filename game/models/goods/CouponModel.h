#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
struct PersonLook;

struct CouponText { std::string store, customer, balance, day; };

/// A voucher with a photo of its owner, the front towards +z; its bottom centre is at the origin.
Engine::Tree BuildCoupon(const CouponText& text, const PersonLook& photo);

/// The cashier's verdict, for the coupon's front.
Engine::Tree BuildStamp(bool approved);
}
