#pragma once
#include "engine/core/Event.h"
#include "game/customers/Destination.h"
#include "game/customers/RoamingPaths.h"
#include "game/foundation/types/CustomerTypes.h"

namespace Engine
{
class PersonalSpace;
class WalkingAgent;
class WayPointMover;
}

namespace Marrowby
{
/// Moves customers and staff: around the store's furniture (`AStar`), or straight from point to point on the street and in a line
/// (`Translation`). Reports each arrival once, and then keeps the person on that spot.
///
/// Every walk ends. Anyone held up close to the goal has arrived, anyone held up elsewhere pushes through, and anyone fenced in
/// squeezes out between the racks.
class PersonMovement : public Engine::Component
{
public:
    CustomerMovementType Type() const { return _type; }
    void SetType(CustomerMovementType type); ///< a different one ends the walk

    void MoveToTarget(const Destination& target);
    void MoveAlongPath(const RoamingPath& path);
    const std::optional<Destination>& GetTarget() const { return _target; } ///< even after the arrival; none on a path
    void CanMove(bool value); ///< stopping a walk around the furniture counts as an arrival in the next frame
    float PathRemainingPercentage() const;
    float PathRemainingDistance() const; ///< around the furniture; infinite until the way is known
    void TurnTowards(const glm::vec3& point);
    void SetMoveSpeed(float metresASecond);
    void Stop(); ///< gives up the walk without arriving
    void StayBesideGoal(); ///< somebody held up short of it doesn't glide the rest once the way is clear
    bool HasArrived() const { return _phase == Phase::Arrived; }
    bool IsStanding() const { return _phase == Phase::Idle || _phase == Phase::Stopped || _phase == Phase::Arrived; } ///< for any reason
    bool StandsInFixture() const; ///< the player has set one down there. Anyone walking finds a way out anyway.

    Engine::Event<> onArrived;
    /// The path ends this many metres short of the target. True when the walker has got something else to do. May be empty.
    std::function<bool(float)> onUnreachable;

protected:
    void Awake() override;
    void Update() override;

private:
    enum class Phase { Idle, Walking, Stopped, Unreachable, SqueezingOut, Arrived };

    void BeginWalk(const glm::vec3& goal);
    void FollowAgent();
    void OnUnreachable(float distance);
    void SqueezeOut();
    void OnLastPoint();
    bool GetsOn() const;
    void WatchProgress();
    void Arrive();
    void Snap();
    float DistanceToGoal() const;

    Engine::PersonalSpace* _space = nullptr; // these three are on the same object
    Engine::WalkingAgent* _agent = nullptr;
    Engine::WayPointMover* _mover = nullptr;

    CustomerMovementType _type = CustomerMovementType::Translation;
    Phase _phase = Phase::Idle;
    std::optional<Destination> _target;
    glm::vec3 _goal{0};               // where the target was when the walk began: lifting a rack doesn't drag anybody along
    std::optional<glm::quat> _facing; // to turn to while standing
    float _pathDistance = 0;          // as the crow flies, when the walk began
    glm::vec3 _progressAt{0};
    float _wayLeft = 0; // from `_progressAt`
    double _progressTime = 0, _retryTime = 0;
    int _retries = 0;
};
}
