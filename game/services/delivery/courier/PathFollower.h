#pragma once
#include "engine/spline/SplinePath.h"

namespace Marrowby
{
enum class PathTriggerType : uint8_t { TurnLeft, TurnRight };

/// A bend of its parent path: within `radius` metres a rider leans over and keeps to `targetSpeed`.
class PathTriggerZone : public Engine::Component
{
public:
    PathTriggerZone(PathTriggerType triggerType, float radius, float targetSpeed)
        : triggerType(triggerType), radius(radius), targetSpeed(targetSpeed)
    {
    }

    const PathTriggerType triggerType;
    const float radius, targetSpeed;
};

/// Drives its object along a path: it gathers speed, slows down for bends and brakes before the end.
class PathFollower : public Engine::Component
{
public:
    void StartMovement(Engine::SplinePath* path);
    std::optional<PathTriggerType> Turn() const;

    Engine::Event<> onPathCompleted;

    float maxSpeed = 5;             ///< metres a second
    float accelerationTime = 2;     ///< seconds from rest to that
    float decelerationDistance = 2; ///< metres

protected:
    void Update() override;

private:
    PathTriggerZone* ZoneHere() const;
    void AdjustSpeed(float distanceLeft);

    Engine::Ref<Engine::SplinePath> _path; // none at rest
    Engine::Subscription _pathChanged;
    Engine::Ref<PathTriggerZone> _activeTrigger;
    float _currentSpeed = 0, _distanceTravelled = 0;
};
}
