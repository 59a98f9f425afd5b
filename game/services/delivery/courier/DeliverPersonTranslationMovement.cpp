/*
 * Moves the object along a list of poses, one step a frame. Update heads for the current point
 * while TurnTowards blends the rotation and notes a left or right turn for Turn(). A new path
 * replaces the old one at once, even halfway.
 */
#include "game/services/delivery/courier/DeliverPersonTranslationMovement.h"
#include "engine/time/Time.h"

namespace Marrowby
{
namespace
{
constexpr float kWaypointSpeed = 2;         // metres a second
constexpr float kNextPointDistance = 0.1f;  // metres
constexpr float kWaypointRotationSpeed = 5; // times the remaining turn, per second
constexpr float kMaxLeanAngle = 20;         // degrees
constexpr float kTurnThreshold = 20;        // degrees a second
}

void DeliverPersonTranslationMovement::StartMovement(std::vector<Engine::Pose> waypoints)
{
    _pathPoints = std::move(waypoints);
    _currentPointIndex = 0;
}

void DeliverPersonTranslationMovement::Update()
{
    // This also holds for an empty path, which therefore never raises onPathCompleted.
    if (_currentPointIndex >= _pathPoints.size()) return;
    const Engine::Pose& waypoint = _pathPoints[_currentPointIndex];
    const glm::vec3 way = waypoint.position - Owner()->Position();
    if (const float distance = glm::length(way); distance >= kNextPointDistance)
    {
        // The step is capped at the distance, so a long frame can't overshoot: 0.15 metres away
        // with a step of 0.2, it moves 0.15.
        Owner()->SetPosition(Owner()->Position() + way / distance * std::min(kWaypointSpeed * Engine::Time::Delta(), distance));
        TurnTowards(waypoint.rotation, way / distance);
    }
    else if (++_currentPointIndex == _pathPoints.size())
    {
        // TurnTowards no longer runs after the last point, so the last turn would otherwise stay
        // set.
        _turn.reset();
        // Stays last, since a listener may call StartMovement and replace the list that `waypoint`
        // refers to.
        onPathCompleted.Raise();
    }
}

void DeliverPersonTranslationMovement::TurnTowards(const glm::quat& facing, const glm::vec3& direction)
{
    const float delta = Engine::Time::Delta(), yaw = Owner()->Euler().y;
    // Leans by how far the way points sideways: straight ahead gives 0 degrees, 30 degrees to the
    // right gives half of the 20.
    const glm::quat leaning = facing * Engine::FromEuler({0, 0, -kMaxLeanAngle * glm::dot(direction, Owner()->Right())});
    Owner()->SetRotation(glm::slerp(Owner()->Rotation(), leaning, std::min(kWaypointRotationSpeed * delta, 1.0f)));
    // Wraps the difference, so going from 359 to 1 degree counts as 2 and not as -358.
    const float turned = std::remainder(Owner()->Euler().y - yaw, 360.0f);
    if (std::abs(turned) <= kTurnThreshold * delta) _turn.reset();
    else _turn = turned < 0 ? PathTriggerType::TurnLeft : PathTriggerType::TurnRight;
}
}
