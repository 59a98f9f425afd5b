/*
 * Reads the season pass file and answers what each level gives. Every season starts with a copy of
 * the shared levels, over which its own entry lays its multiplier, its machine and single rewards.
 * Of reads the file on first use and keeps the result, while CheckFile runs the same reading only
 * for its checks. A broken rule throws a JsonError before any pass is handed out.
 */
#include "game/rewards/season/SeasonPassSO.h"
#include "engine/storage/Json.h"
#include "game/economy/Purse.h"
#include "game/foundation/Static.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/foundation/types/ItemType.h"

namespace Marrowby
{
namespace
{
constexpr std::string_view kPassFile = "economy/season_passes.json";
// The table may grow but not shrink below this: 30 levels pass, 29 are refused.
constexpr size_t kReachedLevels = 30;

/// Takes the place of what the shared levels give there.
struct OwnReward
{
    // Counts from 1, unlike a row. The default 0 lies outside what ReadPasses accepts.
    int level = 0;
    SeasonRewardCategory track = SeasonRewardCategory::Premium;
    SeasonReward reward;
    ENGINE_FIELDS(level, track, reward)
};

struct PassEntry
{
    SeasonNameType season = SeasonNameType::None;
    int seasonXPMultiplier = 1;
    ArcadeMachineType arcadeMachineType = ArcadeMachineType::SantaFlight;
    std::vector<OwnReward> rewards;
    ENGINE_FIELDS(season, seasonXPMultiplier, arcadeMachineType, rewards)
};

struct PassFile
{
    std::vector<SeasonPassSO::Level> levels;
    std::vector<PassEntry> seasons;
    ENGINE_FIELDS(levels, seasons)
};

void CheckPassFile(bool holds, std::string_view what)
{
    if (!holds) throw Engine::JsonError(fmt::format("{}: {}", kPassFile, what));
}

auto ReadPasses()
{
    const auto file = Engine::LoadContent<PassFile>(kPassFile);
    CheckPassFile(file.levels.size() >= kReachedLevels, fmt::format("levels must be at least {}: players have reached them", kReachedLevels));
    for (size_t row = 0; row < file.levels.size(); ++row)
        CheckPassFile(file.levels[row].place == int(row), fmt::format("levels[{}] has place {}: saves count places, so no row ever moves; "
                                                                      "add new ones at the end", row, file.levels[row].place));
    // Equal values are refused too: 100, 250, 250 fails at row 2. Each level but the last thus has
    // a range of XP that isn't empty, which the fitting of saved progress relies on.
    for (size_t row = 1; row < file.levels.size(); ++row)
        CheckPassFile(file.levels[row].xp > file.levels[row - 1].xp, fmt::format("levels[{}].xp must be above the one before", row));

    std::array<SeasonPassSO, Engine::kCountOf<SeasonNameType>> passes;
    // Fills the place of None as well, and a season without an entry keeps exactly this.
    passes.fill({.levels = file.levels});
    for (const PassEntry& entry : file.seasons)
    {
        SeasonPassSO& pass = passes[size_t(entry.season)];
        pass.seasonXPMultiplier = entry.seasonXPMultiplier;
        pass.arcadeMachineType = entry.arcadeMachineType;
        for (const OwnReward& own : entry.rewards)
        {
            CheckPassFile(own.level >= 1 && own.level <= pass.TotalLevels(), fmt::format("{} has no level {}", entry.season, own.level));
            // Level 5 is row 4. The reward is replaced whole, not field by field, while the
            // level's place and xp stay as shared. If two entries name the same level and track,
            // the later one wins.
            SeasonPassSO::Level& level = pass.levels[size_t(own.level - 1)];
            (own.track == SeasonRewardCategory::Free ? level.free : level.premium) = own.reward;
        }
    }
    return passes;
}

Static<std::optional<decltype(ReadPasses())>> s_passes;
}

bool SeasonReward::IsLook() const
{
    return type == SeasonRewardType::Exterior || type == SeasonRewardType::Wallpaper || type == SeasonRewardType::Tile;
}

// Lists what doesn't stay, so a type added to the enum counts as a thing for the store unless it
// is named here.
bool SeasonReward::IsForTheStore() const
{
    using enum SeasonRewardType;
    return type != Energy && type != Cash && type != SeasonalGoods && type != Buff;
}

// With an amount of 20, a present worth 120.7 pays 120, and an amount of 200 stays 200. While the
// present is no more than 50 the table's amount holds, or a new store would get 50 instead of 20.
// An amount of 0 stays 0, so a reward without cash doesn't gain any.
int SeasonReward::Cash() const
{
    constexpr float kPresent = 50; // $, in the first levels
    const float present = Purse::PresentAtThisLevel(kPresent);
    return amount > 0 && present > kPresent ? std::max(amount, int(present)) : amount;
}

// A row outside the levels throws std::out_of_range.
const SeasonReward& SeasonPassSO::Reward(SeasonRewardCategory track, int row) const
{
    const Level& level = levels.at(size_t(row));
    return track == SeasonRewardCategory::Free ? level.free : level.premium;
}

void SeasonPassSO::CheckFile() { ReadPasses(); }

const SeasonPassSO& SeasonPassSO::Of(SeasonNameType season)
{
    // If reading throws, nothing is stored, and the next call tries again.
    if (!*s_passes) s_passes = ReadPasses();
    return (**s_passes)[size_t(season)];
}
}
