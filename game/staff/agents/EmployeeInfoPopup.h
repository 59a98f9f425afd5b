#pragma once
#include "game/staff/agents/OverheadSign.h"

namespace Marrowby
{
class EmployeeBase;
class JobDurationIndicator;
struct EmployeeLook;

/// Tells a player who comes near who an employee is and how long he will stay. One who could be trained shows a button for that from
/// farther away; the rest slides out of it.
class EmployeeInfoPopup : public OverheadSign
{
public:
    EmployeeInfoPopup(const EmployeeBase& employee, const JobDurationIndicator& job) : _employee(employee), _job(job) {}

    void ShowFace(const EmployeeLook& look);
    bool IsExpanded() const { return _isExpanded; }

protected:
    void Awake() override;
    void LateUpdate() override;

private:
    void Arrange(bool hasButton, bool isExpanded);
    void ShowTexts();

    const EmployeeBase& _employee;
    const JobDurationIndicator& _job;
    Engine::Ref<Engine::Widget> _card, _info, _face, _upgrade;
    Engine::Ref<Engine::Text> _employeeNameTxt, _remainingTimeTxt;
    bool _hasButton = true, _isExpanded = false;
};
}
