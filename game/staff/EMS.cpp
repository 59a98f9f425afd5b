/*
 * Carries out changes to the staff and keeps records, people in the scene and listeners in step.
 * Start hands a callback to EMSDataManager, and once the roster is complete, OnDataInitialized
 * makes the cards, spawns the saved staff and reads the licences. A change first alters the shared
 * record, then the person in the scene if there is one, and OnRosterChanged saves and tells the
 * listeners. Time reaches the staff through two StoreDay events, of which contracts use one in
 * street hiring and salaries the other in central hiring.
 */
#include "game/staff/EMS.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/StoreDay.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/foundation/types/StaffKind.h"
#include "game/kit/Panels.h"
#include "game/kit/Toasts.h"
#include "game/kit/ads/EventsTracker.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/staff/EMSDataManager.h"
#include "game/staff/StaffPrices.h"
#include "game/staff/agents/EmployeeBase.h"

namespace Marrowby
{
namespace
{
const std::vector<EMS::Record>& AllRecords() { return EMSDataManager::Get().employeesPlayerData; }

/// Keeps the guide from asking for an upgrade that no card offers.
void PauseUpgradeStep()
{
    AlertSystem& tutorial = AlertSystem::Get();
    if (tutorial.IsActiveAndNotCompleted(AlertName::EmsTutorialUpgrade)) tutorial.PauseAlerts();
}
}

void EMS::OnAwake()
{
    uiManager = Get<EmployeeUIManager>();
    _levelsAsked = EventsTracker::Get().onStaffLevelsAsked.Add([this] { return GetEmployeesLevelsForAnalytics(); });
}

void EMS::Start()
{
    EMSDataManager::Get().Initialize([this] { OnDataInitialized(); });
    StoreDay::onWagesDue.Add(this, &EMS::DeductDailySalaries);
    StoreDay::onGameClockOneSecondPassed.Add(this, &EMS::CountContractsDown);
}

// EMSDataManager runs this before it handles a switch of the hiring mode, because
// SwitchToStreetHiring relies on the licences read here.
void EMS::OnDataInitialized()
{
    uiManager->GenerateEmployeeCards();
    SpawnSavedEmployees();
    for (const StaffKind& kind : kStaffKinds)
        _licensesStatuses[size_t(kind.type)] = ShopDataManager::Get().SerivcesPurcashed(kind.hiringService);
    if (!HiresCentrally()) CheckStreetHiringEmployeeSpawning();
    onRosterChanged.Raise();
}

// The save comes before the event, so listeners run when the new state is already stored.
void EMS::OnRosterChanged()
{
    EMSDataManager::Get().SaveRoster();
    onRosterChanged.Raise();
}

void EMS::SetEmployeeLicenseStatus(EmployeeType type, bool purchased, bool checkNewSpawning)
{
    _licensesStatuses[size_t(type)] = purchased;
    if (checkNewSpawning) CheckStreetHiringEmployeeSpawning();
}

// Changes of the roster

void EMS::HireNewEmployee(const Record& data)
{
    data->employeeCommonState = EmployeeCommonState::HiredNew;
    CountForStaff(DayBasedStatsType::EmployeesHiredCount, LevelBasedStatsType::EmployeesHiredCount, 1);
    // Somebody already in the scene is reused. Spawning regardless would give one record two
    // people.
    if (EmployeeBase* employee = GetEmployee(data)) // a candidate, or somebody on the way home
    {
        employee->Hire();
        employee->UpdateStats();
    }
    else SpawnEmployee(data);
    OnRosterChanged();
}

void EMS::FireEmployee(const Record& data)
{
    data->employeeCommonState = EmployeeCommonState::Fired;
    OnRosterChanged();
}

void EMS::DismissAtOnce(const Record& data)
{
    // The record is marked and saved before the person goes, so the roster no longer counts him as
    // hired when he is destroyed.
    FireEmployee(data);
    if (EmployeeBase* employee = GetEmployee(data)) employee->DestroyEmployee();
}

void EMS::InitiateEmployeeStrike(const Record& data, bool status)
{
    // Whoever ends a strike comes back as HiredPrev, even if he was HiredNew when it began.
    data->employeeCommonState = status ? EmployeeCommonState::OnStrike : EmployeeCommonState::HiredPrev;
    OnRosterChanged();
}

void EMS::StatsUpgraded(const Record& data)
{
    if (EmployeeBase* employee = GetEmployee(data)) employee->UpdateStats();
    OnRosterChanged();
}

// Contracts and salaries

void EMS::CountContractsDown()
{
    if (HiresCentrally()) return;
    for (const auto& employee : _employees) employee->UpdateRemainingTime();
    uiManager->GameClockOneSecondPassed();
}

// Adds up wages for as long as the player can pay the running total, and sends everybody who
// doesn't fit on strike. The order of kStaffKinds, then of the records, decides who is paid first.
// With 100 in cash and wages of 60, 50 and 30, the first fits, the second would make 110 and
// strikes, and the third still fits at 90.
void EMS::DeductDailySalaries()
{
    if (!HiresCentrally()) return;
    Wage total;
    int newStrikers = 0;
    for (const StaffKind& kind : kStaffKinds)
        for (const Record& data : AllRecords())
        {
            if (data->employeeType != kind.type || !data->IsHiredOrWorking() || !uiManager->HasCard(*data)) continue;
            // A wage marked as paid covers one payday: the mark is used up here, and the next
            // payday charges him.
            if (std::exchange(data->isPaid, false)) continue;
            if (const Wage withIt = total + DailyWageOf(*data); CanPay(withIt)) total = withIt;
            else
            {
                // This raises onRosterChanged inside the loop over the records, so a listener must
                // not add or remove any.
                InitiateEmployeeStrike(data, true);
                ++newStrikers;
            }
        }
    // One charge for the whole sum, made before the OnRosterChanged below, so that its save
    // follows the payment.
    ChargeWage(total, false);
    if (IsAnyEmployeeOnStrike()) PauseUpgradeStep();
    OnRosterChanged();
    StartRoutine(TellOfSalaries(total.cash, newStrikers));
}

/// Not while a panel is open: the player should see the cash go, and learn why somebody walks out.
Engine::Routine EMS::TellOfSalaries(float paid, int newStrikers)
{
    co_await Engine::Until([] { return !Panels::IsAnyPanelActive() && !Panels::FullScreenVisible(); });
    // The cash was already taken by ChargeWage; this only announces it, as a negative amount.
    if (paid > 0) Purse::onPaidBefore.Raise(-paid);
    if (newStrikers == 0) co_return;
    Toasts::SetToastParameter("VALUE", std::to_string(newStrikers));
    Toasts::ShowWarning(LocalizationType::StrikeBegun);
}

// Questions

bool EMS::IsEmployeeHired(EmployeeType type) const
{
    return std::ranges::any_of(AllRecords(), [type](const Record& data) { return data->employeeType == type && data->IsHiredOrWorking(); });
}

bool EMS::IsAnyEmployeeHired() const { return std::ranges::any_of(AllRecords(), &EmployeePlayerData::IsHiredOrWorking); }

bool EMS::HasWorkFor(EmployeeType type) const { return type != EmployeeType::Cleaner || TrashManager::Get().isCleaningServiceActive(); }

bool EMS::IsAnyEmployeeOnStrike() const
{
    return std::ranges::count(AllRecords(), EmployeeCommonState::OnStrike, &EmployeePlayerData::employeeCommonState) > 0;
}

bool EMS::CanUpgradeAnEmployee() const
{
    return std::ranges::any_of(_employees, [](const auto& employee) { return employee->InfoPropForUpgrade(); });
}

// Writes one "[number:level]" for each type that has a card entry shown on the UI, where the
// number is the enum value plus 1. The level comes from the type's first record: -1 if he isn't
// hired or working, and 0 if there is no record. A type of value 0 whose first record works at
// level 2 gives "[1:2]".
std::string EMS::GetEmployeesLevelsForAnalytics() const
{
    std::string levels;
    for (const EmployeeType type : Engine::ValuesOf<EmployeeType>())
    {
        const auto isShown = [type](const EmployeeUIData& entry) { return entry.employeeType == type && entry.showOnUI; };
        if (std::ranges::none_of(uiManager->employeesUIData, isShown)) continue;
        const auto first = std::ranges::find(AllRecords(), type, &EmployeePlayerData::employeeType);
        const int level = first == AllRecords().end() ? 0 : (*first)->IsHiredOrWorking() ? (*first)->statsLevel : -1;
        levels += fmt::format("[{}:{}]", int(type) + 1, level);
    }
    return levels.empty() ? "[0,0]" : levels;
}
}
