#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/IShopExperience.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
class ShopExperienceManager;

/// What both styles of the store's computer are built on: the monitor with the store's name, the balances and the way out, and the
/// tabs on its page.
class ComputerCase : public UIPanelBaseHandler, public IShopExperience
{
public:
    ShopSubPanelAnimation* GetShopSubPanel(ShopPanelType type) const override;
    ShopSubHeaderSelection* GetShopSubHeaderSelection(ShopPanelType type) const override;
    Engine::Widget* CloseButtonRect() const override { return _closeButton.Get(); }
    void HeaderChosen() override;
    void TabLeft() override;

protected:
    ComputerCase() : UIPanelBaseHandler(FullScreenType::ControlsUIDisable) {}

    /// The whole monitor. `back` goes before the name, `side` to the left of the page; both are optional.
    Engine::Node Monitor(Engine::Node back, Engine::Node side, Engine::Node page, Engine::Action exit);

    /// A page with these tabs, all hidden. The player chooses among them, in this order.
    template <class... Tabs> Engine::Node PageWith()
    {
        Engine::Node page = Engine::Overlay{.look = Engine::Surface::Page, .width = Engine::kFill, .height = Engine::kFill, .padX = 24,
                                            .padY = 22};
        (AddTab(*page, Engine::Made<Tabs>()), ...);
        return page;
    }

    std::vector<ShopPanelType> TabsOfPage() const;

    ShopExperienceManager& Computer() const;
    void Update() override;

private:
    void AddTab(Engine::Widget& page, Engine::Node tab);

    std::vector<Engine::Ref<ShopSubPanelAnimation>> _shopPanels;
    Engine::Ref<Engine::Button> _closeButton;
    Engine::Ref<Engine::Text> _storeName;
};
}
