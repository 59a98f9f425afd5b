/*
 * Turns what happens at the store's computer into completed steps and sub-steps of AlertSystem. It
 * keeps no state of its own: each call asks AlertSystem which step is active and answers for that
 * one. Opened comes at the start of a visit and TabChosen at each tab, while the two closing
 * functions decide whether a staff step, hiring or upgrading, is finished.
 */
#include "game/store_computer/ComputerTutorial.h"
#include "engine/storage/Preferences.h"
#include "game/game_ui/TutorialPanelManager.h"
#include "game/player/trolley/TrolleyBatteryTutorial.h"
#include "game/staff/EMS.h"
#include "game/tutorial_tasks/AlertSystem.h"

namespace Marrowby::ComputerTutorial
{
namespace
{
// When the tab is chosen while the step is active, the hand is the sub-step that counts as done.
struct TabHand { ShopPanelType tab; AlertName step; AlertSubStepName hand; };

// The first matching row wins, so order matters where a tab stands in several rows: on Upgrades,
// an active licence step comes before a shop section step.
constexpr TabHand kTabHands[] = {
    {ShopPanelType::Market, AlertName::AddProductToCart, AlertSubStepName::Menu1},
    {ShopPanelType::Market, AlertName::NewFurniturePurchase, AlertSubStepName::Menu1},
    {ShopPanelType::Market, AlertName::PlaceFridge, AlertSubStepName::Menu1},
    {ShopPanelType::Licenses, AlertName::NewLicencePurchase, AlertSubStepName::Menu2},
    {ShopPanelType::Expansion, AlertName::NewShopSectionPurchase, AlertSubStepName::Menu3},
    {ShopPanelType::Upgrades, AlertName::NewLicencePurchase, AlertSubStepName::Menu2},
    {ShopPanelType::Upgrades, AlertName::NewShopSectionPurchase, AlertSubStepName::Menu3},
};

bool CanStaffBeUpgraded() { return EMS::Get().experienceType == EMSExperienceType::CentralWithUpgrades; }

std::optional<AlertName> ActiveStaffStep()
{
    // An empty optional equals no step, so having no active alert also ends in nullopt.
    const std::optional<AlertName> step = AlertSystem::Get().activeAlert;
    return step == AlertName::EmsTutorialHire || step == AlertName::EmsTutorialUpgrade ? step : std::nullopt;
}

/// Where staff can't be upgraded, hiring is all there is to learn.
void SkipUpgradeStepAfterHiring(AlertName step)
{
    if (step != AlertName::EmsTutorialHire || CanStaffBeUpgraded()) return;
    AlertSystem::Get().MarkCompleted(AlertName::EmsTutorialUpgrade);
    // Written only when the key is absent, so a value stored earlier stays as it is.
    if (!Engine::Preferences::Has("ShowEmsTutorialUpgrade")) Engine::Preferences::SetInt("ShowEmsTutorialUpgrade", 1);
}

void CompleteStaffStep(AlertName step)
{
    AlertSystem& tutorial = AlertSystem::Get();
    tutorial.OnAlertSubStepCompleted(AlertSubStepName::ShopCloseBtn);
    // The card is only queued here. ShopExperienceManager::EndVisit opens the queue when the
    // computer is closed.
    if (step == AlertName::EmsTutorialHire && CanStaffBeUpgraded())
        TutorialPanelManager::Get().EnqueueToOpenTutorialPanel(TutorialPanelType::EMSIntro);
    tutorial.OnAlertStepCompleted();
}
}

void Opened(ShopExperienceType style)
{
    TrolleyBatteryTutorial::Get().CompleteStepVisual(TrolleyBatteryTutStep::Shop);
    AlertSystem& tutorial = AlertSystem::Get();
    const bool upgrades = tutorial.IsActiveAndNotCompleted(AlertName::EmsTutorialUpgrade);
    // While the upgrade alert is paused, opening by side button must not count as following its
    // hand to the shop button.
    if (style == ShopExperienceType::SideButton && upgrades && tutorial.pauseEmsUpgradeAlert) return;
    tutorial.OnAlertSubStepCompleted(AlertSubStepName::ShopBtn);
    if (style == ShopExperienceType::MainMenu && (upgrades || tutorial.IsActiveAndNotCompleted(AlertName::EmsTutorialHire)))
        tutorial.OnAlertSubStepCompleted(AlertSubStepName::MainMenu);
}

void TabChosen(ShopExperienceType style, ShopPanelType type)
{
    AlertSystem& tutorial = AlertSystem::Get();
    const AlertSubStepName staffHand = style == ShopExperienceType::MainMenu ? AlertSubStepName::MainMenu : AlertSubStepName::Menu6;
    // The staff tab isn't in the table because its hand depends on the style of the computer, not
    // on the tab alone.
    if (type == ShopPanelType::Employee && tutorial.IsActive(AlertName::EmsTutorialHire))
        return tutorial.OnAlertSubStepCompleted(staffHand);
    const auto isPointedAt = [&](const TabHand& row) { return row.tab == type && tutorial.IsActive(row.step); };
    const auto pointed = std::ranges::find_if(kTabHands, isPointedAt);
    // With NewShopSectionPurchase active, choosing Upgrades passes over the sixth row, whose step
    // isn't active, and completes Menu3 from the seventh. Without a match nothing is reported.
    if (pointed != std::end(kTabHands)) tutorial.OnAlertSubStepCompleted(pointed->hand);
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
    if (!step) return tutorial.OnAlertSubStepCompleted(AlertSubStepName::ShopCloseBtn);
    tutorial.tutorialOverlay.Hide();
    SkipUpgradeStepAfterHiring(*step);
    // Leaving the tab before the step's task is done hides the overlay but keeps the step active.
    if (tutorial.IsStepCompleted(*step)) CompleteStaffStep(*step);
}

void MainMenuClosed()
{
    AlertSystem& tutorial = AlertSystem::Get();
    const std::optional<AlertName> step = ActiveStaffStep();
    // Here the sub-step decides: a staff step ends only if the tutorial was already waiting for
    // the close button. Otherwise closing is reported as an ordinary sub-step.
    if (!step || tutorial.GetCurrentAlertSubStep() != AlertSubStepName::ShopCloseBtn)
        return tutorial.OnAlertSubStepCompleted(AlertSubStepName::ShopCloseBtn);
    SkipUpgradeStepAfterHiring(*step);
    tutorial.tutorialOverlay.Hide();
    CompleteStaffStep(*step);
}
}
