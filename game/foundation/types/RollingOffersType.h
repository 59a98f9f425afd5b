#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// What analytics calls a step of a rolling offer. All are claimed alike.
ENGINE_ENUM(RollingOffersType, Free, Rewarded, Starter, Bonus, Weekend, Festive, Milestone, Finale);
}
