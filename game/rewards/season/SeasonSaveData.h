#pragma once
#include "engine/core/Fields.h"
#include "game/foundation/types/SeasonNameType.h"
#include "game/foundation/types/SeasonRewardTypes.h"
#include <deque>
#include <optional>

namespace Marrowby
{
/// How far the player has come in a season. It stays when the season ends, until another one begins.
struct SeasonSaveData
{
    SeasonNameType SeasonPassName = SeasonNameType::Xmas24;
    int SeasonCurrentLevel = 1;
    int SeasonCurrentXP = 50;
    std::deque<bool> FreeTierRewardsClaimed, PremiumTierRewardsClaimed; ///< at least one for each level
    int SeasonLevelXP = 0, SeasonNextLevelXP = 0; ///< where the current level and the next began when it was saved; earlier versions: 0
    ENGINE_FIELDS(SeasonPassName, SeasonCurrentLevel, SeasonCurrentXP, FreeTierRewardsClaimed, PremiumTierRewardsClaimed, SeasonLevelXP,
                  SeasonNextLevelXP)

    static SeasonSaveData Fresh(SeasonNameType season);
    /// Fitted to its season's levels, whatever the text says; none if it isn't such a record.
    static std::optional<SeasonSaveData> FromText(std::string_view json);
    std::string ToText() const;

    int Level() const; ///< one that the season has: a later version may have had more
    bool HasKnownLevel() const { return SeasonCurrentLevel == Level(); }

    bool IsClaimed(SeasonRewardCategory track, int row) const;
    void SetClaimed(SeasonRewardCategory track, int row);
};
}
