/*
 * Ties a tab to ShopPanelType::Services, deriving from ShopSubPanelAnimation directly, without the
 * sub-header base.
 */
#pragma once
#include "engine/core/NotBuilt.h"
#include "game/store_computer/ShopSubPanelAnimation.h"

namespace Marrowby
{
/// The tab of services.
class ServicePanel : public ShopSubPanelAnimation
{
public:
    ServicePanel() : ShopSubPanelAnimation(ShopPanelType::Services) {}

    Engine::Node Layout() { NOT_BUILT("the list of services"); return Engine::Column{}; }
};
}
