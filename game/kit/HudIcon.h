#pragma once
#include "game/kit/FollowsControls.h"

namespace Marrowby
{
/// An icon at the HUD's edge. For fingers it is a large round button. For keyboard players it is small, names its key, and grows while it
/// has news; its group gives it a ground (HudIconGround).
///
///     Node icon = Made<HudIcon>(HudIcon::Setup{"Tasks", "📋", press, Key::L, "L"});
///     _icon = icon->Get<HudIcon>();
class HudIcon : public FollowsControls
{
public:
    struct Setup
    {
        std::string name; ///< for Tap()
        std::string icon;
        Engine::Action press;
        Engine::Key key = Engine::Key::None;
        std::string keyName = {};
        std::string smallIcon = {}; ///< where `icon` has more detail than the small one can show
        bool takesAd = false;       ///< the large one says so; what it opens always does
    };
    explicit HudIcon(Setup setup) : _setup(std::move(setup)) {}
    Engine::Node Layout();

    void SetNews(const std::string& text); ///< "!" or how many things wait; empty: nothing new
    void SetProgress(std::optional<float> part); ///< a ring around the large button, a line below the small one
    void SetTime(const std::string& text); ///< empty: no time is shown. Meant only for times that are nearly up
    void SetPressable(bool isPressable);   ///< off: it only shows that something is active

    Engine::Button& Button() const { return *_button; }
    Engine::Image& Picture() const { return *_button->Icon(); }

protected:
    void ArrangeFor(ControlScheme scheme) override;

private:
    void Wag();

    const Setup _setup;
    Engine::Ref<Engine::Button> _button;
    Engine::Ref<Engine::Widget> _adMark, _keyCap, _shine, _ringWhole, _line, _timePill, _badge;
    Engine::Ref<Engine::Image> _ring, _lineFill;
    Engine::Ref<Engine::Text> _news, _timeBeside, _timeBelow;
    bool _hasNews = false, _hasProgress = false, _hasTime = false, _isPressable = true;
};

/// The ground that small icons share; large ones have their own. Sits on their row or column.
class HudIconGround : public Engine::Component
{
protected:
    void LateUpdate() override;
};
}
