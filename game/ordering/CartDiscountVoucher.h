#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// The voucher's bar in the cart: the offer, that it applies, or how long it cools down.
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
