#include "game/store/trolley/TrolleyFollower.h"
#include "engine/physics/Physics.h"
#include "engine/time/Time.h"
#include "game/kit/hands/FirstPersonController.h"
#include "game/store/trolley/Trolley.h"

namespace Marrowby
{
namespace
{
constexpr float kReach = 1.45f; // metres from the player to the trolley's middle
constexpr float kResetThreshold = 0.05f, kTyreMaxAngle = 60, kSteeringPerLag = 5; // degrees
constexpr float kSwingRate = 14, kStretchRate = 7, kSteeringRate = 10, kGroundRate = 18; // shares of the remaining way, per second

// Seen from above the trolley is a row of discs, which slides round corners. The last one keeps door posts out of the player's arms.
constexpr float kDiscRadius = 0.42f, kDiscsAt[] = {0.33f, 0, -0.38f, -0.8f};
constexpr float kClearance = 0.16f;   // it rolls over what is lower: the kerb, the mat of its stand
constexpr float kLongestStep = 0.12f; // of any part of it, so that nothing is jumped over
constexpr float kTouching = 0.02f, kWedged = 0.15f; // depths
constexpr float kCarriedOff = 3;      // nobody walks that far in a frame
constexpr float kNudgeRate = 25, kFastestNudge = 3.5f;
constexpr uint32_t kInItsWay = Engine::LayerMask(Engine::kLayerProductBox, Engine::kLayerPlaced, Engine::kLayerObstacle, Engine::kLayerWall,
                                                 Engine::kLayerTrolley, Engine::kLayerInteraction);

float ShareOfFrame(float rate) { return std::min(Engine::Time::Delta() * rate, 1.0f); }
glm::vec3 OnGround(const glm::vec3& way) { return {way.x, 0, way.z}; }
glm::vec3 Heading(float yaw) { return {std::sin(glm::radians(yaw)), 0, std::cos(glm::radians(yaw))}; }
bool IsLoose(const Engine::Collider& thing) { return thing.GetBody() && thing.GetBody()->IsFree(); }

/// Calls `met` for everything that reaches into a disc on the ground, with the shortest way for the disc to get clear of it.
template <class F> void ForEachInDisc(const glm::vec3& centre, F&& met)
{
    constexpr float kHalfHeight = 0.65f;
    const glm::vec3 middle = centre + glm::vec3(0, kClearance + kHalfHeight, 0);
    for (Engine::Collider* thing : Engine::Physics::OverlapBox(middle, {kDiscRadius, kHalfHeight, kDiscRadius}, {1, 0, 0, 0}, kInItsWay))
    {
        const Engine::Bounds bounds = thing->WorldBounds();
        const glm::vec3 probe(centre.x, std::clamp(middle.y, bounds.low.y, bounds.high.y), centre.z);
        glm::vec3 away = OnGround(probe - thing->ClosestPoint(probe));
        const float gap = glm::length(away);
        if (gap >= kDiscRadius) continue;
        if (gap < 1e-4f) away = OnGround(probe - (bounds.low + bounds.high) * 0.5f) + glm::vec3(1e-3f, 0, 0);
        met(*thing, glm::normalize(away) * (kDiscRadius - gap));
    }
}
}

TrolleyFollower::TrolleyFollower(FirstPersonController* player, Engine::Object* holder, Engine::Object* boxDetect)
    : _player(player), _holder(holder), _boxDetect(boxDetect)
{
}

void TrolleyFollower::Awake() { _player->trolleyMovement.Add(this, &TrolleyFollower::TrolleyMovRot); }

void TrolleyFollower::AssignTrolley(Trolley* trolley)
{
    _trolley = trolley;
    _boxDetect->SetActive(trolley != nullptr);
    if (!trolley) return;
    // It is taken where it stands and pulled in from there, so it never passes through anything.
    const glm::vec3 feet = _player->Owner()->Position(), way = OnGround(trolley->Owner()->Position() - feet);
    _grip = {.feet = feet, .yaw = glm::degrees(std::atan2(way.x, way.z)), .reach = glm::length(way)};
    _ground = trolley->Owner()->Position().y;
    Show();
}

void TrolleyFollower::TrolleyMovRot(float, float)
{
    if (!_trolley) return;
    Engine::Object& body = *_player->Owner();
    if (glm::distance(body.Position(), _grip.feet) > kCarriedOff) _grip.feet = body.Position();
    const glm::vec3 walked = OnGround(body.Position() - _grip.feet), before = _grip.feet + Heading(_grip.yaw) * _grip.reach;
    _grip.feet.y = body.Position().y;

    const float lag = std::remainder(body.Euler().y - _grip.yaw, 360.0f);
    const float turn = std::abs(lag) > kResetThreshold ? lag * ShareOfFrame(kSwingRate) : lag;
    const float stretch = (kReach - _grip.reach) * ShareOfFrame(kStretchRate);
    const float way = glm::length(walked) + glm::radians(std::abs(turn)) * (_grip.reach + kDiscsAt[0]) + std::abs(stretch);
    const float steps = std::ceil(way / kLongestStep);
    for (int i = 0; i < int(steps); ++i)
    {
        const glm::vec3 step = walked / steps;
        if (!TryStep(step, turn / steps, stretch / steps) && !TryStep(step, 0, stretch / steps) && !TryStep(step, 0, 0)) break;
    }
    body.SetPosition(_grip.feet);

    FollowGround();
    Show();
    NudgeLooseThings();
    const float steering = std::clamp(lag * kSteeringPerLag, -kTyreMaxAngle, kTyreMaxAngle);
    _steering += (steering - _steering) * ShareOfFrame(kSteeringRate);
    const glm::vec3 rolled = OnGround(_holder->Position() - before);
    _trolley->TurnWheels(std::copysign(glm::length(rolled), glm::dot(rolled, Owner()->Forward()) + 1e-4f), _steering);
}

/// What the trolley runs into pushes the player back. False, with the grip unchanged, when he can't give way.
bool TrolleyFollower::TryStep(const glm::vec3& walked, float turn, float stretch)
{
    constexpr int kShoves = 4; // a corner takes one for each of its walls
    Engine::Object& body = *_player->Owner();
    auto& mover = *body.Get<Engine::CharacterMover>();
    body.SetPosition(_grip.feet);
    Grip next{.yaw = _grip.yaw + turn, .reach = _grip.reach + stretch};
    glm::vec3 way = walked;
    for (int i = 0; i <= kShoves && (i == 0 || glm::length(way) > 1e-4f); ++i)
    {
        mover.Move(way);
        next.feet = body.Position();
        way = WayOut(next);
    }
    const float depth = glm::length(way);
    if (depth > kTouching && depth > glm::length(WayOut(_grip))) return false; // any way out of a jam will do
    _grip = next;
    return true;
}

/// Of the disc that is deepest in something that doesn't give way.
glm::vec3 TrolleyFollower::WayOut(const Grip& grip) const
{
    glm::vec3 longest(0);
    for (const float at : kDiscsAt)
    {
        if (at < 0 && grip.reach + at < kDiscRadius) break; // the player is standing there
        ForEachInDisc(glm::vec3(grip.feet.x, _ground, grip.feet.z) + Heading(grip.yaw) * (grip.reach + at),
                      [&](const Engine::Collider& thing, const glm::vec3& way) {
                          if (!IsLoose(thing) && glm::length(way) > glm::length(longest)) longest = way; });
    }
    return longest;
}

/// By speed and not by force, so that no box is ever squeezed through a wall.
void TrolleyFollower::NudgeLooseThings() const
{
    for (const float at : kDiscsAt)
    {
        ForEachInDisc(_holder->Position() + Owner()->Forward() * at, [](const Engine::Collider& thing, const glm::vec3& way) {
            if (!IsLoose(thing)) return;
            const glm::vec3 aside = -glm::normalize(way) * std::min(glm::length(way) * kNudgeRate, kFastestNudge);
            thing.GetBody()->SetVelocity({aside.x, std::min(thing.GetBody()->Velocity().y, 0.0f), aside.z}); });
    }
}

void TrolleyFollower::FollowGround()
{
    const glm::vec3 above = OnGround(_grip.feet) + Heading(_grip.yaw) * _grip.reach + glm::vec3(0, _ground + kClearance, 0);
    const Engine::Hit ground = Engine::Physics::Raycast(above, {0, -1, 0}, 1, Engine::Bit(Engine::kLayerDefault), Engine::Triggers::Ignore);
    if (ground) _ground += (ground.point.y - _ground) * ShareOfFrame(kGroundRate);
}

void TrolleyFollower::Show()
{
    Owner()->SetPose({_grip.feet.x, _ground, _grip.feet.z}, Engine::FromEuler({0, _grip.yaw, 0}));
    _holder->SetLocalPosition({0, 0, _grip.reach});
}

float TrolleyFollower::RoomAhead(float most) const
{
    float room = 0;
    for (Grip rolled = _grip; room + kLongestStep <= most; room += kLongestStep)
    {
        rolled.reach += kLongestStep;
        if (glm::length(WayOut(rolled)) > kTouching) break;
    }
    return room;
}

bool TrolleyFollower::IsWallBehindPlayer() const
{
    bool isWall = false;
    ForEachInDisc(_grip.feet - _player->Owner()->Forward() * kDiscRadius,
                  [&](const Engine::Collider& thing, const glm::vec3&) { isWall |= !IsLoose(thing); });
    return isWall;
}

bool TrolleyFollower::IsWedged() const { return glm::length(WayOut(_grip)) > kWedged; }
}
