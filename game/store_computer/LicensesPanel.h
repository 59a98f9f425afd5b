#pragma once
#include "engine/core/NotBuilt.h"
#include "game/store_computer/ShopSubPanelAnimation.h"

namespace Marrowby
{
/// The tile menu's tab of product licences.
class LicensesPanel : public ShopSubPanelAnimation
{
public:
    LicensesPanel() : ShopSubPanelAnimation(ShopPanelType::Licenses) {}

    Engine::Node Layout() { NOT_BUILT("the list of licences"); return Engine::Column{}; }
};
}
