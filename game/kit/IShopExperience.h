#pragma once
#include "engine/ui/Call.h"
#include "game/foundation/types/ShopPanelType.h"

namespace Engine
{
class Widget;
}

namespace Marrowby
{
class ShopSubHeaderSelection;
class ShopSubPanelAnimation;
class UIPanelBaseHandler;

/// How players get around in the store's computer: by buttons at the side, or by a menu of tiles.
class IShopExperience
{
public:
    /// `MainMenu` is the first page: the tiles, or the market.
    virtual void OpenShopPanel(ShopPanelType type, UIPanelBaseHandler* queuedUIPanelBaseHandler = nullptr,
                               bool skipAnyAnimations = false) = 0;
    virtual void CloseShopPanel(bool fromExitButton) = 0; ///< only the exit button makes the store show what was bought
    virtual void OpenShopSubPanel(ShopPanelType type) = 0; ///< another tab of the open computer
    virtual void CloseShopSubPanel() = 0;

    // None when this style has no such tab.
    virtual ShopSubPanelAnimation* GetShopSubPanel(ShopPanelType type) const = 0;
    virtual ShopSubHeaderSelection* GetShopSubHeaderSelection(ShopPanelType type) const = 0;
    virtual Engine::Widget* CloseButtonRect() const = 0;
    virtual bool AreTabsPanels() const = 0; ///< which open and close; otherwise each lies beside its button
    virtual void HeaderChosen() = 0;        ///< in a tab with several lists
    virtual void TabLeft() = 0;
    virtual void ShowUpgradeIcon() {}       ///< a balance has changed

    static IShopExperience* Instance() { return s_live; } ///< the scene's; none without a computer

protected:
    IShopExperience() { s_live = this; }
    ~IShopExperience()
    {
        if (s_live == this) s_live = nullptr;
    }

private:
    static inline IShopExperience* s_live = nullptr;
};
}
