/*
 * Each frame, unless aiming is suspended, casts a ray from the camera, turns what it hits into the
 * thing a press would mean, and judges whether that can be used with what is in the hands. The
 * result goes to InteractionSystem as the thing in view, and that system's events come back here
 * to pick up, drop, throw and place. Two references must stay in step: interactionPicked in the
 * hub and the controller's own _interactionPicked, which outlives the hub's during a drop.
 * Highlights are renewed only when the judgement changes.
 */
#include "game/play/hands/PlayerInteractionController.h"
#include "engine/core/Log.h"
#include "engine/physics/Physics.h"
#include "engine/time/Time.h"
#include "engine/visual/Camera.h"
#include "game/customers/counters/CashCounterBase.h"
#include "game/customers/counters/IntractableCheckoutItem.h"
#include "game/customers/tips/TipJar.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/foundation/types/ActionVerb.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/guide/GuidePin.h"
#include "game/kit/Toasts.h"
#include "game/kit/hands/FirstPersonController.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/hands/PlayerInput.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/Gate.h"
#include "game/play/UIManager.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/services/delivery/DeliveryBag.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/BatteryBox.h"
#include "game/store/boxes/CarryingHands.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/fixtures/ShopAsset.h"
#include "game/store/racks/PriceTag.h"
#include "game/store/racks/ProductShelf.h"
#include "game/store/racks/StorageRack.h"
#include "game/store/trolley/BatteryConsumer.h"
#include "game/store/trolley/Trolley.h"

