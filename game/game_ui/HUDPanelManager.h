#pragma once
#include "engine/ui/Panel.h"
#include "game/foundation/SceneRef.h"

namespace Marrowby
{
class DayClock;
class LevelUpPanelHandler;
class MSPPanel;

/// The player's balances, level and gains over the view of the store. Only it writes the balances.
class HUDPanelManager : public Engine::Component
{
public:
    Engine::Node Layout();
    Engine::Node FadeLayout(); ///< belongs above everything else

    // Negative values deduct; no balance falls below 0.
    void AddUpdate_CashCount(float value, bool playCashAddAnimation);
    void AddUpdate_UserEnergy(int count);
    void PlayCashAddAnimation(float value); ///< shows a change beside the cash

    /// Shows a gain of experience that is stored already.
    void XPsAdded(int count, bool playSound, bool playStarsAnimation);
    void PlayXpAddAnimation(int value);
    void UpdateLevelAndUIContent(); ///< the level's bar goes to where the experience is
    void LevelUp();                 ///< the same, and the level-up panel comes in any case
    void SetLevelNo(std::string text);
    Engine::Image* GetLevelFill() const { return _levelFill.Get(); }
    Engine::Widget* LevelStar() const { return _star.Get(); }
    Engine::Rect BalancesArea() const { return _balances->Area(); }
    LevelUpPanelHandler* LevelUpHandler() const;

    // The whole screen into a dark one and back. A call while another fade runs takes over from it.
    void FadePanel(float duration, std::function<void()> onFullFade = {});
    void FadePanelIn(std::function<void()> onComplete = {});
    void FadePanelOut(std::function<void()> onComplete = {});
    Engine::Image* GetFade() const { return _fadeImage.Get(); }

    void SetEnableNotificationDot(bool enabled); ///< the managers' pass has something to claim
    void SetCalendar(bool shown);
    void LevelHolderClicked();
    void OpenShopPanel(); ///< the store's computer, at its page for cash and energy
    void OpenMarket();
    void OpenSettings();

protected:
    void Update() override;

private:
    bool IsShown() const { return Owner()->Child(0)->IsActive(); }
    void Fade(float alpha, float seconds, std::function<void()> onComplete);

    Engine::Ref<Engine::Text> _cashCountText, _energyCountText, _levelNo;
    Engine::Ref<Engine::Text> _cashAddDeductIndicationText, _energyAddDeductIndicationText, _xpAddIndicationText;
    Engine::Ref<Engine::Widget> _balances, _cash, _energy, _level, _star, _notificationDot;
    Engine::Ref<Engine::Image> _levelFill, _starShineImage, _fadeImage;
    SceneRef<LevelUpPanelHandler> _levelUpHandler;
    SceneRef<MSPPanel> _managersPass;
    SceneRef<DayClock> _calendar;
    Engine::Ref<Engine::Button> _computer, _topUp;
};
}
