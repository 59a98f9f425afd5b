#pragma once
#include "game/staff/panels/StreetPanel.h"

namespace Marrowby
{
/// Shows what is left of a contract, and ends it early. Asks for confirmation with a sad face; there is no refund.
class EmployeeFiringPanel : public StreetPanel
{
public:
    Engine::Node Layout();

    void ShowFirePanel(std::shared_ptr<EmployeePlayerData> data); ///< not in the contract's last minutes
    void UpdateTimer();                                           ///< it closes when the contract is over
    void FireButtonClicked();

private:
    Engine::Node Contract();
    Engine::Node Confirmation();
    void ShowConfirmationPanel(bool asks);

    Engine::Ref<Engine::Widget> _contract, _confirmation, _person, _sadPerson;
    Engine::Ref<Engine::Text> _salaryValueText, _durationInfoText, _remainingTimeText, _lossText;
    Engine::Ref<Engine::Image> _remainingTimeBar;
};
}
