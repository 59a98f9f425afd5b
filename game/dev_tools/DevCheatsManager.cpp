#include "game/dev_tools/DevCheatsManager.h"
#include "engine/input/Input.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/economy/ShopDataManager.h"
#include "game/game_ui/HUDPanelManager.h"
#include "game/game_ui/UIManager.h"

namespace Marrowby
{
namespace
{
constexpr float _devAddCashAmount = 10000;
constexpr int _devAddXp = 100, _devSkipHoursCount = 1;
constexpr int kLastLevel = 50;
}

void DevCheatsManager::Update()
{
    constexpr struct { Engine::Key key; void (DevCheatsManager::*operation)(); } kKeys[] = {
        {Engine::Key::F1, &DevCheatsManager::AddCash}, {Engine::Key::F2, &DevCheatsManager::AddXP},
        {Engine::Key::F3, &DevCheatsManager::DevToolLevelUp}, {Engine::Key::F4, &DevCheatsManager::SkipShopHours}};
    for (const auto& [key, operation] : kKeys) if (Engine::Input::Current().WentDown(key)) (this->*operation)();
}

/// Not through the hub: it counts in no statistic.
void DevCheatsManager::AddCash() { UIManager::Get().HUDPanelManager->AddUpdate_CashCount(_devAddCashAmount, true); }
void DevCheatsManager::AddXP() { UIManager::Get().AddUpdate_UserXp(_devAddXp); }

void DevCheatsManager::DevToolLevelUp()
{
    const int level = Prefs::UserLevel();
    if (level > kLastLevel) return;
    const int missing = ShopDataManager::Get().GetShopLevelWiseMaxXp(level - 1) - Prefs::UserXp();
    if (missing > 0) UIManager::Get().AddUpdate_UserXp(missing); // else the level bar hasn't caught up yet
}

void DevCheatsManager::SkipShopHours() { UIManager::Get().SkipShopHours(_devSkipHoursCount); }
}
