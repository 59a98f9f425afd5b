/*
 * Decides each frame whether the card above an employee shows, how wide it is and what it says.
 * Awake builds it once in its narrow form, with the words transparent. LateUpdate then weighs the
 * employee's record, the job ring and the distance to the player, hands the answer to Toggle, and
 * while the sign is shown lets Arrange set the width and ShowTexts the words.
 */
#include "game/staff/agents/EmployeeInfoPopup.h"
#include "engine/tween/Tween.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/kit/hands/Hands.h"
#include "game/staff/EMS.h"
#include "game/staff/StaffParts.h"
#include "game/staff/agents/EmployeeBase.h"
#include "game/staff/agents/JobDurationIndicator.h"

namespace Marrowby
{
namespace
{
constexpr float kInfoWithin = 5, kUpgradeWithin = 7.5f; // metres from the player
constexpr float kCardHeight = 140, kInfoWidth = 375, kButtonWidth = 130;
}

void EmployeeInfoPopup::Awake()
{
    using namespace Engine;
    const auto showCard = [data = _employee.Data()] { EMS::Get().uiManager->ShowEmployeePanel(data); };
    Node card = Overlay{.look = Surface::Card, .width = kButtonWidth, .height = kCardHeight, .as = &_card}(
        At{kLeft, {16, 0}}(Row{.gap = 12, .as = &_info}(
            Overlay{.as = &_face},
            Column{.width = 236, .align = Align::Start}(
                Label{.term = "", .align = Align::Start, .as = &_employeeNameTxt},
                Label{.term = "", .role = TextRole::Small, .align = Align::Start, .as = &_remainingTimeTxt}))),
        At{kRight, {-16, 0}}(Overlay{.as = &_upgrade}(
            PushButton{.term = "", .press = showCard, .icon = "upgrade", .width = 98, .height = 102, .name = "UpgradeEmployee"})));
    card->SetCatchesTouches(false); // a drag to look around may begin on it
    _info->SetTakesTouches(false);
    _info->SetAlpha(0);
    // The card goes inside another overlay, which becomes the sign. The base class scales the sign
    // while Arrange resizes the card, and each first stops the tweens of its own widget; on a
    // single widget, a change of width would cut off the growing.
    Put(Engine::Overlay{}(std::move(card)));
}

void EmployeeInfoPopup::ShowFace(const EmployeeLook& look)
{
    _face->Clear();
    _face->Put(Portrait{.look = look, .size = 104, .pale = 0.35f});
}

void EmployeeInfoPopup::LateUpdate()
{
    const EmployeeCommonState state = _employee.Data()->employeeCommonState;
    const bool isAtWork = state == EmployeeCommonState::Working || state == EmployeeCommonState::HiredPrev;
    const bool hasButton = _employee.InfoPropForUpgrade();
    const float distance = glm::distance(Hands::Get().PlayerTransform()->Position(), Owner()->Position());
    const bool wouldCoverCustomers = Hands::anyCounterActivatedByUser;
    // At 6 metres, an employee with the button shows it alone and one without stays hidden; at 5
    // or less, both show the words.
    Toggle(isAtWork && !_job.IsBusy() && !wouldCoverCustomers && distance <= (hasButton ? kUpgradeWithin : kInfoWithin));
    if (IsShown())
    {
        Arrange(hasButton, distance <= kInfoWithin);
        ShowTexts();
    }
    // Needed for a hidden sign too: it switches the pin off once the sign has shrunk to nothing.
    OverheadSign::LateUpdate();
}

void EmployeeInfoPopup::Arrange(bool hasButton, bool isExpanded)
{
    using Engine::Tween;
    constexpr float kSeconds = 0.3f, kOverlap = 16;
    // LateUpdate calls this every frame while the sign is shown, and tweens restarted each time
    // would not finish. The fields start as true and false to match what Awake builds.
    if (hasButton == _hasButton && isExpanded == _isExpanded) return;
    _hasButton = hasButton;
    _isExpanded = isExpanded;
    _upgrade->SetActive(hasButton);
    // With words and button the card is 375 + 130 - 16 = 489 wide.
    const float width = !isExpanded ? kButtonWidth : hasButton ? kInfoWidth + kButtonWidth - kOverlap : kInfoWidth;
    Tween::StopAll(_card.Get());
    Tween::StopAll(_info.Get());
    Tween::Size(_card.Get(), {width, kCardHeight}, kSeconds);
    // The words show only while the card is wide enough for them.
    Tween::Alpha(_info.Get(), isExpanded ? 1 : 0, kSeconds, {.ease = isExpanded ? Engine::Ease::InQuad : Engine::Ease::OutCubic});
}

void EmployeeInfoPopup::ShowTexts()
{
    const EmployeePlayerData& data = *_employee.Data();
    if (EMS::Get().HiresCentrally())
    {
        _employeeNameTxt->SetTerm(EMS::Get().uiManager->GetEmployeeUIData(data).employeeName);
        return _remainingTimeTxt->SetTerm(fmt::format("{}ET", Engine::NameOf(data.employeeType)));
    }
    // 125 minutes read 02:05. Without the clamp, -1 would read 00:-1.
    const int minutes = std::max(data.remainingWorkMins, 0);
    _employeeNameTxt->SetText(data.name);
    _remainingTimeTxt->SetText(fmt::format("🕐 {:02}:{:02}", minutes / 60, minutes % 60));
}
}
