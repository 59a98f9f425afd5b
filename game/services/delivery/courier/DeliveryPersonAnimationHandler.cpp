/*
 * Turns the courier's state into what is seen: pose, lean, thought bubble and size. All of it is
 * worked out afresh per frame from DeliveryBoyHandler and DeliveryBoy; the lean alone is carried
 * over, because it moves gradually.
 */
#include "game/services/delivery/courier/DeliveryPersonAnimationHandler.h"
#include "engine/time/Time.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/types/Places.h"
#include "game/models/people/ThoughtBubble.h"
#include "game/models/services/CourierModel.h"
#include "game/services/delivery/courier/DeliveryBoy.h"
#include "game/services/delivery/courier/DeliveryBoyHandler.h"
#include "game/services/delivery/courier/PathFollower.h"

namespace Marrowby
{
namespace
{
constexpr float kCourierLean = 7, kCourierLeanSpeed = 25; // degrees, and degrees a second
constexpr float kVanishesWithin = 2.5f;                   // metres from the far end of his routes
}

void DeliveryPersonAnimationHandler::Awake()
{
    _courier = Get<DeliveryBoyHandler>();
    _bubble = _courier->focusPoint->AddChild("Thoughts")->Add<ThoughtBubble>();
}

void DeliveryPersonAnimationHandler::LateUpdate()
{
    const bool isWaiting = _courier->State() == DeliveryState::WaitingForOrder;
    const bool isGlad = _courier->deliveryBoy->IsDemandFull() && _courier->deliveryBoy->HasBagOnBike();
    Lean();
    PoseCourier(*Owner(), !isWaiting ? CourierPose::Ride : isGlad ? CourierPose::ThumbsUp : CourierPose::Wait, float(Engine::Time::Now()),
                _lean);
    _bubble->Show(isWaiting ? Thoughts() : std::vector<std::string>());
    // He shrinks as he nears the horizon along x, so that he doesn't pop in or out: 1.25 metres
    // before it, 1.25 / 2.5 gives half size. The lower limit keeps the scale above zero at the
    // horizon itself.
    Owner()->SetLocalScale(std::clamp((Places::kCourierHorizon - Owner()->Position().x) / kVanishesWithin, 0.01f, 1.0f));
}

void DeliveryPersonAnimationHandler::Lean()
{
    const std::optional<PathTriggerType> turn = _courier->Turn();
    const float wanted = !turn ? 0 : turn == PathTriggerType::TurnRight ? kCourierLean : -kCourierLean;
    const float step = kCourierLeanSpeed * Engine::Time::Delta();
    // The step caps the change, so a full lean of 7 degrees takes 7 / 25 = 0.28 seconds, and so
    // does straightening up after the bend.
    _lean += std::clamp(wanted - _lean, -step, step);
}

std::vector<std::string> DeliveryPersonAnimationHandler::Thoughts() const
{
    // A reward hides the order. Without one, he thinks of one icon per order line, whatever its
    // quantity, and of nothing once he is done.
    if (_courier->deliveryBoy->OffersReward()) return {"💰"};
    std::vector<std::string> icons;
    if (!_courier->IsDone())
        for (const DeliveryOrder& line : _courier->Order()) icons.push_back(ShopDataManager::Get().GetItemIcon(line.type));
    return icons;
}
}
