#pragma once
#include "game/kit/ShopSubPanelAnimation.h"

namespace Marrowby
{
class Burst;

/// The tab for topping up: energy or cash for an advertisement, and cash for energy.
class ShopIAPPanel : public ShopSubPanelAnimation
{
public:
    ShopIAPPanel() : ShopSubPanelAnimation(ShopPanelType::Shop) {}

    Engine::Node Layout();
    void OpenShopPanel(bool skipAnimation) override;

    void FreeEnergyFromAd();
    void FreeCashFromAd();
    void PurchaseCashFromEnergy(int index);

private:
    Engine::Node ExchangeCard(int index);
    void Celebrate(const Engine::Widget& amount, std::vector<std::string> pictures);

    int _freeEnergyAmount = 0, _freeCashAmount = 0;
    Engine::Ref<Engine::Text> _freeEnergyText, _freeCashText;
    std::vector<Engine::Ref<Engine::Text>> _cashAmountTexts;
    Engine::Ref<Burst> _burst;
};
}
