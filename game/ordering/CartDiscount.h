#pragma once
#include "engine/core/Event.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
struct CartDiscountVoucherAbTest;

/// Saved as a number.
enum class DiscountVoucherStatus : int32_t { NotActive, Active, CoolDown };

/// The voucher earned by an advertisement: it makes one purchase cheaper and then cools down. The same remote record limits the boxes
/// in the cart. Both start at a certain store level.
class CartDiscount : public AbstractSingleton<CartDiscount>
{
public:
    bool IsDiscountVoucherApplicable() const;
    std::optional<int> CartLimit() const; ///< boxes; none: any number
    DiscountVoucherStatus Status() const;
    int Percentage() const;
    float Factor() const; ///< for the price of the next purchase

    void CallDiscountRewardedAd();
    void Use(); ///< something was bought

    Engine::Event<> onChanged; ///< the status, or the seconds left to cool down

    int shopLevel = 3;

protected:
    void OnAwake() override {}
    void Start() override;

private:
    Engine::Routine InitializeDiscountVoucher();
    void OnWatched(bool earned);
    void ChangeDiscountVoucherStatus(DiscountVoucherStatus status);
    void CoolDownFor(int seconds);
    Engine::Routine CartDiscountTimer(int seconds);

    const CartDiscountVoucherAbTest* _test = nullptr; // none until the progress is loaded
};
}
