#pragma once
#include "game/foundation/DecorType.h"
#include <array>

namespace Marrowby
{
/// Tracks of the managers' pass.
ENGINE_ENUM(MSPSubType, Free, Pro, Elite);

struct MSPSubRewardDatum
{
    int cashReward = 0, energyReward = 0;
    DecorType decorType = DecorType::None;
};

/// What each track gives at a store level.
struct MSPLevelRewardDatum
{
    int level = 0;
    std::array<MSPSubRewardDatum, 3> subBasedRewards; ///< in the order of MSPSubType
};
}
