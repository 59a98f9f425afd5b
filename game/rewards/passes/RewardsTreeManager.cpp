/*
 * Runs the daily rewards tree: it picks the day's list, counts the claimed steps and gives a
 * reward after each watched advertisement. Progress lives in Preferences as date, day index, count
 * and chosen product, so it outlasts the session, while the lists come from the content file.
 * CheckAndResetRewards() has to run before the steps are read, since it turns the day and draws
 * the product. Claims go from ShowRewardedAD() to GrantReward(), which tells listeners last.
 */
#include "game/rewards/passes/RewardsTreeManager.h"
#include "engine/core/Random.h"
#include "engine/storage/Json.h"
#include "engine/storage/Preferences.h"
#include "game/foundation/CalendarDay.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/ABTestData.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/Places.h"
#include "game/kit/ads/AdsManager.h"
#include "game/models/presents/GiftModel.h"
#include "game/rewards/RewardTreeGift.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr const char *kTreeCount = "RT_RewardCount", *kTreeDate = "RT_LastRewardDate", *kTreeDay = "RT_DayCount",
                     *kTreeItem = "RT_ItemSelected";
constexpr int kTreeLevel = 3;
constexpr glm::vec3 kTreeGiftPlace{6, Places::kStageHeight, 7.3f};
}

void RewardsTreeManager::Initialize()
{
    if (ABTestData::GetABTestBoolValue(ABTestType::RewardsTree) && Prefs::UserLevel() >= kTreeLevel) Begin();
}

void RewardsTreeManager::Begin()
{
    // The present doubles as the sign that the tree has begun, so a second call neither places
    // another nor raises onBegun again.
    if (_giftObjectInScene) return;
    _data = LoadContent<RewardsTreeData>("rewards/tree.json");
    _giftObjectInScene = Place(*Owner(), BuildPresent(Gift::Cash), kTreeGiftPlace);
    _giftObjectInScene->Add<RewardTreeGift>();
    CheckAndResetRewards();
    onBegun.Raise();
}

void RewardsTreeManager::CheckAndResetRewards()
{
    // Read before TurnStored() is handed the same key, as the very first turn must keep the day
    // index instead of moving on.
    const bool isFirst = Preferences::GetText(kTreeDate).empty();
    if (CalendarDay::TurnStored(kTreeDate))
    {
        const int day = Preferences::GetInt(kTreeDay);
        // One step per turn, however many days the player was away: 2 becomes 3, and 6, the last
        // of seven, goes back to 0.
        Preferences::SetInt(kTreeDay, day >= int(_data.days.size()) - 1 ? 0 : isFirst ? day : day + 1);
        Preferences::SetInt(kTreeCount, 0);
        Preferences::SetInt(kTreeItem, 0);
    }
    // Also called when the day has not turned, so a product that is still missing gets drawn.
    SelectItemIfExists();
}

const TreeRewardList& RewardsTreeManager::Today() const
{
    // The clamp keeps a stored index that does not fit the lists from reading outside them.
    return _data.days[size_t(std::clamp(Preferences::GetInt(kTreeDay), 0, int(_data.days.size()) - 1))];
}

void RewardsTreeManager::SelectItemIfExists() const
{
    const TreeRewardList& today = Today();
    const auto step = std::ranges::find(today.treeRewardList, TreeRewardType::Product);
    // A product already drawn stays for the day, so opening the panel again does not change the
    // prize.
    if (Preferences::GetInt(kTreeItem) != 0 || step == today.treeRewardList.end()) return;
    const auto quality = size_t(today.prizeIndexes[size_t(step - today.treeRewardList.begin())]);
    // A negative index becomes a huge size_t and is turned away here too.
    if (quality >= _data.pools.size() || _data.pools[quality].empty()) return;
    const std::vector<ItemType>& pool = _data.pools[quality];
    Preferences::SetInt(kTreeItem, int(pool[size_t(Random::Int(0, int(pool.size())))]));
}

int RewardsTreeManager::RewardCount() const { return std::clamp(Preferences::GetInt(kTreeCount), 0, TreeRewardList::kSteps); }

Prize RewardsTreeManager::RewardOf(int step) const
{
    // The step must lie between 0 and kSteps - 1, as it is not checked. For a product this value
    // names the pool, and the item itself comes from Preferences.
    const int value = Today().prizeIndexes[size_t(step)];
    switch (Today().treeRewardList[size_t(step)])
    {
    case TreeRewardType::Cash: return {.cash = value};
    case TreeRewardType::Energy: return {.energy = value};
    case TreeRewardType::Product: return {.product = ItemType(Preferences::GetInt(kTreeItem))};
    case TreeRewardType::Rack: return {.rack = value};
    }
    return {};
}

void RewardsTreeManager::ShowRewardedAD()
{
    // Turns the day first, so that the step bound to the callback below belongs to today.
    CheckAndResetRewards();
    if (RewardCount() < TreeRewardList::kSteps)
        AdsManager::Get().PlayRewardedAd(AdCallLocation::RewardTree, {this, &RewardsTreeManager::GrantReward, RewardCount()});
}

/// The date stays: an advertisement that ends after midnight belongs to the day on which it began.
void RewardsTreeManager::GrantReward(int rewardIndex, bool watched)
{
    // A second callback for the same step finds the count already moved on and gives nothing.
    if (!watched || rewardIndex != RewardCount()) return;
    Log::Info("Granted Reward {}!", rewardIndex + 1);
    // Stored before onGranted is raised, because the panel rebuilds its cards from this count.
    Preferences::SetInt(kTreeCount, rewardIndex + 1);
    RewardOf(rewardIndex).Give();
    onGranted.Raise(rewardIndex);
}
}
