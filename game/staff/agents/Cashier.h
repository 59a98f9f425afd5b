#pragma once
#include "engine/core/Event.h"
#include "game/staff/agents/EmployeeBase.h"

namespace Marrowby
{
class PlayerCashCounter;
struct CashierSkills;

/// Stands behind a till, which then scans and bills by itself, and moves to another where somebody can be served while nobody
/// can here. While the player serves, the cashier waits outside the store.
class Cashier : public EmployeeBase
{
public:
    explicit Cashier(std::shared_ptr<EmployeePlayerData> data) : EmployeeBase(std::move(data)) {}

protected:
    Engine::Routine Work() override;
    void ApplyStats() override;
    void OnHired() override;
    void OnDestroy() override { Release(); }

private:
    PlayerCashCounter& CashCounter();
    bool IsCounterFree();
    bool FindNewCashCounter();
    CashierSkills Skills() const;
    void Reserve();
    void Release();

    Engine::Routine WaitForCashCounter();
    Engine::Routine StaffCashCounter();
    Engine::Routine ProcessCustomers();
    bool CanServe();
    void OnScanningStarted(float seconds);

    Engine::Ref<PlayerCashCounter> _cashCounter, _reserved;
    Engine::Subscription _jobStarted;
};
}
