#include "engine/physics/CharacterMover.h"
#include "engine/core/Layers.h"
#include "engine/objects/Object.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/time/Time.h"

namespace Engine
{
// The body is an upright line with a distance to keep from everything beside it. What ends below the height of a step isn't in the
// way: there a ball, the foot, rolls over the edges. Both use exact distances to boxes, so the body neither trembles at a wall nor
// catches on the joint between two.
namespace
{
constexpr float kLedge = 0.05f;       // in the air, and on loose things, no higher edge is climbed
constexpr float kFootInset = 0.01f;   // the foot is narrower than the body, so that it never rests on a wall
constexpr float kClimbSpeed = 2;      // m/s, so that a step doesn't jolt the view
constexpr float kPushedOutSpeed = 1;  // m/s, by what moved into the body
constexpr float kExact = 1e-4f;

struct Approach
{
    glm::vec3 away, point;
    float gap;
    bool IsSlope() const { return std::abs(away.y) > 0.7f; } // left to the foot
};

/// Where an upright line comes nearest to a form.
Approach ApproachTo(const PlacedForm& form, const glm::vec3& foot, float low, float high)
{
    const auto at = [&](float height) { return glm::vec3(foot.x, height, foot.z); };
    const auto distance = [&](float height) { return glm::distance(at(height), form.NearestOfCore(at(height))); };
    float height = glm::clamp(form.centre.y, low, high);
    if (std::abs(form.turn[1].y) < 0.9999f) // tilted: the distance has a single minimum
    {
        float from = low, to = high;
        while (to - from > 0.001f)
        {
            const float third = (to - from) / 3;
            if (distance(from + third) < distance(to - third)) to -= third;
            else from += third;
        }
        height = (from + to) * 0.5f;
    }
    const glm::vec3 core = form.NearestOfCore(at(height)), way = at(height) - core;
    const float length = glm::length(way);
    const glm::vec3 away = length > kExact ? way / length : glm::vec3(0);
    return {away, core + away * form.radius, length - form.radius};
}

/// How far a ball gets up or down before it touches a form. One that it starts in doesn't stop it, nor does a wall that it passes, however
/// close. Forms are convex, so the ball nears them ever more slowly, and a step reckoned from its present pace never goes too far.
float Travel(const PlacedForm& form, glm::vec3 centre, float radius, float direction, float wanted)
{
    constexpr float kUpright = 1e-3f;
    float travelled = 0;
    for (int i = 0; i < 32; ++i)
    {
        const glm::vec3 away = centre - form.NearestOfCore(centre);
        const float distance = glm::length(away), free = distance - form.radius - radius;
        const float nearing = distance > kExact ? -direction * away.y / distance : 0;
        if (nearing < kUpright || (i == 0 && free < -kExact)) return wanted;
        if (free <= kExact) break;
        travelled += free / nearing;
        if (travelled >= wanted) return wanted;
        centre.y += direction * free / nearing;
    }
    return travelled;
}
}

void CharacterMover::Move(const glm::vec3& delta)
{
    const glm::vec3 middle = Owner()->ToWorld({Centre().x, 0, Centre().z}) - Owner()->Position(); // seen from the owner
    const glm::vec3 from = Owner()->Position() + middle;
    FindNeighbours(from, delta);

    // No part of the way is longer than half the radius: nothing is jumped over.
    const int parts = 1 + int(glm::length(glm::vec2(delta.x, delta.z)) / (Radius() * 0.5f));
    const glm::vec3 way = delta / float(parts);
    const float climb = kClimbSpeed * Time::Delta() / float(parts);
    const bool rises = delta.y > 0;
    const float step = rises ? kLedge : stepHeight;
    glm::vec3 at = from;
    for (int i = 0; i < parts; ++i)
    {
        glm::vec3 next = way.x != 0 || way.z != 0 ? Walk(at, {way.x, 0, way.z}, step) : at;
        const float lowest = next.y + std::min(way.y, 0.0f);
        const float support = rises ? lowest : Support(next, step, lowest);
        if (rises) next.y += Headroom(next, way.y);
        else if (support <= next.y) next.y = support;
        else if (const float up = std::min(support - next.y, climb); Headroom(next, up) >= up) next.y += up;
        else next = at;
        at = next;
    }

    Owner()->SetPosition(at - middle);
    _velocity = Time::Delta() > 0 ? (at - from) / Time::Delta() : glm::vec3(0);
    for (size_t i = 0; i < _near.size(); ++i)
    {
        const Neighbour near = _near[i];
        if (near.hit && near.collider) onHit.Raise(Hit{near.collider, near.point, near.normal, 0});
    }
}

void CharacterMover::FindNeighbours(const glm::vec3& feet, const glm::vec3& delta)
{
    _near.clear();
    const float reach = Radius() + kLedge, recovered = kPushedOutSpeed * Time::Delta();
    const glm::vec3 low = feet + glm::min(delta, 0.0f) - reach;
    const glm::vec3 high = feet + glm::max(delta, 0.0f) + glm::vec3(reach, _height + stepHeight, reach);
    const uint32_t layers = LayersMetBy(Owner()->Layer());
    PhysicsWorld::Current().Scene().ForEachIn(ToBullet(low), ToBullet(high), [&](const Body& body) {
        if (body.trigger || !(body.layers & layers)) return true;
        for (const Body::Part& part : body.parts)
        {
            const Object& owner = *part.collider->Owner();
            if (!(Bit(owner.Layer()) & layers) || owner.IsIn(Owner())) continue;
            const PlacedForm form = part.collider->Placed();
            const Bounds bounds = form.WorldBounds();
            Neighbour near{.collider = part.collider, .form = form, .bottom = bounds.low.y, .top = bounds.high.y,
                           .loose = body.motion == Motion::Falls, .keep = Radius(), .least = Radius() - kExact};
            // What has moved into the body pushes it out gently; what has swallowed it lets it go.
            const Approach now = ApproachTo(form, feet, feet.y + (near.loose ? kLedge : stepHeight), feet.y + _height);
            if (now.gap < Radius()) near.keep = now.gap > 0 ? std::min(Radius(), now.gap + recovered) : -1;
            near.least = std::min(near.least, now.gap);
            _near.push_back(near);
        }
        return true; });
}

/// Goes as far as the body has room: between two walls it would slide from one into the other.
glm::vec3 CharacterMover::Walk(const glm::vec3& feet, glm::vec3 way, float step)
{
    for (int tries = 0; tries < 4; ++tries, way *= 0.5f)
        if (const glm::vec3 next = Slide(feet, way, step); !IsSqueezed(next, step)) return next;
    return feet;
}

bool CharacterMover::IsSqueezed(const glm::vec3& feet, float step) const
{
    constexpr float kRounding = 2e-6f;
    if (std::ranges::any_of(_near, [](const Neighbour& near) { return near.keep < 0; })) return false; // it has to get out somewhere
    const float low = feet.y + step, high = feet.y + _height;
    return std::ranges::any_of(_near, [&](const Neighbour& near) {
        if (near.loose || near.top < low + kExact || near.bottom > high - kExact) return false;
        const Approach now = ApproachTo(near.form, feet, low, high);
        return now.gap < near.least - kRounding && !now.IsSlope(); });
}

glm::vec3 CharacterMover::Slide(glm::vec3 feet, const glm::vec3& way, float step)
{
    feet += way;
    const float high = feet.y + _height;
    for (int i = 0; i < 8; ++i)
    {
        Neighbour* nearest = nullptr;
        Approach approach;
        float deepest = kExact;
        for (Neighbour& near : _near)
        {
            const float low = feet.y + (near.loose ? kLedge : step);
            if (near.top < low + kExact || near.bottom > high - kExact) continue;
            const Approach now = ApproachTo(near.form, feet, low, high);
            const float depth = near.keep - now.gap;
            if (depth <= deepest || now.IsSlope() || now.away == glm::vec3(0)) continue;
            deepest = depth;
            nearest = &near;
            approach = now;
        }
        if (!nearest) break;
        const glm::vec3 out(approach.away.x, 0, approach.away.z);
        feet += out * (deepest / glm::dot(out, out));
        if (glm::dot(way, out) >= 0) continue;
        nearest->hit = true;
        nearest->normal = approach.away;
        nearest->point = approach.point;
    }
    return feet;
}

/// The height at which the foot comes to rest, from a step above the feet down to the lowest.
float CharacterMover::Support(const glm::vec3& feet, float step, float lowest) const
{
    const float foot = Radius() - kFootInset, start = feet.y + step;
    float fall = start - lowest;
    for (const Neighbour& near : _near) fall = std::min(fall, Travel(near.form, {feet.x, start + foot, feet.z}, foot, -1, fall));
    return start - fall;
}

float CharacterMover::Headroom(const glm::vec3& feet, float wanted) const
{
    const float head = Radius() - kFootInset;
    const glm::vec3 start(feet.x, feet.y + _height - head, feet.z);
    for (const Neighbour& near : _near) wanted = std::min(wanted, Travel(near.form, start, head, 1, wanted));
    return wanted;
}
}
