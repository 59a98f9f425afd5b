#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/hands/PlayerInput.h"

namespace Marrowby
{
/// A part of the HUD with two arrangements: a large one for fingers, and a small one for keyboard players, who sit in front of a larger
/// screen. Without a player in the scene it is the large one.
class FollowsControls : public Engine::Component
{
protected:
    virtual void ArrangeFor(ControlScheme scheme) = 0; ///< called at the beginning, and when the player switches
    static ControlScheme Scheme() { return IsPlayedWithKeys() ? ControlScheme::KeyboardMouse : ControlScheme::Touch; }

    void Awake() override { Arrange(); }
    void LateUpdate() override
    {
        if (Scheme() != _arrangedFor) Arrange();
    }

private:
    void Arrange() { ArrangeFor(_arrangedFor = Scheme()); }

    ControlScheme _arrangedFor = ControlScheme::Touch;
};

/// What would teach a finger is hidden from keyboard players.
class OnlyForFingers : public FollowsControls
{
protected:
    void ArrangeFor(ControlScheme scheme) override { Engine::WidgetOf(this)->SetAlpha(scheme == ControlScheme::Touch ? 1 : 0); }
};

/// Makes figures over the view smaller for keyboard players. The corner at the widget's pivot stays in place.
class SmallForKeys : public FollowsControls
{
public:
    static constexpr float kScale = 0.8f;

protected:
    void ArrangeFor(ControlScheme scheme) override
    {
        Engine::WidgetOf(this)->SetLocalScale(scheme == ControlScheme::KeyboardMouse ? kScale : 1);
    }
};
}
