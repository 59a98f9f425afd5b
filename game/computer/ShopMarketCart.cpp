/*
 * Keeps the lines of an order, shows them with their total, and turns them into a paid delivery.
 * _ordersInCart and _views are parallel: the line and its view share an index, and only
 * SetQuantity and RemoveItemFromCart add or remove them, always as a pair. Neither refreshes the
 * screen, so each edit ends in Changed, which redraws the lines, then the totals, and then tells
 * the listeners. Buying runs from BuyClicked through Pay, which needs the lines and the discount
 * as they were shown, and the cart is emptied last.
 */
#include "game/computer/ShopMarketCart.h"
#include "engine/core/Numbers.h"
#include "engine/tween/Tween.h"
#include "game/computer/MarketCSVReader.h"
#include "game/computer/MarketCartItem.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/prefs/StorePrefs.h"
#include "game/foundation/types/ABTestData.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/foundation/types/TaskReports.h"
#include "game/kit/PriceCheck.h"
#include "game/kit/SoundManager.h"
#include "game/kit/Toasts.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/ordering/CartDiscount.h"
#include "game/ordering/CartDiscountVoucher.h"
#include "game/ordering/DeliveryRules.h"
#include "game/ordering/MarketGoods.h"
#include "game/ordering/MarketTutorial.h"
#include "game/ordering/NotEnoughCashPanel.h"
#include "game/ordering/OrderSystem.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
void CountOrdered(DayBasedStatsType day, LevelBasedStatsType level, int amount)
{
    Prefs::AddDayBaseStatsInt(day, amount);
    Prefs::AddLevelBaseStatsInt(level, amount);
}

// The sum paid for the whole line is booked as a non-product purchase, whether it is furniture or
// a counter; the count that follows depends on which it is.
void BookFixtures(const OrderItem& line, float paid)
{
    Prefs::AddNonProductPurchased(paid);
    if (line.orderType == OrderType::Furniture)
        return CountOrdered(DayBasedStatsType::FurniturePurchased, LevelBasedStatsType::FurniturePurchased, line.quantity);

    // This sum is refunded when second tills are withdrawn; self checkouts stay.
    if (CashCounterType(line.index) == CashCounterType::Moveable)
    {
        // Added to the earlier sum, so that several orders are refunded together.
        Prefs::SetSecondCashCounterCost(Prefs::SecondCashCounterCost() + paid);
        TaskReports::CompleteTask(KeyTaskType::SubMechanic, KeyTaskId::SecondCashCounter);
    }
    CountOrdered(DayBasedStatsType::SecondCashCounterPurchased, LevelBasedStatsType::SecondCashCounterPurchased, 1);
}

/// After a discount, rounded to the cent, so that the lines add up to the total that is shown and paid.
float ChargeFor(const OrderItem& line) { return RoundOff(PriceOf(line) * CartDiscount::Get().Factor(), 2); }
}

Node ShopMarketCart::Layout()
{
    // The component is fetched while the node is still held here, because the node is moved into
    // the column below.
    Node voucher = Made<CartDiscountVoucher>();
    _voucher = voucher->Get<CartDiscountVoucher>();
    return Column{.look = Surface::Inset, .width = 448, .height = kFill, .gap = 10, .padX = 18, .padY = 16, .align = Align::Stretch}(
        Row{.height = 66, .gap = 10}(
            Icon{.icon = "🛒", .size = 46}, Label{.term = "Cart", .role = TextRole::Heading}, Column{.width = kFill},
            Label{.term = "", .role = TextRole::Label, .as = &_cartCount},
            PushButton{.term = "", .press = {this, &ShopMarketCart::ClearClicked}, .look = Surface::Chip, .icon = "🗑️",
                       .width = 70, .height = 66, .name = "Clear", .as = &_clearButton}),
        ScrollColumn{.gap = 8, .as = &_cartItemsContainer, .view = &_scroll}(Column{.gap = 14, .padY = 90, .as = &_emptyNote}(
            Icon{.icon = "", .size = 120, .as = &_emptyPicture},
            Label{.term = "", .role = TextRole::Label, .wrap = true, .as = &_emptyText})),
        std::move(voucher),
        Column{.padX = 6, .align = Align::Stretch}(
            Row{.height = 40, .as = &_waiting}(Label{.term = "ArrivesIn", .role = TextRole::Label}, Column{.width = kFill},
                                               Label{.term = "", .as = &_waitingText}),
            Row{.height = 54, .gap = 14}(Label{.term = "CartTotal"}, Column{.width = kFill},
                                         Label{.term = "", .role = TextRole::Label, .as = &_fullPriceText},
                                         Label{.term = "", .role = TextRole::Heading, .tint = Tint::Good, .as = &_cartTotalPriceText})),
        // Never disabled: a press says what is missing.
        PushButton{.term = "BuyNow", .press = {this, &ShopMarketCart::BuyClicked}, .icon = "🚚", .height = 108, .as = &_cartBuyBtn});
}

