/*
 * Turns touches and passing time into presses of a button. A finger that goes down starts the
 * motion; Animate then moves the shrinking along and, for a repeating button, calls Click while it
 * is held. Otherwise Click comes when the finger lifts over the button. The flags _isDown and
 * _hasRepeated tie the two paths together, so that a held button that has repeated is not pressed
 * once more on release.
 */
#include "engine/ui/Button.h"
#include "engine/ui/ControlPress.h"
#include "engine/ui/Interface.h"

namespace Engine
{
namespace
{
constexpr float kFirstRepeat = 0.4f, kNextRepeats = 0.1f; // seconds
}

void Button::Click()
{
    const Ref<Button> still(this); // the call may destroy it
    // A copy, since the call may bind another action or destroy the button that holds this one.
    const Action press = _press;
    press();
    if (still) onClick.Raise();
}

void Button::Touched(Touch touch, const Pointer& pointer)
{
    _finger = pointer.position;
    switch (touch)
    {
    case Touch::Down:
        if (!IsInteractableInHierarchy()) break;
        _isDown = true;
        _hasRepeated = false;
        _untilRepeat = kFirstRepeat;
        StartMotion();
        break;
    case Touch::Up:
        // The exchange stands first, so that the button is let go even when a later condition
        // stops the click.
        if (!std::exchange(_isDown, false) || _hasRepeated || !IsActiveInHierarchy() || !IsInteractableInHierarchy()) break;
        if (Reaches(pointer.position))
        {
            const ControlPress press;
            if (Costs::Something(*this)) Interface::Current().pressGuard.Pays();
            Click();
        }
        break;
    case Touch::Cancel: _isDown = false; break;
    case Touch::Drag: case Touch::Leave: case Touch::Enter: break;
    }
}

bool Button::Animate(float seconds)
{
    const float step = seconds / Theme::kPressSeconds;
    _pressed = std::clamp(_pressed + (_isDown ? step : -step), 0.f, 1.f);
    // Worked out before Click, after which no member may be read.
    const bool goesOn = _isDown || _pressed > 0;
    if (_isDown && _repeats && (_untilRepeat -= seconds) <= 0 && Reaches(_finger) && Interface::Current().CanPress(*this))
    {
        _untilRepeat = kNextRepeats;
        std::optional<ControlPress> press;
        if (!std::exchange(_hasRepeated, true)) press.emplace();
        Click(); // may destroy it
    }
    return goesOn;
}

bool Button::FindPlace(glm::vec2& place, float& scale) const
{
    scale = 1 - _pressed * (1 - Theme::kPressScale);
    return Widget::FindPlace(place, scale);
}
}
