#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Counts down to the interstitial that replaces an app-open advertisement, and pays what the rules give for it.
class AdBreakPanel : public UIPanelBaseHandler
{
public:
    Engine::Node Layout();
    void StartCountdown(); ///< opens it

private:
    Engine::Routine CountDown();
    void TryPlayAd();
    void Pay(bool success);

    int _cashReward = 0, _gemsReward = 0;
    Engine::Ref<Engine::Text> _adBreakTimerText, _rewardValueText;
    Engine::Ref<Engine::Widget> _reward;
};
}
