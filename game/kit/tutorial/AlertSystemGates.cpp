// What the tutorial allows so far.
#include "engine/storage/Preferences.h"
#include "game/kit/tutorial/AlertList.h"
#include "game/kit/tutorial/AlertSystem.h"

namespace Marrowby
{
bool AlertSystem::IsStepCompleted(AlertName name) const { return Engine::Preferences::GetInt(Engine::NameOf(name)) == 1; }
// While _pauseAlert is set this is false even for the active step, so CompleteIfActive lets
// reports pass without completing it.
bool AlertSystem::IsActiveAndNotCompleted(AlertName name) const { return IsActive(name) && !IsStepCompleted(name) && !_pauseAlert; }

/// The names rise along the list, as far as gates need it. Without an active step, the mark of the step before decides.
bool AlertSystem::HasReached(AlertName name, AlertName before) const
{
    // With BoxPick or a later step active, CanStartInteractions is true whatever the marks say.
    // Before the tutorial has begun there is no active step, so a returning player is let through
    // by the mark of MoveAround.
    return activeAlert ? *activeAlert >= name : IsStepCompleted(before);
}

bool AlertSystem::CanStartInteractions() const { return HasReached(AlertName::BoxPick, AlertName::MoveAround); }
// Asks for the mark itself, so it opens only when that step is done, wherever the player is in the
// list.
bool AlertSystem::CanUseGate() const { return IsStepCompleted(AlertName::SliderPriceChange); }
// A stored mark of StoreOpen isn't enough before the tutorial has begun.
bool AlertSystem::CanShopOpenAlert() const { return _hasBegun && HasReached(AlertName::StartCheckOut, AlertName::StoreOpen); }
bool AlertSystem::CanUseLaptop() const { return IsStepCompleted(AlertName::Complete2Checkouts); }
bool AlertSystem::CanStartShowingShopBtn() const { return CanUseLaptop(); }
bool AlertSystem::CanStartMoveRacks() const { return HasReached(AlertName::NewFurniturePurchase, AlertName::NewLicencePurchase); }

// Leaves out the side flows by their names, which come from EmsTutorialHire on, even when they
// stand between open steps. The result points into the list, so don't keep it across a change of
// flows or variants.
const AlertStep* AlertSystem::NextLesson() const
{
    const auto next = std::ranges::find_if(_list->Steps(), [this](const AlertStep& step) {
        return step.name < AlertName::EmsTutorialHire && !IsStepCompleted(step.name); });
    return next == _list->Steps().end() ? nullptr : &*next;
}

// A flow without any steps counts as completed, and AddFlow then leaves it out.
bool AlertSystem::IsFlowCompleted(SideFlow flow) const
{
    return std::ranges::all_of(_list->StepsOf(flow), [this](const AlertStep& step) { return IsStepCompleted(step.name); });
}

bool AlertSystem::IsEMSAlertsCompleted() const { return IsFlowCompleted(SideFlow::Ems); }
bool AlertSystem::IsVipAlertsCompleted() const { return IsFlowCompleted(SideFlow::Vip); }
bool AlertSystem::IsTipJarAlertsCompleted() const { return IsFlowCompleted(SideFlow::TipJar); }
bool AlertSystem::IsDailyTasksAlertsCompleted() const { return IsFlowCompleted(SideFlow::DailyTasks); }
bool AlertSystem::IsDailyTasksClaimAlertsCompleted() const { return IsFlowCompleted(SideFlow::DailyTasksClaim); }
bool AlertSystem::IsLitterAlertsCompleted() const { return IsFlowCompleted(SideFlow::Litter); }
bool AlertSystem::IsSpillAlertsCompleted() const { return IsFlowCompleted(SideFlow::Spillage); }
bool AlertSystem::IsOnlineDeliveryAlertsCompleted() const { return IsFlowCompleted(SideFlow::OnlineDelivery); }
}
