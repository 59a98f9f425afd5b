/*
 * Walks a person to a goal by one of two means, a path-finding agent or a mover that goes straight
 * from point to point, and reports the end of the walk through onArrived. A request sets the goal
 * and starts the phase Walking; Update then runs the phase each frame, watching for progress,
 * retrying when the goal can't be reached, and easing the body into place after arrival. Agent and
 * mover act on the same body, so whichever isn't in use is halted. Phases are set before events
 * are raised, because a listener may start the next walk at once.
 */
#include "game/customers/PersonMovement.h"
#include "engine/core/Log.h"
#include "engine/time/Time.h"
#include "engine/walking/Footprint.h"
#include "engine/walking/PersonalSpace.h"
#include "engine/walking/WalkingAgent.h"
#include "engine/walking/WalkingGround.h"
#include "engine/walking/WayPointMover.h"
#include "game/foundation/types/Places.h"

namespace Marrowby
{
using Engine::Flat;
using Engine::Time;

namespace
{
constexpr float kUnreachableFrom = 0.6f; // metres between the end of the path and the goal
constexpr double kRetrySeconds = 0.525;
constexpr int kRetries = 8; // time for the player to move what is in the way

constexpr float kSnappingSpeed = 4; // share of the remaining distance covered per second
constexpr float kFastestSnap = 1;   // metres a second
constexpr float kBeside = 0.3f;     // metres: whoever is nearer just brakes

// Anyone who hasn't got this far in this time is held up.
constexpr float kProgress = 0.3f, kCloseToGoal = 1, kDetour = 1;             // metres
constexpr float kPatienceAtGoal = 0.7f, kPatienceOnTheWay = 3, kPushing = 1; // seconds

constexpr float kLongestLeg = 3; // metres: anyone who has overtaken is back in lane before the next tree

bool IsOnWalkingGround(const glm::vec3& point) { return point.x > Places::kStreetLeft && point.x < Places::kStreetRight; }

/// The same path, but around whatever the player has put on the pavement.
RoamingPath AroundObstacles(glm::vec3 from, const RoamingPath& path)
{
    const Engine::WalkingGround* ground = Engine::WalkingGround::Current();
    RoamingPath points;
    for (const glm::vec3& to : path)
    {
        RoamingPath leg;
        if (ground && IsOnWalkingGround(from) && IsOnWalkingGround(to) && !ground->IsClear(from, to))
            leg = ground->FindPath(from, to).corners;
        // No detour needed or none found: go straight, so that each point of the path yields at
        // least one leg.
        if (leg.empty()) leg = {to};
        for (const glm::vec3& corner : leg)
        {
            // A corner 7 m away gives 3 steps, so points are added at one and two thirds of the
            // way, about 2.3 m apart. A distance of zero adds just the corner.
            const float steps = std::ceil(glm::distance(from, corner) / kLongestLeg);
            for (float step = 1; step < steps; ++step) points.push_back(glm::mix(from, corner, step / steps));
            points.push_back(from = corner);
        }
    }
    return points;
}
}

void PersonMovement::Awake()
{
    _space = Owner()->Add<Engine::PersonalSpace>();
    _agent = Owner()->Add<Engine::WalkingAgent>();
    // Matches the initial type, Translation. SetType does nothing when the type stays the same, so
    // it wouldn't switch the agent off later.
    _agent->SetEnabled(false);
    _mover = Owner()->Add<Engine::WayPointMover>();
    _mover->onArrived.Add(this, &PersonMovement::OnLastPoint);
}

void PersonMovement::SetType(CustomerMovementType type)
{
    if (std::exchange(_type, type) == type) return;
    _agent->SetEnabled(type == CustomerMovementType::AStar);
    _mover->WalkThrough({});
    _target.reset();
    _phase = Phase::Idle;
}

void PersonMovement::MoveToTarget(const Destination& target)
{
    const bool isByAgent = _type == CustomerMovementType::AStar;
    // Asking the agent for the target it already has ends the walk and reports an arrival at once,
    // wherever the person is. Stop comes first, as it would otherwise cancel a walk begun by a
    // listener. It also forgets the target, so the next identical request starts a walk.
    if (target == _target && isByAgent)
    {
        Stop();
        return onArrived.Raise();
    }
    // A queue may ask for the same place repeatedly; starting over would reset the progress clock
    // each time.
    if (target == _target && target.isQueuePoint) return;

    _target = target;
    BeginWalk(target.Position());
    // Must follow BeginWalk, which clears the facing. The yaw is relative to the anchor: 90
    // degrees on an anchor turned by 90 means facing 180 in the world.
    if (target.yaw) _facing = (target.anchor ? target.anchor->Rotation() : glm::quat(1, 0, 0, 0)) * Engine::FromEuler({0, *target.yaw, 0});
    if (isByAgent)
    {
        _mover->WalkThrough({});
        _agent->canMove = true;
        _agent->SetDestination(_goal);
    }
    else
    {
        // Overrides what BeginWalk has just set: people in a line hold their place.
        _space->givesWay = !target.isQueuePoint;
        _mover->WalkThrough({&_goal, 1});
    }
}

void PersonMovement::MoveAlongPath(const RoamingPath& path)
{
    SetType(CustomerMovementType::Translation);
    const RoamingPath points = AroundObstacles(Owner()->Position(), path);
    // The type has already changed by now, but with an empty path no new walk begins.
    if (points.empty()) return;
    _target.reset();
    BeginWalk(points.back());
    _mover->WalkThrough(points);
}

void PersonMovement::BeginWalk(const glm::vec3& goal)
{
    _phase = Phase::Walking;
    _goal = goal;
    _facing.reset();
    _pathDistance = DistanceToGoal();
    _progressAt = Owner()->Position();
    _progressTime = Time::Now();
    // Infinity makes the first known length of the way count as shorter, and so as progress.
    _wayLeft = std::numeric_limits<float>::infinity();
    _retries = 0;
    _space->givesWay = true;
}

void PersonMovement::CanMove(bool value)
{
    // Time spent halted must not count as being held up.
    _progressTime = Time::Now();
    if (_type == CustomerMovementType::Translation) return _mover->SetMoving(value);
    _agent->canMove = value;
    if (value && _phase == Phase::Stopped) _phase = Phase::Walking;
}

float PersonMovement::PathRemainingPercentage() const
{
    // Compares the way around the furniture with the straight distance at the start, so it can
    // exceed 100: 15 m to walk for a goal 10 m off gives 150.
    return _type == CustomerMovementType::AStar && _pathDistance > 0 ? _agent->RemainingDistance() / _pathDistance * 100 : 0;
}

float PersonMovement::PathRemainingDistance() const { return _agent->RemainingDistance(); }

void PersonMovement::SetMoveSpeed(float metresASecond) { _agent->maxSpeed = _mover->moveSpeed = metresASecond; }

void PersonMovement::Stop()
{
    _agent->canMove = false;
    _mover->WalkThrough({});
    _target.reset();
    _phase = Phase::Idle;
}

bool PersonMovement::StandsInFixture() const
{
    constexpr float kBrushing = 0.2f; // metres by which a body may overlap one
    return IsStanding() && !Engine::WalkingGround::Current()->IsWalkable(Owner()->Position(), kBrushing);
}

void PersonMovement::StayBesideGoal() { if (DistanceToGoal() > kBeside) _goal = Owner()->Position(); }

void PersonMovement::TurnTowards(const glm::vec3& point)
{
    const glm::vec2 way = Flat(point - Owner()->Position());
    // An angle of 0 looks along z, and a point straight along x gives 90 degrees. A point directly
    // above or below gives no direction, so the old facing stays.
    if (glm::length(way) > 1e-5f) _facing = glm::angleAxis(std::atan2(way.x, way.y), glm::vec3(0, 1, 0));
}

float PersonMovement::DistanceToGoal() const { return glm::distance(Flat(Owner()->Position()), Flat(_goal)); }

void PersonMovement::Update()
{
    switch (_phase)
    {
    case Phase::Walking:
        if (_type == CustomerMovementType::AStar) FollowAgent();
        else if (_mover->IsMoving()) WatchProgress();
        break;
    case Phase::Unreachable:
        if (Time::Now() < _retryTime) break;
        _phase = Phase::Walking;
        _progressTime = Time::Now();
        // Eight new searches are made; the ninth wait, after some 4.7 seconds of waiting in all,
        // ends in squeezing out instead.
        if (++_retries > kRetries) SqueezeOut();
        else _agent->SearchPath();
        break;
    case Phase::SqueezingOut: WatchProgress(); break;
    case Phase::Idle:
    case Phase::Stopped:
    case Phase::Arrived: Snap(); break;
    }
}

void PersonMovement::FollowAgent()
{
    // Somebody has called CanMove(false). The phase becomes Stopped rather than Arrived, so
    // HasArrived stays false and CanMove(true) can resume the walk.
    if (!_agent->canMove)
    {
        _phase = Phase::Stopped;
        _facing.reset();
        onArrived.Raise();
    }
    else if (!_agent->ReachedEndOfPath()) WatchProgress();
    else if (const float distance = DistanceToGoal() - _agent->RemainingDistance(); distance > kUnreachableFrom) OnUnreachable(distance);
    else Arrive();
}

void PersonMovement::OnUnreachable(float distance)
{
    if (_retries == 0) Engine::Log::Info("Customer Target Destination Unreachable!");
    _phase = Phase::Unreachable;
    _retryTime = Time::Now() + kRetrySeconds;
    // Otherwise the same place again would count as an arrival.
    const std::optional<Destination> target = std::exchange(_target, std::nullopt);
    // If the callback declines, the target is put back and the retries go on. If it accepts but
    // has started no walk, the phase is still Unreachable and becomes Idle, which ends the
    // retries.
    if (!onUnreachable || !onUnreachable(distance)) _target = target;
    else if (_phase == Phase::Unreachable) _phase = Phase::Idle;
}

/// Heads for the nearest spot from which the goal can be reached. If it is already there, the goal itself is inside something.
void PersonMovement::SqueezeOut()
{
    const glm::vec3 here = Owner()->Position();
    // With no reachable spot the person counts as already being there and arrives on the spot.
    const glm::vec3 free = Engine::WalkingGround::Current()->NearestReachable(here, _goal).value_or(here);
    if (glm::distance(Flat(free), Flat(here)) < kProgress)
    {
        // Without this, Snap would pull the body on towards the goal inside the obstacle.
        _goal = here;
        return Arrive();
    }
    _phase = Phase::SqueezingOut;
    // The mover takes over for this stretch. Only the phase Walking reads a halted agent as a
    // stop, so no arrival is reported.
    _agent->canMove = false;
    _mover->WalkThrough({&free, 1});
}

void PersonMovement::OnLastPoint()
{
    if (_phase != Phase::SqueezingOut) return Arrive();
    _phase = Phase::Walking;
    // Out in the open, the agent gets its full number of retries again for the original goal.
    _retries = 0;
    _agent->canMove = true;
    _agent->SearchPath();
}

/// Shuffling in front of somebody who fills a narrow aisle is no progress; a path that has just become longer is a new one.
bool PersonMovement::GetsOn() const
{
    if (glm::distance(Owner()->Position(), _progressAt) <= kProgress) return false;
    const float left = _agent->RemainingDistance();
    // From 5 m left, 4.9 is progress and 5.4 is not, but 6.1 is, being more than kDetour longer.
    // The mover and anyone squeezing out only have to cover ground.
    return _type != CustomerMovementType::AStar || _phase != Phase::Walking || left < _wayLeft || left > _wayLeft + kDetour;
}

void PersonMovement::WatchProgress()
{
    if (GetsOn())
    {
        _progressAt = Owner()->Position();
        _wayLeft = _agent->RemainingDistance();
        _progressTime = Time::Now();
    }
    const double heldUp = Time::Now() - _progressTime;
    if (heldUp < kPatienceAtGoal) return;
    // Not while squeezing out: the goal is then still the original one, and being near it doesn't
    // mean having got free.
    if (_phase == Phase::Walking && DistanceToGoal() < kCloseToGoal) return Arrive(); // somebody is standing there
    if (heldUp < kPatienceOnTheWay) return;
    _space->PushThrough(kPushing);
    // Restarting the clock leaves at least another three seconds before the next push.
    _progressTime = Time::Now();
}

void PersonMovement::Arrive()
{
    _phase = Phase::Arrived;
    _agent->canMove = false;
    _mover->WalkThrough({});
    onArrived.Raise();
}

/// Covers the last bit of the way, and returns after making room for somebody.
void PersonMovement::Snap()
{
    constexpr float kThere = 0.005f, kTurned = 0.99999f;
    Engine::Object& body = *Owner();
    const float share = std::min(1.0f, kSnappingSpeed * Time::Delta());
    // A quaternion and its negative are the same rotation, hence the absolute value.
    if (_facing && std::abs(glm::dot(body.Rotation(), *_facing)) < kTurned) body.SetRotation(glm::slerp(body.Rotation(), *_facing, share));
    if (const float distance = DistanceToGoal(); _phase == Phase::Arrived && distance > kThere)
    {
        // Far off, the speed limit decides: at 1 m and 0.02 s a frame it moves 2 cm. Within 0.25 m
        // the share is smaller and the glide slows down: at 0.1 m it moves 0.8 cm. The share never
        // exceeds 1, so the goal isn't overshot.
        const glm::vec2 at = glm::mix(Flat(body.Position()), Flat(_goal), std::min(share, kFastestSnap * Time::Delta() / distance));
        body.SetPosition(Engine::AtHeight(at, body.Position().y));
    }
}
}
