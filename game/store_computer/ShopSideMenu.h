/*
 * Declares the computer whose tabs are chosen at the side, with one page showing at a time.
 */
#pragma once
#include "game/store_computer/ComputerCase.h"

namespace Marrowby
{
/// The store's computer with a button for each tab at its side.
class ShopSideMenu : public ComputerCase
{
public:
    Engine::Node Layout();

    void OpenShopPanel(ShopPanelType type, UIPanelBaseHandler* queuedUIPanelBaseHandler, bool skipAnyAnimations) override;
    void CloseShopPanel(bool fromExitButton) override;
    void OpenShopSubPanel(ShopPanelType type) override;
    // There is no menu to go back to, so closing a tab closes the whole computer as the exit
    // button does.
    void CloseShopSubPanel() override { CloseShopPanel(true); }

    void CheckSideButtons();
    void ShowUpgradeIcon();

private:
    struct SideButtons
    {
        ShopPanelType panelType;
        Engine::Ref<Engine::Toggle> button;
    };

    Engine::Node SideButton(ShopPanelType type, const char* icon, const char* term);
    void Exit();

    std::vector<SideButtons> _sideButtons;
    // Empty until the first tab opens, and kept when the computer closes.
    Engine::Ref<ShopSubPanelAnimation> _currentTab;
};
}
