#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// How a step of a rolling offer is paid for.
ENGINE_ENUM(RollingOffersType, Free, Rewarded);
}
