#include "game/rewards/season/SeasonSaveData.h"
#include "engine/core/Log.h"
#include "engine/storage/Json.h"
#include "game/rewards/season/SeasonPassSO.h"

namespace Marrowby
{
namespace
{
SeasonSaveData Fitted(SeasonSaveData record)
{
    const SeasonPassSO& pass = SeasonPassSO::Of(record.SeasonPassName);
    record.SeasonCurrentLevel = std::clamp(record.SeasonCurrentLevel, 1, pass.TotalLevels());
    record.SeasonCurrentXP = std::clamp(record.SeasonCurrentXP, pass.XpOf(record.SeasonCurrentLevel), pass.XpOf(pass.TotalLevels()));
    record.FreeTierRewardsClaimed.resize(pass.levels.size());
    record.PremiumTierRewardsClaimed.resize(pass.levels.size());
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
    if (json.empty()) return std::nullopt;
    try { return Fitted(Engine::FromJsonText<SeasonSaveData>(json, "SeasonData")); }
    catch (const Engine::JsonError& e)
    {
        Engine::Log::Error("The season's progress can't be read: {}", e.what());
        return std::nullopt;
    }
}

bool SeasonSaveData::IsClaimed(SeasonRewardCategory track, int row) const
{
    return (track == SeasonRewardCategory::Free ? FreeTierRewardsClaimed : PremiumTierRewardsClaimed).at(size_t(row));
}

void SeasonSaveData::SetClaimed(SeasonRewardCategory track, int row)
{
    (track == SeasonRewardCategory::Free ? FreeTierRewardsClaimed : PremiumTierRewardsClaimed).at(size_t(row)) = true;
}
}