void ShopMarketCart::Awake()
{
    // A discount changes the sums but not the lines, so the totals are enough and onChanged stays
    // silent.
    CartDiscount::Get().onChanged.Add(this, &ShopMarketCart::ShowTotals);
}

void ShopMarketCart::OnEnable() { StartRoutine(FollowTheQueue()); }

// The waiting time and the player's cash can change without a touch on the cart, so the totals are
// shown anew each second. The loop has no end of its own.
Routine ShopMarketCart::FollowTheQueue()
{
    while (true)
    {
        co_await Seconds(1);
        ShowTotals();
    }
}

void ShopMarketCart::InitializeCartProducts()
{
    _hasJustOrdered = false;
    // From the last line to the first: a line set to 0 is erased, which moves only the lines
    // behind it, and those have been dealt with.
    for (size_t place = _ordersInCart.size(); place-- > 0;)
    {
        const OrderItem line = _ordersInCart[place];
        // Goods still for sale are set to their own quantity, which applies the limit again. If a
        // line holds 2 counters and only 1 more is allowed by now, it shrinks to 1.
        SetQuantity(line, IsForSale(line) ? line.quantity : 0);
    }
    Changed();
}

// The lines

size_t ShopMarketCart::PlaceOf(const OrderItem& goods) const
{
    return size_t(std::ranges::find_if(_ordersInCart, std::bind_front(IsSameGoods, goods)) - _ordersInCart.begin());
}

int ShopMarketCart::GetCartCount() const
{
    int boxes = 0;
    for (const OrderItem& line : _ordersInCart) boxes += line.quantity;
    return boxes;
}

// Counts the boxes of all lines together. With a limit of 10 and 8 boxes in the cart, 2 more fit
// and 3 don't. Without a limit there is always room. The toast makes this unfit for a silent
// check.
bool ShopMarketCart::HasRoomFor(int boxes) const
{
    const std::optional<int> limit = CartDiscount::Get().CartLimit();
    if (!limit || GetCartCount() + boxes <= *limit) return true;
    Toasts::SetToastParameter("VALUE", std::to_string(*limit));
    Toasts::ShowToast(LocalizationType::CartLimitReached, false);
    return false;
}

int ShopMarketCart::CurrentCashCounterCount(int index) const
{
    const CashCounterType type = ShopDataManager::Get().GetCashCounterType(index);
    return ShopAssetManager::Get().GetCashCounterCountOfType(type) + BoxDataManager::Get().GetCashCounterCount(type) +
           OrderSystem::Get().GetOrderCountOfType(index, OrderType::CashCounter);
}

// The most that the line itself may hold, not what can be added to it: the counters in the cart
// aren't subtracted. With a limit of 3, one counter placed and one on its way, the line may hold
// 1. The result can be 0 or negative once the limit is reached, so callers must allow for that.
int ShopMarketCart::MostThatFit(const OrderItem& goods) const
{
    if (goods.orderType != OrderType::CashCounter) return MostInALine(goods);
    return std::min(MostInALine(goods), ShopDataManager::Get().GetCashCounterMaxLimit(goods.index) - CurrentCashCounterCount(goods.index));
}

bool ShopMarketCart::CanOrderCashCounter(int index) const
{
    const OrderItem counter{.index = index, .quantity = 1, .orderType = OrderType::CashCounter};
    // When 1 fits, an empty cart gives 0 < 1 and allows it; with that counter in the cart, 1 < 1
    // refuses another.
    return QuantityOf(counter) < MostThatFit(counter);
}

int ShopMarketCart::QuantityOf(const OrderItem& goods) const
{
    const size_t place = PlaceOf(goods);
    return place < _ordersInCart.size() ? _ordersInCart[place].quantity : 0;
}

