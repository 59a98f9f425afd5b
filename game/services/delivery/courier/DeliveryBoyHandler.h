#pragma once
#include "engine/objects/World.h"
#include "game/services/delivery/DeliveryData.h"

namespace Engine
{
class AudioSource;
class SplinePath;
}

namespace Marrowby
{
class DeliveryBoy;
class DeliveryWaypointHandler;
enum class PathTriggerType : uint8_t;

enum class DeliveryState : uint8_t { GoingForOrderPickup, WaitingForOrder, ExitShop };

/// A courier, from setting out until he is gone: he rides in, waits at the kerb for the bag and for the claim, and rides away.
class DeliveryBoyHandler : public Engine::Component
{
public:
    static Engine::Tree Build(DeliveryWaypointHandler& routes);

    void OnSpawn(const DeliveryData& deliveryData, DeliveryState deliveryState);
    void ExitShop(); ///< one who is still riding in passes by without stopping
    void OnBagOnBike();

    DeliveryState State() const { return _deliveryState; }
    bool IsDone() const; ///< he no longer takes a bag
    std::optional<PathTriggerType> Turn() const;
    const std::vector<DeliveryOrder>& Order() const { return _deliveryBoyOrder; } ///< as it was when he set out

    Engine::Ref<DeliveryBoy> deliveryBoy;
    Engine::Ref<Engine::Object> focusPoint; ///< above his head

protected:
    void Awake() override;

private:
    void ChangeDeliveryState(DeliveryState deliveryState);
    void Ride(Engine::SplinePath& path);
    void WaitForOrder();
    void OnRouteEnded();
    Engine::Routine WaitForClaim();

    Engine::Ref<DeliveryWaypointHandler> _routes;
    Engine::Ref<Engine::AudioSource> _bikeAudio;
    std::vector<DeliveryOrder> _deliveryBoyOrder;
    DeliveryState _deliveryState = DeliveryState::GoingForOrderPickup;
    bool _isSentAway = false;
};
}
