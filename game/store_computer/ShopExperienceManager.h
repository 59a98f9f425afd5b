/*
 * Declares the component through which a caller asks for a tab of the computer by its type and
 * passes on changed balances.
 */
#pragma once
#include "engine/core/NotBuilt.h"
#include "engine/objects/Component.h"
#include "game/store_computer/ShopPanelType.h"

namespace Marrowby
{
/// The store's computer.
class ShopExperienceManager : public Engine::Component
{
public:
    void OpenShopPanel(ShopPanelType type) { NOT_BUILT("the store's computer"); }
    void ShowUpgradeIcon() { NOT_BUILT("the mark at the staff's tab that an upgrade can be paid"); } ///< a balance has changed
};
}
