#pragma once
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/counters/PlayerCashCounter.h"

namespace Marrowby
{
/// From now on everybody at a till is served without the player. Call it again after a restart, and for a till that is added later.
inline void LetCashiersServe()
{
    for (CashCounterBase* counter : CashCounterManager::Get().CashCounters())
    {
        auto* till = dynamic_cast<PlayerCashCounter*>(counter);
        if (!till) continue;
        till->SetCashier(CashierSkills{.scanningDuration = 0.5f, .tipsPercentage = 1});
        till->SetCashierWorking(true);
    }
}
}
