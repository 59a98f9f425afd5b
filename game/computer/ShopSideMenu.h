#pragma once
#include "game/computer/ComputerCase.h"

namespace Marrowby
{
class LockedTabPage;

/// The store's computer with a button for each tab at its side.
class ShopSideMenu : public ComputerCase
{
public:
    Engine::Node Layout();

    void OpenShopPanel(ShopPanelType type, UIPanelBaseHandler* queuedUIPanelBaseHandler, bool skipAnyAnimations) override;
    void CloseShopPanel(bool fromExitButton) override;
    void OpenShopSubPanel(ShopPanelType type) override;
    void CloseShopSubPanel() override { CloseShopPanel(true); }

    void CheckSideButtons();
    void ShowUpgradeIcon() override;
    bool AreTabsPanels() const override { return false; }

private:
    struct SideButtons
    {
        ShopPanelType panelType;
        Engine::Ref<Engine::Widget> whole = {}, lock = {};
        Engine::Ref<Engine::Toggle> button = {};
        Engine::Ref<Engine::Text> lockText = {};
    };

    Engine::Node SideButton(ShopPanelType type);
    void SideButtonPressed(ShopPanelType type, bool on);
    void Select(ShopPanelType type, ShopSubPanelAnimation* tab);
    void LevelReached(int) { CheckSideButtons(); } // a licence bought here may bring it
    void Exit();

    std::vector<SideButtons> _sideButtons;
    Engine::Ref<ShopSubPanelAnimation> _currentTab; // none while a page says why the chosen one is locked
    Engine::Ref<LockedTabPage> _lockedPage;
    Engine::Ref<Engine::Widget> _employeeUpgradeButton;
    Engine::Ref<Engine::Image> _strikeBanner;
};
}
