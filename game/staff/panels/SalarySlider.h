#pragma once
#include "engine/ui/Panel.h"
#include "game/staff/StaffPrices.h"

namespace Marrowby
{
/// Splits a wage between cash and energy; the icon of the larger share grows.
class SalarySlider : public Engine::Component
{
public:
    enum class Shape : uint8_t { OneLine, Card }; ///< in one row on a wide panel; stacked on the card of the staff page

    /// `changed` is told where the player puts it, from 0 (the most energy) to 1 (the most cash), and calls Show() in return.
    SalarySlider(Shape shape, Engine::Call<float> changed) : _shape(shape), _changed(std::move(changed)) {}
    Engine::Node Layout();

    void Show(float value, const Wage& wage);

private:
    Engine::Node Amount(const char* icon, Engine::Tint tint, Engine::Ref<Engine::Text>* text, Engine::Ref<Engine::Image>* image) const;
    void SalarySliderChanged(float value);
    void SalarySliderClicked(int direction);

    const Shape _shape;
    const Engine::Call<float> _changed;
    int _valueChangeCount = 0;
    Engine::Ref<Engine::Slider> _slider;
    Engine::Ref<Engine::Text> _cashText, _energyText;
    Engine::Ref<Engine::Image> _cashIcon, _energyIcon;
};
}
