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
constexpr float kTurnRate = 1.5f;     // a second
}

void WayPointMover::OnEnable() { _space = Get<PersonalSpace>(); }

std::optional<glm::vec3> WayPointMover::Point::Position() const { return object ? object->Position() : place; }

void WayPointMover::WalkAlong(Object& route)
{
    if (route.ChildCount() == 0) return WalkTo(route);
    std::vector<Point> points;
    for (Object* child : route.Children()) points.push_back({.object = child});
    Begin(std::move(points));
}

void WayPointMover::WalkTo(Object& point) { Begin({Point{.object = &point}}); }

void WayPointMover::WalkThrough(std::span<const glm::vec3> places)
{
    std::vector<Point> points;
    for (const glm::vec3& place : places) points.push_back({.place = place});
    Begin(std::move(points));
}

void WayPointMover::Begin(std::vector<Point> points)
{
    _turning.Stop();
    _points = std::move(points);
    _next = 0;
    _isMoving = true;
}

void WayPointMover::SkipToLastPoint()
{
    if (_next < _points.size()) _next = _points.size() - 1;
}

void WayPointMover::Update()
{
    if (!IsMoving()) return;
    if (const auto point = _points[_next].Position(); point && !StepTowards(*point)) return; // one that is gone is left out
    if (++_next < _points.size()) return;
    _isMoving = false;
    onArrived.Raise();
}

/// True when the point is reached.
bool WayPointMover::StepTowards(const glm::vec3& point)
{
    Object& walker = *Owner();
    const glm::vec3 aim = keepsHeight ? AtHeight(Flat(point), walker.Position().y) : point;
    const glm::vec3 way = aim - walker.Position();
    const float distance = glm::length(way);
    if (distance < kAtThePoint) return true;

    glm::vec3 direction = way / distance;
    float enough = kAtThePoint;
    if (const float level = glm::length(Flat(direction)); level > 1e-3f)
    {
        const glm::vec3 goal = _points.back().Position().value_or(point);
        const auto around = _space ? _space->WayAround(Flat(direction) / level, moveSpeed, Flat(goal), WalkingGround::Current())
                                   : std::nullopt;
        if (around)
        {
            direction = AtHeight(*around * level, direction.y);
            if (goal != point) enough = kPastThePoint;
        }
        const glm::quat ahead = glm::angleAxis(std::atan2(direction.x, direction.z), glm::vec3(0, 1, 0));
        walker.SetRotation(glm::slerp(walker.Rotation(), ahead, std::min(1.0f, rotationSpeed * Time::Delta())));
    }
    // Never beyond the point: with long frames it would go back and forth over it for ever.
    walker.SetPosition(walker.Position() + direction * std::min(distance, moveSpeed * Time::Delta()));
    return glm::distance(walker.Position(), aim) < enough;
}

void WayPointMover::TurnLike(const Object& point)
{
    _turning.Stop();
    _turning = StartRoutine(Turn(point.Rotation()));
}

Routine WayPointMover::Turn(glm::quat rotation)
{
    for (float share = 0; share < 1;)
    {
        share = std::min(1.0f, share + kTurnRate * Time::Delta());
        Owner()->SetRotation(glm::slerp(Owner()->Rotation(), rotation, share));
        co_await NextFrame();
    }
}
}
