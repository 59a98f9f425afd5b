/*
 * The voucher goes round a cycle: an earned advertisement makes it Active, a purchase turns that
 * into CoolDown, and the end of the countdown returns it to NotActive. Status and remaining
 * seconds live in the preferences, so both survive a restart. Readers go through Status(), which
 * lets a saved value count only while the test record and the store level allow it, and onChanged
 * announces each change.
 */
#include "game/ordering/CartDiscount.h"
#include "engine/core/Numbers.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/foundation/RoutinesManager.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/kit/ads/AdsManager.h"

namespace Marrowby
{
void CartDiscount::Start() { StartRoutine(InitializeDiscountVoucher()); }

Engine::Routine CartDiscount::InitializeDiscountVoucher()
{
    const auto record = [] { return JsonABTestManager::Get().GetFetchedTest<CartDiscountVoucherAbTest>(); };
    // Until both conditions hold, _test stays null and everything below answers as if there were
    // no voucher.
    co_await Engine::Until([record] { return StaticDataManager::AllDataLoaded() && record(); });
    _test = record();
    ChangeDiscountVoucherStatus(Status()); // a status that no longer applies is forgotten
    // A cooldown that was interrupted goes on from the seconds last saved, not from its full
    // length.
    if (Status() == DiscountVoucherStatus::CoolDown) CoolDownFor(Prefs::DiscountVoucherTimer());
}

bool CartDiscount::IsDiscountVoucherApplicable() const
{
    return _test && _test->experienceType == CartDiscountVoucherExpType::discountVoucherBase && Prefs::UserLevel() >= shopLevel;
}

std::optional<int> CartDiscount::CartLimit() const
{
    // A limit below 1 in the record means no limit, not an empty cart.
    return IsDiscountVoucherApplicable() && _test->cartLimit >= 1 ? std::optional(_test->cartLimit) : std::nullopt;
}

DiscountVoucherStatus CartDiscount::Status() const
{
    using enum DiscountVoucherStatus;
    const auto saved = DiscountVoucherStatus(Prefs::DiscountVoucherStatus());
    return IsDiscountVoucherApplicable() && (saved == Active || saved == CoolDown) ? saved : NotActive;
}

int CartDiscount::Percentage() const { return _test ? std::clamp(_test->discountPercentage, 0, 100) : 0; }
// 25 percent gives -0.25 + 1 = 0.75. The clamp in Percentage() keeps the factor between 0 and 1,
// so a price can't turn negative.
float CartDiscount::Factor() const { return Status() == DiscountVoucherStatus::Active ? float(Percentage()) / -100 + 1 : 1; }

void CartDiscount::CallDiscountRewardedAd()
{
    AdsManager::Get().PlayRewardedAd(AdCallLocation::CartDiscountVoucher, {this, &CartDiscount::OnWatched});
}

void CartDiscount::OnWatched(bool earned)
{
    // The status is tested again here because it may have changed while the advertisement played.
    if (earned && Status() == DiscountVoucherStatus::NotActive) ChangeDiscountVoucherStatus(DiscountVoucherStatus::Active);
}

void CartDiscount::Use()
{
    if (Status() != DiscountVoucherStatus::Active) return;
    ChangeDiscountVoucherStatus(DiscountVoucherStatus::CoolDown);
    // _test can't be null here: Status() returns Active only when the record exists.
    CoolDownFor(Engine::Truncate(_test->cooldown));
}

void CartDiscount::CoolDownFor(int seconds) { RoutinesManager::Get().StartManagedRoutine("cartDiscountTimer", CartDiscountTimer(seconds)); }

void CartDiscount::ChangeDiscountVoucherStatus(DiscountVoucherStatus status)
{
    Prefs::SetDiscountVoucherStatus(int(status));
    onChanged.Raise();
}

Engine::Routine CartDiscount::CartDiscountTimer(int seconds)
{
    // Starting from 3 it saves 3, 2, 1 and 0, a second apart, so the voucher returns after four
    // seconds. Zero or fewer seconds skip the loop and end the cooldown at once.
    for (int left = seconds; seconds > 0 && left >= 0; --left)
    {
        Prefs::SetDiscountVoucherTimer(left);
        onChanged.Raise();
        co_await Engine::Seconds(1);
    }
    Prefs::SetDiscountVoucherTimer(0);
    ChangeDiscountVoucherStatus(DiscountVoucherStatus::NotActive);
}
}
