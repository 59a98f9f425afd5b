#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// What a panel hides while it covers the store: everything, the movement controls or the HUD.
ENGINE_ENUM(FullScreenType, None, AllUIDisable, ControlsUIDisable, HudUIDisable);
}
