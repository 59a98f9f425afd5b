// What energy and advertisements turn into, for a player who takes whatever pays.
#include "bench/shopkeeper/Chores.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/ItemType.h"
#include "game/play/UIManager.h"
#include "game/rewards/presents/OutOffResourceHandler.h"
#include "game/rewards/presents/PresentRules.h"
#include "game/store/ShopManager.h"
#include "game/store/racks/AutoRefillPanelHandler.h"
#include "game/store/racks/PriceTag.h"
#include "game/store/racks/ProductShelf.h"
#include "game/store/racks/Rack.h"
#include "tests/store/Survey.h"

namespace Marrowby::Chores
{
namespace
{
constexpr int kRates[] = {10, 25, 50, 100}; // energy that the shop takes for cash
constexpr int kRefills[] = {1, 3, 5};       // of the packs

/// The index of the highest price that this much energy covers; -1 without one.
int LastWithin(std::span<const int> prices, int energy) { return int(std::ranges::upper_bound(prices, energy) - prices.begin()) - 1; }

/// Asks for more energy than he has, and is offered some for an advertisement until it suffices.
void WatchForEnergy(Keeper& keeper)
{
    constexpr int kMostAds = 10; // per visit
    if (!keeper.AsksForAds() || Prefs::UserEnergy() >= kRates[3]) return;
    Engine::Tap("Exchange", 3);
    keeper.world.Advance(1);
    const std::string offer = fmt::format("+{}", PresentRules::Get().freeEnergy);
    for (int ads = 0; ads < kMostAds && keeper.TryAd(offer); ++ads) {}
    if (ShopManager::Get().outOfEnergyPanel->IsPanelActive()) keeper.Tap("NoThanks", ShopManager::Get().outOfEnergyPanel.Get());
    keeper.world.Advance(0.5);
}
}

bool SellEnergy(Keeper& keeper)
{
    if (!keeper.habit.trades || !Keeper::MayShop() || (IdleEnergy(keeper) < kRates[0] && !keeper.AsksForAds())) return false;
    keeper.OpenComputer(ShopPanelType::Shop);
    WatchForEnergy(keeper);
    for (int rate = 0; (rate = LastWithin(kRates, IdleEnergy(keeper))) >= 0;)
    {
        keeper.world.Advance(keeper.habit.hesitation);
        Engine::Tap("Exchange", rate);
        keeper.world.Frame();
    }
    keeper.CloseComputer();
    return true;
}

/// Where that saves more than its energy would bring in cash. He sees the price only when he asks for it.
bool BuyRefill(Keeper& keeper)
{
    if (!keeper.habit.trades || !Keeper::MayShop() || IdleEnergy(keeper) < 1) return false;
    const AutoRefillPanelHandler& panel = *UIManager::Get().autoRefillPanelHandler;
    for (ProductShelf* shelf : Survey::Shelves())
    {
        if (shelf->itemType == ItemType::None || shelf->HaveItems() || shelf->isAutoRefill || !shelf->GetRack()->isAccessible) continue;
        const Item& item = ShopDataManager::Get().GetItem(shelf->itemType);
        const float saved = item.UnitPrice() * float(item.unitCount) - item.MarketPrice();
        if (saved < Purse::EnergyToCashFactor() || !keeper.CanSpare(float(kRefills[2]) * item.MarketPrice())) continue;

        keeper.Face(*shelf->GetPriceTag(), *shelf);
        keeper.Press(Engine::Key::E);
        keeper.Await("the refills", [&] { return panel.IsPanelActive(); });
        keeper.world.Advance(1.2);
        const int pack = LastWithin(kRefills, int(float(IdleEnergy(keeper)) / panel.energyMultiplier));
        const bool isWorthIt = pack >= 0 && saved >= panel.energyMultiplier * Purse::EnergyToCashFactor();
        if (isWorthIt) Engine::Tap("BuyRefill", pack);
        else keeper.Press(Engine::Key::Escape);
        keeper.world.Advance(1);
        return true;
    }
    return false;
}
}
