#pragma once
#include "game/customers/tips/TipJarPanelBase.h"

namespace Marrowby
{
/// The tips in the improved experience: half of them for free at any time, or, from a half-filled jar on, all of them for
/// advertisements or energy. Its skins are chosen on the page of the classic panel.
class TipJarPanelImproved : public TipJarPanelBase
{
public:
    Engine::Node Layout();
    void OpenPanel(Engine::Action onOpened = {}, UIPanelBaseHandler* queuedUIPanelBaseHandler = nullptr,
                   bool skipAnimations = false) override;
    void ShowSkinsPanel() override;

private:
    void UpdateVisuals() override;
    void FreeClaimHalfTip();
    void ClaimWithEnergy();
    void OnAdWatched() override;

    Engine::Ref<Engine::Widget> _freeClaim;
    Engine::Ref<Engine::Text> _fullClaimTxt;
    Engine::Ref<Engine::Button> _freeClaimButton, _claimWithEnergyButton, _claimWithRewardedAdButton;
};
}
