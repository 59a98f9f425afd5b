/*
 * Tells which step of the staff tutorial is due and moves it on when the page opens, somebody is
 * hired or an upgrade is paid for. Nothing is stored here: the answers are read from AlertSystem
 * each time, so they change as soon as a step is marked completed.
 */
#include "game/staff/panels/StaffTutorial.h"
#include "game/foundation/types/AlertName.h"
#include "game/kit/IShopExperience.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/kit/tutorial/TutorialSequence.h"
#include "game/staff/EMS.h"

namespace Marrowby::StaffTutorial
{
namespace
{
constexpr float kBeforeUpgradeHand = 2, kBeforeExitHand = 0.3f; // seconds
}

bool AsksForHiring() { return AlertSystem::Get().IsActiveAndNotCompleted(AlertName::EmsTutorialHire); }

// The hire alert is still the active one but already completed, the state Hired() leaves behind.
bool AsksToLeaveAfterHiring() { return AlertSystem::Get().IsActive(AlertName::EmsTutorialHire) && !AsksForHiring(); }

bool AsksForUpgrade()
{
    const AlertSystem& tutorial = AlertSystem::Get();
    // The pause set in Hired() holds this step back even though its alert may be active.
    return tutorial.IsActiveAndNotCompleted(AlertName::EmsTutorialUpgrade) && !tutorial.pauseEmsUpgradeAlert;
}

void PageOpened(Engine::Widget* cashiersCard)
{
    if (!AsksForHiring() && !AsksForUpgrade()) return;
    AlertSystem& tutorial = AlertSystem::Get();
    tutorial.tutorialOverlay.Hide();
    tutorial.OnAlertSubStepCompleted(AlertSubStepName::Menu6);
    if (AsksForUpgrade()) tutorial.tutorialOverlay.Highlight(cashiersCard, AlertSubStepName::EmployeeUpgrade, false, kBeforeUpgradeHand);
}

void Hired()
{
    AlertSystem& tutorial = AlertSystem::Get();
    // Has to be asked before MarkCompleted() below, which turns the answer to false.
    if (AsksForHiring())
    {
        tutorial.tutorialOverlay.Hide();
        tutorial.OnAlertSubStepCompleted(AlertSubStepName::EmployeeHire);
        tutorial.TrackTutorialStep(TutorialStepType::emsTutorialHire);
        if (EMS::Get().experienceType == EMSExperienceType::CentralWithUpgrades) tutorial.pauseEmsUpgradeAlert = true;
    }
    // Also done for hiring outside the tutorial, so that it won't ask for it afterwards.
    tutorial.MarkCompleted(AlertName::EmsTutorialHire);
}

void PaidForUpgrade(EmployeeType type)
{
    AlertSystem& tutorial = AlertSystem::Get();
    if (tutorial.IsStepCompleted(AlertName::EmsTutorialUpgrade)) return;
    const bool isActive = tutorial.IsActiveAndNotCompleted(AlertName::EmsTutorialUpgrade), isCashier = type == EmployeeType::Cashier;
    // Read before MarkCompleted() too, or the cashier's upgrade would never lead on to the exit.
    const bool wasLed = isCashier && AsksForUpgrade();
    if (isActive) tutorial.tutorialOverlay.Hide();
    // Upgrading somebody else is tracked even when the step isn't active; a cashier's upgrade is
    // tracked only if it is.
    if (isActive || !isCashier) tutorial.TrackTutorialStep(TutorialStepType::emsTutorialUpgrade);
    tutorial.MarkCompleted(AlertName::EmsTutorialUpgrade);
    if (wasLed)
    {
        tutorial.OnAlertSubStepCompleted(AlertSubStepName::EmployeeUpgrade);
        Engine::Widget* exit = IShopExperience::Instance()->CloseButtonRect();
        tutorial.tutorialOverlay.Highlight(exit, AlertSubStepName::ShopCloseBtn, false, kBeforeExitHand);
    }
    else if (isActive) tutorial.OnAlertStepCompleted();
}
}
