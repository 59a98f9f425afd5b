// Damaged and forged records of the season. With -DSANITIZE=ON:
// fuzz-SavedSeason FOLDER tests/fuzz/seeds -max_total_time=180 (new findings go to FOLDER).
#include "engine/core/Log.h"
#include "game/rewards/season/SeasonPassSO.h"
#include "game/rewards/season/SeasonSaveData.h"

using namespace Marrowby;

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* bytes, size_t size)
{
    Engine::Log::SetPrinted(Engine::LogLevel::Error);
    const std::optional<SeasonSaveData> record = SeasonSaveData::FromText({reinterpret_cast<const char*>(bytes), size});
    if (!record) return 0;
    const int begin = SeasonPassSO::Of(record->SeasonPassName).XpOf(record->Level());
    if (record->HasKnownLevel() && record->SeasonCurrentXP < begin) __builtin_trap();
    for (const SeasonRewardCategory track : Engine::ValuesOf<SeasonRewardCategory>())
        record->IsClaimed(track, record->Level() - 1);
    return 0;
}
