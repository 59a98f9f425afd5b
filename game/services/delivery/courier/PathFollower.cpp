/*
 * Moves its object by distance travelled along a spline. Per frame, Update looks for a bend zone
 * around the object, adjusts the speed to it or to the distance left, and then sets the new pose.
 * On arrival it goes back to rest and raises onPathCompleted.
 */
#include "game/services/delivery/courier/PathFollower.h"
#include "engine/time/Time.h"

namespace Marrowby
{
namespace
{
constexpr float kArrivedWithin = 0.1f; // metres
constexpr float kCreepingSpeed = 0.5f; // metres a second: braking alone would never quite reach the end
}

void PathFollower::StartMovement(Engine::SplinePath* path)
{
    _path = path;
    _currentSpeed = _distanceTravelled = 0;
    // When the path changes shape, the old distance would mean another place, so it is measured
    // again from where he stands.
    _pathChanged = path->onChanged.Add([this] { _distanceTravelled = _path->ClosestDistanceTo(Owner()->Position()); });
}

std::optional<PathTriggerType> PathFollower::Turn() const
{
    return _activeTrigger ? std::optional(_activeTrigger->triggerType) : std::nullopt;
}

void PathFollower::Update()
{
    if (!_path) return;
    const float distanceLeft = glm::distance(Owner()->Position(), _path->endPoint->Position());
    _activeTrigger = ZoneHere();
    AdjustSpeed(distanceLeft);
    _distanceTravelled += _currentSpeed * Engine::Time::Delta();
    Owner()->SetPose(_path->PointAt(_distanceTravelled), _path->RotationAt(_distanceTravelled));
    if (distanceLeft > kArrivedWithin) return;
    // All is cleared before the event, because a listener may call StartMovement at once, as the
    // courier's does, and clearing afterwards would wipe out the new ride.
    _path = nullptr;
    _pathChanged = {};
    _activeTrigger = nullptr;
    onPathCompleted.Raise();
}

PathTriggerZone* PathFollower::ZoneHere() const
{
    for (PathTriggerZone* zone : _path->Owner()->GetAllInChildren<PathTriggerZone>())
        if (glm::distance(zone->Owner()->Position(), Owner()->Position()) <= zone->radius) return zone;
    return nullptr;
}

void PathFollower::AdjustSpeed(float distanceLeft)
{
    const float top = _activeTrigger ? _activeTrigger->targetSpeed : maxSpeed;
    // A bend's speed takes the place of braking. Elsewhere, with 5.2 metres to brake and 2.6 left,
    // smoothstep gives 0.5, so he aims for 2.5 of his 5 metres a second.
    const float wanted = _activeTrigger ? top : std::max(top * glm::smoothstep(0.0f, decelerationDistance, distanceLeft), kCreepingSpeed);
    const float step = top / accelerationTime * Engine::Time::Delta();
    _currentSpeed += std::clamp(wanted - _currentSpeed, -step, step);
}
}
