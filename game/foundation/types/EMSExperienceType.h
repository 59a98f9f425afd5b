#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// How staff is managed: hired in the street or on the store's computer.
ENGINE_ENUM(EMSExperienceType, StreetHiring, CentralWithUpgrades, CentralWithSlider);
}
