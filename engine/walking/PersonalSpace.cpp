#include "engine/walking/PersonalSpace.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "engine/walking/Footprint.h"
#include "engine/walking/WalkingGround.h"

namespace Engine
{
namespace
{
constexpr float kLookAhead = 0.9f;   // seconds
constexpr float kNotices = 3;        // metres
constexpr float kGroundAhead = 0.3f; // metres
constexpr int kSwerves = 9;          // to each side, up to a right angle
constexpr float kSwerve = glm::radians(90.0f / kSwerves);
constexpr int kSteepSwerve = 6;                // from here on one hardly gets nearer
constexpr float kPatience = 1, kSqueezing = 1; // seconds
}

std::optional<glm::vec2> PersonalSpace::WayAround(const glm::vec2& heading, float speed, const glm::vec2& goal, const WalkingGround* ground)
{
    std::optional<glm::vec2> around;
    if (givesWay && IsActiveAndEnabled() && speed > 0 && Time::Now() >= _squeezesUntil)
    {
        FindNeighbours(goal);
        const float seconds = std::min(kLookAhead, glm::distance(Flat(Owner()->Position()), goal) / speed);
        if (IsFree(heading * speed, seconds))
        {
            _side = 0;
            _heldUp = std::max(0.0f, _heldUp - Time::Delta());
        }
        else around = Swerve(heading, speed, seconds, ground);
    }
    _velocity = around.value_or(heading) * speed;
    _walkedAt = Time::Now();
    return around;
}

void PersonalSpace::FindNeighbours(const glm::vec2& goal)
{
    const glm::vec2 at = Flat(Owner()->Position());
    const double lastFrame = Time::Now() - Time::Delta() - Time::kSlack;
    _near.clear();
    for (const PersonalSpace* other : s_all)
    {
        const glm::vec2 there = Flat(other->Owner()->Position()), offset = there - at;
        if (glm::dot(offset, offset) > kNotices * kNotices || other == this) continue;
        const float distance = _radius + other->_radius;
        if (other->_walkedAt >= lastFrame) _near.push_back({offset, other->_velocity, distance});
        else if (glm::distance(there, goal) > distance) _near.push_back({offset, {0, 0}, distance});
    }
}

bool PersonalSpace::IsFree(const glm::vec2& velocity, float seconds) const
{
    return std::ranges::none_of(_near, [&](const Neighbour& other) {
        const glm::vec2 closing = velocity - other.velocity;
        const float nearing = glm::dot(other.offset, closing);
        if (nearing <= 0) return false;
        const float nearestIn = std::min(nearing / glm::dot(closing, closing), seconds);
        return glm::distance(other.offset, closing * nearestIn) < other.distance; });
}

std::optional<glm::vec2> PersonalSpace::Swerve(const glm::vec2& heading, float speed, float seconds, const WalkingGround* ground)
{
    const glm::vec3& at = Owner()->Position();
    // The smallest swerve, to the right first. Who has chosen a side keeps to it, or would dither in front of a group.
    for (int i = 0; i < 2 * kSwerves; ++i)
    {
        const int swerve = 1 + (_side ? i % kSwerves : i / 2);
        const int side = _side ? (i < kSwerves ? _side : -_side) : (i % 2 ? -1 : 1);
        const float angle = kSwerve * float(swerve * side);
        const glm::vec2 direction = heading * std::cos(angle) + RightOf(heading) * std::sin(angle);
        if (!IsFree(direction * speed, seconds)) continue;
        if (ground && !ground->IsClear(at, at + AtHeight(direction * kGroundAhead, 0))) continue;
        _side = side;
        if (swerve >= kSteepSwerve) _heldUp += Time::Delta();
        if (_heldUp < kPatience) return direction;
        _heldUp = 0;
        _squeezesUntil = Time::Now() + kSqueezing;
        break;
    }
    return std::nullopt;
}
}
