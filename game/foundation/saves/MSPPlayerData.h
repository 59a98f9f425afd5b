#pragma once
#include "engine/storage/GraphRecord.h"

namespace Marrowby
{
/// What the player has claimed from the managers' pass, by level. Shared by the pass and the economy's save.
struct MSPPlayerData
{
    std::vector<bool> freeClaimed, proClaimed, eliteClaimed;
    bool passIntroduced = false;
    int32_t lastObservedLevel = 0;

    ENGINE_FIELDS(freeClaimed, proClaimed, eliteClaimed, passIntroduced, lastObservedLevel)
    static constexpr auto kGraph = Engine::ClassRecord("Marrowby.ManagersSeasonPass.Data.MSPPlayerData");
};
}
