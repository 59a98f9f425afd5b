#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Asks whether the player welcomes the VIP: for energy, for an advertisement or, the first time, for nothing. "No thanks" sends the VIP
/// away; closing the panel lets it go on waiting.
class VipCustomerRewardedVideoPanel : public UIPanelBaseHandler
{
public:
    VipCustomerRewardedVideoPanel() : UIPanelBaseHandler(FullScreenType::ControlsUIDisable) {}

    Engine::Node Layout();
    void ShowPanel();
    void HidePanel();

    void ClosePanelClicked();
    void NoThanksClicked();
    void ActivateFree();
    void ActivateByAd();
    void ActivateByGems();

private:
    bool TakesActivation() const;
    void OnAdWatched(bool success);

    Engine::Ref<Engine::Widget> _offer, _btnHolder, _tutorialBtnHolder;
    bool _activationInProcess = false; // an advertisement is on its way or being shown
};
}
