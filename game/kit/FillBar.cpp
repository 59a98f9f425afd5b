/*
 * Shows progress towards a target as a bar and a text. SetFillBar sets the target first, then
 * UpdateFillValue moves the value within it, and both end in SetFillValue, which writes the text
 * at once while the bar slides.
 */
#include "game/kit/FillBar.h"
#include "engine/core/Numbers.h"
#include "engine/tween/Tween.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kFillSpeed = 0.3f; // seconds of a slide

// The tolerance is relative, so 0 is like nothing but 0.
bool AreAlike(float a, float b) { return std::abs(a - b) <= 1e-6f * std::max(std::abs(a), std::abs(b)); }
}

Node FillBar::Layout()
{
    return Row{.width = kFill, .gap = 18}(
        Bar{.width = kFill, .look = Surface::FillGood, .track = Surface::TrackLight, .height = 28, .as = &_fill},
        Label{.term = "", .role = TextRole::Chip, .as = &_progressTxt});
}

void FillBar::SetFillBar(float targetValue)
{
    _targetValue = targetValue;
    SetFillValue(0);
}

bool FillBar::UpdateFillValue(float updatedValue)
{
    // With a target of 10, a value of 12 becomes 10 and returns true; the same call again returns
    // false, so a completion is reported once.
    updatedValue = std::clamp(updatedValue, 0.0f, _targetValue);
    if (AreAlike(updatedValue, _currentValue)) return false;
    SetFillValue(updatedValue);
    return AreAlike(FillValue(), 1);
}

float FillBar::FillValue() const { return _targetValue > 0 ? std::clamp(_currentValue / _targetValue, 0.0f, 1.0f) : 0; }

void FillBar::SetFillValue(float value)
{
    _currentValue = value;
    // A slide still running would otherwise go on changing the bar after it was emptied or given a
    // new value.
    Tween::StopAll(_fill.Get());
    if (value == 0) _fill->SetFill(0);
    else Tween::Fill(_fill.Get(), FillValue(), kFillSpeed);
    _progressTxt->SetText(NumberText::Short(value) + " / " + NumberText::Exact(_targetValue));
}
}
