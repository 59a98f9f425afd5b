#pragma once
#include "game/foundation/types/EconomyTypes.h"
#include <string>
#include <vector>

namespace Marrowby
{
/// Something that a level of the store brings.
struct LevelUnlock
{
    std::string icon, term;
    bool isProduct = false; ///< shown in a round frame
};

/// In the order in which the level-up panel shows them.
std::vector<LevelUnlock> UnlocksOf(int level);
/// The term that announces a service.
std::string_view ServiceName(ServicesType type);
}
