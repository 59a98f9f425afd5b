#pragma once
#include "engine/input/Input.h"
#include "engine/ui/Panel.h"
#include "game/live_ops/models/GiftModel.h"

namespace Marrowby
{
/// An offer in the HUD's column: a bar empties while one may take it, and it counts down while it works.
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

    void ActivateIcon(const Look& look); ///< one that is shown already keeps its place
    void DeactivateIcon();
    void UpdateRvTimer(float seconds);
    void UpdateRvProgressBar(float fraction);

private:
    const Setup _setup;
    Engine::Ref<Engine::Button> _rvClick;
    Engine::Ref<Engine::Widget> _picture, _fillBarHolder, _timerHolder;
    Engine::Ref<Engine::Image> _fill;
    Engine::Ref<Engine::Text> _rvTimer;
};
}
