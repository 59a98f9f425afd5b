/*
 * Keeps the market's cards for products and furniture and decides which of them are visible. The
 * cards are built once, all hidden; ShowWhatIsForSale then activates those for sale, adds teasers
 * for what is still locked and refreshes what is shown. From there a change in the cart or the
 * passing of a second refreshes the active cards again without choosing them anew. The lists have
 * to be laid out before cards are added, and the filter by rack stays in force until another is
 * set.
 */
#include "game/computer/MarketCSVReader.h"
#include "game/computer/MarketItem.h"
#include "game/computer/MarketTeasers.h"
#include "game/computer/ShopMarketCart.h"
#include "game/economy/ShopDataManager.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/ordering/MarketTutorial.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kCardGap = 18;

void DiscardTeasers(std::vector<Ref<Widget>>& teasers)
{
    // The list is emptied first and can take new teasers at once. An entry may be null, as not
    // every teaser card has to exist. Hiding before destroying takes the card out of view whenever
    // its destruction happens.
    for (const Ref<Widget>& teaser : std::exchange(teasers, {}))
    {
        if (!teaser) continue;
        teaser->SetActive(false);
        teaser->Destroy();
    }
}
}

MarketCSVReader::MarketCSVReader(ShopMarketCart* cart) : _cart(cart) {}

Node MarketCSVReader::ProductList() { return ScrollGrid{.gap = kCardGap, .as = &_products.grid, .view = &_products.view}; }
Node MarketCSVReader::FurnitureList() { return ScrollGrid{.gap = kCardGap, .as = &_furniture.grid, .view = &_furniture.view}; }

void MarketCSVReader::Awake() { _cart->onChanged.Add(this, &MarketCSVReader::RefreshShownCards); }
void MarketCSVReader::OnEnable() { StartRoutine(FollowTheStore()); }

/// Customers buy and boxes arrive while the player looks at the cards.
Routine MarketCSVReader::FollowTheStore()
{
    while (true)
    {
        co_await Seconds(1);
        RefreshShownCards();
    }
}

// Building

Ref<MarketItem> MarketCSVReader::AddCard(List& list, OrderType orderType, int index)
{
    Node card = Made<MarketItem>(_cart.Get(), orderType, index);
    card->SetWidth(MarketItem::kWidth);
    card->Size(); // lays it out: shaping all names when the market first opens would take most of a frame
    // Whether a card is for sale is decided later, by ShowProducts or ShowFurniture.
    card->SetActive(false);
    return list.grid->Put(std::move(card))->Get<MarketItem>();
}

void MarketCSVReader::AddInCanvas()
{
    // A second call does nothing, so the cards are never doubled.
    if (!_products.cards.empty()) return;
    std::vector<std::pair<int, ItemType>> order; // by licence, so the season's come first
    for (const Item& item : ShopDataManager::Get().Items()) order.emplace_back(item.License(), item.itemType);
    // Pairs compare the licence first and then the item type, which gives products of one licence
    // a fixed order.
    std::ranges::sort(order);
    for (const auto& [licence, type] : order) _products.cards.push_back(AddCard(_products, OrderType::Product, int(type)));
}

void MarketCSVReader::UpdateNewSeasonItemsDataInCanvas()
{
    if (_products.cards.empty()) return;
    // Relies on the sorting in AddInCanvas: the season's items hold the first kSeasonItems places.
    for (size_t place = 0; place < ItemSO::kSeasonItems; ++place)
    {
        Ref<MarketItem>& card = _products.cards[place];
        // Read before the card is destroyed, because the new card is made for the same product.
        const int product = card->Selection().index;
        card->Owner()->SetActive(false);
        card->Owner()->Destroy();
        card = AddCard(_products, OrderType::Product, product);
        // The new card entered through the grid's Put, so it has to be moved to the place of the
        // old one.
        card->Owner()->SetSiblingIndex(int(place));
    }
    // The new cards are inactive. If the market is out of view they stay so until
    // ShowWhatIsForSale is next called.
    if (Owner()->IsActiveInHierarchy()) ShowWhatIsForSale();
}

void MarketCSVReader::AddFurnitureInCanvas()
{
    if (!_furniture.cards.empty()) return;
    const ShopData& shop = ShopDataManager::Get().mainShopDataSo.shop;
    // Nameless entries get no card, but the index given to a card is still the position in
    // `furnitures`, not among the cards.
    for (size_t i = 0; i < shop.furnitures.size(); ++i)
        if (!shop.furnitures[i].name.empty()) _furniture.cards.push_back(AddCard(_furniture, OrderType::Furniture, int(i)));

    Log::Info("Adding CashCounter Cards in Furniture tab");
    for (const CashCounterData& counter : shop.cashCounters)
    {
        if (counter.cashCounterType == CashCounterType::Fixed || counter.name.empty()) continue;
        _furniture.cards.push_back(AddCard(_furniture, OrderType::CashCounter, int(counter.cashCounterType)));
    }
}

