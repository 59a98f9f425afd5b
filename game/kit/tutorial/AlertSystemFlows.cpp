// What changes the list of steps: side flows and variants.
#include "engine/storage/Preferences.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/foundation/Prefs.h"
#include "game/guide/KeyTasksManager.h"
#include "game/kit/TutorialPanelManager.h"
#include "game/kit/ads/EventsTracker.h"
#include "game/kit/tutorial/AlertList.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/staff/EMS.h"
#include "game/staff/EMSDataManager.h"

namespace Marrowby
{
namespace
{
/// The feature of that remote record is on.
template <class Record> bool HasExperienceOf()
{
    const Record* record = JsonABTestManager::Get().GetFetchedTest<Record>();
    return record && record->experienceType != decltype(record->experienceType)::none;
}

bool CanHireFirstCashier()
{
    return EMS::Get().HiresCentrally() && ShopDataManager::Get().GetService(ServicesType::HiringEmployeeOrCashier).purchased &&
           Prefs::UserLevel() >= EMSDataManager::Get().GetBasicStats(0, EmployeeType::Cashier).unlockUserLevel &&
           !EMS::Get().IsAnyEmployeeHired();
}

void ShowStaffCardIfDue()
{
    constexpr const char* kIsDue = "ShowEmsTutorialUpgrade";
    if (EMS::Get().experienceType != EMSExperienceType::CentralWithUpgrades || Engine::Preferences::GetInt(kIsDue) != 1) return;
    Engine::Preferences::SetInt(kIsDue, 0);
    TutorialPanelManager::Get().EnqueueToOpenTutorialPanel(TutorialPanelType::EMSIntro);
    TutorialPanelManager::Get().InitiateEnqueuedPanelsOpening();
}

bool HasUseFor(SideFlow flow)
{
    switch (flow)
    {
    case SideFlow::Ems: return CanHireFirstCashier();
    case SideFlow::TipJar: return TipJarManager::Get().IsImprovedTipJarActive();
    case SideFlow::OnlineDelivery: return HasExperienceOf<OnlineDeliveryAbTest>();
    case SideFlow::DailyTasks:
    case SideFlow::DailyTasksClaim: return HasExperienceOf<DailyTasksAbTest>();
    case SideFlow::Vip:
    case SideFlow::Litter:
    case SideFlow::Spillage: break;
    }
    return true;
}
}

Engine::Routine AlertSystem::AddFlow(SideFlow flow)
{
    co_await Engine::Until([this] { return _hasBegun; }); // the splash has waited for the remote records as long as it could
    if (_list->Has(flow) || IsFlowCompleted(flow)) co_return;
    if (flow == SideFlow::Ems) ShowStaffCardIfDue();
    if (!HasUseFor(flow)) co_return;
    const bool goesLast = flow == SideFlow::Ems || flow == SideFlow::Vip;
    _list->Add(flow, goesLast ? std::nullopt : activeAlert);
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
    ResumeActiveAlert();
}

// Variants

void AlertSystem::UpdatePriceUpgradeFtue()
{
    const bool upgrades = ShopDataManager::Get().PricingExperience() == ProductPricingExpType::productUpgrade;
    if (upgrades) EventsTracker::Get().ReplaceTutorialSequenceStep(TutorialStepType::priceAdjusted, TutorialStepType::itemUpgraded);
    _list->Choose(VariantSet::Pricing, upgrades);
    FindFirstPendingStep();
}

void AlertSystem::UpdateEmsFtue()
{
    _list->Choose(VariantSet::Ems, EMS::Get().experienceType == EMSExperienceType::CentralWithUpgrades);
    FindFirstPendingStep();
}

void AlertSystem::UpdateCleaningFtue()
{
    _list->Choose(VariantSet::Cleaning, !TrashManager::Get().IsRecyclingEnabled());
    FindFirstPendingStep();
}

void AlertSystem::UpdateKeyTaskFtue()
{
    _list->Choose(VariantSet::KeyTasks, KeyTasksManager::Get().keyTasksExperienceType != KeyTasksExpType::none);
    FindFirstPendingStep();
}
}
