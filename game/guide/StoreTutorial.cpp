/*
 * Connects the general tutorial to this store. The base class asks through overrides, and they
 * pass the questions on to the managers, FirstDay and StoreFacts, so no state is held here. Most
 * of them just read, but PrepareFlow may open an explanation, and HelpOut and the intro's end may
 * give out a crate.
 */
#include "game/guide/StoreTutorial.h"
#include "engine/storage/Preferences.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/guide/FirstDay.h"
#include "game/guide/KeyTasksManager.h"
#include "game/guide/StoreFacts.h"
#include "game/kit/TutorialPanelManager.h"
#include "game/kit/tutorial/AlertStep.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/services/delivery/OnlineDeliveryManager.h"
#include "game/staff/EMS.h"
#include "game/staff/EMSDataManager.h"

namespace Marrowby
{
namespace
{
/// The feature of that remote record is on.
template <class Record> bool HasExperienceOf()
{
    // A record that was not fetched counts as off, just like one whose type is none.
    const Record* record = JsonABTestManager::Get().GetFetchedTest<Record>();
    return record && record->experienceType != decltype(record->experienceType)::none;
}

bool CanHireFirstCashier()
{
    // The level needed is read from the first cashier's entry, index 0. Once anyone at all is
    // hired, this stays false for as long as they are employed.
    return EMS::Get().HiresCentrally() && ShopDataManager::Get().GetService(ServicesType::HiringEmployeeOrCashier).purchased &&
           Prefs::UserLevel() >= EMSDataManager::Get().GetBasicStats(0, EmployeeType::Cashier).unlockUserLevel &&
           !EMS::Get().IsAnyEmployeeHired();
}

/// Once, before the hand leads to the first cashier.
void ExplainStaff()
{
    constexpr const char* kIsExplained = "ShowEmsTutorialUpgrade";
    // Only the presence of the key counts, not its value, so storing 0 below is enough to prevent
    // a second showing.
    if (EMS::Get().experienceType != EMSExperienceType::CentralWithUpgrades || Engine::Preferences::Has(kIsExplained)) return;
    Engine::Preferences::SetInt(kIsExplained, 0);
    TutorialPanelManager::Get().EnqueueToOpenTutorialPanel(TutorialPanelType::EMSIntro);
    // Queueing alone is not relied on to show the panel; this call starts the opening.
    TutorialPanelManager::Get().InitiateEnqueuedPanelsOpening();
}
}

// False means that the flow must not start now. The staff flow has a side effect, so this is no
// mere query: its explanation is queued when the answer is yes.
bool StoreTutorial::PrepareFlow(SideFlow flow)
{
    switch (flow)
    {
    case SideFlow::Ems:
        if (!CanHireFirstCashier()) return false;
        ExplainStaff();
        return true;
    case SideFlow::TipJar: return TipJarManager::Get().IsImprovedTipJarActive();
    case SideFlow::OnlineDelivery: return HasExperienceOf<OnlineDeliveryAbTest>();
    case SideFlow::DailyTasks:
    case SideFlow::DailyTasksClaim: return HasExperienceOf<DailyTasksAbTest>();
    case SideFlow::Vip:
    case SideFlow::Litter:
    // These flows have no condition here and may start.
    case SideFlow::Spillage: break;
    }
    return true;
}

bool StoreTutorial::IsSecondExperience(VariantSet set) const
{
    const ShopDataManager& economy = ShopDataManager::Get();
    switch (set)
    {
    case VariantSet::Economy: return economy.economyExperience == EconomyExperience::Experience_v1130;
    case VariantSet::Pricing: return economy.PricingExperience() == ProductPricingExpType::productUpgrade;
    case VariantSet::Ems: return EMS::Get().experienceType == EMSExperienceType::CentralWithUpgrades;
    case VariantSet::KeyTasks: return KeyTasksManager::Get().keyTasksExperienceType != KeyTasksExpType::none;
    // Reversed against the others: the second experience is the one without recycling.
    case VariantSet::Cleaning: return !TrashManager::Get().IsRecyclingEnabled();
    }
    return false;
}

bool StoreTutorial::IsWorkDone(AlertName name) const { return FirstDay::IsWorkDone(name); }

void StoreTutorial::HelpOut()
{
    // Crates are given only on need, so repeated calls do not pile them up.
    if (FirstDay::NeedsAnotherCrate()) FirstDay::GiveCrate();
}

void StoreTutorial::SpawnFirstAppleCrateOnIntroCompleted()
{
    // The count guards against a second first crate if the intro is reported as completed again.
    if (FirstDay::CratesGiven() == 0) FirstDay::GiveCrate();
}

void StoreTutorial::MarkFirstDayAsDone() { FirstDay::MarkAsDone(); }
bool StoreTutorial::IsAtComputer() const { return StoreFacts::IsComputerOpen(); }
bool StoreTutorial::IsStaffOnStrike() const { return EMS::Get().IsAnyEmployeeOnStrike(); }
bool StoreTutorial::IsCourierThere() const { return OnlineDeliveryManager::Get().IsPlayerInFrontOfShop(); }
}
