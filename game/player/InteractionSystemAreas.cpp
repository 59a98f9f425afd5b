// Where fixtures may stand and decorations may hang.
#include "engine/core/Random.h"
#include "game/foundation/economy/ShopDataManager.h"
#include "game/player/InteractionSystem.h"
#include "game/scene/Places.h"
#include "game/scene/Solids.h"
#include <span>

namespace Marrowby
{
namespace
{
using Places::Area;

// The pavement before the windows, on both sides of the way to the door.
constexpr float kWayMargin = 0.5f, kOutsideFront = 1.5f;
// Two rectangles that leave the doorway and half a unit on either side free. For a doorway from -1
// to 1, the left one ends at -1.5 and the right one begins at 1.5.
constexpr Area kOutsideAreas[] = {
    {Places::kSalesFloor.left, Places::kDoorway.left - kWayMargin, kOutsideFront, Places::kDoorway.front},
    {Places::kDoorway.right + kWayMargin, Places::kSalesFloor.right, kOutsideFront, Places::kDoorway.front}};

/// A decoration hangs before its wall and reaches to both sides of its middle.
constexpr Area AroundDoor(const Area& door)
{
    // The area grows by this much on all four sides, so a middle that is just beside the opening
    // is still caught.
    constexpr float kMargin = 0.3f;
    return {door.left - kMargin, door.right + kMargin, door.front - kMargin, door.back + kMargin};
}
constexpr Area kDoorAreas[] = {AroundDoor(Places::kDoorway), AroundDoor(Places::kStorageDoorway)};

bool IsInAny(std::span<const Area> areas, const glm::vec3& point)
{
    return std::ranges::any_of(areas, [&](const Area& area) { return area.Contains(point); });
}

/// What isn't bought yet lies behind a wall: nothing may be put there.
Area OpenPartOf(Area room, std::span<const Places::Strip> strips, int bought)
{
    // Each strip bought moves the left or the right edge to its own end. A later strip on the same
    // side replaces the edge set by an earlier one, so the list must run outwards. With 2 bought
    // the first two count; a number beyond the list opens all of it.
    for (const Places::Strip& strip : strips.first(std::min(size_t(bought), strips.size()))) (strip.IsLeft() ? room.left : room.right) = strip.end;
    return room;
}

// Worked out anew at each call, so a purchase counts from the next question about a point.
Area OpenSalesFloor()
{
    return OpenPartOf(Places::kFirstSalesFloor, Places::kShopStrips, ShopDataManager::Get().GetTotalShopExpansionPurchased());
}

Engine::Tree BuildOutsideMarks()
{
    Solids marks;
    // One flat, see-through plate for each area, taken from the same list that
    // IsPointWithinShopOutside() asks, so what is shown and what is allowed agree.
    for (const Area& area : kOutsideAreas)
        marks.push_back({.position = area.Centre(), .size = {area.Width(), 0.02f, area.Depth()}, .rounding = 0,
                         .colour = Engine::Theme::kGuide.WithAlpha(0.25f), .gloss = 0, .shadow = false});
    return Thing("Room to build outside", std::move(marks));
}
}

bool InteractionSystem::IsPointWithinShop(const glm::vec3& point) const { return OpenSalesFloor().Contains(point); }

bool InteractionSystem::IsPointWithinStorage(const glm::vec3& point) const
{
    // The storage room has its own count and its own strips; buying shop space doesn't widen it.
    const int bought = ShopDataManager::Get().GetTotalStorageExpansionPurchased();
    return OpenPartOf(Places::kFirstStorageRoom, Places::kStorageStrips, bought).Contains(point);
}

// Unlike the rooms, these areas are fixed and don't depend on purchases.
bool InteractionSystem::IsPointWithinShopOutside(const glm::vec3& point) const { return IsInAny(kOutsideAreas, point); }
bool InteractionSystem::IsPointWithinDoors(const glm::vec3& point) const { return IsInAny(kDoorAreas, point); }

// The point lies in the part that is open now, and the height is passed through unchanged.
// Fixtures aren't considered, so the place may be taken.
glm::vec3 InteractionSystem::GetRandomPoint(float yAxis) const
{
    const Area floor = OpenSalesFloor();
    return {Engine::Random::Float(floor.left, floor.right), yAxis, Engine::Random::Float(floor.front, floor.back)};
}

void InteractionSystem::ActivateDynamicShopOutsideArea(bool status)
{
    // The marks are built when they are first wanted and then only switched on and off. Switching
    // them off before that does nothing.
    if (status && !_dynamicShopOutsideArea) _dynamicShopOutsideArea = Owner()->Attach(BuildOutsideMarks());
    if (_dynamicShopOutsideArea) _dynamicShopOutsideArea->SetActive(status);
}
}
