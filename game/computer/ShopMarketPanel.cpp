/*
 * Builds the market tab, with its two headers, the filter for products and the cart beside them,
 * and keeps the filter row in step with what is chosen. The cards and the cart do their own work;
 * this panel decides when they are refreshed. Each visit first applies the terms of the second
 * till, then lets the cart check its lines and the cards show what is for sale. ShowFilter draws
 * the filter from _currentFilterIndex, _isFilterOpen and the selected header, so it is called
 * after any of them changes.
 */
#include "game/computer/ShopMarketPanel.h"
#include "engine/tween/Tween.h"
#include "game/computer/MarketCSVReader.h"
#include "game/computer/ShopExperienceManager.h"
#include "game/computer/ShopMarketCart.h"
#include "game/customers/counters/NewCashCounterExperience.h"
#include "game/economy/Season.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/types/AlertName.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/models/goods/Category.h"
#include "game/ordering/MarketTutorial.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr int kProductsHeader = 0;
// The position in this list is the filter's index everywhere: in _productFilters, in
// _currentFilterIndex and in the two functions below. The entry without a rack comes first and
// means all products.
constexpr std::optional<RackType> kMarketFilters[] = {std::nullopt,     RackType::VegetableRack, RackType::DryRack,
                                                      RackType::Fridge, RackType::Freezer,       RackType::Deli};
constexpr float kFilterUnfolds = 0.2f; // seconds

std::string FilterTerm(size_t index) { return kMarketFilters[index] ? fmt::format("Filter{}", *kMarketFilters[index]) : "FilterAll"; }
const char* FilterIcon(size_t index) { return kMarketFilters[index] ? CategoryOf(*kMarketFilters[index]).emoji : "🧺"; }

/// Its price and limit come from the remote record.
void ApplySecondTillTerms()
{
    const NewCashCounterExperience* tills = SecondTillRules();
    // Without these rules, the catalogue's own price and limit stay in force.
    if (!tills) return;
    ShopDataManager& economy = ShopDataManager::Get();
    // A copy is changed and handed back, so the till's other values are kept.
    CashCounterData till = economy.GetCashCounter(CashCounterType::Moveable);
    till.maxLimit = tills->GetMaxSecondCashCounterOrderLimit();
    till.unitPrice = tills->GetSecondCashCounterPurchaseCost();
    Log::Info("Cash Counter: Max OrderLimit {0}", till.maxLimit);
    economy.SetCashCounterData(int(CashCounterType::Moveable), till);
}
}

Node ShopMarketPanel::Layout()
{
    // The cart comes first because the cards are constructed with it, and the cards must exist
    // before their lists are placed below.
    Node cart = Made<ShopMarketCart>();
    _cart = cart->Get<ShopMarketCart>();
    _cards = Owner()->Add<MarketCSVReader>(_cart.Get());

    Node filterButton = PushButton{.term = FilterTerm(0), .press = {this, &ShopMarketPanel::ToggleFilter}, .look = Surface::Chip,
                                   .role = TextRole::Chip, .icon = FilterIcon(0), .width = 222, .height = 88, .name = "Filter",
                                   .as = &_filterButton};
    filterButton->Put(Icon{.icon = "down", .size = 30});
    Node filters = Row{.gap = 10, .shown = false, .as = &_productFilterPanel};
    // Made in the order of kMarketFilters, so that ShowFilter can match the buttons by index.
    for (size_t i = 0; i < std::size(kMarketFilters); ++i) filters->Put(FilterButton(i));
    // Scaling happens around the top edge, so the row unfolds downwards.
    filters->SetPivot(kTop);

    return Row{.width = kFill, .height = kFill, .gap = 24, .align = Align::Stretch}(
        Column{.width = kFill, .gap = 18, .align = Align::Stretch}(
            Row{}(Tabs{}(Header("MarketProducts", "", AlertSubStepName::Market_Tab1),
                         Header("MarketFurniture", "", AlertSubStepName::Market_Tab2)),
                  Column{.width = kFill}, std::move(filterButton)),
            std::move(filters), UnderHeader(_cards->ProductList()), UnderHeader(_cards->FurnitureList())),
        std::move(cart));
}

Node ShopMarketPanel::FilterButton(size_t index)
{
    // The new element's address holds only until the next emplace_back, which may move the vector,
    // so it mustn't be kept beyond this button.
    Node button = PushButton{.term = FilterTerm(index), .press = {this, &ShopMarketPanel::ChangeFilter, index}, .look = Surface::Chip,
                             .role = TextRole::Small, .icon = FilterIcon(index), .width = kFill, .height = 112,
                             .as = &_productFilters.emplace_back()};
    Arrangement stacked = button->GetArrangement(); // the name below the icon: all six fit on the narrowest screen
    stacked.flow = Flow::Column;
    stacked.gap = 0;
    button->SetArrangement(stacked);
    return button;
}

