/*
 * Keeps a number between two limits and lets a fill and a knob follow it. Values from code and
 * from the finger alike pass through Take(), which rounds, clamps and turns down what changes
 * nothing; only SetValue() then reports, first to `_changed`, then to `onChanged`.
 */
#include "engine/ui/Slider.h"

namespace Engine
{
bool Slider::Take(float value)
{
    value = std::clamp(_isWhole ? std::round(value) : value, std::min(_from, _to), std::max(_from, _to));
    if (value == _value || std::isnan(value)) return false;
    _value = value;
    Show();
    return true;
}

void Slider::SetValue(float value)
{
    if (!Take(value)) return;
    // The bound call may destroy this slider, and `onChanged` with it.
    const Ref<Slider> still(this);
    _changed(_value);
    if (still) onChanged.Raise(_value);
}

void Slider::SetValueQuietly(float value) { Take(value); }

void Slider::SetRange(float from, float to, bool whole)
{
    _from = from;
    _to = to;
    _isWhole = whole;
    Take(_value);
    Show();
}

void Slider::Arrange(const glm::vec2& size)
{
    Widget::Arrange(size);
    Show();
}

void Slider::Show()
{
    // A range without length would divide by zero.
    const float part = _to == _from ? 0 : (_value - _from) / (_to - _from);
    if (_fill) _fill->SetFill(part);
    if (_knob) _knob->SetOffset({(part - 0.5f) * (PlacedSize().x - _knob->GetArrangement().width), 0});
}

void Slider::Touched(Touch touch, const Pointer& pointer)
{
    if (touch == Touch::Down) _isHeld = IsInteractableInHierarchy();
    if (!_isHeld || (touch != Touch::Down && touch != Touch::Drag)) return;
    const float knob = _knob ? _knob->GetArrangement().width : 0;
    // The knob's middle travels the width less one knob; local x is 0 in the slider's middle,
    // hence the half.
    const float part = ToLocal(pointer.position).x / std::max(1.f, Size().x - knob) + 0.5f;
    SetValue(_from + std::clamp(part, 0.f, 1.f) * (_to - _from));
}
}
