#pragma once
#include "engine/core/Event.h"
#include "engine/ui/Widget.h"

namespace Engine
{
/// An invisible area that passes on what fingers do on it, such as a joystick or the look area.
class TouchArea : public Widget
{
public:
    explicit TouchArea(const Arrangement& arrangement = {.width = kFill, .height = kFill}) : Widget(arrangement)
    {
        SetCatchesTouches(true);
    }

    Event<const Pointer&> onDown, onDrag, onLeave, onUp;

    /// Whether the thing of the 3D world below the finger is pressed as well.
    bool PassesThrough() const { return _passesThrough; }
    void SetPassesThrough(bool passes) { _passesThrough = passes; }
    /// While the mouse is locked its left button counts as a finger here.
    bool TakesLockedMouse() const { return _takesLockedMouse; }
    void SetTakesLockedMouse(bool takes) { _takesLockedMouse = takes; }

protected:
    void Touched(Touch touch, const Pointer& pointer) override;
    bool WantsDrag(const glm::vec2&) const override { return true; }

private:
    bool _passesThrough = false, _takesLockedMouse = false;
};
}
