/*
 * Builds the card on which a player picks how many of one product, rack or counter to order.
 * `_selection` carries the goods and the quantity: the stepper changes it through `Select`, which
 * clamps it and rewrites the texts, and `Add` hands it to the cart. `Layout` leaves price and
 * count blank, so `Refresh` has to follow it. A fixture's head sets no units text, stock text or
 * upgrade button, so code that touches those must be sure that it has a product.
 */
#include "game/computer/MarketItem.h"
#include "game/computer/ShopMarketCart.h"
#include "game/economy/GoodsPictures.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Amounts.h"
#include "game/models/goods/Category.h"
#include "game/ordering/MarketTutorial.h"
#include "game/ordering/OrderSystem.h"
#include "game/ordering/Pricing.h"
#include "game/ordering/ProductUpgradePanel.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
/// The kind of rack, in a corner of a picture.
Node KindBadge(RackType rackType)
{
    const Category category = CategoryOf(rackType);
    return At{kTopLeft, {-8, 6}}(Column{.look = Surface::Well, .width = 46, .height = 46}(OnDisc(category.emoji, category.colour, 42)));
}

// True under every economy but v192, and under v192 only if products are priced by upgrade.
bool ShowsProductLevels()
{
    const ShopDataManager& economy = ShopDataManager::Get();
    return economy.economyExperience != EconomyExperience::Experience_v192 ||
           economy.PricingExperience() == ProductPricingExpType::productUpgrade;
}
}

MarketItem::MarketItem(ShopMarketCart* cart, OrderType orderType, int index)
    : _cart(cart), _selection{.index = index, .quantity = 1, .orderType = orderType}
{
}

Node MarketItem::Layout()
{
    const bool isProduct = _selection.orderType == OrderType::Product;
    // The order type is tested first because `index` is an `ItemType` for products only; for a
    // rack or a counter it counts in another table. Products of licence 0 get the look of an
    // offer.
    const bool isOfSeason = isProduct && ShopDataManager::Get().GetProductLicenseIndex(ItemType(_selection.index)) == 0;
    return Column{.look = isOfSeason ? Surface::Offer : Surface::Well, .gap = 10, .padX = 14, .padY = 14, .align = Align::Stretch}(
        Row{.height = isProduct ? kProductName : kFixtureName}(
            Label{.term = OrderName(_selection.orderType, _selection.index), .wrap = !isProduct}),
        Head(),
        Row{.gap = 10}(Stepper{.minus = {this, &MarketItem::Minus}, .plus = {this, &MarketItem::Plus}, .size = 68, .as = &_itemCountTxt,
                               .whole = &_stepper},
                       PushButton{.term = "Add", .press = {this, &MarketItem::Add}, .width = kFill, .height = kButtonHeight,
                                  .as = &_addBtn}));
}

Node MarketItem::Head()
{
    const ShopDataManager& economy = ShopDataManager::Get();
    if (_selection.orderType == OrderType::Product) return ProductHead(economy.GetItem(ItemType(_selection.index)));
    if (_selection.orderType == OrderType::CashCounter) return FixtureHead(nullptr, economy.GetCashCounter(_selection.index).xp);
    const Furniture& rack = economy.GetRack(_selection.index);
    return FixtureHead(KindBadge(rack.rackType), rack.xp);
}

Node MarketItem::ProductHead(const Item& item)
{
    // The level button starts hidden and without a caption; `UpdateItemUpgrade` decides whether it
    // appears and what it says.
    return Row{.height = kPicture, .gap = 14}(
        Overlay{.as = &_picture}(
            OnDisc(item.itemType, kPicture), KindBadge(item.rackType),
            At{kBottom, {0, -6}}(PushButton{.term = "", .press = {this, &MarketItem::UpgradeProduct}, .look = Surface::Chip,
                                            .role = TextRole::Small, .width = 116, .height = 44, .name = "ProductLevel", .shown = false,
                                            .as = &_itemUpgradeButton})),
        Column{.width = kFill}(
            Row{.gap = 10}(Label{.term = "", .role = TextRole::Price, .as = &_itemPriceText},
                           Label{.term = "", .role = TextRole::Label, .as = &_unitsText}),
            Label{.term = "", .role = TextRole::Small, .as = &_stockText}));
}

