/*
 * Turns the entries of the reward tables into prizes: a text is parsed into a type and a pack
 * index, and that index picks the amount or the item from the poor or the rich table. Packs are
 * counted from 1 in the text and from 0 in memory.
 */
#include "game/rewards/passes/DailyChainRewardsSO.h"
#include "engine/core/Numbers.h"
#include <algorithm>

namespace Marrowby
{
std::optional<MiniPassReward> MiniPassReward::Parse(std::string_view text)
{
    const std::vector<std::string_view> words = Engine::Split(text, ' ');
    const auto type = Engine::ParseEnum<MiniPassRewardType>(words.front());
    // Anything but two words, or a second word that is no number, gives 0, which the check below
    // refuses.
    const int pack = words.size() == 2 ? Engine::ParseInt(words.back()).value_or(0) : 0;
    if (!type || pack < 1 || pack > int(kPacks)) return std::nullopt;
    return MiniPassReward{*type, size_t(pack - 1)};
}

Prize MiniPassPrizes::Of(const MiniPassReward& reward) const
{
    const MiniPassProductReward& goods = MiniPassProductRewards[reward.pack];
    switch (reward.type)
    {
    case MiniPassRewardType::Cash: return {.cash = CashPrizes[reward.pack]};
    case MiniPassRewardType::Energy: return {.energy = EnergyPrizes[reward.pack]};
    case MiniPassRewardType::Product: return {.product = goods.ItemType, .boxes = goods.NumberOfBoxes};
    case MiniPassRewardType::Decor: return {.decor = MiniPassDecorRewards[reward.pack]};
    }
    return {};
}

std::vector<Prize> DailyChainRewardsSO::RewardsOf(int option, int day) const
{
    option = std::clamp(option, 0, 3);
    const size_t row = size_t(std::clamp(day, 0, kDays - 1));
    std::vector<Prize> prizes;
    const auto add = [&](const MiniPassReward& reward) { prizes.push_back((option < 2 ? poor : rich).Of(reward)); };
    // Parity picks the row: option 3 is not below 2, so rich, and odd, so thirteen.
    if (option % 2 == 0) std::ranges::for_each(nine[row], add);
    else std::ranges::for_each(thirteen[row], add);
    return prizes;
}
}
