#pragma once
#include "engine/ui/Panel.h"
#include "game/economy/Item.h"
#include "game/economy/StoreLevel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
class Confetti;
struct LevelUnlock;

/// Moves the level's bar on the HUD after a gain of experience. When the store has reached a new level, it shows what that brings and
/// offers some cash; if the player doesn't answer, it does so again at the next start.
class LevelUpPanelHandler : public UIPanelBaseHandler, public StoreLevel
{
public:
    Engine::Node Layout();

    /// `status` shows the panel in any case, even again. Otherwise a bar that is already moving includes the gain.
    void StartLevelFilling(bool status);

private:
    // Any of the three closes the panel; later presses do nothing.
    void MultiplyRewardsFromAd();
    void MultiplyRewardsFromGems();
    void NoThanksClicked();

    Engine::Routine FillLevelBar(bool forced);
    void ShowPanel(int level);
    Engine::Node Tile(const LevelUnlock& unlock) const;
    Engine::Routine PopItems();
    void OnAdClosed(bool isEarned);
    void PayDouble();
    void Leave();
    void OnPanelClosed();

    Engine::Ref<Engine::Text> _levelNumberLocalizationText, _caption, _cashRewardCountText;
    Engine::Ref<Engine::Widget> _unlockSpawnParent;
    Engine::Ref<Confetti> _confetti;
    Engine::RoutineHandle _filling;
    int _shownLevel = 0;
    int _currentCashReward = 0;
    bool _isDecided = true;     // a button was pressed; until the next opening
};
}
