/*
 * Assembles a courier and leads him through his states: riding in, waiting at the kerb, riding
 * out. OnSpawn places him and enters the first state, and ChangeDeliveryState starts the ride or
 * the wait that belongs to it. Either movement component reports the end of a ride to
 * OnRouteEnded, which picks the next state or removes him. A wait has no end of its own: ExitShop
 * ends it, called from outside or by the routine that OnBagOnBike starts.
 */
#include "game/services/delivery/courier/DeliveryBoyHandler.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/prefs/SettingsPrefs.h"
#include "game/kit/SoundManager.h"
#include "game/models/services/CourierModel.h"
#include "game/services/delivery/DeliveryTutorial.h"
#include "game/services/delivery/OnlineDeliveryManager.h"
#include "game/services/delivery/courier/DeliverPersonTranslationMovement.h"
#include "game/services/delivery/courier/DeliveryBoy.h"
#include "game/services/delivery/courier/DeliveryPersonAnimationHandler.h"
#include "game/services/delivery/courier/DeliveryWaypointHandler.h"
#include "game/services/delivery/panels/DeliveryCompletedUIPanel.h"
#include "game/store/BoxDataManager.h"

namespace Marrowby
{
namespace
{
constexpr double kWaitsForClaim = 10;    // seconds
constexpr float kBikeHeardWithin = 24;   // metres
// PathFollower changes speed by at most maxSpeed / accelerationTime = 5 / 2 = 2.5 metres a second
// per second, so stopping from 5 takes 2 seconds and 5 metres. Raise either of those and this must
// be worked out again.
constexpr float kBikeBrakingWay = 5.2f;  // metres: he needs 5 to stop from full speed
constexpr glm::vec3 kAboveCourier{0, 2.02f, -0.2f};
}

Engine::Tree DeliveryBoyHandler::Build(DeliveryWaypointHandler& routes)
{
    Engine::Tree courier = BuildCourier();
    auto* handler = courier->Add<DeliveryBoyHandler>();
    handler->_routes = &routes;
    handler->_bikeAudio = courier->Add<Engine::AudioSource>("Bike");
    handler->_bikeAudio->SetRange(kBikeHeardWithin);
    handler->focusPoint = courier->AddChild("Focus");
    handler->focusPoint->SetLocalPosition(kAboveCourier);
    handler->deliveryBoy = courier->Add<DeliveryBoy>();
    courier->Add<PathFollower>()->decelerationDistance = kBikeBrakingWay;
    courier->Add<DeliverPersonTranslationMovement>();
    courier->Add<DeliveryPersonAnimationHandler>();
    return courier;
}

void DeliveryBoyHandler::Awake()
{
    Get<PathFollower>()->onPathCompleted.Add(this, &DeliveryBoyHandler::OnRouteEnded);
    Get<DeliverPersonTranslationMovement>()->onPathCompleted.Add(this, &DeliveryBoyHandler::OnRouteEnded);
}

void DeliveryBoyHandler::OnSpawn(const DeliveryData& deliveryData, DeliveryState deliveryState)
{
    const Engine::SplinePath& rideIn = *_routes->startPath;
    // One who spawns already waiting skips the ride in and stands at its end.
    const Engine::Object& point = deliveryState == DeliveryState::WaitingForOrder ? *rideIn.endPoint : *rideIn.startPoint;
    Owner()->SetPose(point.Position(), point.Rotation());
    _deliveryBoyOrder = deliveryData.deliveryOrder;
    deliveryBoy->OnSpawn(deliveryData);
    ChangeDeliveryState(deliveryState);
}

bool DeliveryBoyHandler::IsDone() const { return _isSentAway || deliveryBoy->IsDemandFull(); }

std::optional<PathTriggerType> DeliveryBoyHandler::Turn() const
{
    return _routes->isPathBased ? Get<PathFollower>()->Turn() : Get<DeliverPersonTranslationMovement>()->Turn();
}

void DeliveryBoyHandler::ChangeDeliveryState(DeliveryState deliveryState)
{
    _deliveryState = deliveryState;
    // This follows the state on every change, so he can't be given a bag while he rides.
    deliveryBoy->SetEnabled(deliveryState == DeliveryState::WaitingForOrder);
    switch (deliveryState)
    {
    case DeliveryState::GoingForOrderPickup: return Ride(*_routes->startPath);
    case DeliveryState::WaitingForOrder: return WaitForOrder();
    case DeliveryState::ExitShop: return Ride(*_routes->endPath);
    }
}

void DeliveryBoyHandler::Ride(Engine::SplinePath& path)
{
    if (_routes->isPathBased) Get<PathFollower>()->StartMovement(&path);
    else Get<DeliverPersonTranslationMovement>()->StartMovement(path.Anchors());
    // The volume is read when a ride starts, so a changed setting is heard from the next ride on.
    _bikeAudio->SetVolume(Prefs::SoundVolLevel());
    if (SoundManager::Get().CanPlay3DSound()) _bikeAudio->Play();
}

/// A reward that is still owed comes first; the bag follows the claim.
void DeliveryBoyHandler::WaitForOrder()
{
    Engine::Log::Info("WaitingForOrder entered");
    _bikeAudio->Stop();
    if (Prefs::OnlineDeliveryReward() != 0) return;
    Engine::Log::Info("WaitingForOrder entered 02");
    DeliveryTutorial::CourierArrived();
    BoxDataManager::Get().SpawnDeliveryBox();
}

// Both routes end here, and the state tells which one it was. One who was sent away during the
// ride in goes straight on to the ride out, so no box is spawned for him.
void DeliveryBoyHandler::OnRouteEnded()
{
    if (_deliveryState == DeliveryState::GoingForOrderPickup)
        return ChangeDeliveryState(_isSentAway ? DeliveryState::ExitShop : DeliveryState::WaitingForOrder);
    Owner()->Destroy();
    OnlineDeliveryManager::Get().OnCourierGone(deliveryBoy->IsDemandFull());
}

void DeliveryBoyHandler::ExitShop()
{
    // While he rides in, the flag is all that changes, and OnRouteEnded acts on it at the kerb.
    // Once he is leaving, a further call has no effect.
    _isSentAway = true;
    if (_deliveryState == DeliveryState::WaitingForOrder) ChangeDeliveryState(DeliveryState::ExitShop);
}

void DeliveryBoyHandler::OnBagOnBike() { StartRoutine(WaitForClaim()); }

Engine::Routine DeliveryBoyHandler::WaitForClaim()
{
    co_await Engine::Seconds(kWaitsForClaim);
    // The ten seconds are a minimum: if the panel is open when they end, he stays until it closes.
    co_await Engine::Until([] { return !OnlineDeliveryManager::Get().deliveryCompletedUIPanel->IsPanelActive(); });
    ExitShop();
}
}