// Showing

void MarketCSVReader::ShowWhatIsForSale()
{
    // Refreshing comes last because it skips inactive cards.
    ShowProducts();
    ShowFurniture();
    RefreshShownCards();
}

void MarketCSVReader::FilterProduct(std::optional<RackType> rackType)
{
    // An empty filter lets every rack type pass. It is stored, so later calls of ShowProducts keep
    // to it.
    _filter = rackType;
    ShowProducts();
    RefreshShownCards();
    _products.view->SetDistance(0);
}

void MarketCSVReader::Reveal(const OrderItem& product)
{
    MarketItem* card = CardOf(_products, product);
    // Nothing happens if the product has no card, is already shown or isn't for sale, or if the
    // list is out of view. The filter isn't asked, so a card it had hidden can appear here until
    // ShowProducts runs again.
    if (!card || card->Owner()->IsActive() || !_products.grid->IsActiveInHierarchy() || !IsForSale(product)) return;
    card->Owner()->SetActive(true);
    RefreshShownCards();
}

void MarketCSVReader::ShowProducts()
{
    for (const Ref<MarketItem>& card : _products.cards)
    {
        const OrderItem& product = card->Selection();
        const bool passes = !_filter || ShopDataManager::Get().GetItemRackType(ItemType(product.index)) == *_filter;
        card->Owner()->SetActive(passes && IsForSale(product));
    }
    DiscardTeasers(_products.teasers);
    // The licence teaser follows the filter, while the season's card appears only when there is no
    // filter, and then in first place.
    _products.teasers.emplace_back(_products.grid->Put(NextLicenceCard(_filter)));
    if (Widget* season = _filter ? nullptr : _products.grid->Put(SeasonCard()))
    {
        season->SetSiblingIndex(0);
        _products.teasers.emplace_back(season);
    }
}

void MarketCSVReader::ShowFurniture()
{
    DiscardTeasers(_furniture.teasers);
    std::vector<MarketLock> teased;
    for (const Ref<MarketItem>& card : _furniture.cards)
    {
        const OrderItem& fixture = card->Selection();
        card->Owner()->SetActive(IsForSale(fixture));
        const std::optional<MarketLock> lock = IsOffered(fixture) ? MissingFor(fixture) : std::nullopt;
        // Each distinct lock is teased once: if three fixtures wait for the same thing, only the
        // first of them gets a locked card.
        if (!lock || std::ranges::count(teased, *lock) > 0) continue;
        teased.push_back(*lock);
        _furniture.teasers.emplace_back(_furniture.grid->Put(LockedFixtureCard(fixture, *lock)));
    }
}

void MarketCSVReader::RefreshShownCards()
{
    // Counted once and shared by all cards, not counted again for each.
    const StockCounts stock = CountStock();
    for (const Ref<MarketItem>& card : _products.cards)
    {
        if (!card->Owner()->IsActive()) continue;
        card->Refresh();
        card->ShowStock(stock);
    }
    UpdateShopRackContainer();
}

void MarketCSVReader::UpdateShopRackContainer()
{
    // Covers the furniture cards alone, without the product cards or a stock count.
    for (const Ref<MarketItem>& card : _furniture.cards)
        if (card->Owner()->IsActive()) card->Refresh();
}

MarketItem* MarketCSVReader::CardOf(const List& list, const OrderItem& goods)
{
    const auto found = std::ranges::find_if(list.cards, [&](const Ref<MarketItem>& card) { return IsSameGoods(card->Selection(), goods); });
    return found == list.cards.end() ? nullptr : found->Get();
}

void MarketCSVReader::RefreshItemUpgrades(ItemType itemType)
{
    // Unlike the periodic refresh, this also updates a card that is hidden at the moment.
    if (MarketItem* card = CardOf(_products, {.index = int(itemType), .quantity = 1, .orderType = OrderType::Product})) card->Refresh();
}

void MarketCSVReader::SetFurnitureCardForTutorial(bool enable)
{
    TutorialOverlay& overlay = AlertSystem::Get().tutorialOverlay;
    // Scrolling is locked during the step so that the highlighted card can't be moved from under
    // the spotlight.
    _furniture.view->SetScrolling(!enable);
    if (!enable) return overlay.Hide();
    MarketItem* card = CardOf(_furniture, MarketTutorial::kGift);
    card->Refresh();
    // The card is scrolled into view before it is highlighted, as the list can't be scrolled by
    // hand now.
    _furniture.view->Show(WidgetOf(card));
    overlay.Highlight(WidgetOf(card), AlertSubStepName::Select_Furniture1, false, 0.3f);
}
}
