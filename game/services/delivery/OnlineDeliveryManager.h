#pragma once
#include "game/economy/remote/JsonABTestRecords.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/SceneRef.h"
#include "game/services/delivery/DeliveryData.h"

namespace Marrowby
{
class DeliveryBoyHandler;
class DeliveryCompletedUIPanel;
class DeliveryWaypointHandler;
class OnlineDeliveryTimerHandler;
enum class DeliveryState : uint8_t;

/// Orders that a courier fetches from the store: whether and when he comes, what he asks for, and what he owes.
///
/// There is one courier at a time. The first of a day comes at once, each later one after the recall timer. One who leaves at closing
/// time comes back with the same order if his bag had been put out. An unclaimed reward waits for the next courier.
class OnlineDeliveryManager : public AbstractSingleton<OnlineDeliveryManager>
{
public:
    const OnlineDeliveryAbTest& Rules() const; ///< no service until the tests are initialised
    bool IsOnlineDeliveryActive() const;
    bool IsPlayerInFrontOfShop() const; ///< the courier is waiting at the kerb

    /// Sends a courier, if the rules allow one. If the last one is still leaving, or there is nothing to order, he sets out as soon as that
    /// has changed.
    void SpawnDeliveryPerson();
    void SendCourierAway();
    void OnCourierGone(bool hasDelivered);

    void CompleteDelivery(); ///< he has got his bag: counts it, keeps the reward and forgets the order
    void OpenDeliveryCompleteUIPanel();
    void OnRewardClaimed();

    const OnlineDeliveryAbTest* onlineDeliveryAbTest = nullptr; ///< none until the tests are initialised
    Engine::Ref<DeliveryBoyHandler> deliveryBoyHandler;
    SceneRef<OnlineDeliveryTimerHandler> onlineDeliveryTimerHandler;
    SceneRef<DeliveryCompletedUIPanel> deliveryCompletedUIPanel;

protected:
    void OnAwake() override {}
    void Start() override;

private:
    void GetUpdatedTestValues();
    Engine::Routine Initialize();
    void CheckForBag() const;
    static void ForgetCourier();
    void CheckNextDelivery();
    void AwaitGoods();
    bool IsOverDailyLimit() const;
    std::optional<DeliveryData> NewRecord() const;
    void CreateCourier(const DeliveryData& deliveryData, DeliveryState deliveryState);

    SceneRef<DeliveryWaypointHandler> _routes;
    bool _isCallWaiting = false; // for the last courier to be gone
};
}
