#pragma once
#include "engine/core/NotBuilt.h"
#include "game/store_computer/ShopSubPanelAnimation.h"

namespace Marrowby
{
/// The tab of the store's name and looks.
class CustomizationPanel : public ShopSubHeaderSelection
{
public:
    CustomizationPanel() : ShopSubHeaderSelection(ShopPanelType::Customize) {}

    Engine::Node Layout() { NOT_BUILT("the store's looks"); return Engine::Column{}; }
};
}
