#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// What the player chooses a look for. The number is the position in the saved selection.
ENGINE_ENUM(CustomizationType, Logo, Banner, ExteriorTop, ExteriorWall, InteriorFloor, InteriorWall);
}
