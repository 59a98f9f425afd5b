/*
 * Labels how a customer reacts at the cash counter, coupon outcomes included.
 */
#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
ENGINE_ENUM(CustomerCashCounterReactionType, Bad, Normal, Good, Stuck, Assisted, CouponAccepted, CouponRejected);
}