Node MarketItem::FixtureHead(Node badge, int xp)
{
    return Row{.gap = 14}(
        Overlay{.as = &_picture}(Icon{.icon = OrderIcon(_selection.orderType, _selection.index), .size = kPicture}, std::move(badge)),
        Column{.width = kFill}(Label{.term = "", .role = TextRole::Price, .as = &_itemPriceText},
                               Label{.term = fmt::format("<sprite index=\"4\"> +{}", xp), .role = TextRole::Label, .shown = xp > 0}));
}

void MarketItem::Refresh()
{
    const bool isGift = MarketTutorial::IsGift(_selection);
    const bool isMaxed = _selection.orderType == OrderType::CashCounter && !_cart->CanOrderCashCounter(_selection.index);
    // Runs even if the quantity stays the same, because `Select` also rewrites the price, which
    // may have changed since. A gift is held at one, and its stepper is locked below so that it
    // stays there.
    Select(isGift ? 1 : _selection.quantity);
    _stepper->SetInteractable(!isGift && !isMaxed);
    _addBtn->SetInteractable(!isMaxed);
    _addBtn->Caption()->SetTerm(isGift ? "FreeGift" : isMaxed ? "Maxed" : "Add");
    _addBtn->Caption()->SetShortForm(isGift || isMaxed ? "" : "🧺"); // for long words on a 4:3 screen
    // Null on racks and counters, whose head has no such button.
    if (_itemUpgradeButton) UpdateItemUpgrade();
}

// For product cards only: `_stockText` is unset on the others, and their index would pick some
// product's count.
void MarketItem::ShowStock(const StockCounts& stock)
{
    const int units = stock[size_t(_selection.index)];
    // An order on its way outranks the stock. With 3 units in the store and one order coming, the
    // text is `StockComing`, and its VALUE is still 3.
    const bool isComing = OrderSystem::Get().GetOrderCountOfType(_selection.index, OrderType::Product) > 0;
    _stockText->SetTerm(isComing ? "StockComing" : units > 0 ? "StockInStore" : "StockSoldOut");
    _stockText->SetParameter("VALUE", std::to_string(units));
    _stockText->SetTint(isComing ? Tint::Accent : units > 0 ? Tint::Default : Tint::Bad);
}

void MarketItem::UpdateItemUpgrade()
{
    _itemUpgradeButton->SetActive(ShowsProductLevels());
    if (!_itemUpgradeButton->IsActive()) return;
    const Item& item = ShopDataManager::Get().GetItem(ItemType(_selection.index));
    const bool isAtTop = item.ProductLevel() >= kTopProductLevel;
    // The next level is asked about only below the top one, where there still is one.
    const bool isReady = !isAtTop && ProductUpgradePanel::IsNextLevelUpgradeAvailable(item);
    Text& caption = *_itemUpgradeButton->Caption();
    caption.SetTerm(isAtTop ? "CardLevelTop" : isReady ? "CardLevelReady" : "CardLevel");
    caption.SetParameter("VALUE", std::to_string(item.ProductLevel()));
    caption.SetTint(isReady ? Tint::White : Tint::Ink);
    _itemUpgradeButton->SetLook(isReady ? Surface::ChipOn : Surface::Chip);
}

// Does nothing when the cart has no room for one more. At the line's own limit `Select` clamps the
// count back, so the press changes nothing.
void MarketItem::Plus() { if (_cart->HasRoomFor(1)) Select(_selection.quantity + 1); }

void MarketItem::Minus() { Select(_selection.quantity - 1); }

void MarketItem::Select(int count)
{
    // Clamped as an int before it is narrowed. Minus at 1 asks for 0 and gets 1, so a card can't
    // order nothing. `MostInALine` must be at least 1, since `std::clamp` needs its bounds in
    // order.
    _selection.quantity = uint8_t(std::clamp(count, 1, MostInALine(_selection)));
    _itemCountTxt->SetText(std::to_string(_selection.quantity));
    _itemPriceText->SetText(Money(PriceOf(_selection)));
    if (_selection.orderType != OrderType::Product) return;
    // Counts units, not boxes: 3 boxes of 12 show as ×36.
    _unitsText->SetText(fmt::format("×{}", _selection.quantity * ShopDataManager::Get().GetItem(ItemType(_selection.index)).unitCount));
}

void MarketItem::Add() { _cart->AddToCart(_selection, _picture->Centre()); }

void MarketItem::UpgradeProduct() { ShowPricePanel(ItemType(_selection.index)); }
}
