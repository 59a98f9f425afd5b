/*
 * Ties the tab for topping up to ShopPanelType::Shop, the type its side button passes when
 * pressed.
 */
#pragma once
#include "engine/core/NotBuilt.h"
#include "game/store_computer/ShopSubPanelAnimation.h"

namespace Marrowby
{
/// The tab for cash and energy.
class ShopIAPPanel : public ShopSubPanelAnimation
{
public:
    ShopIAPPanel() : ShopSubPanelAnimation(ShopPanelType::Shop) {}

    Engine::Node Layout() { NOT_BUILT("topping up"); return Engine::Column{}; }
};
}
