#pragma once
#include "engine/ui/Panel.h"
#include "game/foundation/SceneRef.h"
#include "game/ordering/OrderData.h"

namespace Marrowby
{
class CartDiscountVoucher;
class MarketCartItem;
class MarketCSVReader;
class NotEnoughCashPanel;
enum class ItemType : int32_t;

/// What the player is about to order, with its total and its waiting time. It survives a visit to the computer, but isn't saved.
class ShopMarketCart : public Engine::Component
{
public:
    Engine::Node Layout();

    void InitializeCartProducts(); ///< the market opens: removes what is no longer sold
    /// Equal goods share a line. `from` is where their picture is on the screen.
    void AddToCart(OrderItem line, const glm::vec2& from);
    void PlusItem(OrderItem goods);
    void MinusItem(OrderItem goods); ///< the last box takes its line with it
    void ClearClicked();
    void BuyClicked();

    bool HasRoomFor(int boxes) const; ///< if not, a toast says so
    int GetCartCount() const;         ///< boxes
    int QuantityOf(const OrderItem& goods) const;
    float CalculateTotalCartAmount() const; ///< before a discount
    bool IsTooDear() const;                 ///< for the cash that the player has
    /// Counters of the kind at that index of the table that are placed, boxed, in the player's hands or on their way.
    int CurrentCashCounterCount(int index) const;
    bool CanOrderCashCounter(int index) const; ///< in addition to those and the ones in the cart

    void RefreshItemUpgrades(ItemType itemType); ///< on that product's card

    Engine::Event<> onChanged; ///< its lines

protected:
    void Awake() override;
    void OnEnable() override;

private:
    size_t PlaceOf(const OrderItem& goods) const; // the number of lines when there is none
    int MostThatFit(const OrderItem& goods) const;
    void SetQuantity(OrderItem goods, int quantity);
    void RemoveItemFromCart(size_t place);
    bool CanPay(float amount) const; // if not, a panel offers what is missing
    float AmountToPay() const;       // after a discount
    void Pay();
    void Changed();
    void ShowTotals();
    Engine::Routine FollowTheQueue();

    std::vector<OrderItem> _ordersInCart;
    std::vector<Engine::Ref<MarketCartItem>> _views; // of the lines, in their order
    bool _hasJustOrdered = false;                    // the empty cart says so

    Engine::Ref<Engine::Widget> _cartItemsContainer, _emptyNote, _waiting;
    Engine::Ref<Engine::ScrollView> _scroll;
    Engine::Ref<Engine::Image> _emptyPicture;
    Engine::Ref<Engine::Text> _emptyText, _cartCount, _fullPriceText, _cartTotalPriceText, _waitingText;
    Engine::Ref<Engine::Button> _clearButton, _cartBuyBtn;
    Engine::Ref<CartDiscountVoucher> _voucher;
    SceneRef<MarketCSVReader> _cards;
    SceneRef<NotEnoughCashPanel> _notEnoughCashPanel;
};
}
