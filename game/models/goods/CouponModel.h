#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
struct PersonLook;

struct CouponText { std::string store, customer, balance, day; };

/// A voucher with the photo of its owner, the front towards +z; its lower middle stands at the object.
Engine::Tree BuildCoupon(const CouponText& text, const PersonLook& photo);

/// What the cashier thinks of it, for the coupon's front.
Engine::Tree BuildStamp(bool approved);
}
