#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
// Saved as numbers and named in content: never renumber them.
ENGINE_ENUM(RackType, VegetableRack, DryRack, Fridge, Freezer, Storage, Deli);
ENGINE_ENUM(VariationType, Single, Double, Corner, Round, DisplaySingle, DisplayDouble);
ENGINE_ENUM(DesignType, Default, Plastic, Wood, Steel, Xmas, CNY, Love25);
ENGINE_ENUM(CashCounterType, Fixed, Moveable, Self);
}
