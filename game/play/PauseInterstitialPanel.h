#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// Greets returning players with a little energy for an advertisement, which begins by itself after a moment.
class PauseInterstitialPanel : public Engine::Component
{
public:
    Engine::Node Layout();

    /// An advertisement was shown: this offer is put off, and closed if it is open.
    void ResetRewardedInterstitialPanelTimer();

protected:
    void Start() override;
    void OnApplicationPause(bool paused) override;

private:
    void ShowPauseInterstitialPanel();
    void CallRewardedInterstitial();
    void Reward(bool isEarned);
    void ShowPausePanel(bool willShow);

    Engine::Ref<Engine::Widget> _interRewardedPanel, _card;
    Engine::Ref<Engine::Text> _reward;
    double _pauseInterstitialPanelShownTimer = 0; // when this or another advertisement was shown last
    int _energy = 0;                              // on offer
    bool _wasAway = false;
};
}
