/*
 * Pays the extra rewards of a store level when it is reached, at most once for each level. The
 * amounts depend on the player's test group, and a stored list with one mark for each level
 * records what was claimed.
 */
#include "game/rewards/passes/LevelUpRewardSO.h"
#include "engine/storage/Json.h"
#include "engine/storage/Preferences.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/StoreLevel.h"
#include "game/foundation/types/ABTestData.h"
#include "game/rewards/passes/ClaimMarks.h"

namespace Marrowby
{
int RewardDatum::GetAmountValue(ABTestLeveUpReward group) const
{
    if (group == ABTestLeveUpReward::inActive) return 0;
    // The second group differs in energy only: with amount 30 and amount2 50 it gets 50 energy,
    // but 30 cash.
    return group == ABTestLeveUpReward::activeGroup2 && levelUpRewardType == LevelUpRewardType::Energy ? amount2 : amount;
}

Prize RewardDatum::PrizeFor(ABTestLeveUpReward group) const
{
    const int value = GetAmountValue(group);
    switch (levelUpRewardType)
    {
    case LevelUpRewardType::Cash: return {.cash = value};
    case LevelUpRewardType::Energy: return {.energy = value};
    case LevelUpRewardType::Products: return {.product = itemType, .boxes = value};
    case LevelUpRewardType::Decors: return {.decor = decorType, .boxes = value};
    }
    return {};
}

void LevelUpRewardSO::OnAwake()
{
    _levelUpReward = Engine::LoadContent<std::vector<LevelWiseLevUpRew>>("rewards/level_up.json");
    StoreLevel::onLevelReached.Add(this, &LevelUpRewardSO::ClaimLevelReward);
}

std::vector<Prize> LevelUpRewardSO::GetLevelUpReward(int level) const
{
    // A value that the enum doesn't name is treated like the first group, because only the other
    // two are compared.
    const auto group = ABTestLeveUpReward(ABTestData::GetABTestIntValue(ABTestType::LevelUpRewards));
    const auto entry = std::ranges::find(_levelUpReward, level, &LevelWiseLevUpRew::levelNo);
    std::vector<Prize> prizes;
    if (entry == _levelUpReward.end()) return prizes;
    // An inactive group has the amount 0 everywhere and so gets an empty list.
    for (const RewardDatum& reward : entry->levelReward)
        if (reward.GetAmountValue(group) > 0) prizes.push_back(reward.PrizeFor(group));
    return prizes;
}

void LevelUpRewardSO::ClaimLevelReward(int levelNo)
{
    constexpr const char* kClaimed = "LevelUpRewardLevelNo";
    const size_t levels = size_t(ShopDataManager::Get().GetShopMaxLevel());
    const std::optional<std::string> stored = Engine::Preferences::FindText(kClaimed);
    std::vector<int> marks = stored ? ArrayFromString(*stored, levels, 1) : std::vector<int>(levels);
    const bool hasEntry = std::ranges::count(_levelUpReward, levelNo, &LevelWiseLevUpRew::levelNo) > 0;
    // Level 1 has the mark at index 0. A level without an entry is left unmarked, while one with
    // an entry is marked even if the group gets nothing.
    if (!hasEntry || levelNo < 1 || size_t(levelNo) > levels || marks[size_t(levelNo - 1)] != 0) return;

    marks[size_t(levelNo - 1)] = 1;
    Engine::Log::Info("{}", StringFromArray(marks));
    // Stored before anything is given, so that a repeated call finds the mark.
    Engine::Preferences::SetText(kClaimed, StringFromArray(marks));
    for (const Prize& prize : GetLevelUpReward(levelNo)) prize.Give(CashSourceType::LevelUp, EnergySourceType::LevelUpEnergy);
}
}
