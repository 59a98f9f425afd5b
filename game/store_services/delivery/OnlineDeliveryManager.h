#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/remote_config/JsonABTestRecords.h"
#include "game/store_services/delivery/DeliveryPersonAnimationHandler.h"

namespace Marrowby
{
/// Orders that a courier fetches from the store.
class OnlineDeliveryManager : public AbstractSingleton<OnlineDeliveryManager>
{
public:
    bool IsOnlineDeliveryActive() const { NOT_BUILT("online orders"); return false; }
    bool HasDeliveryPerson() const { return bool(deliveryBoyHandler); } ///< on the way or in the store
    void SpawnDeliveryPerson() { NOT_BUILT("online orders"); }
    void UnSpawnDeliverPerson() { NOT_BUILT("online orders"); }         ///< he has got his bag
    void OpenDeliveryCompleteUIPanel() { NOT_BUILT("online orders"); }  ///< with the reward that waits
    const OnlineDeliveryAbTest* onlineDeliveryAbTest = nullptr; ///< none until the tests are initialised
    Engine::Ref<DeliveryPersonAnimationHandler> deliveryBoyHandler;

protected:
    void OnAwake() override {}
};
}
