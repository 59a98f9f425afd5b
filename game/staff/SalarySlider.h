#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// Pays an employee with more cash or more energy: the icon of what one pays with grows.
class SalarySlider : public Engine::Component
{
public:
    struct Range { float least, most; };
    enum class Shape : uint8_t { OneLine, Card }; ///< of a wide panel; below each other on the card of the staff page

    SalarySlider(Range cash, Range energy, float value, Shape shape) : _cash(cash), _energy(energy), _value(value), _shape(shape) {}
    Engine::Node Layout();

    Engine::Event<float> onChanged; ///< 0: the most energy, 1: the most cash

protected:
    void Awake() override;

private:
    Engine::Node Amount(const char* icon, Engine::Tint tint, Engine::Ref<Engine::Text>* text, Engine::Ref<Engine::Image>* image) const;
    void Show(float value);

    const Range _cash, _energy;
    const float _value;
    const Shape _shape;
    Engine::Ref<Engine::Slider> _slider;
    Engine::Ref<Engine::Text> _cashText, _energyText;
    Engine::Ref<Engine::Image> _cashIcon, _energyIcon;
};
}
