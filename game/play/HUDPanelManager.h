#pragma once
#include "engine/ui/Panel.h"
#include "game/economy/Purse.h"
#include "game/foundation/SceneRef.h"
#include "game/kit/ScreenFade.h"

namespace Marrowby
{
class DayClock;
class LevelUpPanelHandler;
class MSPPanel;

/// The player's balances, level and gains over the view of the store.
class HUDPanelManager : public ScreenFade
{
public:
    Engine::Node Layout();

    void AddUpdate_CashCount(float value, bool playCashAddAnimation) { Purse::ChangeCash(value, playCashAddAnimation); }
    void AddUpdate_UserEnergy(int count) { Purse::ChangeEnergy(count); }
    void PlayCashAddAnimation(float value); ///< shows a change beside the cash

    /// Shows a gain of experience that is already stored.
    void XPsAdded(int count, bool playSound, bool playStarsAnimation);
    void PlayXpAddAnimation(int value);
    void UpdateLevelAndUIContent(); ///< moves the level's bar to the current experience
    void LevelUp();                 ///< the same, but always shows the level-up panel
    void SetLevelNo(std::string text);
    Engine::Image* GetLevelFill() const { return _levelFill.Get(); }
    Engine::Widget* LevelStar() const { return _star.Get(); }
    Engine::Widget* Balances() const { return _balances.Get(); }
    Engine::Rect BalancesArea() const { return _balances->Area(); }
    Engine::Rect MenuArea() const { return _menu->Area(); } ///< the icons in the upper right corner
    LevelUpPanelHandler* LevelUpHandler() const;

    void SetEnableNotificationDot(bool enabled); ///< the managers' pass has something to claim
    void HideCalendar(bool hidden);
    void LevelHolderClicked();
    void OpenShopPanel(); ///< the store's computer, at its page for cash and energy
    void OpenMarket();
    void OpenSettings();

protected:
    void Awake() override;
    void Update() override;

private:
    void IndicateBalance(Engine::Text& indicator, Engine::Widget& counter, const glm::vec2& beside, std::string text,
                         const Engine::Colour& colour);
    void ShowCash(float change, bool playAnimation);
    void ShowEnergy(int change);
    bool IsShown() const { return Owner()->Child(0)->IsActive(); }

    Engine::Ref<Engine::Text> _cashCountText, _energyCountText, _levelNo;
    Engine::Ref<Engine::Text> _cashAddDeductIndicationText, _energyAddDeductIndicationText, _xpAddIndicationText;
    Engine::Ref<Engine::Widget> _balances, _cash, _energy, _level, _star, _notificationDot;
    Engine::Ref<Engine::Image> _levelFill, _starShineImage;
    SceneRef<LevelUpPanelHandler> _levelUpHandler;
    SceneRef<MSPPanel> _managersPass;
    SceneRef<DayClock> _calendar;
    Engine::Ref<Engine::Widget> _menu, _computer, _topUp;
};
}
