#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
/// The least energy that is worth the cash; none if the rate isn't above 0.
std::optional<int> EnergyForCash(float cash, float energyToCash);

/// Offers to cover the missing cash with energy.
class NotEnoughCashPanel : public UIPanelBaseHandler
{
public:
    NotEnoughCashPanel() : UIPanelBaseHandler(FullScreenType::ControlsUIDisable) {}
    Engine::Node Layout();

    bool ShowPanel(float cashDifference); ///< whether the player has the energy
    void PurchaseCashFromEnergy();
    void CloseNotEnoughCashPanel() { ClosePanel(); }

private:
    int _energyCost = 0;
    float _cashValueToReward = 0;
    Engine::Ref<Engine::Text> _conversionText;
    Engine::Ref<Engine::Button> _convertEnergyButton;
};
}
