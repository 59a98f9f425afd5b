#pragma once
#include "game/foundation/StatsTypes.h"
#include "game/services/delivery/panels/CourierPanel.h"

namespace Marrowby
{
/// Shows the next courier on his way to the store, and calls him at once for energy or an advertisement.
class SpeedUpDeliveryUIPanel : public CourierPanel
{
public:
    Engine::Node Layout();
    void ShowTime(const std::string& time, float progress);
    void CallDeliveryBoy(bool watchAd);

private:
    void Prepare() override;
    void Recall(DayBasedStatsType ofDay, LevelBasedStatsType ofLevel, int amount);

    Engine::Ref<Engine::Text> _uiPanelTimerText;
    Engine::Ref<Engine::Button> _energyButton;
    Engine::Ref<Engine::Image> _road;
    Engine::Ref<Engine::Widget> _progressBar; // the bike
};
}