// Makes, changes or removes the line for these goods, whichever the clamped quantity calls for.
// Asking for too many isn't an error; the line just stops at its limit. Call Changed afterwards.
void ShopMarketCart::SetQuantity(OrderItem goods, int quantity)
{
    // The lower bound is applied last, because MostThatFit may be negative. Without it, -1 would
    // become 255 in the narrow type.
    goods.quantity = uint8_t(std::max(std::min(quantity, MostThatFit(goods)), 0));
    const size_t place = PlaceOf(goods);
    const bool isListed = place < _ordersInCart.size();
    if (goods.quantity == 0)
    {
        if (isListed) RemoveItemFromCart(place);
    }
    else if (isListed) _ordersInCart[place] = goods;
    else
    {
        // The line and its view are appended together, which keeps their indexes equal.
        _ordersInCart.push_back(goods);
        _views.emplace_back(_cartItemsContainer->Put(Made<MarketCartItem>(this, goods))->Get<MarketCartItem>());
    }
}

void ShopMarketCart::RemoveItemFromCart(size_t place)
{
    // The view is dealt with before the erase; afterwards this index would mean the next line, or
    // none at all.
    _views[place]->Owner()->SetActive(false);
    _views[place]->Owner()->Destroy();
    _views.erase(_views.begin() + std::ptrdiff_t(place));
    _ordersInCart.erase(_ordersInCart.begin() + std::ptrdiff_t(place));
}

// The quantity in `line` is added to what the cart has and must be at least 1, since the view that
// is looked up below exists only if the line does.
void ShopMarketCart::AddToCart(OrderItem line, const glm::vec2& from)
{
    const bool isGift = MarketTutorial::IsGift(line);
    // The gift gets an empty cart, and it is emptied before the checks, so that other goods can't
    // use up its room.
    if (isGift) ClearClicked();
    // The line's own limit comes first, so goods that can't be ordered at all don't raise the
    // toast about a full cart.
    if (MostThatFit(line) <= 0 || !HasRoomFor(line.quantity)) return;
    SetQuantity(line, QuantityOf(line) + line.quantity);
    _hasJustOrdered = false;
    Changed();

    // Looked up only now, as the line may have been created a moment ago.
    MarketCartItem& view = *_views[PlaceOf(line)];
    _scroll->Show(WidgetOf(&view));
    view.Receive(from);
    if (isGift) _cards->SetFurnitureCardForTutorial(false);
    MarketTutorial::Added(line);
    if (isGift) AlertSystem::Get().tutorialOverlay.Highlight(_cartBuyBtn.Get(), AlertSubStepName::CartBuyBtn, true, 0.3f);
}

void ShopMarketCart::PlusItem(OrderItem goods)
{
    // This covers the limit of the whole cart; SetQuantity quietly covers that of the line.
    if (!HasRoomFor(1)) return;
    SetQuantity(goods, QuantityOf(goods) + 1);
    Changed();
}

void ShopMarketCart::MinusItem(OrderItem goods)
{
    // From 1 this asks for 0, which removes the line; for goods that aren't listed it asks for -1,
    // which is clamped to 0 and does nothing.
    SetQuantity(goods, QuantityOf(goods) - 1);
    Changed();
}

void ShopMarketCart::ClearClicked()
{
    while (!_ordersInCart.empty()) RemoveItemFromCart(_ordersInCart.size() - 1);
    Changed();
}

// Paying

float ShopMarketCart::CalculateTotalCartAmount() const
{
    float total = 0;
    for (const OrderItem& line : _ordersInCart) total += PriceOf(line);
    return total;
}

// Adds up rounded lines instead of rounding the sum. At a factor of 0.9, two lines of 1.23 cost
// 1.11 each and 2.22 together, while 2.46 rounded once would give 2.21. Pay deducts the same
// rounded amounts.
float ShopMarketCart::AmountToPay() const
{
    float total = 0;
    for (const OrderItem& line : _ordersInCart) total += ChargeFor(line);
    return total;
}

bool ShopMarketCart::IsTooDear() const { return !Purse::CanAfford(AmountToPay()); }

// The panel is given only the shortfall: with 30 in cash and 50 to pay, it is 20.
bool ShopMarketCart::CanPay(float amount) const
{
    if (Purse::HasEnoughCash(amount, true)) return true;
    // Players in that test are only offered missing energy.
    if (_notEnoughCashPanel && !ABTestData::GetABTestBoolValue(ABTestType::OutOfResourcePanel))
        _notEnoughCashPanel->ShowPanel(amount - Prefs::UserCash());
    return false;
}

