#pragma once
#include "engine/input/Input.h"
#include "engine/ui/Panel.h"
#include "game/models/presents/GiftModel.h"

namespace Marrowby
{
class HudIcon;

/// An offer in the HUD's column: a line or ring empties while it can be taken, and it counts down while it works.
class RVHUDIcon : public Engine::Component
{
public:
    struct Setup
    {
        std::string name; ///< for Tap()
        Gift gift;
        Engine::Key key;
        std::string keyName;
        Engine::Action press;
    };
    struct Look { bool hasBar = false, hasTimer = false, takesPresses = true; };

    static RVHUDIcon* AddTo(Engine::Widget& hud, Setup setup); ///< hidden
    explicit RVHUDIcon(Setup setup) : _setup(std::move(setup)) {}
    Engine::Node Layout();

    void ActivateIcon(const Look& look); ///< one that is already shown keeps its place
    void DeactivateIcon();
    void UpdateRvTimer(float seconds);
    void UpdateRvProgressBar(float fraction);

private:
    const Setup _setup;
    Engine::Ref<HudIcon> _icon;
};
}
