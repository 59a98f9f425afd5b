#pragma once
#include "engine/core/Event.h"
#include "engine/core/Fields.h"
#include "engine/objects/Object.h"
#include "game/rewards/passes/Prize.h"
#include <array>

namespace Marrowby
{
ENGINE_ENUM(TreeRewardType, Cash, Energy, Product, Rack);

/// The steps of one day.
struct TreeRewardList
{
    static constexpr int kSteps = 5;
    std::array<TreeRewardType, kSteps> treeRewardList{};
    std::array<int, kSteps> prizeIndexes{}; ///< the amount, the pool of the product, or the rack's place in the catalogue
    ENGINE_FIELDS(treeRewardList, prizeIndexes)
};

/// `rewards/tree.json` in the folder `content`.
struct RewardsTreeData
{
    std::array<TreeRewardList, 7> days;
    std::array<std::vector<ItemType>, 3> pools; ///< average, good, premium
    ENGINE_FIELDS(days, pools)
};

/// The rewards tree: five rewards a day, each for an advertisement, from seven lists that take turns on the days on which the player plays.
/// No variant of its test switches it on so far.
class RewardsTreeManager : public Engine::Component
{
public:
    void Initialize(); ///< begins it for a player who has the test and the level
    void Begin();      ///< puts its present into the store and turns to today

    Prize RewardOf(int step) const;
    int RewardCount() const; ///< claimed today
    void CheckAndResetRewards();
    void ShowRewardedAD();

    Engine::Event<> onBegun;
    Engine::Event<int> onGranted; ///< the step

protected:
    void Start() override { Initialize(); }

private:
    const TreeRewardList& Today() const;
    void SelectItemIfExists() const;
    void GrantReward(int rewardIndex, bool watched);

    RewardsTreeData _data;
    Engine::Ref<Engine::Object> _giftObjectInScene;
};
}
