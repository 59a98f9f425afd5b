#pragma once
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/saves/MSPPlayerData.h"
#include "game/foundation/types/MSPRewards.h"
#include "game/rewards/passes/Prize.h"
#include <memory>

namespace Marrowby
{
/// The managers' pass: each level of the store has a reward in each of three tiers, and all are open to everybody. It is set up when
/// the game has loaded, with the rows of its remote record; one that is switched off then stays off until the next start.
class MSPManager : public AbstractSingleton<MSPManager>
{
public:
    static inline Engine::Event<bool> onSomethingToClaim; ///< false: nothing is left

    void FetchSavedMSPData(std::shared_ptr<MSPPlayerData> data); ///< none: a new player

    bool IsPassActive() const;       ///< it is set up, and the store has the level for it
    bool CanShowOtherPasses() const; ///< a season may run beside it

    int LevelCount() const { return int(_rewardsData.size()); }
    Prize RewardOf(int level, MSPSubType tier) const; ///< of the nearest row
    bool IsClaimed(int level, MSPSubType tier) const; ///< also true for a level without a row, which is never offered
    bool CanClaim(int level, MSPSubType tier) const;
    int GetClaimableRewardsCount() const; ///< levels at which something waits
    bool ClaimReward(int level, MSPSubType tier);

    /// The panel has opened. Returns the store's level at the previous opening, none at the first.
    std::optional<int> ObserveLevel();
    void UpdateNotificationDot(); ///< at the HUD's star

protected:
    void OnAwake() override;
    void Start() override;

private:
    Engine::Routine SetUp();
    std::vector<bool>& ClaimsOf(MSPSubType tier) const;
    void SaveData() const;

    std::shared_ptr<MSPPlayerData> _playerData;    // shared with the economy's save
    std::vector<MSPLevelRewardDatum> _rewardsData; // empty until it is set up
    Engine::Subscription _loaded;
};
}
