#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/* None marks what belongs to no season. */
ENGINE_ENUM(SeasonNameType, None, Xmas24, ChineseNewYear25, Love2025);
}
