#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
class RVsOfferDatum;

/// Shows what a present brings, and takes the claim: for an advertisement or for energy. Meanwhile the present waits.
class RVPanel : public UIPanelBaseHandler
{
public:
    RVPanel() : UIPanelBaseHandler(FullScreenType::ControlsUIDisable) {}
    Engine::Node Layout();

    void OpenRVPanel(RVsOfferDatum& offer);
    bool IsOpenFor(const RVsOfferDatum& offer) const;
    void CloseRVPanel(bool isRewardClaimed);
    void ClaimByAD();
    void ClaimByGem();

private:
    void OnAdWatched(Engine::Ref<RVsOfferDatum> offer, bool success);

    Engine::Ref<Engine::Widget> _content;
    Engine::Ref<RVsOfferDatum> _rVsOffer;
};
}
