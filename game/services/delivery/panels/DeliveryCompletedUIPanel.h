#pragma once
#include "game/foundation/types/CurrencyTypes.h"
#include "game/services/delivery/panels/CourierPanel.h"

namespace Marrowby
{
/// Pays the courier's reward: once, or twice for energy or an advertisement. Every way out of it pays.
class DeliveryCompletedUIPanel : public CourierPanel
{
public:
    Engine::Node Layout();
    void ClaimReward();
    void ClaimDoubleReward(bool watchAd);

private:
    void Prepare() override;
    void Pay(int times, CashSourceType source);

    Engine::Ref<Engine::Button> _energyButton;
    Engine::Ref<Engine::Text> _rewardAmountText, _doubleAmountText;
};
}
