/*
 * Builds one row of the cart and animates goods into it. `Layout` has to come first, because it
 * fills the refs to the picture, the count and the total that `Show` and `Receive` use. Presses on
 * the stepper go straight to the cart with this row's goods; the row changes no quantity itself
 * and displays the line that `Show` is given.
 */
#include "game/computer/MarketCartItem.h"
#include "engine/tween/Tween.h"
#include "game/computer/ShopMarketCart.h"
#include "game/economy/GoodsPictures.h"
#include "game/foundation/Amounts.h"
#include "game/ordering/MarketGoods.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kLinePicture = 56, kFlyingPicture = 104;
constexpr float kFlightToCart = 0.35f; // seconds
}

MarketCartItem::MarketCartItem(ShopMarketCart* cart, const OrderItem& goods) : _cart(cart), _goods(goods) {}

Node MarketCartItem::Layout()
{
    return Row{.look = Surface::Well, .height = 80, .gap = 8, .padX = 10}(
        Icon{.icon = OrderIcon(_goods.orderType, _goods.index), .size = kLinePicture, .as = &_picture},
        Column{.width = kFill, .align = Align::Start}(
            Label{.term = OrderName(_goods.orderType, _goods.index), .role = TextRole::Label, .tint = Tint::Ink, .align = Align::Start},
            Label{.term = "", .role = TextRole::Small, .tint = Tint::Good, .as = &_itemTotalPriceText}),
        Stepper{.minus = {_cart.Get(), &ShopMarketCart::MinusItem, _goods}, .plus = {_cart.Get(), &ShopMarketCart::PlusItem, _goods},
                .size = 54, .as = &_itemCountTxt});
}

void MarketCartItem::Show(const OrderItem& line)
{
    _itemCountTxt->SetText(std::to_string(line.quantity));
    _itemTotalPriceText->SetText(Money(PriceOf(line)));
}

void MarketCartItem::Receive(const glm::vec2& from)
{
    Widget* canvas = WidgetOf(this);
    while (canvas->ParentWidget()) canvas = canvas->ParentWidget(); // where no list clips it
    Widget* flying = canvas->Put(Icon{.icon = _picture->PictureName(), .size = kFlyingPicture});
    // The copy lies above everything while it flies, so it must not catch presses meant for what
    // is beneath it.
    flying->SetTakesTouches(false);
    flying->SetOffset(canvas->ToLocal(from));
    // Shrinks to 56 / 104, about 0.54, so that the copy lands at the size of the row's own
    // picture.
    Tween::Scale(flying, kLinePicture / kFlyingPicture, kFlightToCart, {.ease = Ease::InQuad});
    // The row may be gone on landing, so it is held as a `Ref` and tested, after the copy is
    // destroyed in either case. Stopping its tweens and resetting its scale keep quick landings
    // from adding up.
    Tween::Offset(flying, canvas->ToLocal(_picture->Centre()), kFlightToCart, {.ease = Ease::InOutQuad})
        .Then([flying, line = Ref(Owner())] {
            flying->Destroy();
            if (!line) return;
            Tween::StopAll(line.Get());
            line->SetLocalScale(glm::vec3(1));
            Tween::PunchScale(line.Get(), glm::vec3(0.06f), 0.25f); });
}
}
