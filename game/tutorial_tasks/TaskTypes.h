#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
// The names are part of preference keys.

/// First use of something, its repeated use, purchases with rising targets.
ENGINE_ENUM(KeyTaskType, Mechanic, SubMechanic, Progression);
ENGINE_ENUM(KeyTaskStatus, Locked, Unlocked, Completed, Claimed);

ENGINE_ENUM(DailyTaskId,
            None, DailyCheckout, DailyStockProduct, DailySpill, DailyLitter, DailyOrderProduct, DailyEarn, DailyUpgradeProduct);
ENGINE_ENUM(DailyTaskStatus, Locked, Unlocked, Completed, Claimed);
}
