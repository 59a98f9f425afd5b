/*
 * Switches toggles on and off, lets one per group be on, and slides the knob. A press or a call
 * sets the state and the look at once, then the others of the group switch off, then, unless done
 * quietly, listeners hear of it. The knob follows frame by frame through Animate().
 */
#include "engine/ui/Toggle.h"
#include "engine/ui/ControlPress.h"

namespace Engine
{
namespace
{
constexpr float kSlideSeconds = 0.12f;

void Collect(const Object& within, std::vector<Toggle*>& found)
{
    for (Object* child : within.Children())
    {
        if (auto* toggle = dynamic_cast<Toggle*>(child)) found.push_back(toggle);
        Collect(*child, found);
    }
}
}

std::vector<Ref<Toggle>> Toggle::OthersOfGroup() const
{
    std::vector<Ref<Toggle>> others;
    const auto* group = GetInParents<ToggleGroup>();
    if (!group) return others;
    std::vector<Toggle*> all;
    Collect(*group->Owner(), all);
    for (Toggle* t : all) if (t != this && t->_isOn) others.push_back(t);
    return others;
}

void Toggle::SetOn(bool on)
{
    if (on == _isOn) return;
    _isOn = on;
    Show();
    const Ref<Toggle> still(this); // a listener may destroy it
    // Switching off never touches the group, so this goes one level deep. Each Ref is checked
    // because a listener of one toggle may destroy the next.
    if (on) for (const Ref<Toggle>& other : OthersOfGroup()) if (other) other->SetOn(false);
    if (still) _changed(on);
    if (still) onChanged.Raise(on);
}

void Toggle::SetOnQuietly(bool on)
{
    if (on == _isOn) return;
    _isOn = on;
    Show();
    if (on) for (const Ref<Toggle>& other : OthersOfGroup()) other->SetOnQuietly(false);
}

void Toggle::Show()
{
    (_track ? _track.Get() : this)->SetLook(_isOn ? _onLook : _offLook);
    if (_caption)
    {
        _caption->SetTint(_isOn ? Tint::White : Tint::Default);
        if (_isIconEnough) _caption->SetActive(_isOn);
    }
    if (_knob) StartMotion();
}

void Toggle::Touched(Touch touch, const Pointer& pointer)
{
    if (touch != Touch::Up || !IsActiveInHierarchy() || !IsInteractableInHierarchy() || !Reaches(pointer.position)) return;
    if (_isOn && GetInParents<ToggleGroup>()) return;
    const ControlPress press;
    SetOn(!_isOn);
}

bool Toggle::Animate(float seconds)
{
    const float step = seconds / kSlideSeconds;
    _slid = std::clamp(_slid + (_isOn ? step : -step), 0.f, 1.f);
    if (_knob && _track)
    {
        // With a track of 100, a knob of 40 and padX 5 the knob travels 50.
        const float way = _track->Size().x - _knob->Size().x - 2 * _track->GetArrangement().padX;
        _knob->SetOffset({way * _slid, _knob->Offset().y});
    }
    // The clamp ends at exactly 0 or 1, so the comparison can stop the motion.
    return _slid != float(_isOn);
}
}
