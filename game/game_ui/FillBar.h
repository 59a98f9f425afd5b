#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// How far a task has come: a bar that slides to its value, with "5 / 10" on it if wanted.
///
///     Widget* bar = list.Put(Made<FillBar>(420.0f));
///     bar->Get<FillBar>()->SetFillBar(10);
class FillBar : public Engine::Component
{
public:
    explicit FillBar(float width, bool updateTxt = true) : _width(width), _updateTxt(updateTxt) {}
    Engine::Node Layout();

    void SetFillBar(float targetValue);         ///< empties it at once for a new target
    bool UpdateFillValue(float updatedValue);   ///< whether that fills the bar; a value that it shows already doesn't
    float FillValue() const;                    ///< 0 to 1
    void SetFillValue(float value);             ///< of the target

private:
    const float _width;
    const bool _updateTxt;
    float _currentValue = 0, _targetValue = 0;
    Engine::Ref<Engine::Image> _fill;
    Engine::Ref<Engine::Text> _progressTxt;
};
}
