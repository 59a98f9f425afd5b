/*
 * Writes the terms of a contract into a candidate's record and hires him once the wage is paid.
 * ShowHirePanel opens the panel, fills in hours and texts and puts the slider in the middle; each
 * move of the slider then updates the price that HireButtonClicked charges. That price is split:
 * cash lives in the record, energy in the panel.
 */
#include "game/staff/panels/EmployeeHiringPanel.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/kit/PriceCheck.h"
#include "game/staff/EMS.h"
#include "game/staff/EMSDataManager.h"
#include "game/staff/panels/SalarySlider.h"
#include "game/staff/panels/StatRows.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
const EmployeeBasicStats& TermsFor(const EmployeePlayerData& candidate)
{
    // Candidates get the terms of index 0 for their type, whatever their own index.
    return EMSDataManager::Get().GetBasicStats(0, candidate.employeeType);
}
}

Node EmployeeHiringPanel::Layout()
{
    Node slider = Made<SalarySlider>(SalarySlider::Shape::OneLine, Call<float>{this, &EmployeeHiringPanel::SalarySliderChanged});
    slider->SetWidth(kFill);
    // Fetched while the node is still here; it is moved into the card below.
    _salarySlider = slider->Get<SalarySlider>();
    return StreetCard(&_person,
                      Row{.width = kFill, .gap = 18}(Column{.width = kFill, .gap = 4, .align = Align::Start, .as = &_stats},
                                                     Fact("🕐", "ContractHours", "ContractWorks", &_durationInfoText)),
                      Row{.gap = 24}(std::move(slider), PushButton{.term = "Hire", .press = {this, &EmployeeHiringPanel::HireButtonClicked},
                                                                   .icon = "🤝", .width = 250, .height = kButtonHeight,
                                                                   .as = &_hireButton}));
}

void EmployeeHiringPanel::ShowHirePanel(std::shared_ptr<EmployeePlayerData> data)
{
    Open(data);
    data->streetExpWorkingHours = TermsFor(*data).sliderWorkingHours;
    // The contract starts out full: 8 hours give 480 minutes.
    data->remainingWorkMins = data->streetExpWorkingHours * 60;
    ShowPerson(*_person, EMS::Get().uiManager->LookOf(*data), fmt::format("Hire{}", data->employeeType));
    _stats->Clear();
    _stats->Put(StatRowsOf(*data, false));
    _durationInfoText->SetParameter("VALUE", std::to_string(data->streetExpWorkingHours));
    // Sets the price for this candidate too. Without it, the energy part would still be the one
    // left from the last use of the slider. It needs the record that Open has made current.
    SalarySliderChanged(0.5f);
}

void EmployeeHiringPanel::SalarySliderChanged(float value)
{
    const Wage wage = SliderWage(TermsFor(*_currentEmpPlayerData), value);
    _currentEmpPlayerData->currentStreetExpSalary = wage.cash;
    _currentGems = wage.energy;
    _salarySlider->Show(value, wage);
    PriceCheck::Set(*_hireButton, {wage.cash, wage.energy});
}

void EmployeeHiringPanel::HireButtonClicked()
{
    // The order matters: PayWage is not asked once the panel is closed. If it refuses, the panel
    // stays open and nobody is hired.
    if (!IsPanelActive() || !PayWage({_currentEmpPlayerData->currentStreetExpSalary, _currentGems})) return;
    EMS::Get().HireNewEmployee(_currentEmpPlayerData);
    ClosePanelClicked();
}
}
