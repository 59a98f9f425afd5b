#include "game/store/boxes/LostBoxes.h"
#include "engine/core/Random.h"
#include "game/foundation/StaticDataManager.h"
#include "game/kit/hands/Hands.h"
#include "game/models/street/Solids.h"
#include "game/models/street/Store.h"
#include "game/store/BoxDataManager.h"
#include "game/store/boxes/Box.h"
#include "game/store/fixtures/FloorPlan.h"

namespace Marrowby
{
namespace
{
constexpr double kLookEvery = 1.5;     // seconds
constexpr glm::vec2 kReturnPoint{0, 3}; // x and z
constexpr float kRestingSpeed = 0.1f;   // metres a second
constexpr float kWedgedSpeed = 1;       // the same: a wedged box never quite comes to rest
constexpr float kSightHeight = 1.6f;    // metres: the player can't see over anything higher
constexpr float kHighestLedge = 2.5f;   // metres
constexpr float kWidestPen = 1.5f;      // metres from a box to the racks around it

bool IsInOpenPart(const glm::vec3& point)
{
    using namespace Places;
    if (point.z <= kDoorway.front) return point.z > kHouseFronts && point.x > kStreetLeft && point.x < kStreetRight;
    const std::optional<Area> room = point.z > kStorageDoorway.back ? FloorPlan::StorageRoom() : FloorPlan::SalesFloor();
    return room && point.x > room->left && point.x < room->right && point.z < kStorageRoom.back && point.y < kCeiling;
}

bool IsFixed(const Engine::Collider& collider)
{
    const Engine::Object& owner = *collider.Owner();
    return !owner.GetInParents<Box>() && owner.Layer() != Engine::kLayerPlayer && owner.Layer() != Engine::kLayerHeld;
}

/// Really inside, not just beside it: fixtures that were moved or have changed shape hold it fast.
bool IsInsideSomething(const Box& box)
{
    constexpr float kMayTouch = 0.06f;                                  // metres
    constexpr uint32_t kButFloor = ~Engine::Bit(Engine::kLayerDefault); // a rack in the player's hands may press a box into that
    const Engine::BoxCollider& shape = *box.Collider();
    const glm::vec3 core = glm::max(shape.Size() / 2.0f - kMayTouch, 0.01f), middle = box.Owner()->ToWorld(shape.Centre());
    return std::ranges::any_of(Engine::Physics::OverlapBox(middle, core, box.Owner()->Rotation(), kButFloor),
                               [](const Engine::Collider* met) { return IsFixed(*met); });
}

/// On a roof, a tree or a lamp. A high pile of boxes comes down when its lowest one is taken.
bool IsOnLedge(const glm::vec3& middle)
{
    const Engine::Hit below = Engine::Physics::Raycast(middle, {0, -1, 0}, 1, Engine::kAllLayers, Engine::Triggers::Ignore);
    return below && IsFixed(*below.collider) && below.point.y > kHighestLedge;
}

/// In the middle of a round rack, or in a corner behind one.
bool IsPenned(const glm::vec3& middle)
{
    constexpr int kDirections = 16;
    for (int i = 0; i < kDirections; ++i)
    {
        const glm::vec3 from(middle.x, kSightHeight, middle.z), way = Around(kFullTurn * float(i) / kDirections, 1, 0);
        const Engine::Hit hit = Engine::Physics::Raycast(from, way, kWidestPen, Engine::kAllLayers, Engine::Triggers::Ignore);
        if (!hit || !IsFixed(*hit.collider)) return false;
    }
    return true;
}

/// On the stage behind the tool board, or behind a row of racks: fixtures and walls hide it from wherever the player can stand.
bool IsHidden(const glm::vec3& middle)
{
    constexpr int kDirections = 16;
    constexpr glm::vec3 kWaist{0, 0.9f, 0};
    constexpr float kBody = 0.3f; // metres
    for (const float distance : {1.0f, 2.0f, 3.0f}) // metres; nothing can be picked up from farther away
        for (int i = 0; i < kDirections; ++i)
        {
            const glm::vec3 place = glm::vec3(middle.x, 0, middle.z) + Around(kFullTurn * float(i) / kDirections, distance, 0);
            const glm::vec3 eye = place + glm::vec3(0, kSightHeight, 0), way = middle - eye;
            const Engine::Hit hit =
                Engine::Physics::Raycast(eye, glm::normalize(way), glm::length(way), Engine::kAllLayers, Engine::Triggers::Ignore);
            const bool isSeen = !hit || !IsFixed(*hit.collider);
            if (isSeen && !Engine::Physics::CheckSphere(place + kWaist, kBody) && FloorPlan::CanWalkTo(place)) return false;
        }
    return true;
}
}

void RespawnItems::OnTriggerEnter(Engine::Collider& other)
{
    Box* box = other.Get<Box>();
    if (!box || !box->Rigidbody()->IsFree()) return;
    BoxDataManager& registry = BoxDataManager::Get();
    registry.DropAt(*box, registry.SpawnPoints[size_t(Engine::Random::Int(0, int(registry.SpawnPoints.size())))]);
}

void ThrowBoxOutSide::Awake()
{
    Repeat("ReturnLostBoxes", kLookEvery, kLookEvery, [this] { ReturnLostBoxes(); });
}

void ThrowBoxOutSide::ReturnLostBoxes() const
{
    if (!StaticDataManager::AllDataLoaded() || Hands::Get().IsBallInHold()) return;
    BoxDataManager& registry = BoxDataManager::Get();
    for (const Engine::Ref<Box>& box : registry.boxesWeHave())
    {
        if (!box || box->Owner()->Parent() || !box->Rigidbody()->IsFree()) continue;
        const glm::vec3 middle = box->Collider()->WorldBounds().Centre();
        const bool hasFallenOut = middle.y < Places::kWalkingRoom.low.y;
        const float speed = glm::length(box->Rigidbody()->Velocity());
        const bool isWedged = speed < kWedgedSpeed && IsInsideSomething(*box);
        const bool isOutOfReach = speed < kRestingSpeed && (!IsInOpenPart(middle) || IsOnLedge(middle) || IsPenned(middle) || IsHidden(middle));
        if (hasFallenOut || isWedged || isOutOfReach) registry.DropAt(*box, kReturnPoint);
    }
}
}
