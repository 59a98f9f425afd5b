/*
 * Layout builds the parts for all three statuses together, and SetDiscountUI then shows those that
 * fit the current one. It reads everything afresh from CartDiscount and the preferences and keeps
 * no copy, so it has to be called again whenever the status, the seconds left or the contents of
 * the cart change.
 */
#include "game/ordering/CartDiscountVoucher.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/kit/ads/RewardedAdButton.h"
#include "game/ordering/CartDiscount.h"
#include "game/ordering/DeliveryRules.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
const char* VoucherTitle(DiscountVoucherStatus status)
{
    switch (status)
    {
    case DiscountVoucherStatus::NotActive: return "GetDiscount";
    case DiscountVoucherStatus::Active: return "DiscountApplied";
    case DiscountVoucherStatus::CoolDown: return "NextDiscount";
    }
    // Reached only by a number outside the enum, which Status() never returns.
    return "";
}
}

Node CartDiscountVoucher::Layout()
{
    const auto watch = [] { CartDiscount::Get().CallDiscountRewardedAd(); };
    // The empty terms are placeholders that the first SetDiscountUI fills.
    return Row{.look = Surface::Offer, .height = 84, .gap = 10, .padX = 14, .as = &_bar}(
        Icon{.icon = "🎟️", .size = 46},
        Column{.width = kFill, .align = Align::Start}(
            Label{.term = "", .role = TextRole::Small, .tint = Tint::Ink, .align = Align::Start, .wrap = true, .as = &_title}),
        RewardedAdButton{.term = "Free", .press = watch, .width = 190, .height = 72, .name = "Voucher", .as = &_freeButton},
        Icon{.icon = "✅", .size = 50, .as = &_tick},
        Label{.term = "", .as = &_timerText});
}

void CartDiscountVoucher::SetDiscountUI(bool hasGoods)
{
    using enum DiscountVoucherStatus;
    const CartDiscount& voucher = CartDiscount::Get();
    const DiscountVoucherStatus status = voucher.Status();
    // Below the required level, or without a test record, the whole bar disappears; the lines
    // after this still run, so the parts are up to date when it returns.
    Owner()->SetActive(voucher.IsDiscountVoucherApplicable());
    _bar->SetLook(status == CoolDown ? Surface::None : Surface::Offer);
    _title->SetTerm(VoucherTitle(status));
    _title->SetParameter("VALUE", std::to_string(voucher.Percentage()));
    _freeButton->SetActive(status == NotActive);
    // This matters only while the button is shown, that is, before a voucher has been earned.
    _freeButton->SetInteractable(hasGoods);
    _tick->SetActive(status == Active);
    _timerText->SetActive(status == CoolDown);
    _timerText->SetText(MinutesAndSeconds(Prefs::DiscountVoucherTimer()));
}
}
