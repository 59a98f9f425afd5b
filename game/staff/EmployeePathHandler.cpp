/*
 * Answers where the staff stand, arrive and leave. Most answers are fixed places or steps along a
 * row, worked out anew at each call. Strike and waiting spots are different: they are lent out,
 * and the handler keeps only weak pointers to them, so a spot is free again as soon as its last
 * holder lets go.
 */
#include "game/staff/EmployeePathHandler.h"
#include "engine/core/Random.h"
#include "engine/objects/World.h"
#include "game/foundation/types/Places.h"
#include "game/foundation/types/StaffKind.h"
#include "game/models/people/StaffProps.h"
#include "game/store/fixtures/FloorPlan.h"
#include <span>

namespace Marrowby
{
namespace
{
constexpr float kFacingTheStreet = 180; // degrees

/// Spots side by side, from the door outwards.
struct SpotRow
{
    glm::vec3 first;
    float step; // metres along x
    // The third hiring spot, index 2, lies at x = -2.2 + 2 * -1.5 = -5.2.
    Destination At(size_t index) const { return {.place = first + glm::vec3(step * float(index), 0, 0), .yaw = kFacingTheStreet}; }
};

// Hiring runs to the left of the door and the other two rows to the right. The waiting row lies
// one metre further along z than the strike row, so the two don't overlap.
constexpr SpotRow kHiringRow{{-2.2f, 0, 3.9f}, -1.5f}, kStrikeRow{{1.9f, 0, 3.9f}, 1.05f}, kWaitingRow{{2.4f, 0, 4.9f}, 1.05f};

EmployeePathHandler::Spot TakeFirstFree(std::span<std::weak_ptr<const Destination>> spots, const SpotRow& row)
{
    // A spot never lent and one whose holder has gone both count as expired, so the lowest free
    // index is taken first.
    const auto free = std::ranges::find_if(spots, [](const auto& spot) { return spot.expired(); });
    if (free == spots.end()) return nullptr;
    const auto spot = std::make_shared<const Destination>(row.At(size_t(free - spots.begin())));
    *free = spot;
    // The caller now has the only owning pointer. Anyone who doesn't keep it gives the spot up at
    // once.
    return spot;
}
}

Destination EmployeePathHandler::Home()
{
    // One metre inside either end of the street.
    const float x = Engine::Random::Int(0, 2) == 0 ? Places::kStreetLeft + 1 : Places::kStreetRight - 1;
    return {.place = {x, 0, Places::kNearLanes.middle}};
}

// The type's number is the index in the row, so each type has a place of its own and reordering
// the enum moves the candidates.
Destination EmployeePathHandler::HiringSpot(EmployeeType type) { return kHiringRow.At(size_t(type)); }

void EmployeePathHandler::PutUpHiringBoard()
{
    if (_hiringBoard) return;
    _hiringBoard = Engine::World::Current().Attach(BuildHiringBoard());
    _hiringBoard->SetPosition(kHiringRow.first + glm::vec3(-1.1f, 0, 1.1f)); // behind them, where nobody walks
}

Destination EmployeePathHandler::ShopEntryPoint() { return {.place = Places::kShopEntryPoint}; }

Destination EmployeePathHandler::CashierShopExitPoint() { return {.place = Places::kShopExitPoint}; }

Destination EmployeePathHandler::IdlePoint(EmployeeType type)
{
    const StaffKind& kind = KindOf(type);
    return {.place = kind.idlePlace, .yaw = kind.idleYaw};
}

Destination EmployeePathHandler::DumpingPoint() { return {.place = Places::kBin + glm::vec3(0, 0, 1), .yaw = kFacingTheStreet}; }

EmployeePathHandler::Spot EmployeePathHandler::GetStrikePoint() { return TakeFirstFree(_strikePoints, kStrikeRow); }

// There are two of these spots, so a third cashier gets null until one is released.
EmployeePathHandler::Spot EmployeePathHandler::GetWaitPoint() { return TakeFirstFree(_waitPoints, kWaitingRow); }

std::optional<int> EmployeePathHandler::IsBoxInPickupAreaBounds(const glm::vec3& point) { return FloorPlan::PickupAreaAt(point); }
}
