// The rewards of the season, except those that cost an advertisement.
#include "bench/shopkeeper/Chores.h"
#include "game/rewards/season/SeasonPassManager.h"
#include "game/rewards/season/SeasonPassSO.h"

namespace Marrowby::Chores
{
/// One at a time: some lead to other panels, which he leaves like any other.
bool ClaimSeasonReward(Keeper& keeper)
{
    const SeasonPassManager& season = SeasonPassManager::Get();
    if (!season.IsAnyRewardUnclaimed()) return false;
    for (int row = 0; row < season.Level(); ++row)
        for (const SeasonRewardCategory track : Engine::ValuesOf<SeasonRewardCategory>())
        {
            if (season.StateOf(track, row) != SeasonRewardState::Claimable || season.Pass().Reward(track, row).needsAd) continue;
            keeper.LeaveTill();
            keeper.Tap("Season");
            keeper.world.Advance(1);
            keeper.Tap(fmt::format("{} {}", track, row + 1));
            keeper.Await("the season's reward", [&] { return season.StateOf(track, row) == SeasonRewardState::Claimed; });
            keeper.world.Advance(1.5);
            return true;
        }
    return false;
}
}
