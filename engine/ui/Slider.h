#pragma once
#include "engine/core/Event.h"
#include "engine/ui/Call.h"
#include "engine/ui/Image.h"

namespace Engine
{
/// A value between two limits, dragged or set by code. Only real changes are reported.
class Slider : public Widget
{
public:
    Event<float> onChanged;

    float Value() const { return _value; }
    void SetValue(float value);
    void SetValueQuietly(float value); ///< reports nothing
    float From() const { return _from; }
    float To() const { return _to; }
    void SetRange(float from, float to, bool whole = false); ///< whole: only whole numbers; moves the value into the range, quietly
    void Bind(Call<float> changed) { _changed = std::move(changed); }

protected:
    void Arrange(const glm::vec2& size) override;
    void Touched(Touch touch, const Pointer& pointer) override;
    bool WantsDrag(const glm::vec2& movement) const override;

private:
    friend struct SlideBar;
    bool Take(float value);
    void Show();

    Call<float> _changed;
    float _value = 0, _from = 0, _to = 1;
    bool _whole = false;
    Ref<Image> _fill;
    Ref<Widget> _knob;
};
}
