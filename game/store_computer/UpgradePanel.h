#pragma once
#include "engine/core/NotBuilt.h"
#include "game/store_computer/ShopSubPanelAnimation.h"

namespace Marrowby
{
/// The tab with all that makes the store grow: licences, floor, storage room, counters.
class UpgradePanel : public ShopSubHeaderSelection
{
public:
    UpgradePanel() : ShopSubHeaderSelection(ShopPanelType::Upgrades) {}

    Engine::Node Layout() { NOT_BUILT("the list of upgrades"); return Engine::Column{}; }
};
}
