/*
 * Ties a tab with sub-headers to ShopPanelType::Expansion, the type by which the computer finds
 * and compares its tabs.
 */
#pragma once
#include "engine/core/NotBuilt.h"
#include "game/store_computer/ShopSubPanelAnimation.h"

namespace Marrowby
{
/// The tile menu's tab of expansions.
class ExpansionPanel : public ShopSubHeaderSelection
{
public:
    ExpansionPanel() : ShopSubHeaderSelection(ShopPanelType::Expansion) {}

    Engine::Node Layout() { NOT_BUILT("the list of expansions"); return Engine::Column{}; }
};
}
