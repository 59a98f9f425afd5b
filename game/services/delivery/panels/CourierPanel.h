#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
enum class CourierPose : uint8_t;

/// What both panels of the courier share: they leave the balances in sight and offer something for energy or an advertisement.
class CourierPanel : public UIPanelBaseHandler
{
public:
    CourierPanel() : UIPanelBaseHandler(FullScreenType::ControlsUIDisable) {}

    void CallOpenPanel();
    void CallClosePanel(); ///< does nothing when it isn't open

protected:
    static constexpr float kWidth = 960, kButtonHeight = 116;
    static std::string PictureOf(CourierPose pose);

    virtual void Prepare() = 0; ///< before it opens
    static bool PayEnergy(int cost);
    void PlayAd(Engine::Action onWatched); ///< not called if it was closed early

private:
    void OnAdEnded(bool watched);

    std::optional<Engine::Action> _onWatched; // until the advertisement ends or the panel closes: without a network, none comes
};
}
