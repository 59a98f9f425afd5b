#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/hands/PlayerInput.h"

namespace Marrowby
{
/// A part of the HUD with two arrangements: a large one for fingers, and a small one for who plays with keys and sits before a larger
/// screen. Without a player in the scene it is the large one.
class FollowsControls : public Engine::Component
{
protected:
    virtual void ArrangeFor(ControlScheme scheme) = 0; ///< at the beginning, and when the player changes over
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

/// What would teach a finger is invisible to who plays with keys.
class OnlyForFingers : public FollowsControls
{
protected:
    void ArrangeFor(ControlScheme scheme) override { Engine::WidgetOf(this)->SetAlpha(scheme == ControlScheme::Touch ? 1 : 0); }
};

/// Makes figures over the view smaller for who plays with keys. The widget keeps the corner of its pivot.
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
