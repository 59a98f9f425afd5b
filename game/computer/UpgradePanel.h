#pragma once
#include "game/computer/ExpansionLists.h"

namespace Marrowby
{
/// The tab with all that makes the store grow: licences, floor, storage room, room for customers.
class UpgradePanel : public ExpansionLists
{
public:
    UpgradePanel() : ExpansionLists(ShopPanelType::Upgrades) {}

    Engine::Node Layout();
    void OpenShopPanel(bool skipAnimation) override;

private:
    PurchaseCards _licenses;
};
}
