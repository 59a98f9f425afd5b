/*
 * Fills the expansion lists before opening the tab; while the tutorial for a new shop section is
 * unfinished, it also opens the first header and completes the tutorial's tab step.
 */
#include "game/computer/ExpansionPanel.h"
#include "game/foundation/types/ABTestData.h"
#include "game/foundation/types/AlertName.h"
#include "game/kit/tutorial/AlertSystem.h"

namespace Marrowby
{
void ExpansionPanel::OpenShopPanel(bool skipAnimation)
{
    InitializeExpansions(ABTestData::NewShopExpansionAbTest());
    ExpansionLists::OpenShopPanel(skipAnimation);

    AlertSystem& tutorial = AlertSystem::Get();
    if (!tutorial.IsActiveAndNotCompleted(AlertName::NewShopSectionPurchase)) return;
    OpenHeader(0);
    tutorial.OnAlertSubStepCompleted(AlertSubStepName::Expansion_Tab1);
}
}
