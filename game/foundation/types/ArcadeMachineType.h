#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// The arcade games. Saves keep the numbers; the names are terms and part of the keys of high scores.
ENGINE_ENUM(ArcadeMachineType, SantaFlight, ZodiacSnake, LovePop, FlappyPlane);
}
