#include "game/customers/counters/PlayerCashCounter.h"
#include "engine/core/NotBuilt.h"

namespace Marrowby
{
void PlayerCashCounter::Activate() { NOT_BUILT("serving at the till"); }

void PlayerCashCounter::ReadyToBeProcessed()
{
    CashCounterBase::ReadyToBeProcessed();
    ActivatePanel(CheckoutMonitorPanelType::ScannedDetails);
    StartRoutine(ServeByItself());
}

Engine::Routine PlayerCashCounter::ServeByItself()
{
    constexpr double kUnpacking = 1.5; // seconds
    co_await Engine::Seconds(kUnpacking);
    Engine::Routine scan = AutoItemsScan();
    co_await scan;
    ActivatePanel(CheckoutMonitorPanelType::None);
    ProcessCustomer();
}
}
