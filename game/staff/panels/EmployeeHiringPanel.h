#pragma once
#include "game/staff/panels/StreetPanel.h"

namespace Marrowby
{
class SalarySlider;

/// Hires a candidate in the street for some hours. The contract is paid at once, in cash and energy as set by the slider.
class EmployeeHiringPanel : public StreetPanel
{
public:
    Engine::Node Layout();

    void ShowHirePanel(std::shared_ptr<EmployeePlayerData> data);
    void SalarySliderChanged(float value);
    void HireButtonClicked();

private:
    int _currentGems = 0; // the cash is in the record
    Engine::Ref<Engine::Widget> _person, _stats;
    Engine::Ref<Engine::Text> _durationInfoText;
    Engine::Ref<SalarySlider> _salarySlider;
    Engine::Ref<Engine::Button> _hireButton;
};
}
