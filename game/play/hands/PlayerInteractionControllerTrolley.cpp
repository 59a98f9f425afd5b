/*
 * Lets the player take, push, load, unload and leave a trolley. InteractionSystem checks whether a
 * trolley may be taken or left and raises the events; PlayerInteractionController does the work.
 * Taking and both ways of leaving pass through SetPushed, which keeps the picked item, the
 * follower, the walking load and the jump block in step. The methods that handle boxes or leave
 * the trolley read the hub's interactionPicked and interactionInView without a null test, so they
 * need the right pair to be set beforehand.
 */
#include "game/kit/SoundManager.h"
#include "game/kit/hands/FirstPersonController.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/play/hands/PlayerInteractionController.h"
#include "game/store/boxes/Box.h"
#include "game/store/trolley/BatteryHandler.h"
#include "game/store/trolley/Trolley.h"
#include "game/store/trolley/TrolleyFollower.h"
#include "game/store/trolley/TrolleyStand.h"

namespace Marrowby
{
namespace
{
// Shares of the normal walking and turning, handed to SetLoad; without a trolley both are 1.
constexpr float kPushingMovePart = 0.8f, kPushingTurnPart = 0.5f;
constexpr float kShovedWay = 0.75f; // metres that the trolley rolls on when the player can't step back from it
constexpr float kNoJumpSeconds = 0.2f; // the jump button reappears below the finger that lets go

// The result is dereferenced unchecked, so the holder must sit below a TrolleyFollower.
TrolleyFollower& FollowerOf(const Engine::Ref<Engine::Object>& holder) { return *holder->GetInParents<TrolleyFollower>(); }
}

bool InteractionSystem::MayTakeTrolley(const Interactable& trolley) const
{
    return !trolley.inMovingState && FirstPersonController::Grounded && trolley.Get<BatteryHandler>()->HasBatteryAvailableTimer();
}

void InteractionSystem::ExitTrolley()
{
    // The test for a held trolley comes first because the second one dereferences
    // interactionPicked. A trolley that is still moving can't be left.
    if (!IsTrolleyInHold() || interactionPicked->inMovingState) return;
    exitTrolley.Raise();
    onUITrolleyClickedAction.Raise(false);
}

void PlayerInteractionController::TakeTrolley(Trolley& trolley)
{
    SoundManager::Get().PlaySound(SoundType::TrolleyPickup, hapticForce::Light);
    SetPushed(&trolley);
    trolley.Take(*trolleyHolder, pickupSpeedTime);
}

// Null undoes all that a trolley sets. The hub and the controller each keep their own picked item,
// and both must change together.
void PlayerInteractionController::SetPushed(Trolley* trolley)
{
    InteractionSystem& hub = InteractionSystem::Get();
    SoundManager::Get().playerHasTrolley = trolley != nullptr;
    hub.interactionPicked = _interactionPicked = trolley;
    FollowerOf(trolleyHolder).AssignTrolley(trolley);
    Get<FirstPersonController>()->SetLoad(trolley ? kPushingMovePart : 1, trolley ? kPushingTurnPart : 1);
    // Jumping is blocked at once but allowed again only after the delay. The delayed call asks
    // anew whether a trolley is held, so one taken again within 0.2 seconds keeps its block.
    if (trolley) FirstPersonController::skipJump = true;
    else Delay("AllowJump", kNoJumpSeconds, [] { FirstPersonController::skipJump = InteractionSystem::Get().IsTrolleyInHold(); });
    ClearInteraction();
}

bool PlayerInteractionController::BoxClickedWithTrolley()
{
    InteractionSystem& hub = InteractionSystem::Get();
    // AddBoxes may refuse; then there is no sound and the view stays as it was.
    if (!hub.interactionPicked->Get<Trolley>()->AddBoxes(*hub.interactionInView->Get<Box>(), pickupSpeedTime)) return false;
    SoundManager::Get().PlaySound(SoundType::BoxPick);
    ClearInteraction();
    return true;
}

bool PlayerInteractionController::TrolleyClickedWithBox()
{
    const InteractionSystem& hub = InteractionSystem::Get();
    Trolley& trolley = *hub.interactionInView->Get<Trolley>();
    Box& box = *hub.interactionPicked->Get<Box>();
    // Room is checked before the box leaves the hands, because after LetGoOfBox a refusal would
    // leave it neither held nor loaded.
    if (!trolley.HasRoomFor(box)) return false;
    SoundManager::Get().PlaySound(SoundType::BoxPick);
    box.Owner()->SetParent(nullptr);
    LetGoOfBox();
    trolley.AddBoxes(box, pickupSpeedTime);
    return true;
}

void PlayerInteractionController::ThrowBoxOffTrolley(Trolley& trolley)
{
    // Null means that there is no box to throw.
    Box* box = trolley.GetBoxFromStack();
    if (!box) return;
    SoundManager::Get().PlaySound(SoundType::BoxThrow, hapticForce::Light);
    box->hasThrown = true;
    box->OnBoxDroped(ThrowVector());
    box->ApplyHoldingLayer(Engine::kLayerOffTrolley);
    box->ApplyLayerWithDelay(Engine::kLayerPlaced);
    InteractionSystem::Get().TriggerInteractionOutView(); // the throw button goes with the last box
}

void PlayerInteractionController::OnTrolleyStandClickedWithTrolley()
{
    const InteractionSystem& hub = InteractionSystem::Get();
    Trolley& trolley = *hub.interactionPicked->Get<Trolley>();
    if (hub.interactionInView != trolley.stand.Get()) return ExitTrolley(); // it belongs to another device
    // The trolley was fetched beforehand, because this call clears the hub's interactionPicked.
    SetPushed(nullptr);
    SoundManager::Get().PlaySound(SoundType::TrolleyPickup, hapticForce::Light);
    trolley.Park(pickupSpeedTime);
}

// Chooses how to part from the trolley. If it is wedged, it parks itself; if a wall is behind the
// player, the trolley rolls ahead as far as RoomAhead allows for 0.75 m; otherwise it stays put
// and the player steps back.
void PlayerInteractionController::ExitTrolley()
{
    Trolley& trolley = *InteractionSystem::Get().interactionPicked->Get<Trolley>();
    const TrolleyFollower& follower = FollowerOf(trolleyHolder);
    SetPushed(nullptr);
    if (follower.IsWedged()) trolley.Park(pickupSpeedTime);
    else if (follower.IsWallBehindPlayer()) trolley.Leave(follower.RoomAhead(kShovedWay), pickupSpeedTime);
    else
    {
        trolley.Leave(0, pickupSpeedTime);
        Get<FirstPersonController>()->MoveBackward();
    }
}
}
