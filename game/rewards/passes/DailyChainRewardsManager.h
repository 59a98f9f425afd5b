#pragma once
#include "engine/core/Event.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/rewards/passes/DailyChainRewardsSO.h"

namespace Marrowby
{
/// The daily chain: a row of rewards for each of seven calendar days, unlocked one after the other by advertisements and then collected.
/// While it runs, it replaces the banner and the advertisements on returning to the game. It begins and ends only when the game starts;
/// what was unlocked but not collected is paid when its day is over.
class DailyChainRewardsManager : public AbstractSingleton<DailyChainRewardsManager>
{
public:
    bool IsRunning() const { return !_rewards.empty(); } ///< not before the game has loaded
    int Day() const;                                     ///< from 0
    const std::vector<Prize>& Rewards() const { return _rewards; }
    int UnlockedCount() const; ///< the next to unlock has this index
    bool IsRewardClaimed(int index) const { return _claimedRewardsStatus.at(size_t(index)) != 0; }
    bool CanCollect(int index) const { return index < UnlockedCount() && !IsRewardClaimed(index); }

    /// For a game that stayed open over midnight. The last day lasts until the next start.
    void FollowCalendar();
    bool ShowRewardedAd(); ///< unlocks the next; false when no advertisement comes
    bool GetRewardAtIndex(int index); ///< pays it; false when it can't be collected

    Engine::Event<> onChanged;

    // For developers
    void SkipDayAndRefreshRewards();
    void CheatAdsToggle() { _cheatToggle = !_cheatToggle; } ///< test builds unlock without an advertisement

protected:
    void OnAwake() override;

private:
    Engine::Routine FetchAndStartChain();
    bool HasChain();
    void StartChain(int option);
    void ContinueChain();
    void EndChain();
    void ReplaceAds(bool replaces);

    void TakeRewardsOf(int day);
    void LoadDay();
    void BeginDay(int day);
    void ClaimPreviousDayRewardsIfAny();
    void GrantReward(int day, int index);
    bool ClaimReward(int index);
    void SaveRewardsStatus() const;

    DailyChainRewardsSO _data;
    std::vector<Prize> _rewards; // today's
    std::vector<int> _claimedRewardsStatus;
    bool _cheatToggle = false;
};
}
