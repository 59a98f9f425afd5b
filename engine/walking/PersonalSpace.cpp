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
constexpr int kSwervesOfWedged = 13; // a little backwards, out of the corner between a wall and somebody who stands
constexpr float kSwerve = glm::radians(10.0f);
constexpr int kSteepSwerve = 6;                // from here on one hardly gets nearer
constexpr float kPatience = 1, kSqueezing = 1; // seconds

constexpr float kBodyShare = 0.84f;   // of the radius: the rest is politeness
constexpr float kFastestAside = 4;    // metres a second
constexpr float kOffTheGround = 0.1f; // metres that one may lean into the clearance kept from obstacles
}

bool PersonalSpace::IsWalking() const { return _walkedAt >= Time::Now() - Time::Delta() - Time::kSlack; }

void PersonalSpace::PushThrough(float seconds) { _squeezesUntil = _pushesUntil = Time::Now() + seconds; }

bool PersonalSpace::IsPushing() const { return Time::Now() < _pushesUntil; }

/// Somebody standing holds their place better than somebody walking by.
float PersonalSpace::Weight() const
{
    constexpr float kWalking = 1, kStanding = 4, kPushing = 40, kFirm = 1e6f;
    if (isFirm) return kFirm;
    if (IsPushing()) return kPushing;
    return IsWalking() ? kWalking : kStanding;
}

void PersonalSpace::KeepApart(const WalkingGround& ground)
{
    struct Body { glm::vec2 at; float radius; PersonalSpace* space; glm::vec2 step{0}; };
    static std::vector<Body> bodies;
    bodies.clear();
    for (PersonalSpace* space : s_all) bodies.push_back({Flat(space->Owner()->Position()), space->_radius * kBodyShare, space});

    for (size_t i = 0; i < bodies.size(); ++i)
    {
        for (size_t j = i + 1; j < bodies.size(); ++j)
        {
            Body &a = bodies[i], &b = bodies[j];
            const float x = b.at.x - a.at.x, z = b.at.y - a.at.y, apart = a.radius + b.radius;
            if (x * x + z * z >= apart * apart) continue;
            if ((a.space->isFirm && b.space->IsPushing()) || (b.space->isFirm && a.space->IsPushing())) continue;
            const float distance = std::hypot(x, z);
            const glm::vec2 away = distance > 1e-3f ? glm::vec2(x, z) / distance : glm::vec2(std::cos(float(j)), std::sin(float(j)));
            // Of two who want the same spot one must be the stronger, or neither would ever get there.
            const float weight = a.space->Weight() * 1.5f, share = weight / (weight + b.space->Weight());
            a.step -= away * (apart - distance) * (1 - share);
            b.step += away * (apart - distance) * share;
        }
    }
    for (const Body& body : bodies)
        if (body.step != glm::vec2(0) && !body.space->isFirm) body.space->StepAside(body.step, ground);
}

void PersonalSpace::StepAside(const glm::vec2& step, const WalkingGround& ground)
{
    const glm::vec3 from = Owner()->Position();
    glm::vec2 to = Flat(from) + step * std::min(1.0f, kFastestAside * Time::Delta() / glm::length(step));
    if (const auto edge = ground.Nearest(AtHeight(to, 0), kGroundAhead))
    {
        const glm::vec2 off = to - Flat(*edge);
        if (glm::length(off) > kOffTheGround)
        {
            // Whoever is on the way out of something isn't put back into it.
            const auto before = ground.Nearest(AtHeight(Flat(from), 0), kGroundAhead);
            const float farthest = before ? std::max(kOffTheGround, glm::distance(Flat(from), Flat(*before))) : glm::length(off);
            to = Flat(*edge) + glm::normalize(off) * std::min(glm::length(off), farthest);
        }
    }
    Owner()->SetPosition(AtHeight(to, from.y));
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
    _near.clear();
    for (const PersonalSpace* other : s_all)
    {
        const glm::vec2 there = Flat(other->Owner()->Position()), offset = there - at;
        if (glm::dot(offset, offset) > kNotices * kNotices || other == this) continue;
        const float distance = _radius + other->_radius;
        if (other->IsWalking()) _near.push_back({offset, other->_velocity, distance});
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
    // Far from the ground, nothing is known to be in the way.
    const std::optional<glm::vec3> at = ground ? ground->Nearest(Owner()->Position(), kGroundAhead) : std::nullopt;
    const bool isWedged = std::ranges::any_of(_near, [](const Neighbour& other) {
        return other.velocity == glm::vec2(0) && glm::length(other.offset) < other.distance; });
    const int swerves = isWedged ? kSwervesOfWedged : kSwerves;
    // The smallest swerve, to the right first. Whoever has chosen a side keeps to it, or they would dither in front of a group.
    for (int i = 0; i < 2 * swerves; ++i)
    {
        const int swerve = 1 + (_side ? i % swerves : i / 2);
        const int side = _side ? (i < swerves ? _side : -_side) : (i % 2 ? -1 : 1);
        const float angle = kSwerve * float(swerve * side);
        const glm::vec2 direction = heading * std::cos(angle) + RightOf(heading) * std::sin(angle);
        if (!IsFree(direction * speed, seconds)) continue;
        if (at && !ground->IsClear(*at, *at + AtHeight(direction * kGroundAhead, 0))) continue;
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
