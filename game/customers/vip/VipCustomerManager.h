#pragma once
#include "engine/core/Event.h"
#include "game/customers/CustomerData.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/types/CustomerTypes.h"

namespace Marrowby
{
class ScreenArrowHandler;
class VipCustomer;
class VipCustomerRewardedVideoPanel;
class VipTimerPopup;

/// The visits of the VIP customer, one at a time. The VIP comes at some hour of the day and strolls about until the player welcomes it,
/// which costs energy or an advertisement; then it shops, and its bill is raised. Otherwise it leaves when its time or the day is over.
class VipCustomerManager : public AbstractSingleton<VipCustomerManager>
{
public:
    static constexpr int gemsToActivate = 10; ///< energy

    // No VIP comes before both of these.
    void OnSmartConfigFetched(const VIP& config);           ///< only the first counts
    void FetchSavedData(const VipCustomerStateData& saved); ///< what the customers' file held, or the empty record
    /// For the customers' file: the current visit, the saved one that is about to resume, or the empty record.
    VipCustomerStateData DataToSave() const;

    const VIP& VipCustomerAbTest() const; ///< the rules in force: a visit that was saved keeps its own
    bool IsVipCustomerInShop() const;
    bool IsWaitingForWelcome() const { return _phase == Phase::Waiting; }
    bool IsActivated() const { return _phase == Phase::Activated; }
    float DeSpawnTimerInSeconds() const { return _deSpawnTimerInSeconds; }

    // The player
    void OnInteract();          ///< has pressed the VIP
    void ActivateVipCustomer(); ///< has paid for the welcome
    void ResumeWalking();       ///< has closed the panel without an answer

    // The VIP
    void StartTimer();         ///< has come in, and waits to be welcomed
    void Despawn();            ///< is to pay for what it holds, and leave
    void DestroyVipCustomer(); ///< has left the street

    bool isTest = false; ///< it comes in the first hour
    Engine::Ref<VipCustomer> vipCustomer;
    Engine::Ref<ScreenArrowHandler> offScreenTracker;
    Engine::Ref<VipTimerPopup> timerPopup;
    Engine::Ref<VipCustomerRewardedVideoPanel> rewardedVideoPanel;

protected:
    void OnAwake() override {}
    void Start() override;
    void Update() override;

private:
    enum class Phase { None, Arriving, Waiting, Activated, Leaving };

    Engine::Routine AwaitData();
    void OnDayStart();
    void GameClockOneSecondPassed();
    bool CanSpawn() const;
    bool CanDespawn() const;
    void Spawn();
    void SpawnSaved();
    void CreateVipCustomer(CustomerStateType stateType, const VipCustomerStateData& data);
    void SetPhase(Phase phase);

    std::optional<VIP> _remoteAbTestData;
    std::optional<VipCustomerStateData> _savedVipCustomerData; // until that visit is over
    bool _fileDataFetched = false;
    Phase _phase = Phase::None;
    int _spawnAtGameTimeInHours = 0, _vipCustomerSpawnCountCurrentDay = 0;
    float _deSpawnTimerInSeconds = 0;
    Engine::Subscription _minutePassed, _dayStarted;
};
}