void ShopMarketPanel::OpenShopPanel(bool skipAnimation)
{
    // Before the cart is checked, because the till's limit decides how many counters a line may
    // keep.
    ApplySecondTillTerms();
    // Only the row is folded; the chosen filter stays from the last visit.
    _isFilterOpen = false;
    ShowFilter();
    _cart->InitializeCartProducts();
    _cards->ShowWhatIsForSale();
    ShopSubHeaderSelection::OpenShopPanel(skipAnimation);
}

void ShopMarketPanel::OpenHeader(int index)
{
    // First, since ShowFilter asks which header is selected and shows the filter button only for
    // products.
    ShopSubHeaderSelection::OpenHeader(index);
    _isFilterOpen = false;
    ShowFilter();
    if (index == kProductsHeader) return MarketTutorial::ProductsShown();
    MarketTutorial::FurnitureShown();
    if (MarketTutorial::IsGift(MarketTutorial::kGift)) _cards->SetFurnitureCardForTutorial(true);
}

// While a delivery waits, leaving this tab on the computer with tiles ends the whole visit instead
// of going back to the tiles. In all other cases the tab closes as usual.
void ShopMarketPanel::CloseShopSubPanel()
{
    const bool awaitsDelivery = AlertSystem::Get().IsActiveAndNotCompleted(AlertName::DeliveryWaiting);
    if (awaitsDelivery && ShopExperienceManager::OfScene().shopExperienceType == ShopExperienceType::MainMenu)
        ShopExperienceManager::OfScene().GetShopExperience().CloseShopPanel(false);
    else ShopSubHeaderSelection::CloseShopSubPanel();
}

// The filter

/// The row unfolds and the list gives way, so that nothing is covered.
void ShopMarketPanel::ToggleFilter()
{
    _isFilterOpen = !_isFilterOpen;
    Widget* row = _productFilterPanel.Get();
    Tween::StopAll(row);
    // A hidden row starts flat. One that is still moving keeps its present height, so a quick
    // second press turns it round without a jump.
    if (!row->IsActive()) row->SetLocalScale({1, 0, 1});
    row->SetActive(true);
    // The row stays active while it folds; ShowFilter hides it at the end, by the value that
    // _isFilterOpen has then.
    Tween::Scale(row, Axis::Y, _isFilterOpen ? 1 : 0, kFilterUnfolds).Then(this, &ShopMarketPanel::ShowFilter);
}

void ShopMarketPanel::ChangeFilter(size_t index)
{
    // Set before ShowFilter, which marks the chosen button by it. The row stays unfolded, so
    // another filter can be tried at once.
    _currentFilterIndex = index;
    ShowFilter();
    _cards->FilterProduct(kMarketFilters[index]);
}

void ShopMarketPanel::ShowFilter()
{
    const auto mark = [](Button& button, bool isChosen) {
        button.SetLook(isChosen ? Surface::ChipOn : Surface::Chip);
        button.Caption()->SetTint(isChosen ? Tint::White : Tint::Ink); };
    for (size_t i = 0; i < _productFilters.size(); ++i) mark(*_productFilters[i], i == _currentFilterIndex);
    _productFilterPanel->SetActive(_isFilterOpen);

    mark(*_filterButton, kMarketFilters[_currentFilterIndex].has_value()); // the filter is kept, so the next visit must show it
    _filterButton->SetActive(SelectedIndex() == kProductsHeader);
    _filterButton->Caption()->SetTerm(FilterTerm(_currentFilterIndex));
    _filterButton->Icon()->SetPicture(FilterIcon(_currentFilterIndex));
}

void ShopMarketPanel::MakeCards()
{
    _cards->AddInCanvas();
    _cards->AddFurnitureInCanvas();
}

// Seasons

void ShopMarketPanel::SetSeasonProductHandler(SeasonNameType seasonName) { ShopDataManager::Get().TakeSeasonProducts(seasonName); }
void ShopMarketPanel::ShowSeasonProducts() { _cards->UpdateNewSeasonItemsDataInCanvas(); }

// Only the start of a season acts here. The cards aren't touched; ShowSeasonProducts does that.
void ShopMarketPanel::OnSeasonStatusChanged(bool status)
{
    if (status) SetSeasonProductHandler(Season::currentSeasonPassName);
}
}
