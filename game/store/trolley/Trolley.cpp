/*
 * Moves the trolley between pushed, parked and standing, and manages the boxes stacked on it.
 * `Take`, `Park` and `Leave` first call `SetState`, which changes the parent, the battery drain
 * and the colliders, and only then start their own movement. Places in the stack are sums of box
 * heights, worked out anew whenever it changes, and the collider for aiming is then fitted above
 * the top box. Letting go of the trolley also throws out an empty battery and saves.
 */
#include "game/store/trolley/Trolley.h"
#include "engine/physics/Physics.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "engine/visual/Camera.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/types/ActionVerb.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/hands/Hands.h"
#include "game/models/goods/TrolleyModel.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/BatteryBox.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/trolley/BatteryConsumer.h"
#include "game/store/trolley/BatteryHandler.h"
#include "game/store/trolley/TrolleyBatteryTutorial.h"
#include "game/store/trolley/TrolleyStand.h"

using Engine::Tween;

namespace Marrowby
{
namespace
{
constexpr float kHopHeight = 0.35f;   // metres: the height of a box's arc onto the stack
constexpr float kSettleSeconds = 0.2f; // in which boxes close a gap

float HeightOf(const Box& box) { return box.Collider()->Size().y; }

// Moves a box from its present local pose to `place`, so it must already have its new parent. With
// zero `seconds` it is there at once.
void HopTo(Box& box, const glm::vec3& place, float arch, float seconds)
{
    Engine::Object* object = box.Owner();
    Tween::StopAll(object);
    box.inMovingState = seconds > 0;
    const auto show = [object, place, arch, from = object->LocalPosition(), turn = object->LocalRotation(),
                       size = object->LocalScale()](float t) {
        // The end sets `place` exactly, because `ResetStack` compares positions for equality and
        // would otherwise move the box again.
        object->SetLocalPosition(t < 1 ? CalculateCurvedPosition(from, place, t, arch) : place);
        object->SetLocalRotation(glm::slerp(turn, glm::quat(1, 0, 0, 0), t));
        object->SetLocalScale(glm::mix(size, glm::vec3(1), t)); };
    if (seconds > 0) Tween::Value(object, 0, 1, seconds, show).Then([box = &box] { box->inMovingState = false; });
    else show(1);
}
}

Trolley::Trolley() : Interactable(InteractionType::Trolley) { isPickable = true; }

void Trolley::Awake()
{
    _outline = Get<Engine::Outline>();
    SetDynamicCollider();
}

BatteryHandler* Trolley::GetBatteryHandler() const { return Get<BatteryHandler>(); }

// Being aimed at

Interactable* Trolley::TargetFor(const Interactable* held)
{
    // With a battery box in the hands and an empty slot, the aim goes to the slot; in all other
    // cases to the trolley.
    BatteryConsumer* slot = GetBatteryHandler()->slot.Get();
    if (dynamic_cast<const BatteryBox*>(held) && !slot->Inserted()) return slot;
    return this;
}

void Trolley::BaseInteract(bool status)
{
    const Hands& hands = Hands::Get();
    // With empty hands and an empty battery the trolley is the wrong target, since it can't be
    // pushed.
    BaseInteract(status, hands.IsTrolleyInHold() || hands.IsBoxInHold() || GetBatteryHandler()->HasBatteryAvailableTimer());
}

void Trolley::BaseInteract(Interactable* interactionPicked)
{
    Interact(dynamic_cast<ProductBox*>(interactionPicked) || dynamic_cast<BatteryBox*>(interactionPicked));
}

LocalizationType Trolley::Hint() const
{
    if (Hands::Get().interactionPicked) return LocalizationType::None;
    return GetBatteryHandler()->HasBatteryAvailableTimer() ? LocalizationType::PickTrolley : LocalizationType::FillBattery;
}

ActionVerb Trolley::Verb() const { return GetBatteryHandler()->HasBatteryAvailableTimer() ? ActionVerb::Push : ActionVerb::None; }

void Trolley::OnPointerDown(const Engine::Pointer&) { Hands::Get().Tapped(*this); }

// Taking and letting go

void Trolley::Take(Engine::Object& holder, float seconds)
{
    // This comes first because it stops the tweens on the trolley and sets the parent to whose
    // origin it then glides.
    SetState(TrolleyState::Pushed, &holder, seconds);
    ResetStack();
    Tween::LocalPosition(Owner(), glm::vec3(0), seconds);
    Tween::LocalRotation(Owner(), glm::vec3(0), seconds);
}

void Trolley::Park(float seconds)
{
    SetState(TrolleyState::Parked, stand->bay.Get(), seconds);
    TurnWheels(0, 0);
    Tween::LocalPosition(Owner(), glm::vec3(0), seconds);
    Tween::LocalRotation(Owner(), glm::vec3(0), seconds);
}

void Trolley::Leave(float roll, float seconds)
{
    SetState(TrolleyState::Standing, nullptr, seconds);
    Tween::Value(Owner(), 0, roll, seconds, [this, gone = 0.0f](float way) mutable {
        // The tween gives the whole distance so far, and the trolley and wheels need the part
        // since the last call: 0.2 followed by 0.5 makes a step of 0.3.
        const float step = way - std::exchange(gone, way);
        Owner()->SetPosition(Owner()->Position() + Owner()->Forward() * step);
        TurnWheels(step, 0); });
}

void Trolley::SetState(TrolleyState state, Engine::Object* parent, float seconds)
{
    _state = state;
    stand->parkingRoom->SetActive(state == TrolleyState::Pushed);
    playersHands->SetActive(state == TrolleyState::Pushed);
    Tween::StopAll(Owner());
    Owner()->SetParent(parent);
    SetSolid(false); // until it has come to rest, it shoves nothing out of its way
    inMovingState = true;
    // An arrival still pending from the previous state would end the new movement too early.
    CancelDelayed("Arrive");
    Delay("Arrive", seconds, [this] {
        inMovingState = false;
        // A pushed trolley stays without colliders, and so does a parked one while its stand is
        // being held.
        SetSolid(_state == TrolleyState::Standing || (_state == TrolleyState::Parked && !stand->IsHeld())); });

    BatteryHandler& battery = *GetBatteryHandler();
    battery.StartBattery(state == TrolleyState::Pushed, state == TrolleyState::Parked);
    // A battery that runs out during pushing stays in until the trolley is let go.
    if (state == TrolleyState::Pushed) return;
    if (!battery.HasBatteryAvailableTimer())
    {
        battery.DetachBattery();
        TrolleyBatteryTutorial::Get().InitiateTutorial();
    }
    ShopAssetManager::Get().SaveDataToLocal();
}

/// While pushed, it stays on its layer, because it is on the floor among other things. The follower keeps it out of them.
void Trolley::SetSolid(bool isSolid)
{
    for (Engine::Collider* collider : Owner()->GetAllInChildren<Engine::Collider>(true)) collider->SetEnabled(isSolid);
}

void Trolley::ApplyHoldingLayer(int layer)
{
    const bool isHeld = layer == Engine::kLayerHeld;
    // The boxes keep their layers, since the whole stack is switched off below while the trolley
    // is held.
    for (Engine::Model* part : Owner()->GetAllInChildren<Engine::Model>(true))
        if (!part->Owner()->IsIn(boxPoint.Get())) part->Owner()->SetLayer(isHeld ? layer : Engine::kLayerTrolley);
    SetSolid(!isHeld);
    boxPoint->SetActive(!isHeld);
}

void Trolley::TurnWheels(float metres, float steeringDegrees)
{
    // Rolling as far as the wheel's radius turns it by about 57.3 degrees. The remainder of 360
    // keeps the angle small, so it doesn't lose precision on long ways.
    _wheelRoll = std::fmod(_wheelRoll + glm::degrees(metres / TrolleyShape::kWheelRadius), 360.0f);
    for (const auto& wheel : frontWheel) wheel->SetLocalEuler({_wheelRoll, steeringDegrees, 0});
    for (const auto& wheel : backWheel) wheel->SetLocalEuler({_wheelRoll, 0, 0});
}

// The stack

std::vector<Box*> Trolley::Stack() const
{
    std::vector<Box*> stack;
    // Boxes destroyed elsewhere leave empty references, which are skipped, so an index in this
    // list can differ from one in `_boxes`.
    for (const auto& box : _boxes) if (box) stack.push_back(box.Get());
    return stack;
}

float Trolley::StackHeight() const
{
    float height = 0;
    for (const Box* box : Stack()) height += HeightOf(*box);
    return height;
}

bool Trolley::HasRoomFor(const Box& box) const { return StackHeight() + HeightOf(box) <= maxHeight; }

// Counts from 0 at the bottom; -1 means that the box isn't on this trolley.
int Trolley::GetTrolleyBoxIndex(const Box* box) const
{
    const std::vector<Box*> stack = Stack();
    const auto found = std::ranges::find(stack, box);
    return found == stack.end() ? -1 : int(found - stack.begin());
}

bool Trolley::AddBoxes(Box& box, float seconds)
{
    if (!HasRoomFor(box)) return false;
    // The old trolley must let go before `box.trolley` is set below, because removal clears that
    // pointer.
    if (box.trolley) box.trolley->RemoveFromStack(&box);
    if (auto* withLid = dynamic_cast<UnitBox*>(&box))
    {
        if (withLid->IsStoredInStorage()) withLid->ClearRackRef();
        withLid->CloseBox();
    }
    box.trolley = this;
    box.hasThrown = false;
    box.Rigidbody()->SetKinematic(true);
    box.ApplyHoldingLayer(Engine::kLayerPlaced);
    // The box takes over the present state of the trolley's collider, so one added during pushing
    // doesn't shove things aside.
    box.Collider()->SetEnabled(dynamicCollider->IsEnabled());
    box.Owner()->SetParent(boxPoint.Get());
    // The height is read before the box joins the list: on boxes of 0.3 and 0.25 it lands at 0.55.
    // Afterwards its own height would be counted too.
    HopTo(box, {0, StackHeight(), 0}, kHopHeight, seconds);
    _boxes.push_back(&box);
    SetDynamicCollider();
    BoxDataManager::Get().BoxDataChanged();
    return true;
}

Box* Trolley::GetBoxFromStack()
{
    Box* top = TopBox();
    RemoveFromStack(top);
    return top;
}

// With null or a box that isn't in the stack, this only settles the remaining boxes.
void Trolley::RemoveFromStack(Box* box)
{
    if (box && std::erase(_boxes, Engine::Ref<Box>(box)))
    {
        box->trolley = nullptr;
        // `LateUpdate` may have faded the box with the stack, and no longer reaches it once it has
        // left.
        Engine::SetOpacityOfAll(*box->Owner(), 1);
        box->Collider()->SetEnabled(true);
        box->Rigidbody()->SetKinematic(false);
        if (box->Owner()->Parent() == boxPoint.Get()) // else whoever took it is already moving it
        {
            Tween::StopAll(box->Owner());
            box->inMovingState = false;
            box->Owner()->SetParent(nullptr);
        }
        BoxDataManager::Get().BoxDataChanged();
    }
    ResetStack();
}

void Trolley::ResetStack()
{
    float height = 0;
    for (Box* box : Stack())
    {
        const glm::vec3 place(0, height, 0);
        // Boxes above a gap slide straight down. With heights 0.3, 0.2 and 0.3, taking the middle
        // one moves the top box from 0.5 to 0.3.
        if (box->Owner()->LocalPosition() != place) HopTo(*box, place, 0, kSettleSeconds);
        height += HeightOf(*box);
    }
    SetDynamicCollider();
}

// Follows the view to the far edge of the stack and checks whether it passes there below the top,
// with a margin. From an eye at y 1.6 and z -0.75, a view of y -0.6 and z 0.8 goes 1.25 metres and
// arrives at y 0.85, so a stack higher than 0.75 hides the aim if the view is also within its
// width.
bool Trolley::HidesAim() const
{
    constexpr float kFarEdge = 0.25f, kMargin = 0.1f, kHalfWidth = 0.45f; // metres, from the stack's axis and top
    const Engine::Camera* camera = Engine::Camera::Live();
    if (_state != TrolleyState::Pushed || !camera || !HasBoxes()) return false;
    const glm::vec3 eye = boxPoint->ToLocal(camera->Owner()->Position());
    const glm::vec3 view = glm::inverse(boxPoint->Rotation()) * camera->Owner()->Forward();
    // This also keeps the division below away from zero.
    if (view.z <= 0.5f) return false; // looking at the handle, or to the side
    const glm::vec3 behind = eye + view * ((kFarEdge - eye.z) / view.z);
    return behind.y < StackHeight() + kMargin && std::abs(behind.x) < kHalfWidth;
}

void Trolley::LateUpdate()
{
    constexpr float kSeenThrough = 0.3f, kPerSecond = 4;
    const float wanted = HidesAim() ? kSeenThrough : 1, step = kPerSecond * Engine::Time::Delta();
    // Both must be 1: a stack that is still fading back has to go on.
    if (wanted == 1 && _stackOpacity == 1) return;
    // The opacity moves by at most one step towards its goal, so fading from 1 to 0.3 takes about
    // 0.175 seconds.
    _stackOpacity = std::clamp(wanted, _stackOpacity - step, _stackOpacity + step);
    Engine::SetOpacityOfAll(*boxPoint, _stackOpacity);
}

void Trolley::SetDynamicCollider()
{
    constexpr float kLeastRoom = 0.1f; // a full trolley can still be aimed at, and says that it is full
    // The collider fills the room left above the stack. With 0.8 stacked and a `maxHeight` of 1.2
    // it is 0.4 high and centred at 1.0.
    const float bottom = StackHeight(), room = std::max(maxHeight - bottom, kLeastRoom);
    const glm::vec3 size = dynamicCollider->Size();
    dynamicCollider->SetBox({size.x, room, size.z}, {0, bottom + room / 2, 0});
}
}
