#pragma once
#include "engine/ui/Panel.h"
#include "game/foundation/types/AlertSubStepName.h"
#include "game/foundation/types/ShopPanelType.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Base of the tabs of the store's computer. A tab's `Layout()` fills the page; the case, the balances and the exit belong to the frame.
class ShopSubPanelAnimation : public UIPanelBaseHandler
{
public:
    explicit ShopSubPanelAnimation(ShopPanelType type) : UIPanelBaseHandler(FullScreenType::None), shopPanelType(type) {}

    virtual void OpenShopPanel(bool skipAnimation); ///< tabs update their rows, then call this
    virtual void CloseShopSubPanel();

    void SetScrollReact(bool status); ///< whether its lists roll on after a swipe
    void SetContentToTop();           ///< of all its lists

    const ShopPanelType shopPanelType;
};

/// A tab with several lists, of which a row of headers shows one.
class ShopSubHeaderSelection : public ShopSubPanelAnimation
{
public:
    using ShopSubPanelAnimation::ShopSubPanelAnimation;

    virtual void OpenHeader(int index); ///< the player pressed it
    void OnHeaderClick(int tabNo);      ///< chooses it
    void SetHeader(int index, bool shown);
    int SelectedIndex() const { return _selectedIndex; }

protected:
    // For `Layout()`: a header for each list, in the same order and together in `Engine::Tabs`. The first is chosen.
    Engine::Node Header(std::string term, std::string icon, AlertSubStepName press = AlertSubStepName::None);
    Engine::Node UnderHeader(Engine::Node list);

private:
    void ShowSelection();

    std::vector<Engine::Ref<Engine::Toggle>> _headers;
    std::vector<Engine::Ref<Engine::Widget>> _grids;
    int _selectedIndex = 0;
};
}
