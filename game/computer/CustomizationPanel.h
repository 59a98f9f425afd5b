#pragma once
#include "game/computer/LookPages.h"
#include "game/kit/ShopSubPanelAnimation.h"

namespace Marrowby
{
/// The tab for the store's name and looks. A card leads out of the computer to the building, where the look is tried on.
class CustomizationPanel : public ShopSubHeaderSelection
{
public:
    CustomizationPanel() : ShopSubHeaderSelection(ShopPanelType::Customize) {}

    Engine::Node Layout();
    void OpenShopPanel(bool skipAnimation) override;
    void SelectAndPurchaseCustomization(int index, CustomizationType customizationType);

private:
    LookPages _pages;
};
}
