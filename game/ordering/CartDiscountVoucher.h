#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// The voucher's bar in the cart: its offer, that it counts, or how long it rests.
class CartDiscountVoucher : public Engine::Component
{
public:
    Engine::Node Layout();
    void SetDiscountUI(bool hasGoods); ///< it can't be earned for an empty cart

private:
    Engine::Ref<Engine::Widget> _bar;
    Engine::Ref<Engine::Text> _title, _timerText;
    Engine::Ref<Engine::Button> _freeButton;
    Engine::Ref<Engine::Image> _tick;
};
}
