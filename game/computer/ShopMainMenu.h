#pragma once
#include "game/computer/ComputerCase.h"

namespace Marrowby
{
class UnlockAbleIcon;

/// The store's computer with a menu of tiles, from which one tab at a time is opened.
class ShopMainMenu : public ComputerCase
{
public:
    Engine::Node Layout();

    void OpenShopPanel(ShopPanelType type, UIPanelBaseHandler* queuedUIPanelBaseHandler, bool skipAnyAnimations) override;
    void CloseShopPanel(bool fromExitButton) override;
    void OpenShopSubPanel(ShopPanelType type) override { OpenTab(type, false); } ///< only from the tiles
    void CloseShopSubPanel() override;                                           ///< back to them
    bool AreTabsPanels() const override { return true; }

    static inline Engine::Event<bool> onCoversCalendar; ///< false: no longer

private:
    void OpenTab(ShopPanelType type, bool skipAnimation);
    void CloseTab();
    void ShowTiles();

    std::vector<Engine::Ref<UnlockAbleIcon>> _unlockers;
    Engine::Ref<Engine::Widget> _mainContentPanel;
    Engine::Ref<Engine::Button> _backButton;
    Engine::Ref<ShopSubPanelAnimation> _currentShopSubPanelAnimation;
};
}
