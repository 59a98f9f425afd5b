/*
 * Turns what the player does at the computer into completed steps of the tutorial. A table links
 * tabs with the sub-steps that point at them, both for marking the buttons and for reporting a
 * choice. Closing a tab or the whole computer takes a separate path while a staff step is active,
 * because that is where such a step is brought to its end.
 */
#include "game/computer/ComputerTutorial.h"
#include "game/foundation/types/AlertName.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/staff/EMS.h"
#include "game/store/trolley/TrolleyBatteryTutorial.h"

namespace Marrowby::ComputerTutorial
{
namespace
{
struct TabHand { ShopPanelType tab; AlertSubStepName hand; };

// A tab may have several rows, and a sub-step may belong to several tabs, so the loops over this
// table run to the end instead of stopping at the first match. Choosing Upgrades, for example,
// reports both Menu2 and Menu3. A tab without a row is passed over in silence.
constexpr TabHand kTabHands[] = {
    {ShopPanelType::Market, AlertSubStepName::Menu1},    {ShopPanelType::Licenses, AlertSubStepName::Menu2},
    {ShopPanelType::Expansion, AlertSubStepName::Menu3}, {ShopPanelType::Upgrades, AlertSubStepName::Menu2},
    {ShopPanelType::Upgrades, AlertSubStepName::Menu3},  {ShopPanelType::Employee, AlertSubStepName::Menu6},
    {ShopPanelType::Shop, AlertSubStepName::Menu7},
};

bool CanStaffBeUpgraded() { return EMS::Get().experienceType == EMSExperienceType::CentralWithUpgrades; }

std::optional<AlertName> ActiveStaffStep()
{
    const std::optional<AlertName> step = AlertSystem::Get().activeAlert;
    // Empty both when no step is active and when the active one has nothing to do with staff.
    return step == AlertName::EmsTutorialHire || step == AlertName::EmsTutorialUpgrade ? step : std::nullopt;
}

/// Where staff can't be upgraded, hiring is all there is to learn.
void SkipUpgradeStepAfterHiring(AlertName step)
{
    if (step == AlertName::EmsTutorialHire && !CanStaffBeUpgraded()) AlertSystem::Get().MarkCompleted(AlertName::EmsTutorialUpgrade);
}

void CompleteStaffStep()
{
    AlertSystem& tutorial = AlertSystem::Get();
    tutorial.OnAlertSubStepCompleted(AlertSubStepName::ShopCloseBtn);
    tutorial.OnAlertStepCompleted();
}
}

void MarkTab(Engine::Widget& button, ShopPanelType type)
{
    for (const TabHand& row : kTabHands)
        if (row.tab == type) MarkForTutorial(button, row.hand);
}

void Opened()
{
    TrolleyBatteryTutorial::Get().CompleteStepVisual(TrolleyBatteryTutStep::Shop);
    AlertSystem& tutorial = AlertSystem::Get();
    // While the upgrade step is paused, opening the computer mustn't count as progress in it.
    if (tutorial.IsActiveAndNotCompleted(AlertName::EmsTutorialUpgrade) && tutorial.pauseEmsUpgradeAlert) return;
    tutorial.OnAlertSubStepCompleted(AlertSubStepName::ShopBtn);
}

void TabChosen(ShopPanelType type)
{
    for (const TabHand& row : kTabHands)
        if (row.tab == type) AlertSystem::Get().OnAlertSubStepCompleted(row.hand);
}

void HeaderChosen()
{
    AlertSystem& tutorial = AlertSystem::Get();
    if (tutorial.IsActiveAndNotCompleted(AlertName::NewShopSectionPurchase))
        tutorial.OnAlertSubStepCompleted(AlertSubStepName::Expansion_Tab1);
}

void EMSTutorialOnPanelClose()
{
    AlertSystem& tutorial = AlertSystem::Get();
    const std::optional<AlertName> step = ActiveStaffStep();
    // Outside the staff steps, leaving a tab counts as pressing the close button.
    if (!step) return tutorial.OnAlertSubStepCompleted(AlertSubStepName::ShopCloseBtn);
    tutorial.tutorialOverlay.Hide();
    SkipUpgradeStepAfterHiring(*step);
    // Leaving the tab before the step is done only hides the overlay, and the step stays active.
    if (tutorial.IsStepCompleted(*step)) CompleteStaffStep();
}

void MainMenuClosed()
{
    AlertSystem& tutorial = AlertSystem::Get();
    const std::optional<AlertName> step = ActiveStaffStep();
    if (!step || tutorial.GetCurrentAlertSubStep() != AlertSubStepName::ShopCloseBtn)
        return tutorial.OnAlertSubStepCompleted(AlertSubStepName::ShopCloseBtn);
    SkipUpgradeStepAfterHiring(*step);
    tutorial.tutorialOverlay.Hide();
    // Here the step ends without a look at IsStepCompleted: that the tutorial had got as far as
    // the close button is enough.
    CompleteStaffStep();
}
}
