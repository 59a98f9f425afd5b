/*
 * Turns key presses into calls to the managers that run the game. Update goes through a table of
 * keys and methods and runs those whose key went down in this frame. Money, experience and time go
 * through the UI managers, while goods arrive as boxes from BoxDataManager. The delivery counters
 * last from press to press, and InTurn wraps them round the lists, so repeated presses go through
 * the kinds.
 */
#include "game/dev_tools/DevCheatsManager.h"
#include "engine/input/Input.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/economy/ShopDataManager.h"
#include "game/game_ui/HUDPanelManager.h"
#include "game/game_ui/UIManager.h"
#include "game/store_computer/CustomizationManagement.h"
#include "game/store_world/BoxDataManager.h"
#include "game/store_world/boxes/FilmBox.h"
#include "game/tutorial_tasks/AlertSystem.h"

namespace Marrowby
{
namespace
{
constexpr float _devAddCashAmount = 10000;
constexpr int _devAddEnergyAmount = 10000, _devAddXp = 100, _devSkipHoursCount = 1;
constexpr int kLastLevel = 50;
constexpr int kBoxesForKey = 4; // one for each delivery point

// Wraps round at the end: with 6 kinds, turn 7 gives the second. The list must not be empty, as
// the remainder would divide by zero.
template <class T> const T& InTurn(const std::vector<T>& kinds, size_t turn) { return kinds[turn % kinds.size()]; }
}

void DevCheatsManager::Update()
{
    constexpr struct { Engine::Key key; void (DevCheatsManager::*operation)(); } kKeys[] = {
        {Engine::Key::F1, &DevCheatsManager::AddCash}, {Engine::Key::F2, &DevCheatsManager::AddXP},
        {Engine::Key::F3, &DevCheatsManager::DevToolLevelUp}, {Engine::Key::F4, &DevCheatsManager::SkipShopHours},
        {Engine::Key::F5, &DevCheatsManager::DeliverProducts}, {Engine::Key::F6, &DevCheatsManager::DeliverRacks},
        {Engine::Key::F7, &DevCheatsManager::DeliverTrolley}, {Engine::Key::F8, &DevCheatsManager::DeliverExtras},
        {Engine::Key::F9, &DevCheatsManager::AddEnergy},
        {Engine::Key::F11, &DevCheatsManager::SkipTutorial}, {Engine::Key::F10, &DevCheatsManager::OpenLooks}};
    for (const auto& [key, operation] : kKeys) if (Engine::Input::Current().WentDown(key)) (this->*operation)();
}

/// Not through the hub: it counts in no statistic.
void DevCheatsManager::AddCash() { UIManager::Get().HUDPanelManager->AddUpdate_CashCount(_devAddCashAmount, true); }
void DevCheatsManager::AddEnergy() { UIManager::Get().HUDPanelManager->AddUpdate_UserEnergy(_devAddEnergyAmount); }
void DevCheatsManager::AddXP() { UIManager::Get().AddUpdate_UserXp(_devAddXp); }

void DevCheatsManager::DevToolLevelUp()
{
    const int level = Prefs::UserLevel();
    if (level > kLastLevel) return;
    // The experience table starts at 0, so level 1 reads its first entry. With 200 needed and 150
    // reached, 50 are added.
    const int missing = ShopDataManager::Get().GetShopLevelWiseMaxXp(level - 1) - Prefs::UserXp();
    if (missing > 0) UIManager::Get().AddUpdate_UserXp(missing); // else the level bar hasn't caught up yet
}

void DevCheatsManager::SkipShopHours() { UIManager::Get().SkipShopHours(_devSkipHoursCount); }

void DevCheatsManager::SkipTutorial()
{
    // Shift is asked first, so it wins if Control is held as well.
    const Engine::Input& input = Engine::Input::Current();
    if (input.IsHeld(Engine::Key::Shift)) AlertSystem::Get().SkipTutorialStep();
    else if (input.IsHeld(Engine::Key::Control)) AlertSystem::Get().SkipAlertsExceptEms();
    else AlertSystem::Get().SkipAlerts();
}

void DevCheatsManager::OpenLooks()
{
    if (!UIManager::Get().IsAnyPanelActive()) Engine::World::Current().Find<CustomizationManagement>(true)->StartCustomization();
}

void DevCheatsManager::DeliverProducts()
{
    const ShopDataManager& economy = ShopDataManager::Get();
    std::vector<ItemType> allowed;
    for (const int licence : economy.GetPurchasedLicenses())
        std::ranges::copy(economy.GetLicenseItems(licence), std::back_inserter(allowed));
    // With 6 allowed products the first press brings the first four, and the next the last two and
    // then the first two again. Without any the loop doesn't run, which keeps InTurn from an empty
    // list.
    for (int i = 0; i < kBoxesForKey && !allowed.empty(); ++i) BoxDataManager::Get().SpawnProductBox(InTurn(allowed, _products++), 1, -1);
}

// Goes through the types first and through the racks of a type after that. With 3 types, a count
// of 4 gives the second type (4 % 3) and its second rack (4 / 3).
void DevCheatsManager::DeliverRacks()
{
    const std::vector<RackType>& types = Engine::ValuesOf<RackType>();
    for (int i = 0; i < kBoxesForKey; ++i, ++_racks)
    {
        const std::vector<int> ofType = ShopDataManager::Get().GetIndexesOfRackType(InTurn(types, _racks));
        BoxDataManager::Get().SpawnRackBox(InTurn(ofType, _racks / types.size()), 1, -1);
    }
}

void DevCheatsManager::DeliverTrolley()
{
    ShopDataManager& economy = ShopDataManager::Get();
    const std::vector<Service>& services = economy.mainShopDataSo.shop.services;
    // The service is bought by its position in the list, which is why the iterator is turned into
    // an index.
    economy.ServicesLicensePurchased(int(std::ranges::find(services, ServicesType::Trolley, &Service::service) - services.begin()));
    BoxDataManager::Get().SpawnBatteryBox(1, -1);
}

void DevCheatsManager::DeliverExtras()
{
    const ShopData& shop = ShopDataManager::Get().mainShopDataSo.shop;
    BoxDataManager& boxes = BoxDataManager::Get();
    // One turn serves all the lists of this press, so each wraps at its own length.
    const size_t turn = _extras++;
    boxes.SpawnDecorBox(InTurn(shop.decors, turn).decorType, 1);
    boxes.SpawnDecorBox(InTurn(shop.decors, turn + size_t(DecorType::Poster1)).decorType, 1); // the first press brings one for a wall
    const int film = int(turn % shop.rackFilms.size());
    boxes.SpawnRackFilmBox(FilmTypeOf(shop.rackFilms[size_t(film)].designType), film, 1, -1);
    // Even turns bring a counter and odd ones a machine. Halving the turn keeps machines from
    // being skipped: turns 1, 3 and 5 give the first, second and third.
    if (turn % 2 == 0) boxes.SpawnCashCounterBox(CashCounterType::Self, 1, -1);
    else boxes.SpawnArcadeMachineBox(InTurn(shop.arcadeMachines, turn / 2).arcadeMachineType, 1);
}
}
