/*
 * Sorts the colliders of a room into floors and obstacles, hands their footprints to the mesh, and
 * answers questions about places and paths from the result. The mesh knows only flat points, so
 * each question drops the height on the way in and gets one back from OnFloor on the way out. The
 * version tells those who keep a path that the ground under it is another.
 */
#include "engine/walking/WalkingGround.h"
#include "engine/objects/Object.h"
#include "engine/physics/Physics.h"
#include "engine/walking/WalkingMesh.h"

namespace Engine
{
namespace
{
constexpr float kOnTheGround = 0.01f; // metres; somebody who walks along an edge is now on this side of it, now on that
constexpr float kWayOut = 2;          // metres that somebody inside an obstacle goes to come out on the side of the goal

Footprint FootprintOf(const PlacedForm& form, float margin, bool blocks)
{
    // Turned about the vertical alone, a form keeps its own outline; a tilted one is replaced by
    // the upright rectangle of its world bounds.
    const bool upright = std::abs(form.turn[1].y) > 0.999f;
    if (upright) return {Flat(form.centre), glm::normalize(Flat(form.turn[0])), Flat(form.core), form.radius + margin, blocks};
    return {Flat(form.centre), {1, 0}, Flat(form.WorldBounds().Size()) * 0.5f, margin, blocks};
}
}

WalkingGround::WalkingGround(const Settings& settings)
    : _settings(settings), _mesh(std::make_unique<WalkingMesh>(Flat(settings.room.low), Flat(settings.room.high)))
{
}

WalkingGround::~WalkingGround() = default;

void WalkingGround::OnDisable()
{
    // Another ground may have been enabled since and taken the place, which must then stay as it
    // is.
    if (Current() == this) s_current = nullptr;
}

void WalkingGround::Rescan()
{
    const Bounds& room = _settings.room;
    std::vector<Footprint> footprints;
    _floors.clear();
    for (const Collider* collider : Physics::OverlapBox(room.Centre(), room.Size() * 0.5f))
    {
        if (collider->GetBody() && !collider->GetBody()->IsKinematic()) continue;
        const PlacedForm form = collider->Placed();
        const Bounds bounds = form.WorldBounds();
        // With the level at 0 and a step of 0.25, a table top at 0.7 is an obstacle, and a slab
        // from -0.1 to 0 is a floor. A rug from 0 to 0.02 is neither, as it doesn't reach below
        // the level, so the slab under it counts.
        if (bounds.high.y > _settings.level + _settings.step || collider->Get<NotWalkedOn>())
        {
            if (Bit(collider->Owner()->Layer()) & _settings.obstacleLayers) footprints.push_back(FootprintOf(form, _settings.radius, true));
        }
        else if (bounds.high.y >= _settings.level - _settings.step && bounds.low.y < _settings.level - kOnTheGround)
        {
            footprints.push_back(FootprintOf(form, kOnTheGround, false)); // no crack where two floors meet
            _floors.push_back(bounds);
        }
    }
    // Colliders are found in an order that changes as things move, and that mustn't look like a change.
    std::ranges::sort(footprints, {}, [](const Footprint& f) { return std::tuple(f.blocks, f.centre.x, f.centre.y, f.half.x, f.half.y); });
    std::ranges::sort(_floors, std::greater(), [](const Bounds& floor) { return floor.high.y; });
    // The sort has put floors before obstacles, as Build needs. The first scan raises the version
    // even if it found nothing, because agents wait for a version other than 0.
    if (_mesh->Build(footprints) || _version == 0) ++_version;
}

glm::vec3 WalkingGround::OnFloor(const glm::vec3& point) const
{
    for (const Bounds& floor : _floors)
        if (const glm::vec3 on(point.x, floor.high.y, point.z); floor.Contains(on)) return on;
    return {point.x, _settings.level, point.z};
}

std::optional<glm::vec3> WalkingGround::Nearest(const glm::vec3& point, float reach) const
{
    const auto spot = _mesh->Nearest(Flat(point), reach);
    return spot ? std::optional(OnFloor(AtHeight(spot->at, 0))) : std::nullopt;
}

std::optional<glm::vec3> WalkingGround::NearestReachable(const glm::vec3& point, const glm::vec3& from) const
{
    // The start is brought onto the ground first, as its island decides which points can be
    // reached at all.
    auto spot = _mesh->Nearest(Flat(from), kAnywhere);
    if (spot) spot = _mesh->Nearest(Flat(point), kAnywhere, spot->island);
    return spot ? std::optional(OnFloor(AtHeight(spot->at, 0))) : std::nullopt;
}

bool WalkingGround::IsClear(const glm::vec3& from, const glm::vec3& to) const
{
    const auto start = _mesh->Nearest(Flat(from), kOnTheGround);
    return start && _mesh->IsClear(*start, Flat(to));
}

WalkingGround::Path WalkingGround::FindPath(const glm::vec3& from, const glm::vec3& to) const
{
    auto start = _mesh->Nearest(Flat(from), kAnywhere), end = _mesh->Nearest(Flat(to), kAnywhere);
    if (!start || !end) return {};
    // Out of a rack that stands against a wall, the shortest way may be the one through the wall.
    if (start->island != end->island && glm::distance(start->at, Flat(from)) > _settings.radius)
        start = _mesh->Nearest(Flat(from), kWayOut, end->island).value_or(*start);
    // If they still lie on separate islands, the goal gives way: the path ends at the point of the
    // start's island nearest to it, and is incomplete when that is more than a centimetre off.
    if (start->island != end->island) end = _mesh->Nearest(Flat(to), kAnywhere, start->island);

    Path path{.complete = glm::distance(end->at, Flat(to)) <= kOnTheGround};
    if (glm::distance(start->at, Flat(from)) > kOnTheGround) path.corners.push_back(OnFloor(AtHeight(start->at, 0)));
    for (const glm::vec2& corner : _mesh->Corners(*start, *end)) path.corners.push_back(OnFloor(AtHeight(corner, 0)));
    return path;
}
}
