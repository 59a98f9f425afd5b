/*
 * Carries out the cheats that the developers' panel offers: experience, ads, speed, trolley,
 * languages and deliveries. The methods read amounts and switches from the manager's fields and
 * act through the game's own managers. Deliveries count what they have brought, so that each call
 * goes on where the last one stopped.
 */
#include "game/scene/dev/DevCheatsManager.h"
#include "engine/text/Texts.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/SettingsTypes.h"
#include "game/kit/ads/AdsManager.h"
#include "game/play/HUDPanelManager.h"
#include "game/play/UIManager.h"
#include "game/store/BoxDataManager.h"
#include "game/store/boxes/FilmBox.h"
#include "game/store/trolley/BatteryConsumer.h"
#include "game/store/trolley/BatteryHandler.h"
#include "game/store/trolley/Trolley.h"
#include "game/store/trolley/TrolleyStand.h"

namespace Marrowby
{
namespace
{
constexpr int kBoxesForKey = 4; // one for each delivery point
constexpr float kFastScale = 3;
constexpr double kSecondsPerLanguage = 0.25;

// Starts again after the last kind: with three kinds, turns 0 to 4 give 0, 1, 2, 0, 1. The list
// must not be empty.
template <class T> const T& InTurn(const std::vector<T>& kinds, size_t turn) { return kinds[turn % kinds.size()]; }

void LogLevelBounds(const XpRange& level)
{
    const int xp = Prefs::UserXp();
    Engine::Log::Info("Debug :: {} :: {} :: {} :: {}{}", xp, level.min, level.max, xp, level.max - xp);
}
}

void DevCheatsManager::DevToolLevelUp()
{
    const ShopDataManager& economy = ShopDataManager::Get();
    // The target is the level to complete. At level 7, typing 1 gives 7, typing 3 gives 9, and
    // typing 0 gives 6, whose upper bound is where level 7 begins.
    const int target = economy.UpdateShopLevelAndXp().level + _devAddLevel - 1; // Level50() sets only the experience
    // Typing 0 at level 1 gives target 0, and there is no such level to complete.
    if (target < 1) return;
    if (target > economy.GetShopMaxLevel()) return Level50();
    const XpRange bounds = economy.GetShopLevelWiseXp(target);
    LogLevelBounds(bounds);
    // Passes the difference, which is negative when the target lies behind the current experience.
    Purse::AddUpdate_UserXp(bounds.max - Prefs::UserXp());
}

void DevCheatsManager::LevelUp()
{
    const XpRange bounds = ShopDataManager::Get().UpdateShopLevelAndXp().xp;
    LogLevelBounds(bounds);
    // Writes the experience directly and then has the HUD do the level-up, unlike
    // DevToolLevelUp(), which goes through Purse.
    Prefs::SetUserXp(bounds.max);
    UIManager::Get().HUDPanelManager->LevelUp();
}

void DevCheatsManager::Level50()
{
    const ShopDataManager& economy = ShopDataManager::Get();
    // The beginning of the highest level, whatever its number is.
    Prefs::SetUserXp(economy.GetShopLevelWiseXp(economy.GetShopMaxLevel()).min);
}

void DevCheatsManager::ToggleAds()
{
    // Applies `_hidesAds` as it stands and doesn't flip it; ToggleSpeed() treats its own switch
    // the same way.
    AdsManager& ads = AdsManager::Get();
    if (_hidesAds) return ads.HideAndBlockBanner();
    ads.SetBlockAllNonOptionalAds(false);
    ads.ShowAndAllowBanner();
}

/// If something else has stopped the game, it stays stopped.
void DevCheatsManager::ToggleSpeed()
{
    if (!_devToggleGameSpeed) Engine::Time::SetScale(1);
    else if (Engine::Time::Scale() == 1) Engine::Time::SetScale(kFastScale);
}

void DevCheatsManager::RefillTrolley()
{
    const auto* stand = Engine::World::Current().Find<TrolleyStand>();
    if (!stand) return;
    BatteryHandler& battery = *stand->GetTrolley()->GetBatteryHandler();
    // The battery has to be in its slot before the refill, so a missing one is added first.
    if (!battery.slot->Inserted()) battery.slot->AutoAddItem();
    battery.SetBatteryRefill(0);
}

Engine::Routine DevCheatsManager::ChangeAllLanguages()
{
    for (const LanguageType language : Engine::ValuesOf<LanguageType>())
    {
        Engine::Texts::SetLanguage(Engine::NameOf(language));
        co_await Engine::RealSeconds(kSecondsPerLanguage);
    }
    // Ends in English, whichever language was set before.
    Engine::Texts::SetLanguage(Engine::NameOf(LanguageType::English));
}

void DevCheatsManager::DeliverProducts()
{
    const ShopDataManager& economy = ShopDataManager::Get();
    std::vector<ItemType> allowed;
    for (const int licence : economy.GetPurchasedLicenses())
        std::ranges::copy(economy.GetLicenseItems(licence), std::back_inserter(allowed));
    // Without any licensed product the loop doesn't start, which also keeps InTurn() from dividing
    // by zero.
    for (int i = 0; i < kBoxesForKey && !allowed.empty(); ++i) BoxDataManager::Get().SpawnProductBox(InTurn(allowed, _products++), 1, -1);
}

void DevCheatsManager::DeliverRacks()
{
    const std::vector<RackType>& types = Engine::ValuesOf<RackType>();
    for (int i = 0; i < kBoxesForKey; ++i, ++_racks)
    {
        const std::vector<int> ofType = ShopDataManager::Get().GetIndexesOfRackType(InTurn(types, _racks));
        // The quotient goes up by one after each round of types. With 5 types, racks 0 to 4 are
        // the first of each type and 5 to 9 the second; a type with fewer racks starts over.
        BoxDataManager::Get().SpawnRackBox(InTurn(ofType, _racks / types.size()), 1, -1);
    }
}

void DevCheatsManager::DeliverTrolley()
{
    ShopDataManager& economy = ShopDataManager::Get();
    const std::vector<Service>& services = economy.mainShopDataSo.shop.services;
    // The purchase wants the position in the list of services, not the service itself.
    economy.ServicesLicensePurchased(int(std::ranges::find(services, ServicesType::Trolley, &Service::service) - services.begin()));
    BoxDataManager::Get().SpawnBatteryBox(1, -1);
}

void DevCheatsManager::DeliverExtras()
{
    const ShopData& shop = ShopDataManager::Get().mainShopDataSo.shop;
    BoxDataManager& boxes = BoxDataManager::Get();
    // A single turn drives all the lists, each of which wraps at its own length.
    const size_t turn = _extras++;
    boxes.SpawnDecorBox(InTurn(shop.decors, turn).decorType, 1);
    boxes.SpawnDecorBox(InTurn(shop.decors, turn + size_t(DecorType::Poster1)).decorType, 1); // the first press brings one for a wall
    const int film = int(turn % shop.rackFilms.size());
    boxes.SpawnRackFilmBox(FilmTypeOf(shop.rackFilms[size_t(film)].designType), film, 1, -1);
    // Even turns bring a counter and odd ones a machine. Halving the turn keeps machines from
    // being skipped: turns 1, 3 and 5 give machines 0, 1 and 2.
    if (turn % 2 == 0) boxes.SpawnCashCounterBox(CashCounterType::Self, 1, -1);
    else boxes.SpawnArcadeMachineBox(InTurn(shop.arcadeMachines, turn / 2).arcadeMachineType, 1);
}
}
