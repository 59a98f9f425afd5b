#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// How far a task has come: a bar that slides to its value, with "5 / 10" beside it.
class FillBar : public Engine::Component
{
public:
    Engine::Node Layout();

    void SetFillBar(float targetValue);       ///< empties it at once for a new target
    bool UpdateFillValue(float updatedValue); ///< whether that fills the bar; never true for a value that it already shows
    void Complete() { UpdateFillValue(_targetValue); }
    float FillValue() const;                  ///< 0 to 1

private:
    void SetFillValue(float value);

    float _currentValue = 0, _targetValue = 0;
    Engine::Ref<Engine::Image> _fill;
    Engine::Ref<Engine::Text> _progressTxt;
};
}