namespace Marrowby
{
namespace
{
constexpr float kInside = 0.005f; // metres: a ray doesn't hit what it starts in

/// A storage rack is a solid block for walking, and a closed gate takes presses in the open part of its doorway; but the player sees the
/// boxes in the one and through the other.
Engine::Hit FirstInSight(const Engine::Ray& sight, float reach, uint32_t layers)
{
    const Engine::Hit hit = Engine::Physics::Raycast(sight.origin, sight.direction, reach, layers);
    const bool isRack = hit && hit.collider->Get<StorageRack>();
    if (!isRack && !(hit && hit.collider->Get<Gate>())) return hit;
    // The second ray starts just behind the first hit and has only the remaining reach. With a
    // reach of 3 and a rack at 1.2 it is 1.8 long; a box 0.5 further in is then reported at 1.7,
    // because the first distance is added below.
    Engine::Hit inner = Engine::Physics::Raycast(hit.point + sight.direction * kInside, sight.direction, reach - hit.distance, layers);
    // Behind a rack only a box belonging to that rack counts, not one standing beyond it. Through
    // a gate any box will do.
    const bool isBox = inner && inner.collider->Get<Box>() && (!isRack || inner.collider->Owner()->IsIn(hit.collider->Owner()));
    if (!isBox) return hit;
    inner.distance += hit.distance;
    return inner;
}
}

void PlayerInteractionController::OnEnable()
{
    Hands::player = Owner();
    using Self = PlayerInteractionController;
    // Deduces the handler's arguments from its signature, so each event can be tied to a method
    // with matching parameters. The lambdas capture this, so the connections kept in _listening
    // must not outlive the component.
    const auto listen = [this]<class Result, class... A>(auto& event, Result (Self::*handler)(A...)) {
        _listening.push_back(event.Add([this, handler](A... arguments) { return (this->*handler)(arguments...); })); };
    InteractionSystem& hub = InteractionSystem::Get();
    listen(hub.ClearInteraction, &Self::ClearInteraction);
    listen(hub.onInteractionPicked, &Self::OnInteractionPicked);
    listen(hub.onInteractionDroped, &Self::OnInteractionDroped);
    listen(hub.onInteractionPlaced, &Self::LetGoOfBox);
    listen(hub.onBoxOpenClose, &Self::OnBoxOpenClose);
    listen(hub.onBoxPlace, &Self::OnBoxPlace);
    listen(hub.onBoxInCollision, &Self::OnBoxInCollision);
    listen(hub.onBoxPlaced, &Self::OnBoxPlaced);
    listen(hub.onBoxCancel, &Self::OnBoxCancel);
    listen(hub.onBoxDelete, &Self::OnBoxDelete);
    listen(hub.ExitMop, &Self::LeaveMop);
    listen(hub.onRackRotated, &Self::OnRackRotated);
    listen(hub.onRackCollision, &Self::OnRackCollision);
    listen(hub.onCancelAssetBuild, &Self::OnCancelAssetBuild);
    listen(hub.onRePackClick, &Self::OnRepackAssetBuild);
    listen(hub.onRackInteractionDelete, &Self::OnRackInteractionDelete);
    listen(hub.onBoxClickedWithTrolley, &Self::BoxClickedWithTrolley);
    listen(hub.onTrolleyClickedWithBox, &Self::TrolleyClickedWithBox);
    listen(hub.onTrolleyStandClickedWithTrolley, &Self::OnTrolleyStandClickedWithTrolley);
    listen(hub.exitTrolley, &Self::ExitTrolley);
    listen(hub.onTap, &Self::TurnToTapped);
    listen(hub.onPressedInVain, &Self::TurnToMark);
}

// Dropping the stored connections ends the subscriptions; OnEnable builds them anew.
void PlayerInteractionController::OnDisable() { _listening.clear(); }

void PlayerInteractionController::Update()
{
    // Runs before the aim, so a motion flag that has lasted too long or a vanished held thing is
    // dealt with before MayAim is asked.
    KeepHandsFree();
    if (MayAim()) return Aim();
    // While aiming is suspended only the refusal and the out-of-reach outline are taken back. The
    // target in view is kept.
    InteractionSystem::Get().interactionPrevented = nullptr;
    ShowOutOfReach(nullptr);
}

void PlayerInteractionController::LateUpdate()
{
    InteractionSystem& hub = InteractionSystem::Get();
    // While a box is being previewed it counts as not in the hands, so the carrying pose gets null
    // and the preview moves the box instead.
    const Box* inHands = _boxTrans ? nullptr : dynamic_cast<Box*>(hub.interactionPicked.Get());
    auto* hands = boxHolder->Get<CarryingHands>();
    hands->Carry(inHands, Get<FirstPersonController>()->Pace());
    if (hub.IsBuildAssetInHold()) CarryBuildAsset();
    else if (_boxTrans) PreviewBox();
    else if (inHands) hub.isBoxCollidingWall = !hands->PlaceToLetGo(*inHands);
}

void PlayerInteractionController::OnApplicationPause(bool paused)
{
    _isGamePause = paused;
    if (!paused) return;
    // An unfinished build is cancelled before SaveRack, so the save is made after the asset has
    // left the hands.
    if (dynamic_cast<ShopAsset*>(_interactionPicked.Get()))
    {
        UIManager::Get().CloseStoreBuildPanel(false);
        OnCancelAssetBuild();
    }
    ShopAssetManager::Get().SaveRack();
}

// Aim

bool PlayerInteractionController::MayAim() const
{
    const InteractionSystem& hub = InteractionSystem::Get();
    // The camera is part of the test, so Aim and the tap methods may use Live() without checking
    // it again.
    return hub.CanInteract() && !hub.IsBuildAssetInHold() && !hub.IsBallInHold() && !_boxTrans && Engine::Camera::Live() &&
           !Hands::anyCounterActivatedByUser && AlertSystem::Get().CanStartInteractions();
}

/// What a press would mean there.
PlayerInteractionController::Sight PlayerInteractionController::SightAlong(const Engine::Ray& ray, float reach) const
{
    // Finds the hit first and then replaces the target step by step, from the part that was struck
    // to the thing the press is for. A miss leaves the target null, and the casts below pass null
    // through.
    const InteractionSystem& hub = InteractionSystem::Get();
    const uint32_t layers = hub.IsBoxInHold() ? _shelfIntractLayerMask : _intractLayerMask;
    const Engine::Hit hit = FirstInSight(ray, reach, layers);
    Interactable* target = hit ? hit.collider->Owner()->GetInParents<Interactable>() : nullptr;
    if (const auto* trolley = dynamic_cast<Trolley*>(target); trolley && hub.IsBoxInHold() && hit.collider == trolley->dynamicCollider)
    {
        // Looks again from just behind the trolley with what is left of the reach, so each further
        // look is shorter. Only a shelf with a place for the held box wins; anything else leaves
        // the trolley as the target.
        const Sight beyond = SightAlong({hit.point + ray.direction * kInside, ray.direction}, reach - hit.distance);
        const auto* shelf = dynamic_cast<ProductShelf*>(beyond.target);
        if (shelf && shelf->NextPlaceFor(*hub.interactionPicked)) // seen above the trolley, it is what the player means
            return {beyond.collider, hit.distance + beyond.distance, beyond.target};
    }
    if (const auto* tag = dynamic_cast<PriceTag*>(target); tag && hub.IsBoxInHold()) target = tag->productShelf.Get(); // tags leave no gaps
    // A box on a trolley stays the target as long as it can be used itself; only a refused one
    // gives way to its trolley.
    if (const auto* box = dynamic_cast<Box*>(target); box && box->trolley && HighlightOf(*box, hit.distance) == Highlight::Refused)
        target = box->trolley.Get(); // the trolley is loaded by aiming at the stack
    if (dynamic_cast<BatteryConsumer*>(target) && !dynamic_cast<BatteryBox*>(hub.interactionPicked.Get()))
        target = target->Owner()->GetInParents<Trolley>(); // without a new battery in hand, its slot is just a part of the trolley
    if (dynamic_cast<TipJar*>(target) && TipJarManager::Get().CollectedAmount() == 0)
        target = target->Owner()->GetInParents<CashCounterBase>(); // an empty jar is just a part of its till
    if (const auto* good = hit ? hit.collider->Get<IntractableCheckoutItem>() : nullptr)
        target = good->Counter(); // goods on a till are just a part of it
    // Must follow the steps above that can turn a box or battery slot into a trolley, because
    // their result has to pass through TargetFor as well.
    if (auto* trolley = dynamic_cast<Trolley*>(target)) target = trolley->TargetFor(hub.interactionPicked.Get());
    if (auto* rack = dynamic_cast<Rack*>(target); rack && hub.IsBoxInHold()) target = rack->ShelfFor(*hub.interactionPicked, hit.point);
    // The collider is the one struck, even when the target has been replaced, so the two may
    // belong to different objects.
    return {hit.collider.Get(), hit.distance, target};
}

void PlayerInteractionController::Aim()
{
    InteractionSystem& hub = InteractionSystem::Get();
    const Engine::Object& eye = *Engine::Camera::Live()->Owner();
    const Engine::Ray ray{eye.Position(), eye.Forward()};
    const Sight sight = SightAlong(ray, rayDistance);
    const auto [collider, distance, target] = sight;
    const Highlight highlight = target ? HighlightOf(*target, distance) : Highlight::Refused;
    // Keeps the refused thing for others to ask about; it is null when nothing was hit or the
    // target is usable.
    hub.interactionPrevented = highlight == Highlight::Refused ? target : nullptr;
    if (highlight == Highlight::Refused)
    {
        // Clears only if the last judgement was not a refusal, so looking on at nothing does not
        // send the out-of-view signal each frame.
        if (_judgement.highlight != Highlight::Refused) ClearInteraction(); // also when the target was destroyed
        return LookBeyondReach(ray, sight);
    }
    ShowOutOfReach(nullptr);
    // A lambda because it is evaluated twice: once to compare, and again after ShowTarget, whose
    // calls may change the verb or what is held. Storing the earlier value could make the next
    // frame look changed.
    const auto judge = [&] { return Judgement{highlight, hub.interactionPicked, hub.CurrentVerb()}; };
    // The hub's view is compared too, since other code can replace it, as TakeIntoHand does with a
    // tool. A destroyed collider also counts as unsteady.
    const bool isSteady = _hitCollider && _interactionInView == target && hub.interactionInView == target;
    _hitCollider = collider;
    if (isSteady && _judgement == judge()) return;
    ShowTarget(*target, highlight);
    _judgement = judge();
}

/// Outlines what is just out of reach: a press does nothing yet, but would from closer.
void PlayerInteractionController::LookBeyondReach(const Engine::Ray& ray, const Sight& near)
{
    constexpr float kJustOutOfReach = 2; // metres
    // The longer look is taken only if the first ray met nothing. With a rayDistance of 3 it goes
    // 5 metres; something near but refused is judged itself, never what lies behind it.
    const Sight sight = near.collider ? near : SightAlong(ray, rayDistance + kJustOutOfReach);
    InteractionSystem& hub = InteractionSystem::Get();
    // A distance of 0 asks whether the thing could be used from close by. With empty hands it must
    // also offer an action.
    const bool isUsable = sight.target && HighlightOf(*sight.target, 0) != Highlight::Refused &&
                          (hub.interactionPicked || sight.target->Verb() != ActionVerb::None); // some racks can't be moved yet
    ShowOutOfReach(isUsable ? sight.target : nullptr);
    // The outline alone asks for nothing: the player is called closer after a press in vain, or
    // when the guide pin marks this collider.
    hub.asksToComeCloser = isUsable && (hub.HasJustPressedInVain() || (_guidePin && _guidePin->IsAt(*sight.collider)));
}

void PlayerInteractionController::ShowOutOfReach(Interactable* thing)
{
    // Reset on each call, even for the same thing, so LookBeyondReach has to set it after calling
    // this method.
    InteractionSystem::Get().asksToComeCloser = false;
    if (_outOfReach == thing) return;
    // The thing in view is left alone, since its look is now governed by the ordinary highlight.
    if (_outOfReach && _outOfReach != _interactionInView) _outOfReach->ShowOutOfReach(false);
    _outOfReach = thing;
    if (thing) thing->ShowOutOfReach(true);
}

/// A finger taps what it sees, even away from the reticle. A press does nothing there, so the view turns to it.
void PlayerInteractionController::TurnToTapped(const glm::vec2& point)
{
    if (!MayAim()) return;
    const Engine::Ray ray = Engine::Camera::Live()->ScreenToRay(point);
    // Judged along the finger's ray with the normal reach, so a tap on something too far away or
    // refused does not turn the view.
    const Sight sight = SightAlong(ray, rayDistance);
    if (!sight.target || HighlightOf(*sight.target, sight.distance) == Highlight::Refused) return;
    InteractionSystem& hub = InteractionSystem::Get();
    // A target away from the reticle turns the view and is not pressed. One already aimed at is
    // tapped directly if it is a box and the hands are empty, or acted on if the held thing allows
    // it.
    if (!sight.target->IsAimedAt()) Get<FirstPersonController>()->LookAlong(ray.direction);
    // The press on a box in a storage rack or a gateway met only what is around it.
    else if (!hub.interactionPicked && dynamic_cast<Box*>(sight.target)) hub.Tapped(*sight.target);
    else if (hub.interactionInView == sight.target && MayTapWithHeld()) hub.ActionClicked();
}

/// With something in the hands, the buttons do the work. But a tap on the courier or a bin can only mean one thing, and loses no goods.
bool PlayerInteractionController::MayTapWithHeld() const
{
    const InteractionSystem& hub = InteractionSystem::Get();
    const auto* goods = dynamic_cast<const UnitBox*>(hub.interactionPicked.Get());
    const ActionVerb verb = hub.CurrentVerb();
    // Giving is always allowed. Throwing away is not for a trolley or for a unit box with items
    // left: a box with three items stays in hand, an empty one may go.
    return verb == ActionVerb::Give || (verb == ActionVerb::ThrowAway && !hub.IsTrolleyInHold() && !(goods && goods->ItemsAvailable()));
}

/// New players walk up to what the guide marks until it lies below their view, and press there.
void PlayerInteractionController::TurnToMark()
{
    // An outlined thing out of reach already calls the player closer, so the view is not turned to
    // the mark as well.
    if (!_guidePin || _outOfReach || !MayAim() || AlertSystem::Get().IsAllStepCompleted_FTUE()) return;
    const std::optional<glm::vec3> mark = _guidePin->Sight();
    // Glances only at a mark nearer than rayDistance, where a press could reach it after the turn.
    if (mark && glm::distance(*mark, Engine::Camera::Live()->Owner()->Position()) < rayDistance) _guidePin->Glance();
}

PlayerInteractionController::Highlight PlayerInteractionController::HighlightOf(const Interactable& target, float distance) const
{
    const InteractionSystem& hub = InteractionSystem::Get();
    const bool isForItself = hub.IsBoxInHold() || hub.IsLitterInHold(); // otherwise the target says from where it can be used
    // A missing deed refuses in every case. The target's own distance rule is skipped for a held
    // box or litter tool, so for these the length of the ray sets the limit.
    if (!hub.HasDeedFor(target) || (!isForItself && !target.CanBeAimedAt(distance))) return Highlight::Refused;
    if (hub.IsMopInHold()) return Highlight::HintOnly;
    const bool isForBin = hub.IsLitterInHold() && target.interactionType == InteractionType::TrashBin;
    // A litter tool aimed at a bin is shown as a match for the held thing, but aimed at litter it
    // gets the plain highlight.
    return hub.IsBoxInHold() || isForBin ? Highlight::ForHeld : Highlight::Plain;
}

void PlayerInteractionController::ShowTarget(Interactable& target, Highlight highlight)
{
    InteractionSystem& hub = InteractionSystem::Get();
    if (_interactionInView && _interactionInView->interactionType == InteractionType::DeliveryPerson)
        Engine::Log::Info("Delivery Person: is in view");
    // The old target is switched off before the new one is switched on. If both are the same thing
    // with a new judgement, it goes off and on again, which renews its look.
    if (_interactionInView) _interactionInView->BaseInteract(false);
    hub.HideActionHand();
    _interactionInView = &target;
    target.canHighlight = true;
    switch (highlight)
    {
    case Highlight::Refused: break;
    case Highlight::Plain: target.BaseInteract(true); break;
    case Highlight::ForHeld: target.BaseInteract(hub.interactionPicked.Get()); break;
    case Highlight::HintOnly: // with keys, the same stands beside the reticle
        if (!IsPlayedWithKeys()) Toasts::ShowHint(LocalizationType::TapToClean);
        break;
    }
    // Told last, when the controller's own target is already set, so listeners find both sides in
    // agreement.
    hub.TriggerInteractionInView(&target);
}

void PlayerInteractionController::ClearInteraction()
{
    InteractionSystem& hub = InteractionSystem::Get();
    // The mop is rested before the target is forgotten and before the hub reports that it has left
    // the view.
    if (hub.IsMopInHold()) RestMop();
    ForgetTarget();
    hub.TriggerInteractionOutView();
}

void PlayerInteractionController::ForgetTarget()
{
    InteractionSystem::Get().HideActionHand();
    // The member is emptied before BaseInteract runs, so anything that calls back from there finds
    // no target in view.
    if (Interactable* target = std::exchange(_interactionInView, nullptr).Get()) target->BaseInteract(false);
    _hitCollider = nullptr;
    // An empty judgement makes the next usable target count as new, even if it is the one just
    // forgotten.
    _judgement = {};
}

// Hands

/// Nearly every press is ignored while something is held or moving, so neither state may outlast the thing or its motion.
void PlayerInteractionController::KeepHandsFree()
{
    constexpr float kLongestMotion = 1.5f; // seconds
    InteractionSystem& hub = InteractionSystem::Get();
    Interactable* held = hub.interactionPicked.Get();
    // Counts one unbroken motion and falls to 0 as soon as it ends or the hand is empty. At 60
    // frames a second the limit is passed after about 90 frames.
    _movingSeconds = held && held->inMovingState ? _movingSeconds + Engine::Time::Delta() : 0;
    // Needs no null test: without a held thing the count has just been set to 0.
    if (_movingSeconds > kLongestMotion) held->inMovingState = false;
    // The exchange returns the state noted in the last frame and stores the present one. Only held
    // then and empty now goes on; the other combinations return.
    if (!std::exchange(_isHolding, bool(_interactionPicked)) || _isHolding) return;
    hub.RackCancelPlaceClicked(); // a held thing may have been cleared away, as when a season ends
    LetGoOfBox();
}

void PlayerInteractionController::OnInteractionPicked()
{
    Interactable* taken = InteractionSystem::Get().interactionPicked.Get();
    if (!taken) return;
    // Must be read before ForgetTarget, which clears _hitCollider.
    const bool wasAimedAt = _hitCollider && _hitCollider->Owner()->IsIn(taken->Owner());
    ForgetTarget();
    _interactionPicked = taken;
    if (auto* box = dynamic_cast<Box*>(taken)) TakeBox(*box, wasAimedAt);
    else if (auto* asset = dynamic_cast<ShopAsset*>(taken)) TakeBuildAsset(*asset);
    else if (auto* trolley = dynamic_cast<Trolley*>(taken)) TakeTrolley(*trolley);
    else TakeTool(*taken);
}

// Works from the controller's own reference to choose the kind of drop. Build assets and tools are
// forgotten at the end, while boxes and trolleys return earlier and keep their reference here.
void PlayerInteractionController::OnInteractionDroped()
{
    ForgetTarget();
    Interactable* held = _interactionPicked.Get();
    if (auto* box = dynamic_cast<Box*>(held)) return ThrowBox(*box);
    if (auto* trolley = dynamic_cast<Trolley*>(held))
    {
        // Dropping with a loaded trolley throws a box off it and the trolley stays in hand. With
        // an empty one nothing happens.
        if (trolley->HasBoxes()) ThrowBoxOffTrolley(*trolley);
        return;
    }
    if (auto* asset = dynamic_cast<ShopAsset*>(held)) PlaceBuildAsset(*asset);
    else if (held) DropTool(*held);
    _interactionPicked = nullptr;
}

void PlayerInteractionController::FollowView(Engine::Object& held)
{
    constexpr float kFarthest = 5, kNearest = 1.5f, kPitchOfNearest = 45; // metres, degrees
    constexpr float kTurnPart = 0.1f, kFramesASecond = 60;                // of what is left, in each frame at that rate
    const float pitch = Get<FirstPersonController>()->CameraTarget->LocalEuler().x;
    // Pitch runs from 0 to 360, so values above 180 mean looking up and keep the asset at 5
    // metres. Looking down brings it nearer: 22.5 degrees gives 3.25 metres, and 45 or more gives
    // 1.5.
    const float down = pitch > 180 ? 0 : std::min(pitch / kPitchOfNearest, 1.0f);
    const glm::vec3 place = assetBuildHolder->LocalPosition();
    assetBuildHolder->SetLocalPosition({place.x, place.y, std::lerp(kFarthest, kNearest, down)});

    // The power makes the turn independent of the frame rate. At 60 frames a second a tenth of the
    // rest is turned, so 90 degrees gives 9 and leaves 81; one frame at 30 turns 17.1, the same as
    // two at 60.
    const float turn = _rotChangeVal * (1 - std::pow(1 - kTurnPart, Engine::Time::Delta() * kFramesASecond));
    _buildassetYRotation += turn;
    // What was turned is taken off the rest, so the steps add up to the requested angle however
    // long the frames are.
    _rotChangeVal -= turn;
    const glm::vec3 angles = held.Euler();
    held.SetEuler({angles.x, _buildassetYRotation, angles.z});
}

glm::vec3 PlayerInteractionController::ThrowVector() const
{
    constexpr float kUpwards = 45; // degrees
    // The upward tilt is applied within the camera's rotation, so it adds to the gaze. Looking
    // level throws at 45 degrees upwards, and looking 45 degrees down throws horizontally; the
    // length is throwForce in both cases.
    return Get<FirstPersonController>()->CameraTarget->Rotation() * Engine::FromEuler({-kUpwards, 0, 0}) * glm::vec3(0, 0, throwForce);
}
}
