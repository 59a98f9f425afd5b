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
    /// With `whole` only whole numbers. Moves the value into the range, quietly.
    void SetRange(float from, float to, bool whole = false);
    void Bind(Call<float> changed) { _changed = std::move(changed); }
    /// The arrow keys call it with -1 and 1, in place of moving the value by a share of the range.
    void BindSteps(Call<int> stepped) { _stepped = std::move(stepped); }
    const Call<int>& Steps() const { return _stepped; }

protected:
    void Arrange(const glm::vec2& size) override;
    void Touched(Touch touch, const Pointer& pointer) override;
    bool CanBePressed() const override { return true; }
    bool WantsDrag(const glm::vec2& way) const override { return std::abs(way.x) >= std::abs(way.y); }

private:
    friend struct SlideBar;
    bool Take(float value); // false when it has it already
    void Show();

    Call<float> _changed;
    Call<int> _stepped;
    float _value = 0, _from = 0, _to = 1;
    bool _isWhole = false, _isHeld = false;
    Ref<Image> _fill;
    Ref<Widget> _knob;
};
}