void ShopMarketCart::BuyClicked()
{
    if (_ordersInCart.empty()) return Toasts::ShowToast(LocalizationType::EmptyCart, false);
    if (!CanPay(AmountToPay())) return;

    // Everything that reads the lines comes before ClearClicked, and Pay comes before the voucher
    // is used, because its charges depend on the discount's factor.
    Pay();
    MarketTutorial::Bought(_ordersInCart);
    OrderSystem::Get().OrderItems(_ordersInCart);
    SoundManager::Get().PlaySound(SoundType::Order_Placed, hapticForce::Light);
    CartDiscount::Get().Use();
    // Set before the cart is cleared, since clearing calls ShowTotals, which chooses the picture
    // and text of the empty cart by it.
    _hasJustOrdered = true;
    ClearClicked();

    Tween::StopAll(_emptyPicture.Get()); // the van drives in
    // The picture jumps 300 to the side and returns to its place in half a second; an earlier run
    // was stopped so that the two don't pull at it together.
    _emptyPicture->SetOffset({300, 0});
    Tween::Offset(_emptyPicture.Get(), {0, 0}, 0.5f, {.ease = Ease::OutBack});
}

// Expects that CanPay has agreed to the same amount. Cash is taken line by line, but the products
// are booked as one sum and the order counts once, however many lines it has.
void ShopMarketCart::Pay()
{
    const float paid = AmountToPay();
    float forProducts = 0;
    for (const OrderItem& line : _ordersInCart)
    {
        const float charge = ChargeFor(line);
        Purse::DeductCash(charge, CashSinkType::Stock, false);
        if (line.orderType == OrderType::Product) forProducts += charge;
        else BookFixtures(line, charge);
    }
    Prefs::AddProductPurchased(forProducts);
    CountOrdered(DayBasedStatsType::CashSpentPurchasingProducts, LevelBasedStatsType::CashSpentPurchasingProducts, Truncate(forProducts));

    CountOrdered(DayBasedStatsType::OrdersPlaced, LevelBasedStatsType::OrdersPlaced, 1);
    Prefs::AddDayBaseStatsFloat(DayBasedStatsType::TotalOrderValue, paid);
    Prefs::AddLevelBaseStatsFloat(LevelBasedStatsType::TotalOrderValue, paid);
    // Raised once, after all deductions, with the whole payment as a negative amount.
    Purse::onPaidBefore.Raise(-paid);
}

// Showing

void ShopMarketCart::Changed()
{
    // Relies on views and lines having the same length and order.
    for (size_t place = 0; place < _views.size(); ++place) _views[place]->Show(_ordersInCart[place]);
    ShowTotals();
    onChanged.Raise();
}

// Only reads the cart, so the discount's event and the routine may call it at any time.
void ShopMarketCart::ShowTotals()
{
    const bool hasGoods = !_ordersInCart.empty();
    _emptyNote->SetActive(!hasGoods);
    _emptyPicture->SetPicture(_hasJustOrdered ? "🚚" : "📦");
    _emptyText->SetTerm(_hasJustOrdered ? "CartOrdered" : "CartHint");
    _clearButton->SetInteractable(hasGoods);
    _voucher->SetDiscountUI(hasGoods);

    const CartDiscount& voucher = CartDiscount::Get();
    const std::optional<int> limit = voucher.CartLimit();
    // The count has at least two digits: 3 boxes of 20 read 03/20. Without a limit the text is
    // blank.
    _cartCount->SetText(limit ? fmt::format("{:02}/{}", GetCartCount(), *limit) : "");

    const float total = CalculateTotalCartAmount(), toPay = AmountToPay();
    // The full price is struck out beside the total only when the player really pays less than
    // that.
    _fullPriceText->SetText(toPay < total ? fmt::format("<s>{}</s>", Money(total)) : "");
    _cartTotalPriceText->SetText(Money(toPay));
    const bool isTooDear = IsTooDear();
    _cartTotalPriceText->SetTint(isTooDear ? Tint::Bad : Tint::Good);
    PriceCheck::Set(*_cartBuyBtn, {.cash = toPay});

    _waiting->SetActive(hasGoods);
    _waitingText->SetText(MinutesAndSeconds(OrderSystem::Get().WaitingTimeFor(_ordersInCart)));
    // The tutorial's hand first empties a cart that costs too much.
    AlertSystem::Get().ChangeAlertSubStepReference(AlertSubStepName::CartBuyBtn, (isTooDear ? _clearButton : _cartBuyBtn).Get());
}

void ShopMarketCart::RefreshItemUpgrades(ItemType itemType) { _cards->RefreshItemUpgrades(itemType); }
}
