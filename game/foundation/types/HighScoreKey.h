#pragma once
#include "game/foundation/types/ArcadeMachineType.h"

namespace Marrowby
{
/// The preference that keeps an arcade machine's best score.
inline std::string HighScoreKey(ArcadeMachineType machine) { return fmt::format("{}HighScore", machine); }
}
