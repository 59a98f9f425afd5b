/*
 * Fills two cards that lie on top of each other, the contract and the question whether to end it,
 * and keeps one of them active at a time. ShowFirePanel opens the panel for a record and sets the
 * texts that stay fixed; UpdateTimer refreshes those that depend on the minutes left, and must be
 * called again as they run down. Firing goes from the first card through ShowConfirmationPanel to
 * the second, whose button ends in FireButtonClicked.
 */
#include "game/staff/panels/EmployeeFiringPanel.h"
#include "engine/core/Numbers.h"
#include "engine/tween/Tween.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/models/people/EmployeeModel.h"
#include "game/staff/EMS.h"

namespace Marrowby
{
using namespace Engine;

Node EmployeeFiringPanel::Layout()
{
    // Both pointers are taken before the nodes are moved into the overlay, since a moved node no
    // longer gives them.
    Node contract = Contract(), confirmation = Confirmation();
    _contract = contract.get();
    _confirmation = confirmation.get();
    return Overlay{.width = kFill, .height = kFill}(std::move(contract), std::move(confirmation));
}

Node EmployeeFiringPanel::Contract()
{
    return StreetCard(
        &_person,
        Row{.width = kFill, .gap = 18, .pack = Align::End}(Fact("💵", "", "ContractPaid", &_salaryValueText),
                                                           Fact("🕐", "ContractHours", "ContractAgreed", &_durationInfoText)),
        Row{.gap = 24}(Label{.term = "", .role = TextRole::Figure, .as = &_remainingTimeText},
                       Label{.term = "ContractLeft", .role = TextRole::Label},
                       Bar{.width = 640, .look = Surface::FillGood, .track = Surface::TrackLight, .height = 44, .as = &_remainingTimeBar},
                       Column{.width = kFill},
                       PushButton{.term = "Fire", .press = {this, &EmployeeFiringPanel::ShowConfirmationPanel, true},
                                  .look = Surface::Danger, .width = 250, .height = kButtonHeight}));
}

/// "Stay" is where "Fire" was, so a double tap fires nobody.
Node EmployeeFiringPanel::Confirmation()
{
    return StreetCard(
        &_sadPerson,
        Column{.width = kFill, .align = Align::Start}(Label{.term = "ContractLost", .align = Align::Start, .wrap = true, .as = &_lossText}),
        Row{.gap = 24}(PushButton{.term = "Fire", .press = {this, &EmployeeFiringPanel::FireButtonClicked}, .look = Surface::Danger,
                                  .width = 300, .height = kButtonHeight, .name = "ReallyFire"},
                       PushButton{.term = "KeepEmployee", .press = {this, &EmployeeFiringPanel::ShowConfirmationPanel, false},
                                  .width = kFill, .height = kButtonHeight}));
}

void EmployeeFiringPanel::ShowFirePanel(std::shared_ptr<EmployeePlayerData> data)
{
    constexpr int kFewestMinutes = 3;
    // With 3 minutes left the panel opens; with 2 the call does nothing.
    if (data->remainingWorkMins < kFewestMinutes) return;
    Open(data);
    EmployeeLook look = EMS::Get().uiManager->LookOf(*data);
    ShowPerson(*_person, look, fmt::format("Fire{}", data->employeeType));
    // The same look is used again with another mood, so both cards show the same person. The first
    // portrait has to be made before this change.
    look.mood = PersonLook::Mood::Sad;
    ShowPerson(*_sadPerson, look, "ReallySendHome");
    _salaryValueText->SetText(MoneyWithCents(data->currentStreetExpSalary));
    _durationInfoText->SetParameter("VALUE", std::to_string(data->streetExpWorkingHours));
    _contract->SetActive(true);
    _confirmation->SetActive(false);
    // Comes after Open, because it returns at once while the panel is inactive and reads the
    // current record.
    UpdateTimer();
}

void EmployeeFiringPanel::UpdateTimer()
{
    if (!IsPanelActive()) return;
    const int minutes = _currentEmpPlayerData->remainingWorkMins;
    if (minutes <= 0) return ClosePanelClicked();
    const std::string time = NumberText::Padded(minutes / 60) + ":" + NumberText::Padded(minutes % 60);
    _remainingTimeText->SetText(time);
    _lossText->SetParameter("VALUE", time);
    // With 90 minutes left of 3 hours, 1.5 / 3 fills half the bar. The inner limit prevents a
    // division by zero hours, the outer one keeps the fill at 1 when more time is left than was
    // agreed.
    _remainingTimeBar->SetFill(std::min(float(minutes) / 60 / float(std::max(_currentEmpPlayerData->streetExpWorkingHours, 1)), 1.0f));
}

void EmployeeFiringPanel::ShowConfirmationPanel(bool asks)
{
    _contract->SetActive(!asks);
    _confirmation->SetActive(asks);
    Widget* shown = (asks ? _confirmation : _contract).Get();
    // Quick presses on the two cards can overlap, so an older tween is stopped before the scale is
    // set back to 0.9.
    Tween::StopAll(shown);
    shown->SetLocalScale(0.9f);
    Tween::Scale(shown, 1, 0.25f, {.ease = Ease::OutBack});
}

void EmployeeFiringPanel::FireButtonClicked()
{
    // A press that arrives after the panel has closed, by an earlier press or by the timer, fires
    // nobody.
    if (!IsPanelActive()) return;
    EMS::Get().FireEmployee(_currentEmpPlayerData);
    ClosePanelClicked();
}
}
