// Boxes on their way into the hands and out of them.
#include "engine/physics/Physics.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "engine/visual/Model.h"
#include "game/models/goods/BuildPreview.h"
#include "game/play/UIManager.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/play/hands/PlayerInteractionController.h"
#include "game/services/delivery/DeliveryBag.h"
#include "game/store/BoxDataManager.h"
#include "game/store/boxes/CarryingHands.h"
#include "game/store/boxes/FixtureBoxes.h"
#include "game/store/boxes/PlayerBoxHoldingStack.h"
#include "game/store/boxes/ProductBox.h"

namespace Marrowby
{
namespace
{
constexpr float kPreviewHover = 0.05f; // metres that a box falls when it is set down: it lands with a thud

// The order of the tests matters. A delivery bag is judged by its order alone, whatever its
// BoxType, and electronic equipment by whether it was aimed at. Of the rest, a UnitBox opens and
// other kinds stay shut.
bool OpensWhenTaken(const Box& box, bool wasAimedAt)
{
    if (const auto* bag = dynamic_cast<const DeliveryBag*>(&box)) return !bag->IsOnlineOrderDemandCompleted();
    if (box.BoxType() == OrderType::ElectronicEquipments) return wasAimedAt; // not when its stand was just packed into it again
    return dynamic_cast<const UnitBox*>(&box);
}

/// What a box would land on there.
Engine::Hit GroundBelow(const glm::vec3& place, const glm::vec3& size, const glm::quat& rotation, uint32_t layers)
{
    // The cast starts at a fixed world height and ignores place.y, so a caller may pass a place
    // whose height isn't known yet.
    constexpr float kFrom = 3, kDeepest = 100; // metres
    return Engine::Physics::BoxCast({place.x, kFrom, place.z}, size / 2.0f, rotation, {0, -1, 0}, kDeepest, layers);
}

// The layer alone doesn't decide: a collider with a Box among its parents is no fixture even on
// the placed layer, so another box can still serve as ground. An empty hit gives false.
bool IsFixture(const Engine::Hit& hit)
{
    return hit && hit.collider->Owner()->Layer() == Engine::kLayerPlaced && !hit.collider->Owner()->GetInParents<Box>();
}
}

void PlayerInteractionController::TakeBox(Box& box, bool wasAimedAt)
{
    boxHolder->SetActive(true);
    box.Owner()->SetParent(boxHolder.Get());
    box.OnBoxPicked(false);
    if (auto* products = dynamic_cast<ProductBox*>(&box)) Get<PlayerBoxHoldingStack>()->AddBox(*products);
    else GlideIntoHands(box);
    boxHolder->Get<CarryingHands>()->TakeWeight();
    if (OpensWhenTaken(box, wasAimedAt)) InteractionSystem::Get().OpenClicked();
}

void PlayerInteractionController::ThrowBox(Box& box)
{
    if (!box.isDumping) // otherwise a bin is pulling it in
    {
        // The place is asked for while the box is still held, and set after OnBoxDroped so that
        // the drop can't override it. With no value the box stays where the drop left it.
        const std::optional<glm::vec3> start = boxHolder->Get<CarryingHands>()->PlaceToLetGo(box);
        box.OnBoxDroped(ThrowVector());
        if (start) box.Owner()->SetPosition(*start);
        BoxDataManager::Get().BoxDataChanged();
    }
    // This runs for a box that a bin is pulling in, too, because the hands have to move on to the
    // next one either way.
    LetGoOfBox();
}

void PlayerInteractionController::SetBoxesDown(const glm::vec3& place)
{
    float height = 0;
    // LetGoOfBox replaces _interactionPicked with the next box of the stack, which is what moves
    // this loop on and ends it. With boxes 0.3, 0.4 and 0.3 high, the offsets are 0, 0.3 and 0.7.
    while (auto* box = dynamic_cast<Box*>(_interactionPicked.Get()))
    {
        box->OnBoxDroped({0, 0, 0});
        box->Owner()->SetPose(place + glm::vec3(0, height, 0), Owner()->Rotation());
        height += box->Collider()->Size().y;
        BoxDataManager::Get().BoxDataChanged();
        LetGoOfBox();
    }
}

void PlayerInteractionController::LetGoOfBox()
{
    InteractionSystem& hub = InteractionSystem::Get();
    auto* stack = Get<PlayerBoxHoldingStack>();
    // TakeBox puts just ProductBoxes on the stack, so for another kind there may be nothing to
    // remove. The removal must come before PeekBox below, or the same box would come back into the
    // hands.
    if (stack->HasItem()) stack->RemoveBox();
    hub.isBoxCollidingWall = false;
    hub.interactionPicked = nullptr;
    ClearInteraction();

    // The hub and this class each keep a reference to the held thing. They are set together so
    // that they can't disagree.
    hub.interactionPicked = _interactionPicked = stack->PeekBox();
    if (hub.interactionPicked) hub.TriggerInteractionOutView();
}

void PlayerInteractionController::OnBoxOpenClose(bool)
{
    auto* box = dynamic_cast<Box*>(_interactionPicked.Get());
    if (!box) return;
    if (!dynamic_cast<FixtureBox*>(box))
    {
        // A box that isn't a FixtureBox needs a target in view to work on; without one the press
        // does nothing.
        if (_interactionInView) box->OnBoxOpenClose(_interactionInView.Get());
        return;
    }

    InteractionSystem& hub = InteractionSystem::Get();
    hub.isBoxCollidingWall = false;
    ForgetTarget();
    // This is set before the box opens because TakeBuildAsset reads it to choose the yaw, the
    // start position and whether there is an old place to remember.
    _isNewBuildAsset = true;
    box->OnBoxOpenClose();
    // If the hub still holds the box, no fixture has taken its place, and the flag is undone. Just
    // the pointer is compared; nothing is read through it after the call.
    if (hub.interactionPicked != box) return;
    _isNewBuildAsset = false; // its fixture couldn't be made
    UIManager::Get().CloseStoreBuildPanel(true);
}

void PlayerInteractionController::OnBoxDelete() { InteractionSystem::Get().isBoxCollidingWall = false; }

// Setting down with care

void PlayerInteractionController::OnBoxPlace()
{
    auto* box = dynamic_cast<Box*>(_interactionPicked.Get());
    if (!box) return;
    Engine::Object& thing = *box->Owner();
    _boxTrans = box;
    box->ApplyHoldingLayer(Engine::kLayerPreview);
    box->OnBoxPlacement(true);
    box->inMovingState = true;
    // A glide into the hands that is still running would fight with PreviewBox, which sets the
    // pose in each frame.
    Engine::Tween::StopAll(&thing);
    thing.SetParent(assetBuildHolder.Get());
    // PreviewBox blends in world space from this pose, so it is the world pose that is kept, not
    // the one relative to the holder.
    _previewStart = thing.WorldPose();
    _previewSeconds = 0;
    _buildassetYRotation = Owner()->Euler().y; // as it is held
    UIManager::Get().ShowStoreBuildPanel(BuildPanelType::Box, false);
    ClearInteraction();
}

void PlayerInteractionController::PreviewBox()
{
    using namespace Engine;
    Object& thing = *_boxTrans->Owner();
    FollowView(thing);
    const glm::vec3 size = _boxTrans->Collider()->Size();
    const glm::quat rotation = FromEuler({0, _buildassetYRotation, 0});

    // It stops in front of obstacles: behind a wall it would be lost.
    const float reach = glm::length(glm::vec2(size.x, size.z)) / 2, nearest = Get<CharacterMover>()->Radius() + reach;
    // Reach is half the diagonal of the footprint, so the box clears a wall at any yaw. A box 0.6
    // by 0.8 has a reach of 0.5; with its holder at 1.5, wanted is 1.1 and the ray is 1.6 long. A
    // wall at 1.4 brings the distance down to 0.9.
    const float wanted = assetBuildHolder->LocalPosition().z - size.z / 2;
    const glm::vec3 chest = Owner()->ToWorld({0, 1, 0});
    const Hit obstacle = Physics::Raycast(chest, Owner()->Forward(), wanted + reach,
                                          LayerMask(kLayerWall, kLayerObstacle), Triggers::Ignore);
    const float distance = obstacle ? obstacle.distance - reach : wanted;
    glm::vec3 place = Owner()->ToWorld({0, 0, std::max(distance, nearest)});

    // It stands on the ground and on other boxes, but not out of sight behind a rack. Where a fixture is, it shows on the ground, in red.
    Hit ground = GroundBelow(place, size, rotation, LayerMask(kLayerDefault, kLayerProductBox, kLayerPlaced));
    const bool isOnFixture = IsFixture(ground);
    const bool isHidden = IsFixture(Physics::Raycast(chest, Owner()->Forward(), distance, Bit(kLayerPlaced), Triggers::Ignore));
    if (isOnFixture) ground = GroundBelow(place, size, rotation, LayerMask(kLayerDefault));
    // Without ground the preview stays at the height of the player's feet, and _boxHasGround
    // refuses it.
    if (ground) place.y = ground.point.y + kPreviewHover;
    // The last condition belongs to the clamp above: when an obstacle leaves less room than
    // nearest, the box is shown at nearest, clear of the player, but can't be placed.
    _boxHasGround = ground && !isOnFixture && !isHidden && distance >= nearest;

    _previewSeconds += Time::Delta();
    // With pickupSpeedTime at 0.5, a quarter of a second is half the time and 0.75 of the way.
    // From 0.5 seconds on, part stays 1 and the box simply follows the place.
    const float part = Ease::OutQuad(std::min(_previewSeconds / pickupSpeedTime, 1.0f));
    thing.SetPose(glm::mix(_previewStart.position, place, part), glm::slerp(_previewStart.rotation, rotation, part));
    thing.SetLocalScale(glm::mix(_previewStart.scale, glm::vec3(1), part));
    _boxTrans->inMovingState = part < 1;

    const bool fits = CanWePlaceBox();
    InteractionSystem::Get().isBoxCollidingWall = !fits;
    _boxTrans->ChangeMaterial(fits ? kFitsTint : kBlockedTint);
}

void PlayerInteractionController::OnBoxInCollision(bool collide, int layer) { _boxCollisionLayer = collide ? layer : -1; }

bool PlayerInteractionController::CanWePlaceBox() const
{
    using namespace Engine;
    constexpr uint32_t kBlocking = LayerMask(kLayerShelf, kLayerPlaced, kLayerObstacle, kLayerWall, kLayerNoPlacing);
    // The sign is tested first because -1 means no overlap and names no layer. Other boxes are not
    // among the blocking layers, so one box can stand on another.
    return _boxHasGround && (_boxCollisionLayer < 0 || !(Bit(_boxCollisionLayer) & kBlocking));
}

void PlayerInteractionController::OnBoxPlaced()
{
    Box* box = _boxTrans.Get();
    if (!box) return;
    // EndPreview empties _boxTrans, which is why the pointer was copied first. The box then drops
    // from where the preview showed it, without a push.
    EndPreview();
    box->hasThrown = true; // so that its landing is heard
    box->OnBoxDroped({0, 0, 0});
    BoxDataManager::Get().BoxDataChanged();
    LetGoOfBox();
}

void PlayerInteractionController::OnBoxCancel()
{
    Box* box = _boxTrans.Get();
    // This comes before the null check so that turn, overlap and wall flag are reset even when the
    // box is gone.
    EndPreview();
    if (!box) return;
    box->Owner()->SetParent(boxHolder.Get());
    box->ApplyHoldingLayer(Engine::kLayerHeld);
    GlideIntoHands(*box);
}

void PlayerInteractionController::EndPreview()
{
    // The reference is emptied before the box is touched, so a second call finds no box and just
    // resets the values below.
    if (Box* box = std::exchange(_boxTrans, nullptr).Get())
    {
        box->ChangeMaterial(Engine::kNoTint);
        box->OnBoxPlacement(false);
    }
    InteractionSystem::Get().isBoxCollidingWall = false;
    _buildassetYRotation = _rotChangeVal = 0;
    _boxCollisionLayer = -1;
}
}
