#pragma once
#include "engine/core/Event.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
struct CartDiscountVoucherAbTest;

/// Saved as a number.
enum class DiscountVoucherStatus : int32_t { NotActive, Active, CoolDown };

/// The voucher that an advertisement earns: it makes one purchase cheaper and then rests. The same remote record limits the boxes in
/// the cart. Both begin at a level of the store.
class CartDiscount : public AbstractSingleton<CartDiscount>
{
public:
    bool IsDiscountVoucherApplicable() const;
    std::optional<int> CartLimit() const; ///< boxes; none: any number
    DiscountVoucherStatus Status() const;
    int Percentage() const;
    float Factor() const; ///< of what the next purchase costs

    void CallDiscountRewardedAd();
    void Use(); ///< something was bought

    Engine::Event<> onChanged; ///< the status, or the seconds that it still rests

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
