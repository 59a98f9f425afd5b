// Price tags.
#include "bench/shopkeeper/Chores.h"
#include "engine/core/Numbers.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/ItemType.h"
#include "game/ordering/PriceChangePanel.h"
#include "game/ordering/Pricing.h"
#include "game/play/UIManager.h"
#include "game/store/racks/PriceTag.h"
#include "game/store/racks/ProductShelf.h"
#include "game/store/racks/Rack.h"
#include "tests/store/Survey.h"

namespace Marrowby::Chores
{
namespace
{
// A share of the market price, added on top of it.
constexpr float kTopMarkup = 0.3f;
constexpr int kFirstProducts = 14; // too cheap to pay back their energy

float TopPrice(const Item& item)
{
    // Rounded to whole cents: a market price of 1.99 gives 2.587 and so 2.59. SetPrice compares
    // prices for equality and SlideTo looks for the written price, so both need exactly this
    // value.
    return float(Engine::RoundHalfToEven((item.MarketPrice() + item.MarketPrice() * kTopMarkup) * 100)) / 100;
}

/// Energy goes into the most profitable products; the more there is of it, the further down the list.
float WantedPrice(const Item& item, const Keeper& keeper)
{
    constexpr int kBestSellers = 8;
    if (keeper.habit.markup == Habit::Markup::Never) return item.MarketPrice();
    // Someone who always marks up may use all his energy for it; the others keep back what
    // IdleEnergy reserves.
    const int energy = keeper.habit.markup == Habit::Markup::Always ? Prefs::UserEnergy() : IdleEnergy(keeper);
    if (energy < UIManager::Get().EnergyCalculations(TopPrice(item), item.MarketPrice())) return item.MarketPrice();
    const std::vector<const Item*> items = Survey::Assortment();
    // The search goes by address, so the item has to be the very object that the assortment points
    // to. If it isn't found, its rank is past the end and the price stays at the market's.
    const auto rank = std::ranges::find(items, &item) - items.begin();
    // With 40 products and 10 energy, the first 18 are marked up. With 30 energy it would be 38,
    // but the last 14 are left out, so it ends at 26.
    const bool isWorthIt = rank < std::min<ptrdiff_t>(kBestSellers + energy, std::ssize(items) - kFirstProducts);
    return isWorthIt ? TopPrice(item) : item.MarketPrice();
}

// The key only moves the price up, so the target mustn't lie below what the panel shows. If the
// text doesn't turn up within 300 steps, about ten seconds, he stops where he is.
void SlideTo(Keeper& keeper, float price)
{
    constexpr double kKeyRepeats = 1 / 30.0; // seconds
    constexpr int kMostSteps = 300;
    const PriceChangePanel* panel = UIManager::Get().priceChangePanel.Get();
    for (int steps = 0; steps < kMostSteps && std::ranges::count(Engine::ShownTexts(panel), PriceText(price)) == 0; ++steps)
    {
        Engine::Input::Current().Press(Engine::Key::Right);
        keeper.world.Advance(kKeyRepeats);
    }
    Engine::Input::Current().Release(Engine::Key::Right);
    keeper.world.Advance(0.1);
}
}

bool SetPrice(Keeper& keeper)
{
    for (ProductShelf* shelf : Survey::Shelves())
    {
        if (!shelf->HaveItems() || !shelf->GetRack()->isAccessible) continue;
        const Item& item = ShopDataManager::Get().GetItem(shelf->itemType);
        // A product that is already marked up is left alone until the market price catches up:
        // sold at 2.60 it is skipped at a market price of 2.00, and looked at again once that
        // reaches 2.60.
        if (item.salePrice > item.MarketPrice()) continue;
        const float price = WantedPrice(item, keeper);
        // Without this he would open the panel on every visit just to confirm the same price.
        if (item.salePrice == price) continue;

        keeper.Face(*shelf->GetPriceTag(), *shelf);
        keeper.Press(Engine::Key::E);
        keeper.Await("the price panel", [] { return UIManager::Get().priceChangePanel->IsPanelActive(); });
        keeper.world.Advance(0.5);
        // The market price comes first, as the marked-up one lies above it. If the market price is
        // what he wants, the second call finds it on show and presses nothing.
        SlideTo(keeper, item.MarketPrice()); // the knob rests there
        SlideTo(keeper, price);
        keeper.Press(Engine::Key::Enter);
        // `item` is a reference, so the condition sees the new price as soon as it is set.
        keeper.Await(fmt::format("the price of {}", item.itemType), [&] { return item.salePrice == price; });
        keeper.world.Advance(0.5);
        return true;
    }
    return false;
}
}
