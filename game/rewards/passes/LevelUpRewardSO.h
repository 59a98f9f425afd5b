#pragma once
#include "engine/core/Fields.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/types/ItemType.h"
#include "game/rewards/passes/Prize.h"
#include <vector>

namespace Marrowby
{
ENGINE_ENUM(LevelUpRewardType, Cash, Energy, Products, Decors);
/// The value of the test `LevelUpRewards`.
ENGINE_ENUM(ABTestLeveUpReward, inActive = 0, activeGroup1 = 10, activeGroup2 = 50);

struct RewardDatum
{
    LevelUpRewardType levelUpRewardType{};
    int amount = 0;   ///< cash, energy or boxes
    int amount2 = 50; ///< energy for the second group
    ItemType itemType = ItemType::Apple;
    DecorType decorType = DecorType::Poster1;
    ENGINE_FIELDS(levelUpRewardType, amount, amount2, itemType, decorType)

    int GetAmountValue(ABTestLeveUpReward group) const;
    Prize PrizeFor(ABTestLeveUpReward group) const;
};

struct LevelWiseLevUpRew
{
    int levelNo = 0;
    std::vector<RewardDatum> levelReward;
    ENGINE_FIELDS(levelNo, levelReward)
};

/// What some players get on top for a new level of the store, once for each: `rewards/level_up.json` in the folder `content`.
class LevelUpRewardSO : public AbstractSingleton<LevelUpRewardSO>
{
public:
    std::vector<Prize> GetLevelUpReward(int level) const; ///< for this player's group; of a level's entries the first counts
    void ClaimLevelReward(int levelNo);

protected:
    void OnAwake() override;

private:
    std::vector<LevelWiseLevUpRew> _levelUpReward;
};
}
