#pragma once
#include "engine/ui/Panel.h"
#include "game/ordering/OrderData.h"

namespace Marrowby
{
class ShopMarketCart;

/// A line of the cart, as the player sees it.
class MarketCartItem : public Engine::Component
{
public:
    MarketCartItem(ShopMarketCart* cart, const OrderItem& goods);
    Engine::Node Layout();

    void Show(const OrderItem& line);
    /// The goods fly here from a point on the screen, so that a player who orders fast needn't look at the cart.
    void Receive(const glm::vec2& from);

private:
    const Engine::Ref<ShopMarketCart> _cart;
    const OrderItem _goods;
    Engine::Ref<Engine::Image> _picture;
    Engine::Ref<Engine::Text> _itemCountTxt, _itemTotalPriceText;
};
}
