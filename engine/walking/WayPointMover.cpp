#include "engine/walking/WayPointMover.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "engine/walking/Footprint.h"
#include "engine/walking/PersonalSpace.h"
#include "engine/walking/WalkingGround.h"

namespace Engine
{
namespace
{
constexpr float kAtThePoint = 0.1f;   // metres
constexpr float kPastThePoint = 0.9f; // will do on the way, when somebody stands there
constexpr float kTurnRate = 5;        // the share of the remaining turn that a second takes
}

void WayPointMover::OnEnable() { _space = Get<PersonalSpace>(); }

void WayPointMover::WalkThrough(std::span<const glm::vec3> points)
{
    _points.assign(points.begin(), points.end());
    _next = 0;
    _isMoving = true;
}

void WayPointMover::Update()
{
    if (!IsMoving() || !StepTowards(_points[_next])) return;
    if (++_next < _points.size()) return;
    _isMoving = false;
    onArrived.Raise();
}

/// Off the ground there are no corners.
bool WayPointMover::IsNextInSight() const
{
    constexpr float kBesideTheGround = 0.2f; // where somebody may be pushed
    const WalkingGround* ground = WalkingGround::Current();
    const auto here = ground ? ground->Nearest(Owner()->Position(), kBesideTheGround) : std::nullopt;
    return !here || ground->IsClear(*here, _points[_next + 1]);
}

/// True when the point is reached.
bool WayPointMover::StepTowards(const glm::vec3& point)
{
    Object& walker = *Owner();
    const glm::vec3 way = point - walker.Position();
    const float distance = glm::length(way);
    if (distance < kAtThePoint) return true;

    glm::vec3 direction = way / distance;
    float enough = kAtThePoint;
    if (const float level = glm::length(Flat(direction)); level > 1e-3f)
    {
        const glm::vec3& goal = _points.back();
        const auto around = _space ? _space->WayAround(Flat(direction) / level, moveSpeed, Flat(goal), WalkingGround::Current())
                                   : std::nullopt;
        if (around)
        {
            direction = AtHeight(*around * level, direction.y);
            if (_next + 1 < _points.size() && IsNextInSight()) enough = kPastThePoint; // otherwise the point is a corner
        }
        const glm::quat ahead = glm::angleAxis(std::atan2(direction.x, direction.z), glm::vec3(0, 1, 0));
        walker.SetRotation(glm::slerp(walker.Rotation(), ahead, std::min(1.0f, kTurnRate * Time::Delta())));
    }
    // Never beyond the point: with long frames it would go back and forth over it for ever.
    walker.SetPosition(walker.Position() + direction * std::min(distance, moveSpeed * Time::Delta()));
    return glm::distance(walker.Position(), point) < enough;
}
}
