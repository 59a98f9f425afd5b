/*
 * Shows progress towards a target as a sliding bar, with optional text. SetFillBar sets the target
 * first, because both the bar's fraction and the text depend on it.
 */
#include "game/game_ui/FillBar.h"
#include "engine/core/Numbers.h"
#include "engine/tween/Tween.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float _fillSpeed = 0.3f; // seconds of a slide

// The tolerance grows with the values: near 10 it is 0.00001.
bool AreAlike(float a, float b) { return std::abs(a - b) <= 1e-6f * std::max(std::abs(a), std::abs(b)); }
}

Node FillBar::Layout()
{
    Node bar = Bar{.width = _width, .look = Surface::FillGood, .track = Surface::TrackLight, .height = 44, .as = &_fill};
    if (_updateTxt) bar->Put(Label{.term = "", .role = TextRole::Small, .tint = Tint::Ink, .as = &_progressTxt});
    return bar;
}

void FillBar::SetFillBar(float targetValue)
{
    _targetValue = targetValue;
    SetFillValue(0);
}

bool FillBar::UpdateFillValue(float updatedValue)
{
    updatedValue = std::clamp(updatedValue, 0.0f, _targetValue);
    if (AreAlike(updatedValue, _currentValue)) return false;
    SetFillValue(updatedValue);
    // With a target of 10, an update to 12 is cut to 10 and returns true; repeating it returns
    // false, so a caller can reward the filling once.
    return AreAlike(FillValue(), 1);
}

// A target of 0 gives an empty bar instead of a division by zero.
float FillBar::FillValue() const { return _targetValue > 0 ? std::clamp(_currentValue / _targetValue, 0.0f, 1.0f) : 0; }

void FillBar::SetFillValue(float value)
{
    _currentValue = value;
    Log::Info("FillBar: {0},  BG rect width: {1}, Normalized: {2}", (FillValue() - 1) * _width, _width, FillValue());
    Tween::StopAll(_fill.Get());
    // Zero is set at once, so a new target doesn't begin with the bar sliding back.
    if (value == 0) _fill->SetFill(0);
    else Tween::Fill(_fill.Get(), FillValue(), _fillSpeed);
    if (_progressTxt) _progressTxt->SetText(NumberText::Short(value) + " / " + NumberText::Exact(_targetValue));
}
}
