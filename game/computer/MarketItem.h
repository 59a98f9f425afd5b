#pragma once
#include "engine/ui/Panel.h"
#include "game/ordering/MarketGoods.h"

namespace Marrowby
{
class ShopMarketCart;
struct Item;

/// The card of a product, a rack or a counter: the player chooses how many and adds them to the cart.
class MarketItem : public Engine::Component
{
public:
    /// Two fit side by side on a 4:3 screen, three on 16:9, four on a wide phone.
    static constexpr float kWidth = 315, kPicture = 120, kButtonHeight = 84;
    static constexpr float kProductName = 34, kFixtureName = 72; ///< heights of one and two lines, above the picture

    MarketItem(ShopMarketCart* cart, OrderType orderType, int index);
    Engine::Node Layout();

    const OrderItem& Selection() const { return _selection; }
    Engine::Button* AddButton() const { return _addBtn.Get(); }
    void Refresh(); ///< price, button and level
    void ShowStock(const StockCounts& stock); ///< of a product

private:
    Engine::Node Head();
    Engine::Node ProductHead(const Item& item);
    Engine::Node FixtureHead(Engine::Node badge, int xp);
    void Plus();
    void Minus();
    void Select(int count);
    void Add();
    void UpgradeProduct();
    void UpdateItemUpgrade();

    const Engine::Ref<ShopMarketCart> _cart;
    OrderItem _selection;
    Engine::Ref<Engine::Widget> _picture, _stepper;
    Engine::Ref<Engine::Text> _itemCountTxt, _itemPriceText, _unitsText, _stockText;
    Engine::Ref<Engine::Button> _addBtn, _itemUpgradeButton;
};
}
