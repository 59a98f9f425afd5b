/*
 * Carries a shop fixture, either fresh from a box or lifted from its place, until it is set down,
 * cancelled, packed or deleted. TakeBuildAsset starts this, and CarryBuildAsset then draws a floor
 * fixture towards a snapped aim in each frame. Every way out passes through EndBuilding, which
 * empties the hands and resets _isNewBuildAsset, so code that depends on where the fixture came
 * from must read that flag earlier. One fixture can have several ShopAssets under its
 * MainTransform: layers and picked state are set on each of them, while movement is applied to the
 * transform.
 */
#include "engine/core/Assert.h"
#include "engine/core/Numbers.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Model.h"
#include "game/customers/AIManager.h"
#include "game/customers/counters/CashCounterBase.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/counters/NewCashCounterExperience.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/types/AlertName.h"
#include "game/kit/SoundManager.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/models/goods/BuildPreview.h"
#include "game/play/UIManager.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/play/hands/PlayerInteractionController.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/Box.h"
#include "game/store/fixtures/AssetInteractArea.h"
#include "game/store/fixtures/FloorPlan.h"
#include "game/store/racks/Rack.h"

namespace Marrowby
{
namespace
{
constexpr float kCarryHeight = 0.01747788f; // metres
constexpr float kCarryRate = 14;            // per second: the distance left shrinks by a factor of e that often
constexpr float kVanishSeconds = 0.5f;
constexpr float kSeenThrough = 0.25f;       // opacity

std::vector<ShopAsset*> SidesOf(const ShopAsset& asset) { return asset.MainTransform()->GetAllInChildren<ShopAsset>(); }

// Rounding to hundredths first keeps float noise from deciding a tie: 134.999 becomes 135, which
// is 1.5 quarters and goes to the even 2, so 180 degrees. In the same way 45 goes to 0.
float NearestQuarter(float degrees) { return 90 * float(Engine::RoundHalfToEven(Engine::RoundHalfToEven(degrees, 2) / 90)); }

/// The point on the ground below the holder, or in front of a wall in between.
glm::vec3 PointedGround(const glm::vec3& feet, const glm::vec3& holder)
{
    constexpr glm::vec3 kKnee{0, 0.3f, 0}; // the stage behind the windows counts as a wall
    constexpr float kBeforeWall = 0.1f;
    // Multiplying by this vector drops the height, so the distance is measured along the floor.
    // The holder must not be straight above the feet, because a way of zero length can't be
    // normalised.
    const glm::vec3 ground(1, 0, 1), way = (holder - feet) * ground;
    const Engine::Hit wall =
        Engine::Physics::Raycast(feet * ground + kKnee, glm::normalize(way), glm::length(way), Engine::Bit(Engine::kLayerWall));
    // A wall hit at x = 2 that faces the player with normal (-1, 0, 0) gives x = 1.9, which keeps
    // the point on the player's side.
    return (wall ? wall.point + wall.normal * kBeforeWall : holder) * ground;
}

/// The fixtures that are near enough to draw the held one to their side.
std::vector<Engine::Bounds> NeighboursOf(const AssetInteractArea& held, const Engine::Bounds& bounds)
{
    std::vector<Engine::Bounds> neighbours;
    // OverlapBox takes half sizes, so using the full width and depth searches twice as far as the
    // fixture extends. One 2 metres wide is searched 2 metres plus kSnapReach to each side of its
    // centre, though it fills just 1.
    const glm::vec3 reach = bounds.Size() * glm::vec3(1, 0.5f, 1) + FloorPlan::kSnapReach; // a wall may still push it by half its size
    constexpr uint32_t kFixtures = Engine::Bit(Engine::kLayerPlaced);
    for (const Engine::Collider* collider : Engine::Physics::OverlapBox(bounds.Centre(), reach, {1, 0, 0, 0}, kFixtures))
    {
        const auto* zone = collider->Owner()->GetInParents<AssetInteractArea>();
        // Colliders without an area, the held fixture itself and wall areas are left out. A
        // neighbour is entered once for each of its colliders that is hit.
        if (zone && zone != &held && !Has(zone->assetInteractAreaTypes, AssetInteractAreaTypes::Wall))
            neighbours.push_back(zone->BoundsAt(zone->Owner()->WorldPose()));
    }
    return neighbours;
}

/// A wall pushes the held fixture onto a player who stands against it. From inside, it would fill the whole picture.
bool SurroundsEye(const AssetInteractArea& held)
{
    constexpr float kNear = 0.2f; // metres
    const Engine::Bounds bounds = held.BoundsAt(held.Owner()->WorldPose());
    // The bounds grow by kNear on all sides, so the fixture already counts as around the eye
    // shortly before the camera enters it.
    return Engine::Bounds{bounds.low - kNear, bounds.high + kNear}.Contains(Engine::Camera::Live()->Owner()->Position());
}

void RewardFirstPlacing(const ShopAsset& asset)
{
    const ShopDataManager& economy = ShopDataManager::Get();
    const auto grant = [](int xp) { if (xp != 0) Purse::AddUpdate_UserXp(xp); };
    if (const auto* rack = dynamic_cast<const Rack*>(&asset))
    {
        grant(economy.GetRack(rack->GetRackType(), rack->GetVariationType(), rack->GetDesignType()).xp);
        AlertSystem& tutorial = AlertSystem::Get();
        // The fridge alert is tried just when the general one wasn't completed, so one placing
        // completes at most one of the two.
        if (!tutorial.CompleteIfActive(AlertName::NewFurniturePlace) && rack->GetRackType() == RackType::Fridge)
            tutorial.CompleteIfActive(AlertName::PlaceFridge);
    }
    if (const auto* counter = dynamic_cast<const CashCounterBase*>(&asset)) grant(economy.GetCashCounter(counter->cashCounterType).xp);
}

void ForgetSoldCounter(CashCounterBase& counter)
{
    const auto* tills = Engine::World::Current().Find<NewCashCounterExperience>();
    if (counter.cashCounterType == CashCounterType::Moveable && tills) tills->ForgetSoldTill();
    CashCounterManager::Get().RemoveCashCounter(&counter);
}

/// On its way it passes through the player and everything else.
void SendBack(ShopAsset& asset, float seconds)
{
    Engine::Object* fixture = asset.MainTransform();
    const Engine::Pose home = asset.SavedPose();
    // The pose is captured by value because this may run long after SendBack has returned. The
    // placed layer and the cleared stoodAt wait for the arrival: until then the fixture isn't back
    // in its place.
    const auto arrive = [asset = Engine::Ref(&asset), home] {
        asset->MainTransform()->SetPose(home.position, home.rotation);
        asset->assetInteractArea->stoodAt.reset();
        for (ShopAsset* side : SidesOf(*asset)) side->ApplyHoldingLayer(Engine::kLayerPlaced); };
    Engine::Tween::StopAll(fixture);
    // It leaves the holder before the tween starts; as a child it would still be dragged along by
    // the player's movement.
    fixture->SetParent(nullptr);
    // With zero seconds there is no tween, and the fixture is home before this function returns.
    if (seconds == 0) return arrive();
    Engine::Tween::Rotation(fixture, home.rotation, seconds);
    Engine::Tween::Position(fixture, home.position, seconds).Then(arrive);
}
}

// The fixture must already be in _interactionPicked, or the call to CarryBuildAsset below returns
// without aiming. A new one gets its yaw from the player: at a yaw of 100 and a front yaw of 180
// the difference is -80, which becomes -90. A lifted one keeps its own yaw, rounded to a quarter.
void PlayerInteractionController::TakeBuildAsset(ShopAsset& asset)
{
    InteractionSystem& hub = InteractionSystem::Get();
    hub.ActivateDynamicShopOutsideArea(Has(asset.assetInteractArea->assetInteractAreaTypes, AssetInteractAreaTypes::ShopOutside));
    asset.DeInteract();
    _interactionInView = nullptr;

    Engine::Object* fixture = asset.MainTransform();
    // Just a fixture that has stood somewhere has a place to remember; a new one is packed again
    // on cancel.
    if (!_isNewBuildAsset) asset.assetInteractArea->stoodAt = asset.SavedPose();
    fixture->SetParent((asset.assetBuildType == AssetBuildType::Levitate ? levitateBuildHolder : assetBuildHolder).Get());
    // A new one shows the player its front.
    _buildassetYRotation = NearestQuarter(_isNewBuildAsset ? Owner()->Euler().y - asset.FrontYaw().value_or(0) : fixture->Euler().y);
    _rotChangeVal = 0;
    for (ShopAsset* side : SidesOf(asset))
    {
        side->PickAsset();
        // On this layer the aim passes through the fixture, and NeighboursOf, which searches the
        // placed layer, can't find it as its own neighbour.
        side->ApplyHoldingLayer(Engine::kLayerHeld);
    }
    asset.OnBuildAssetPicked(_isNewBuildAsset);
    // The smoothing in CarryBuildAsset starts from here, so a lifted fixture slides from where it
    // stood instead of jumping.
    _buildAssetPosition = fixture->Position();
    CarryBuildAsset();
    // The aim is known just after CarryBuildAsset has run, so this line has to follow it.
    if (_isNewBuildAsset) _buildAssetPosition = asset.assetInteractArea->Aim().position; // it grows out of the floor there
    SoundManager::Get().PlaySound(SoundType::BoxPick);
}

void PlayerInteractionController::CarryBuildAsset()
{
    auto* asset = dynamic_cast<ShopAsset*>(_interactionPicked.Get());
    if (!asset || asset->assetBuildType != AssetBuildType::Floor) return; // the others find their wall by themselves
    Engine::Object& fixture = *asset->MainTransform();
    AssetInteractArea& zone = *asset->assetInteractArea;
    FollowView(fixture);

    // The yaw includes the turn still to come, so snapping works with the bounds that the fixture
    // will have at the end. At 90 degrees with 90 to go, it aims at 180.
    Engine::Pose aim{PointedGround(Owner()->Position(), assetBuildHolder->Position()),
                     Engine::FromEuler({0, NearestQuarter(_buildassetYRotation + _rotChangeVal), 0})};
    const Engine::Bounds bounds = zone.BoundsAt(aim);
    // The bounds belong to the aim, not to where the fixture is drawn now. Snap gives an offset,
    // which is added before the area learns the aim.
    aim.position += FloorPlan::Snap(bounds, FloorPlan::RoomAround(aim.position), NeighboursOf(zone, bounds));
    zone.AimAt(aim);

    // The exponential makes the pace independent of the frame rate. At 60 frames per second a
    // factor of about 0.79 of the gap is left after one frame, and after 0.1 seconds about 0.25,
    // however many frames that took.
    _buildAssetPosition = glm::mix(aim.position, _buildAssetPosition, std::exp(-kCarryRate * Engine::Time::Delta()));
    fixture.SetPosition({_buildAssetPosition.x, kCarryHeight, _buildAssetPosition.z});
    Engine::SetOpacityOfAll(fixture, SurroundsEye(zone) ? kSeenThrough : 1);
}

// Turns add up: two presses of 90 leave 180 to go, and CarryBuildAsset aims at the sum at once.
void PlayerInteractionController::OnRackRotated(float valueChange) { _rotChangeVal += valueChange; }

void PlayerInteractionController::OnRackCollision(bool status)
{
    if (auto* asset = dynamic_cast<ShopAsset*>(_interactionPicked.Get())) asset->UpdateMaterial(status ? kBlockedTint : kFitsTint);
}

void PlayerInteractionController::PlaceBuildAsset(ShopAsset& asset)
{
    // The copy is needed because EndBuilding clears the flag before the reward at the end asks for
    // it.
    const bool isNew = _isNewBuildAsset;
    if (isNew) asset.AddData();
    asset.OnBuildAssetDropped();
    EndBuilding(asset);
    for (ShopAsset* side : SidesOf(asset)) side->ApplyHoldingLayer(Engine::kLayerPlaced);
    SoundManager::Get().PlaySound(asset.assetBuildType == AssetBuildType::Floor ? SoundType::Box_Drop : SoundType::ItemPlacement,
                                  hapticForce::Medium);
    if (isNew) RewardFirstPlacing(asset); // last, because a new level opens a panel
}

void PlayerInteractionController::OnCancelAssetBuild()
{
    auto* asset = dynamic_cast<ShopAsset*>(_interactionPicked.Get());
    if (!asset) return;
    UIManager::Get().HideSellPanel();
    // A new fixture has no place to go back to, so cancelling puts it into a box again.
    if (_isNewBuildAsset) return PackBuildAsset(*asset);
    const Engine::Pose home = asset->SavedPose();
    asset->CancelAsset(false, home.position, Engine::ToEuler(home.rotation));
    EndBuilding(*asset);
    // In a pause the time is zero, so the fixture is home at once and isn't left halfway.
    SendBack(*asset, _isGamePause ? 0 : pickupSpeedTime);
}

void PlayerInteractionController::OnRepackAssetBuild()
{
    auto* asset = dynamic_cast<ShopAsset*>(_interactionPicked.Get());
    if (!asset) return;
    UIManager::Get().CloseStoreBuildPanel(false);
    // PackBuildAsset resets the flag through EndBuilding, so the answer is kept for the scan
    // below. That scan comes last, when the fixture has been told to go.
    const bool hasStood = !_isNewBuildAsset;
    if (hasStood) ShopAssetManager::Get().DeleteFurnitureData(asset);
    PackBuildAsset(*asset);
    if (hasStood) AIManager::Get().ScanPath();
}

void PlayerInteractionController::PackBuildAsset(ShopAsset& asset)
{
    const Engine::Pose pose = asset.SavedPose();
    Box* box = asset.CancelAsset(true, pose.position, Engine::ToEuler(pose.rotation));
    ENGINE_ASSERT(box, "there is no box for \"{}\"", asset.MainTransform()->name);
    // EndBuilding still reads the transform and the area of the asset, so it must run before
    // Destroy.
    EndBuilding(asset);
    asset.MainTransform()->Destroy();
    ShopAssetManager::Get().SaveRack();

    InteractionSystem& hub = InteractionSystem::Get();
    // EndBuilding has just emptied the view, so the box can be entered here and no earlier.
    // PickUpClicked then takes it as if the player had aimed at it and pressed.
    hub.interactionInView = _interactionInView = box;
    hub.PickUpClicked();
}

void PlayerInteractionController::OnRackInteractionDelete()
{
    auto* asset = dynamic_cast<ShopAsset*>(_interactionPicked.Get());
    if (!asset) return;
    if (!_isNewBuildAsset) ShopAssetManager::Get().DeleteFurnitureData(asset);
    if (auto* counter = dynamic_cast<CashCounterBase*>(asset)) ForgetSoldCounter(*counter);
    EndBuilding(*asset);

    Engine::Object* fixture = asset->MainTransform();
    // The fixture stays in the world for kVanishSeconds while it shrinks; without colliders it is
    // in nobody's way meanwhile.
    for (Engine::Collider* collider : fixture->GetAllInChildren<Engine::Collider>(true)) collider->SetEnabled(false);
    Engine::Tween::StopAll(fixture);
    fixture->SetParent(nullptr);
    // InBack swells a little before it shrinks. The fixture is destroyed when the tween is done,
    // so nothing else may destroy it earlier.
    Engine::Tween::Scale(fixture, 0.01f, kVanishSeconds, {.ease = Engine::Ease::InBack}).Then([fixture] { fixture->Destroy(); });
}

/// However it ends: the hands are empty, and the fixture has its own look.
void PlayerInteractionController::EndBuilding(ShopAsset& asset)
{
    // The flag is read and cleared in one step, so the unpacked box is forgotten once, and not at
    // all for a fixture that was lifted from its place.
    if (std::exchange(_isNewBuildAsset, false)) BoxDataManager::Get().SetUnpacked(nullptr);
    _buildassetYRotation = _rotChangeVal = 0;
    _interactionPicked = _interactionInView = nullptr;
    _hitCollider = nullptr;
    for (ShopAsset* side : SidesOf(asset)) side->PlaceAsset();
    asset.UpdateMaterial(Engine::kNoTint);
    Engine::SetOpacityOfAll(*asset.MainTransform(), 1);

    InteractionSystem& hub = InteractionSystem::Get();
    hub.interactionPicked = nullptr;
    hub.ActivateDynamicShopOutsideArea(false);
    hub.onFurnitureBuildHandler.Raise(asset.assetInteractArea->assetInteractAreaTypes, false);
    hub.TriggerInteractionOutView();
}

void PlayerInteractionController::CountTheHoldingRack() const
{
    const auto* rack = dynamic_cast<const Rack*>(_interactionPicked.Get());
    // This needs the rack in the hands and the flag still set, so it has to be called before
    // EndBuilding. A rack that was lifted from its place isn't added again.
    if (!rack || !_isNewBuildAsset) return;
    Engine::Log::Info("FPS PlayerInteractionController CountTheHoldingRack RackType: {}, VariationType: {}, DesignType {} Count: {}",
                      rack->GetRackType(), rack->GetVariationType(), rack->GetDesignType(), 1);
    ShopAssetManager::Get().UpdateRacksList(rack->GetRackType(), rack->GetVariationType(), rack->GetDesignType(), 1);
}
}
