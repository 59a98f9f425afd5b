#include "game/staff/agents/Cashier.h"
#include "game/customers/CustomerBase.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/counters/PlayerCashCounter.h"
#include "game/foundation/types/TaskReports.h"
#include "game/staff/EMS.h"
#include "game/staff/EMSDataManager.h"
#include "game/staff/agents/JobDurationIndicator.h"

namespace Marrowby
{
namespace
{
constexpr float kLeastWait = 2;         // seconds outside the store, so that the player can step away from the till and back
constexpr float kScanningStroke = 1.3f; // seconds in which the clip scans one item
constexpr float kFacingCustomers = -90; // degrees
constexpr glm::vec3 kCashierPoint = TillPlaces::kCashier - glm::vec3(0.14f, 0, 0); // closer than the player, for the hands to reach
}

// The till

PlayerCashCounter& Cashier::CashCounter()
{
    if (!_cashCounter) _cashCounter = dynamic_cast<PlayerCashCounter*>(CashCounterManager::Get().GetCashCounter());
    return *_cashCounter;
}

bool Cashier::IsCounterFree() { return !CashCounter().IsActivatedByUser() && !CashCounter().IsHeld(); }

bool Cashier::FindNewCashCounter()
{
    auto* other = dynamic_cast<PlayerCashCounter*>(CashCounterManager::Get().IsAnyOtherCashCounterAvailable(&CashCounter()));
    if (other) _cashCounter = other;
    return other;
}

void Cashier::Reserve()
{
    _reserved = &CashCounter();
    _reserved->SetCashier(Skills());
    _jobStarted = _reserved->cashierJobStarted.Add([this](float seconds) { OnScanningStarted(seconds); });
}

void Cashier::Release()
{
    _jobStarted.End();
    if (_reserved) std::exchange(_reserved, nullptr)->SetCashier(std::nullopt);
}

// The record

CashierSkills Cashier::Skills() const
{
    const auto stats = EMSDataManager::Get().GetEmployeeData<CashierStats>(IndexId());
    return {.scanningDuration = stats.GetScanningDuration(Level()),
            .tipsPercentage = stats.GetTipsPercentage(Level())};
}

void Cashier::ApplyStats()
{
    const float ofBeginner = EMSDataManager::Get().GetEmployeeData<CashierStats>(IndexId()).GetScanningDuration(0);
    ShowSpeed(SpeedTrail::Behind::Hands, ofBeginner / Skills().scanningDuration);
    if (_reserved) _reserved->SetCashier(Skills());
}

void Cashier::OnHired()
{
    TaskReports::UpdateTaskProgress(KeyTaskType::SubMechanic, KeyTaskId::HireCashier, 1);
    if (State() == EmployeeStateType::WaitingAtHiringSpot && IsCounterFree()) Reserve(); // the contract is paid: the till is the cashier's
}

// The work

Engine::Routine Cashier::Work()
{
    while (!MustLeave())
    {
        if (!IsCounterFree()) _cashCounter = nullptr; // the player may have left another one free
        if (IsCounterFree()) co_await StaffCashCounter();
        else co_await WaitForCashCounter();
    }
    Release();
}

Engine::Routine Cashier::WaitForCashCounter()
{
    const auto mustLeave = [this] { return MustLeave(); };
    const EmployeePathHandler::Spot spot = EMS::Get().employeePathHandler.GetWaitPoint();
    co_await WalkTo(spot ? *spot : EmployeePathHandler::CashierShopExitPoint(), WalkType::NormalWalk, mustLeave);
    Animation().PlayIdle(IdleType::IdleFour);
    co_await Engine::Seconds(kLeastWait);
    co_await Engine::Until([this] { return MustLeave() || IsCounterFree(); });
    co_await WalkTo(EmployeePathHandler::ShopEntryPoint(), WalkType::NormalWalk, mustLeave);
}

/// Until the cashier must leave or is needed at another till. A reserved till can be neither moved nor sold.
Engine::Routine Cashier::StaffCashCounter()
{
    Reserve();
    co_await WalkTo({.place = kCashierPoint, .anchor = CashCounter().Owner(), .yaw = kFacingCustomers}, WalkType::NormalWalk,
                    [this] { return MustLeave(); });
    while (!MustLeave())
    {
        MarkWorking();
        if (CanServe()) co_await ProcessCustomers();
        else if (FindNewCashCounter()) break;
        else co_await Engine::NextFrame();
    }
    Release();
}

/// Anyone asleep or on the phone has to be roused by the player.
bool Cashier::CanServe()
{
    const CustomerBase* first = CashCounter().FirstCustomer();
    return first && !first->IsCustomerInInteractionState();
}

/// A fired or striking cashier finishes the sale in hand.
Engine::Routine Cashier::ProcessCustomers()
{
    CashCounter().SetCashierWorking(true);
    while (CanServe() && (CashCounter().processingCustomer || !MustLeave()))
    {
        if (!CashCounter().HasItems()) Animation().PlayIdle();
        co_await Engine::NextFrame();
    }
    CashCounter().SetCashierWorking(false);
    Animation().PlayIdle();
    JobIndicator().Hide();
}

void Cashier::OnScanningStarted(float seconds)
{
    JobIndicator().FillIndicator(seconds);
    Animation().PlayWork(WorkType::ScanItem, kScanningStroke / Skills().scanningDuration);
}
}
