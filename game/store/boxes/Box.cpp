/*
 * Takes a box through its states: in the hand, thrown, falling or being placed. Picking it up
 * first clears what an earlier state left behind, such as a delayed layer, a fall or running
 * tweens, and then slides it to the hand's origin. Dropping it detaches it and gives it back to
 * physics with an impulse. The flags for a throw and a fall last until the next collision or pick,
 * while the collider is a trigger as long as the box glides or is being placed.
 */
#include "game/store/boxes/Box.h"
#include "engine/tween/Tween.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/SoundManager.h"
#include "game/kit/Toasts.h"
#include "game/kit/hands/Hands.h"
#include "game/models/goods/BoxModel.h"
#include "game/store/trolley/Trolley.h"

namespace Marrowby
{
namespace
{
constexpr std::string_view kLaterLayer = "ApplyLayerWithDelay";
constexpr double kLaterLayerSeconds = 1;
constexpr float kTumble = 0.9f;      // radians a second for each metre a second of a throw
constexpr float kFastestFall = 6;    // metres a second: any faster, and a delivery bursts apart when it lands
constexpr float kLiftOutOfTrap = 3;  // metres

bool BlocksPlacing(const Engine::Object& other)
{
    using namespace Engine;
    constexpr uint32_t kBlocking = LayerMask(kLayerShelf, kLayerObstacle, kLayerWall, kLayerNoPlacing);
    // The other object's layer becomes a single bit, so one AND tests four layers. Of the things
    // on the placed layer, only racks block.
    return (Bit(other.Layer()) & kBlocking) != 0 || (other.Layer() == kLayerPlaced && other.tag == "Rack");
}
}

Box::Box(OrderType boxType) : Interactable(InteractionType::Box), _boxType(boxType) { isPickable = true; }

void Box::Awake() { _outline = Get<Engine::Outline>(); }

LocalizationType Box::Hint() const { return LocalizationType::InteractPickStock; }

LocalizationType Box::HintAtRack() const { return LocalizationType::None; }

void Box::OnDisable()
{
    if (_outline) _outline->SetEnabled(false);
    Hands* hands = Hands::Instance(); // none when the scene ends
    // Only the box that is aimed at may clear the view; another one that vanishes leaves it alone.
    if (!hands || hands->interactionInView != this) return;
    hands->TriggerInteractionOutView();
    Toasts::HideIteminBoxText();
}

Engine::RigidBody* Box::Rigidbody() const { return Get<Engine::RigidBody>(); }
Engine::BoxCollider* Box::Collider() const { return Get<Engine::BoxCollider>(); }

void Box::Dress(const BoxLook& look)
{
    // Dressing a box again replaces its model, so the old one has to go first.
    if (_body) _body->DestroyImmediate();
    _body = Owner()->Attach(BuildBox(look));
    // The origin is at the bottom, so the collider's centre is raised by half the height: 0.18 for
    // a box 0.36 high.
    Collider()->SetBox(look.size, {0, look.size.y / 2, 0});
}

// In view

void Box::BaseInteract(bool status)
{
    const Hands& hands = Hands::Get();
    const auto* pushed = dynamic_cast<const Trolley*>(hands.interactionPicked.Get());
    // Only a trolley can lack room. With anything else in the hands, or nothing, the cast gives
    // null and the argument is true.
    Interactable::BaseInteract(status, !pushed || pushed->HasRoomFor(*this));
    if (status && !hands.IsTrolleyInHold() && !hands.IsBoxInHold()) hands.ShowActionHandFor(AlertName::BoxPick);
}

void Box::Interact(bool isRightInteraction)
{
    Interactable::Interact(isRightInteraction);
    ShowContents();
}

void Box::DeInteract()
{
    Interactable::DeInteract();
    Toasts::HideIteminBoxText();
}

void Box::OnPointerDown(const Engine::Pointer&)
{
    if (Hands& hands = Hands::Get(); hands.CanInteract()) hands.Tapped(*this);
}

// Carried

void Box::OnBoxPicked(bool isShelverPicking)
{
    if (trolley) trolley->RemoveFromStack(this);
    // A layer change that is still waiting would otherwise take the box off the held layer after
    // it was caught.
    CancelDelayed(kLaterLayer); // caught in mid-air
    // Clearing the fall flag also ends the loop in Fall.
    hasThrown = _isFalling = false;
    if (Engine::RigidBody* body = Rigidbody())
    {
        body->SetFrozen(true);
        body->SetKinematic(false);
    }
    if (!isShelverPicking) ApplyHoldingLayer(Engine::kLayerHeld);
    // This must come before the new tweens, or it would stop them as well.
    Engine::Tween::StopAll(Owner());
    inMovingState = true;
    Engine::Tween::Scale(Owner(), 1, kPickSeconds);
    SlideIntoHand(isShelverPicking);
}

void Box::SlideIntoHand(bool)
{
    // The box is a child of the hand, so a zero local pose is its place there. The moving state
    // ends with this tween; the one for the position takes equally long.
    Engine::Tween::LocalRotation(Owner(), glm::vec3(0), kPickSeconds).Then(this, &Box::Arrive);
    Engine::Tween::LocalPosition(Owner(), glm::vec3(0), kPickSeconds);
}

void Box::OnBoxDroped(const glm::vec3& throwForce)
{
    Engine::Tween::StopAll(Owner());
    // A box dropped before it arrived still has its moving state, and perhaps its trigger, so both
    // are reset here.
    SetGliding(false);
    Owner()->SetParent(nullptr);
    Owner()->SetLocalScale(1);
    if (Engine::RigidBody* body = Rigidbody())
    {
        body->SetKinematic(false);
        body->SetFrozen(false);
        body->AddImpulse(throwForce);
        // The axis lies level and at right angles to the throw, so the box tips forward. An
        // impulse of 3 on a mass of 1 gives 2.7 radians a second; a throw straight up gives no
        // spin.
        body->SetAngularVelocity(glm::cross(glm::vec3(0, 1, 0), throwForce) * (kTumble / body->Mass()));
    }
    ApplyHoldingLayer(Engine::kLayerPlaced);
}

void Box::SetGliding(bool isGliding)
{
    inMovingState = isGliding;
    Collider()->SetTrigger(isGliding);
}

void Box::ApplyHoldingLayer(int layer)
{
    // A box on its way into a bin keeps its layer.
    if (!isDumping) SetLayerOfTree(*Owner(), layer);
}

void Box::ApplyLayerWithDelay(int layer)
{
    Delay(kLaterLayer, kLaterLayerSeconds, [this, layer] { ApplyHoldingLayer(layer); });
}

void Box::OnBoxPlacement(bool placing)
{
    _isInPlacement = placing;
    Collider()->SetTrigger(placing);
}

void Box::ChangeMaterial(Engine::Colour tint) { Engine::TintAll(*Owner(), tint); }

// Bins

LocalizationType Box::ReasonToKeep() const { return canDump ? LocalizationType::None : LocalizationType::KeepWhatIsUnique; }

// Contacts

void Box::DropFrom(const glm::vec3& position)
{
    Owner()->SetPose(position, {1, 0, 0, 0});
    Rigidbody()->SetVelocity(glm::vec3(0));
    Rigidbody()->SetAngularVelocity(glm::vec3(0));
    // The flag is set as it is read, so a second drop during a fall doesn't start a second loop.
    if (!std::exchange(_isFalling, true)) StartRoutine(Fall());
}

Engine::Routine Box::Fall()
{
    Engine::RigidBody& body = *Rigidbody();
    while (_isFalling)
    {
        // A fall at 8 metres a second is cut to 6, and any sideways motion ends with it.
        if (body.Velocity().y < -kFastestFall) body.SetVelocity({0, -kFastestFall, 0});
        co_await Engine::NextFrame();
    }
}

void Box::OnCollisionEnter(Engine::Collider&)
{
    // Reading the flag clears it, so later contacts make no sound until the next throw.
    if (std::exchange(hasThrown, false)) SoundManager::Get().PlaySound(SoundType::Box_Drop, hapticForce::Light);
    if (!std::exchange(_isFalling, false)) return;
    SoundManager::Get().PlaySoundAt(Owner()->Position(), SoundType::Box_Drop);
    Rigidbody()->SetVelocity(glm::vec3(0)); // it lands dead, as a full box does
    Rigidbody()->SetAngularVelocity(glm::vec3(0));
}

void Box::OnTriggerStay(Engine::Collider& other)
{
    const Engine::Object& met = *other.Owner();
    if (met.tag == "Respawn") Owner()->SetPosition(Owner()->Position() + glm::vec3(0, kLiftOutOfTrap, 0));
    if (_isInPlacement && BlocksPlacing(met)) Hands::Get().onBoxInCollision.Raise(true, met.Layer());
}

void Box::OnTriggerExit(Engine::Collider&)
{
    // The -1 stands for no layer, as nothing is reported as blocking.
    if (_isInPlacement) Hands::Get().onBoxInCollision.Raise(false, -1);
}
}
