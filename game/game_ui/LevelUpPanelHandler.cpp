/*
 * Works out the level from the experience and moves the HUD's bar there, once no panel is open.
 */
#include "game/game_ui/LevelUpPanelHandler.h"
#include "engine/core/NotBuilt.h"
#include "engine/tween/Tween.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/economy/ShopDataManager.h"
#include "game/game_ui/HUDPanelManager.h"
#include "game/game_ui/UIManager.h"

namespace Marrowby
{
using Engine::Tween;

void LevelUpPanelHandler::StartLevelFilling(bool status)
{
    _filling.Stop();
    _filling = StartRoutine(FillLevelBar(status));
}

Engine::Routine LevelUpPanelHandler::FillLevelBar(bool forced)
{
    constexpr float kSeconds = 1;
    UIManager* hub = UIManager::Instance();
    co_await Engine::Until([hub] { return !hub->IsAnyPanelActive(); });
    const ShopDataManager* economy = ShopDataManager::Instance();
    if (!economy) co_return;

    const auto [level, xp] = economy->UpdateShopLevelAndXp();
    // Has to be read before the new level is stored below, after which both are equal.
    const bool isNew = level != Prefs::UserLevel();
    HUDPanelManager& hud = *hub->HUDPanelManager;
    Engine::Image* bar = hud.GetLevelFill();
    // With 150 points between 100 and 300 the bar stands at 0.25. An empty range gives 0 instead
    // of a division by zero.
    const float fill = xp.max > xp.min ? std::clamp(float(Prefs::UserXp() - xp.min) / float(xp.max - xp.min), 0.0f, 1.0f) : 0;
    Prefs::SetUserLevel(level);
    Tween::StopAll(bar);
    // At a new level the bar first runs full; then the number changes and it starts again from
    // empty.
    if (isNew) co_await Tween::Fill(bar, 1, kSeconds, {.ease = Engine::Ease::Linear});
    hud.SetLevelNo(std::to_string(level));
    if (isNew) bar->SetFill(0);
    Tween::Fill(bar, fill, kSeconds, {.ease = Engine::Ease::Linear});
    if (isNew || forced) NOT_BUILT("the panel that shows what a new level brings");
}
}
