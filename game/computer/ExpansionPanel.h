/*
 * Brings no header or list of its own, so the sales floor's header is number 0.
 */
#pragma once
#include "game/computer/ExpansionLists.h"

namespace Marrowby
{
/// The tile menu's tab of expansions.
class ExpansionPanel : public ExpansionLists
{
public:
    ExpansionPanel() : ExpansionLists(ShopPanelType::Expansion) {}

    Engine::Node Layout() { return LayoutAfter(nullptr, nullptr); }
    void OpenShopPanel(bool skipAnimation) override;
};
}
