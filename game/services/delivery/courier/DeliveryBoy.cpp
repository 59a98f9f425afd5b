/*
 * Acts as the courier whom the player can look at, tap and hand the bag to. The bag on his rack is
 * a model of its own that is shown or hidden, while the player's DeliveryBag is a separate object.
 * PlaceItem takes that object out of play and starts FlyOntoBike, which destroys it on landing;
 * OnBagLanded then shows the rack's model and informs the DeliveryBoyHandler. In between, this
 * component is disabled.
 */
#include "game/services/delivery/courier/DeliveryBoy.h"
#include "engine/physics/RigidBody.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/SoundManager.h"
#include "game/kit/hands/Hands.h"
#include "game/models/services/CourierModel.h"
#include "game/models/services/DeliveryBagModel.h"
#include "game/models/services/Sparkles.h"
#include "game/services/delivery/DeliveryBag.h"
#include "game/services/delivery/courier/DeliveryBoyHandler.h"
#include "game/services/delivery/panels/DeliveryOrderUI.h"

namespace Marrowby
{
namespace
{
// The bag's flight: in an arc to a point above the rack, and down from there.
constexpr float kHandOverSpeed = 3;                         // metres a second
constexpr float kHandOverArc = 0.55f, kHandOverDrop = 0.4f; // metres
constexpr float kHandedOverScale = 0.57f;
constexpr float kBagSwellSeconds = 0.35f;
}

void DeliveryBoy::Awake()
{
    MakeSolid(*Owner(), Engine::kLayerInteraction, kCourierSize);
    _outline = Owner()->Add<Engine::Outline>();
    _outline->SetEnabled(false);
    Engine::Object& rack = BagPlaceOf(*Owner());
    _bikeBag = rack.Attach(BuildDeliveryBag());
    _bagSpawnPoint = rack.AddChild("Above");
    // The arc ends here, and the bag then falls the same 0.4 metres down to the rack.
    _bagSpawnPoint->SetLocalPosition({0, kHandOverDrop, 0});
    DeliveryDataManager::onChanged.Add(this, &DeliveryBoy::OnOrderChanged);
}

void DeliveryBoy::OnEnable() { Get<Engine::BoxCollider>()->SetEnabled(true); }

void DeliveryBoy::OnDisable()
{
    if (auto* collider = Get<Engine::BoxCollider>()) collider->SetEnabled(false);
}

void DeliveryBoy::OnSpawn(const DeliveryData& deliveryData)
{
    Engine::Log::Info("Online Delivery hasBag: {0}", deliveryData.hasBag ? "True" : "False");
    _bikeBag->SetActive(deliveryData.hasBag && !Engine::World::Current().Find<DeliveryBag>()); // there is only one
}

void DeliveryBoy::OnOrderChanged()
{
    // This only ever hides the bag. When the record is deleted after a completed delivery, the bag
    // that was handed over stays on the rack.
    if (const auto record = DeliveryDataManager::DeliveryData(); record && !record->hasBag) _bikeBag->SetActive(false);
}

// In view

bool DeliveryBoy::HasBagOnBike() const { return _bikeBag->IsActive(); }

bool DeliveryBoy::OffersReward() const { return IsEnabled() && Prefs::OnlineDeliveryReward() > 0; }

LocalizationType DeliveryBoy::Hint() const
{
    // A bag in the player's hands goes before an unclaimed reward, and the reward before the bag
    // that is still to be filled.
    if (dynamic_cast<DeliveryBag*>(Hands::Get().interactionPicked.Get())) return LocalizationType::DeliveryBoyWithBag;
    if (OffersReward()) return LocalizationType::DeliveryBoy;
    const DeliveryBag* bag = DeliveryOrderUI::Get().BagToFill();
    if (!bag) return LocalizationType::None;
    return bag->IsOnlineOrderDemandCompleted() ? LocalizationType::DeliveryBoyWithBag : LocalizationType::DeliveryBag;
}

void DeliveryBoy::BaseInteract(bool status)
{
    Interactable::BaseInteract(status);
    // With a reward to claim, the player is needed here, so he isn't pointed to the bag.
    if (status && !OffersReward()) DeliveryOrderUI::Get().PointToBag();
}

void DeliveryBoy::OnPointerDown(const Engine::Pointer&)
{
    Hands& hands = Hands::Get();
    if (hands.interactionInView == this) hands.Tapped(*this);
}

// The hand-over

void DeliveryBoy::PlaceItem(DeliveryBag& deliveryBag)
{
    _isDemandFull = true;
    // While disabled he offers no reward, so OffersReward is false until the bag has landed.
    SetEnabled(false);
    DeInteract();
    deliveryBag.isPickable = false;
    deliveryBag.ApplyHoldingLayer(Engine::kLayerDefault);
    // Physics would otherwise pull the bag off the path that FlyOntoBike sets frame by frame.
    deliveryBag.Rigidbody()->SetKinematic(true);
    deliveryBag.Collider()->SetEnabled(false);
    // A tween still running on the bag would compete with the flight for its position or scale.
    Engine::Tween::StopAll(deliveryBag.Owner());
    // The flight is computed in this point's local space, where zero is the end of the arc.
    deliveryBag.Owner()->SetParent(_bagSpawnPoint.Get());
    StartRoutine(FlyOntoBike(deliveryBag.Owner()));
}

Engine::Routine DeliveryBoy::FlyOntoBike(Engine::Ref<Engine::Object> bag)
{
    const glm::vec3 start = bag->LocalPosition(), scale = bag->LocalScale();
    // Taken from the straight distance: 1.5 metres last 0.5 seconds. From a distance of 0 the loop
    // is skipped, so nothing is divided by zero.
    const float arcSeconds = glm::length(start) / kHandOverSpeed;
    for (float time = 0; time < arcSeconds; time += Engine::Time::Delta())
    {
        const float t = time / arcSeconds;
        bag->SetLocalPosition(CalculateCurvedPosition(start, {}, t, kHandOverArc));
        bag->SetLocalScale(glm::mix(scale, glm::vec3(kHandedOverScale), t));
        // Blends from the current rotation, not the first one, so the bag is upright sooner than
        // `t` alone would make it.
        bag->SetLocalRotation(glm::slerp(bag->LocalRotation(), glm::quat(1, 0, 0, 0), t));
        co_await Engine::NextFrame();
    }
    for (float fallen = 0; fallen < kHandOverDrop; fallen += kHandOverSpeed * Engine::Time::Delta())
    {
        bag->SetLocalPosition({0, -fallen, 0});
        co_await Engine::NextFrame();
    }
    // Removed at once, because OnBagLanded shows the rack's bag in the same place and the two
    // would overlap.
    bag->DestroyImmediate();
    OnBagLanded();
}

void DeliveryBoy::OnBagLanded()
{
    constexpr Colour kMoneyGreen = 0x8BE063;
    _bikeBag->SetActive(true);
    // Begins at the scale that the flight ended with, so that the exchange of the bags doesn't
    // show, and then swells to full size.
    _bikeBag->SetLocalScale(kHandedOverScale);
    Engine::Tween::Scale(_bikeBag.Get(), 1, kBagSwellSeconds, {.ease = Engine::Ease::OutBack});
    Sparkle(*Owner()->Parent(), _bagSpawnPoint->Position(), kMoneyGreen, 1.5f);
    SoundManager::Get().PlaySound(SoundType::ItemPlacement, hapticForce::Light);
    Engine::Log::Info("Online Delivery hasBag: {0}", "True");

    auto* handler = Get<DeliveryBoyHandler>();
    SetEnabled(handler->State() == DeliveryState::WaitingForOrder); // the store may have closed meanwhile
    // Told last, when HasBagOnBike is already true.
    handler->OnBagOnBike();
}
}
