/*
 * Makes up the coupons that customers offer. DrawCouponFault picks what is wrong by weight, and
 * DrawCoupon turns that status into a name, picture, balance and day that show it. The bill and
 * the current day set the limits for both kinds, good and bad.
 */
#include "game/customers/till/CouponData.h"
#include "game/customers/AIManager.h"
#include "game/foundation/Extensions.h"

namespace Marrowby
{
namespace
{
struct CouponFault { CouponStatus status; int percent; };
// The percentages must add up to 100, or the search in DrawCouponFault could run past the end.
constexpr CouponFault kCouponFaults[] = {{CouponStatus::dateMismatched, 40}, {CouponStatus::photoMismatched, 40},
                                         {CouponStatus::dateAndPhotoMismatched, 10}, {CouponStatus::valueMismatched, 10}};
constexpr int kBalanceStep = 5, kMostDays = 10;      // dollars; days before or after today
constexpr float kMostBills = 5, kSmallBalance = 10; // a balance is at most this many bills, or dollars if the bill is below one

/// A random multiple of the step between the two; 0 when there is none.
int DrawBalance(float min, float max)
{
    // The limits are rounded inwards to whole steps. For 13.30 to 61.50 that gives 3 to 12, so 15
    // to 60 dollars.
    const int low = int(std::ceil(min / kBalanceStep)), high = int(std::floor(max / kBalanceStep));
    return high < low ? 0 : kBalanceStep * Engine::Random::Int(low, high + 1);
}

// There must be skins of at least two types, or nobody is left to choose from.
CustomerSkinData SomebodyElse(const CustomerSkinData& owner)
{
    std::vector<CustomerSkinData> others;
    std::ranges::copy_if(CustomerSkins(), std::back_inserter(others), [&](const auto& skin) { return skin.skinType != owner.skinType; });
    return GetRandomElement(others);
}
}

CouponStatus DrawCouponFault(int day)
{
    int draw = Engine::Random::Int(0, 100);
    // Each share is taken off the draw until it falls below zero: 85 becomes 45, then 5, then -5,
    // which picks the third fault.
    const CouponStatus status = std::ranges::find_if(kCouponFaults, [&](const CouponFault& f) { return (draw -= f.percent) < 0; })->status;
    const bool hasNoYesterday = day == 1;
    // On day 1 no earlier day could be printed, so the balance is made wrong instead. The double
    // fault may stay, since its photo gives it away.
    return hasNoYesterday && status == CouponStatus::dateMismatched ? CouponStatus::valueMismatched : status;
}

CouponData DrawCoupon(CouponStatus status, const CustomerSkinData& owner, float bill, int day)
{
    using enum CouponStatus;
    constexpr float kCent = 0.01f; // a balance that equals the bill would cover it
    const bool isStolen = status == photoMismatched || status == dateAndPhotoMismatched;
    const bool hasExpired = status == dateMismatched || status == dateAndPhotoMismatched;
    const CustomerSkinData picture = isStolen ? SomebodyElse(owner) : owner;
    const float mostBalance = bill < 1 ? kSmallBalance : kMostBills * bill;
    // The name follows the gender in the picture, not that of the owner. An expired coupon ends 1
    // to 10 days ago, any other today or up to 10 days ahead.
    return {.customerName = AIManager::GetRandomFullName(picture.genderType),
            .customerPicture = picture,
            .balance = status == valueMismatched ? DrawBalance(0, bill - kCent) : DrawBalance(bill + 1, mostBalance),
            .expirationDay = hasExpired ? Engine::Random::Int(day - kMostDays, day) : Engine::Random::Int(day, day + kMostDays + 1),
            .isValid = status == valid};
}
}
