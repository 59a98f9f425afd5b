/*
 * Lists kinds of litter and spillage; inserting one midway would change what saves mean.
 */
#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
// Saved as numbers.
ENGINE_ENUM(LitterType, SevenUpBottleLitter, CanLitter, ChipsLitter, SunFlowerBottleLitter, WhippedCreamLitter);
ENGINE_ENUM(SpillageType, Spillage01, Spillage02);
}
