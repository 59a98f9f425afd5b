#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Says how much of a price is missing, and offers some of the currency for an advertisement. It opens over the panel that asked for the
/// price, and leaves the screen to that one.
class OutOffResourceHandler : public UIPanelBaseHandler
{
public:
    explicit OutOffResourceHandler(bool isCash) : UIPanelBaseHandler(FullScreenType::None), _isCash(isCash) {}
    Engine::Node Layout();

    void ShowPanel(float cost);
    void ShowMissingEnergy(int cost) { ShowPanel(float(cost)); }
    void FreeResource();
    void ShowMoreOffer(); ///< the computer's tab with all ways to top up

private:
    void RefreshPanel();
    void Decline();
    void OnAdWatched(bool success);
    float Balance() const;
    int FreeAmount() const;
    std::string TextOf(float amount) const;

    const bool _isCash;
    float _cost = 0;
    Engine::Ref<Engine::Text> _resourceRequiredInfo, _balanceText, _costText;
    Engine::Ref<Engine::Image> _covered;
};
}
