#pragma once
#include "game/customers/counters/CashCounterBase.h"

namespace Marrowby
{
/// A till with a place for the player or a cashier behind it.
class PlayerCashCounter : public CashCounterBase
{
public:
    using CashCounterBase::CashCounterBase;

    void Activate() override;
    void ReadyToBeProcessed() override;

private:
    Engine::Routine ServeByItself();
};
}
