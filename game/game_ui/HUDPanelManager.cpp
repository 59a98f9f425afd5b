#include "game/game_ui/HUDPanelManager.h"
#include "engine/core/NotBuilt.h"
#include "game/foundation/Prefs.h"

namespace Marrowby
{
void HUDPanelManager::AddUpdate_CashCount(float value, bool playCashAddAnimation)
{
    Prefs::SetUserCash(std::max(0.0f, Prefs::UserCash() + value));
    Prefs::SetUserUnSavedCash(Prefs::UserUnSavedCash() + value);
    NOT_BUILT("the balances on the HUD");
}

void HUDPanelManager::AddUpdate_UserEnergy(int count)
{
    Prefs::SetUserEnergy(std::max(0, Prefs::UserEnergy() + count));
    Prefs::SetUserUnSavedEnergy(Prefs::UserUnSavedEnergy() + count);
    NOT_BUILT("the balances on the HUD");
}

void HUDPanelManager::XPsAdded(int count, bool playSound, bool playStarsAnimation) { NOT_BUILT("the level on the HUD"); }

Engine::Image* HUDPanelManager::GetFade() const
{
    NOT_BUILT("the picture that the screen fades into");
    return nullptr;
}
}
