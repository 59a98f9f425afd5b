#pragma once
#include "engine/core/Fields.h"
#include "game/rewards/passes/Prize.h"
#include <array>
#include <vector>

namespace Marrowby
{
ENGINE_ENUM(MiniPassRewardType, Cash, Energy, Product, Decor);

/// A kind of prize and which of its packs, written "Energy 2".
struct MiniPassReward
{
    static constexpr size_t kPacks = 5;
    MiniPassRewardType type{};
    size_t pack = 0; ///< from 0

    static std::optional<MiniPassReward> Parse(std::string_view text);
    static constexpr const char* kExpected = "Cash, Energy, Product or Decor, and a pack from 1 to 5";
};

struct MiniPassProductReward
{
    Marrowby::ItemType ItemType{};
    int NumberOfBoxes = 1;
    ENGINE_FIELDS(ItemType, NumberOfBoxes)
};

/// What the packs are worth.
struct MiniPassPrizes
{
    std::array<int, MiniPassReward::kPacks> CashPrizes{}, EnergyPrizes{};
    std::array<MiniPassProductReward, MiniPassReward::kPacks> MiniPassProductRewards{};
    std::array<DecorType, MiniPassReward::kPacks> MiniPassDecorRewards{};
    ENGINE_FIELDS(CashPrizes, EnergyPrizes, MiniPassProductRewards, MiniPassDecorRewards)

    Prize Of(const MiniPassReward& reward) const;
};

/// `rewards/daily_chain.json` in the folder `content`: a short and a long row for each day, and two tables of prizes for them.
struct DailyChainRewardsSO
{
    static constexpr int kDays = 7;
    MiniPassPrizes poor, rich;
    std::array<std::array<MiniPassReward, 9>, kDays> nine{};
    std::array<std::array<MiniPassReward, 13>, kDays> thirteen{};
    ENGINE_FIELDS(poor, rich, nine, thirteen)

    /// The options are 0 poor 9, 1 poor 13, 2 rich 9 and 3 rich 13. Stored numbers beyond the tables count as the nearest.
    std::vector<Prize> RewardsOf(int option, int day) const;
};
}
