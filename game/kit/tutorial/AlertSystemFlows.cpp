// What changes the list of steps: side flows and variants.
#include "game/kit/ads/EventsTracker.h"
#include "game/kit/tutorial/AlertList.h"
#include "game/kit/tutorial/AlertSystem.h"

namespace Marrowby
{
Engine::Routine AlertSystem::AddFlow(SideFlow flow)
{
    // The checks below must follow this wait: Begin chooses the economy variant and may mark the
    // tip jar steps, and another call may have added the same flow meanwhile.
    co_await Engine::Until([this] { return _hasBegun; }); // the splash has waited for the remote records as long as it could
    if (_list->Has(flow) || IsFlowCompleted(flow)) co_return;
    if (!PrepareFlow(flow)) co_return;
    const bool goesLast = flow == SideFlow::Ems || flow == SideFlow::Vip;
    // Most flows follow the active step, so they come next without interrupting it. Ems and Vip
    // wait behind everything that is in the list, and so does any flow that comes when no step is
    // active.
    _list->Add(flow, goesLast ? std::nullopt : activeAlert);
    // An unfinished active step stays, since the search reaches it before the new flow. If it is
    // marked already, as during OnAlertStepCompletedEvent, the search goes past it. This also ends
    // a pause.
    ResumeActiveAlert();
}

void AlertSystem::ActivateEmsTutorial() { StartRoutine(AddFlow(SideFlow::Ems)); }
void AlertSystem::ActivateVipTutorial() { StartRoutine(AddFlow(SideFlow::Vip)); }
void AlertSystem::StartTipJarAlert() { StartRoutine(AddFlow(SideFlow::TipJar)); }
void AlertSystem::StartOnlineDeliveryAlert() { StartRoutine(AddFlow(SideFlow::OnlineDelivery)); }
void AlertSystem::ActivateLitterTutorial() { StartRoutine(AddFlow(SideFlow::Litter)); }
void AlertSystem::ActivateSpillageTutorial() { StartRoutine(AddFlow(SideFlow::Spillage)); }
void AlertSystem::ActivateDailyTasksTutorial() { StartRoutine(AddFlow(SideFlow::DailyTasks)); }
void AlertSystem::ActivateDailyTasksClaimTutorial() { StartRoutine(AddFlow(SideFlow::DailyTasksClaim)); }

void AlertSystem::DeactivateVipTutorial()
{
    if (!_list->Has(SideFlow::Vip)) return;
    _list->Remove(SideFlow::Vip);
    // If a step of this flow was active, it is no longer in the list, and the search moves to the
    // first open one or to none.
    ResumeActiveAlert();
}

// Variants

void AlertSystem::Choose(VariantSet set)
{
    // Before Begin only this choice takes effect, as the search below returns at once. Begin then
    // finds the list in the right variant.
    _list->Choose(set, IsSecondExperience(set));
    FindFirstPendingStep();
}

void AlertSystem::UpdatePriceUpgradeFtue()
{
    if (IsSecondExperience(VariantSet::Pricing))
        EventsTracker::Get().ReplaceTutorialSequenceStep(TutorialStepType::priceAdjusted, TutorialStepType::itemUpgraded);
    Choose(VariantSet::Pricing);
}

void AlertSystem::UpdateEmsFtue() { Choose(VariantSet::Ems); }
void AlertSystem::UpdateCleaningFtue() { Choose(VariantSet::Cleaning); }
void AlertSystem::UpdateKeyTaskFtue() { Choose(VariantSet::KeyTasks); }
}
