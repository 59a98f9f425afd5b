/*
 * Carries a player's season progress between saved text and a record that fits the pass as it is
 * now. Fresh and FromText both go through Fitted, which moves the XP to the present levels and
 * makes room for every claim. ToText stores where the current level began and ended, and Fitted
 * needs that pair at the next loading to notice and follow a changed table.
 */
#include "game/rewards/season/SeasonSaveData.h"
#include "engine/core/Log.h"
#include "engine/storage/Json.h"
#include "game/economy/LevelRules.h"
#include "game/rewards/season/SeasonPassSO.h"

namespace Marrowby
{
namespace
{
/// The last level has no end.
XpRange RangeOf(const SeasonPassSO& pass, int level) { return {pass.XpOf(level), pass.XpOf(std::min(level + 1, pass.TotalLevels()))}; }

SeasonSaveData Fitted(SeasonSaveData record)
{
    const SeasonPassSO& pass = SeasonPassSO::Of(record.SeasonPassName);
    record.SeasonCurrentLevel = std::max(record.SeasonCurrentLevel, 1);
    // A level beyond the table keeps its number and XP untouched, so the progress isn't lost when
    // the pass has those levels again.
    if (record.HasKnownLevel())
    {
        const XpRange before{record.SeasonLevelXP, record.SeasonNextLevelXP}, now = RangeOf(pass, record.Level());
        // On the last level both ends are the same, as with 30 levels RangeOf(30) gives XpOf(30)
        // twice. Such a range has nothing to convert into, and the clamp below sets the XP.
        if (before.Holds(record.SeasonCurrentXP) && now.min < now.max)
            record.SeasonCurrentXP = ConvertXp(record.SeasonCurrentXP, before, now);
        // The XP may pass the end of its level but not the start of the last one; the level itself
        // isn't raised here.
        record.SeasonCurrentXP = std::clamp(record.SeasonCurrentXP, now.min, pass.XpOf(pass.TotalLevels()));
    }
    // Grows the lists with unclaimed entries and never cuts them, so each row of the pass can be
    // asked for in IsClaimed.
    for (auto* claimed : {&record.FreeTierRewardsClaimed, &record.PremiumTierRewardsClaimed})
        claimed->resize(std::max(claimed->size(), pass.levels.size())); // what was claimed beyond them stays claimed
    return record;
}
}

SeasonSaveData SeasonSaveData::Fresh(SeasonNameType season)
{
    SeasonSaveData record;
    record.SeasonPassName = season;
    return Fitted(std::move(record));
}

std::optional<SeasonSaveData> SeasonSaveData::FromText(std::string_view json)
{
    // An empty text simply means no record and isn't logged as an error.
    if (json.empty()) return std::nullopt;
    try { return Fitted(Engine::FromJsonText<SeasonSaveData>(json, "SeasonData")); }
    catch (const Engine::JsonError& e)
    {
        Engine::Log::Error("The season's progress can't be read: {}", e.what());
        return std::nullopt;
    }
}

std::string SeasonSaveData::ToText() const
{
    SeasonSaveData record = *this;
    // For a level beyond the table, the pair from loading is kept, since the range of the last
    // level would not belong to it.
    if (HasKnownLevel())
    {
        const XpRange range = RangeOf(SeasonPassSO::Of(SeasonPassName), Level());
        record.SeasonLevelXP = range.min;
        record.SeasonNextLevelXP = range.max;
    }
    return Engine::ToJsonText(record);
}

// A saved level of 35 in a pass of 30 gives 30, and HasKnownLevel is then false.
int SeasonSaveData::Level() const { return std::min(SeasonCurrentLevel, SeasonPassSO::Of(SeasonPassName).TotalLevels()); }

bool SeasonSaveData::IsClaimed(SeasonRewardCategory track, int row) const
{
    return (track == SeasonRewardCategory::Free ? FreeTierRewardsClaimed : PremiumTierRewardsClaimed).at(size_t(row));
}

void SeasonSaveData::SetClaimed(SeasonRewardCategory track, int row)
{
    (track == SeasonRewardCategory::Free ? FreeTierRewardsClaimed : PremiumTierRewardsClaimed).at(size_t(row)) = true;
}
}
