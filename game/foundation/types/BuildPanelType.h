#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// What is being placed, as the buttons for it need it.
ENGINE_ENUM(BuildPanelType, Box, Rack, SpecialFurniture, CashCounter, GroundDecor, ArcadeMachine, WallDecor, SelfCheckout);
}
