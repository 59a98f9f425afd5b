#pragma once
#include "engine/core/Event.h"
#include "engine/time/Time.h"
#include "engine/ui/Call.h"
#include "game/economy/Season.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/types/CustomizationType.h"
#include "game/rewards/season/SeasonSaveData.h"

namespace Marrowby
{
class SeasonPassPanelHandler;
enum class TipJarSkinType : int32_t;
struct SeasonPassSO;

enum class SeasonRewardState : uint8_t
{
    Locked,
    BehindAd, ///< reached, but a free reward before it waits for its advertisement
    Claimable,
    Claimed
};

/// The season that runs: when it begins and ends, the experience that customers bring, and the rewards of its levels.
class SeasonPassManager : public AbstractSingleton<SeasonPassManager>, public Season
{
public:
    // Beginning and end (SeasonPassManager.cpp). The first two wait until all progress is loaded.
    void FetchRemoteConfig(Engine::Time::Moment end, SeasonNameType season); ///< None: a stored season goes on to its end
    void LoadDataFromCloud();   ///< resumes the stored season, unless the remote configuration has spoken
    void CheckForStartSeason(); ///< the store has a new level
    std::chrono::hours RemainingTime() const;
    std::string RemainingTimeText() const; ///< "12D 4H"

    // Experience and rewards (SeasonPassManagerRewards.cpp). Row 0 is level 1.
    const SeasonPassSO& Pass() const;
    int Level() const { return _record.Level(); }
    bool IsComplete() const;
    void GrantSeasonPassXP(int value); ///< one level at most; the rest counts towards the next
    int SeasonXPMultiplier() const;
    float LevelProgress() const;         ///< 0 to 1
    std::string GetSeasonPassXp() const; ///< "340/500"

    SeasonRewardState StateOf(SeasonRewardCategory track, int row) const;
    bool IsAnyRewardUnclaimed() const;
    /// Pays a claimable reward, after its advertisement where it needs one.
    void ClaimRewardAtIndex(SeasonRewardCategory track, int row);
    bool DeliverArcade(); ///< at the last level, once on this device; true when its box has just come

    // The pass opens at the reward that grants it. `onClosed` leads back to where the player came from.
    void ShowLookInSeasonPass(CustomizationType type, int index, Engine::Action onClosed);
    void GoToTipJarRewardButton(TipJarSkinType skin);

    // For developers
    void LevelUp(int levels = 1);
    void CompleteSeason();
    void RemoveDayFromEndDate(int days); ///< -1: a day less, until the next start

    Engine::Event<> seasonLevelUpEvent;
    Engine::Event<SeasonRewardCategory, int> updateUIAfterRewardClaimEvent; ///< track, row

    bool seasonPassIsActive = false; ///< also while the store's level is too low for it

protected:
    void OnAwake() override;
    void Update() override;

private:
    Engine::Routine FollowRemote(Engine::Time::Moment end, SeasonNameType season);
    Engine::Routine FollowStored();
    void ResumeStoredSeason();
    void SetSeasonTime();
    void TakeUpRecord();
    void EndSeason();
    void ClearOldSeason();
    void SaveSeasonData() const;

    void CreditCustomer();
    void Claim(SeasonRewardCategory track, int row);
    void Give(SeasonRewardCategory track, int row);
    void PayReachedRewards();

    SeasonSaveData _record;
    std::optional<Engine::Time::Moment> _remoteEndDate; // the season is over from this instant
    bool _isLoadFromRemoteConfig = false;
    SceneRef<SeasonPassPanelHandler> _seasonPassUI;
    Engine::Subscription _levelReached;
};

/// The factor by which a running season multiplies the experience from a customer.
int SeasonXpFactor(SeasonNameType season, int seasonXpMultiplier);
}
