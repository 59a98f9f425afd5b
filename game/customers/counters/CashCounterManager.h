#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/Static.h"

namespace Marrowby
{
class CashCounterBase;

/// All cash counters of the store.
class CashCounterManager : public AbstractSingleton<CashCounterManager>
{
public:
    static inline Static<bool> anyCounterActivatedByUser; ///< the player serves at one
    Engine::Ref<CashCounterBase> userCashCounter;         ///< that one
    bool AnyCustomerInAnyCounterQueue() const { NOT_BUILT("the queues at the counters"); return false; }
    void SetLevel(int level) { NOT_BUILT("the level of the counters"); } ///< of the laptop's table, too
    void AddCashCounter(CashCounterBase* counter) { NOT_BUILT("the list of counters"); }
    void RemoveCashCounter(CashCounterBase* counter) { NOT_BUILT("the list of counters"); }

protected:
    void OnAwake() override {}
};
}
