#pragma once
#include "engine/ui/Panel.h"
#include "game/staff/StaffPrices.h"

namespace Marrowby
{
/// Pays an employee with more cash or more energy: the icon of what one pays with grows.
class SalarySlider : public Engine::Component
{
public:
    enum class Shape : uint8_t { OneLine, Card }; ///< of a wide panel; below each other on the card of the staff page

    /// `changed` hears where the player puts it, from 0 (the most energy) to 1 (the most cash), and answers by calling Show().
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
