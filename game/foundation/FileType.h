#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// The saves of a player that are copied to another machine.
ENGINE_ENUM(FileType, Shop, Rack, Box, UserPrefs);
}
