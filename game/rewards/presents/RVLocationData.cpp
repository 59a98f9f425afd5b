/*
 * Picks a random spot on the store's floor for a present. GetSpawnPosition draws up to ten points
 * ahead of the player and puts each through the sight test, then the floor tests, then the
 * distance to the active offers. The first point that passes them all is returned. Nothing is
 * remembered between calls, so a caller that gets no point can ask again later.
 */
#include "game/rewards/presents/RVLocationData.h"
#include "engine/core/Log.h"
#include "engine/visual/Camera.h"
#include "engine/walking/WalkingGround.h"
#include "game/customers/counters/CashCounterBase.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/types/Places.h"
#include "game/foundation/types/StaffKind.h"
#include "game/kit/hands/Hands.h"
#include "game/models/street/Solids.h"
#include "game/rewards/presents/LocationedRewardPropBase.h"
#include "game/rewards/presents/RVManager.h"
#include "game/store/ShopLaptop.h"
#include "game/store/fixtures/FloorPlan.h"

namespace Marrowby::RVLocationData
{
namespace
{
constexpr int kTries = 10;
constexpr float kNearestGround = 0.5f, kRoomAround = 1; // metres
constexpr glm::vec3 kMiddleOfPresent{0, 0.55f, 0};

bool IsPointInGraph(const glm::vec3& point) { return Engine::WalkingGround::Current()->IsWalkable(point, kNearestGround); }

// Samples eight directions, 45 degrees apart, at the distance kRoomAround. Each sample must be
// walkable, and the first 45 percent of the way to it must be clear.
bool IsPointRadiusInGraph(const glm::vec3& point)
{
    constexpr int kDirections = 8;
    for (int i = 0; i < kDirections; ++i)
    {
        const glm::vec3 way = Around(kFullTurn * float(i) / kDirections, kRoomAround, 0);
        // There is also floor behind a thin wall.
        if (!IsPointInGraph(point + way) || !Engine::WalkingGround::Current()->IsClear(point, point + way * 0.45f)) return false;
    }
    return true;
}

bool IsPointWithinSafeArea(const glm::vec3& point)
{
    return CashCounterManager::Get().IsPointWithinAnySafeArea(point) ||
           Engine::World::Current().Find<ShopLaptop>()->IsPointWithinSafeArea(point);
}

/// Resting staff, a VIP and the line at a till would stand in the present.
bool IsWherePeopleWait(const glm::vec3& point)
{
    const auto isHere = [&](const glm::vec3& spot) { return glm::distance(spot, point) < kRoomAround; };
    const auto isInLine = [&](const CashCounterBase* counter) {
        // Goes through the places up to the counter's full capacity, not just the occupied ones,
        // so a present doesn't land where the line may grow later.
        for (int i = 0; i < counter->MaxCustomerCapacity(); ++i)
            if (isHere(counter->Queue().QueuePoint(i).Position())) return true;
        return false; };
    return isHere(Places::kVipWaitingPoint) || std::ranges::any_of(kStaffKinds, isHere, &StaffKind::idlePlace) ||
           std::ranges::any_of(CashCounterManager::Get().CashCounters(), isInLine);
}

/// Spills and litter.
bool IsDirty(const glm::vec3& point)
{
    constexpr float kPresentWithLid = 0.6f; // metres around it
    return Engine::Physics::CheckSphere(point, kPresentWithLid, Engine::Bit(Engine::kLayerInteraction), Engine::Triggers::Include);
}

/// The graph knows nothing of people and loose boxes.
bool IsFreeFloor(const glm::vec3& point)
{
    // The last test is a sphere of radius 0.5 centred 0.55 above the point. It spans heights from
    // 0.05 to 1.05, so the floor under the present doesn't count as a hit.
    return IsPointInGraph(point) && IsPointRadiusInGraph(point) && FloorPlan::AreaAt(point) == AssetInteractAreaTypes::Shop &&
           !IsPointWithinSafeArea(point) && !IsWherePeopleWait(point) && !IsDirty(point) &&
           !Engine::Physics::CheckSphere(point + kMiddleOfPresent, kMiddleOfPresent.y - 0.05f);
}

bool IsInSight(const glm::vec3& point)
{
    using namespace Engine;
    constexpr uint32_t kHiding = LayerMask(kLayerPlaced, kLayerObstacle, kLayerWall);
    // The line ends at the middle of the present and not at the floor, so what matters is whether
    // the present itself would be seen.
    return InCameraView(point) && !Physics::CheckLine(Camera::Live()->Owner()->Position(), point + kMiddleOfPresent, kHiding);
}

bool IsAnyRewardInRange(const glm::vec3& point)
{
    // Only active offers count: a running booster has hidden its prop and blocks no floor. A
    // distance equal to the radius is still too near.
    return std::ranges::any_of(RVManager::Get().GetActiveOffers(), [&](const RVsOfferDatum* offer) {
        return glm::distance(offer->Prop().Owner()->Position(), point) <= PresentRules::Get().restrictedSpawnRadius; });
}

/// Within a quarter turn around the way the player faces: a present behind the player would never be taken.
glm::vec3 DrawPointAhead()
{
    const Engine::Object& eye = *Engine::Camera::Live()->Owner();
    // The root spreads the points evenly over the area. A draw of 0.25 gives half the radius, and
    // the inner half of the radius holds a quarter of the area; without the root, presents would
    // crowd around the player.
    const float distance = PresentRules::Get().spawnRadiusPlayer * std::sqrt(Engine::Random::Float(0, 1));
    // Only the camera's yaw is taken, so looking up or down neither lifts the point nor shortens
    // the distance.
    const glm::quat turn = Engine::FromEuler({0, eye.Euler().y + Engine::Random::Float(-45, 45), 0});
    return Hands::Get().PlayerTransform()->Position() * glm::vec3(1, 0, 1) + turn * glm::vec3(0, 0, distance);
}
}

std::optional<glm::vec3> GetSpawnPosition()
{
    for (int tries = 0; tries < kTries; ++tries)
    {
        const glm::vec3 point = DrawPointAhead();
        if (!IsInSight(point)) continue;
        if (!IsFreeFloor(point)) Engine::Log::Info("RV: Point does not lie in graph!");
        else if (IsAnyRewardInRange(point)) Engine::Log::Info("RV: Reward found in point radius!");
        else
        {
            Engine::Log::Info("RV: Valid point found!");
            return point;
        }
    }
    return std::nullopt;
}
}
